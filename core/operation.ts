import { businessDateReady } from '../src/base/dates';
import { isLooseId } from '../src/base/ids';
import { as, known, type Schema } from '../src/base/schema';
import type { Membership } from '../src/runtime/records';
import type { Right } from '../src/runtime/rights';
import { sessionOf, type User } from './accounts';
import { changes } from './changes';
import { demoPeople } from './demo';
import { ledger } from './ledger';
import { points } from './market/businesses';
import { demand, membershipOf } from './market/members';
import { ownOne } from './own';
import { type Body, type BodyKind, type Message, refuse, type Request, route } from './router';
import type { Guarded } from './world';

/** A request of the marketplace: somebody asks. Below a business, it is one of its members. */
export type Operation<Path extends string = string> = Message<Path> & { readonly the: Guarded; readonly actor: User } & ([Path] extends [Below]
    ? { readonly member: Membership }
    : unknown);
type Below = `${string}{business}${string}`;

/** What a member needs to get in, one of these rights. Some requests say themselves what they are about. */
type Needed<Path extends string> = Right | readonly Right[] | ((request: Request<Path>) => Right | readonly Right[]);

/** What comes after the path of an endpoint. Below a business, that begins with the right that it needs. */
type Endpoint<Path extends string, Answer> = [Path] extends [Below]
  ? [needed: Needed<Path>, answer: (request: Operation<Path>) => Answer]
  : [answer: (request: Operation<Path>) => Answer];

/** Somebody's request in a business, where they have one of these rights now. */
export function inBusiness<Asked extends Pick<Operation, 'the' | 'actor' | 'at'>>(request: Asked, business: string, ...rights: readonly Right[]) {
  const { the, actor, at } = request;
  const member = membershipOf({ the }, actor.id, business) ?? refuse(403, 'business_membership_inactive');
  demand({ member }, ...rights);
  return { ...request, at: { ...at, business }, member };
}

/** Lets in whom an endpoint is for. Below "/office" that is only the office of the markets. */
function enter<Path extends string>(request: Request<Path>, needed?: Needed<Path>): Operation<Path> {
  const asked = { ...request, the: request.the as Guarded, actor: sessionOf(request).user };
  if (request.path.startsWith('/office/') && asked.actor.id !== demoPeople.office.id) return refuse(403, 'business_permission_denied');
  const rights = typeof needed === 'function' ? needed(request) : needed;
  const { business, point } = request.at as Readonly<Record<string, string>>;
  if (!rights || !business) return asked as unknown as Operation<Path>;
  const inside = inBusiness(asked, business, ...[rights].flat());
  if (point) ownOne(inside, points, point, 'point_unknown');
  return inside as unknown as Operation<Path>;
}

const partsOf = <Path extends string, Answer>(endpoint: Endpoint<Path, Answer>) =>
  [endpoint.at(-1), endpoint.at(-2)] as unknown as [answer: (request: Operation<Path>) => Answer, needed?: Needed<Path>];

const isCount = (text: string): boolean => /^\d{1,9}$/.test(text);
/** A page has at least one row, and no more than anybody reads at once; it begins at a row, or after one. */
const isPage = ({ limit = '1', offset = '0', after = '', cursor = '' }: Request['query']): boolean =>
  /^([1-9]\d{0,2}|1000)$/.test(limit) && isCount(offset) && ![after, cursor].some(place => place.startsWith('-'));

const operation =
  (method: 'GET' | 'POST', takes?: BodyKind) =>
  <const Path extends string>(path: Path, ...endpoint: Endpoint<NoInfer<Path>, unknown>) => {
    const [answer, needed] = partsOf(endpoint);
    const look = (request: Request<Path>) => {
      const asked = enter(request, needed);
      return isPage(request.query) ? answer(asked) : refuse(422, 'page_invalid');
    };
    return route(method, path, look, takes);
  };

