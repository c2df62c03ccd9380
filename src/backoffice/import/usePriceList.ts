import { ensure } from '../../base/failure';
import type { JsonObject } from '../../base/json';
import { forgetTables, pickTable } from '../../platform/tablePicker';
import type { ImportFacts } from '../../runtime/records/imports';
import type { LocalFile } from '../../runtime/runtime';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { Command } from '../../ui/page/useCommand';
import { useRepeated, type Whose } from '../../ui/page/useUnfinished';
import type { Match } from './catalogue';
import { usualHeaders } from './columns';

const largest = 10 * 1024 * 1024;
const types = {
  CSV: { name: 'zuna-import.csv', type: 'text/csv' },
  XLSX: { name: 'zuna-import.xlsx', type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet' },
} as const;

/** A table that a person has picked, and how it is to be read. */
type PriceList = {
  readonly file: LocalFile;
  readonly format: keyof typeof types;
  /** As the person knows it; it never leaves the device. */
  readonly ownName: string;
};

/** How a file is read, as long as nobody has said otherwise. */
const asUsual = { delimiter: ',', sheet: '', mapping: usualHeaders, evidence_reference: '' };

/** What stands in the place of a text that was left blank: nothing. */
const given = (facts: ImportFacts): JsonObject =>
  Object.fromEntries(Object.entries(facts).flatMap(([column, text]) => (text.trim() ? [[column, text.trim()]] : [])));

async function pick(ready: () => Promise<void>): Promise<PriceList | undefined> {
  const picked = await pickTable();
  await ready();
  if (!picked) return undefined;
  const { uri, name, size = 0 } = picked;
  ensure(size > 0 && size <= largest && uri.startsWith('file://'), 'IMPORT_FILE_SIZE_LIMIT');
  await forgetTables(uri);
  const format = name.toLowerCase().endsWith('.xlsx') ? 'XLSX' : 'CSV';
  return { file: { uri, ...types[format] }, format, ownName: name };
}

/**
 * The file of an import, the names of its columns, and what its rows take when they say nothing themselves. All of it
 * belongs to a person and a business; what was chosen from the catalogue, to the point as well.
 */
export function usePriceList(whose: Whose, key: string, pointKey: string, command: Pick<Command, 'run'>) {
  const [list, take] = useKeyed<PriceList | undefined>(key, undefined);
  const [typed, type, end] = useRepeated(whose, key, 'how a price list is read', asUsual);
  const { delimiter, sheet, mapping, evidence_reference } = typed;
  const write = (next: Partial<typeof typed>) => type({ ...typed, ...next });
  const [match, hold] = useKeyed<Match | undefined>(pointKey, undefined);
  const [currency, setCurrency] = useKeyed(pointKey, '');
  const defaults: ImportFacts = { ...match?.facts, currency, evidence_reference };

  return {
    list,
    delimiter,
    setDelimiter: (next: string) => write({ delimiter: next }),
    sheet,
    setSheet: (next: string) => write({ sheet: next }),
    mapping,
    map: (column: string, header: string) => write({ mapping: { ...mapping, [column]: header } }),
    defaults,
    setDefault: { currency: setCurrency, evidence_reference: (next: string) => write({ evidence_reference: next }) },
    /** What rows are taken for that aren't found in the catalogue: a product, or a category. */
    match,
    matchWith(next?: Match) {
      hold(next);
      // One without a currency leaves the one that is there.
      if (next?.facts.currency) setCurrency(next.facts.currency);
    },
    /** It has become an import. */
    end,
    /** Another point begins with a file of its own. */
    drop: () => take(undefined),
    /** The old file stays until there is another one. */
    choose: (picked?: () => void) =>
      command.run((_api, ready) => pick(ready), next => {
        if (!next) return;
        take(next);
        picked?.();
      }),
    /** What goes along with the file. */
    optionsFor: (point: string, version: number): JsonObject => ({
      expected_version: version,
      reason: 'BUSINESS_FILE_DRY_RUN',
      format: list?.format,
      trading_point_id: point,
      mapping: given(mapping),
      defaults: given(defaults),
      delimiter,
      sheet_name: sheet.trim() || null,
    }),
  };
}

export type PriceListForm = ReturnType<typeof usePriceList>;
