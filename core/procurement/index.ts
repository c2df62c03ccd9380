/*
 * Saves the goods of an earlier order as a named list and prices them anew whenever its buyer
 * wants them again. Each saved intent keeps a quantity and a snapshot, which lineNow turns into a
 * line on today's terms. Preview and draft both go through priced: the preview hands out a hash of
 * the budget and the terms, and the draft reckons it again and goes on only if the two agree. The
 * result is a new basket that carries the list's preferences along.
 */
import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { type BasketLine, ProcurementPreferences } from '../../src/runtime/records/baskets';
import type { ProcurementIntent, ProcurementList, ProcurementPreview } from '../../src/runtime/records/procurement';
import { digest } from '../digest';
import { basketFor, baskets, blockersOf, shownBasket } from '../baskets/baskets';
import { seenLine, soughtLine } from '../baskets/sought';
import { moneyIn } from '../books/money';
import { findAt, isCurrent } from '../discovery/finds';
import { listingAt } from '../market/offers';
import { marketAt } from '../market/places';
import { ask, current, type Operation, pageAfter, post, read, readable } from '../operation';
import { lineOf, totalsOf } from '../orders/lines';
import { orderIn } from '../orders/portions';
import { keep, own, ownOne } from '../own';
import { type Body, refuse } from '../router';
import { isMore } from '../stock/amounts';
import { owned } from '../world';

type Saved = {
  readonly id: string;
  readonly buyer_id: string;
  readonly name: string;
  readonly preferences: ProcurementPreferences;
  readonly intents: readonly ProcurementIntent[];
};

/**
 * The buyer is the only person named for a list; anybody else who asks for it is told that it is
 * unknown.
 */
const lists = owned((): Saved[] => [], ({ id, buyer_id }) => ({ id, people: [buyer_id] }));

type AboutList = Operation<'{list}'>;

const find = (request: AboutList): Saved => ownOne(request, lists, request.at.list, 'procurement_list_unknown');

/** What was saved once stays as it is. */
const revision = 1;

/**
 * The preferences aren't shown with the list; they come back with the basket that is drafted from
 * it.
 */
const shown = ({ id, buyer_id: actor_user_id, name, intents }: Saved): ProcurementList => ({ id, actor_user_id, revision, data: { name, intents } });

/**
 * Reads one line's entry from a field that maps line ids to values. A field that is absent or no
 * object gives undefined, so a quantity falls back on the saved one.
 */
const said = (body: Body, name: string, line: string): unknown => {
  const about = body[name];
  return isObject(about) ? about[line] : undefined;
};

/** Some goods of a list on the terms that hold now, if they can be had. */
function lineNow(request: AboutList, { line_id: id, requested_quantity: last, snapshot }: ProcurementIntent): BasketLine | undefined {
  const { body } = request;
  const requested_quantity = said(body, 'quantities', id) ?? last;
  // A listing comes first and sets the price itself. Only without one is the line built from a
  // find or from what is sought in the market.
  const listing = listingAt(request, snapshot?.offer_id);
  if (listing) return lineOf(request, listing, requested_quantity, id);
  const find = snapshot?.observation_id ? findAt(request, snapshot.observation_id) : undefined;
  const market = marketAt(snapshot?.market_id);
  // A find that is no longer current drops the line, while goods that never had a find go on to be
  // sought.
  if (!market || (find && !isCurrent(find))) return undefined;
  // The maximum price comes from this request alone: if it is left out, undefined overwrites
  // whatever the snapshot held.
  const wanted = { ...snapshot, requested_quantity, source_revision: find?.revision, maximum_unit_price: said(body, 'find_maximum_unit_prices', id) };
  // The line keeps its id from the list, since quantities and maximum prices are looked up by it.
  return { ...(find ? seenLine(request, market, wanted) : soughtLine(market, wanted)), id };
}

/** What a list costs today, in the quantities that are wanted now, for so much at most. What can't be had is left out. */
function priced(request: AboutList) {
  const { actor, body } = request;
  const { id: list_id, intents } = find(request);
  const [latest] = own(request, baskets);
  current(body['expected_revision'], revision);
  // A buyer without a basket has no context yet, so null has to match null.
  current(body['context_generation'] ?? null, latest?.context_generation ?? null);
  const budget = moneyIn(body['maximum_goods_exposure']);
  const lines = intents.flatMap(intent => {
    const line = lineNow(request, intent);
    return line && !blockersOf(request, line).length ? [line] : [];
  });
  // From here on there is at least one line, which the draft relies on when it takes the market
  // from the first.
  if (!lines.length) return refuse(409, 'OFFER_NOT_ON_SALE');
  const data = { lines, totals: totalsOf(lines) };
  // What the goods cost, and whose they are: the rest of a line also says when it was read.
  const terms = lines.map(({ id, quantity, snapshot }) => [id, quantity, snapshot.unit_price, snapshot.offer_revision, snapshot.source_revision]);
  // This comes before the draft compares hashes, so a budget that is too low is named as such and
  // not as a conflict.
  if (isMore(data.totals.maximum_goods_exposure!, budget)) return refuse(409, 'PROCUREMENT_BUDGET_EXCEEDED');
  // The budget is part of the hash, so a draft with another budget than the preview conflicts even
  // when no price has moved.
  const preview_hash = digest(list_id, budget, terms);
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
    const order = orderIn(request, body['order_id']);
    current(body['source_order_revision'], order.current_revision);
    // A name of spaces only is refused and 200 characters still pass. It is saved as typed, outer
    // spaces included.
    if (typeof name !== 'string' || !name.trim() || name.length > 200) return refuse(422, 'procurement_name_invalid');
    const preferences = readable(ProcurementPreferences, body['preferences']);
    // The quantity is the one that was asked for in the order. The snapshot goes along because
    // lineNow later finds the offer, the find and the market through it.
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
    // The budget is only needed inside, for the draft, and isn't part of the answer.
    const { budget: _typed, ...preview } = priced(request);
    return preview;
  }),

  post(`${path}/{list}/draft`, request => {
    const { actor, body } = request;
    const { preview_hash, data, budget } = priced(request);
    current(body['preview_hash'], preview_hash);
    const [latest] = own(request, baskets);
    // Goods that the buyer is still choosing aren't overwritten. An empty basket, or one no longer
    // editable, doesn't stand in the way.
    if (latest?.status === 'EDITABLE' && latest.data.lines.length) return refuse(409, 'TOLVAR_LEGACY_BASKET_PRESERVED');
    // The next context generation makes requests that still name the last basket's context
    // conflict.
    const fresh = basketFor(actor.id, (latest?.context_generation ?? 0) + 1, data.lines[0]!.snapshot.market_id!);
    // Lines get ids of their own, or two baskets from one list would share them with the order.
    const lines = data.lines.map(line => ({ ...line, id: randomUUID() }));
    // Without these preferences in the basket's data, termsOf finds no terms to agree to.
    const { preferences: procurement_preferences } = find(request);
    return shownBasket(request, keep(request, baskets, { ...fresh, budget, data: { ...fresh.data, lines, procurement_preferences } }));
  }),
];
