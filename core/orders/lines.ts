/*
 * Turns an offer and a typed quantity into a basket line with its price and its limit, and adds
 * lines up to totals. lineOf takes the terms of the moment from termsOf and lets quantityIn work
 * out the amounts; later steps read these from the line instead of asking the offer again. weighed
 * replaces only the cost, so the agreed range and the limit outlast the weighing.
 */
import { randomUUID } from 'node:crypto';
import { decimal, decimalText, rounded } from '../../src/base/decimal';
import type { Market } from '../../src/runtime/records';
import type { BasketLine, GoodsTotals, LineQuantity } from '../../src/runtime/records/baskets';
import { priceOf, sum } from '../books/money';
import { businessAt, pointAt, type Reader } from '../market/businesses';
import { type Measure, orderable } from '../market/measures';
import { type Listing, termsOf } from '../market/offers';
import { marketAt } from '../market/places';
import { less, times } from '../stock/amounts';
import type { Reach } from '../world';

/** Goods that are weighed never weigh exactly what was ordered: so many percent more or less. */
const tolerance = { percent: '10', most: '1.1' };

/** Where goods are from. */
export const atMarket = ({ id, name, names, country_code, city_id }: Market) => ({ market_id: id, market_name: name, venue: { name, names }, country_code, city_id });

type Priced = Measure & { readonly unit_price: string };

/**
 * The amount must be readable as a decimal. A limit is rounded away from zero, so that it never
 * falls below the exact product.
 */
const inMoney = (amount: string, to: 'nearest' | 'away'): string => decimalText(rounded(decimal(amount)!, 2, to));

export function quantityIn(terms: Priced, typed: unknown): LineQuantity {
  const requested_quantity = orderable(typed, terms);
  // Without quantity_rules goods are counted, and the maximum is what was ordered. By weight, 1.2
  // at 7.45 costs 8.94; at most it is 1.32, or 9.834, which becomes 9.84 where the nearest would
  // be 9.83.
  const isWeighed = terms.quantity_rules !== null;
  const maximum_quantity = isWeighed ? times(requested_quantity, tolerance.most) : requested_quantity;
  return {
    requested_quantity,
    maximum_quantity,
    tolerance_percent: isWeighed ? tolerance.percent : null,
    goods_subtotal: inMoney(times(terms.unit_price, requested_quantity), 'nearest'),
    maximum_goods_exposure: inMoney(times(terms.unit_price, maximum_quantity), 'away'),
  };
}

/** So much of an offer, on the terms that hold now. */
export function lineOf({ the }: Reach, listing: Listing, quantity: unknown, id: string = randomUUID()): BasketLine {
  // Offer and photo come from the published state if there is one, and from the listing itself
  // otherwise.
  const { offer, photo } = listing.published ?? listing;
  const { id: offer_id, revision: offer_revision, name, names, unit, family, quantity_rules, unit_price, currency_code, blockers } = termsOf(listing);
  // Both the point and its market have to exist: neither lookup is checked before its result is
  // used.
  const point = pointAt({ the }, offer.trading_point_id)!;
  const market = marketAt(point.market_id)!;
  // Only the first supplemental photo is used; with none, presentation_photo is null.
  const [illustration] = offer.data.supplemental_photo_ids ?? [];
  return {
    id,
    quantity: quantityIn({ unit_price, family, quantity_rules }, quantity),
    snapshot: {
      source_type: 'REGISTERED_SELLER',
      source_kind: 'REGISTERED_PREPARED_ITEM',
      offer_id,
      offer_revision,
      ...atMarket(market),
      business_id: offer.business_id,
      seller_name: businessAt({ the }, offer.business_id)?.name,
      trading_point_id: point.id,
      point_label: point.label,
      product_id: offer.product_id,
      name,
      names,
      family,
      unit,
      quantity_rules,
      unit_price,
      currency_code,
      currency_minor_units: 2,
      photo_evidence_id: photo,
      primary_photo_current: !blockers.includes('FRESHNESS_PHOTO_STALE'),
      presentation_photo: illustration ? { purpose: 'SUPPLEMENTAL_PRESENTATION', media_id: illustration } : null,
    },
  };
}

/** The same goods, of which there is so much after all. */
export const weighed = (line: BasketLine, actual: string): BasketLine => ({
  ...line,
  quantity: { ...line.quantity, goods_subtotal: priceOf(line.snapshot.unit_price!, actual) },
});

/** A line as whoever asks reads it. */
export const lineFor = (reader: Reader, { snapshot, ...line }: BasketLine): BasketLine => ({
  ...line,
  snapshot: { ...snapshot, point_label: pointAt(reader, snapshot.trading_point_id)?.label ?? snapshot.point_label },
});

/** How much of a line there may be, from and to. */
export const agreed = ({ quantity: { requested_quantity: ordered, maximum_quantity: most } }: BasketLine): readonly [least: string, most: string] =>
  [less(ordered, less(most ?? ordered, ordered)), most ?? ordered];

/** What goods cost. */
export const goodsCost = (lines: readonly BasketLine[]): string => sum(...lines.map(({ quantity }) => quantity.goods_subtotal!));
/** What they may cost at most. */
export const goodsLimit = (lines: readonly BasketLine[]): string => sum(...lines.map(({ quantity }) => quantity.maximum_goods_exposure!));

/**
 * The currency is that of the first line, so all lines should share one; without lines it is
 * undefined. The delivery fee starts as null, and exchange puts an order's own fee back after
 * counting anew.
 */
export const totalsOf = (lines: readonly BasketLine[]): GoodsTotals => ({
  currency_code: lines[0]?.snapshot.currency_code,
  goods_subtotal: goodsCost(lines),
  maximum_goods_exposure: goodsLimit(lines),
  delivery_fee: null,
});
