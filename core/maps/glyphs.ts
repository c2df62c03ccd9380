/*
 * Turns a font file into the distance-field glyph files that a map style loads, one for each block
 * of 256 code points. glyphFiles asks letter for each code point; letter flattens the outline into
 * straight pieces, measures from each pixel's centre to them and packs the results as bytes, which
 * writeLetter puts into a protobuf message. Coordinates are pixels at 24 to the em, with y growing
 * downwards from the baseline.
 */
import { readFileSync } from 'node:fs';
import { type Font, parse } from 'opentype.js/dist/opentype.mjs';
import { PbfWriter } from 'pbf';

/** A font as map renderers read it: each letter as a field of distances to its outline. */

/** A straight piece of an outline. */
type Segment = { readonly fromX: number; readonly fromY: number; readonly toX: number; readonly toY: number };

const size = 24;
/** Points around a letter in which its field goes on. */
const border = 3;
const reach = 8;
/**
 * The share of the byte scale kept for the inside. With a reach of 8, a place on the outline
 * becomes 191, one 2 pixels inside 255 and one 6 pixels outside 0.
 */
const inside = 0.25;
/** The letters of the five languages, their accents, quotes and dashes. */
const ranges = [0, 1024, 8192] as const;
/**
 * Begins after 0, where the pen already stands, and ends at 1, so the last piece meets the curve's
 * end exactly.
 */
const curveSteps = [0.25, 0.5, 0.75, 1];

const onCurve = (from: number, control: number, to: number, t: number) =>
  (1 - t) ** 2 * from + 2 * t * (1 - t) * control + t * t * to;

/** The outline of a letter as straight pieces. */
function outline(font: Font, character: string): readonly Segment[] {
  const segments: Segment[] = [];
  let [startX, startY, lastX, lastY] = [0, 0, 0, 0];
  const to = (x: number, y: number) => {
    segments.push({ fromX: lastX, fromY: lastY, toX: x, toY: y });
    [lastX, lastY] = [x, y];
  };
  for (const { type, x, y, x1, y1 } of font.charToGlyph(character).getPath(0, 0, size).commands) {
    if (type === 'M') [startX, startY, lastX, lastY] = [x, y, x, y];
    else if (type === 'Z') to(startX, startY);
    else if (type === 'Q') {
      const [fromX, fromY] = [lastX, lastY];
      for (const t of curveSteps) to(onCurve(fromX, x1, x, t), onCurve(fromY, y1, y, t));
    } else to(x, y);
  }
  return segments;
}

/** How far a place is from an outline, below 0 inside of it. It is asked some hundred thousand times. */
function distance(x: number, y: number, segments: readonly Segment[]): number {
  let least = reach * reach;
  let winding = 0;
  for (const { fromX, fromY, toX, toY } of segments) {
    const dx = toX - fromX;
    const dy = toY - fromY;
    // A piece of no length would divide by 0; with 1 instead, its single point is measured.
    const along = ((x - fromX) * dx + (y - fromY) * dy) / (dx * dx + dy * dy || 1);
    const t = along < 0 ? 0 : along > 1 ? 1 : along;
    const awayX = x - fromX - t * dx;
    const awayY = y - fromY - t * dy;
    least = Math.min(least, awayX * awayX + awayY * awayY);
    // Counts the pieces that a ray to the right crosses, by direction. Only one end of a piece
    // counts as level with the ray, so a corner passed on the way up isn't counted twice. In the
    // hole of an "o" the two opposite rings sum to 0, which is outside.
    if (fromY <= y !== toY <= y && fromX + ((y - fromY) / dy) * dx > x) winding += dy > 0 ? 1 : -1;
  }
  return winding ? -Math.sqrt(least) : Math.sqrt(least);
}

function letter(font: Font, code: number) {
  const character = String.fromCodePoint(code);
  const glyph = font.charToGlyph(character);
  // Index 0 is the font's sign for a missing character, so such a code gets no entry.
  if (!glyph.index) return undefined;
  const advance = Math.round((glyph.advanceWidth * size) / font.unitsPerEm);
  const segments = outline(font, character);
  // A space has no outline but keeps its advance; without this exit the bounds below would be
  // infinite.
  if (!segments.length) return { code, advance, width: 0, height: 0, left: 0, top: 0 };
  const [xs, ys] = [segments.map(({ fromX }) => fromX), segments.map(({ fromY }) => fromY)];
  const [left, top] = [Math.floor(Math.min(...xs)), Math.floor(Math.min(...ys))];
  const [width, height] = [Math.ceil(Math.max(...xs)) - left, Math.ceil(Math.max(...ys)) - top];
  const across = width + 2 * border;
  // Rows run from the top, border included. The clamp matters because bytes wrap: 446, the value 8
  // pixels inside, would be stored as 190.
  const bitmap = new Uint8Array(across * (height + 2 * border)).map((_, index) => {
    const [column, row] = [index % across, Math.floor(index / across)];
    const away = distance(left - border + column + 0.5, top - border + row + 0.5, segments);
    return Math.max(0, Math.min(255, Math.round(255 - 255 * (away / reach + inside))));
  });
  return { code, advance, width, height, left, top: -top - Math.round((font.ascender * size) / font.unitsPerEm), bitmap };
}

type Letter = NonNullable<ReturnType<typeof letter>>;

function writeLetter({ code, advance, width, height, left, top, bitmap }: Letter, out: PbfWriter): void {
  out.writeVarintField(1, code);
  if (bitmap) out.writeBytesField(2, bitmap);
  out.writeVarintField(3, width);
  out.writeVarintField(4, height);
  // Left and top can be negative, so they take the signed encoding.
  out.writeSVarintField(5, left);
  out.writeSVarintField(6, top);
  out.writeVarintField(7, advance);
}

/** The files of a font, each with the name under which a style finds it. */
export function glyphFiles(name: string, file: string): Readonly<Record<string, Uint8Array>> {
  // The copy gives the parser a buffer that holds this file alone, starting at byte 0.
  const font = parse(new Uint8Array(readFileSync(file)).buffer);
  const files = ranges.map(first => {
    const letters = Array.from({ length: 256 }, (_, index) => letter(font, first + index)).filter(each => each !== undefined);
    const out = new PbfWriter();
    const writeStack = (_: null, stack: PbfWriter) => {
      stack.writeStringField(1, name);
      stack.writeStringField(2, `${first}-${first + 255}`);
      for (const each of letters) stack.writeMessage(3, writeLetter, each);
    };
    out.writeMessage(1, writeStack, null);
    return [`fonts/${name}/${first}-${first + 255}.pbf`, out.finish()] as const;
  });
  return Object.fromEntries(files);
}
