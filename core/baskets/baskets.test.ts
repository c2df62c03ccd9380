// @vitest-environment node
import { expect, test } from 'vitest';
import { as } from '../../src/base/schema';
import { basketBinding, reason } from '../../src/runtime/bindings';
import { Basket, RoutePreview } from '../../src/runtime/records/baskets';
import type { ExpenseHistoryPage } from '../../src/runtime/records/expenses';
import { Order } from '../../src/runtime/records/orders';
import type { ParticipantPayments } from '../../src/runtime/records/portions';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId, type GoodsName } from '../market/goods';
import { demoMarkets, markets } from '../market/places';
import { deliveryTo, homes } from '../person/homes';
import type { Answer } from '../talk';
import { service } from '../testing';

/**
 * Plays buyers, a seller and a stranger against one service: baskets are filled, confirmed into
 * orders, fetched by a courier and paid for. `shopping` keeps the basket as its person last saw it
 * and sends that view's binding with every change, so a test can act on an old view simply by not
 * looking again. The tests share the service and its demo people, so orders and prices from
 * earlier tests remain, and a basket must not be left with goods that a later total doesn't count.
 */
const core = service({ faults: true });

/**
 * The id follows from the point and the name of the goods, so a test can name an offer without
 * reading the market first.
 */
const offerOf = (point: { id: string }, name: GoodsName) => demoId(`offer ${point.id} ${name}`);
const { greensFront, bakery, spices } = demoPoints;

/** A buyer with the basket as they see it, which is read only when they look. */
async function shopping(name: 'buyer' | 'firstTimer') {
  const person = await core.person(name);
  let seen: Basket;
  const keep = (answer: Answer) => {
    // An answer that isn't a basket, such as a refusal, leaves the last seen one in place. The
    // stale views in the tests below depend on this.
    seen = as(Basket, answer.data) ?? seen;
    return answer;
  };
  const look = async () => keep(await person.read('/basket')).data;
  await look();
  return {
    ...person,
    look,
    // A getter, because `seen` is replaced with each new basket: a plain property would stay at
    // the first one.
    get basket() {
      return seen;
    },
    lineOf: (goods: string) => seen.data.lines!.find(({ snapshot }) => snapshot.name === goods)!,
    async at({ id: market_id }: { id: string }) {
      // Somebody who has never had a basket has seen none, so both expectations are then
      // undefined.
      const expected = { expected_generation: seen?.context_generation, expected_revision: seen?.current_revision };
      return keep(await person.write('POST', '/basket/context', { reason, market_id, ...expected }));
    },
    /** Changes the basket that they see. */
    act: async (method: string, path: string, facts: object = {}) =>
      keep(await person.write(method, `/baskets/${seen.id}${path}`, { ...basketBinding(seen), ...facts })),
    // Revision 1 fits the demo offers until a test changes one, as the price test does with the
    // sambusa.
    add(offer_id: string, requested_quantity: string, offer_revision = 1) {
      return this.act('POST', '/lines', { offer_id, offer_revision, requested_quantity, browse_generation: seen.data.browse_generation });
    },
    // Agrees to the highest amount that this person has seen, not to the one the service has now.
    // `facts` come last, so a test can replace any part, such as the amount or the delivery.
    confirm(facts: object = {}) {
      const { maximum_goods_exposure } = seen.totals;
      const way = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
      return this.act('POST', '/confirm', { maximum_goods_exposure, ...way, acknowledge_pending_conditions: true, ...facts });
    },
  };
}

/**
 * Puts status and code side by side, so that one comparison checks both.
 */
const refusal = ({ status, data }: Answer) => [status, data['detail']];

test('a first basket begins with a place, and goods are in it at their exact price', async () => {
  const buyer = await shopping('firstTimer');
  expect(await buyer.look()).toEqual({});
  await buyer.at(demoMarkets.keldora);
  await buyer.add(offerOf(greensFront, 'tomatoes'), '1.5');
  await buyer.add(offerOf(greensFront, 'dill'), '2');
  // Goods that are already in the basket add to their line: 1.5 and 0.3 make 1.8.
  await buyer.add(offerOf(greensFront, 'tomatoes'), '0.3');
  // The tomatoes cost 23.04 and the dill 7.00, together 30.04. A tenth of 23.04 is 2.304, which
  // would make 32.344, and the limit is rounded up to 32.35.
  expect(buyer.basket).toMatchObject({
    status: 'EDITABLE',
    // 1.8 × 12.80 + 2 × 3.50, and a tenth more of what is weighed.
    totals: { currency_code: 'TJS', goods_subtotal: '30.04', maximum_goods_exposure: '32.35' },
    validation: { can_confirm_goods: true, venue_groups: [{ venue_id: demoMarkets.keldora.id }] },
  });
  // The goods themselves can be confirmed, as just checked. What stops this buyer is the phone,
  // which is a condition of its own.
  expect(refusal(await buyer.confirm())).toEqual([409, 'BUYER_PHONE_VERIFICATION_REQUIRED']);
  await buyer.act('POST', '/clear');
  expect(buyer.basket).toMatchObject({ data: { lines: [] }, totals: { goods_subtotal: '0.00' }, validation: { can_confirm_goods: false } });
});

