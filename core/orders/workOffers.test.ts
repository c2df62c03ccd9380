// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest';
import { demoBusinesses, demoPeople } from '../demo';
import { giveOut } from '../handoff/prepare';
import { demoId } from '../market/goods';
import { demoMarkets } from '../market/places';
import { deliveryTo, homes } from '../person/homes';
import { sendRunners } from '../runners/prepare';
import { service } from '../testing';
import { order as place, prepareOrder } from './prepare';

const core = service({ faults: true });
// The last two tests put the clock ahead. It is put back here even when one of them fails, so that
// no later test measures its deadlines against that time.
afterEach(() => vi.useRealTimers());
type Row = Record<string, unknown> & { id: string; binding: Record<string, string> };
const offersOf = async (person: Awaited<ReturnType<typeof core.person>>) =>
  (await person.read('/work-offers')).data['items'] as Row[];

test('an offer is answered once, in time, by whom it was made to', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  await core.call('POST', '/work-offers', { person: 'seller' });
  const [offer] = await offersOf(seller);
  const { id, binding } = offer!;
  expect(await offersOf(owner)).toEqual([]);
  const portion = `/businesses/${binding['business_id']}/portions/${binding['portion_id']}/fulfillment`;
  expect((await seller.read(portion)).data).toMatchObject({ order_revision: 1, work_offer: { id, generation: 1, state: 'OFFERED' } });

  const accept = (person: typeof seller, generation: number) => person.write('POST', `/work-offers/${id}/accept`, { generation });
  // For the owner the offer isn't among their own, so it is unknown: 404. The seller finds it, but
  // at generation 1, so 2 is stale: 409.
  expect([(await accept(owner, 1)).status, (await accept(seller, 2)).status]).toEqual([404, 409]);
  expect((await accept(seller, 1)).data).toMatchObject({ state: 'ACCEPTED', can_accept: false });
  // The generation is still 1 and matches; the refusal comes from the state, which is no longer
  // OFFERED. Both checks share one detail.
  expect((await accept(seller, 1)).data).toEqual({ detail: 'WORK_OFFER_GENERATION_STALE' });
  expect((await seller.read(portion)).data).toMatchObject({ status: 'ACCEPTED', work_offer: { state: 'ACCEPTED' } });
});

test('an offer runs out, and its order is no longer to accept', async () => {
  const owner = await core.person('owner');
  const orders = async () => (await owner.read(`/businesses/${demoBusinesses.greens.id}/fulfillment-portions`)).data['items'];
  const before = await orders();
  // With 0 seconds the deadline is the present moment, and an offer is open only before its
  // deadline, so this one is EXPIRED from the start. The 0 must not be taken for a missing value,
  // which would give 120 seconds.
  await core.call('POST', '/work-offers', { seconds: 0 });
  expect(await orders()).toEqual(before);
  const [offer] = await offersOf(owner);
  expect(offer).toMatchObject({ state: 'EXPIRED', can_accept: false, can_decline: false });
  expect((await owner.write('POST', `/work-offers/${offer!.id}/decline`, { generation: 1 })).status).toBe(409);
});

test('whoever was dismissed takes on no work, and somebody else can have it', async () => {
  const [owner, packer] = [await core.person('owner'), await core.person('packer')];
  const greens = `/businesses/${demoBusinesses.greens.id}`;
  // No business is named, so the order goes to the first one where the owner may manage
  // fulfillment. The paths below count on that being greens.
  await core.call('POST', '/work-offers', { venue_kind: 'SHOPPING_CENTRE' });
  const [{ id, binding }] = (await offersOf(owner)) as [Row];
  await owner.write('POST', `/work-offers/${id}/accept`, { generation: 1 });
  const members = (await owner.read(`${greens}/members`)).data['items'] as { id: string; user_id: string }[];
  const memberOf = (person: { id: string }) => members.find(({ user_id }) => user_id === person.id)!.id;
  const offer = (person: { id: string }, expected_generation: number) =>
    owner.write('POST', `${greens}/portions/${binding['portion_id']}/merchant-staff-offers`, { membership_id: memberOf(person), expected_generation });

  const { data } = await offer(demoPeople.packer, 0);
  await owner.write('POST', `${greens}/members/${memberOf(demoPeople.packer)}/revoke`, { expected_revision: 1, reason: 'Gone' });
  // The offer is out of reach whatever its state: offers are listed and answered only for portions
  // that the person may manage at work, and the dismissal ended that.
  expect((await packer.write('POST', `/work-offers/${String(data['id'])}/accept`, { generation: 1 })).status).toBe(404);
  // The packer's offer doesn't block this one, since its actor is no longer among the staff. It is
  // the same offer given a new actor, and goes from generation 1 to 2.
  expect((await offer(demoPeople.seller, 1)).data).toMatchObject({ state: 'OFFERED', actor_user_id: demoPeople.seller.id });
});

