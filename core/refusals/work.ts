/*
 * Shows extra work to the buyer of an order and takes it through the haggling over its amount.
 * `goOn` looks a word up in `steps`, checks who speaks and which state the work is in, changes the
 * work in place and raises its revision. An accepted amount still needs the consent of whoever
 * pays, and `shownWork` reads from the same fields whether that can be given now.
 */
import type { ExtraWork } from '../../src/runtime/records/refusals';
import { paidIn, sum } from '../books/money';
import type { Trip } from '../delivery/trips';
import type { Operation } from '../operation';
import { named, refuse } from '../router';
import { type Case, isAgreed, type Work } from './cases';

type Task = NonNullable<ExtraWork['data']['task']>;

/** Extra work as its buyer reads it, with what its payer can do about it. */
export function shownWork({ work }: Case, { order: { data }, left }: Trip, task: Task): ExtraWork | null {
  if (!work) return null;
  const { state, revision, amount, counters, line } = work;
  const { currency_code: currency, name: title } = line.snapshot;
  const maximum = line.quantity.maximum_goods_exposure!;
  const isDue = state === 'ACCEPTED' && !isAgreed(work) && !left;
  const isOther = data.payer_kind === 'RECIPIENT';
  return {
    state,
    revision,
    data: { amount, currency, counter_generation: counters, task },
    financial_obligation: {
      replacement_goods: { title, maximum_goods_exposure: maximum, currency },
      maximum_incremental_amount: sum(maximum, amount),
      currency,
    },
    payer_consent_current: work.agreed === amount,
    can_payer_consent: isDue && !isOther,
    can_invite_recipient_payer: isDue && isOther,
  };
}

export type Party = 'buyer' | 'payer' | 'courier';
type Step = { readonly by: Party; readonly from: Work['state']; act(work: Work, request: Operation): void };

/** How a courier and whoever pays come to an amount. */
const steps: Readonly<Record<string, Step>> = {
  accept: { by: 'courier', from: 'PROPOSED', act: work => void (work.state = 'ACCEPTED') },
  decline: { by: 'courier', from: 'PROPOSED', act: work => void (work.state = 'COURIER_DECLINED') },
  counter: {
    by: 'courier',
    from: 'PROPOSED',
    // `paidIn` reads the amount before anything is assigned, so if it throws, the work keeps its
    // state, amount and count.
    act: (work, { body }) => void Object.assign(work, { state: 'COUNTERED', amount: paidIn(body['amount']), counters: work.counters + 1 }),
  },
  'accept-counter': { by: 'buyer', from: 'COUNTERED', act: work => void (work.state = 'ACCEPTED') },
  'payer-consent': {
    by: 'payer',
    from: 'ACCEPTED',
    // Only a literal true counts. What is stored is the amount itself, so `shownWork` can tell
    // whether the consent still fits.
    act: (work, { body }) => void (body['consent'] === true ? (work.agreed = work.amount) : refuse(422, 'body_invalid')),
  },
};

/** Somebody says something to extra work. */
export function goOn(request: Operation, work: Work, word: string, who: readonly Party[]): void {
  // `refuse` throws, so a word that fails one of these checks, or is refused in `act`, leaves the
  // revision as it was.
  const step = named(steps, word) ?? refuse(404, 'extra_work_action_unknown');
  if (!who.includes(step.by)) refuse(403, 'extra_work_action_denied');
  if (step.from !== work.state) refuse(409, 'extra_work_state_changed');
  step.act(work, request);
  work.revision += 1;
}
