// @vitest-environment node
import { expect, test } from 'vitest';
import type { AssignmentDelivery } from '../../src/runtime/records/delivery';
import type { Order } from '../../src/runtime/records/orders';
import { demoBusinesses, demoPeople } from '../demo';
import { giveOut } from '../handoff/prepare';
import { order as orderGoods, prepareOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { service } from '../testing';

const core = service({ faults: true });
const happens = (habit: string) => core.call('POST', '/habits', { habit });

// The family 'B' order leaves money due at the door, so a receipt code can be had only after the
// courier has arrived and both the goods and their work are paid and confirmed. The steps run in
// that order, and each expectation depends on the state the steps before it left behind.
test('goods are received at the door by the code of their recipient, once', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const business = demoBusinesses.greens.id;
  const wanted = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id, portions: [portion = ''] } = await orderGoods(buyer, [{ goods: 'dill' }], wanted);
  await prepareOrder(owner, business, portion);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  // Read only after the courier has taken the order on, because the assignment doesn't exist
  // before that. The same context_generation then serves each request for a code below.
  const { assignment_reference: assignment, context_generation } = await order();
  const work = assignment!.id;
  await giveOut(owner, courier, { business, portion, role: 'COURIER', work });

  const receipt = `/protocol/assignments/${work}/final`;
  const ask = async (person = buyer) => (await person.write('POST', receipt, { context_generation, reason: 'Here' })).status;
  // Challenge and revision are read anew on each call, so a second attempt is bound to the
  // delivery as the first one left it. The result is the accepted flag where the answer has one,
  // otherwise the status: a wrong code gives false, a refused request gives 409.
  const verify = async (code: unknown) => {
    const { challenge } = (await courier.read(receipt)).data as { challenge?: { challenge_id: string } };
    const { revision: expected_revision, ...bound } = (await courier.read(`/assignments/${work}/delivery`)).data as unknown as AssignmentDelivery;
    const said = { ...bound, expected_revision, code, challenge_id: challenge?.challenge_id };
    const { status, data } = await courier.write('POST', `/assignments/${work}/delivery/actions/verify-receipt`, said);
    return data['accepted'] ?? status;
  };
  // No code before arrival: placeOf can't be HANDOFF_PENDING yet, so the request is refused.
  expect(await ask()).toBe(409);
  for (const habit of ['courierBrings', 'courierArrives']) await happens(habit);
  // The goods, and then the courier's work.
  for (const habit of ['buyerPaysCourier', 'courierBrings', 'buyerPaysCourier', 'courierBrings']) await happens(habit);
  // The calls run in the order of the list. The courier is refused for their role, the buyer then
  // makes the code, and the courier is still refused when they try to read it.
  expect([await ask(courier), await ask(), (await courier.read(`${receipt}/show`)).status]).toEqual([403, 200, 403]);
  const code = (await core.call('GET', '/habits/codes')).data[demoPeople.buyer.full_name];
  // The wrong code comes first to show that a failed attempt doesn't use up the challenge; the
  // right code works after it, but not twice.
  expect([await verify('none'), await verify(code), await verify(code)]).toEqual([false, true, 409]);
  expect((await order()).delivery_summary?.physical_delivery_state).toBe('DELIVERED');
});
