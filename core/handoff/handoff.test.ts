// @vitest-environment node
import { expect, test } from 'vitest';
import type { SellerPickup, ShownCode } from '../../src/runtime/records/handoff';
import type { Order } from '../../src/runtime/records/orders';
import type { SellerPortion } from '../../src/runtime/records/portions';
import type { DutyCase, PaymentCase, PaymentHandles } from '../../src/runtime/records/recovery';
import type { RunnerTask } from '../../src/runtime/records/runners';
import type { Of } from '../../src/base/schema';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { order as orderGoods, prepareOrder } from '../orders/prepare';
import { sendRunners } from '../runners/prepare';
import { service } from '../testing';
import { giveOut } from './prepare';

const core = service({ faults: true });
const { greens } = demoBusinesses;
const happens = (habit: string) => core.call('POST', '/habits', { habit });
const codeOf = async ({ full_name }: { full_name: string }) => (await core.call('GET', '/habits/codes')).data[full_name];

test('only who was recognised and shows the right code gets the goods, once the money is there', async () => {
  const owner = await core.person('owner');
  const portion = demoId(`portion ${demoPoints.greensBack.id} 14`);
  const task = demoId(`collection ${portion}`);
  await prepareOrder(owner, greens.id, portion);
  await happens('buyerSendsRunner');
  await happens('runnerComes');

  const path = `/protocol/seller-pickups/${portion}/KARVO/${task}`;
  const about = `business_id=${greens.id}`;
  const view = async () => (await owner.read(`${path}?${about}`)).data as unknown as SellerPickup;
  async function act(action: string, facts: object = {}, seen?: SellerPickup) {
    const { release_revision, binding_key } = seen ?? (await view());
    const done = await owner.write('POST', path, { business_id: greens.id, action, release_revision, binding_key, reason: 'Demo', ...facts });
    return done.data['detail'] ?? done.data['accepted'];
  }
  const verify = async (code: unknown) => act('VERIFY', { code, challenge_id: (await view()).challenge?.challenge_id });
  const handOver = async () => {
    const { package_id, revision } = (await view()).packages[0]!;
    const body = { business_id: greens.id, package_id, expected_revision: revision, assignment_generation: 1 };
    return (await owner.write('POST', `/karvo/tasks/${task}/sourcing/hand-over`, body)).status;
  };

  const before = await view();
  expect(await act('VERIFY', { code: '000000' })).toBe('CURRENT_RELEASING_PERSON_REQUIRED');
  await act('CLAIM');
  expect(await act('CLAIM', {}, before)).toBe('PICKUP_RELEASE_REVISION_STALE');
  expect(await act('CLAIM', { binding_key: 'another order' })).toBe('PICKUP_PACKAGE_BINDING_STALE');
  for (let step = 0; step < 2; step += 1) await happens('runnerGoesOn');
  const stranger = await codeOf(demoPeople.runner);
  expect((await (await core.person('packer')).read(path)).status).toBe(404);
  await act('VISUAL_ATTEST', { person_seen: true });
  expect(await act('WRONG_PERSON', { reason: 'Somebody else' })).toBeUndefined();
  expect(await verify(stranger)).toBe('VISUAL_ATTESTATION_REQUIRED');
  await act('VISUAL_ATTEST', { person_seen: true });
  expect(await verify(stranger)).toBe(false);
  for (let step = 0; step < 2; step += 1) await happens('runnerGoesOn');
  expect([await handOver(), await verify(await codeOf(demoPeople.runner)), await handOver()]).toEqual([409, true, 409]);

  expect(await act('MONEY_CLAIM', { amount: '50', currency: 'TJS' })).toBe('PAYMENT_DECLARATION_REQUIRED');
  await happens('runnerGoesOn');
  expect(await act('MONEY_CLAIM', { amount: '5', currency: 'TJS' })).toBe('received_amount_mismatch');
  await act('MONEY_CLAIM', { amount: '50', currency: 'TJS' });
  await happens('runnerGoesOn');
  expect((await view()).money).toMatchObject({ ready: false, challenge: { state: 'AWAITING' } });
  const shown = (await owner.read(`${path}/show?${about}&purpose=MONEY_RECEIPT`)).data as unknown as Of<typeof ShownCode>;
  expect(shown.showing_party_secret.code).toBe(await codeOf(demoPeople.owner));
  await happens('runnerGoesOn');
  // Somebody has paid for the goods by now.
  const buyer = await core.person('buyer');
  const ordered = `/orders/${demoId(`order ${demoPoints.greensBack.id} 14`)}`;
  const { current_revision: order_revision } = (await buyer.read(ordered)).data;
  const cancelled = await buyer.write('POST', `${ordered}/goods-recovery/cancellations/request`, { order_revision, reason: 'Demo' });
  expect(cancelled.data).toEqual({ detail: 'ORDER_ON_ITS_WAY' });
  expect([(await view()).money?.ready, await handOver(), await handOver()]).toEqual([true, 200, 409]);
  await happens('runnerGoesOn');
  expect((await view()).packages).toMatchObject([{ state: 'ACCEPTED' }]);
});

