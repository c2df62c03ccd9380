/*
 * Checks what is sent as proof: the payload of a photo, the digest of an image and the position of
 * a delivery. The limits are tried on both sides, with the last value that counts and the first
 * that doesn't. Time is passed in as a fixed moment, so no result depends on the clock.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { imageProof } from './imageProof';
import { deliveryLocation, photoPayload } from './photoPayload';

/**
 * The size counts the bytes before they are encoded; the text is about a third longer.
 */
const image = (size: number) => Buffer.alloc(size, 7).toString('base64');
const digest = 'a'.repeat(64);
const taken = '2026-05-01T08:00:00.000Z';
const payload = (content = 'QUJD', sha256 = digest, source = 'CURRENT_APP_CAMERA') =>
  photoPayload(content, sha256, taken, source);

test('a photo carries where and when it was taken', () => {
  expect(payload()).toEqual({
    content_base64: 'QUJD',
    sha256: digest,
    capture_provenance: expect.stringMatching(/^DEVICE_APP_CAMERA(_DEV)?$/),
    app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: taken },
  });
});

test('a photo of 2 MiB counts, and not a byte more', async () => {
  // 2 × 1024 × 1024 bytes. Their base64 text has 2796204 characters, so a limit on the length of
  // the text would wrongly refuse this photo.
  const largest = image(2097152);
  expect(payload(largest).content_base64).toBe(largest);
  expect(() => payload(image(2097153))).toThrow('CAMERA_IMAGE_TOO_LARGE_OR_INVALID');
  await expect(imageProof(image(2097153), 'TOO_LARGE')).rejects.toThrow('TOO_LARGE');
});

test('only the digest of an image is a digest', () => {
  for (const sha256 of ['A'.repeat(64), 'a'.repeat(63), 'a'.repeat(65)])
    expect(() => payload('QUJD', sha256)).toThrow('CAMERA_IMAGE_TOO_LARGE_OR_INVALID');
});

test('only the camera of the app is a source, whatever it took', () => {
  // The content is no image either, but the source is checked first and so names the failure.
  expect(() => payload('no base64', digest, 'current_app_camera')).toThrow('CURRENT_APP_CAMERA_REQUIRED');
});

test('the proof of an image is the digest of its bytes, not of its text', async () => {
  // Bytes above 127 would change if they were ever treated as text, and the digest with them.
  const bytes = Buffer.from([255, 216, 0, 127, 128]);
  const { sha256 } = await imageProof(bytes.toString('base64'), 'TOO_LARGE');
  expect(sha256).toBe(createHash('sha256').update(bytes).digest('hex'));
});

test('a delivery is proved by a position of the last minute', () => {
  const now = Date.parse(taken);
  // Exactly 60000 ms old, the oldest that still counts; one more is refused below, as is a fix 1
  // ms in the future.
  const fix = { lat: 38.5598, lon: 68.787, accuracy: 12.5, timestamp: now - 60000 };
  expect(deliveryLocation(fix, false, now)).toMatchObject({
    lat: '38.5598',
    accuracy_m: '12.5',
    observed_at: '2026-05-01T07:59:00.000Z',
  });
  // An unknown answer to whether the position was mocked is refused like a yes: only an explicit
  // false passes.
  const refused = [
    [undefined, false],
    [fix, undefined],
    [fix, true],
    [{ ...fix, accuracy: 0 }, false],
    [{ ...fix, accuracy: Number.POSITIVE_INFINITY }, false],
    [{ ...fix, timestamp: now - 60001 }, false],
    [{ ...fix, timestamp: now + 1 }, false],
  ] as const;
  for (const [given, mocked] of refused)
    expect(() => deliveryLocation(given, mocked, now)).toThrow('CURRENT_DEVICE_PIPELINE_FIX_REQUIRED');
});
