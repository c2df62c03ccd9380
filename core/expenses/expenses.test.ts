// @vitest-environment node
import { expect, test } from 'vitest';
import { fulfillmentBinding, reason } from '../../src/runtime/bindings';
import type { OrderExpense } from '../../src/runtime/records/expenses';
import type { Order } from '../../src/runtime/records/orders';
import type { ParticipantPayments, SellerPortion } from '../../src/runtime/records/portions';
import type { PaymentCase } from '../../src/runtime/records/recovery';
import { demoBusinesses } from '../demo';
import { order as placeOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { service } from '../testing';

const core = service({ faults: true });

test('money that was sent for a cancelled order stays in sight until it is back', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const wanted = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id, portions: [portion = ''] } = await placeOrder(buyer, [{ goods: 'dill', quantity: '3' }], wanted);
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  const credit = async () => ((await buyer.read(`/orders/${id}/expenses`)).data as unknown as OrderExpense).credit_pending;
  const happens = (habit: string) => core.call('POST', '/habits', { habit });
  for (const habit of ['buyerArranges', 'courierHurries']) await happens(habit);
  const { id: business_id } = demoBusinesses.greens;
  const path = `/businesses/${business_id}/portions/${portion}/fulfillment`;
  await owner.write('POST', `${path}/accept`, { ...fulfillmentBinding((await owner.read(path)).data as unknown as SellerPortion), can_fulfill: true });
  await happens('buyerPays');
  const { context_generation, current_revision: order_revision, assignment_reference: work } = await order();
  const recovery = `/orders/${id}/goods-recovery/cancellations`;
  const { case_id, revision } = (await buyer.write('POST', `${recovery}/request`, { reason, context_generation, order_revision })).data;
  await owner.write('POST', `${recovery}/${case_id}/portions/${portion}/cease`, { reason, expected_revision: revision });
  expect(await order()).toMatchObject({ status: 'CANCELLED', payment_workspace: { awaiting_seller_confirmation: '10.50', remaining: '0.00', cards: [{ state: 'BUYER_REPORTED_SENT' }] } });
  expect(await credit()).toBe('10.50');

  // The seller has got it after all, and gives it back.
  const payments = `/assignments/${work!.id}/participant-payments`;
  const own = { business_id, portion_id: portion };
  const { attempts } = (await owner.read(`${payments}?${new URLSearchParams(own)}`)).data as unknown as ParticipantPayments;
  const { attempt_id, revision: expected_revision, data } = attempts![0]!.attempt;
  const received = { ...own, attempt_id, plan_id: data.plan_id, assignment_generation: work!.generation, expected_revision, received_amount: data.amount };
  expect((await owner.write('POST', `${payments}/confirm`, received)).status).toBe(200);
  const returned = (await order()).payment_workspace!.cards![0]!.recovery_case_id;
  const look = async () => (await owner.read(`/orders/${id}/payment-recovery/${returned}`)).data as unknown as PaymentCase;
  const claim = { claim_id: 'c', amount: '10.50', currency: 'TJS' };
  for (const [who, action] of [[owner, 'claim'], [buyer, 'confirm']] as const)
    await who.write('POST', `/orders/${id}/payment-recovery/returns/${returned}/${action}`, { ...claim, reason, expected_revision: (await look()).revision });
  expect([(await look()).state, await credit(), (await order()).payment_workspace]).toEqual(['SETTLED_RETURNED', '0.00', undefined]);
});