test('a basket and its order name their places in the language of whoever reads', async () => {
  const buyer = await shopping('buyer');
  await buyer.at(demoMarkets.keldora);
  await buyer.add(offerOf(greensFront, 'dill'), '1');
  // Asks the service directly, because the language is chosen by a header. The answer doesn't pass
  // through `keep`, so the basket that the buyer has seen stays as it was.
  const inRussian = async (path: string) => {
    const headers = { authorization: `Bearer ${buyer.token}`, 'accept-language': 'ru' };
    return (await core.call('GET', `/api/tolvar${path}`, undefined, headers)).data;
  };
  const place = { point_label: 'Ряд 4, место 12' };
  expect(as(Basket, await inRussian('/basket'))!.data.lines![0]!.snapshot).toMatchObject(place);
  // This uses up the basket and leaves an order behind. The next test starts with `at`, which has
  // to give the same buyer one that can be changed.
  const { id } = (await buyer.confirm()).data;
  expect(as(Order, await inRussian(`/orders/${id}`))!.data.lines![0]!.snapshot).toMatchObject(place);
});

test('of two phones the one that looked last changes the basket', async () => {
  const [phone, other] = [await shopping('buyer'), await shopping('buyer')];
  await phone.at(demoMarkets.keldora);
  await phone.add(offerOf(greensFront, 'dill'), '2');
  // The other phone looked before there was any dill, so without a second look its own change
  // would come from an old view.
  await other.look();
  const line = `/lines/${phone.lineOf('Dill').id}`;
  expect((await other.act('PUT', line, { requested_quantity: '5' })).status).toBe(200);
  // The other phone's change raised the revision, and this one still sends the earlier binding.
  // The refusal isn't a basket, so the removal below is sent from the same old view and is refused
  // as well.
  expect(refusal(await phone.act('PUT', line, { requested_quantity: '3' }))).toEqual([409, 'tolvar_revision_conflict']);
  expect(refusal(await phone.act('POST', `${line}/remove`))).toEqual([409, 'tolvar_revision_conflict']);
  await phone.look();
  // The other phone's 5 has stayed, and 5 × 3.50 is 17.50: neither refused change left a trace.
  expect(phone.lineOf('Dill').quantity).toMatchObject({ requested_quantity: '5', goods_subtotal: '17.50' });
  await phone.act('POST', `${line}/remove`);
  expect(phone.basket.data.lines).toEqual([]);
});

test.each([
  ['half a bunch', offerOf(greensFront, 'dill'), '0.5', 422, 'stock_quantity_invalid'],
  ['a weight between two steps', offerOf(greensFront, 'tomatoes'), '0.25', 422, 'stock_quantity_invalid'],
  ['more than there is', offerOf(greensFront, 'dill'), '100000', 409, 'STOCK_NOT_AVAILABLE'],
  ['goods without a photo of today', offerOf(greensFront, 'cucumbers'), '1', 409, 'FRESHNESS_PHOTO_STALE'],
  ['a draft', offerOf(greensFront, 'melon'), '1', 404, 'offer_unknown'],
  ['an offer of another place', offerOf(spices, 'almonds'), '1', 409, 'TOLVAR_DISCOVERY_CONTEXT_CHANGED'],
])('%s can’t be put into a basket', async (_what, offer, quantity, status, code) => {
  const buyer = await shopping('buyer');
  await buyer.at(demoMarkets.keldora);
  expect(refusal(await buyer.add(offer, quantity))).toEqual([status, code]);
});

