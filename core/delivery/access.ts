/*
 * Settles what happens when a courier meets stairs at the delivery: it keeps the floor and stair
 * trips observed, prices both choices and takes the payer's decision within ten minutes. The
 * observation lives on the trip as `access`, and pricing needs it to be there. A decision stores
 * its amounts and carries the difference into the trip's dues and the order's quote, which have to
 * move together.
 */
import { randomUUID } from 'node:crypto';
import type { AccessChange } from '../../src/runtime/records/delivery';
import { minus, sum } from '../books/money';
import { stairsFor } from '../quotes/tariff';
import { refuse } from '../router';
import { isMore, least } from '../stock/amounts';
import type { Trip } from './trip';

/** Minutes that a courier waits for it. */
const timeToDecide = 10;

const isCount = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 200;

const componentsOf = ({ order }: Trip) => order.data.service_agreement!.quote!.components!;

/** What is still to be paid for the way itself: it changes with the stairs. */
const serviceOf = ({ dues }: Trip) => dues.find(({ kind, state }) => kind === 'SERVICE' && state === 'AWAITING_TRANSFER');

/**
 * Observing again replaces the earlier observation with its choice, and the time to decide starts
 * anew.
 */
export function observeAccess(trip: Trip, floor: unknown, trips: unknown): void {
  if (!isCount(floor) || !isCount(trips)) return refuse(422, 'body_invalid');
  trip.access = { id: randomUUID(), observed: { floor, required_stair_trips: trips }, deadline: Date.now() + timeToDecide * 60_000 };
}

/** What stairs cost with each choice: never less than what is paid for them already. */
export function stairFees(trip: Trip): NonNullable<AccessChange['amounts']> {
  const { amounts, observed } = trip.access!;
  // After a decision the quote holds the new fee, so working the amounts out again would start
  // from the wrong base.
  if (amounts) return amounts;
  const { currency, delivery_service_amount, stair_fee } = componentsOf(trip);
  const agreed = stair_fee ?? '0';
  // What is open counts against the stairs first: with 30 agreed and 20 open, 10 is paid; with 50
  // open, nothing is.
  const paid = sum(agreed, minus(least(agreed, serviceOf(trip)?.amount ?? '0')));
  const climbed = stairsFor(trip.order, observed.floor, observed.required_stair_trips);
  return { paid_stair_fee: isMore(paid, climbed) ? paid : climbed, ground_level_stair_fee: paid, delivery_service_unchanged: delivery_service_amount, currency };
}

/** Whether the courier waits for a decision. Without one in time, they give the goods away below. */
export const isAsking = ({ access }: Trip): boolean => access !== undefined && !access.choice && Date.now() < access.deadline;

export function decideAccess(trip: Trip, id: unknown, choice: unknown): void {
  const { access } = trip;
  // A replaced observation has another id, so an answer to the old one is refused.
  if (access?.id !== id || !isAsking(trip)) return refuse(409, 'delivery_state_changed');
  if (choice !== 'GROUND_LEVEL' && choice !== 'PAID_STAIRS') return refuse(422, 'body_invalid');
  const { order } = trip;
  const due = serviceOf(trip);
  const components = componentsOf(trip);
  const amounts = stairFees(trip);
  const stair_fee = choice === 'PAID_STAIRS' ? amounts.paid_stair_fee! : amounts.ground_level_stair_fee!;
  // Can be below zero: with 30 agreed and 10 paid, GROUND_LEVEL gives 10 − 30 = −20, which lowers
  // the open due.
  const more = sum(stair_fee, minus(components.stair_fee ?? '0'));
  Object.assign(access!, { choice, amounts });
  // Without an open due the agreed fee counts as paid in full, so `more` is zero or above, and
  // only a rise needs a new due.
  if (due) trip.dues = trip.dues.map(each => (each === due ? { ...due, amount: sum(due.amount, more), revision: due.revision + 1 } : each));
  else if (isMore(more, '0')) trip.dues = [...trip.dues, { id: access!.id, kind: 'SERVICE', amount: more, revision: 1, state: 'AWAITING_TRANSFER' }];
  const quote = { ...order.data.service_agreement!.quote, components: { ...components, stair_fee, total_buyer_exposure: sum(components.total_buyer_exposure!, more) } };
  order.data = { ...order.data, service_agreement: { ...order.data.service_agreement, quote } };
}

export function shownAccess(trip: Trip): AccessChange | null {
  const { access } = trip;
  if (!access) return null;
  return {
    id: access.id,
    observed_access: access.observed,
    amounts: stairFees(trip),
    payer_decision_deadline: new Date(access.deadline).toISOString(),
    work_state: access.choice ? 'ACCEPTED' : 'AWAITING',
    payer_choice: access.choice,
  };
}
