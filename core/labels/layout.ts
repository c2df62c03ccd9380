import { refuse } from '../router';
import { type Symbol, symbolOf } from './symbol';

/** Millimetres, unless its name says otherwise. */
const lengths = {
  label_width_mm: [10, 400],
  label_height_mm: [8, 600],
  margin_left_mm: [0, 100],
  margin_top_mm: [0, 100],
  margin_right_mm: [0, 100],
  margin_bottom_mm: [0, 100],
  gap_x_mm: [0, 100],
  gap_y_mm: [0, 100],
  padding_mm: [0, 30],
  barcode_module_mm: [0.1, 2],
  qr_module_mm: [0.2, 4],
  barcode_height_mm: [3, 100],
  page_width_mm: [10, 1000],
  page_height_mm: [10, 1500],
  columns: [1, 20],
  rows: [1, 60],
  font_pt: [4, 60],
  min_printer_dpi: [100, 1200],
} as const;
const counts: readonly string[] = ['columns', 'rows'];
type Lengths = { readonly [Name in keyof typeof lengths]: number };

const choices = {
  page: ['A4', 'LETTER', 'ROLL', 'CUSTOM'],
  orientation: ['PORTRAIT', 'LANDSCAPE'],
  mode: ['BARCODE', 'QR', 'BOTH'],
} as const;
type Choices = { readonly [Name in keyof typeof choices]: (typeof choices)[Name][number] };

export type Design = Lengths & Choices & { readonly name: string; readonly cut_guides: boolean };

type Fields = Readonly<Record<string, unknown>>;

function lengthsIn(fields: Fields): Lengths {
  const read = Object.entries(lengths).map(([name, [least, most]]) => {
    const value = fields[name];
    const number = typeof value === 'string' && value.trim() ? Number(value.trim().replace(',', '.')) : value;
    const fits = typeof number === 'number' && number >= least && number <= most && (!counts.includes(name) || Number.isInteger(number));
    return [name, fits ? number : refuse(422, 'label_measure_invalid')];
  });
  return Object.fromEntries(read) as Lengths;
}

const papers = { A4: [210, 297], LETTER: [215.9, 279.4] } as const;

/** The paper's width and height. A roll is as wide as what stands on it. */
function paperOf({ page, orientation, ...design }: Design): readonly [number, number] {
  if (page === 'CUSTOM') return [design.page_width_mm, design.page_height_mm];
  if (page === 'ROLL') return [widthOf(design), heightOf(design)];
  const [width, height] = papers[page];
  return orientation === 'LANDSCAPE' ? [height, width] : [width, height];
}

type Grid = Omit<Design, 'page' | 'orientation'>;
const widthOf = ({ margin_left_mm, margin_right_mm, columns, label_width_mm, gap_x_mm }: Grid) =>
  margin_left_mm + margin_right_mm + columns * label_width_mm + (columns - 1) * gap_x_mm;
const heightOf = ({ margin_top_mm, margin_bottom_mm, rows, label_height_mm, gap_y_mm }: Grid) =>
  margin_top_mm + margin_bottom_mm + rows * label_height_mm + (rows - 1) * gap_y_mm;

/** Reads how labels are to look, and refuses what has no room on its paper. */
export function designOf(fields: Fields): Design {
  const name = typeof fields['name'] === 'string' ? fields['name'].trim().slice(0, 80) : '';
  if (!name) refuse(422, 'label_template_name_required');
  const chosen = Object.entries(choices).map(([field, words]) => {
    const word = words.find(each => each === fields[field]);
    return [field, word ?? refuse(422, 'label_template_invalid')];
  });
  const design: Design = {
    ...lengthsIn(fields),
    ...(Object.fromEntries(chosen) as Choices),
    name,
    cut_guides: fields['cut_guides'] === true,
  };
  const [width, height] = paperOf(design);
  // Paper is cut to a tenth of a millimetre.
  if (widthOf(design) > width + 0.1 || heightOf(design) > height + 0.1) refuse(422, 'label_grid_too_large');
  return design;
}

/** What stands on a label. */
export type Content = {
  readonly name: string;
  readonly symbology: string;
  readonly raw_code: string;
  readonly price?: { readonly amount: string; readonly currency: string; readonly unit: string } | undefined;
};

type Placed = { readonly symbol: Symbol; readonly module: number; readonly x: number; readonly y: number; readonly height: number };

