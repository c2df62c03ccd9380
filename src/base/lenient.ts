import { isObject } from './json';

/** Records that many hands have written: each value as what it was meant to be, whatever its type. */

export const rowsOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

/** A text without blanks around it. Numbers are written out; lists, records and nothing say nothing. */
export const textOf = (value: unknown): string => (typeof value === 'object' ? '' : String(value ?? '').trim());

/** A number, also one that is written out; NaN where there is none. Null counts as 0. */
export const numberOf = (value: unknown): number => (isObject(value) ? NaN : Number(value));

/** A number where neither null nor an empty text is one. */
export const figureOf = (value: unknown): number => (value === '' ? NaN : numberOf(value ?? undefined));
