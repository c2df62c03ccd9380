import type { ParticipantPayments } from '../../src/runtime/records/portions';
import { caseAbout, giveBack } from '../handoff/payments';
import { current, type Operation, post, read } from '../operation';
import { shownOrder } from '../orders/buyers';
import { type Collection, collections, payments, planOf, sellersCollection, type Transfer } from '../orders/collection';
import type { Order } from '../orders/order';
import { isOver, orderIn, portionsOf, told, toldOf } from '../orders/portions';
import type { Asker } from '../own';
import { named, refuse } from '../router';
import { isMore } from '../stock/amounts';
import { askBeforehand, limitOf, type Trip, tripOf } from './trips';

type Observation = { readonly from: readonly string[]; readonly to: string; readonly by: 'payer' | 'recipient' };

/** What the two say of money that one sends to the other. */
const observations: Readonly<Record<string, Observation>> = {
  sent: { from: ['AWAITING_TRANSFER'], to: 'PAYER_REPORTED_SENT', by: 'payer' },
  problem: { from: ['PAYER_REPORTED_SENT'], to: 'PROBLEM_REPORTED', by: 'payer' },
  confirm: { from: ['PAYER_REPORTED_SENT', 'PROBLEM_REPORTED'], to: 'RECIPIENT_CONFIRMED_RECEIVED', by: 'recipient' },
};

/** Notes what somebody says of money, once, and of the state that they have seen. */
export function observe(transfer: Transfer | undefined, action: string, seen: unknown): void {
  if (!transfer) return refuse(404, 'payment_attempt_unknown');
  const { from, to } = observations[action]!;
  current(seen, transfer.revision);
  if (!from.includes(transfer.state)) refuse(409, 'payment_attempt_state_changed');
  Object.assign(transfer, { state: to, revision: transfer.revision + 1 });
}

/** Everybody who works on an order hears that it has moved on, and so does its buyer. */
export function toldAll(request: Asker, order: Order): void {
  toldOf(request, order, request.actor.id);
  for (const portion of portionsOf(request, order.id)) told(request, portion, request.actor.id);
}

/** What somebody fetches for the buyer who asks. */
function buyersCollections({ the, actor }: Pick<Operation, 'the' | 'actor'>, work: string): readonly [Collection, ...Collection[]] {
  const [first, ...more] = the(collections).in(work);
  return first?.portion.order.buyer_id === actor.id ? [first, ...more] : refuse(404, 'assignment_unknown');
}

/** About a transfer that is being clarified, whoever pays it says nothing else. */
export function undisputed(the: Operation['the'], attempt: unknown): void {
  if (caseAbout(the, String(attempt))?.isOpen) refuse(409, 'payment_attempt_state_changed');
}

/** Refuses a buyer's word about money that somebody else sends, or about which a case is open. */
function speaksOf({ the, body }: Pick<Operation, 'the' | 'body'>, { data }: Order): void {
  if (data.payer_kind === 'RECIPIENT') refuse(409, 'EXACT_RECIPIENT_PAYER_ACTION_REQUIRED');
  undisputed(the, body['attempt_id']);
}

/** What a courier gets who is paid beforehand: the buyer may agree to that until the goods are on their way. */
function termsOf(reach: Pick<Operation, 'the'>, { order, dues, left }: Trip): ParticipantPayments['a1_terms'] {
  if (order.data.settlement?.family !== 'A') return null;
  const agreed = dues.find(({ kind }) => kind === 'PREFUND')?.amount;
  const amount = agreed ?? (left ? '0' : limitOf(reach, order));
  return isMore(amount, '0') ? { a1_requested_prefund_amount: amount, a1_requested_prefund_currency: order.data.totals!.currency_code! } : null;
}

/** All that a buyer sends to somebody before the goods are at the door. */
function buyersPayments(request: Pick<Operation, 'the' | 'actor'>, work: string): ParticipantPayments {
  const collected = buyersCollections(request, work);
  const [first] = collected;
  const trip = tripOf(request, first.portion.order);
  const beforehand = (trip?.dues ?? []).filter(({ kind }) => kind === 'PREFUND');
  const attempts = beforehand.map(({ id: attempt_id, revision, state, amount }) => ({
    attempt: { attempt_id, revision, state, kind: 'A1_PREFUND', data: { amount, currency: first.portion.currency_code, ...planOf(first), instruction: trip?.instruction } },
  }));
  return { attempts: [...payments(...collected).attempts, ...attempts], a1_terms: trip && termsOf(request, trip) };
}

const path = '/assignments/{assignment}/participant-payments' as const;

/** Money between the people of an order: one record tells all of them. */
export const paying = [
  read(path, request => {
    const { at, query } = request;
    return query['business_id'] ? payments(sellersCollection(request, at.assignment, query)) : buyersPayments(request, at.assignment);
  }),

  post(`${path}/a1-consent`, request => {
    const { at, body } = request;
    const [{ portion, generation }] = buyersCollections(request, at.assignment);
    speaksOf(request, portion.order);
    const trip = tripOf(request, portion.order) ?? refuse(404, 'assignment_unknown');
    const terms = (!trip.dues.length && termsOf(request, trip)) || refuse(409, 'PREFUND_NOT_DUE');
    current(body['assignment_generation'], generation);
    current(body['a1_requested_prefund_amount'], terms.a1_requested_prefund_amount);
    current(body['a1_requested_prefund_currency'], terms.a1_requested_prefund_currency);
    askBeforehand(request, trip);
    toldAll(request, portion.order);
    return buyersPayments(request, at.assignment);
  }),

  post(`${path}/{action}`, request => {
    const { the, at, body } = request;
    const observation = named(observations, at.action) ?? refuse(404, 'payment_action_unknown');
    const isSeller = observation.by === 'recipient';
    const all = isSeller ? [sellersCollection(request, at.assignment, body)] : buyersCollections(request, at.assignment);
    const [first] = all;
    const { order } = first!.portion;
    if (!isSeller) speaksOf(request, order);
    const due = isSeller ? [] : (tripOf({ the }, order)?.dues ?? []);
    const transfer = [...all.flatMap(({ transfers }) => transfers), ...due].find(({ id }) => id === body['attempt_id']) ?? refuse(404, 'payment_attempt_unknown');
    current(body['assignment_generation'], first!.generation);
    current(body['plan_id'], planOf(first!).plan_id);
    if (isSeller && body['received_amount'] !== transfer.amount) return refuse(409, 'received_amount_mismatch');
    observe(transfer, at.action, body['expected_revision']);
    if (isSeller && isOver(first!.portion)) giveBack(the, first!.portion);
    toldAll(request, order);
    return isSeller ? payments(first!) : buyersPayments(request, at.assignment);
  }),

  post('/orders/{order}/payment-workspace/sent', request => {
    const { the, at, body } = request;
    const order = orderIn(request, at.order);
    current(body['context_generation'], order.context_generation);
    current(body['order_revision'], order.current_revision);
    speaksOf(request, order);
    const transfers = portionsOf({ the }, order.id).flatMap(portion => the(collections).of(portion)?.transfers ?? []);
    observe(transfers.find(({ id }) => id === body['attempt_id']), 'sent', body['expected_revision']);
    toldAll(request, order);
    return shownOrder(request, order);
  }),
];