test('a buyer who comes to the stall pays there, takes the goods, and the order is at its end', async () => {
  const [owner, zarina] = [await core.person('owner'), await core.person('buyer')];
  const pickup = { settlement_family: 'C', receipt_method: 'BUYER_PICKUP' };
  const { id, portions: [portion] } = await orderGoods(zarina, [{ goods: 'dill' }], pickup);
  const ordered = async () => (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  expect((await ordered()).buyer_pickup).toMatchObject({ state: null, stalls: [] });
  await prepareOrder(owner, greens.id, portion!);
  const { buyer_pickup: ready } = await ordered();
  expect(ready).toMatchObject({ state: 'READY_FOR_PICKUP', stalls: [{ portion_id: portion }] });

  const work = ready!.stalls![0]!.work_id;
  expect((await (await core.person('firstTimer')).read(`/protocol/seller-pickups/${portion}/BUYER/${work}`)).status).toBe(404);
  await giveOut(owner, zarina, { business: greens.id, portion: portion!, role: 'BUYER', work });
  expect((await ordered()).buyer_pickup).toMatchObject({ all_groups_received: true });
});

test('no goods leave for an order that its buyer has cancelled, and its seller ends the work on it', async () => {
  const [owner, nigora] = [await core.person('owner'), await core.person('helper')];
  const { id, portions: [portion = ''] } = await orderGoods(nigora, [{ goods: 'dill' }], { settlement_family: 'C', receipt_method: 'BUYER_PICKUP' });
  await prepareOrder(owner, greens.id, portion);
  const { current_revision: order_revision, buyer_pickup } = (await nigora.read(`/orders/${id}`)).data as unknown as Order;
  await nigora.write('POST', `/orders/${id}/goods-recovery/cancellations/request`, { order_revision, reason: 'Demo' });

  const { work_id } = buyer_pickup!.stalls![0]!;
  const { packages, ...view } = (await owner.read(`/protocol/seller-pickups/${portion}/BUYER/${work_id}?business_id=${greens.id}`)).data as unknown as SellerPickup;
  expect(view).toMatchObject({ blockers: ['READY_GOODS_PROTECTIVE_HOLD'], can_claim_release: false, money: { payment_allowed: false } });
  const { package_id, revision: expected_revision } = packages[0]!;
  const given = { business_id: greens.id, package_id, expected_revision, assignment_generation: 1 };
  expect((await owner.write('POST', `/karvo/tasks/${work_id}/sourcing/hand-over`, given)).data).toEqual({ detail: 'READY_GOODS_PROTECTIVE_HOLD' });
  await happens('ownerSells');
  expect((await nigora.read(`/orders/${id}`)).data).toMatchObject({ status: 'CANCELLED' });
});

/** A buyer stands at the stall, and their code has been read. */
async function atStall() {
  const [owner, zarina] = [await core.person('owner'), await core.person('buyer')];
  const { id, portions: [portion = ''] } = await orderGoods(zarina, [{ goods: 'dill' }], { settlement_family: 'C', receipt_method: 'BUYER_PICKUP' });
  await prepareOrder(owner, greens.id, portion);
  const ordered = async () => (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  const { work_id } = (await ordered()).buyer_pickup!.stalls![0]!;
  for (const habit of ['ownerSells', 'ownerSells', 'buyerFetches', 'buyerFetches', 'ownerSells']) await core.call('POST', '/habits', { habit, about: portion });
  const view = async (role = 'BUYER', work = work_id) =>
    (await owner.read(`/protocol/seller-pickups/${portion}/${role}/${work}?business_id=${greens.id}`)).data as unknown as SellerPickup;
  return { zarina, id, portion, ordered, view };
}

test('what its buyer has paid for at the stall, no runner buys once more', async () => {
  const { zarina, id, portion, ordered, view } = await atStall();
  await core.call('POST', '/habits', { habit: 'buyerFetches', about: portion });
  expect((await view()).money!.attempt_id).toBeDefined();
  await sendRunners(zarina, id);
  expect((await ordered()).karvo_groups).toEqual([]);
});

test('a runner who comes in place of a buyer shows a code of their own', async () => {
  const { zarina, id, ordered, view } = await atStall();
  expect((await view()).authorization).toEqual({ state: 'AUTHORIZED' });
  await sendRunners(zarina, id);
  await happens('runnerComes');
  const [task] = (await ordered()).karvo_groups! as readonly RunnerTask[];
  expect(await view('KARVO', task!.id)).toMatchObject({ authorization: null, visually_confirmed_by: [] });
});

test('who only handles payments takes the money, and lets no goods go', async () => {
  const [owner, cashier] = [await core.person('owner'), await core.person('cashier')];
  const business = `/businesses/${greens.id}`;
  const members = (await owner.read(`${business}/members`)).data['items'] as { id: string; user_id: string; current_revision: number }[];
  const { id, current_revision } = members.find(({ user_id }) => user_id === demoPeople.cashier.id)!;
  const grant = { permissions: ['business_view', 'payments_manage'], expected_revision: current_revision, reason: 'Demo' };
  const invited = await owner.write('PUT', `${business}/members/${id}`, grant);
  await cashier.write('POST', `/memberships/${id}/accept`, { reason: 'Demo', expected_revision: invited.data['current_revision'] });

  const portion = demoId(`portion ${demoPoints.greensFront.id} 80`);
  await happens('courierComes');
  const seen = (await cashier.read(`${business}/portions/${portion}/fulfillment`)).data as unknown as SellerPortion;
  expect(seen.cashier_only).toBe(true);
  const path = `/protocol/seller-pickups/${portion}/COURIER/${seen.assignment_reference!.id}`;
  const { binding_key, ...view } = (await cashier.read(`${path}?business_id=${greens.id}`)).data as unknown as SellerPickup;
  expect(view).toMatchObject({ can_claim_release: false, can_confirm_money: true });
  const claim = { business_id: greens.id, action: 'CLAIM', release_revision: null, binding_key };
  expect([(await cashier.write('POST', path, claim)).status, (await owner.write('POST', path, claim)).status]).toEqual([403, 200]);
});

const order = demoId(`order ${demoPoints.spices.id} 21`);

test('what one side claims about money, the other has to confirm', async () => {
  const seller = await core.person('seller');
  const cases = async () => {
    const { items } = (await seller.read('/payment-recovery/own?offset=0')).data as unknown as Of<typeof PaymentHandles>;
    const read = async (id: string) => (await seller.read(`/orders/${order}/payment-recovery/${id}`)).data as unknown as PaymentCase;
    return { source: items.find(({ source }) => source)?.source, known: await Promise.all(items.flatMap(({ case_id: id }) => (id ? [read(id)] : []))) };
  };
  const act = async ({ id, revision }: PaymentCase, action: string, facts: object) => {
    const kind = action === 'confirm-receipt' ? 'pre-sent' : 'returns';
    const body = { expected_revision: revision, reason: 'Demo', ...facts };
    return (await seller.write('POST', `/orders/${order}/payment-recovery/${kind}/${id}/${action}`, body)).data;
  };
  const { source, known } = await cases();
  const [owed] = known as [PaymentCase];
  expect(await act(owed, 'claim', { amount: '20', currency: 'TJS', claim_id: '1' })).toEqual({ detail: 'RETURN_AMOUNT_OUTSIDE_CASE' });
  await act(owed, 'claim', { amount: '12.50', currency: 'TJS', claim_id: '1' });
  await seller.write('POST', `/orders/${order}/payment-recovery/pre-sent`, { ...source, order_revision: 1, reason: 'Demo' });
  await happens('buyerSettles');

  const [returned, due, unclear] = (await cases()).known as [PaymentCase, PaymentCase, PaymentCase];
  expect(returned.state).toBe('SETTLED_RETURNED');
  const claim = due.data!.claims![0]!;
  expect(await act(due, 'confirm', { claim_id: claim.id, amount: claim.amount })).toMatchObject({ state: 'SETTLED_RETURNED' });
  expect(await act(unclear, 'confirm-receipt', {})).toMatchObject({ state: 'PARTICIPANT_RECEIPT_RECONCILED' });
});

test('goods on hold don’t leave, and whoever brings goods back is free once they were inspected', async () => {
  const seller = await core.person('seller');
  const goods = async () => (await seller.read(`/orders/${order}/goods-recovery`)).data;
  expect(await goods()).toMatchObject({ source_refusals: [{}], ready_targets: [] });
  expect((await (await core.person('packer')).read(`/orders/${order}/goods-recovery`)).status).toBe(404);
  const inRussian = { authorization: `Bearer ${seller.token}`, 'accept-language': 'ru' };
  const { data } = await core.call('GET', `/api/tolvar/orders/${order}/goods-recovery`, undefined, inRussian);
  expect(data).toMatchObject({ source_refusals: [{ product_name: 'Миндаль' }], cases: [{}, {}, { data: { proposed_terms: { product_name: 'Зира' } } }] });
  await happens('buyerDecides');
  expect(await goods()).toMatchObject({ source_refusals: [], cases: [{}, {}, { state: 'SUCCESSOR_WORK_ACCEPTED' }, { state: 'SOURCE_REWORK_COMPLETED' }] });

  const { items } = (await seller.read('/physical-recovery/own')).data as { items: { case_id: string; assignment_id: string; party: string }[] };
  const { case_id, assignment_id } = items.find(({ party }) => party === 'RECEIVER')!;
  const view = async () => (await seller.read(`/assignments/${assignment_id}/last-mile-recovery/${case_id}`)).data as unknown as DutyCase;
  for (let step = 0; step < 4; step += 1) await happens('courierReturns');
  expect(Object.keys((await view()).data!.handover!)).toHaveLength(2);
});
