import { expect, test } from 'vitest';
import type { ScanBinding, ScanRow } from '../../runtime/records/scans';
import { home, opened, reviewed } from './place';

const row = { key: 'r' } as ScanRow;
const binding = { mode: 'CATALOG' } as ScanBinding;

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
  ['CATALOG', { screen: 'scanCatalogue', review: { rows: [row], binding } }],
  ['SALE', { screen: 'sale', sale: { rows: [row], binding } }],
  ['COUNT', { screen: 'inventory', inventory: { mode: 'COUNT', rows: [row] } }],
] as const)('scanned rows of mode %s', (mode, change) => {
  expect(reviewed(home, mode, [row], binding)).toEqual({ ...home, ...change });
});
