import { createHash, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { MessageChannel, Worker } from 'node:worker_threads';
import { type Body, Refusal, refuse } from '../router';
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

/** A photo of few bytes can hold more points than there is memory for. */
const mostPoints = 25_000_000;

/** How many points an image says that it has. */
function pointsOf({ type, bytes }: Image): number {
  if (type === 'image/png') return bytes.length < 24 ? 0 : bytes.readUInt32BE(16) * bytes.readUInt32BE(20);
  for (let at = 2; at + 9 <= bytes.length; at += 2 + bytes.readUInt16BE(at + 2)) {
    const marker = bytes.readUInt16BE(at);
    const isFrame = marker >= 0xffc0 && marker <= 0xffcf && ![0xffc4, 0xffc8, 0xffcc].includes(marker);
    if (isFrame) return bytes.readUInt16BE(at + 5) * bytes.readUInt16BE(at + 7);
  }
  return 0;
}

/** How wide and high small pictures may be: one of few sizes, for each is made once and kept. */
const sizes = [384, 256, 128];

/** The images that offers show, each under an id of its own. */
class Photos {
  private readonly images = new Map<string, Image>();
  private readonly thumbnails = new Map<string, Promise<Thumbnail>>();
  private worker: Worker | undefined;

  constructor() {
    for (const name of Object.keys(goods)) {
      const bytes = readFileSync(join(__dirname, 'photos', `${name}.jpg`));
      this.images.set(demoId(`photo ${name}`), { type: 'image/jpeg', bytes });
    }
  }

  find = (id: string): Image => this.images.get(id) ?? refuse(404, 'photo_unknown');

  /** Keeps an image that arrived whole, and gives its id. */
  add({ content_base64, sha256 }: Body, types: readonly Image['type'][]): string {
    const bytes = Buffer.from(String(content_base64), 'base64');
    const digest = createHash('sha256').update(bytes).digest('hex');
    if (digest !== sha256) refuse(422, 'photo_digest_mismatch');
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

  private shrink({ bytes }: Image, size: number): Promise<Thumbnail> {
    const worker = (this.worker ??= new Worker(join(__dirname, 'shrink.mjs')).on('error', () => (this.worker = undefined)));
    worker.unref();
    const { port1: asked, port2: answer } = new MessageChannel();
    worker.postMessage({ image: bytes, size, answer }, [answer]);
    return new Promise((resolve, reject) => {
      asked.once('close', () => reject(new Refusal(422, 'photo_damaged')));
      asked.once('message', (made: Thumbnail) => {
        resolve({ ...made, bytes: Buffer.from(made.bytes) });
        asked.close();
      });
    });
  }
}

export const photos = () => new Photos();
