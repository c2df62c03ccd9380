/*
 * Finds and unpacks single files of a ZIP archive through a reader of byte ranges, so the archive
 * needn't be in memory as a whole. zipEntries reads the tail, then the list to which it points,
 * and gives the place of each file; unzipped takes one such entry and reads that file's header and
 * data.
 */
import { ensure } from '../base/failure';

/** Where a file of an archive lies in it. */
export type ZipEntry = { readonly offset: number; readonly packed: number; readonly size: number; readonly deflated: boolean };

/** Reads some bytes of an archive. */
type Reader = (offset: number, length: number) => Promise<Uint8Array<ArrayBuffer>>;

const view = ({ buffer, byteOffset, byteLength }: Uint8Array) => new DataView(buffer, byteOffset, byteLength);
const marks = { end: 0x06054b50, listed: 0x02014b50, file: 0x04034b50 } as const;
const endSize = 22;
const longestComment = 65535;

/** The files of an archive by their names, from the list at its end. */
export async function zipEntries(read: Reader, size: number): Promise<ReadonlyMap<string, ZipEntry>> {
  // The end record has 22 bytes and a comment of at most 65535, so the last 65557 bytes must hold
  // it. A smaller archive is read from 0 in full.
  const tail = view(await read(Math.max(0, size - endSize - longestComment), Math.min(size, endSize + longestComment)));
  // Searched from the back. With fewer than 22 bytes this starts below 0, and the archive is
  // refused.
  let end = tail.byteLength - endSize;
  while (end >= 0 && tail.getUint32(end, true) !== marks.end) end -= 1;
  ensure(end >= 0, 'map_pack_archive_invalid');

  const bytes = await read(tail.getUint32(end + 16, true), tail.getUint32(end + 12, true));
  const list = view(bytes);
  const entries = new Map<string, ZipEntry>();
  for (let at = 0; at < bytes.length; ) {
    ensure(list.getUint32(at, true) === marks.listed, 'map_pack_archive_invalid');
    const [named, extra, comment] = [28, 30, 32].map(place => list.getUint16(at + place, true)) as [number, number, number];
    const name = new TextDecoder().decode(bytes.subarray(at + 46, at + 46 + named));
    const method = list.getUint16(at + 10, true);
    ensure(method === 0 || method === 8, 'map_pack_archive_invalid');
    if (!name.endsWith('/'))
      entries.set(name, {
        offset: list.getUint32(at + 42, true),
        packed: list.getUint32(at + 20, true),
        size: list.getUint32(at + 24, true),
        deflated: method === 8,
      });
    at += 46 + named + extra + comment;
  }
  return entries;
}

/** One file of an archive, unpacked. */
export async function unzipped(read: Reader, { offset, packed, deflated }: ZipEntry): Promise<Uint8Array<ArrayBuffer>> {
  const head = view(await read(offset, 30));
  ensure(head.getUint32(0, true) === marks.file, 'map_pack_archive_invalid');
  // The header's own lengths count here, since its extra field may differ from the one in the
  // list. With a name of 9 bytes and no extra field, the data begin 39 bytes after offset.
  const bytes = await read(offset + 30 + head.getUint16(26, true) + head.getUint16(28, true), packed);
  if (!deflated) return bytes;
  const inflated = new Blob([bytes]).stream().pipeThrough(new DecompressionStream('deflate-raw'));
  return new Uint8Array(await new Response(inflated).arrayBuffer());
}
