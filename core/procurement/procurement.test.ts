// @vitest-environment node
import { expect, test } from 'vitest';
import { basketBinding, reason } from '../../src/runtime/bindings';
import type { Basket } from '../../src/runtime/records/baskets';
import type { Order } from '../../src/runtime/records/orders';
import type { ProcurementList, ProcurementPreview } from '../../src/runtime/records/procurement';
import { demoBusinesses, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { orderToCollect } from '../runners/prepare';
import { service } from '../testing';

const core = service({ faults: true });

test('what was bought once is bought again at the price of the day, up to a budget and on terms that are agreed to', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  // The test needs an order that is already there; its first one has two lines, as line_count
  // shows below.
  const [{ id: order_id }] = (await core.call('POST', '/habits', { habit: 'buyerOrders' })).data as unknown as [{ id: string }];
  const { data } = (await buyer.read(`/orders/${order_id}`)).data as Order;
  const preferences = { quality: 'Ripe', packaging: null, saved_address_id: null, delivery_from: null, delivery_until: null };
  // The order's revision has to be its current one, so that a list is saved from what the buyer
  // has seen.
  const saved = { reason, name: 'Every week', order_id, source_order_revision: 1, expected_revision: 0, preferences };
  const list = (await buyer.write('POST', '/procurement-lists', saved)).data as ProcurementList;
  expect((await buyer.read('/procurement-lists?limit=20')).data['results']).toEqual([{ id: list.id, name: 'Every week', line_count: 2 }]);
  // The owner sells some of these goods, but the list is the buyer's alone.
  expect((await owner.read(`/procurement-lists/${list.id}`)).status).toBe(404);

  const { context_generation } = (await buyer.read('/basket')).data as Basket;
  // Preview and draft are asked with the same fields, or their hashes couldn't agree. Empty
  // quantities leave each line at the quantity that was saved.
  const asked = (maximum_goods_exposure: string) => ({ expected_revision: 1, context_generation, maximum_goods_exposure, quantities: {}, find_maximum_unit_prices: {} });
  // A preview stores nothing, so it can be asked for again in the same basket context.
  const preview = async () => (await buyer.ask(`/procurement-lists/${list.id}/preview`, asked('50'))).data as ProcurementPreview;
  const before = await preview();
  const { offer_id, offer_revision } = data.lines![0]!.snapshot;
  const terms = { listing: { title: 'Tomatoes' }, unit_price: '13', currency_code: 'TJS', availability: 'AVAILABLE' };
  // The price changes after the order and after the first preview; the list itself stays as it is.
  await owner.write('PUT', `/businesses/${demoBusinesses.greens.id}/offers/${offer_id}`, { ...terms, expected_revision: offer_revision, reason });
  const now = await preview();
  // The saved snapshot still has the old price, so the 0.30 more can only come from the offer as
  // it is now.
  expect([before, now].map(({ data: { totals } }) => totals.goods_subtotal)).toEqual(['26.20', '26.50']);

  const repeat = (budget: string, { preview_hash }: ProcurementPreview) =>
    buyer.write('POST', `/procurement-lists/${list.id}/draft`, { ...asked(budget), preview_hash, reason });
  // The first preview's hash was made with the old price. Reckoned anew with 13, it differs, and
  // no basket is made.
  expect((await repeat('50', before)).data).toEqual({ detail: 'tolvar_revision_conflict' });
  // This hash belongs to a budget of 50 and wouldn't fit either, but the budget is checked first:
  // 26.50 is more than 20.
  expect((await repeat('20', now)).data).toEqual({ detail: 'PROCUREMENT_BUDGET_EXCEEDED' });
  // Both refusals left the basket context as it was, so the same context_generation still fits
  // here.
  const basket = (await repeat('50', now)).data as Basket;
  expect(basket).toMatchObject({ status: 'EDITABLE', totals: { goods_subtotal: '26.50' }, procurement_pickup_preview: { terms: { goods_budget: '50.00' }, blockers: [] } });
  // Lines of the basket are new ones, although their goods and quantities come from the order.
  expect(basket.data.lines!.some(({ id }) => data.lines!.some(line => line.id === id))).toBe(false);

  const { city_id, country_code } = data.lines![0]!.snapshot;
  const way = { settlement_family: 'C', receipt_method: 'BUYER_PICKUP', delivery: { city_id, country_code, recipient: 'SELF' } };
  const consent = { ...basketBinding(basket), ...way, maximum_goods_exposure: basket.totals.maximum_goods_exposure, acknowledge_pending_conditions: true };
  const confirm = (more: object) => buyer.write('POST', `/baskets/${basket.id}/confirm`, { ...consent, ...more });
  // The way of receiving goods is part of the terms and so of their hash. For a pickup the buyer
  // has to send the hash of the pickup preview.
  const { terms_hash: procurement_terms_hash } = basket.procurement_pickup_preview!;
  // The hash alone isn't enough, nor is leaving it out: only the right hash together with the
  // acknowledgement confirms. The refused attempts don't change the basket, so the same binding
  // serves all three.
  expect((await confirm({})).status).toBe(409);
  expect((await confirm({ procurement_terms_hash, acknowledge_procurement_terms: false })).data).toEqual({ detail: 'PROCUREMENT_TERMS_REQUIRED' });
  expect((await confirm({ procurement_terms_hash, acknowledge_procurement_terms: true })).status).toBe(200);
});