/** Refuses what was decided on anything but the present revision. */
export function current(expected: unknown, present: unknown, code = 'tolvar_revision_conflict'): void {
  if (expected !== present) refuse(409, code);
}

/** A write takes effect once for its key, and everybody whom it concerns is told that something has changed. */
function takeEffect<Path extends string>(request: Request<Path>, effect: (request: Operation<Path>) => Body, needed?: Needed<Path>): Body {
  const { the, method, path, body, headers } = request;
  const actor = sessionOf(request).user;
  const key = headers['idempotency-key'] ?? refuse(400, 'idempotency_key_required');
  return the(ledger).once(actor, key, { method, path, body }, () => {
    const asked = enter(request, needed);
    const business_id = /\/businesses\/([^/]+)/.exec(path)?.[1];
    if (business_id && 'expected_version' in body) current(body['expected_version'], the(changes).version(business_id));
    const answer = effect(asked);
    the(changes).add({ object_id: path.split('/').findLast(isLooseId) ?? key, business_id, actor: actor.id });
    return answer;
  });
}

const write =
  (method: 'POST' | 'PUT', takes: BodyKind = 'record') =>
  <const Path extends string>(path: Path, ...endpoint: Endpoint<NoInfer<Path>, Body>) => {
    const [effect, needed] = partsOf(endpoint);
    return route(method, path, (request: Request<Path>) => takeEffect(request, effect, needed), takes);
  };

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
export const postFile = <const Path extends Below, File>(
  path: Path,
  needed: Needed<Path>,
  open: (request: Operation<Path>) => Promise<File>,
  effect: (request: Operation<Path>, file: File) => Body,
) =>
  route(
    'POST',
    path,
    async request => {
      const file = await open(enter(request, needed));
      return takeEffect(request, asked => effect(asked, file), needed);
    },
    'file',
  );

/**
 * What a request says, in the shape in which the app will read it again: one value that it can't read would hide a whole
 * list, and what it doesn't know would only take room.
 */
export const readable = <Value>(schema: Schema<Value>, value: unknown, fault = 'body_invalid'): Value =>
  known(schema, as(schema, value) ?? refuse(422, fault));

/** Why somebody says that they do it, in so many characters at least. */
export const reasonOf = ({ reason }: Body, least = 1): string =>
  typeof reason === 'string' && reason.trim().length >= least ? reason.trim() : refuse(422, 'reason_required');

/** Whether this is a day of the calendar, as it is stored. */
export const isDay = (value: unknown): value is string => businessDateReady(value, true);

/** One page of a list, as the query asks for it. */
export function page<Row>(rows: readonly Row[], { limit = '20', offset = '0' }: Request['query']) {
  const end = Number(offset) + Number(limit);
  return { items: rows.slice(Number(offset), end), has_more: end < rows.length };
}

/**
 * One page of a list that changes: the next one begins after the last row of this one, or where that stood. A list knows
 * only its own name for that place: asked by another, it would show its first page for ever.
 */
export function pageAfter<Row extends { readonly id: string }>(
  rows: readonly Row[],
  { limit = '30', ...query }: Request['query'],
  name: 'after' | 'cursor' = 'after',
) {
  const [last, place = '0'] = query[name]?.split('@') ?? [];
  const known = rows.findIndex(({ id }) => id === last) + 1;
  const start = known || (isCount(place) ? Number(place) : refuse(422, 'page_invalid'));
  const end = start + Number(limit);
  const items = rows.slice(start, end);
  const has_more = end < rows.length;
  const next = has_more ? `${items.at(-1)!.id}@${end - 1}` : undefined;
  return { items, has_more, next_after: next, next_cursor: next };
}

/** Whether a row has what the query asks for; what the query leaves out doesn't matter. */
export const fits = (row: Body, query: Request['query'], ...fields: readonly string[]): boolean =>
  fields.every(field => query[field] === undefined || row[field] === query[field]);
