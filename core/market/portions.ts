/*
 * Builds the orders that lie before the demo sellers, and serves them as a list and one by one.
 * Each entry states only who, where, how long ago, in what state and which goods; `portionOf` and
 * `lineOf` add the ids, terms and totals. Both reads go through `seen`, so a portion that a member
 * doesn't find in the list can't be fetched by its id either. The list reshapes portions with
 * `rowOf`, while the single read gives the portion as it is stored.
 */
import { decimal, decimalText, rounded, times } from '../../src/base/decimal';
import type { PortionLine, SellerPortion, SellerPortionRow } from '../../src/business/portions';
import { demoBusinesses, demoPoints } from '../demo';
import { refuse } from '../router';
import { points } from './businesses';
import { demoId, goods, type GoodsName } from './goods';
import { allowed } from './members';
import { type Operation, page, read } from './operation';

export type Portion = SellerPortion & { readonly created_at: string; readonly currency_code: string };
export type Order = readonly (readonly [name: GoodsName, quantity: string])[];

/**
 * The id is made from the names of the portion and the goods, so an order should name the same
 * goods only once.
 */
export function lineOf(portion: string, currency_code: string, [name, requested_quantity]: Order[number]): PortionLine {
  const { price, ...terms } = goods[name];
  // Rounding to two places comes after the multiplication, so that no part of the quantity is lost
  // before it. Both texts have to be valid decimals, for nothing handles a failure to parse them.
  const cost = times(decimal(price)!, decimal(requested_quantity)!);
  return {
    id: demoId(`${portion} ${name}`),
    snapshot: {
      snapshot: { ...terms, currency_code },
      quantity: {
        requested_quantity,
        maximum_quantity: requested_quantity,
        goods_subtotal: decimalText(rounded(cost, 2, 'nearest')),
      },
    },
  };
}

const minute = 60 * 1000;

type Ordered = {
  business: { id: string };
  point: { id: string };
  /** How long ago the order came in. */
  minutes: number;
  status: string;
  order: Order;
  /**
   * TJS when left out.
   */
  currency?: string;
};

/** What a buyer ordered from one business, as it lies before its seller. */
export function portionOf({ business, point, minutes, status, order, currency = 'TJS' }: Ordered): Portion {
  // The ids of the portion, its order and its lines all come from this name, so two orders at one
  // point must not have the same age in minutes. The earlier ones start at 1240 and 2680 minutes,
  // well clear of the recent ones, which end at 300.
  const name = `${point.id} ${minutes}`;
  return {
    id: demoId(`portion ${name}`),
    order_id: demoId(`order ${name}`),
    business_id: business.id,
    trading_point_id: point.id,
    status,
    current_revision: 1,
    order_revision: 1,
    lines: order.map(line => lineOf(name, currency, line)),
    fulfillment: { current_revision: 1, data: { lines: {} } },
    cashier_only: false,
    created_at: new Date(Date.now() - minutes * minute).toISOString(),
    currency_code: currency,
  };
}

/** What was ordered day after day before. */
const earlier = (days: number): Ordered[] =>
  Array.from({ length: days }, (_, day) => ({
    business: demoBusinesses.greens,
    point: day % 3 ? demoPoints.greensFront : demoPoints.greensBack,
    minutes: (day + 1) * 1440 - 200,
    status: day % 4 ? 'COMPLETED' : 'HANDED_OVER',
    order: day % 2 ? [['tomatoes', '1.5'], ['dill', '2']] : [['cucumbers', '3']],
  }));

/**
 * Ages are counted back from the moment this runs: a second call would give the same names for the
 * ids but later times.
 */
export function portions(): Portion[] {
  const { greens, bakery, spices, tea } = demoBusinesses;
  // What the orders at the front have in common. The order at the back spreads it too and then
  // names its own point, which wins because it comes later.
  const front = { business: greens, point: demoPoints.greensFront };
  const ordered: readonly Ordered[] = [
    { ...front, minutes: 6, status: 'AGREED_PENDING_FULFILLMENT', order: [['tomatoes', '2.5'], ['dill', '3']] },
    { ...front, point: demoPoints.greensBack, minutes: 14, status: 'AGREED_PENDING_FULFILLMENT', order: [['melon', '2']] },
    { ...front, minutes: 38, status: 'ACCEPTED', order: [['cucumbers', '1.2'], ['tomatoes', '1'], ['dill', '5']] },
    { ...front, minutes: 55, status: 'PREPARING', order: [['melon', '1'], ['dill', '1']] },
    { ...front, minutes: 80, status: 'READY', order: [['tomatoes', '4']] },
    ...earlier(18),
    { business: bakery, point: demoPoints.bakery, minutes: 9, status: 'PREPARING', order: [['flatbread', '10'], ['sambusa', '6']] },
    { business: bakery, point: demoPoints.bakery, minutes: 190, status: 'HANDED_OVER', order: [['flatbread', '4']] },
    { business: spices, point: demoPoints.spices, minutes: 21, status: 'READY', order: [['cumin', '250'], ['almonds', '0.5']] },
    { business: tea, point: demoPoints.tea, minutes: 300, status: 'COMPLETED', order: [['tea', '2']], currency: 'UZS' },
  ];
  return ordered.map(portionOf);
}

/** What its seller declined, or didn't answer in time, has gone to another one. */
const isGone = ({ work_offer }: Portion): boolean => ['DECLINED', 'EXPIRED'].includes(work_offer?.state ?? '');

const seen = (request: Operation<'{business}'>): readonly Portion[] => {
  // A member bound to one point sees the portions of that point alone; without such a bond, those
  // of the whole business.
  const { trading_point_id } = allowed(request, 'fulfillment_manage');
  const own = (portion: Portion) =>
    portion.business_id === request.at.business &&
    (!trading_point_id || portion.trading_point_id === trading_point_id) &&
    !isGone(portion);
  return request.the(portions).filter(own);
};

/** A portion as lists name it. */
function rowOf({ the }: Operation, portion: Portion): SellerPortionRow {
  // Fields are named one by one, so what is added to `Portion` stays out of the lists until it is
  // named here too. The label of the point is looked up at each read and is undefined for an
  // unknown point.
  const { id, order_id, business_id, trading_point_id, current_revision, status, created_at, currency_code } = portion;
  return {
    id,
    order_id,
    business_id,
    trading_point_id,
    current_revision,
    fulfillment_state: status,
    trading_point_label: the(points).find(point => point.id === trading_point_id)?.label,
    created_at,
    currency_code,
    lines: portion.lines?.map(({ id, snapshot: { snapshot: terms, quantity } }) => ({
      id,
      name: terms.name,
      quantity: quantity.requested_quantity,
      unit: terms.unit,
      total: quantity.goods_subtotal,
      currency_code: terms.currency_code,
    })),
  };
}

/** The parts of orders that businesses prepare, the newest first. */
export const fulfillment = [
  read('/businesses/{business}/fulfillment-portions', request => {
    // The times are ISO texts of equal length in UTC, so their order as text is their order in
    // time. Sorting comes before paging, or the first page would not hold the newest.
    const newestFirst = seen(request).toSorted((a, b) => b.created_at.localeCompare(a.created_at));
    return page(
      newestFirst.map(portion => rowOf(request, portion)),
      request.query,
    );
  }),

  read(
    '/businesses/{business}/portions/{portion}/fulfillment',
    request => seen(request).find(({ id }) => id === request.at.portion) ?? refuse(404, 'portion_unknown'),
  ),
];
