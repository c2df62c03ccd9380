import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { type Basket as BuyersBasket, type BasketLine, type BasketVenue } from '../../src/runtime/records/baskets';
import type { Reader } from '../market/businesses';
import { listingAt, termsOf } from '../market/offers';
import { markets } from '../market/places';
import { current, type Operation } from '../operation';
import { lineFor, lineOf, totalsOf } from '../orders/lines';
import { orders } from '../orders/portions';
import { ownOne } from '../own';
import { termsOf as procurementTerms } from '../procurement/terms';
import { refuse } from '../router';
import { isSought, isUnseen, searchesFor } from '../runners/terms';
import { isMore } from '../stock/amounts';
import { owned } from '../world';

/** What a buyer wants to have. Confirmed, it stays as it is, and the next one begins. */
export type Basket = Pick<BuyersBasket, 'id' | 'buyer_id'> & {
  readonly context_generation: number;
  status: 'EDITABLE' | 'CONFIRMED';
  current_revision: number;
  current_order_id?: string;
  /** What its goods may cost at most, when they are bought again from a list. */
  readonly budget?: string;
  data: BuyersBasket['data'] & { readonly lines: readonly BasketLine[]; readonly browse_generation?: number };
};

const composition = 'MULTI_VENUE_V2';

export const basketFor = (buyer_id: string, context_generation: number, browse_venue_id: string): Basket => ({
  id: randomUUID(),
  buyer_id,
  context_generation,
  status: 'EDITABLE',
  current_revision: 1,
  data: { composition, lines: [], browse_venue_id, browse_generation: 1 },
});

/** Everybody's baskets, the latest first. What was ordered before the market opened had its basket, too. */
export const baskets = owned(
  ({ the }): Basket[] =>
    the(orders).map(({ id: current_order_id, basket_id, buyer_id, context_generation, data }) => {
      const lines = data.lines ?? [];
      return { id: basket_id!, buyer_id, context_generation, status: 'CONFIRMED', current_revision: 1, current_order_id, data: { composition, lines } };
    }),
  ({ id, buyer_id }) => ({ id, people: [buyer_id] }),
);

/** A basket that changes gets a new revision: whoever decided on the one before has to look again. */
export function change(basket: Basket, data: Partial<Basket['data']>): void {
  basket.data = { ...basket.data, ...data };
  basket.current_revision += 1;
}

/** An open basket follows its sellers: what they have changed holds in it, too. */
export function upToDate({ the }: Reader, basket: Basket): Basket {
  if (basket.status !== 'EDITABLE') return basket;
  const lines = basket.data.lines.map(line => {
    const listing = listingAt({ the }, line.snapshot.offer_id);
    return listing ? lineOf({ the }, listing, line.quantity.requested_quantity, line.id) : line;
  });
  if (!isDeepStrictEqual(lines, basket.data.lines)) change(basket, { lines });
  return basket;
}

/** Why these goods can't be ordered now. */
export function blockersOf(reach: Reader, line: BasketLine): readonly string[] {
  if (isSought(line)) return [];
  const listing = listingAt(reach, line.snapshot.offer_id);
  const terms = listing && termsOf(listing);
  if (!terms || terms.status !== 'PUBLISHED') return ['OFFER_NOT_ON_SALE'];
  if (terms.availability !== 'AVAILABLE') return ['INVENTORY_SOLD_OUT'];
  const isShort = terms.left !== null && isMore(line.quantity.requested_quantity, terms.left);
  return [...terms.blockers, ...(isShort ? ['STOCK_NOT_AVAILABLE'] : [])];
}

/** In so many places somebody can collect what belongs to one order. */
const mostVenues = 3;

const venuesOf = (lines: readonly BasketLine[]): readonly BasketVenue[] =>
  markets.flatMap(({ id: venue_id, name, names: display_names, address }) => {
    const line_ids = lines.flatMap(({ id, snapshot }) => (snapshot.market_id === venue_id ? [id] : []));
    return line_ids.length ? [{ venue_id, venue: { name, display_names, address }, line_ids }] : [];
  });

function validationOf(reach: Reader, { status, data: { lines } }: Basket): BuyersBasket['validation'] {
  const venue_groups = venuesOf(lines);
  const isWide = venue_groups.length > mostVenues;
  const blocked = status === 'EDITABLE' ? lines.map(line => ({ line_id: line.id, blockers: blockersOf(reach, line) })) : [];
  return {
    can_confirm_goods: status === 'EDITABLE' && lines.length > 0 && !isWide && blocked.every(({ blockers }) => !blockers.length),
    blockers: isWide ? ['BUYER_VENUE_LIMIT_EXCEEDED'] : [],
    lines: blocked.filter(({ blockers }) => blockers.length),
    venue_groups,
    venue_limit: { used_venues: venue_groups.length, effective_limit: mostVenues, review_required: isWide, support_review_available: false },
    ...(lines.some(isUnseen) && { find_reward: { maximum_exposure: searchesFor(lines) } }),
  };
}

/** The basket that a request changes, in the revision that its buyer has seen. */
export function openBasket(request: Operation<'{basket}'>): Basket {
  const { body } = request;
  const basket = upToDate(request, ownOne(request, baskets, request.at.basket, 'basket_unknown'));
  if (basket.status !== 'EDITABLE') refuse(409, 'basket_not_editable');
  current(body['context_generation'], basket.context_generation);
  current(body['expected_revision'], basket.current_revision);
  return basket;
}

/** A basket as its buyer reads it, with what the market makes of it. */
export function shownBasket(reach: Reader, basket: Basket): BuyersBasket {
  const { budget, ...own } = upToDate(reach, basket);
  const bought = { budget, data: own.data, totals: totalsOf(own.data.lines) };
  return {
    ...own,
    data: { ...own.data, lines: own.data.lines.map(line => lineFor(reach, line)) },
    country_code: own.data.lines[0]?.snapshot.country_code,
    totals: bought.totals,
    validation: validationOf(reach, basket),
    procurement_preview: procurementTerms(bought, 'COURIER_DELIVERY'),
    procurement_pickup_preview: procurementTerms(bought, 'BUYER_PICKUP'),
  };
}
