import { isCount } from '../../base/count';
import { ensure } from '../../base/failure';
import type { MapFiles } from '../../platform/mapFiles';
import { inAttempts, messageOf } from './attempts';
import type { MapDevice } from './device';
import { type OnProgress, tell } from './progress';

/** All that a broken connection can cost. */
export const MAP_DOWNLOAD_BLOCK_BYTES = 1048576;
/** Milliseconds without a byte, and for a whole block. */
const longestSilence = 30000;
const longestBlock = 90000;

type MapDownload = {
  readonly url: string;
  readonly path: string;
  readonly size: number;
  readonly sha256: string;
  readonly headers: () => Promise<Record<string, string>>;
  readonly onProgress: OnProgress;
  /** Fails when the whole file isn't what it should be. */
  readonly verify: () => Promise<void>;
};

/** A piece of a file, and how much of it has arrived. */
type Block = { readonly offset: number; readonly bytes: Uint8Array<ArrayBuffer>; filled: number };

/** Reads on in one block. What stays silent for too long, or takes too long in all, is given up. */
async function readOn(
  fetch: MapDevice['fetch'],
  { url, size }: MapDownload,
  headers: Record<string, string>,
  block: Block,
  grown: () => void,
): Promise<void> {
  const { offset, bytes } = block;
  const connection = new AbortController();
  const giveUp = () => connection.abort();
  const end = setTimeout(giveUp, longestBlock);
  let silence = setTimeout(giveUp, longestSilence);
  /** Until all of it is there, nobody knows whose answer it is. */
  let isForeign = false;
  try {
    const range = `${offset + block.filled}-${offset + bytes.length - 1}`;
    const answer = await fetch(url, {
      headers: { ...headers, Range: `bytes=${range}`, 'Accept-Encoding': 'identity' },
      credentials: 'omit',
      cache: 'no-store',
      signal: connection.signal,
    });
    // A network that asks for a sign-in answers in place of the server, and with 200, too.
    const length = answer.headers.get('content-length');
    ensure(answer.status !== 200 || length === null || Number(length) === size, 'map_download_interrupted');
    const isWhole = answer.status === 200 && bytes.length === size;
    isForeign = isWhole && length === null;
    const isRange = answer.status === 206 && answer.headers.get('content-range') === `bytes ${range}/${size}`;
    ensure(isRange || isWhole, 'map_download_range_mismatch');
    if (isWhole) block.filled = 0;

    const reader = answer.body!.getReader();
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      ensure(block.filled + part.value.length <= bytes.length, 'map_download_range_mismatch');
      bytes.set(part.value, block.filled);
      block.filled += part.value.length;
      clearTimeout(silence);
      silence = setTimeout(giveUp, longestSilence);
      grown();
    }
    ensure(block.filled === bytes.length, 'map_download_range_size_mismatch');
  } catch (failure) {
    if (isForeign) block.filled = 0;
    ensure(!connection.signal.aborted, 'map_download_interrupted');
    throw failure;
  } finally {
    clearTimeout(end);
    clearTimeout(silence);
    connection.abort();
  }
}

/** How much of a file can be built on: a block that was being written when the app ended counts for nothing. */
async function heldOf(files: MapFiles, path: string, size: number): Promise<number> {
  const found = (await files.info(path))?.size ?? 0;
  return found === size ? size : found - (found % MAP_DOWNLOAD_BLOCK_BYTES);
}

type Flight = { readonly identity: string; readonly listeners: Set<OnProgress>; readonly done: Promise<void> };

/**
 * Downloads large files over bad networks, block by block. What has arrived stays, also after a restart, and is gone on
 * with as long as the same file is asked for. Two that ask for it share one download.
 */
export function createMapDownloads({ files, fetch }: Pick<MapDevice, 'files' | 'fetch'>) {
  const flights = new Map<string, Flight>();

  /** Adds one block to what lies there. Each attempt goes on where the one before broke off. */
  async function addBlock(download: MapDownload, offset: number, report: (bytes: number) => void): Promise<number> {
    const { path, size, headers } = download;
    const bytes = new Uint8Array(Math.min(MAP_DOWNLOAD_BLOCK_BYTES, size - offset));
    const block: Block = { offset, bytes, filled: 0 };
    const end = offset + bytes.length;
    await inAttempts(
      async () => {
        if (block.filled < bytes.length) await readOn(fetch, download, await headers(), block, () => report(offset + block.filled));
        await files.writeAt(path, offset, bytes);
        ensure((await files.info(path))?.size === end, 'map_download_prefix_mismatch');
      },
      async failure => messageOf(failure).includes('range_mismatch') || (await heldOf(files, path, size)) < offset,
    );
    return end;
  }

  async function fill(download: MapDownload, report: (bytes: number) => void): Promise<void> {
    const { path, size } = download;
    let offset = await heldOf(files, path, size);
    report(offset);
    while (offset < size) offset = await addBlock(download, offset, report);
    report(offset);
  }

  async function run(download: MapDownload, identity: string, report: (bytes: number) => void): Promise<void> {
    const { path, size, verify } = download;
    const note = `${path}.resume.json`;
    const begun = await files.read(note).catch(() => undefined);
    const tooLarge = ((await files.info(path))?.size ?? 0) > size;
    if (begun !== identity || tooLarge) await files.remove(path);
    if (begun !== identity) await files.write(note, identity);
    await fill(download, report);
    try {
      await verify();
    } catch (failure) {
      if (/sha256_mismatch|size_mismatch/.test(messageOf(failure))) await Promise.all([files.remove(path), files.remove(note)]);
      throw failure;
    }
    await files.remove(note);
  }

  return async function downloadMapArtifactDurably(download: MapDownload): Promise<void> {
    const { url, path, size, sha256, onProgress } = download;
    ensure(isCount(size, 1) && /^[\da-f]{64}$/i.test(sha256), 'map_download_identity_invalid');
    const identity = JSON.stringify([url, size, sha256.toLowerCase()]);
    const running = flights.get(path);
    if (running) {
      ensure(running.identity === identity, 'map_download_identity_busy');
      running.listeners.add(onProgress);
      return running.done;
    }
    const listeners = new Set([onProgress]);
    const report = (bytes: number) => {
      for (const listener of listeners) tell(listener, { totalBytesWritten: bytes, totalBytesExpectedToWrite: size });
    };
    const done = run(download, identity, report).finally(() => flights.delete(path));
    flights.set(path, { identity, listeners, done });
    return done;
  };
}