/** The codes of a label within it, and how high the room for its name is, and that for its price below. */
export type Face = { readonly codes: readonly Placed[]; readonly nameHeight: number; readonly priceHeight: number };

const isQr = (symbology: string) => symbology === 'QR';
/** Around bars and squares, scanners need so many modules of white. */
const quiet = { bars: 10, squares: 4 } as const;
const digitsHeight = 3.2;
const millimetre = 72 / 25.4;
const lineOf = (points: number) => (points / millimetre) * 1.4;
/** A price is larger than the name, where there is room; nobody reads one that is smaller than this. */
export const priceSize = 1.6;
const leastPrice = 6;

/** The dots of the printer, in millimetres: bars that begin and end between two of them read as other digits. */
function dotOf({ page, min_printer_dpi }: Design): number {
  // What is sold as 203 dots to the inch has 8 to the millimetre. Printers for paper have 300, or a multiple of that.
  if (page === 'ROLL') return min_printer_dpi === 203 ? 1 / 8 : 25.4 / min_printer_dpi;
  return 25.4 / (300 * Math.ceil(min_printer_dpi / 300));
}

/** Puts a length on whole dots. */
export const onDots = (design: Design, length: number): number => Math.round(length / dotOf(design)) * dotOf(design);

/** How one label is filled: its words above, its bars below them on the left, its squares on the right. */
export function faceOf(design: Design, { symbology, raw_code, price }: Content): Face {
  const { mode, padding_mm, label_width_mm, label_height_mm, barcode_module_mm, qr_module_mm, barcode_height_mm, font_pt } = design;
  const [width, height] = [label_width_mm - 2 * padding_mm, label_height_mm - 2 * padding_mm];
  const moduleOf = (length: number) => Math.max(dotOf(design), onDots(design, length));
  const bars = mode !== 'QR' && !isQr(symbology) ? symbolOf(symbology, raw_code) : undefined;
  const squares = mode !== 'BARCODE' ? symbolOf('QR', raw_code) : undefined;
  if (!bars && !squares) return refuse(422, 'label_code_needs_qr');

  const [barModule, squareModule] = [moduleOf(barcode_module_mm), moduleOf(qr_module_mm)];
  const barsWide = bars ? (bars.width + 2 * quiet.bars) * barModule : 0;
  const squareSide = squares ? squares.width * squareModule : 0;
  const squaresWide = squares ? squareSide + 2 * quiet.squares * squareModule : 0;
  const codesHigh = Math.max(bars ? barcode_height_mm + digitsHeight : 0, squaresWide);
  const textHeight = height - codesHigh;
  const line = lineOf(font_pt);
  if (barsWide + squaresWide > width || textHeight < line) return refuse(422, 'label_code_too_large');
  const priceHeight = price ? Math.min(lineOf(font_pt * priceSize), textHeight - line) : 0;
  if (price && priceHeight < lineOf(leastPrice)) return refuse(422, 'label_price_too_large');

  const bottom = label_height_mm - padding_mm;
  const codes = [
    ...(bars
      ? [{ symbol: bars, module: barModule, x: padding_mm + quiet.bars * barModule, y: bottom - digitsHeight - barcode_height_mm, height: barcode_height_mm }]
      : []),
    ...(squares
      ? [
          {
            symbol: squares,
            module: squareModule,
            x: label_width_mm - padding_mm - quiet.squares * squareModule - squareSide,
            y: bottom - quiet.squares * squareModule - squareSide,
            height: squareSide,
          },
        ]
      : []),
  ];
  return { codes, nameHeight: textHeight - priceHeight, priceHeight };
}

const mostLabels = 2000;

/** How many sheets some labels take, from a first free place on. */
export function planOf(design: Design, targets: number, copies: unknown, start: unknown) {
  const places = design.columns * design.rows;
  const labels = targets * Number(copies);
  if (!Number.isInteger(copies) || Number(copies) < 1 || labels > mostLabels) return refuse(422, 'label_copies_invalid');
  if (!Number.isInteger(start) || Number(start) < 0 || Number(start) >= places) return refuse(422, 'label_start_invalid');
  const pages = Math.ceil((Number(start) + labels) / places);
  const [page_width_mm, page_height_mm] = paperOf(design);
  return {
    pages,
    labels,
    empty_slots: pages * places - labels,
    page_width_mm,
    page_height_mm,
    orientation: page_width_mm > page_height_mm ? 'LANDSCAPE' : 'PORTRAIT',
  };
}
export type Plan = ReturnType<typeof planOf>;
