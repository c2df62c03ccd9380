/*
 * Checks the readings of an order on partial records, each holding just the fields that one
 * reading looks at. Bucket and stage are tested together, because both look at the delivery or
 * pickup state but decide separately. The rest covers packed lines, agreed service prices, the way
 * from a basket to its order, and the header line with its time zone.
 */
import { expect, test } from 'vitest';
import { type BuyerOrder, buyerOrderHeaderLocation, comingLines, confirmedOrderTarget, orderBucket, orderDate, orderServices, orderStage } from './order';

const pickup = { receipt_method: 'BUYER_PICKUP' };
const portion = (status: string) => ({ id: status, revision: 1, status });

// Each row gives the expected bucket and stage; the stage is 4 less the position of the first sign
// that holds. HANDOFF_PENDING is at position 1, so 4 - 1 = 3. Delivery outranks a cancelled
// status, while a cancelled order without other signs stays at 0. One READY portion among new ones
// is enough for stage 1, but the last row is a pickup, where portions aren't looked at, so it
// stays at 0.
test.each<[BuyerOrder, string, number]>([
  [{ delivery_summary: { physical_delivery_state: 'DELIVERED' }, status: 'CANCELLED' }, 'completed', 4],
  [{ status: 'CANCELED' }, 'cancelled', 0],
  [{ delivery_summary: { physical_delivery_state: 'HANDOFF_PENDING' } }, 'active', 3],
  [{ pickup_closure: { market_departure_executed: true } }, 'active', 2],
  [{ fulfillment: { portions: [portion('NEW'), portion('READY')] } }, 'active', 1],
  [{ data: pickup, buyer_pickup: { all_groups_received: true, state: 'PARTIALLY_RECEIVED' } }, 'completed', 4],
  [{ data: pickup, buyer_pickup: { state: 'PARTIALLY_RECEIVED' } }, 'active', 3],
  [{ data: pickup, buyer_pickup: { state: 'READY_FOR_PICKUP' } }, 'active', 2],
  [{ data: pickup, karvo_groups: [{ state: 'CONSOLIDATED_READY' }] }, 'active', 1],
  [{ karvo_groups: [{ state: 'ACCEPTED' }] }, 'active', 1],
  [{ data: pickup, fulfillment: { portions: [portion('READY')] } }, 'active', 0],
])('%j is %s, at stage %i', (order, bucket, stage) => {
  expect([orderBucket(order), orderStage(order)]).toEqual([bucket, stage]);
});

/**
 * Only plain digits with an optional point pass as a price, so '5,00' and '-5' are read as
 * undefined. That is why the expected services below hold just the currency and the delivery:
 * toEqual ignores keys that are undefined.
 */
const components = { currency: 'TJS', delivery_service_amount: '15.00', stair_fee: '5,00', total_buyer_exposure: '-5' };
const agreement = { buyer_id: 'b', consent: true, quote_id: 'q', quote_revision: 1, accepted_at: 'then', quote: { components } };
/**
 * Changes replace whole top-level fields of a valid agreement, so each case below breaks a single
 * condition.
 */
const agreed = (changes: object): BuyerOrder => ({
  buyer_id: 'b',
  totals: { currency_code: 'TJS' },
  data: { service_agreement: { ...agreement, ...changes } },
});

test('goods that nobody packs don’t come; before it is known what is packed, all of them do', () => {
  const lines = ['rice', 'carrots'].map(id => ({ id, snapshot: {}, quantity: { requested_quantity: '1' } }));
  const ids = (order: BuyerOrder) => comingLines({ ...order, data: { lines } }).map(({ id }) => id);
  // No manifest means that packing is unknown, so both lines stay; a manifest that lists only rice
  // takes the carrots out.
  expect([ids({}), ids({ packing_manifest: { lines: [{ line_id: 'rice' }] } })]).toEqual([['rice', 'carrots'], ['rice']]);
});

test('service prices count only when the buyer agreed to them in the currency of the order', () => {
  expect(orderServices(agreed({}))).toEqual({ currency: 'TJS', delivery: '15.00' });
  // In turn: another buyer, no consent, a revision below 1, no time of acceptance, and a currency
  // other than the order's TJS. Any one of them withholds all prices, not just the one concerned.
  const changes = [{ buyer_id: 'c' }, { consent: false }, { quote_revision: 0 }, { accepted_at: null }, { quote: { components: { currency: 'RUB' } } }];
  for (const change of changes) expect(orderServices(agreed(change))).toBeUndefined();
});

test('a confirmed basket leads to the order that was made of it, and to no other', () => {
  const basket = { id: 'basket', buyer_id: 'b', status: 'CONFIRMED' };
  const order = { id: 'order', buyer_id: 'b', basket_id: 'basket' };
  expect(confirmedOrderTarget(basket, order, 'b')).toBe('order');
  // Basket and order agree with each other here, but the buyer who asks is someone else, so no id
  // is given out.
  expect(confirmedOrderTarget(basket, order, 'c')).toBeUndefined();
  expect(confirmedOrderTarget({ ...basket, status: 'OPEN' }, order, 'b')).toBeUndefined();
  expect(confirmedOrderTarget(basket, { ...order, basket_id: 'other' }, 'b')).toBeUndefined();
});

const created_at = '2024-03-05T05:20:00Z';
const place = { id: 'g', venue_id: 'v', revision: 1 };
const venue = (name: string, zone?: string) => ({
  ...place,
  venue: { name, city_name: 'Dushanbe', city_names: { ru: 'Душанбе' }, venue_facts: { operating_timezone: zone } },
});

// Dushanbe and Tashkent share the offset of five hours, yet zones are compared by name. Two names
// leave the order without a common zone, so 05:20 stays in UTC with a note, where a single zone
// gives 10:20.
test.each([
  [[venue('Korvon', 'Asia/Dushanbe'), venue('Korvon', 'Asia/Dushanbe')], 'Korvon · 5 марта 2024 · 10:20'],
  [
    [venue('Korvon', 'Asia/Dushanbe'), venue('Mehrgon', 'Asia/Tashkent')],
    'Korvon · Mehrgon · 5 марта 2024 · 05:20 · Часовой пояс места неизвестен; показано время UTC',
  ],
])('the line over an order tells its places and its time there', (venue_groups, line) => {
  expect(buyerOrderHeaderLocation({ created_at, data: { venue_groups } }, 'ru')).toBe(line);
});

test('the line over a pickup tells the city', () => {
  // The group in the middle has no venue and must be skipped without an error. Both venues are in
  // the same city, which is told once, and a pickup needs no created_at because its line shows no
  // time.
  const data = { ...pickup, venue_groups: [venue('Korvon'), place, venue('Mehrgon')] };
  expect(buyerOrderHeaderLocation({ data }, 'ru')).toBe('Korvon · Mehrgon · Душанбе');
});

// Date.parse would read such a text in the zone of the device, so it is refused even though a zone
// for display is given.
test('a time without its zone is no time', () => expect(orderDate('2024-03-05T05:20:00', 'en', 'UTC')).toBe('—'));
