import { expect, test } from 'vitest';
import { demoBusinesses } from '../demo';
import { offers } from '../market/offers';
import { World } from '../world';
import { sum } from './amounts';
import { books, type Line, takenFrom } from './books';
import { lots, newLot, stockItems } from './goods';

const business_id = demoBusinesses.greens.id;

function shop() {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const kept = the(books);
  const item = the(stockItems).find(each => each.business_id === business_id)!;
  const record = (kind: string, ...lines: Line[]) => kept.record({ id: crypto.randomUUID(), business_id, kind, actor_user_id: 'somebody', lines });
  const offered = () => the(offers).find(({ offer }) => offer.id === item.offer_id)!.offer.data.listing.stock_quantity;
  return { the, kept, item, record, offered, source: () => kept.sources(item.id)[0]! };
}

test('what is sold leaves its position and its offer; what is promised is nobody else’s', () => {
  const { record, offered, source } = shop();
  const before = source();
  expect(offered()).toBe(before.quantity);
  record('SALE', takenFrom(before, '1.250'));
  expect([source().quantity, offered()]).toEqual(['38.75', '38.75']);
  record('RESERVE', { ...takenFrom(source(), '0'), reserved: '38' });
  expect([source().quantity, source().available, offered()]).toEqual(['38.75', '0.75', '0.75']);
  expect(() => record('SALE', takenFrom(source(), '1'))).toThrow('STOCK_NOT_AVAILABLE');
});

test.each([
  ['good', 'AVAILABLE', 'USABLE', null, 1],
  ['in quarantine', 'QUARANTINE', 'USABLE', null, 0],
  ['of a batch that is held back', 'AVAILABLE', 'BLOCKED', null, 0],
  ['past their day', 'AVAILABLE', 'USABLE', '2020-01-01', 0],
] as const)('whether goods can be sold that are %s', (_what, state, ofBatch, expires, more) => {
  const { the, kept, item, record, source } = shop();
  const before = kept.sources(item.id).length;
  const lot = newLot(item, 'Monday', expires, ofBatch);
  the(lots).push(lot);
  record('RECEIVE', { ...takenFrom(source(), '0'), lot_id: lot.id, state, quantity: '5' });
  expect(kept.sources(item.id)).toHaveLength(before + more);
});

test('an entry is recorded whole or not at all, and once', () => {
  const { kept, record, source, item } = shop();
  const from = source();
  const before = kept.positions(business_id);
  const elsewhere = { ...takenFrom(from, '0'), location_id: 'elsewhere' };
  expect(() => record('MOVE', { ...elsewhere, quantity: '30' }, takenFrom(from, '30'), takenFrom(from, '30'))).toThrow('STOCK_NOT_AVAILABLE');
  expect(kept.positions(business_id)).toEqual(before);
  const { id } = record('MOVE', { ...elsewhere, quantity: '30' }, takenFrom(from, '30'));
  expect(() => kept.record({ id, business_id, kind: 'MOVE', actor_user_id: '', lines: [] })).toThrow('already_recorded');
  const entered = kept.entries(business_id).flatMap(({ lines }) => lines.filter(({ sku_id }) => sku_id === item.id));
  const held = kept.positions(business_id).filter(({ sku_id }) => sku_id === item.id);
  expect(sum(...held.map(({ quantity }) => quantity))).toBe(sum(...entered.map(({ quantity }) => quantity)));
});
