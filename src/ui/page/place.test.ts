import { expect, test } from 'vitest';
import type { ScanBinding, ScanRow } from '../../runtime/records/scans';
import { home, opened, reviewed } from './place';

const row = { key: 'r' } as ScanRow;

test.each([
  [{ name: 'staff' }, { screen: 'staff', tab: 'seller' }],
  [{ name: 'products' }, { screen: 'seller', tab: 'seller' }],
  [{ name: 'addProduct' }, { screen: 'seller', tab: 'offerForm' }],
  [{ name: 'orders' }, { screen: 'seller', tab: 'portions' }],
  [{ name: 'orders', point: 'p1', portion: 'o1' }, { screen: 'seller', tab: 'portions', entry: { portionId: 'o1', pointId: 'p1' } }],
  [{ name: 'constructor' }, { screen: 'constructor', tab: 'seller' }],
])('the wish %j', (wish, place) => {
  expect(opened(wish)).toEqual(place);
});

test.each([
  ['CATALOG', 'scanCatalogue'],
  ['SALE', 'sale'],
  ['COUNT', 'inventory'],
] as const)('scanned rows of mode %s go on to %s', (mode, screen) => {
  const scanned = { rows: [row], binding: { mode } as ScanBinding };
  expect(reviewed(home, scanned)).toEqual({ ...home, screen, scanned });
});
