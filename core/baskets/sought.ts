/*
 * Makes basket lines for goods that a runner buys, either from a recorded observation or from a
 * buyer's description. In both cases the unit's measure and a price become terms, which serve to
 * work out the quantity and also go into the snapshot, so a line keeps the price it was counted
 * with. Nothing is stored here: the caller checks the browsing context and puts the line into the
 * basket.
 */
import { randomUUID } from 'node:crypto';
import { record, text } from '../../src/base/schema';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { Market } from '../../src/runtime/records';
import { moneyIn } from '../books/money';
import { findAt, findFor, isCurrent } from '../discovery/finds';
import type { Reader } from '../discovery/places';
import { currencyOf, products } from '../market/catalogue';
import { measureOf } from '../market/measures';
import { current, readable } from '../operation';
import { atMarket, quantityIn } from '../orders/lines';
import { type Body, refuse } from '../router';

/** How the goods have to be. */
const Requirements = record({ description: text });

/** Goods that a runner saw, at the price that was named then: somebody buys them from whoever has them. */
export function seenLine(reader: Reader, market: Market, body: Body): BasketLine {
  const find = findAt(reader, body['observation_id']);
  const { id: observation_id, revision: observation_revision, observer_id, product_id, unit, observed_price: unit_price, currency_code } = find;
  const { name, names } = products.find(({ id }) => id === product_id)!;
  // The revision is compared first, so a buyer with an old view hears that it changed, not that
  // the goods can't be had.
  current(body['source_revision'], observation_revision, 'TOLVAR_DISCOVERY_CONTEXT_CHANGED');
  // A find counts at the market where it was made, and only while it is current.
  if (find.market_id !== market.id || !isCurrent(find)) refuse(409, 'OFFER_NOT_ELIGIBLE');
  const terms = { ...measureOf(unit), unit_price };
  const observation = findFor(reader, find);
  const seen = { observation_id, observation_revision, observer_id, observation, source_id: observation_id, source_revision: observation_revision };
  return {
    id: randomUUID(),
    quantity: quantityIn(terms, body['requested_quantity']),
    snapshot: { source_type: 'KARVO_OBSERVED', source_kind: 'KARVO_OBSERVED_ITEM', ...seen, ...atMarket(market), ...terms, product_id, name, names, unit, currency_code, currency_minor_units: 2 },
  };
}

/** Goods that nobody sells here: a runner looks for them, as they are described and up to a price. */
export function soughtLine(market: Market, body: Body): BasketLine {
  // This product is named by the request itself, so an unknown one is refused.
  const { id: product_id, name, names, unit } = products.find(({ id }) => id === body['product_id']) ?? refuse(404, 'offer_product_unknown');
  const requirements = readable(Requirements, body['requirements']);
  // Blanks alone describe nothing. The length is taken with its blanks: 2000 characters pass, 2001
  // don't.
  if (!requirements.description.trim() || requirements.description.length > 2000) refuse(422, 'TOLVAR_FIND_REQUIREMENTS_REQUIRED');
  // The most that the buyer would pay stands in as the unit price, so the line is counted at its
  // upper limit.
  const terms = { ...measureOf(unit), unit_price: moneyIn(body['maximum_unit_price']) };
  return {
    id: randomUUID(),
    quantity: quantityIn(terms, body['requested_quantity']),
    snapshot: { source_type: 'FIND_FOR_ME', ...atMarket(market), ...terms, product_id, name, names, unit, currency_code: currencyOf(market), currency_minor_units: 2, requirements },
  };
}
