import { decimal, decimalText, rounded } from '../../src/base/decimal';
import { refuse } from '../router';
import { isMore, minus as negative, sum as exactSum, times } from '../stock/amounts';

/** Money as the books hold it: an exact text with two decimals. What isn't known is null, and so is what follows from it. */
export type Money = string;
export type Known = Money | null;

const written = (amount: string): Money => decimalText(rounded(decimal(amount)!, 2, 'nearest'));

export function sum(...amounts: readonly Money[]): Money;
export function sum(...amounts: readonly Known[]): Known;
export function sum(...amounts: readonly Known[]): Known {
  const known = amounts.filter(amount => amount !== null);
  return known.length === amounts.length ? written(exactSum(...known)) : null;
}

export function minus(amount: Money): Money;
export function minus(amount: Known): Known;
export function minus(amount: Known): Known {
  return amount === null ? null : written(negative(amount));
}

export const priceOf = (price: string, quantity: string): Money => written(times(price, quantity));

/** So much of an amount as a part is of the whole. */
export function shareOf(amount: Money, part: string, whole: string): Money {
  const digits = 12;
  const [over, under] = [decimal(times(amount, part))!, decimal(whole)!];
  const units = (over.units * 10n ** BigInt(under.scale + digits)) / (under.units * 10n ** BigInt(over.scale));
  return written(decimalText({ units, scale: digits }));
}

/** Divides an amount by weights, so that the parts add up to it. */
export function divided(amount: Money, weights: readonly string[]): readonly Money[] {
  const whole = exactSum(...weights);
  const upTo = (count: number) => shareOf(amount, exactSum(...weights.slice(0, count)), whole);
  return weights.map((_, index) => sum(upTo(index + 1), minus(upTo(index))));
}

/** An amount that somebody has typed: not below zero, and in whole cents. */
export function moneyIn(typed: unknown): Money {
  const text = typeof typed === 'string' ? typed.trim() : '';
  return /^\d{1,15}(\.\d{1,2})?$/.test(text) ? written(text) : refuse(422, 'amount_invalid');
}

/** The same, and more than nothing. */
export const paidIn = (typed: unknown): Money => {
  const amount = moneyIn(typed);
  return isMore(amount, '0') ? amount : refuse(422, 'amount_invalid');
};