test('nobody pays a price that they haven’t seen', async () => {
  const [buyer, owner] = [await shopping('buyer'), await core.person('owner')];
  await buyer.at(demoMarkets.keldora);
  await buyer.add(offerOf(bakery, 'sambusa'), '2');
  const offer = `/businesses/${demoBusinesses.bakery.id}/offers/${offerOf(bakery, 'sambusa')}`;
  const terms = { listing: { title: 'Sambusa' }, unit_price: '7', currency_code: 'TJS', availability: 'AVAILABLE' };
  // The seller's price becomes 7 while the buyer still has the old one on the screen.
  expect((await owner.write('PUT', offer, { ...terms, expected_revision: 1, reason })).status).toBe(200);
  expect(refusal(await buyer.confirm())).toEqual([409, 'tolvar_revision_conflict']);
  await buyer.look();
  // Two at the new price of 7.
  expect(buyer.basket.totals.goods_subtotal).toBe('14.00');
  // The view is up to date this time, but the buyer agrees to 13.00 at most and the goods cost
  // 14.00.
  expect(refusal(await buyer.confirm({ maximum_goods_exposure: '13.00' }))).toEqual([409, 'tolvar_revision_conflict']);
  const { lat, lon } = homes[0]!;
  const way = (await buyer.ask(`/baskets/${buyer.basket.id}/route-preview`, { ...deliveryTo(homes[0]!), lat, lon })).data;
  // The schema gives undefined for a value that fits it, so the first part checks the form of the
  // answer.
  expect([RoutePreview(way), way['blockers']]).toEqual([undefined, []]);
  // Only the floor differs from the home that the rest of the delivery was made from, and that is
  // enough for a refusal.
  expect(refusal(await buyer.confirm({ delivery: { ...deliveryTo(homes[0]!), destination: { ...homes[0], floor: 9 } } }))).toEqual([409, 'DELIVERY_ADDRESS_CHANGED']);
  // The next tests shop as the same buyer, and their subtotal of 26.50 has no room for two
  // sambusas.
  await buyer.act('POST', '/clear');
});

/** A buyer orders from two stalls of one market. */
async function orderOfTwo() {
  const buyer = await shopping('buyer');
  await buyer.at(demoMarkets.keldora);
  await buyer.add(offerOf(greensFront, 'dill'), '3');
  await buyer.add(offerOf(bakery, 'flatbread'), '4');
  // Taken before confirming, since the tests compare the order and the next basket with the basket
  // as it was.
  const { id, context_generation } = buyer.basket;
  const confirmed = (await buyer.confirm()).data as { id: string; portions: string[] };
  const read = async () => (await buyer.read(`/orders/${confirmed.id}`)).data as Order;
  return { buyer, id, context_generation, confirmed, read };
}

test('goods of two sellers become one order with a portion for each, and the next basket begins empty', async () => {
  const { buyer, id, context_generation, confirmed, read } = await orderOfTwo();
  const [stranger, owner] = [await core.person('firstTimer'), await core.person('owner')];
  // Confirming twice must not order twice. The confirmed basket stays in view until `at` begins
  // the next one.
  expect(refusal(await buyer.confirm())).toEqual([409, 'basket_not_editable']);
  expect(await buyer.look()).toMatchObject({ id, status: 'CONFIRMED', current_order_id: confirmed.id });
  expect((await buyer.at(demoMarkets.norvela)).data).toMatchObject({ context_generation: Number(context_generation) + 1, data: { lines: [] } });

  const order = await read();
  expect(Order(order)).toBeUndefined();
  // Three dill at 3.50 make 10.50 and four flatbreads at 4.00 make 16.00, together 26.50.
  expect(order).toMatchObject({ basket_id: id, data: { totals: { goods_subtotal: '26.50' }, settlement: { family: 'C' } } });
  expect(order.fulfillment?.portions?.map(portion => portion.id)).toEqual(confirmed.portions);
  // An earlier test has already ordered as this buyer, so a page of one also shows that the newest
  // order comes first.
  expect((await buyer.read('/orders?limit=1')).data['items']).toEqual([{ id: order.id, current_revision: 1 }]);
  expect((await buyer.read(`/orders/${order.id}/service-quotes`)).data).toEqual([]);
  // A stranger gets 404, the same as for something that doesn't exist, and so doesn't learn that
  // the order is there.
  for (const thing of [`/orders/${order.id}`, `/baskets/${id}`]) expect((await stranger.read(thing)).status).toBe(404);

  const parts = await Promise.all(
    [demoBusinesses.greens, demoBusinesses.bakery].map(async business => {
      const [portion] = (await owner.read(`/businesses/${business.id}/fulfillment-portions?limit=1`)).data['items'] as { order_id: string; lines: { id: string }[] }[];
      return portion;
    }),
  );
  expect(parts.map(part => part!.order_id)).toEqual([order.id, order.id]);
  // The businesses are asked in the order in which their goods were added, and `Promise.all` keeps
  // that order, so the lines of both portions in a row must be exactly those of the order.
  expect(parts.flatMap(part => part!.lines.map(line => line.id))).toEqual(order.data.lines!.map(line => line.id));
});

