import { expect, test } from 'vitest';
import { decimal, decimalText, plus, rounded, times, timesTenTo } from './decimal';

const read = (text: string) => decimal(text)!;

test('only plain digits are a number', () => {
  expect(['1', '-0.50', '007'].map(text => decimalText(read(text)))).toEqual(['1', '-0.50', '7']);
  for (const text of ['', '+1', '1.', '.5', '1,5', ' 1', '1e3', '١']) expect(decimal(text)).toBeUndefined();
});

test.each([
  ['12.345', '12.34', '12.35', '12.35'],
  ['-12.345', '-12.34', '-12.35', '-12.35'],
  ['12.3449', '12.34', '12.34', '12.35'],
  ['-0.004', '0.00', '0.00', '-0.01'],
  ['99.995', '99.99', '100.00', '100.00'],
  ['7', '7.00', '7.00', '7.00'],
])('%s with two decimals is %s, %s or %s', (text, zero, nearest, away) => {
  const modes = ['zero', 'nearest', 'away'] as const;
  expect(modes.map(to => decimalText(rounded(read(text), 2, to)))).toEqual([zero, nearest, away]);
});

test('sums and products are exact at any size', () => {
  expect(decimalText(plus(read('0.1'), read('-0.25')))).toBe('-0.15');
  expect(decimalText(plus(read('99999999999999999999.9'), read('0.1')))).toBe('100000000000000000000.0');
  expect(decimalText(times(read('1.10'), read('3')))).toBe('3.30');
});

test('the point moves either way', () => {
  expect([3, 1, -2].map(power => decimalText(timesTenTo(read('2.5'), power)))).toEqual(['2500', '25', '0.025']);
});
