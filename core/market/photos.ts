import { createHash, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import Jimp from 'jimp-compact';
import { type Body, refuse } from '../router';
import { demoId, goods } from './goods';

type Image = { readonly type: 'image/jpeg' | 'image/png'; readonly bytes: Buffer };
type Thumbnail = { readonly width: number; readonly height: number; readonly bytes: Buffer };

const largest = 2 * 1024 * 1024;
const jpeg = Buffer.from([0xff, 0xd8, 0xff]);
const png = Buffer.from([0x89, 0x50, 0x4e, 0x47]);

function typeOf(bytes: Buffer): Image['type'] {
  if (bytes.subarray(0, 3).equals(jpeg)) return 'image/jpeg';
  return bytes.subarray(0, 4).equals(png) ? 'image/png' : refuse(422, 'photo_type_invalid');
}

/** The images that offers show, each under an id of its own. */
class Photos {
  private readonly images = new Map<string, Image>();
  private readonly thumbnails = new Map<string, Promise<Thumbnail>>();
  private readonly digests = new Set<unknown>();

  constructor() {
    for (const name of Object.keys(goods)) {
      const bytes = readFileSync(join(__dirname, 'photos', `${name}.jpg`));
      this.images.set(demoId(`photo ${name}`), { type: 'image/jpeg', bytes });
    }
  }

  find = (id: string): Image => this.images.get(id) ?? refuse(404, 'photo_unknown');

  /** Whether the same image came before. */
  isKnown = (sha256: unknown): boolean => this.digests.has(sha256);

  /** Keeps an image that arrived whole, and gives its id. */
  add({ content_base64, sha256 }: Body, types: readonly Image['type'][]): string {
    const bytes = Buffer.from(String(content_base64), 'base64');
    const digest = createHash('sha256').update(bytes).digest('hex');
    if (digest !== sha256) refuse(422, 'photo_digest_mismatch');
    if (bytes.length > largest) refuse(413, 'photo_too_large');
    const type = typeOf(bytes);
    if (!types.includes(type)) refuse(422, 'photo_type_invalid');
    this.digests.add(digest);
    const id = randomUUID();
    this.images.set(id, { type, bytes });
    return id;
  }

  /** A small picture of an image, made when it is first asked for. */
  thumbnail(id: string, size: number): Promise<Thumbnail> {
    const key = `${id} ${size}`;
    const made = this.thumbnails.get(key) ?? this.shrink(this.find(id), size);
    this.thumbnails.set(key, made);
    return made;
  }

  private async shrink({ bytes }: Image, size: number): Promise<Thumbnail> {
    const picture = (await Jimp.read(bytes)).scaleToFit(size, size).quality(72);
    const { width, height } = picture.bitmap;
    return { width, height, bytes: await picture.getBufferAsync('image/jpeg') };
  }
}

export const photos = () => new Photos();
