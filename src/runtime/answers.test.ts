import { expect, test } from 'vitest';
import { amount, label, rows } from './answers';

test('lists, names and values read as they stand', () => {
  expect([rows([1]), rows({ items: [2] }), rows({}), rows(null)]).toEqual([[1], [2], [], []]);
  expect([label({ name: '', data: { label: 'here' }, id: 7 }), label({ id: 7 }), label({}), label()]).toEqual(['here', '7', '', '']);
  expect([amount(0), amount(null, 'TJS'), amount('12.50', 'TJS')]).toEqual(['0', '—', '12.50 TJS']);
});
