import { eachOf, either, json, listOf, loose, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';

/** What a price list can say of its goods. */
export const importColumns = [
  'name',
  'barcode',
  'symbology',
  'internal_sku',
  'unit',
  'pack_unit',
  'pack_quantity',
  'attributes',
  'price',
  'currency',
  'availability',
  'product_id',
  'category_id',
  'template_key',
  'offer_id',
  'offer_revision',
  'quantity',
  'cost',
  'lot',
  'expiry',
  'location_id',
  'source_as_of',
  'evidence_reference',
] as const;
export type ImportColumn = (typeof importColumns)[number];

/** What stands under the columns, as the file has it: a workbook holds numbers, too, and empty cells. */
const Cells = mapOf(json);
/** A text for each column that has one. */
export type ImportFacts = Readonly<Partial<Record<ImportColumn, string>>>;

export const importDecisions = ['CREATE', 'UPDATE', 'SKIP'] as const;

/** What a person has decided about a row. */
export type ImportRowDecision = {
  readonly decision: (typeof importDecisions)[number];
  /** Every column that was edited, as it was typed. */
  readonly corrections: ImportFacts;
  readonly confirm_opening_basis: boolean;
  readonly confirm_duplicate: boolean;
  readonly placement_review_reason: string | null;
  /** The revision of the place in which the counted goods lie. */
  readonly destination_revision: number | null;
};

const Code = either(text, record({ code: maybe(text) }));

/** A line of a price list on its way to an offer. */
export const ImportJobRow = record({
  id: text,
  /** The number of the line in the file. */
  row_number: number,
  state: oneOf('REVIEW', 'DECIDED', 'NEEDS_REVIEW', 'COMMITTED', 'SKIPPED'),
  /** The next decision names it. */
  current_revision: number,
  /** As it stands in the file. */
  original: Cells,
  data: maybe(
    record({
      /** What the service makes of it. */
      proposal: maybe(Cells),
      errors: maybe(listOf(Code)),
      error: maybe(Code),
    }),
  ),
});
export type ImportJobRow = Of<typeof ImportJobRow>;

const listedJob = {
  id: text,
  trading_point_id: text,
  format: text,
  state: oneOf('IN_PROGRESS', 'COMPLETED', 'CANCELLED'),
  total_rows: number,
} as const;

/** A price list as the list of them shows it. */
export const ListedImport = record(listedJob);
export type ListedImport = Of<typeof ListedImport>;

export const ImportJob = record({
  ...listedJob,
  current_revision: number,
  /** How many rows are in each state. */
  progress: maybe(mapOf(number)),
  items: eachOf(ImportJobRow),
  /** Where the next page begins; none on the last one. */
  next_after: loose(number),
});
export type ImportJob = Of<typeof ImportJob>;
