import { createHash } from 'node:crypto';
import { crc32, deflateSync } from 'node:zlib';
import { sha256 } from '../digest';
import { symbolOf } from '../labels/symbol';
import type { Body } from '../router';

type Colour = readonly [red: number, green: number, blue: number];

const number = (value: number): Buffer => {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
};

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name), data]);
  return Buffer.concat([number(data.length), body, number(crc32(body))]);
}

/** A square PNG, each point in the colour that it is given. */
function png(size: number, colourAt: (x: number, y: number) => Colour): Buffer {
  const rows = Array.from({ length: size }, (_row, y) => [0, ...Array.from({ length: size }, (_point, x) => colourAt(x, y)).flat()]);
  const header = Buffer.concat([number(size), number(size), Buffer.from([8, 2, 0, 0, 0])]);
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(Buffer.from(rows.flat()))), chunk('IEND', Buffer.alloc(0))]);
}

const quiet = 4;
const module = 6;

/** A text as a QR image, with the margin that readers need. */
export function qrImage(text: string): Buffer {
  const { width, dark } = symbolOf('QR', text);
  const isDark = new Set(dark.flatMap(([x, y, length]) => Array.from({ length }, (_module, at) => `${x + at} ${y}`)));
  const place = (at: number) => Math.floor(at / module) - quiet;
  return png((width + 2 * quiet) * module, (x, y) => (isDark.has(`${place(x)} ${place(y)}`) ? [0, 0, 0] : [255, 255, 255]));
}

/** What stands for the photo of somebody in the demo market: a figure in colours of their own. */
function portraitOf(person: string): Buffer {
  const [red = 0, green = 0, blue = 0] = createHash('sha256').update(person).digest();
  const coat: Colour = [60 + (red % 120), 60 + (green % 120), 60 + (blue % 120)];
  return png(128, (x, y) => {
    if (Math.hypot(x - 64, y - 50) < 25) return [222, 178, 142];
    return Math.hypot((x - 64) / 50, (y - 134) / 54) < 1 ? coat : [232, 235, 224];
  });
}

/** The portrait of somebody's working profile, as phones read it. */
export function portrait(person: string) {
  const bytes = portraitOf(person);
  return { portrait_revision: 1, byte_length: bytes.length, content_type: 'image/png', content_base64: bytes.toString('base64') };
}

/** An image as the camera of the app sends it. */
export const photo = (bytes: Buffer): Body => ({
  content_base64: bytes.toString('base64'),
  sha256: sha256(bytes),
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: new Date(0).toISOString() },
});
