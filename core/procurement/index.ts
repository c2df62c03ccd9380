import { createHash, randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { ProcurementPreferences } from '../../src/runtime/records/baskets';
import type { ProcurementIntent, ProcurementList, ProcurementPreview } from '../../src/runtime/records/procurement';
import { basketFor, baskets, blockersOf, shownBasket } from '../baskets/baskets';
import { moneyIn } from '../books/money';
import { listingAt } from '../market/offers';
import { ask, current, type Operation, pageAfter, post, read, readable } from '../market/operation';
import { keep, own, ownOne } from '../market/own';
import { lineOf, totalsOf } from '../orders/lines';
import { orders } from '../orders/portions';
import { refuse } from '../router';
import { isMore } from '../stock/amounts';
import { owned } from '../world';

type Saved = {
  readonly id: string;
  readonly buyer_id: string;
  readonly name: string;
  readonly preferences: ProcurementPreferences;
  readonly intents: readonly ProcurementIntent[];
};

const lists = owned((): Saved[] => [], ({ id, buyer_id }) => ({ id, people: [buyer_id] }));

type AboutList = Operation<'{list}'>;

const find = (request: AboutList): Saved => ownOne(request, lists, request.at.list, 'procurement_list_unknown');

/** What was saved once stays as it is. */
const revision = 1;

const shown = ({ id, buyer_id: actor_user_id, name, intents }: Saved): ProcurementList => ({ id, actor_user_id, revision, data: { name, intents } });

/** What a list costs today, in the quantities that are wanted now, if all of it can be had for so much. */
function priced(request: AboutList): ProcurementPreview & { readonly budget: string } {
  const { actor, body } = request;
  const { id: list_id, intents } = find(request);
  const [latest] = own(request, baskets);
  current(body['expected_revision'], revision);
  current(body['context_generation'] ?? null, latest?.context_generation ?? null);
  const budget = moneyIn(body['maximum_goods_exposure']);
  const quantities = isObject(body['quantities']) ? body['quantities'] : {};
  const lines = intents.map(({ line_id, requested_quantity, snapshot }) => {
    const listing = listingAt(request, snapshot?.offer_id) ?? refuse(409, 'OFFER_NOT_ON_SALE');
    const line = lineOf(request, listing, quantities[line_id] ?? requested_quantity, line_id);
    const [blocker] = blockersOf(request, line);
    return blocker ? refuse(409, blocker) : line;
  });
  const data = { lines, totals: totalsOf(lines) };
  if (isMore(data.totals.maximum_goods_exposure!, budget)) return refuse(409, 'PROCUREMENT_BUDGET_EXCEEDED');
  const preview_hash = createHash('sha256').update(JSON.stringify([list_id, budget, data])).digest('hex');
  return { actor_user_id: actor.id, list_id, list_revision: revision, preview_hash, data, budget };
}

const path = '/procurement-lists' as const;

/** Orders that are made again, each time on the terms of the day. */
export const procurement = [
  read(path, request => {
    const { items, next_after } = pageAfter(own(request, lists), request.query);
    return { actor_user_id: request.actor.id, results: items.map(({ id, name, intents }) => ({ id, name, line_count: intents.length })), next_after };
  }),
  read(`${path}/{list}`, request => shown(find(request))),

  post(path, request => {
    const { actor, body } = request;
    const { name } = body;
    const order = ownOne(request, orders, body['order_id'], 'order_unknown');
    current(body['source_order_revision'], order.current_revision);
    if (typeof name !== 'string' || !name.trim() || name.length > 200) return refuse(422, 'procurement_name_invalid');
    const preferences = readable(ProcurementPreferences, body['preferences']);
    const intents = (order.data.lines ?? []).map(({ id: line_id, snapshot, quantity }) => ({
      line_id,
      requested_quantity: quantity.requested_quantity,
      preferred_name: snapshot.name,
      unit: snapshot.unit,
      source_type: snapshot.source_type,
      snapshot,
    }));
    return shown(keep(request, lists, { id: randomUUID(), buyer_id: actor.id, name, preferences, intents }));
  }),

  ask(`${path}/{list}/preview`, (request): ProcurementPreview => {
    const { budget: _typed, ...preview } = priced(request);
    return preview;
  }),

  post(`${path}/{list}/draft`, request => {
    const { actor, body } = request;
    const { preview_hash, data, budget } = priced(request);
    current(body['preview_hash'], preview_hash);
    const [latest] = own(request, baskets);
    if (latest?.status === 'EDITABLE' && latest.data.lines.length) return refuse(409, 'TOLVAR_LEGACY_BASKET_PRESERVED');
    const fresh = basketFor(actor.id, (latest?.context_generation ?? 0) + 1, data.lines[0]!.snapshot.market_id!);
    const lines = data.lines.map(line => ({ ...line, id: randomUUID() }));
    const { preferences: procurement_preferences } = find(request);
    return shownBasket(request, keep(request, baskets, { ...fresh, budget, data: { ...fresh.data, lines, procurement_preferences } }));
  }),
];
