/*
 * Checks the bodies and the question that a buyer's decisions rest on, using plain records and no
 * server. One order, one refusal and one case are shared by both tests and agree with each other
 * on ids and revisions. Each failing example copies them with a single value changed, so the error
 * can come only from that value.
 */
import { expect, test } from 'vitest';
import type { QuantityPreview } from '../../runtime/records/baskets';
import type { Order } from '../../runtime/records/orders';
import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';
import type { Translate } from '../../ui/words/language';
import { resolutionDecision } from './decision';
import { extraWorkBinding, payerQuestion } from './extraWork';

/**
 * The cast allows an order with just the three fields that the tested functions read.
 */
const order = { id: 'o', current_revision: 4, context_generation: 2 } as Order;
const refusal = { order_id: 'o', order_revision: 4, assignment_id: 'a', assignment_generation: 1 } satisfies RefusalResolution;
/**
 * Repeats the case, the order revision and the assignment of the records around it;
 * extraWorkBinding compares every one of these.
 */
const task = { case_id: 'c', order_revision: 4, assignment_id: 'a', assignment_generation: 1 };
/**
 * Three amounts in three currencies, so that a mix-up between them would show in the question.
 */
const work = {
  state: 'ACCEPTED',
  revision: 3,
  data: { amount: '5.00', currency: 'TJS', counter_generation: 1, task },
  financial_obligation: {
    replacement_goods: { title: 'Plov', maximum_goods_exposure: '90.00', currency: 'UZS' },
    maximum_incremental_amount: '95.00',
    currency: 'USD',
  },
};
const known: ResolutionCase = { case_id: 'c', revision: 7, generation: 1, policy_revision: 1, state: 'OPEN', extra_work: work };

test('a decision says exactly what was agreed to, and nothing of a replacement where there is none', () => {
  const preview = {
    snapshot: { offer_id: 'f', offer_revision: 2, unit_price: '25', currency_code: 'TJS', unit: 'piece' },
    quantity: { requested_quantity: '2', tolerance_percent: null, maximum_goods_exposure: '50.00' },
  } as QuantityPreview;
  // Removing goods returns the shared part of the body alone, without any field of an offer.
  expect(resolutionDecision(order, refusal, known, { way: 'remove' })).not.toHaveProperty('quantity');
  expect(resolutionDecision(order, refusal, known, { way: 'accept-as-is' })).toMatchObject({ expected_revision: 7, order_revision: 4, material_difference: false });
  // The work is a single space here. It is trimmed to nothing and sent as '0', not as a blank.
  expect(resolutionDecision(order, refusal, known, { way: 'replace', preview, work: ' ' })).toMatchObject({
    currency: 'TJS',
    quantity: '2',
    maximum_goods_exposure: '50.00',
    extra_work_amount: '0',
  });
});

test('whoever pays for extra work is asked in the currency of each amount, about an order that stands as it did', () => {
  expect(payerQuestion(work, (key => key) as Translate, 'en').split('\n')).toEqual([
    'tolvar.replacementGoodsMaximum: 90.00 UZS',
    'tolvar.extraWork: 5.00 TJS',
    'tolvar.replacementIncrementalMaximum: 95.00 USD',
    'tolvar.replacementOldPaymentSeparate',
  ]);
  // The maximum is the number 95 instead of a string, which is refused rather than formatted.
  const unclear = { ...work, financial_obligation: { ...work.financial_obligation, maximum_incremental_amount: 95 } };
  expect(() => payerQuestion(unclear, (key => key) as Translate, 'en')).toThrow('TOLVAR_EXACT_REPLACEMENT_PAYER_TERMS_REQUIRED');
  expect(extraWorkBinding(order, refusal, known)).toMatchObject({ expected_revision: 3, counter_generation: 1 });
  // The order has moved on to revision 5 while refusal and task still speak of 4, so nothing is
  // bound.
  expect(() => extraWorkBinding({ ...order, current_revision: 5 }, refusal, known)).toThrow('TOLVAR_EXTRA_WORK_CURRENT_BINDING_REQUIRED');
});
