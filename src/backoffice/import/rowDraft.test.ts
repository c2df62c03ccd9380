/*
 * Checks how the columns of a row are shared out over its form, and how its cells and units become
 * text. One row with three error codes is the base: the first test varies the right and the
 * opening count, the second puts other cells into it.
 */
import { expect, test } from 'vitest';
import { as } from '../../base/schema';
import { ImportJobRow } from '../../runtime/records/imports';
import { columnsOf, inWords, proposalOf, untouched } from './rowDraft';

/**
 * Quantity and cost are columns and move to the front; "kg" is none, so the third code moves
 * nothing.
 */
const errors = ['import_number_invalid:quantity', 'import_number_invalid:cost', 'import_unit_invalid:kg'];
const row: ImportJobRow = { id: 'dill', row_number: 2, current_revision: 1, state: 'NEEDS_REVIEW', original: {}, data: { errors } };
const usual = ['name', 'price', 'currency', 'unit'];

test.each([
  ['whoever keeps the accounts', true, false, [...usual, 'quantity', 'cost']],
  ['whoever mayn’t see costs', false, false, [...usual, 'quantity']],
  ['whoever has counted', true, true, [...usual, 'cost']],
])('what is wrong is typed at once, each column in one place: %s', (_who, may, opening, expected) => {
  // With both the right and a count, quantity leaves `first` for `counted`, and cost follows the
  // four usual columns.
  const { first, counted, others } = columnsOf(row, { ...untouched, opening }, () => may);
  expect(first).toEqual(expected);
  const all = [...first, ...counted, ...others];
  // Equal sizes prove that no column stands in two groups.
  expect([all.length, all.includes('cost')]).toEqual([new Set(all).size, may]);
});

test('the numbers and empty cells of a workbook are read like texts', () => {
  const cells = { name: 'Dill', price: 3.5, quantity: null, barcode: 4600000000008 };
  // A null proposal makes proposalOf fall back to the file's cells.
  const read = as(ImportJobRow, { ...row, original: cells, data: { proposal: null } });
  expect(read && proposalOf(read)).toEqual({ name: 'Dill', price: '3.5', quantity: '', barcode: '4600000000008' });
});

test('the units of a row are said as people call them, and a cleared one stays clear', () => {
  expect(inWords({ name: 'Укроп', unit: 'bunch', pack_unit: 'ящик' }, 'ru')).toEqual({ name: 'Укроп', unit: 'пучок', pack_unit: 'ящик' });
  expect(inWords({ unit: '' }, 'ru')).toEqual({});
});
