/*
 * Decides whether a value of unknown type is a photo payload, and cuts a payload down to its
 * capture. The payload check runs the capture check first and then looks at the provenance.
 */
import { isDigest } from '../base/ids';
import { isObject } from '../base/json';

/** A photo taken with the camera of this app, as it proves the state of goods. */
export type Capture = {
  readonly content_base64: string;
  readonly sha256: string;
  readonly app_capture: { readonly source: 'CURRENT_APP_CAMERA'; readonly captured_at: string };
};

/** The same with the kind of the app. */
export type PhotoPayload = Capture & { readonly capture_provenance: 'DEVICE_APP_CAMERA' | 'DEVICE_APP_CAMERA_DEV' };

/**
 * Builds a new object from the named fields, so the provenance and any extra field stay behind.
 */
export const captureOf = ({ content_base64, sha256, app_capture }: PhotoPayload): Capture => ({ content_base64, sha256, app_capture });

const base64 = /^[A-Za-z0-9+/]*={0,2}$/;
/** 2 MiB in base64. */
const mostCharacters = 2796204;
/**
 * Typed as unknown so that `includes` takes a value not yet narrowed.
 */
const provenances: readonly unknown[] = ['DEVICE_APP_CAMERA', 'DEVICE_APP_CAMERA_DEV'];

export const isPhotoPayload = (value: unknown): value is PhotoPayload =>
  isCapture(value) && 'capture_provenance' in value && provenances.includes(value.capture_provenance);

export function isCapture(value: unknown): value is Capture {
  if (!isObject(value) || !isObject(value['app_capture'])) return false;
  const { content_base64: content, sha256, app_capture } = value;
  const { source, captured_at } = app_capture as Capture['app_capture'];
  // Length comes before the pattern, so overlong text is never scanned: 2097152 bytes make 699051
  // groups of four characters, 2796204 in all.
  return (
    source === 'CURRENT_APP_CAMERA' &&
    typeof captured_at === 'string' &&
    !Number.isNaN(Date.parse(captured_at)) &&
    isDigest(sha256) &&
    typeof content === 'string' &&
    content.length <= mostCharacters &&
    base64.test(content)
  );
}
