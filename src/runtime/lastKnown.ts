import { ensure } from '../base/failure';
import { isObject, type Json, type JsonObject, parseObject } from '../base/json';
import { together } from '../base/together';
import { failureMessage, isConnectionFailure, refusalStatus } from './failure';
import type { Presence } from './presence';
import type { Reads } from './reads';
import type { RuntimeContext, RuntimeScope } from './scope';
import type { Shelf } from './shelf';

/** What a commerce search shows, and to whom: the public market, or the seller's own points. */
export const projections = { BUYER_PUBLIC: 'BUYER', SELLER_OWN_ONLY: 'SELLER' } as const satisfies Record<
  string,
  RuntimeContext
>;
export type Projection = keyof typeof projections;

/** All that is there, and what a search for a text or in a part of the map has found: each has a copy of its own. */
export const copiesOf = (projection: Projection) => [`last_known_${projection}`, `narrow_last_known_${projection}`] as const;
const isNarrow = ({ query, min_lon }: JsonObject): boolean => Boolean(query) || min_lon !== undefined;

/** Drops the copies of what a person may not see any more. */
export const dropCopies = (shelf: Shelf, projection: Projection, scope: RuntimeScope): Promise<unknown> =>
  shelf.inTurn(() => together(copiesOf(projection).map(name => shelf.remove(name, scope)))).catch(() => undefined);

const longestCopy = 131072;
const otherProjection = 'TOLVAR_CACHE_PROJECTION_REQUIRED';

/** Who asked for what. The same search from another page, at another time or in a renewed session has the same copy. */
function signatureOf(projection: Projection, scope: RuntimeScope, search: JsonObject): string {
  const { search_epoch: _epoch, cursor: _cursor, ...asked } = search;
  const query = Object.fromEntries(Object.entries(asked).toSorted(([one], [other]) => (one < other ? -1 : 1)));
  const { actor, context, business = null } = scope;
  return JSON.stringify({ projection, actor, context, business, query });
}

/** Searches whose last answer is kept, to be shown while there is no connection. */
export function createLastKnown(presence: Presence, query: Reads['query'], shelf: Shelf) {
  return async function queryLastKnown(path: string, search: JsonObject, projection: Projection): Promise<Json> {
    const moment = presence.guard();
    const { scope } = moment;
    ensure(projections[projection] === scope.context, 'TOLVAR_CACHE_CONTEXT_REQUIRED');
    const name = copiesOf(projection)[isNarrow(search) ? 1 : 0];
    const signature = signatureOf(projection, scope, search);

    const isAnswer = (value: unknown): value is JsonObject => isObject(value) && value['projection'] === projection;

    /** A copy that can't be kept takes the older one with it: that one is no longer the last. */
    const keep = (answer: Json) =>
      shelf.inTurn(async () => {
        moment.check();
        const text = JSON.stringify({ signature, value: answer });
        if (text.length > longestCopy) return shelf.remove(name, scope);
        return shelf.set(name, scope, text).catch(() => shelf.remove(name, scope));
      });

    const copy = async (): Promise<JsonObject | undefined> => {
      const kept = parseObject((await moment.during(shelf.get(name, scope).catch(() => null))) ?? '');
      const value = kept?.['signature'] === signature ? kept['value'] : undefined;
      return isAnswer(value) ? value : undefined;
    };

    try {
      const answer = await moment.during(query(path, search));
      ensure(isAnswer(answer), otherProjection);
      if (!search['cursor']) await keep(answer).catch(() => undefined);
      moment.check();
      return answer;
    } catch (failure) {
      moment.check();
      if (refusalStatus(failure) !== null || failureMessage(failure) === otherProjection)
        await dropCopies(shelf, projection, scope);
      const known = isConnectionFailure(failure) ? await copy() : undefined;
      if (!known) throw failure;
      return { ...known, last_known: true, stale: true, next_cursor: null, cache_request_epoch: search['search_epoch'] };
    }
  };
}
