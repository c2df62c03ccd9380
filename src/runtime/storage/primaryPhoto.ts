import { type Fields, isObject } from '../../base/json';
import { paths } from '../paths';
import { isPhotoPayload } from '../photo';

const hasOnly = (value: unknown, names: readonly string[]): value is Fields =>
  isObject(value) && Object.keys(value).every(name => names.includes(name));

const photoFields = ['expected_revision', 'reason', 'content_base64', 'sha256', 'capture_provenance', 'app_capture'];
const isPrimaryPhotoPath = paths('/businesses/{business}/offers/{offer}/primary-photo');

/** Whether a stored write may be kept: that of an offer's primary photo carries the photo and nothing besides. */
export function isKeepable(write: Fields, provenance: string): boolean {
  if (!isPrimaryPhotoPath(String(write['path']))) return true;
  const { key, method, body, state, scope } = write;
  return (
    hasOnly(write, ['key', 'method', 'path', 'body', 'state', 'scope']) &&
    hasOnly(scope, ['actor', 'context']) &&
    scope['context'] === 'SELLER' &&
    method === 'POST' &&
    (state === 'PENDING' || state === 'UNKNOWN') &&
    typeof key === 'string' &&
    key.length <= 100 &&
    hasOnly(body, photoFields) &&
    isPhotoPayload(body) &&
    body.capture_provenance === provenance
  );
}
