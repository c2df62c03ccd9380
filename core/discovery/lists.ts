import { begins, says } from '../../src/base/spelling';
import { digest } from '../digest';
import { wordsFor } from '../market/catalogue';
import { type Body, refuse } from '../router';

const mostRows = 100;

/**
 * A page of a list that people read on while the market goes on. Its generation is what belongs to the list, in which
 * order: once that has changed, the next page would leave out rows or show them twice, and is refused.
 */
export function pageOf<Row>(rows: readonly Row[], idOf: (row: Row) => unknown, asked: Body) {
  const { limit, cursor } = asked;
  const generation = digest(...rows.map(idOf));
  const [bound, place] = cursor ? String(cursor).split('.') : [generation, '0'];
  if (bound !== generation) refuse(409, 'COMMERCE_MAP_GENERATION_CHANGED_REFRESH_REQUIRED');
  const start = /^\d{1,9}$/.test(place ?? '') ? Number(place) : refuse(422, 'page_invalid');
  const end = start + Math.min(Math.max(1, Math.trunc(Number(limit ?? 20)) || 1), mostRows);
  const partial = end < rows.length;
  return { generation, items: rows.slice(start, end), partial, next_cursor: partial ? `${generation}.${end}` : null };
}

/** A page of what a list can be narrowed by: nobody minds when that moves. */
export function someOf<Row>(rows: readonly Row[], after: unknown, limit = 12) {
  const start = /^\d{1,9}$/.test(String(after)) ? Number(after) : 0;
  const end = start + limit;
  return { items: rows.slice(start, end), next_after: end < rows.length ? String(end) : null };
}

type Sorted = { readonly category: string | undefined };

/** The goods that are called so. Where none are, all of a kind that is: who looks for bread wants flatbread, too. */
export function called<Row extends Sorted>(typed: unknown, rows: readonly Row[], words: (row: Row) => Parameters<typeof says>[1]): readonly Row[] {
  const named = rows.filter(row => says(typed, words(row)));
  const exactly = named.filter(row => begins(typed, words(row)));
  return [exactly, named].find(({ length }) => length) ?? rows.filter(({ category }) => says(typed, wordsFor(category)));
}
