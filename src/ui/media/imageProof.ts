import { base64Bytes, base64Size } from '../../base/bytes';
import { ensure } from '../../base/failure';
import { sha256OfBytes } from '../../platform/crypto';

/** An image as it is sent, with the digest by which the core service knows that it arrived whole. */
export type ImageProof = { readonly content_base64: string; readonly sha256: string };

/** No photo may hold more bytes. */
export const largestPhoto = 2 * 1024 * 1024;

/** Proves an image, from the camera or the library alike; one above 2 MiB fails with the caller's code. */
export async function imageProof(content_base64: string, tooLarge: string): Promise<ImageProof> {
  ensure(base64Size(content_base64) <= largestPhoto, tooLarge);
  return { content_base64, sha256: await sha256OfBytes(base64Bytes(content_base64)) };
}
