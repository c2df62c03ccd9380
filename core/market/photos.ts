import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { sha256 } from '../digest';
import { apart } from '../apart';
import { type Body, refuse } from '../router';
import { demoId, goods } from './goods';

type Image = { readonly type: 'image/jpeg' | 'image/png'; readonly bytes: Buffer };
type Sent = { readonly body: Body };
type Thumbnail = { readonly width: number; readonly height: number; readonly bytes: Buffer };

const largest = 2 * 1024 * 1024;
const jpeg = Buffer.from([0xff, 0xd8, 0xff]);
const png = Buffer.from([0x89, 0x50, 0x4e, 0x47]);

function typeOf(bytes: Buffer): Image['type'] {
  if (bytes.subarray(0, 3).equals(jpeg)) return 'image/jpeg';
  return bytes.subarray(0, 4).equals(png) ? 'image/png' : refuse(422, 'photo_type_invalid');
}

/** A photo of few bytes can hold more points than there is memory for. */
const mostPoints = 25_000_000;

/** Where the parts of an image begin that say how large it is. A decoder believes the last one. */
function headsOf({ type, bytes }: Image): readonly number[] {
  const heads: number[] = [];
  if (type === 'image/png') {
    for (let at = 8; at + 24 <= bytes.length; at += 12 + bytes.readUInt32BE(at)) if (bytes.toString('latin1', at + 4, at + 8) === 'IHDR') heads.push(at + 8);
    return heads;
  }
  for (let at = bytes.indexOf(0xff, 2); at >= 0 && at + 9 <= bytes.length; at = bytes.indexOf(0xff, at)) {
    const marker = bytes[at + 1]!;
    if (marker === 0xd9) break;
    // What stands alone, and what a scan says in between, has no length.
    const isAlone = marker < 0xc0 || (marker >= 0xd0 && marker <= 0xd8) || marker === 0xff;
    if (!isAlone && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)) heads.push(at + 5);
    at += isAlone ? 1 : 2 + bytes.readUInt16BE(at + 2);
  }
  return heads;
}

/** How many points an image has, or none when it says so twice. */
function pointsOf(image: Image): number {
  const { type, bytes } = image;
  const [head, ...others] = headsOf(image);
  if (head === undefined || others.length) return 0;
  return type === 'image/png' ? bytes.readUInt32BE(head) * bytes.readUInt32BE(head + 4) : bytes.readUInt16BE(head) * bytes.readUInt16BE(head + 2);
}

/** How wide and high small pictures may be: one of few sizes, for each is made once and kept. */
const sizes = [384, 256, 128];

/** The images that offers show, each under an id of its own. */
class Photos {
  private readonly images = new Map<string, Image>();
  private readonly thumbnails = new Map<string, Promise<Thumbnail>>();
  private readonly shrunk = apart<{ image: Buffer; size: number }, Thumbnail>(join(__dirname, 'shrink.mjs'), 'photo_damaged');

  constructor() {
    for (const name of Object.keys(goods)) {
      const bytes = readFileSync(join(__dirname, 'photos', `${name}.jpg`));
      this.images.set(demoId(`photo ${name}`), { type: 'image/jpeg', bytes });
    }
  }

  find = (id: string): Image => this.images.get(id) ?? refuse(404, 'photo_unknown');

  /** Keeps the image of a request, if it arrived whole, and gives its id. */
  add({ body: { content_base64, sha256: sent } }: Sent, types: readonly Image['type'][]): string {
    const bytes = Buffer.from(String(content_base64), 'base64');
    if (sha256(bytes) !== sent) refuse(422, 'photo_digest_mismatch');
    if (bytes.length > largest) refuse(413, 'photo_too_large');
    const type = typeOf(bytes);
    if (!types.includes(type)) refuse(422, 'photo_type_invalid');
    const points = pointsOf({ type, bytes });
    if (points < 1 || points > mostPoints) refuse(422, 'photo_measures_invalid');
    const id = randomUUID();
    this.images.set(id, { type, bytes });
    return id;
  }

  /** A small picture of an image, made when it is first asked for. */
  thumbnail(id: string, most: number): Promise<Thumbnail> {
    const size = sizes.find(each => each <= most) ?? sizes.at(-1)!;
    const key = `${id} ${size}`;
    const made = this.thumbnails.get(key) ?? this.shrink(this.find(id), size);
    this.thumbnails.set(key, made);
    return made;
  }

  private async shrink({ bytes }: Image, size: number): Promise<Thumbnail> {
    const made = await this.shrunk({ image: bytes, size });
    return { ...made, bytes: Buffer.from(made.bytes) };
  }
}

export const photos = () => new Photos();
