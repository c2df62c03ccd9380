/*
 * Sorts what a buyer gives for an order into money spent, money given for goods that no longer
 * come, and the credit still open. Transfers are parted by whether partsLeft still holds their
 * portion, a courier's dues by whether the order has any lines left. Runner pay and cash at the
 * counter appear only as spent.
 */
import { minus, sum } from '../books/money';
import { costOf, type Due, tripOf } from '../delivery/trips';
import { paidAtCounter } from '../handoff/meeting';
import { returnedOf } from '../handoff/payments';
import { paidToRunner } from '../meetings/buyerPickup';
import { collections } from '../orders/collection';
import type { Order, Portion } from '../orders/order';
import { portionsOf } from '../orders/portions';
import { linesLeft, partsLeft } from '../refusals/cases';
import type { Task } from '../runners/tasks';
import { isMore, least } from '../stock/amounts';
import type { Reach } from '../world';

/** What a transfer is to its buyer, by what the two have said of it. */
const states: Readonly<Record<string, string>> = {
  AWAITING_TRANSFER: 'NOT_YET_PAID',
  PAYER_REPORTED_SENT: 'AWAITING_PARTICIPANT_CONFIRMATION',
  RECIPIENT_CONFIRMED_RECEIVED: 'PARTICIPANT_CONFIRMED_RECEIVED',
  PROBLEM_REPORTED: 'PROBLEM_REPORTED',
};

type Given = { readonly id: string; readonly amount: string; readonly state: string };
const to = (beneficiary: string, given: readonly Given[]) =>
  given.map(({ id: attempt_id, amount, state }) => ({ attempt_id, beneficiary, amount, state: states[state]! }));

/** What the buyer of an order gives to whom. What they gave for goods that don't come isn't spent, nor is it back yet. */
export function paymentsOf({ the }: Reach, order: Order, runners: readonly Task[]) {
  const portions = partsLeft({ the }, order);
  // This compares by identity: partsLeft has to give the same objects as portionsOf, or a portion
  // would count on both sides.
  const others = portionsOf({ the }, order.id).filter(portion => !portions.includes(portion));
  const transfersFor = (parts: readonly Portion[]) => parts.flatMap(portion => the(collections).of(portion)?.transfers ?? []);
  const dues = tripOf({ the }, order)?.dues ?? [];
  const hasGoods = linesLeft({ the }, order).length > 0;
  // Of what a courier gets beforehand, only what the goods cost is spent.
  const cost = costOf({ the }, order);
  const spentOf = ({ kind, amount }: Due) => (kind === 'PREFUND' ? least(amount, cost) : amount);

  const spent = [
    ...to('SELLER', transfersFor(portions)),
    ...to('KARVO', runners.flatMap(task => paidToRunner(the, task) ?? [])),
    ...to('SELLER', portions.flatMap(portion => paidAtCounter(the, portion) ?? [])),
    ...to('COURIER', hasGoods ? dues.map(due => ({ ...due, amount: spentOf(due) })) : []),
  ];
  // A prefund of 500.00 for goods that cost 420.00 has 420.00 used; with 30.00 already returned,
  // 50.00 stays as credit. A transfer still awaited gives none, since no money has left the buyer.
  const creditOf = ({ id, amount, state }: Given, used = '0') =>
    state === 'AWAITING_TRANSFER' ? '0' : sum(amount, minus(used), minus(returnedOf(the, id)));
  const isLeft = (given: Given) => isMore(creditOf(given), '0');
  // An entry keeps its whole amount here even when part of it has come back; only the credit is
  // net.
  const unspent = [
    ...to('SELLER', transfersFor(others).filter(isLeft)),
    ...to('COURIER', hasGoods ? [] : dues.filter(isLeft)),
  ];
  const credits = [...transfersFor(others).map(given => creditOf(given)), ...dues.map(due => creditOf(due, hasGoods ? spentOf(due) : '0'))];
  return { spent, unspent, credit: sum('0.00', ...credits) };
}
