import { expect, test } from 'vitest';
import { home, opened, reviewed } from './place';

const [business, point, portion, actor] = ['b1', 'p1', 'o1', 'u1'];

test.each([
  [{ name: 'staff', business }, { screen: 'staff', tab: 'seller', business }],
  [{ name: 'products', business, point }, { screen: 'seller', tab: 'seller', business }],
  [{ name: 'addProduct', business, point }, { screen: 'seller', tab: 'offerForm', business, target: { business, point } }],
  [{ name: 'addProduct', business }, { screen: 'seller', tab: 'offerForm', business }],
  [{ name: 'orders', business, point }, { screen: 'seller', tab: 'portions', business, target: { business, point } }],
  [
    { name: 'orders', business, point, portion, actor },
    {
      screen: 'seller',
      tab: 'portions',
      business,
      target: { business, point },
      entry: { portionId: portion, businessId: business, pointId: point, actor, generation: 7 },
    },
  ],
  [{ name: 'constructor' }, { screen: 'constructor', tab: 'seller' }],
])('the wish %j', (wish, place) => {
  expect(opened(wish, 7)).toEqual(place);
});

test.each([
  ['CATALOG', { screen: 'scanCatalogue', review: { rows: ['r'], binding: 'b' } }],
  ['SALE', { screen: 'sale', sale: { business, rows: ['r'] } }],
  ['COUNT', { screen: 'inventory', inventory: { business, mode: 'COUNT', rows: ['r'] } }],
] as const)('scanned rows of mode %s', (mode, change) => {
  expect(reviewed(home, business, mode, ['r'], 'b')).toEqual({ ...home, ...change });
});
