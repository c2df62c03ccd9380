/*
 * Pins down the cart's arithmetic on decimal text: what reads as a quantity, what an item's rules
 * allow, where a step leads, and what a line and a whole cart cost. Each table pairs inputs with
 * the exact text expected, trailing zeros included. Input that isn't valid gives undefined and no
 * error.
 */
import { expect, test } from 'vitest';
import { estimateCartMoney, quantityString, quantityValue, stepCartQuantity, sumCartMoney, validCartQuantity } from './cart';

/**
 * Reads and prints again, so the cases compare normalised text and not the inner value.
 */
const read = (text: string | null, bounded?: boolean) => {
  const value = quantityValue(text, bounded);
  return value === undefined ? undefined : quantityString(value);
};

test.each([
  [' 2,5\u00a0', '2.5'],
  ['1.', '1'],
  ['.5', '0.5'],
  ['0', '0'],
  ['007.50', '7.5'],
  ['0.000001', '0.000001'],
  ['100', '100'],
  ['1000000', '1000000'],
])('the quantity "%s" is %s', (text, value) => expect(read(text)).toBe(value));

test('what is no plain number up to a million is no quantity', () => {
  const texts = ['1,5,5', '.', '', null, '-1', '+1', '1e3', '1 000', '1.1234567', '1000000.000001', '9'.repeat(32)];
  expect(texts.filter(text => read(text) !== undefined)).toEqual([]);
  // Without the bound only the two oversized numbers become readable; the others are malformed.
  // The next line shows that 33 digits are refused even then.
  expect(texts.filter(text => read(text, false) !== undefined)).toEqual(['1000000.000001', '9'.repeat(32)]);
  expect(read('9'.repeat(33), false)).toBeUndefined();
});

const count = { family: 'COUNT' };
const weight = { family: 'WEIGHT' };
const ruled = (family: string, minimum?: string, step?: string, maximum?: string | null) => ({
  family,
  quantity_rules: { minimum, step, maximum },
});

test.each([
  [count, ['2'], ['2.5', '0', '']],
  [weight, ['0.25'], ['0']],
  [ruled('WEIGHT', '0.5', '0.25', '3'), ['0.5', '0.75', '1', '3'], ['0.25', '0.6', '3.25']],
  [ruled('WEIGHT', '0.5', '0.3', '1.5'), ['0.5', '0.8', '1.4'], ['1.5']],
  [ruled('COUNT', '1', '0.5'), ['1', '2'], ['1.5']],
  [ruled('COUNT', '1', '1', null), ['1000000'], []],
  [ruled('COUNT', '1', '0'), [], ['1']],
  [ruled('COUNT', undefined, '1'), [], ['1']],
  [ruled('COUNT', '1', '1', '1000001'), [], ['1']],
])('of %j one can order %j but not %j', (item, valid, invalid) => {
  expect([...valid, ...invalid].filter(quantity => validCartQuantity(item, quantity))).toEqual(valid);
});

// A step beyond minimum or maximum gives undefined and isn't clamped, and so does starting from an
// invalid quantity. Weight without rules has no step to take.
test.each([
  [count, '2', 1, '3'],
  [count, '1', -1, undefined],
  [count, '2.5', 1, undefined],
  [weight, '1', 1, undefined],
  [ruled('WEIGHT', '0.5', '0.25', '3'), '1', 1, '1.25'],
  [ruled('WEIGHT', '0.5', '0.25', '3'), '0.5', -1, undefined],
  [ruled('WEIGHT', '0.5', '0.25', '3'), '3', 1, undefined],
  [ruled('WEIGHT', '0.5', '0.25', '3'), '0.6', 1, undefined],
  [ruled('COUNT', '1', '0.5'), '1', 2, '2'],
])('%j: from %s by %i steps to %s', (item, quantity, steps, next) => {
  expect(stepCartQuantity(item, quantity, steps)).toBe(next);
});

// Without a tolerance, halves round up: 0.125 gives 0.13 and 0.124 gives 0.12. With null, 0.124 is
// raised to 0.13. A tolerance is a percentage on top: 12.40 × 0.75 is 9.30, and 10 percent more is
// 10.23; anything above 10 is refused.
test.each([
  ['2.50', '3', undefined, 2, '7.50'],
  ['2.50', '3', '5', 2, '7.88'],
  ['2.50', '3', null, 2, '7.50'],
  ['0.125', '1', undefined, 2, '0.13'],
  ['0.124', '1', undefined, 2, '0.12'],
  ['0.124', '1', null, 2, '0.13'],
  ['12.40', '0.75', '10', 2, '10.23'],
  ['12.40', '0.75', '10.000001', 2, undefined],
  ['0.5', '1', undefined, 0, '1'],
  ['1.2345', '1', undefined, 3, '1.235'],
  ['0', '1', undefined, 2, '0.00'],
  ['2500000', '1', undefined, 2, '2500000.00'],
  ['1.1234567', '1', undefined, 2, undefined],
  ['1', '1', undefined, 7, undefined],
  ['1', '1', undefined, '2', undefined],
])('at %s each, %s with the tolerance %s and %j decimals cost %s', (unit_price, quantity, percent, currency_minor_units, cost) => {
  expect(estimateCartMoney({ family: 'WEIGHT', unit_price, currency_minor_units }, quantity, percent)).toBe(cost);
});

test('a quantity that can’t be ordered has no price', () => {
  expect(estimateCartMoney({ ...count, unit_price: '1', currency_minor_units: 2 }, '1.5')).toBeUndefined();
});

// 1.005 and 2 make 3.005 but are expected as 3.00, so the surplus digit doesn't round up here. An
// empty cart sums to zero, while one unreadable amount leaves the whole sum undefined.
test.each([
  [['1.50', '2.25'], 2, '3.75'],
  [['1.005', '2'], 2, '3.00'],
  [[], 2, '0.00'],
  [[], 0, '0'],
  [['0.1', '0.2'], 6, '0.300000'],
  [['1000000.5', '1'], 2, '1000001.50'],
  [['1', ''], 2, undefined],
  [['1'], undefined, undefined],
])('%j add up with %s decimals to %s', (amounts, decimals, sum) => expect(sumCartMoney(amounts, decimals)).toBe(sum));
