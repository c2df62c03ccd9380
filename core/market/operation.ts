import { isLooseId } from '../../src/base/ids';
import { as, type Schema } from '../../src/base/schema';
import { sessionOf, type User } from '../accounts';
import { changes } from '../changes';
import { ledger } from '../ledger';
import { type Body, type BodyKind, refuse, type Request, route } from '../router';

/** A request of the marketplace: somebody asks. */
export type Operation<Path extends string = string> = Request<Path> & { readonly actor: User };

/** A page has at least one row, and begins at one. */
const isPage = ({ limit = '1', offset = '0' }: Request['query']): boolean => /^[1-9]\d{0,5}$/.test(limit) && /^\d{1,9}$/.test(offset);

const operation =
  (method: 'GET' | 'POST', takes?: BodyKind) =>
  <const Path extends string>(path: Path, answer: (request: Operation<Path>) => unknown) =>
    route(
      method,
      path,
      request => {
        const { user: actor } = sessionOf(request);
        return isPage(request.query) ? answer({ ...request, actor }) : refuse(422, 'page_invalid');
      },
      takes,
    );

/** Refuses what was decided on anything but the present revision. */
export function current(expected: unknown, present: unknown, code = 'tolvar_revision_conflict'): void {
  if (expected !== present) refuse(409, code);
}

/** A write takes effect once for its key, and everybody whom it concerns is told that something has changed. */
function takeEffect<Path extends string>(request: Request<Path>, effect: (request: Operation<Path>) => Body): Body {
  const { the, method, path, body, headers } = request;
  const actor = sessionOf(request).user;
  const key = headers['idempotency-key'] ?? refuse(400, 'idempotency_key_required');
  return the(ledger).once(actor.id, key, { method, path, body }, () => {
    const business_id = /\/businesses\/([^/]+)/.exec(path)?.[1];
    if (business_id && 'expected_version' in body) current(body['expected_version'], the(changes).version(business_id));
    const answer = effect({ ...request, actor });
    the(changes).add({ object_id: path.split('/').findLast(isLooseId) ?? key, business_id, actor: actor.id });
    return answer;
  });
}

const write =
  (method: 'POST' | 'PUT', takes: BodyKind = 'record') =>
  <const Path extends string>(path: Path, effect: (request: Operation<Path>) => Body) =>
    route(method, path, request => takeEffect(request, effect), takes);

export const read = operation('GET');
/** A POST that only reads. */
export const ask = operation('POST', 'record');
/** One that names a whole write, to hear what became of it. */
export const askBack = operation('POST', 'document');
export const post = write('POST');
export const put = write('PUT');
/** Writes that carry more than a record. */
export const postPhoto = write('POST', 'photo');
export const postDocument = write('POST', 'document');

/** A write with a file, which is read before anything takes effect. */
export const postFile = <const Path extends string, File>(
  path: Path,
  open: (request: Operation<Path>) => Promise<File>,
  effect: (request: Operation<Path>, file: File) => Body,
) =>
  route(
    'POST',
    path,
    async request => {
      const file = await open({ ...request, actor: sessionOf(request).user });
      return takeEffect(request, asked => effect(asked, file));
    },
    'file',
  );

/** What a request says, in the shape in which the app will read it again: one value that it can't read would hide a whole list. */
export const readable = <Value>(schema: Schema<Value>, value: unknown): Value => as(schema, value) ?? refuse(422, 'body_invalid');

/** Whether this is a day of the calendar, as it is stored. */
export const isDay = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) && !Number.isNaN(Date.parse(value));

/** One page of a list, as the query asks for it. */
export function page<Row>(rows: readonly Row[], { limit = '20', offset = '0' }: Request['query']) {
  const end = Number(offset) + Number(limit);
  return { items: rows.slice(Number(offset), end), has_more: end < rows.length };
}

/** One page of a list that changes: the next one begins after the last row of this one, or where that stood. */
export function pageAfter<Row extends { readonly id: string }>(
  rows: readonly Row[],
  { limit = '30', cursor, after = cursor }: Request['query'],
) {
  const [last, place = '0'] = after?.split('@') ?? [];
  const known = rows.findIndex(({ id }) => id === last) + 1;
  const start = known || Number(place);
  const end = start + Number(limit);
  const items = rows.slice(start, end);
  const has_more = end < rows.length;
  const next = has_more ? `${items.at(-1)!.id}@${end - 1}` : undefined;
  return { items, has_more, next_after: next, next_cursor: next };
}

/** Whether a row has what the query asks for; what the query leaves out doesn't matter. */
export const fits = (row: Body, query: Request['query'], ...fields: readonly string[]): boolean =>
  fields.every(field => query[field] === undefined || row[field] === query[field]);
