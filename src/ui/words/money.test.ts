/*
 * Pins the two ways of treating money: the formatters with two decimals round and accept
 * exponents, while the sum and the buyer's amount keep the digits they are given.
 */
import { expect, test } from 'vitest';
import { buyerAmount, formatCurrencyAmount, formatExactDecimalAmount, resolveRecordCurrency, sumExactAmounts } from './money';

// '2.5e-2' is 0.025, a half that goes up to 0.03. A negative that rounds to zero loses its sign.
// The number 1e21 is written "1e+21", so a plus must be allowed in the exponent.
test.each([
  ['12.345', '12.35'],
  ['-12.345', '-12.35'],
  ['-0.004', '0.00'],
  ['007.1', '7.10'],
  [' 12 ', '12.00'],
  ['1e2', '100.00'],
  ['2.5e-2', '0.03'],
  ['1.5E-3', '0.00'],
  [0.125, '0.13'],
  [1e21, '1000000000000000000000.00'],
])('the amount %j reads %s', (value, text) => expect(formatExactDecimalAmount(value)).toBe(text));

// '1e10001' is one past the largest exponent accepted, and ['1'] is refused although it would turn
// into the text "1".
test.each(['+1', '12.', '.5', '1,5', '1 2', '', '1e', '1e10001', Number.NaN, Infinity, null, ['1']])(
  '%j is no amount',
  value => expect(formatExactDecimalAmount(value)).toBeUndefined(),
);

test('an amount never stands without its currency', () => {
  expect(formatCurrencyAmount('5', ' tjs ')).toBe('5.00 TJS');
  expect(formatCurrencyAmount('5', 'TJ')).toBe('Currency not confirmed');
  // 'currency_required' counts as no text of its own, so the language's words are shown.
  expect(formatCurrencyAmount('5', null, { language: 'uz', missingCurrencyText: 'currency_required' })).toBe('Valyuta tasdiqlanmagan');
  expect(formatCurrencyAmount('5', null, { missingCurrencyText: '?' })).toBe('?');
  expect(formatCurrencyAmount('five', 'TJS')).toBe('—');
  expect(formatCurrencyAmount('five', 'TJS', { invalidText: '' })).toBe('');
});

test('a record has a currency only if all its parts agree', () => {
  expect(resolveRecordCurrency('tjs', 'TJS', undefined, 'money')).toBe('TJS');
  expect(resolveRecordCurrency('TJS', 'USD')).toBeUndefined();
});

// Unlike the formatter, the sum takes neither spaces nor exponents.
test.each([
  [['1.50', 2], '3.50'],
  [['0.1', '-0.25'], '-0.15'],
  [['-0', '0.0'], '0.0'],
  [[], '0'],
  [[' 1'], undefined],
  [['1e3'], undefined],
])('the sum of %j is %s', (amounts, sum) => expect(sumExactAmounts(amounts)).toBe(sum));

// The number 12.5 skips the formatting for texts, so it keeps its point in Russian.
test.each([
  ['150', 'TJS', 'en', '150.00 TJS'],
  ['12.50', 'RUB', 'ru', '12,50 ₽'],
  ['12.345', 'TJS', 'en', '12.345 TJS'],
  ['-0.5', null, 'en', '-0.50'],
  [12.5, 'TJS', 'ru', '12.5 TJS'],
  [null, 'TJS', 'en', '—'],
])('%j %s reads in %s: %s', (value, currency, language, text) => {
  expect(buyerAmount(value, currency, language)).toBe(text);
});
