import type { JsonObject } from '../../base/json';
import { textOf } from '../../base/lenient';
import type { ImportColumn, ImportFacts, ImportJobRow, ImportRowDecision } from '../../runtime/records/imports';
import type { WarehouseReference } from '../../runtime/records/warehouse';
import type { Right } from '../../runtime/rights';
import { shoppingUnit } from '../../ui/words/units';
import { columnsWith, correctedColumns } from './columns';

/** What a person has typed and chosen over a row, until the server has another revision of it. */
export type RowDraft = {
  readonly edits: ImportFacts;
  readonly opening: boolean;
  readonly duplicate: boolean;
  readonly reason: string;
  readonly place?: WarehouseReference | undefined;
};

export const untouched: RowDraft = { edits: {}, opening: false, duplicate: false, reason: '' };

/** What the server makes of a row, or else how it stands in the file. */
export const proposalOf = ({ data, original }: ImportJobRow): ImportFacts =>
  Object.fromEntries(Object.entries(data?.proposal ?? original).map(([column, cell]) => [column, textOf(cell)]));

/** The same with its units as people call them. */
export const inWords = ({ unit, pack_unit, ...facts }: ImportFacts, language: string): ImportFacts => ({
  ...facts,
  ...(unit && { unit: shoppingUnit(unit, language) }),
  ...(pack_unit && { pack_unit: shoppingUnit(pack_unit, language) }),
});

/** What a count says. */
const countedColumns: readonly ImportColumn[] = ['quantity', 'source_as_of'];

/** Where the columns of a row are typed. The wrong ones, which stand after the ":" of the codes, are among the first. */
export function columnsOf({ data }: ImportJobRow, { opening }: RowDraft, can: (right: Right) => boolean) {
  const codes = [...(data?.errors ?? []), data?.error].filter(code => typeof code === 'string');
  const all = columnsWith(({ chosen }) => !chosen, can);
  const counted = opening ? countedColumns : [];
  const wrong = all.filter(column => codes.some(code => code.endsWith(`:${column}`)));
  const first = [...new Set([...correctedColumns, ...wrong])].filter(column => !counted.includes(column));
  return { first, counted, others: all.filter(column => !first.includes(column) && !counted.includes(column)) };
}

export const isFinished = ({ state }: Pick<ImportJobRow, 'state'>): boolean => state === 'COMMITTED' || state === 'SKIPPED';

/** A counted quantity can only be recorded where it lies. */
export const lacksPlace = ({ opening, place }: RowDraft): boolean => opening && !place;

export function decisionOf({ edits, opening, duplicate, reason, place }: RowDraft, decision: ImportRowDecision['decision']) {
  return {
    decision,
    corrections: { ...edits, ...(place && { location_id: place.id }) },
    confirm_opening_basis: opening,
    confirm_duplicate: duplicate,
    placement_review_reason: reason.trim() || null,
    destination_revision: place?.published_revision ?? null,
  } satisfies ImportRowDecision & JsonObject;
}
