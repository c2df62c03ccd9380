import { expect, test } from 'vitest';
import { base64Bytes, base64Size } from './bytes';

test.each([
  ['QUJD', [0x41, 0x42, 0x43]],
  ['QUI=', [0x41, 0x42]],
  ['QQ==', [0x41]],
  ['QR==', [0x41]],
  ['+/+/////', [0xfb, 0xff, 0xbf, 0xff, 0xff, 0xff]],
])('%s holds its bytes', (text, bytes) => {
  expect([...base64Bytes(text)]).toEqual(bytes);
  expect(base64Size(text)).toBe(bytes.length);
});

test.each(['', 'QUJ', 'Q===', 'Q=JD', 'QUJD\n', 'QU\nJ', 'QU-_', '===='])('%j is no base64', text => {
  expect(() => base64Bytes(text)).toThrow('CAMERA_IMAGE_ENCODING_INVALID');
});

test('any bytes come back as they were', () => {
  const bytes = Uint8Array.from({ length: 70_001 }, (_, index) => (index * 7919) % 256);
  expect(base64Bytes(Buffer.from(bytes).toString('base64'))).toEqual(bytes);
});
