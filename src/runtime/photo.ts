import { isDigest } from '../base/ids';
import { isObject } from '../base/json';

/** A photo taken with the camera of this app. */
export type PhotoPayload = {
  readonly content_base64: string;
  readonly sha256: string;
  readonly capture_provenance: 'DEVICE_APP_CAMERA' | 'DEVICE_APP_CAMERA_DEV';
  readonly app_capture: { readonly source: 'CURRENT_APP_CAMERA'; readonly captured_at: string };
};

const base64 = /^[A-Za-z0-9+/]*={0,2}$/;
/** 2 MiB in base64. */
const mostCharacters = 2796204;
const provenances: readonly unknown[] = ['DEVICE_APP_CAMERA', 'DEVICE_APP_CAMERA_DEV'];

export function isPhotoPayload(value: unknown): value is PhotoPayload {
  if (!isObject(value) || !isObject(value['app_capture'])) return false;
  const { content_base64: content, sha256, capture_provenance, app_capture } = value;
  const { source, captured_at } = app_capture as PhotoPayload['app_capture'];
  return (
    provenances.includes(capture_provenance) &&
    source === 'CURRENT_APP_CAMERA' &&
    typeof captured_at === 'string' &&
    !Number.isNaN(Date.parse(captured_at)) &&
    isDigest(sha256) &&
    typeof content === 'string' &&
    content.length <= mostCharacters &&
    base64.test(content)
  );
}
