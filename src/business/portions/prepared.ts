import { labelsOf, type PreparationDraft, type PreparationEntry, type SellerPortion } from '../../runtime/records/portions';

type Prepared = Pick<SellerPortion, 'lines' | 'fulfillment'>;

/** What is said of a line: what was typed, over what is saved. */
export const entryOf = ({ fulfillment }: Prepared, typed: PreparationDraft, line: string): PreparationEntry => ({
  ...fulfillment?.data?.lines?.[line],
  ...typed[line],
});

/** A count that was emptied is none; one that was never given isn't known. */
function countOf(count: PreparationEntry['package_count'] | null): number | null {
  const number = Number(count ?? NaN);
  return Number.isFinite(number) ? number : null;
}

/** The prepared lines of a portion as its seller sends them: all of them, each with all that is known. */
export const preparedLines = (portion: Prepared, typed: PreparationDraft) =>
  (portion.lines ?? []).map(({ id }) => {
    const entry = entryOf(portion, typed, id);
    const { actual_quantity, package_count, batch_reference, expiry_date } = entry;
    return {
      order_line_id: id,
      ...(actual_quantity !== undefined && { actual_quantity }),
      package_count: countOf(package_count),
      package_labels: labelsOf(entry),
      batch_reference: batch_reference || null,
      expiry_date: expiry_date || null,
    };
  });

/** These facts with newer ones over them, field by field. */
export const mergedFacts = (facts: PreparationDraft, newer: PreparationDraft): PreparationDraft => ({
  ...facts,
  ...Object.fromEntries(Object.entries(newer).map(([line, entry]) => [line, { ...facts[line], ...entry }])),
});

const longestReason = 1000;

/** Why a portion is rejected, or none when it can't be told like that. */
export function unavailableReason(
  lines: readonly { readonly id: string }[],
  chosen: readonly string[],
  note: string,
): string | null {
  const ids = lines.map(({ id }) => id);
  if (new Set(chosen).size < chosen.length || !chosen.every(id => ids.includes(id))) return null;
  const missing = ids.filter(id => chosen.includes(id));
  const parts = [
    'SELLER_CANNOT_FULFILL',
    missing.length > 0 && `items: ${missing.join(', ')}`,
    note.trim() && `note: ${note.trim()}`,
  ];
  const text = parts.filter(Boolean).join('; ');
  return text.length <= longestReason ? text : null;
}

