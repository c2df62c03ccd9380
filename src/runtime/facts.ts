import { isObject } from '../base/json';

/**
 * What a record must say, field by field: a value, a test of the value, or, in braces, something known: `{business}`,
 * `{body.sale_id}`.
 */
export type Facts = Readonly<Record<string, string | boolean | ((value: unknown, known: Known) => boolean)>>;
export type Known = Readonly<Record<string, unknown>>;

const reference = /\{([\w.]+)\}/g;

const find = (known: Known, name: string): unknown =>
  name.split('.').reduce<unknown>((value, field) => (isObject(value) ? value[field] : undefined), known);

/** A text with what is known in the places of its braces. */
export const fill = (text: string, known: Known): string =>
  text.replace(reference, (_text, name: string) => String(find(known, name)));

export const says = (record: unknown, facts: Facts, known: Known): boolean =>
  isObject(record) &&
  Object.entries(facts).every(([field, fact]) => {
    if (typeof fact === 'function') return fact(record[field], known);
    const named = typeof fact === 'string' && /^\{([\w.]+)\}$/.exec(fact)?.[1];
    const expected = named ? find(known, named) : fact;
    return expected !== undefined && record[field] === expected;
  });
