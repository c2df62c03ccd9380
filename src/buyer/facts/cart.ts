import { type Decimal, decimalText, rounded, times } from '../../base/decimal';

/** Quantities and amounts are held as whole numbers of millionths. */
const one = 1_000_000n;
const most = 1_000_000n * one;
const tenPercent = 10n * one;

const exact = (millionths: bigint): Decimal => ({ units: millionths, scale: 6 });

type Amount = string | number | null | undefined;

/** What decides how much of an offer can be ordered, and at which price. */
export type PricedItem = {
  readonly family?: string | null;
  readonly quantity_rules?: { readonly minimum?: Amount; readonly step?: Amount; readonly maximum?: Amount } | null;
  readonly unit_price?: Amount;
  readonly currency_minor_units?: unknown;
};

/** Reads a quantity or, unbounded, an amount of money, typed with a point or a comma. */
export function quantityValue(value: Amount, bounded = true): bigint | undefined {
  const text = String(value ?? '').trim().replace(',', '.');
  const [, whole, fraction = ''] = /^(?=\.?\d)(\d*)\.?(\d{0,6})$/.exec(text) ?? [];
  if (whole === undefined || text.length > 32) return undefined;
  const millionths = BigInt(whole + fraction.padEnd(6, '0'));
  return bounded && millionths > most ? undefined : millionths;
}

export const quantityString = (millionths: bigint): string =>
  decimalText(exact(millionths)).replace(/\.?0+$/, '');

const isWeighed = ({ family }: PricedItem): boolean => family === 'WEIGHT' || family === 'BULKY_LARGE_WEIGHT';

/** Whether this much can be ordered: whole units unless the goods are weighed, and on the seller's grid. */
export function validCartQuantity(item: PricedItem, quantity: Amount): boolean {
  const value = quantityValue(quantity);
  if (!value || (!isWeighed(item) && value % one)) return false;
  const rules = item.quantity_rules;
  if (!rules) return true;
  const minimum = quantityValue(rules.minimum);
  const step = quantityValue(rules.step);
  const maximum = quantityValue(rules.maximum ?? quantity);
  if (minimum === undefined || !step || maximum === undefined) return false;
  return value >= minimum && value <= maximum && (value - minimum) % step === 0n;
}

function stepOf(item: PricedItem): bigint | undefined {
  if (item.quantity_rules) return quantityValue(item.quantity_rules.step);
  return isWeighed(item) ? undefined : one;
}

/** The quantity so many steps further, if it can be ordered. */
export function stepCartQuantity(item: PricedItem, quantity: Amount, steps: number): string | undefined {
  const step = stepOf(item);
  const current = quantityValue(quantity);
  if (step === undefined || current === undefined) return undefined;
  const next = current + BigInt(steps) * step;
  if (next <= 0n) return undefined;
  const text = quantityString(next);
  return validCartQuantity(item, text) ? text : undefined;
}

const isMinorUnits = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 0 && value <= 6;

/** What a quantity costs. With a tolerance in percent, even an empty one, it is the most that it may cost. */
export function estimateCartMoney(item: PricedItem, quantity: Amount, percent?: string | number | null): string | undefined {
  const value = quantityValue(quantity);
  const price = quantityValue(item.unit_price, false);
  const decimals = item.currency_minor_units;
  if (value === undefined || price === undefined || !isMinorUnits(decimals)) return undefined;
  if (!validCartQuantity(item, quantity)) return undefined;
  const cost = times(exact(value), exact(price));
  if (percent === undefined) return decimalText(rounded(cost, decimals, 'nearest'));
  const tolerance = quantityValue(percent ?? 0);
  if (tolerance === undefined || tolerance > tenPercent) return undefined;
  const factor = { units: 100n * one + tolerance, scale: 8 };
  return decimalText(rounded(times(cost, factor), decimals, 'away'));
}

/** The sum of amounts, cut to the decimals of the currency; none if one of them can't be read. */
export function sumCartMoney(amounts: readonly Amount[], decimals: unknown): string | undefined {
  if (!isMinorUnits(decimals)) return undefined;
  let sum = 0n;
  for (const amount of amounts) {
    const value = quantityValue(amount, false);
    if (value === undefined) return undefined;
    sum += value;
  }
  return decimalText(rounded(exact(sum), decimals));
}