test('goods that have to be found are bought again for as much as their buyer says now, and what is sold out is left out', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const { id: order_id } = await orderToCollect(buyer, undefined, undefined, 'Potatoes');
  const { current_revision } = (await buyer.read(`/orders/${order_id}`)).data as Order;
  // Both times have to be over when the test runs: termsOf compares delivery_until with the clock
  // and then empties delivery_from as well.
  const preferences = { quality: null, packaging: null, saved_address_id: null, delivery_from: '2026-01-02T09:00:00Z', delivery_until: '2026-01-02T12:00:00Z' };
  const saved = { reason, name: 'Walnuts', order_id, source_order_revision: current_revision, expected_revision: 0, preferences };
  const list = (await buyer.write('POST', '/procurement-lists', saved)).data as ProcurementList;
  // Walnuts have no offer with a price. The id of their line is the key under which the buyer
  // names a maximum below.
  const { line_id } = list.data.intents.find(({ source_type }) => source_type === 'FIND_FOR_ME')!;
  const dill = `/businesses/${demoBusinesses.greens.id}/offers/${demoId(`offer ${demoPoints.greensFront.id} dill`)}`;
  const terms = { listing: { title: 'Dill' }, unit_price: '3', currency_code: 'TJS', availability: 'SOLD_OUT' };
  // Only the dill is sold out, so one of the order's lines has to disappear while the others stay.
  expect((await owner.write('PUT', dill, { ...terms, expected_revision: 1, reason })).status).toBe(200);

  const { context_generation } = (await buyer.read('/basket')).data as Basket;
  const asked = { expected_revision: 1, context_generation, maximum_goods_exposure: '100', quantities: {}, find_maximum_unit_prices: { [line_id]: '70' } };
  const { data, preview_hash } = (await buyer.ask(`/procurement-lists/${list.id}/preview`, asked)).data as ProcurementPreview;
  // The 70 that the buyer typed becomes the unit price of the walnuts. Flatbread and potatoes cost
  // whatever they cost now, so any text will do, and the dill is gone without a refusal.
  expect(data.lines.map(({ snapshot }) => [snapshot.name, snapshot.unit_price])).toEqual([['Flatbread', expect.any(String)], ['Walnuts', '70.00'], ['Potatoes', expect.any(String)]]);
  const basket = (await buyer.write('POST', `/procurement-lists/${list.id}/draft`, { ...asked, preview_hash, reason })).data as Basket;
  // A time that has passed is no longer asked for.
  const procurement_preview = { terms: { preferences: { delivery_from: null } }, blockers: [] };
  expect(basket).toMatchObject({ totals: data.totals, validation: { can_confirm_goods: true, find_reward: { maximum_exposure: '5.00' } }, procurement_preview });
  const { maximum_goods_exposure } = basket.totals;
  // Neither the hash of the terms nor a yes to the reward is sent. The answer names the terms of
  // the list.
  const unsaid = { ...basketBinding(basket), maximum_goods_exposure, maximum_find_reward_exposure: '5.00', acknowledge_find_reward_exposure: false };
  expect((await buyer.write('POST', `/baskets/${basket.id}/confirm`, unsaid)).data).toEqual({ detail: 'PROCUREMENT_TERMS_REQUIRED' });

  // What is put into the emptied basket has nothing to do with the list.
  const emptied = (await buyer.write('POST', `/baskets/${basket.id}/clear`, basketBinding(basket))).data as Basket;
  // The preview is derived from the preferences in the basket's data, so it disappears together
  // with them.
  expect(emptied.procurement_preview).toBeUndefined();
});
