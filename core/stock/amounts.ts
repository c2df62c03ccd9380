import { compare, type Decimal, decimal, decimalText, negative, plus, rounded, times as product } from '../../src/base/decimal';
import { refuse } from '../router';

/** Amounts are texts, exact to the last decimal, and written without zeros at the end. */
const amount = (text: string): Decimal => decimal(text) ?? refuse(422, 'stock_quantity_invalid');

function plain(value: Decimal): string {
  const text = decimalText(value);
  return value.scale ? text.replace(/\.?0+$/, '') : text;
}

export const sum = (...texts: readonly string[]): string => plain(texts.map(amount).reduce(plus, { units: 0n, scale: 0 }));
export const minus = (text: string): string => plain(negative(amount(text)));
export const less = (a: string, b: string): string => sum(a, minus(b));
export const times = (a: string, b: string): string => plain(product(amount(a), amount(b)));
export const isMore = (a: string, b: string): boolean => compare(amount(a), amount(b)) > 0;
export const least = (...texts: readonly string[]): string => texts.reduce((a, b) => (isMore(a, b) ? b : a));

/** How often one fits into the other, in millionths. */
export function share(whole: string, part: string): string {
  const [a, b] = [amount(whole), amount(part)];
  const scale = Math.max(a.scale, b.scale);
  return plain({ units: (rounded(a, scale).units * 1_000_000n) / rounded(b, scale).units, scale: 6 });
}

/** What somebody says, as an amount with at most so many decimals. */
export function amountOf(typed: unknown, precision = 6): string {
  const isWritten = typeof typed === 'string' && /^\d{1,18}(\.\d{1,6})?$/.test(typed);
  const value = isWritten ? amount(typed) : refuse(422, 'stock_quantity_invalid');
  return compare(value, rounded(value, precision)) === 0 ? plain(value) : refuse(422, 'stock_quantity_invalid');
}

/** The same for what isn't nothing. */
export function quantityOf(typed: unknown, precision?: number): string {
  const quantity = amountOf(typed, precision);
  return isMore(quantity, '0') ? quantity : refuse(422, 'stock_quantity_invalid');
}
