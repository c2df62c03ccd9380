import { sha256 } from '@noble/hashes/sha2.js';
import { hex } from '../base/bytes';
import { ensure } from '../base/failure';
import { serial } from '../base/serial';
import { browserTable } from './browserTable';
import type { FileFacts } from './mapFiles';
import { unzipped, type ZipEntry, zipEntries } from './zip';

/**
 * Large files in the browser's own database. A file is kept as blocks, so that it grows without being written anew; an
 * archive stays packed, and a folder that it was added to shows what is in it.
 */
const table = browserTable('files');
const blockSize = 1048576;

type Content = FileFacts & { readonly id: string };
/** An archive that was added to a folder. */
type Added = { readonly path: string; readonly archive: Content; readonly entries: ReadonlyMap<string, ZipEntry> };
type Listed = Added & { readonly key: string };

const headOf = (path: string) => `maps:${path}`;
const blockOf = (id: string, index: number) => `maps-block:${id}:${String(index).padStart(6, '0')}`;
const anyAdded = 'maps-added:';
/** No file has a "#" in its name: what makes names encodes them. */
const addedAt = (folder: string, name: string) => `${anyAdded}${folder}/#${name}`;
const folderOf = (key: string) => key.slice(anyAdded.length, key.lastIndexOf('/#'));

const content = async (path: string) => (await table.get(headOf(path))) as Content | undefined;

/** Some bytes of a file, from the blocks that hold them. */
const reader = ({ id, size }: Content) => async (offset: number, length: number) => {
  const end = Math.min(size, offset + length);
  const parts: Blob[] = [];
  for (let at = offset; at < end; at = (Math.floor(at / blockSize) + 1) * blockSize) {
    const index = Math.floor(at / blockSize);
    const block = await table.get(blockOf(id, index));
    ensure(block instanceof Blob, 'FILE_NOT_FOUND');
    parts.push(block.slice(at - index * blockSize, end - index * blockSize));
  }
  return new Uint8Array(await new Blob(parts).arrayBuffer());
};

/** An archive that was replaced or removed takes with it what it showed. */
const isThere = async ({ path, archive }: Added) => (await content(path))?.id === archive.id;

/** What was added to folders, as it was found last. The list of an archive is long: it is read once. */
let known: readonly Listed[] = [];
const inTurn = serial();

const added = () =>
  inTurn(async () => {
    const all: Listed[] = [];
    for (const key of await table.keys(anyAdded)) {
      const held = known.find(each => each.key === key);
      const now = held && (await isThere(held)) ? held : { ...((await table.get(key)) as Added), key };
      if (await isThere(now)) all.push(now);
    }
    return (known = all);
  });

function findIn(all: readonly Listed[], path: string) {
  const nameIn = (folder: string) => (path.startsWith(`${folder}/`) ? path.slice(folder.length + 1) : '');
  const found = all.findLast(({ key, entries }) => entries.has(nameIn(folderOf(key))));
  return found && { archive: found.archive, entry: found.entries.get(nameIn(folderOf(found.key)))! };
}

async function drop(path: string): Promise<void> {
  const found = await content(path);
  if (!found) return;
  await table.remove(headOf(path));
  await table.removeAll(`maps-block:${found.id}:`);
}

async function writeAt(path: string, offset: number, bytes: Uint8Array<ArrayBuffer>): Promise<void> {
  ensure(offset % blockSize === 0, 'FILE_BLOCK_REQUIRED');
  const { id, size } = (await content(path)) ?? { id: crypto.randomUUID(), size: 0 };
  for (let at = 0; at < bytes.length; at += blockSize)
    await table.put(blockOf(id, (offset + at) / blockSize), new Blob([bytes.subarray(at, at + blockSize)]));
  await table.put(headOf(path), { id, size: Math.max(size, offset + bytes.length), changed: Date.now() });
}

export const browserFiles = {
  async info(path: string): Promise<FileFacts | undefined> {
    const own = await content(path);
    if (own) return own;
    const { archive, entry } = findIn(await added(), path) ?? {};
    return archive && entry && { size: entry.size, changed: archive.changed };
  },

  async list(folder: string): Promise<readonly string[]> {
    const inside = (await table.keys(headOf(`${folder}/`))).map(key => key.slice(headOf('').length));
    for (const { key, entries } of await added()) for (const name of entries.keys()) inside.push(`${folderOf(key)}/${name}`);
    const names = inside.flatMap(path => (path.startsWith(`${folder}/`) ? path.slice(folder.length + 1).split('/', 1) : []));
    return [...new Set(names)];
  },

  async bytes(path: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const own = await content(path);
    if (own) return reader(own)(0, own.size);
    // A map asks for tile after tile: what was known last will do.
    const { archive, entry } = findIn(known.length ? known : await added(), path) ?? {};
    return archive && entry && unzipped(reader(archive), entry);
  },

  writeAt,

  async write(path: string, bytes: Uint8Array<ArrayBuffer>): Promise<void> {
    await drop(path);
    await writeAt(path, 0, bytes);
  },

  async remove(path: string): Promise<void> {
    await drop(path);
    for (const key of await table.keys(headOf(`${path}/`))) await drop(key.slice(headOf('').length));
    await table.removeAll(`${anyAdded}${path}/`);
  },

  async move(from: string, to: string): Promise<void> {
    ensure(await content(from), 'FILE_NOT_FOUND');
    await drop(to);
    await table.move(headOf(from), headOf(to));
  },

  async sha256(path: string): Promise<string> {
    const found = await content(path);
    ensure(found, 'FILE_NOT_FOUND');
    const digest = sha256.create();
    for (let at = 0; at < found.size; at += blockSize) digest.update(await reader(found)(at, blockSize));
    return hex(digest.digest());
  },

  /** Shows what an archive holds in a folder; under the name of one added before, in its place. */
  async add(archive: string, folder: string): Promise<void> {
    const found = await content(archive);
    ensure(found, 'FILE_NOT_FOUND');
    const entries = await zipEntries(reader(found), found.size);
    await table.put(addedAt(folder, archive.split('/').at(-1)!), { path: archive, archive: found, entries } satisfies Added);
  },
};
