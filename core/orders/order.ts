import { randomUUID } from 'node:crypto';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { Market } from '../../src/runtime/records';
import type { Order as BuyersOrder, VenueGroup } from '../../src/runtime/records/orders';
import type { PaymentPlan } from '../../src/runtime/records/plans';
import { type FulfillmentHistoryEntry, labelsOf, type PreparationDraft } from '../../src/runtime/records/portions';
import { demoId } from '../market/goods';
import { cities, markets } from '../market/places';
import { totalsOf } from './lines';

/** What a buyer has ordered. Every place that sells something of it has a portion, and all of them read the same order. */
export type Order = Pick<BuyersOrder, 'id' | 'buyer_id' | 'basket_id' | 'context_generation' | 'created_at'> & {
  current_revision: number;
  /** The revision in which its goods were agreed: sellers act on that one, whatever else has changed since. */
  goods_revision: number;
  data: BuyersOrder['data'];
  /** How its goods are paid, once the buyer has chosen that. */
  payment_plan?: NonNullable<PaymentPlan['plan']>;
  courier_search?: CourierSearch;
  /** Who has taken on to fetch or to bring something of it. */
  carriers?: readonly string[];
  /** Its buyer wants nothing of it any more. */
  cancelled?: boolean;
};

/** What is written beside money for an order. */
export const referenceOf = ({ id }: Order): string => `ZUNA ${id.slice(-8).toUpperCase()}`;

/** A buyer has asked for a courier: anybody, or at first one of their choice alone. */
type CourierSearch = {
  readonly request_token: string;
  readonly selected_courier_id?: string | undefined;
  /** How long only that one is asked, and whether then the others are. */
  readonly alone_until?: number;
  readonly or_anybody?: boolean;
};

/** What a search for a courier has come to. */
export function searchState({ selected_courier_id: chosen, alone_until = 0, or_anybody }: CourierSearch): string {
  if (!chosen) return 'SEARCHING';
  if (Date.now() < alone_until) return 'PERSONAL_WAITING';
  return or_anybody ? 'SEARCHING' : 'PERSONAL_WAIT_ENDED';
}

/** Whether this courier may take on an order. */
export const isAsked = ({ courier_search: search }: Order, courier?: string): boolean => {
  const state = search && searchState(search);
  return state === 'SEARCHING' || (state === 'PERSONAL_WAITING' && (!courier || courier === search?.selected_courier_id));
};

/** What buyer and market agree on besides the goods. */
export type Agreement = Omit<BuyersOrder['data'], 'lines' | 'venue_groups' | 'totals'>;

function groupAt({ id: venue_id, revision, name, names, country_code, city_id, venue_facts }: Market): VenueGroup {
  const { city_code, name: city_name } = cities.find(({ id }) => id === city_id)!;
  const venue = { name, names, display_names: names, country_code, city_code, city_name, venue_facts };
  return { id: randomUUID(), venue_id, revision, venue, work_branches: [] };
}

type Ordered = Pick<Order, 'buyer_id' | 'basket_id' | 'context_generation'> & Partial<Pick<Order, 'id' | 'created_at'>>;

/** An order of these goods, in its first revision. */
export function orderOf(lines: readonly BasketLine[], agreement: Agreement, { id = randomUUID(), created_at = new Date().toISOString(), ...facts }: Ordered): Order {
  const venues = new Set(lines.map(({ snapshot }) => snapshot.market_id));
  const venue_groups = markets.filter(market => venues.has(market.id)).map(groupAt);
  const data = { ...agreement, lines, venue_groups, totals: totalsOf(lines) };
  return { id, ...facts, created_at, current_revision: 1, goods_revision: 1, data };
}

/** In an order, other goods take the place of these, or none. What was ordered last stays to be read. */
export function exchange(order: Order, { id }: Pick<BasketLine, 'id'>, ...others: readonly BasketLine[]): void {
  const lines = order.data.lines!.flatMap(each => (each.id === id ? others : [each]));
  if (lines.length) order.data = { ...order.data, lines, totals: { ...totalsOf(lines), delivery_fee: order.data.totals?.delivery_fee } };
}

/** Who comes for the goods, and how they are paid there. */
export type Terms = {
  readonly collector: 'COURIER' | 'KARVO' | 'BUYER';
  readonly payment: 'CASH' | 'TRANSFER';
};

/** What follows for a point from how an order is received and paid. Where somebody else would pay its seller, the buyer may do so beforehand. */
export function termsFor({ receipt_method, settlement }: Agreement, isPaidBefore = false): Terms {
  const isPickup = receipt_method === 'BUYER_PICKUP';
  const paysSellers = settlement?.family === 'C';
  return {
    collector: !isPickup ? 'COURIER' : paysSellers ? 'BUYER' : 'KARVO',
    payment: (paysSellers ? !isPickup : isPaidBefore) ? 'TRANSFER' : 'CASH',
  };
}

/** One parcel of what was prepared, and in whose hands it is. */
export type Package = { readonly id: string; readonly label: string; revision: number; handed_over: boolean; collected: boolean };

/** The part of an order that one business prepares at one point. */
export type Portion = {
  readonly id: string;
  readonly order: Order;
  readonly business_id: string;
  readonly trading_point_id: string;
  /** Set when somebody has to take on its preparation first. */
  readonly venue_group_id?: string | undefined;
  readonly currency_code: string;
  terms: Terms;
  status: string;
  /** Its seller won't prepare it, unless its owner asks anew. */
  declined?: boolean;
  /** Until when somebody may take it on. */
  answer_by?: number;
  /** What its seller wrote who turned it down. */
  refusal_note?: string | undefined;
  current_revision: number;
  lines: readonly BasketLine[];
  prepared: { revision: number; lines: PreparationDraft };
  packages: readonly Package[];
  history: readonly FulfillmentHistoryEntry[];
};

type New = Pick<Portion, 'terms'> & Partial<Pick<Portion, 'id' | 'venue_group_id' | 'status'>>;

/** What lies before a seller of an order: goods that all are sold at the same point. */
export function portionOf(order: Order, lines: readonly BasketLine[], facts: New): Portion {
  const { terms, venue_group_id, id = randomUUID(), status = 'AGREED_PENDING_FULFILLMENT' } = facts;
  const { business_id, trading_point_id, currency_code } = lines[0]!.snapshot;
  return {
    id,
    order,
    business_id: business_id!,
    trading_point_id: trading_point_id!,
    venue_group_id,
    currency_code: currency_code!,
    terms,
    status,
    current_revision: 1,
    lines,
    prepared: { revision: 1, lines: {} },
    packages: [],
    history: [{ revision: 1, state: status, created_at: order.created_at }],
  };
}

/** Everything as it was ordered, in a package for each kind of goods. No other seller of the order has such a label. */
export const asOrdered = ({ id: portion, lines }: Portion) =>
  lines.map(({ id, quantity }, index) => ({
    order_line_id: id,
    actual_quantity: quantity.requested_quantity,
    package_count: 1,
    package_labels: [`${portion.slice(-4).toUpperCase()}-${index + 1}`],
  }));

/** Packs what was prepared: one parcel for each label. */
export function pack(portion: Portion): void {
  const labels = Object.values(portion.prepared.lines).flatMap(labelsOf);
  portion.packages = labels.map(label => ({
    id: demoId(`${portion.id} ${label}`),
    label,
    revision: 1,
    handed_over: false,
    collected: false,
  }));
}
