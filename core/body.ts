import type { IncomingMessage } from 'node:http';
import { isObject } from '../src/base/json';
import { sha256 } from './digest';
import { sessionOf } from './accounts';
import { legible } from './printable';
import { bodies, type Body, type BodyKind, refuse, type Request } from './router';

const deepest = 32;
/** JSON is read in one step, during which nobody else is answered: besides its texts it has to be short. */
const mostMarks = 256_000;
/** A form has its options and its file, each after a boundary, and one at the end. */
const mostBoundaries = 3;

const [quote, escape] = Buffer.from('"\\');
const openings = Buffer.from('{[');
const closings = Buffer.from('}]');

/** Whether JSON can be read, kept and answered without anybody noticing. */
function isHarmless(json: Buffer): boolean {
  let depth = 0;
  let marks = 0;
  let inText = false;
  for (let at = 0; at < json.length; at += 1) {
    const byte = json[at]!;
    if (byte === quote) inText = !inText;
    else if (inText) at += byte === escape ? 1 : 0;
    else {
      marks += 1;
      if (openings.includes(byte)) depth += 1;
      else if (closings.includes(byte)) depth -= 1;
      if (depth > deepest || marks > mostMarks) return false;
    }
  }
  return true;
}

/** What something is called stands in lists, in headings and on labels. */
export const longestName = 200;
const longestText = 2000;
/** In a list, a request names no more than anybody reads at once. */
const longestList = 1000;
const longest = (field: string): number => (/(^|_)(name|title|label)$/.test(field) ? longestName : longestText);

/** Refuses fields that would change how an object behaves, and texts that nobody could read. Photos come as texts too. */
function sound(field: string, value: unknown): unknown {
  if (field in Object.prototype) return refuse(422, 'body_invalid');
  if (Array.isArray(value) && value.length > longestList) return refuse(422, 'body_too_complex');
  if (typeof value !== 'string' || field.endsWith('_base64')) return value;
  return value.length > longest(field) ? refuse(422, 'text_too_long') : legible(value);
}

const objectIn = (json: Buffer): Body => {
  const body: unknown = isHarmless(json) ? JSON.parse(json.toString(), sound) : refuse(422, 'body_too_complex');
  return isObject(body) ? body : refuse(400, 'body_invalid');
};

async function formIn(bytes: Buffer, type: string): Promise<Body> {
  const boundary = `--${/boundary="?([^";]+)/.exec(type)?.[1]}`;
  let count = 0;
  for (let at = bytes.indexOf(boundary); at >= 0; at = bytes.indexOf(boundary, at + 1))
    if ((count += 1) > mostBoundaries) return refuse(422, 'body_too_complex');
  const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } }).formData();
  const file = form.getAll('file')[0];
  // The file belongs to what is asked: with another one, the same key is refused.
  const file_sha256 = file instanceof Blob && sha256(new Uint8Array(await file.arrayBuffer()));
  return { ...objectIn(Buffer.from(String(form.getAll('options')[0]))), file, file_sha256 };
}

/** How much may be on its way at once, from one person and from everybody. */
const mostOfOne = 40_000_000;
const mostOfAll = 300_000_000;
const arriving = () => new Set<{ readonly person: string; readonly size: number }>();

type Asked = Pick<Request, 'the' | 'headers'>;

/** Makes room for a body that only people with a session may send, and gives what frees it again. */
function makeRoom({ the, headers }: Asked, size: number): () => void {
  const person = sessionOf({ the, headers }).user.id;
  const others = [...the(arriving)];
  const total = (bodies: typeof others) => bodies.reduce((sum, body) => sum + body.size, size);
  const own = others.filter(body => body.person === person);
  if (total(own) > mostOfOne || total(others) > mostOfAll) refuse(429, 'too_much_at_once');
  const body = { person, size };
  the(arriving).add(body);
  return () => the(arriving).delete(body);
}

async function bytesOf(incoming: IncomingMessage, most: number): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    // Whoever sends too much has to hear of it: the connection stays.
    for await (const chunk of incoming.iterator({ destroyOnReturn: false }) as AsyncIterable<Buffer>) {
      size += chunk.length;
      if (size > most) break;
      chunks.push(chunk);
    }
  } catch {
    return refuse(400, 'body_incomplete');
  }
  return size > most ? refuse(413, 'body_too_large') : Buffer.concat(chunks);
}

/** What a request carries, if it is of the kind that its route takes. */
export async function bodyOf(asked: Asked, incoming: IncomingMessage, kind: BodyKind): Promise<Body> {
  const most = bodies[kind];
  const announced = Number(asked.headers['content-length'] ?? most);
  const free = most > bodies.note && announced > 0 ? makeRoom(asked, Math.min(announced, most)) : undefined;
  try {
    if (announced > most) return refuse(413, 'body_too_large');
    const bytes = await bytesOf(incoming, most);
    if (!bytes.length) return {};
    const type = asked.headers['content-type'] ?? '';
    const [expected, read] = kind === 'file' ? (['multipart/form-data', formIn] as const) : (['application/json', objectIn] as const);
    if (type.split(';', 1)[0]!.trim().toLowerCase() !== expected) return refuse(415, 'body_type_invalid');
    return await read(bytes, type);
  } catch (failure) {
    if (failure instanceof SyntaxError || failure instanceof TypeError) return refuse(400, 'body_invalid');
    throw failure;
  } finally {
    free?.();
  }
}
