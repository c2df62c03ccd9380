import { sha256 } from '@noble/hashes/sha2.js';
import { hex } from '../base/bytes';
import { ensure } from '../base/failure';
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
type Added = { readonly path: string; readonly archive: Content; readonly entries: ReadonlyMap<string, ZipEntry> };

const headOf = (path: string) => `maps:${path}`;
const blockOf = (id: string, index: number) => `maps-block:${id}:${String(index).padStart(6, '0')}`;
/** No file has such a name: what makes names encodes them. */
const addedTo = (folder: string) => `maps-added:${folder}/#`;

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

/** What was added to folders is looked up for every tile: its lists stay in memory, until somebody asks what there is. */
const lists = new Map<string, Promise<readonly Added[]>>();

function addedIn(folder: string): Promise<readonly Added[]> {
  const known = lists.get(folder);
  if (known) return known;
  const read = (async () => {
    const keys = await table.keys(addedTo(folder));
    const all = await Promise.all(keys.map(key => table.get(key) as Promise<Added>));
    // An archive that was replaced or removed takes with it what it showed.
    const isThere = await Promise.all(all.map(async ({ path, archive }) => (await content(path))?.id === archive.id));
    return all.filter((_, index) => isThere[index]);
  })();
  lists.set(folder, read);
  read.catch(() => lists.delete(folder));
  return read;
}

/** Where the folders that archives were added to end in a path: the part before is the folder, the rest a name in it. */
async function findAdded(path: string) {
  const names = path.split('/');
  for (let end = names.length - 1; end > 0; end -= 1) {
    const added = await addedIn(names.slice(0, end).join('/'));
    const name = names.slice(end).join('/');
    const found = added.findLast(({ entries }) => entries.has(name));
    if (found) return { archive: found.archive, entry: found.entries.get(name)! };
  }
  return undefined;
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
    lists.clear();
    const { archive, entry } = (await findAdded(path)) ?? {};
    return archive && entry && { size: entry.size, changed: archive.changed };
  },

  async list(folder: string): Promise<readonly string[]> {
    lists.clear();
    const inside = (await table.keys(headOf(`${folder}/`))).map(key => key.slice(headOf(folder).length + 1));
    const names = folder.split('/');
    for (let end = names.length; end > 0; end -= 1) {
      const below = names.slice(end).map(name => `${name}/`).join('');
      for (const { entries } of await addedIn(names.slice(0, end).join('/')))
        for (const name of entries.keys()) if (name.startsWith(below)) inside.push(name.slice(below.length));
    }
    return [...new Set(inside.map(name => name.split('/', 1)[0]!))];
  },

  async bytes(path: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const own = await content(path);
    if (own) return reader(own)(0, own.size);
    const { archive, entry } = (await findAdded(path)) ?? {};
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
    await table.removeAll(`maps-added:${path}/`);
    lists.clear();
  },

  async move(from: string, to: string): Promise<void> {
    const moved = await content(from);
    ensure(moved, 'FILE_NOT_FOUND');
    await drop(to);
    await table.put(headOf(to), moved);
    await table.remove(headOf(from));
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
    await table.put(addedTo(folder) + archive.split('/').at(-1), { path: archive, archive: found, entries } satisfies Added);
    lists.clear();
  },
};
