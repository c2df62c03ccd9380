/*
 * Answers what became of a write when its sender got no reply, without carrying it out again.
 * Known writes, from the operations table and a list made by hand, are turned into patterns that
 * find the ids inside a path. Both endpoints look in the ledger by the actor's id and the
 * operation key, and report either the kept answer or that nothing was found. The general one also
 * checks the path against its family and compares the request with the kept one.
 */
import { isLooseId } from '../src/base/ids';
import { isObject } from '../src/base/json';
import { operations } from '../src/runtime/api';
import type { Own, Row } from '../src/runtime/operations/row';
import { ledger } from './ledger';
import { askBack, read } from './operation';
import { type Body, find, patternOf, refuse } from './router';

/** Writes that the app builds by hand. */
const more = [
  '/businesses/{business}/imports',
  '/businesses/{business}/labels/{...step}',
  '/assignments/{assignment}/pickup/rendezvous/{task}',
  '/orders/{order}/payment-plan',
  '/orders/{order}/payment-plan/{action}',
  '/karvo/observations',
  '/karvo/observations/{observation}/refresh',
  '/courier/offers/{offer}/visibility',
];

/**
 * Functions among the operations are dropped here because the next step reads `kind` and `path`
 * from each row.
 */
const rows = Object.values<Row | Own>(operations).filter(operation => typeof operation !== 'function');

/** Every write that the app knows. */
export const writes = [
  ...rows.filter(({ kind }) => kind === 'post' || kind === 'put'),
  ...more.map(path => ({ kind: 'post', path })),
].map(({ kind, path }) => ({ path, method: kind.toUpperCase(), pattern: patternOf(path) }));

/** The ids of what a write is about, by the names under which answers carry them. */
export function subjectsOf(method: string, path: string, body: Body): Readonly<Record<string, unknown>> {
  // A path that matches no known write yields no ids instead of an error.
  const places = Object.entries(find(writes, method, path)?.at ?? {}).filter(([, id]) => isLooseId(id));
  // An `{order}` in the pattern comes out as `order_id`.
  const subjects = Object.fromEntries(places.map(([name, id]) => [`${name}_id`, id]));
  const { record_id, entry_id } = body;
  // Ids from the path are spread last, so they win over a `record_id` or `entry_id` in the body. A
  // task is given under both `task_id` and `karvo_task_id`.
  return { record_id, entry_id, karvo_task_id: subjects['task_id'], ...subjects };
}

/** What a family reads back besides the writes below its own path. */
const besides: Readonly<Record<string, RegExp>> = {
  'work-offers': /^/,
  karvo: /^\/orders\/[^/]+\/venue-groups\/[^/]+\/karvo-dispatch$/,
  protocol: /^\/assignments\/[^/]+\/(pickup\/karvo-handoff|delivery\/actions)\/[^/]+$/,
  warehouse: /^\/businesses\/[^/]+\/inventory\//,
};

function belongs(path: string, family: string): boolean {
  // Just the last segment picks the extra pattern: `businesses/7/warehouse` looks up `warehouse`.
  const name = family.split('/').at(-1)!;
  // The added slash lets family `orders` cover `/orders` and `/orders/7` but not `/orders-old`.
  // `hasOwn` keeps inherited names such as `constructor` from being taken for a pattern.
  return `${path}/`.startsWith(`/${family}/`) || (Object.hasOwn(besides, name) && besides[name]!.test(path));
}

/** What became of writes whose answers never reached their sender. */
export const originals = [
  askBack('/{...family}/operations/readback', ({ the, actor, at, body: asked }) => {
    const { operation_key: key, method, operation_path: path, body } = asked;
    const named = typeof key === 'string' && typeof method === 'string' && typeof path === 'string' && isObject(body);
    if (!named || !belongs(path, at.family)) return refuse(422, 'readback_request_invalid');
    const effect = the(ledger).find(actor.id, key);
    // A retry is authorized exactly when the ledger holds nothing under this key.
    return {
      state: effect ? 'COMPLETED' : 'UNKNOWN_NOT_FOUND',
      actor_user_id: actor.id,
      operation_key: key,
      operation_path: effect?.path ?? path,
      ...subjectsOf(method, path, body),
      original_request_hash_verified: effect !== undefined && the(ledger).isSame(effect, { method, path, body }),
      original_absence_verified: !effect,
      original_retry_authorized: !effect,
      mutation_replayed: false,
      result: effect && the(ledger).answerOf(effect),
    };
  }),

  read('/businesses/{business}/imports/by-operation/{key}', 'business_view', request => {
    const { the, actor, at } = request;
    // The key comes from the path and there is no body to compare, so no flag speaks of a matching
    // request.
    const effect = the(ledger).find(actor.id, at.key);
    return {
      state: effect ? 'COMPLETED' : 'UNKNOWN_NOT_FOUND',
      actor_user_id: actor.id,
      operation_key: at.key,
      business_id: at.business,
      result: effect && the(ledger).answerOf(effect),
    };
  }),
];