const attemptsOf = ({ data }: Answer) => (data as ParticipantPayments).attempts!.map(({ attempt }) => attempt);

test('one courier fetches all of an order, and what its buyer pays is what each seller is told', async () => {
  const { buyer, read } = await orderOfTwo();
  const owner = await core.person('owner');
  const asked = (await owner.read('/work-offers')).data['items'] as { id: string; generation: number }[];
  // The list may also hold work from orders of earlier tests, so all of it is accepted, each offer
  // with the generation it was read with.
  for (const { id, generation } of asked) await owner.write('POST', `/work-offers/${id}/accept`, { generation });
  for (const habit of ['buyerArranges', 'courierComes']) await core.call('POST', '/habits', { habit });
  // Read only now, because the payments below need the id and the generation of the assignment.
  const { assignment_reference: assignment, delivery_summary, fulfillment } = await read();
  expect([assignment?.display_name, delivery_summary?.assignment_state]).toEqual([demoPeople.courier.full_name, 'ASSIGNED']);

  const payments = `/assignments/${assignment!.id}/participant-payments`;
  const own = attemptsOf(await buyer.read(payments));
  expect(own.map(({ data }) => data.amount)).toEqual(['10.50', '16.00']);
  // The second attempt is the bakery's 16.00. The greens' 10.50 stays unpaid, which shows that the
  // two don't affect each other.
  const { attempt_id, revision: expected_revision, data } = own[1]!;
  const sent = { attempt_id, expected_revision, assignment_generation: assignment!.generation, plan_id: data.plan_id };
  expect((await buyer.write('POST', `${payments}/sent`, sent)).status).toBe(200);
  // Portions stand in the order of the sellers, so the index finds the business whose view of the
  // payment is asked for.
  const told = fulfillment!.portions!.map(async ({ id }, index) => {
    const business = [demoBusinesses.greens, demoBusinesses.bakery][index]!.id;
    return attemptsOf(await owner.read(`${payments}?business_id=${business}&portion_id=${id}`)).map(({ state }) => state);
  });
  expect(await Promise.all(told)).toEqual([['AWAITING_TRANSFER'], ['PAYER_REPORTED_SENT']]);
  const { orders, next_offset } = (await buyer.read('/expense-history?limit=1')).data as ExpenseHistoryPage;
  expect(next_offset).toBe(1);
  // The estimate of 39.00 is 26.50 for goods and 12.50 besides. With 16.00 reported as sent, 23.00
  // remain: the greens' 10.50 and those 12.50.
  expect(orders[0]).toMatchObject({ current_goods_and_services_estimate: '39.00', awaiting_confirmation: '16.00', not_yet_paid: '23.00', final_total: null });

  // Nobody says that the money hasn't arrived: it is the buyer who waits for an answer.
  await buyer.write('POST', `${payments}/problem`, { ...sent, expected_revision: Number(expected_revision) + 1 });
  // Reporting the payment as sent had raised the attempt's revision by one, so the report of a
  // problem expects one more. It names no kind of problem, and the card shows `OTHER`.
  expect((await read()).payment_workspace!.cards![1]).toMatchObject({ state: 'PROBLEM_REPORTED', problem: 'OTHER' });
});

test('an order comes from three places at most', async () => {
  const buyer = await shopping('firstTimer');
  // Four is one more than allowed. All are in one city, and the lines from the places before stay
  // in the basket as the buyer moves on.
  for (const place of markets.filter(({ city_id }) => city_id === demoMarkets.keldora.city_id).slice(0, 4)) {
    await buyer.at(place);
    const wanted = { source_type: 'FIND_FOR_ME', product_id: demoId('product Walnuts'), maximum_unit_price: '60', requested_quantity: '1', requirements: { description: 'Shelled' } };
    // Read after `at`, since the browse generation has to be that of the basket as it is in this
    // place.
    const where = { source_venue_id: place.id, source_venue_revision: place.revision, browse_generation: buyer.basket.data.browse_generation };
    await buyer.act('POST', '/sourced-lines', { ...wanted, ...where });
  }
  // A function, so that each check reads the basket as last seen, before and after the removal.
  const validation = () => buyer.basket.validation;
  expect(validation()).toMatchObject({ can_confirm_goods: false, blockers: ['BUYER_VENUE_LIMIT_EXCEEDED'], find_reward: { maximum_exposure: '20.00' } });
  // All four lines are called Walnuts and `lineOf` takes the first. Without it three places are
  // left, which is allowed.
  await buyer.act('POST', `/lines/${buyer.lineOf('Walnuts').id}/remove`);
  expect(validation()).toMatchObject({ can_confirm_goods: true, blockers: [] });
});
