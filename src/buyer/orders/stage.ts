/*
 * Turns the state of an order into the words its buyer reads: a stage label, a list of current
 * facts, and a headline with its explanation. The numeric stage from orderStage runs through all
 * of them, while the bucket decides first whether the order is cancelled. One shared test of
 * whether the goods are collected feeds both the facts and the headline.
 */
import { isPickup, type Order } from '../../runtime/records/orders';
import { orderBucket, orderStage } from '../facts';
import { orderCopy, pickupText } from '../words';
import { momentText, orderSurfaceText } from './texts';

/**
 * The position is the stage number, 0 to 4, so the order of these words must follow orderStage.
 */
const stages = ['agreed', 'preparing', 'handover', 'onTheWay', 'received'] as const;

export function stageLabel(order: Order, language: string, stage: number): string {
  // Pickup has its own words for stages 1 to 3; 0 and 4 fall through to the common ones. Stage 2
  // reads 'ready' for a pickup and 'handover' for a delivery.
  const own = { 1: 'preparing', 2: 'ready', 3: 'handover' } as const;
  const pickup = isPickup(order) && own[stage as keyof typeof own];
  return pickup ? pickupText(language, pickup) : orderCopy(language, stages[stage]!);
}

/** An order in a word. */
export const badge = (order: Order, language: string): string =>
  orderBucket(order) === 'cancelled' ? orderCopy(language, 'cancelled') : stageLabel(order, language, orderStage(order));

/** Whether everything waits for its courier, also what runners have to find or to collect. */
const collected = ({ data, fulfillment, karvo_groups, pickup_closure }: Order): boolean => {
  const coming = fulfillment?.portions?.filter(({ status }) => !['REJECTED', 'CANCELLED'].includes(status)) ?? [];
  const runners = karvo_groups?.filter(({ id, state }) => id && state !== 'CLOSED') ?? [];
  const isSought = data.lines?.some(({ snapshot }) => !snapshot.trading_point_id);
  // Once a runner is active or a line has no trading point, the runners decide. The length check
  // matters because every() is true for an empty list: a sought line without a runner would
  // otherwise count as ready.
  const isReady = runners.length || isSought ? runners.length > 0 && runners.every(({ state }) => state === 'CONSOLIDATED_READY') : coming.length > 0;
  // With runners, a portion that its seller has handed over still counts as collected; without
  // them, HANDED_OVER means it no longer waits here.
  const waiting = runners.length ? ['READY', 'HANDED_OVER'] : ['READY'];
  return isReady && coming.every(({ status }) => waiting.includes(status)) && pickup_closure?.market_departure_executed !== true;
};

/** What is going on with a delivery. */
export function currentOrderFacts(order: Order, language: string): readonly string[] {
  if (isPickup(order)) return [];
  const { assignment_state, physical_delivery_state } = order.delivery_summary ?? {};
  const moments = [
    orderStage(order) < 2 && collected(order) && 'collected',
    assignment_state === 'SEARCHING' && 'searching',
    assignment_state === 'ASSIGNED' && order.assignment_reference?.id && 'assigned',
    physical_delivery_state === 'AT_DELIVERY_LOCATION' && 'arrived',
  ] as const;
  // Several moments can hold at once and keep the order above; conditions that failed are dropped.
  return moments.flatMap(moment => (moment ? [momentText(language, moment)] : []));
}

/** The first answer to "where are my goods?", and what it means. */
export function headline(order: Order, language: string): readonly [head: string, body: string] {
  const stage = orderStage(order);
  if (orderBucket(order) === 'cancelled') return [orderCopy(language, 'cancelled'), orderCopy(language, 'cancelled')];
  if (stage === 4) return [badge(order, language), orderCopy(language, 'receiptConfirmed')];
  if (isPickup(order)) return [badge(order, language), pickupText(language, 'allGroups')];
  // Stage 0 must leave here, since the last return would give it the courier's words.
  if (stage === 0) return [orderCopy(language, 'agreed'), orderCopy(language, 'awaitsPreparation')];
  // Nobody collects any more.
  if (stage === 1 && collected(order)) return [momentText(language, 'collected'), momentText(language, 'collected')];
  return [
    order.delivery_summary?.physical_delivery_state === 'AT_DELIVERY_LOCATION'
      ? momentText(language, 'arrived')
      : orderSurfaceText(language, stage === 1 ? 'preparing' : 'withCourier'),
    orderSurfaceText(language, stage === 1 ? 'sellersCollect' : 'toYourPlace'),
  ];
}
