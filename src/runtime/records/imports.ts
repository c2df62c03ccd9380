import { either, listOf, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';

/** A text for each column that has one. */
const Facts = mapOf(text);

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
  original: Facts,
  data: maybe(
    record({
      /** What the service makes of it. */
      proposal: maybe(Facts),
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
  items: listOf(ImportJobRow),
  /** Where the next page begins; none on the last one. */
  next_after: maybe(number),
});
export type ImportJob = Of<typeof ImportJob>;
