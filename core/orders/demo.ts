/*
 * Builds the orders that a demo market starts with, from a short table of points, goods, ages and
 * statuses. Each entry becomes one order with a single portion: linesAt makes the lines, pickup
 * and gift decide the agreement, and orderOf and portionOf put them together. Orders brought to
 * the buyer's own home also pass through arranged, which adds a quote, a payment plan and a
 * courier search. Portions from READY onwards are filled in as if all had been prepared just as
 * ordered.
 */
import { randomUUID } from 'node:crypto';
import { demoPeople, demoPoints } from '../demo';
import { demoId, type GoodsName } from '../market/goods';
import { listingAt } from '../market/offers';
import type { Reach, World } from '../world';
import { lineOf } from './lines';
import { agreedTo, planFor, usualRoute } from '../delivery/plans';
import { deliveryTo, doorOf, homes } from '../person/homes';
import { acceptQuote, componentsOf } from '../quotes/tariff';
import { inMinutes } from '../time';
import { type Agreement, asOrdered, type Order, orderOf, pack, type Portion, portionOf, termsFor } from './order';

type Point = { readonly id: string };
/**
 * Quantities are decimal text, such as '1.5', and go to lineOf as they stand. A name should occur
 * once in a list, as linesAt makes the line's id from it.
 */
export type Goods = readonly (readonly [name: GoodsName, quantity: string])[];

type Earlier = {
  readonly point: Point;
  readonly goods: Goods;
  /** How long ago the order came in. */
  readonly minutes: number;
  /**
   * Left out, it becomes AGREED_PENDING_FULFILLMENT in portionOf.
   */
  readonly status?: string;
  /** Its buyer comes for it, and pays there or sends somebody who does. */
  readonly pickup?: 'C' | 'B';
  /** Somebody else receives it, and pays for it. */
  readonly gift?: boolean;
  /** Whoever comes has the goods, and has yet to say so. */
  readonly given?: boolean;
};

const { greensFront: front, greensBack: back, bakery, spices, tea } = demoPoints;

/** What was ordered day after day before. */
const earlierDays = Array.from({ length: 18 }, (_, day): Earlier => {
  const sold: readonly Goods[] = day % 3 ? [[['cucumbers', '3']], [['tomatoes', '1.5'], ['dill', '2']]] : [[['cucumbers', '3']], [['melon', '1']]];
  // Day 0 is 1440 - 200 = 1240 minutes ago, at back and HANDED_OVER; day 1 is 2680 minutes ago, at
  // front and COMPLETED.
  return { point: day % 3 ? front : back, goods: sold[day % 2]!, minutes: (day + 1) * 1440 - 200, status: day % 4 ? 'COMPLETED' : 'HANDED_OVER' };
});

const before: readonly Earlier[] = [
  { point: front, minutes: 6, goods: [['tomatoes', '2.5'], ['dill', '3']] },
  { point: back, minutes: 14, goods: [['melon', '2']], pickup: 'B' },
  { point: back, minutes: 31, gift: true, goods: [['melon', '3']] },
  { point: front, minutes: 38, status: 'ACCEPTED', goods: [['cucumbers', '1.2'], ['tomatoes', '1'], ['dill', '5']] },
  { point: back, minutes: 48, status: 'REJECTED', goods: [['melon', '1']] },
  { point: front, minutes: 55, status: 'PREPARING', goods: [['melon', '1'], ['dill', '1']] },
  { point: front, minutes: 80, status: 'READY', goods: [['tomatoes', '4']], given: true },
  ...earlierDays,
  { point: bakery, minutes: 9, status: 'PREPARING', goods: [['flatbread', '10'], ['sambusa', '6']] },
  { point: bakery, minutes: 190, status: 'HANDED_OVER', goods: [['flatbread', '4']] },
  { point: spices, minutes: 21, status: 'READY', goods: [['cumin', '250'], ['almonds', '0.5']], pickup: 'C' },
  { point: tea, minutes: 300, status: 'COMPLETED', goods: [['tea', '2']], pickup: 'C' },
];

/** Goods of a point of the demo market, as lines of an order. */
export const linesAt = ({ the }: Reach, point: Point, goods: Goods, name: string = randomUUID()) =>
  goods.map(([key, quantity]) => lineOf({ the }, listingAt({ the }, demoId(`offer ${point.id} ${key}`))!, quantity, demoId(`${name} ${key}`)));

/**
 * It must have a delivery, which arranged reads without checking. For this receipt and settlement
 * termsFor gives COURIER and TRANSFER.
 */
export const toHome: Agreement = { receipt_method: 'COURIER_DELIVERY', payer_kind: 'ORDERER', settlement: { family: 'C' }, delivery: deliveryTo(homes[0]!) };
const toAnother: Agreement = {
  ...toHome,
  payer_kind: 'RECIPIENT',
  delivery: { ...deliveryTo(homes[1]!), recipient: 'THIRD_PARTY' },
  recipient_details: { name: 'Anora Karimova · DEMO', phone: '+992900000021', timing_context: '18:00–20:00' },
};
/**
 * Has no delivery, so such an order can't go through arranged. termsFor makes BUYER of 'C' and
 * KARVO of 'B', with CASH for both.
 */
const fetched = (family: string): Agreement => ({ receipt_method: 'BUYER_PICKUP', payer_kind: 'ORDERER', settlement: { family } });

/** Its buyer has agreed on everything, and asks for a courier. */
export function arranged(world: World, order: Order): Order {
  const destination = doorOf(order.data.delivery!);
  const quote = { id: demoId(`quote ${order.id}`), data: { truth: { destination }, components: componentsOf(order, destination) } };
  acceptQuote(order, quote, order.created_at);
  order.payment_plan = agreedTo(planFor(order, usualRoute(world, order)));
  order.courier_search = { request_token: demoId(`search ${order.id}`) };
  return order;
}

function prepareAsOrdered(portion: Portion, isGiven: boolean): void {
  // Entries are kept under their line's id, where pack looks for them. pack makes new parcels with
  // handed_over false, so the flag can be set only afterwards.
  portion.prepared.lines = Object.fromEntries(asOrdered(portion).map(({ order_line_id, ...entry }) => [order_line_id, entry]));
  pack(portion);
  for (const parcel of portion.packages) parcel.handed_over = isGiven;
}

/** The orders with which the market opens. */
export const earlierOrders = (world: World): readonly Portion[] =>
  before.map(({ point, goods, minutes, status, pickup, gift = false, given = false }) => {
    // The ids of an entry are made from this, so two entries of one point need different minutes.
    const name = `${point.id} ${minutes}`;
    const lines = linesAt(world, point, goods, name);
    const agreement = pickup ? fetched(pickup) : gift ? toAnother : toHome;
    const created_at = inMinutes(-minutes);
    const facts = { id: demoId(`order ${name}`), buyer_id: demoPeople.buyer.id, basket_id: demoId(`basket ${name}`), context_generation: 1, created_at };
    const order = orderOf(lines, agreement, facts);
    // Pickups and gifts skip arranged, so they have no payment plan and no courier search.
    const portion = portionOf(pickup || gift ? order : arranged(world, order), lines, { terms: termsFor(agreement), id: demoId(`portion ${name}`), status });
    if (['READY', 'HANDED_OVER', 'COMPLETED'].includes(portion.status)) prepareAsOrdered(portion, given);
    return portion;
  });
