import { ensure } from '../../base/failure';
import { forgetPicture, type Picture, type Shutter } from '../../platform/camera';
import type { PhotoPayload } from '../../runtime/photo';
import { imageProof } from './imageProof';
import { photoPayload } from './photoPayload';

type Shot = Picture & { readonly photo: PhotoPayload };

/** Where the taking of a photo stands. */
export type Taking = {
  /** There while the preview shows what the camera sees. */
  readonly shutter?: Shutter | undefined;
  /** Taken, and to be checked by the person. */
  readonly shot?: Shot | undefined;
  readonly busy: boolean;
  readonly failed: boolean;
  /** Once a photo was handed over no other is taken. */
  readonly sent: boolean;
};

export const firstTaking: Taking = { busy: false, failed: false, sent: false };

async function proved(picture: Picture, captured_at: string): Promise<Shot> {
  ensure(picture.uri && picture.base64, 'CAMERA_CAPTURE_EMPTY');
  const { content_base64, sha256 } = await imageProof(picture.base64, 'CAMERA_IMAGE_TOO_LARGE_OR_INVALID');
  return { uri: picture.uri, photo: photoPayload(content_base64, sha256, captured_at, 'CURRENT_APP_CAMERA') };
}

/** Takes one photo and hands it over once the person has checked it. Whatever happens, no picture is left behind. */
export function photographer(show: (taking: Taking) => void, forget = forgetPicture) {
  let open = false;
  let taking = firstTaking;

  function change(next: Partial<Taking>) {
    taking = { ...taking, ...next };
    show(taking);
  }

  /** The picture is no longer needed: what is sent carries the photo itself. */
  function drop() {
    const { shot } = taking;
    change({ shot: undefined });
    if (shot) forget(shot);
  }

  return {
    /** Begins; gives the operation that ends it. */
    open() {
      open = true;
      return () => {
        open = false;
        drop();
      };
    },
    /** Without a shutter the preview no longer shows what the camera sees. */
    ready: (shutter?: Shutter) => change({ shutter }),

    async capture() {
      const { shutter, busy } = taking;
      if (!shutter || busy) return;
      change({ busy: true, failed: false });
      const captured_at = new Date().toISOString();
      let picture: Picture | undefined;
      let shot: Shot | undefined;
      try {
        picture = await shutter();
        shot = picture && (await proved(picture, captured_at));
      } catch {
        // Told below: why a picture failed makes no difference to the person.
      }
      if (shot && open) return change({ busy: false, shot, shutter: undefined });
      if (picture) forget(picture);
      change({ busy: false, failed: true });
    },

    retake() {
      if (!taking.busy) drop();
    },

    /** Gives whether the photo was accepted. */
    async confirm(send: (photo: PhotoPayload) => Promise<boolean>): Promise<boolean> {
      const { shot, busy } = taking;
      if (!shot || busy) return false;
      change({ busy: true, sent: true });
      try {
        return await send(shot.photo);
      } finally {
        drop();
        change({ busy: false });
      }
    },
  };
}
