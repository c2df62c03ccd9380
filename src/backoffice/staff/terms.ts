/*
 * Turns a recorded staff fact into the list of terms that a page shows. `termsOf` picks a table of
 * field names by the fact's kind, reads each field as text and leaves out what is missing. Breaks
 * of a correction are checked against a schema and come last.
 */
import { as, listOf, record, text } from '../../base/schema';
import type { StaffRecord } from '../../runtime/records/staff';

/**
 * Anything but a string, such as a number or null, counts as absent, so callers have one case to
 * handle.
 */
const textIn = ({ data }: StaffRecord, name: string): string | undefined => {
  const value = data[name];
  return typeof value === 'string' ? value : undefined;
};

/** The time zone in which a record is shown. */
export const zoneOf = (record: StaffRecord): string => textIn(record, 'operating_timezone') ?? 'UTC';

type Term = { readonly name: string; readonly value: string; readonly kind: 'date' | 'zone' | 'word' | 'text' };

/** How each term of a rule is shown. */
const terms: Readonly<Record<string, Term['kind']>> = {
  mode: 'word',
  fixed_amount: 'text',
  per_shift_amount: 'text',
  percentage: 'text',
  sales_base: 'word',
  allocation_percent: 'text',
  valid_from: 'date',
  valid_until: 'date',
  operating_timezone: 'zone',
  currency_code: 'text',
  inclusions: 'text',
  exclusions: 'text',
};

/** What a shift is to become. */
const corrected: Readonly<Record<string, Term['kind']>> = { started_at: 'date', finished_at: 'date', closing_cash: 'text' };

const breaksIn = ({ data }: StaffRecord): readonly Term[] =>
  (as(listOf(record({ start: text, end: text })), data['breaks']) ?? []).flatMap(({ start, end }) => [
    { name: 'BREAK_START', value: start, kind: 'date' },
    { name: 'BREAK_END', value: end, kind: 'date' },
  ]);

/** What a rule or a correction says, from the top. */
export function termsOf(fact: StaffRecord): readonly Term[] {
  const isCorrection = fact.kind === 'CORRECTION_PROPOSED';
  // Other kinds name no fields, so they yield an empty list.
  const named = isCorrection ? corrected : fact.kind === 'RULE_CREATED' ? terms : {};
  const said = Object.entries(named).flatMap(([name, kind]) => {
    const value = textIn(fact, name);
    // An empty string is left out too, though `textIn` returns it.
    return value ? [{ name, value, kind }] : [];
  });
  return isCorrection ? [...said, ...breaksIn(fact)] : said;
}
