import bwip from 'bwip-js/node';

/** The dark parts of a code, in modules from its left and its top. A bar is as high as it is drawn. */
export type Symbol = {
  readonly width: number;
  /** None for bars. */
  readonly height: number | undefined;
  readonly dark: readonly (readonly [x: number, y: number, length: number])[];
};

const names: Readonly<Record<string, string>> = {
  EAN13: 'ean13',
  EAN8: 'ean8',
  UPCA: 'upca',
  UPCE: 'upce',
  GTIN14: 'itf14',
  QR: 'qrcode',
};

function bars(widths: readonly number[]): Symbol {
  let width = 0;
  const dark: [number, number, number][] = [];
  widths.forEach((length, index) => {
    if (index % 2 === 0) dark.push([width, 0, length]);
    width += length;
  });
  return { width, height: undefined, dark };
}

function squares(pixels: readonly number[], width: number, height: number): Symbol {
  const dark: [number, number, number][] = [];
  pixels.forEach((pixel, index) => {
    if (!pixel) return;
    const [x, y, last] = [index % width, Math.floor(index / width), dark.at(-1)];
    // Neighbours in a row are drawn in one piece: a printer would leave gaps between them.
    if (last && last[1] === y && last[0] + last[2] === x) last[2] += 1;
    else dark.push([x, y, 1]);
  });
  return { width, height, dark };
}

function drawn(bcid: string, text: string): Symbol {
  const [code] = bwip.raw({ bcid, text });
  return 'pixs' in code! ? squares(code.pixs, code.pixx, code.pixy) : bars(code!.sbs);
}

/** A code is looked at when it is chosen, when its job is made and when it is printed: it is worked out once. */
const known = new Map<string, Symbol>();
const mostKnown = 5000;

export function symbolOf(symbology: string, text: string): Symbol {
  const kind = names[symbology] ?? 'code128';
  const key = `${kind} ${text}`;
  const symbol = known.get(key) ?? drawn(kind, text);
  if (known.size >= mostKnown) known.clear();
  known.set(key, symbol);
  return symbol;
}
