import { ensure } from './failure';

const form = /^[A-Za-z0-9+/]+={0,2}$/;
const alphabet = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

const values = new Uint8Array(128);
for (let value = 0; value < 64; value += 1) values[alphabet.charCodeAt(value)] = value;

/** How many bytes a text in standard base64 holds. */
export function base64Size(text: string): number {
  ensure(text.length % 4 === 0 && form.test(text), 'CAMERA_IMAGE_ENCODING_INVALID');
  const padding = text.endsWith('==') ? 2 : text.endsWith('=') ? 1 : 0;
  return (text.length / 4) * 3 - padding;
}

export function base64Bytes(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(base64Size(text));
  // Four letters make three bytes. What the padding would add lies behind the end, where nothing is kept.
  for (let index = 0, end = 0; end < bytes.length; index += 4, end += 3) {
    const three =
      (values[text.charCodeAt(index)]! << 18) |
      (values[text.charCodeAt(index + 1)]! << 12) |
      (values[text.charCodeAt(index + 2)]! << 6) |
      values[text.charCodeAt(index + 3)]!;
    bytes[end] = three >> 16;
    bytes[end + 1] = three >> 8;
    bytes[end + 2] = three;
  }
  return bytes;
}

/** The text's UTF-8 bytes in standard base64. */
export function base64OfText(text: string): string {
  const bytes = encodeURIComponent(text).match(/%..|./g)?.map(each => (each.length > 1 ? Number.parseInt(each.slice(1), 16) : each.charCodeAt(0))) ?? [];
  let encoded = '';
  for (let index = 0; index < bytes.length; index += 3) {
    const [one = 0, two = 0, three = 0] = bytes.slice(index, index + 3);
    const letters = [one >> 2, ((one & 3) << 4) | (two >> 4), ((two & 15) << 2) | (three >> 6), three & 63];
    const used = Math.min(3, bytes.length - index) + 1;
    encoded += letters.map((letter, at) => (at < used ? alphabet[letter] : '=')).join('');
  }
  return encoded;
}

/** Two lower-case hexadecimal digits for each byte. */
export const hex = (bytes: Uint8Array): string => Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
