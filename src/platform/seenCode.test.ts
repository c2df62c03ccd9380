/*
 * Checks that codes named as a browser's reader names them come out in a phone's format and text,
 * or not at all.
 */
import { expect, test } from 'vitest';
import { asPhonesTell } from './seenCode';

test.each([
  ['EAN13', '4006381333931', 'ean13 4006381333931'],
  ['EAN13', '0012345678905', 'upc_a 012345678905'],
  ['UPCE', '0012345000065', 'upc_e 01234565'],
  ['UPCE', '0012300000451', 'upc_e 01234531'],
  ['UPCE', '0012340000055', 'upc_e 01234545'],
  ['UPCE', '0012100003451', 'upc_e 01234511'],
  ['ITF', '14006381333938', 'itf14 14006381333938'],
  ['ITF', '123456', ''],
  ['QRCode', 'ZUNA', 'qr ZUNA'],
])('%s %s', (name, text, told) => {
  // A refused code gives undefined, which becomes the empty text of the six-digit ITF row.
  const seen = asPhonesTell(name, text);
  expect(seen ? `${seen.format} ${seen.text}` : '').toBe(told);
});
