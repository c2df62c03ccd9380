import { isLooseId } from '../../src/base/ids';
import { sessionOf, type User } from '../accounts';
import { changes } from '../changes';
import { ledger } from '../ledger';
import { type Body, refuse, type Request, route } from '../router';

/** A request of the marketplace: somebody asks. */
export type Operation<Path extends string = string> = Request<Path> & { readonly actor: User };

const operation =
  (method: 'GET' | 'POST') =>
  <const Path extends string>(path: Path, answer: (request: Operation<Path>) => unknown) =>
    route(method, path, request => answer({ ...request, actor: sessionOf(request).user }));

/** Refuses what was decided on anything but the present revision. */
export function current(expected: unknown, present: number): void {
  if (expected !== present) refuse(409, 'tolvar_revision_conflict');
}

/** A write takes effect once for its key, and everybody whom it concerns is told that something has changed. */
const write =
  (method: 'POST' | 'PUT') =>
  <const Path extends string>(path: Path, effect: (request: Operation<Path>) => Body) =>
    route(method, path, request => {
      const { the, path, body, headers } = request;
      const actor = sessionOf(request).user;
      const key = headers['idempotency-key'] ?? refuse(400, 'idempotency_key_required');
      return the(ledger).once(actor.id, key, { method, path, body }, () => {
        const business_id = /\/businesses\/([^/]+)/.exec(path)?.[1];
        if (business_id && 'expected_version' in body) current(body['expected_version'], the(changes).version(business_id));
        const answer = effect({ ...request, actor });
        the(changes).add({ object_id: path.split('/').findLast(isLooseId) ?? key, business_id, actor: actor.id });
        return answer;
      });
    });

export const read = operation('GET');
/** A POST that only reads. */
export const ask = operation('POST');
export const post = write('POST');
export const put = write('PUT');

/** One page of a list, as the query asks for it. */
export function page<Row>(rows: readonly Row[], { limit = '20', offset = '0' }: Request['query']) {
  const end = Number(offset) + Number(limit);
  return { items: rows.slice(Number(offset), end), has_more: end < rows.length };
}

/** Whether a row has what the query asks for; what the query leaves out doesn't matter. */
export const fits = (row: Body, query: Request['query'], ...fields: readonly string[]): boolean =>
  fields.every(field => query[field] === undefined || row[field] === query[field]);
