// @vitest-environment node
import { expect, test } from 'vitest';
import { fulfillmentBinding, reason } from '../../src/runtime/bindings';
import type { OrderExpense } from '../../src/runtime/records/expenses';
import type { Order } from '../../src/runtime/records/orders';
import type { ParticipantPayments, SellerPortion } from '../../src/runtime/records/portions';
import type { GoodsRecovery, PaymentCase } from '../../src/runtime/records/recovery';
import { demoBusinesses, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { order as placeOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { sendRunners } from '../runners/prepare';
import { service } from '../testing';

/**
 * The tests share this core, so each places an order of its own and follows it by its id.
 */
const core = service({ faults: true });
const { id: business_id } = demoBusinesses.greens;

/** A courier is known and the seller has begun when the buyer pays, whoever is paid, and cancels the order. */
async function cancelled(settlement_family: string, habit?: string) {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const wanted = { settlement_family, receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  // Three bunches at 3.50 make the 10.50 that the tests below look for.
  const { id, portions: [portion_id = ''] } = await placeOrder(buyer, [{ goods: 'dill', quantity: '3' }], wanted);
  // Functions and not values: the order and its expense change with each step, and a test has to
  // read them anew.
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  const expense = async () => (await buyer.read(`/orders/${id}/expenses`)).data as unknown as OrderExpense;
  const happens = (name: string) => core.call('POST', '/habits', { habit: name });
  // The courier has to be there before the order is read below, which takes `assignment_reference`
  // for granted.
  for (const name of ['buyerArranges', 'courierHurries']) await happens(name);
  const path = `/businesses/${business_id}/portions/${portion_id}/fulfillment`;
  // The seller accepts exactly the portion just read; the binding is made from that reading.
  await owner.write('POST', `${path}/accept`, { ...fulfillmentBinding((await owner.read(path)).data as unknown as SellerPortion), can_fulfill: true });

  // Read after the seller has accepted, since the generation, the revision and the assignment go
  // along with the requests that follow.
  const { context_generation, current_revision: order_revision, assignment_reference } = await order();
  const { id: assignment, generation: assignment_generation } = assignment_reference!;
  const payments = `/assignments/${assignment}/participant-payments`;
  const { a1_terms } = (await buyer.read(payments)).data as unknown as ParticipantPayments;
  // Not each settlement family has such terms. Where there are some, the buyer agrees to them
  // before any money moves.
  if (a1_terms) await buyer.write('POST', `${payments}/a1-consent`, { reason, assignment_generation, ...a1_terms });
  // Money goes now, before the cancellation is asked for. Without a habit the order is cancelled
  // with no payment made here.
  if (habit) await happens(habit);
  const recovery = `/orders/${id}/goods-recovery/cancellations`;
  const { case_id, revision } = (await buyer.write('POST', `${recovery}/request`, { reason, context_generation, order_revision })).data;
  // The seller stops work on the case just opened, and names the revision that the request gave
  // back.
  await owner.write('POST', `${recovery}/${case_id}/portions/${portion_id}/cease`, { reason, expected_revision: revision });
  return { buyer, owner, id, order, expense, payments, about: { business_id, portion_id }, assignment_generation };
}

test('money that was sent to the seller of a cancelled order stays in sight until it is back', async () => {
  const { buyer, owner, id, order, expense, payments, about, assignment_generation } = await cancelled('C', 'buyerPays');
  // Nothing remains for the buyer to send, yet all 10.50 still waits for the seller's word,
  // cancelled or not.
  const workspace = { awaiting_seller_confirmation: '10.50', remaining: '0.00', cards: [{ state: 'BUYER_REPORTED_SENT' }] };
  expect(await order()).toMatchObject({ status: 'CANCELLED', payment_workspace: workspace });
  // The goods cost nothing any more, so the whole amount is to come back.
  expect((await expense()).credit_pending).toBe('10.50');

  // The seller has got it after all, and gives it back.
  const { attempts } = (await owner.read(`${payments}?${new URLSearchParams(about)}`)).data as unknown as ParticipantPayments;
  // The seller confirms this very attempt: its plan, revision and amount are sent back as they
  // were read.
  const { attempt_id, revision: expected_revision, data } = attempts![0]!.attempt;
  const received = { ...about, attempt_id, plan_id: data.plan_id, assignment_generation, expected_revision, received_amount: data.amount };
  expect((await owner.write('POST', `${payments}/confirm`, received)).status).toBe(200);
  // Read after the receipt is confirmed, when the card names the case by which the money is
  // returned.
  const returned = (await order()).payment_workspace!.cards![0]!.recovery_case_id;
  const look = async () => (await owner.read(`/orders/${id}/payment-recovery/${returned}`)).data as unknown as PaymentCase;
  // One return takes two steps, the seller's claim and the buyer's confirmation. The amount serves
  // as the claim's id, too, so two returns in this test have to differ in amount.
  const giveBack = async (amount: string) => {
    for (const [who, action] of [[owner, 'claim'], [buyer, 'confirm']] as const) {
      // The case is read again for each step, because the step before has changed its revision.
      const facts = { claim_id: amount, amount, currency: 'TJS', reason, expected_revision: (await look()).revision };
      await who.write('POST', `/orders/${id}/payment-recovery/returns/${returned}/${action}`, facts);
    }
  };
  const cancellation = async () => ((await buyer.read(`/orders/${id}/goods-recovery`)).data as GoodsRecovery).cases![0]!.state;
  // A part is returned: 10.50 - 4.00 leaves 6.50 pending, and the cancellation waits for the rest.
  await giveBack('4.00');
  expect([(await expense()).credit_pending, await cancellation()]).toEqual(['6.50', 'CANCELLED_WITH_FINANCIAL_RECONCILIATION']);
  // The rest brings it to 0.00. Now the cancellation is resolved and the order has no payments
  // left to show.
  await giveBack('6.50');
  expect(await cancellation()).toBe('CANCELLED_RESOLVED');
  expect([(await look()).state, (await expense()).credit_pending, (await order()).payment_workspace]).toEqual(['SETTLED_RETURNED', '0.00', undefined]);
});

test('so does money of which both learn only after that that it went', async () => {
  // No habit here: nobody has reported a payment when the order is cancelled.
  const { buyer, owner, id, order, about } = await cancelled('C');
  const { current_revision: order_revision } = await order();
  const path = `/orders/${id}/payment-recovery/pre-sent`;
  // The buyer names a transfer that the core hasn't been told of, with an id made from the
  // portion.
  const { data } = await buyer.write('POST', path, { attempt_id: demoId(`transfer ${about.portion_id}`), attempt_revision: 1, order_revision, reason });
  const say = (who: typeof buyer, action: string, expected_revision: number) => who.write('POST', `${path}/${data['id']}/${action}`, { expected_revision, reason });
  // The buyer's statement expects revision 1 and the seller's receipt 2, so their order can't be
  // swapped.
  await say(buyer, 'transfer-statement', 1);
  await say(owner, 'confirm-receipt', 2);
  // Any id will do. That there is one shows that the money can be returned like in the test above.
  expect((await order()).payment_workspace!.cards).toMatchObject([{ recovery_case_id: expect.any(String) }]);
});

test('what a courier got beforehand for a cancelled order isn’t spent', async () => {
  const { expense } = await cancelled('A', 'buyerPaysCourier');
  // The payment stays in the list and is owed back in full, while nothing is left to pay:
  // `credit_pending` and `not_yet_paid` are separate sums.
  expect(await expense()).toMatchObject({ credit_pending: '10.50', not_yet_paid: '0.00', payments: [{ beneficiary: 'COURIER', amount: '10.50' }] });
});

// In both cases the seller gets 14.00 directly; the amounts here are what goes to the one who
// brings or collects the rest.
test.each([
  ['courier', { receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) }, [{ amount: '16.00' }, { amount: '12.50' }]],
  ['runner', { receipt_method: 'BUYER_PICKUP' }, [{ amount: '26.00' }]],
])('whoever pays a seller directly owes the %s their work and the other goods', async (who, way, owed) => {
  const buyer = await core.person('buyer');
  // Only the point that sells the dill is paid directly, 4 * 3.50 = 14.00. The flatbread comes
  // from another point and is paid for through the courier or the runner.
  const { id } = await placeOrder(buyer, [{ goods: 'dill', quantity: '4' }, { goods: 'flatbread', point: 'bakery', quantity: '4' }], { settlement_family: 'B', direct_payment_point_ids: [demoPoints.greensFront.id], ...way });
  if (who === 'runner') await sendRunners(buyer, id);
  const everybody = ['buyerArranges', 'ownerSells', 'buyerPays', 'courierComes', 'runnerComes', 'courierGoesOn', 'runnerGoesOn', 'courierBrings', 'runnerMeets', 'buyerMeets'];
  // One habit often waits for what another does, so all take turns for several rounds until the
  // order is through.
  for (let round = 0; round < 12; round += 1) for (const habit of everybody) await core.call('POST', '/habits', { habit });
  const { payments } = (await buyer.read(`/orders/${id}/expenses`)).data as unknown as OrderExpense;
  // Arrays have to match in length, too: one payment more than these would fail the test.
  expect(payments).toMatchObject([{ beneficiary: 'SELLER', amount: '14.00', state: 'PARTICIPANT_CONFIRMED_RECEIVED' }, ...owed]);
  // The workspace counts what is paid to the seller directly, without the flatbread.
  expect((await buyer.read(`/orders/${id}`)).data['payment_workspace']).toMatchObject({ goods_total: '14.00', remaining: '0.00' });
});
