/*
 * A text becomes a printed code and then a two-frame film file that a browser can play as its
 * camera. The dots are drawn first, then scaled and centred on a picture of fixed size, and the
 * film goes into a new temporary directory.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import bwipjs from 'bwip-js/node';

const [width, height] = [640, 480];
const [paper, ink, grey] = [235, 16, 128];

type Drawn = { pixs: number[]; pixx: number };

/** The dots of a printed code. Bars are as high as the picture. */
function drawn(bcid: string, text: string): Drawn {
  const [code] = bwipjs.raw({ bcid, text }) as unknown as [Drawn | { sbs: number[] }];
  if ('pixs' in code) return code;
  // The widths belong to bars and gaps in turn, beginning with a bar: [2, 1, 3] becomes 1 1 0 1 1
  // 1.
  const row = code.sbs.flatMap((wide, index) => Array<number>(wide).fill(index % 2 ? 0 : 1));
  const pixx = row.length;
  return { pixx, pixs: Array.from({ length: 30 }, () => row).flat() };
}

/** A film for the browser's camera in which a printed code is held still; gives the file. */
export function filmOf(text: string, kind = 'qrcode'): string {
  const { pixs, pixx } = drawn(kind, text);
  // Whole pixels keep the dots equally wide. A code of 95 dots gets floor(600 / 95) = 6 pixels for
  // each, a code of 29 dots stops at 8.
  const dot = Math.min(8, Math.floor((width - 40) / pixx));
  const high = pixs.length / pixx;
  const edge = [(width - pixx * dot) >> 1, (height - high * dot) >> 1] as const;
  const isInk = (at: number) => {
    const [x, y] = [Math.floor(((at % width) - edge[0]) / dot), Math.floor((Math.floor(at / width) - edge[1]) / dot)];
    return x >= 0 && x < pixx && y >= 0 && y < high && pixs[y * pixx + x] === 1;
  };
  // In 4:2:0 the full plane of brightness comes first, then two colour planes of a quarter each,
  // hence half as many bytes again. The same middle value throughout leaves the picture without
  // colour.
  const picture = Buffer.concat([
    Buffer.from(Uint8Array.from({ length: width * height }, (_, at) => (isInk(at) ? ink : paper))),
    Buffer.alloc((width * height) / 2, grey),
  ]);
  const file = join(mkdtempSync(join(tmpdir(), 'zuna-film-')), 'label.y4m');
  const frame = Buffer.concat([Buffer.from('FRAME\n'), picture]);
  writeFileSync(file, Buffer.concat([Buffer.from(`YUV4MPEG2 W${width} H${height} F10:1 Ip A1:1 C420jpeg\n`), frame, frame]));
  return file;
}
