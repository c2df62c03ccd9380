import { expect, test } from 'vitest';
import { amount, goesOn, label, rows } from './answers';

test('lists, names and values read as they stand', () => {
  expect([rows([1]), rows({ items: [2] }), rows({}), rows(null)]).toEqual([[1], [2], [], []]);
  expect([label({ name: '', data: { label: 'here' }, id: 7 }), label({ id: 7 }), label({}), label()]).toEqual(['here', '7', '', '']);
  expect([amount(0), amount(null, 'TJS'), amount('12.50', 'TJS')]).toEqual(['0', '—', '12.50 TJS']);
});

test('a page tells whether more follow, and where it does not, its length', () => {
  const pages = [[1, 2], [1], { items: [1, 2] }, { items: [1], has_more: true }, { items: [1, 2], has_more: false }];
  expect(pages.map(page => goesOn(page, 2))).toEqual([true, false, true, true, false]);
});
