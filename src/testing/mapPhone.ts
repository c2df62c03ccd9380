import { createHash } from 'node:crypto';
import { strToU8, unzipSync, zipSync } from 'fflate';
import { ensure } from '../base/failure';
import { createMapPacks } from '../maps/packs/packs';
import type { MapFiles } from '../platform/mapFiles';
import type { TextStore } from '../platform/secureStore';
import { memoryStore } from './memoryStore';

type Bytes = Uint8Array<ArrayBuffer>;

const sha256Of = (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex');

/** Files in memory. `change` is called before anything about them changes. */
export function memoryMapFiles(kept: Map<string, Bytes>, change = () => {}): MapFiles {
  const below = (folder: string) => [...kept.keys()].filter(path => path.startsWith(`${folder}/`));
  const get = (path: string) => kept.get(path) ?? ensure(false, `No file ${path}`);
  return {
    info: async path => kept.has(path) ? { size: kept.get(path)!.length, changed: Number(kept.get(path)!.at(-1)) } : undefined,
    list: async folder => [...new Set(below(folder).map(path => path.slice(folder.length + 1).split('/')[0]!))],
    read: async path => new TextDecoder().decode(get(path)!),
    async write(path, text) {
      change();
      kept.set(path, new TextEncoder().encode(text));
    },
    async writeAt(path, offset, bytes) {
      change();
      const before = kept.get(path) ?? new Uint8Array();
      const after = new Uint8Array(Math.max(before.length, offset + bytes.length));
      after.set(before);
      after.set(bytes, offset);
      kept.set(path, after);
    },
    async remove(path) {
      for (const each of [path, ...below(path)].filter(name => kept.has(name))) {
        change();
        kept.delete(each);
      }
    },
    async move(from, to) {
      change();
      kept.set(to, get(from)!);
      kept.delete(from);
    },
    sha256: async path => sha256Of(get(path)!),
    async unpack(archive, folder) {
      for (const [name, bytes] of Object.entries(unzipSync(get(archive)!))) {
        change();
        kept.set(`${folder}/${name}`, new Uint8Array(bytes));
      }
    },
    address: path => `file:///${path}`,
  };
}

/** An archive with a style and one tile, and as much else as it takes to be so large. It is the same whenever it is made. */
export const packArchive = (extra = 0): Bytes =>
  new Uint8Array(
    zipSync(
      {
        'style.json': strToU8(JSON.stringify({ version: 8, sources: { town: { tiles: ['tiles/{z}/{x}/{y}.pbf'] } }, layers: [] })),
        'tiles/12/1/1.pbf': new Uint8Array([1]),
        'rest.bin': new Uint8Array(extra).map((_, index) => index % 251),
      },
      { level: 0, mtime: new Date(2026, 0, 1) },
    ),
  );

const core = 'https://core.test/api';

/** Something that a core service serves as a file, as its catalogue tells it. */
const artifactOf = (name: string, bytes: Uint8Array) => ({
  available: true,
  id: name,
  download_url: `${core}/map-pack/files/${name}`,
  size_bytes: bytes.length,
  sha256: sha256Of(bytes),
});

/** A catalogue of chunks and a routing graph, which is the file of that name. */
export function catalogueOf(version: string, { graph, ...chunks }: Record<string, Bytes>) {
  return {
    available: true,
    country_code: 'TJ',
    version,
    source_status: 'production_trusted',
    source_provenance: 'survey',
    chunks: Object.entries(chunks).map(([name, bytes]) => artifactOf(name, bytes)),
    bootstrap_chunk_ids: Object.keys(chunks),
    routing_graph: { ...artifactOf('graph', graph!), version },
  };
}
/** What a catalogue says instead of its chunks when its pack is the archive "town". */
export const inOneArchive = (town: Bytes) => ({ chunks: undefined, bootstrap_chunk_ids: undefined, ...artifactOf('town', town) });

const answer = (body: BodyInit, status = 200, headers = {}) => new Response(body, { status, headers });

/**
 * A phone with map packs on it, and the service that it downloads them from. `server.cut` says how many answers break
 * off in the middle, `server.silent` how many never come, `server.away` how many requests don't get there; `life.left` how much more the phone writes before it dies;
 * `restart` starts the app again over what the phone has kept.
 */
export function mapPhone({ activeCountry = null as string | null } = {}) {
  const kept = new Map<string, Bytes>();
  const store = memoryStore();
  const server = {
    files: {} as Record<string, Bytes>,
    catalogue: {} as object,
    cut: 0,
    silent: 0,
    away: 0,
    ranges: true,
    /** The network answers the next request for a file in place of the server, with this and its length, or without. */
    portal: undefined as { page: string; told: boolean } | undefined,
    asked: [] as string[],
    /** How often the catalogue was asked for. */
    read: 0,
  };

  const fetch = async (input: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
    const url = String(input);
    server.away -= 1;
    if (server.away >= 0) throw new TypeError('Failed to fetch');
    if (url.endsWith('/health')) return answer('{}');
    if (url.endsWith('/catalog')) {
      server.read += 1;
      return answer(JSON.stringify(server.catalogue));
    }
    const file = server.files[url.split('/').at(-1)!];
    if (!file) return answer('', 404);
    const { portal } = server;
    server.portal = undefined;
    if (portal) return answer(portal.page, 200, portal.told ? { 'content-length': String(portal.page.length) } : {});
    const range = new Headers(init?.headers).get('range') ?? '';
    server.asked.push(range.replace('bytes=', ''));
    if (server.silent > 0) {
      server.silent -= 1;
      return new Promise((_, reject) => init?.signal?.addEventListener('abort', () => reject(new Error('aborted'))));
    }
    const [from = 0, to = file.length - 1] = server.ranges ? range.replace('bytes=', '').split('-').map(Number) : [];
    const part = file.slice(from, to + 1);
    const isCut = server.cut > 0;
    if (isCut) server.cut -= 1;
    let sent = false;
    const body = new ReadableStream<Uint8Array>({
      pull(stream) {
        if (!sent) stream.enqueue(isCut ? part.slice(0, part.length / 2) : part);
        else if (isCut) stream.error(new TypeError('network error'));
        else stream.close();
        sent = true;
      },
    });
    const headers = server.ranges ? { 'content-range': `bytes ${from}-${to}/${file.length}` } : {};
    return answer(body, server.ranges ? 206 : 200, headers);
  };

  const life = { left: Infinity };
  const change = () => {
    life.left -= 1;
    ensure(life.left >= 0, 'The phone is dead');
  };
  const mortal: TextStore = {
    get: store.get,
    set: async (key, value) => change() ?? store.set(key, value),
    remove: async key => change() ?? store.remove(key),
  };
  const start = () =>
    createMapPacks({ files: memoryMapFiles(kept, change), store: mortal, fetch, core: () => core, pilot: () => false, activeCountry: () => activeCountry });
  return { kept, store, server, life, packs: start(), restart: start };
}
