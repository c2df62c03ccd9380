/*
 * Checks what a seller sends after preparing a portion and the reason sent when it can't be
 * fulfilled. Both start from one saved portion, in which dill already has facts and melon has
 * none.
 */
import { expect, test } from 'vitest';
import { preparedLines, unavailableReason } from './prepared';

const portion = {
  lines: ['dill', 'melon'].map(id => ({ id, snapshot: { snapshot: {}, quantity: {} } })),
  fulfillment: { data: { lines: { dill: { actual_quantity: '3', package_count: 1, package_labels: ['A', 'B'] } } } },
};

test('all lines are sent, with what was typed over what is saved', () => {
  // The emptied count replaces the saved 1 and becomes 0, while dill's quantity and labels, which
  // weren't typed, stay as saved. Melon's labels are split at commas, trimmed, and freed of
  // blanks.
  const typed = { dill: { package_count: '', batch_reference: 'L-7' }, melon: { package_labels: ' C , ,D,' } };
  expect(preparedLines(portion, typed)).toEqual([
    {
      order_line_id: 'dill',
      actual_quantity: '3',
      package_count: 0,
      package_labels: ['A', 'B'],
      batch_reference: 'L-7',
      expiry_date: null,
    },
    { order_line_id: 'melon', package_count: null, package_labels: ['C', 'D'], batch_reference: null, expiry_date: null },
  ]);
  // A count that is no number becomes null, not 0.
  expect(preparedLines(portion, { melon: { package_count: 'two' } })[1]!.package_count).toBeNull();
});

test('a portion is rejected with the goods that are missing, in their order, and a note', () => {
  const { lines } = portion;
  expect(unavailableReason(lines, [], ' ')).toBe('SELLER_CANNOT_FULFILL');
  // The choice is given as melon, dill but told in the portion's order.
  expect(unavailableReason(lines, ['melon', 'dill'], ' sold out ')).toBe('SELLER_CANNOT_FULFILL; items: dill, melon; note: sold out');
  expect(unavailableReason(lines, ['tea'], '')).toBeNull();
  expect(unavailableReason(lines, ['dill', 'dill'], '')).toBeNull();
  // The fixed text takes 29 characters, which leaves 971 for the note. One more makes 1001, and
  // the result is null.
  const room = 1000 - 'SELLER_CANNOT_FULFILL; note: '.length;
  expect([room, room + 1].map(length => unavailableReason(lines, [], 'x'.repeat(length))?.length)).toEqual([1000, undefined]);
});
