import { unzipSync, zipSync } from 'fflate';
import type { CellValue } from 'hucre';
import { parseCsv } from 'hucre/csv';
import { readXlsx } from 'hucre/xlsx';
import { legible } from '../printable';
import { Refusal, refuse } from '../router';

type Cells = readonly string[];

/** The lines of a file below the one that names its columns, each with its number in the file. */
export type Table = { readonly headers: Cells; readonly rows: readonly { readonly number: number; readonly cells: Cells }[] };

const mostRows = 20_000;
/** An XLSX is a packed folder, and a small one may unpack to anything. */
const largestUnpacked = 100_000_000;
/** Above the names of their columns, tills write the shop's own name, the day and the like. */
const mostTitles = 20;

const isoDate = (date: Date) => date.toISOString().replace(/T00:00:00\.000Z$|:\d\d\.\d{3}Z$/, '');
/** As a table shows it: fifteen digits, and never an exponent. */
const plain = new Intl.NumberFormat('en', { useGrouping: false, maximumSignificantDigits: 15 });

function textOf(value: CellValue | undefined): string {
  if (typeof value === 'number') return plain.format(value);
  return value instanceof Date ? isoDate(value) : legible(String(value ?? '')).trim();
}

/** Shops write UTF-8, UTF-16 with its mark, or the old Cyrillic of their till. */
function decoded(bytes: Uint8Array): string {
  const mark = (bytes[0] ?? 0) * 256 + (bytes[1] ?? 0);
  if (mark === 0xfffe || mark === 0xfeff) return new TextDecoder(mark === 0xfffe ? 'utf-16le' : 'utf-16be').decode(bytes);
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1251').decode(bytes);
  }
}

/** The line that names most of the wanted columns, if any does. */
function headerIn(lines: readonly Cells[], wanted: readonly string[]): number {
  const named = lines.slice(0, mostTitles).map(cells => wanted.filter(header => cells.some(cell => isCalled(cell, header))).length);
  const most = Math.max(0, ...named);
  return most ? named.indexOf(most) : -1;
}

/** What lists call the columns that the app asks for by these names unless its person says another. */
const usual: Readonly<Record<string, readonly string[]>> = {
  name: ['название', 'наименование', 'товар', 'ном', 'номгӯй', 'мол', 'nombre', 'producto', 'nomi', 'mahsulot'],
  price: ['цена', 'нарх', 'precio', 'narx'],
};

/** Whether a column is the one that was asked for. A currency after its name says nothing. */
export function isCalled(header: string, wanted: string): boolean {
  const [called, asked] = [header.toLowerCase(), wanted.toLowerCase()];
  return called === asked || Boolean(usual[asked]?.includes(called.replace(/[,(].*/, '').trim()));
}

/** Reads with the separator that the person named, or with another by which their columns are found. */
function csvLines(bytes: Uint8Array, named: string, wanted: readonly string[]): readonly Cells[] {
  const text = decoded(bytes);
  const read = (delimiter: string, maxRows: number) => parseCsv(text, { delimiter, maxRows }).map(cells => cells.map(textOf));
  const fits = (delimiter: string) => headerIn(read(delimiter, mostTitles), wanted) >= 0;
  return read([named, ';', ',', '\t'].find(fits) ?? named, mostRows + mostTitles);
}

/** The same file, unpacked, if it is no larger than it may be. */
function unpacked(bytes: Uint8Array): Uint8Array {
  let size = 0;
  const parts = unzipSync(bytes, {
    filter: ({ originalSize }) => {
      size += originalSize;
      return size <= largestUnpacked || refuse(413, 'import_file_too_large');
    },
  });
  return zipSync(parts, { level: 0 });
}

async function xlsxLines(bytes: Uint8Array, sheet: string | undefined): Promise<readonly Cells[]> {
  const range = `A1:CV${mostRows + mostTitles}`;
  const { sheets } = await readXlsx(unpacked(bytes), { sheets: [sheet ?? 0], range });
  return sheets[0]?.rows.map(cells => cells.map(textOf)) ?? refuse(422, 'import_sheet_unknown');
}

export type Kind = { readonly format: unknown; readonly delimiter: string; readonly sheet: string | undefined };

/** Reads a file in which the wanted columns are named. */
export async function readTable(bytes: Uint8Array, { format, delimiter, sheet }: Kind, wanted: readonly string[]): Promise<Table> {
  try {
    const lines = format === 'XLSX' ? await xlsxLines(bytes, sheet) : csvLines(bytes, delimiter, wanted);
    const header = headerIn(lines, wanted);
    const isThere = (name: string) => lines[header]?.some(cell => isCalled(cell, name));
    if (!wanted.length || !wanted.every(isThere)) return refuse(422, 'import_headers_unknown');
    const rows = lines.flatMap((cells, index) => (index > header && cells.some(Boolean) ? [{ number: index + 1, cells }] : []));
    if (rows.length > mostRows) refuse(413, 'import_too_many_rows');
    return { headers: lines[header]!, rows };
  } catch (failure) {
    if (failure instanceof Refusal) throw failure;
    return refuse(422, 'import_file_unreadable');
  }
}
