/*
 * Prepares what is needed to decide about extra work: the binding that goes with a decision, and
 * the question put to whoever pays. Both throw instead of giving a partial result when the case
 * does not match the order or a needed amount is unclear.
 */
import { ensure } from '../../base/failure';
import type { Order } from '../../runtime/records/orders';
import type { RefusalResolution, ReplacementTerms, ResolutionCase } from '../../runtime/records/refusals';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';

type Work = NonNullable<ResolutionCase['extra_work']>;

/** What a decision about extra work rests on, if the case still tells of the order as it is. */
export function extraWorkBinding(order: Order, refusal: RefusalResolution, { case_id, extra_work: work }: ResolutionCase) {
  const task = work?.data.task;
  // Refusal and task must both speak of the order's current revision, and of the same assignment
  // and generation. With the order at 5 and the refusal at 4 this is false.
  const isCurrent =
    refusal.order_id === order.id &&
    refusal.order_revision === order.current_revision &&
    task?.case_id === case_id &&
    task.order_revision === order.current_revision &&
    task.assignment_id === refusal.assignment_id &&
    task.assignment_generation === refusal.assignment_generation;
  ensure(work && isCurrent, 'TOLVAR_EXTRA_WORK_CURRENT_BINDING_REQUIRED');
  return {
    reason: 'DEVICE_APP_EXACT_EXTRA_WORK_DECISION',
    context_generation: order.context_generation,
    order_revision: refusal.order_revision,
    assignment_generation: refusal.assignment_generation,
    expected_revision: work.revision,
    counter_generation: work.data.counter_generation,
  };
}

/**
 * Without an obligation only the goods are known. If there are any, payerQuestion then throws, as
 * no incremental maximum comes with them.
 */
export const termsOf = ({ financial_obligation, data }: Work): ReplacementTerms =>
  financial_obligation ?? { replacement_goods: data.replacement_financial_terms };

/** What somebody is asked before they agree to pay: each amount in its own currency. */
export function payerQuestion(work: Work, t: Translate, language: string): string {
  const amount = (value: string | null | undefined, currency: string | null | undefined) => buyerAmount(value, currency, language);
  const { replacement_goods: goods, maximum_incremental_amount: most, currency } = termsOf(work);
  const fee = amount(work.data.amount, work.data.currency);
  // Work without replacement goods needs no further terms, so the bare fee is the whole question.
  if (!goods) return fee;
  // Checked before any text is built, so nobody is asked to agree while the maximum is missing,
  // null or not a string.
  ensure(typeof most === 'string', 'TOLVAR_EXACT_REPLACEMENT_PAYER_TERMS_REQUIRED');
  return [
    `${t('tolvar.replacementGoodsMaximum')}: ${amount(goods.maximum_goods_exposure, goods.currency)}`,
    `${t('tolvar.extraWork')}: ${fee}`,
    `${t('tolvar.replacementIncrementalMaximum')}: ${amount(most, currency)}`,
    t('tolvar.replacementOldPaymentSeparate'),
  ].join('\n');
}
