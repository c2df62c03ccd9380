import { sessionOf, type User } from '../accounts';
import { type Body, type Request, route } from '../router';

/** A request of the marketplace: it always has somebody who asks. */
export type Operation<Path extends string = string> = Request<Path> & { readonly actor: User };

const operation =
  (method: string) =>
  <const Path extends string>(path: Path, answer: (request: Operation<Path>) => unknown) =>
    route(method, path, request => answer({ ...request, actor: sessionOf(request).user }));

export const read = operation('GET');
/** A POST that only reads. */
export const ask = operation('POST');

/** One page of a list, as the query asks for it. */
export function page<Row>(rows: readonly Row[], { limit = '20', offset = '0' }: Request['query']) {
  const end = Number(offset) + Number(limit);
  return { items: rows.slice(Number(offset), end), has_more: end < rows.length };
}

/** Whether a row has what the query asks for; what the query leaves out doesn't matter. */
export const fits = (row: Body, query: Request['query'], ...fields: readonly string[]): boolean =>
  fields.every(field => query[field] === undefined || row[field] === query[field]);