/** Dill of one stall and bread of another are ordered, and the baker has none. */
async function withoutBread(agreement: object, isAnswered = true) {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  // Two points make it a joint order, so each seller is asked first. The portions come back in the
  // order of the wanted goods, which the destructuring below relies on.
  const { id: order, portions } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery' }], agreement);
  const [dill, bread] = portions as [string, string];
  const asked = (await offersOf(owner)).find(({ binding }) => binding['portion_id'] === bread)!;
  if (isAnswered) await owner.write('POST', `/work-offers/${asked.id}/decline`, { generation: 1 });
  const { bakery, greens } = demoBusinesses;
  const askAnew = () => owner.write('POST', `/businesses/${bakery.id}/portions/${bread}/seller-work-offers`, { expected_generation: 1, reason: 'Fresh' });
  return { buyer, owner, order, dill, bread, askAnew, bakery, greens };
}
const { city_id, country_code } = demoMarkets.keldora;
const pickup = { settlement_family: 'B', receipt_method: 'BUYER_PICKUP', delivery: { city_id, country_code, recipient: 'SELF' } };

test('what its seller has after all is fetched with the rest, as long as that is there', async () => {
  const { buyer, owner, order, dill, bread, askAnew, bakery, greens } = await withoutBread(pickup);
  await sendRunners(buyer, order);
  await core.call('POST', '/habits', { habit: 'runnerComes' });
  expect((await askAnew()).status).toBe(200);
  const runner = await core.person('runner');
  const work = demoId(`collection ${dill}`);
  // An open offer is accepted by prepareOrder with the generation it reads, so the same call
  // serves the dill at generation 1 and the bread, asked for anew, at 2.
  for (const [business, portion] of [[greens.id, dill], [bakery.id, bread]] as const) {
    await prepareOrder(owner, business, portion);
    await giveOut(owner, runner, { business, portion, role: 'KARVO', work });
  }
  expect((await runner.write('POST', `/karvo/tasks/${work}/sourcing/consolidate`, { assignment_generation: 1 })).data).toMatchObject({ state: 'CONSOLIDATED_READY' });
});

test('nobody is asked again for what would come too late', async () => {
  const cancelled = await withoutBread(pickup);
  const cancel = { order_revision: 1, reason: 'Not today' };
  expect((await cancelled.buyer.write('POST', `/orders/${cancelled.order}/goods-recovery/cancellations/request`, cancel)).status).toBe(200);
  // The same detail stands for a cancelled portion and for goods that are already on their way.
  // This is the first case; the end of the test is the second.
  expect((await cancelled.askAnew()).data).toEqual({ detail: 'order_has_left' });
  // Nor does anybody take on what isn't wanted any more.
  const open = (await offersOf(cancelled.owner)).find(({ binding }) => binding['portion_id'] === cancelled.dill)!;
  // The dill's offer is neither answered nor past its deadline. It reads EXPIRED because stateOf
  // also looks at whether the portion is CANCELLED.
  expect([open['state'], (await cancelled.owner.write('POST', `/work-offers/${open.id}/accept`, { generation: 1 })).status]).toEqual(['EXPIRED', 409]);

  const { buyer, owner, order, dill, askAnew, greens } = await withoutBread({ settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) });
  await prepareOrder(owner, greens.id, dill);
  for (const habit of ['buyerArranges', 'courierComes']) await core.call('POST', '/habits', { habit });
  const work = String(((await buyer.read(`/orders/${order}`)).data['assignment_reference'] as Row).id);
  await giveOut(owner, await core.person('courier'), { business: greens.id, portion: dill, role: 'COURIER', work });
  await core.call('POST', '/habits', { habit: 'courierBrings', about: work });
  // Declining left the bread's status at AGREED_PENDING_FULFILLMENT, so here it is hasLeft that
  // refuses.
  expect((await askAnew()).data).toEqual({ detail: 'order_has_left' });
});

test('nobody waits for a seller who doesn’t answer', async () => {
  const { buyer, owner, order, dill, askAnew, greens } = await withoutBread({ settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) }, false);
  await prepareOrder(owner, greens.id, dill);
  for (const habit of ['buyerArranges', 'courierComes']) await core.call('POST', '/habits', { habit });
  const work = String(((await buyer.read(`/orders/${order}`)).data['assignment_reference'] as Row).id);
  await giveOut(owner, await core.person('courier'), { business: greens.id, portion: dill, role: 'COURIER', work });
  const leave = async () => (await core.call('POST', '/habits', { habit: 'courierBrings', about: work })).data;
  // The bread is still within its 120 seconds, so the courier doesn't leave without it.
  expect(await leave()).toEqual([]);
  // Only Date is faked, so timers and requests go on as usual. The deadline was set when the order
  // was placed, so 121 seconds from now is past it by at least one.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 121_000 });
  expect(await leave()).toHaveLength(1);
  // One dill at 3.50; the bread that was left behind adds nothing.
  expect((await buyer.read(`/orders/${order}/expenses`)).data['expense_categories']).toMatchObject({ goods: '3.50' });
  expect((await askAnew()).data).toEqual({ detail: 'order_has_left' });
});

test('whoever picks an order up has all of it with what was ready, once nobody has taken on the rest', async () => {
  const { buyer, owner, order, dill, greens } = await withoutBread({ ...pickup, settlement_family: 'C' }, false);
  // The dill has to be taken on before the clock moves: its own offer has the same 120 seconds and
  // would run out along with the bread's.
  await prepareOrder(owner, greens.id, dill);
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 121_000 });
  await giveOut(owner, buyer, { business: greens.id, portion: dill, role: 'BUYER', work: demoId(`fetched ${dill}`) });
  // The total is final although the bread's seller never declined: the passed deadline is enough,
  // and what remains is one dill at 3.50.
  expect((await buyer.read(`/orders/${order}/expenses`)).data).toMatchObject({ complete_total: true, final_total: '3.50' });
});
