import { ensure } from './failure';

/** An exact number: a count of units, each ten to the minus `scale`. No floating point comes near it. */
export type Decimal = { readonly units: bigint; readonly scale: number };

const tenTo = (power: number): bigint => 10n ** BigInt(power);

/** The number that a text writes out: digits, perhaps with "-" before them and a fraction after a point. */
export function decimal(text: string): Decimal | undefined {
  const [, whole, fraction = ''] = /^(-?\d+)(?:\.(\d+))?$/.exec(text) ?? [];
  return whole === undefined ? undefined : { units: BigInt(whole + fraction), scale: fraction.length };
}

/** Whether a text says "nothing" in digits, as "0" or "0.00" does. */
export const isZero = (text: string): boolean => decimal(text)?.units === 0n;

/** Moves the point to the right, or to the left for a negative power. */
export function timesTenTo({ units, scale }: Decimal, power: number): Decimal {
  return power > scale ? { units: units * tenTo(power - scale), scale: 0 } : { units, scale: scale - power };
}

export const times = (a: Decimal, b: Decimal): Decimal => ({ units: a.units * b.units, scale: a.scale + b.scale });

/** Exact, with as many decimals as the finer of the two. */
export function plus(a: Decimal, b: Decimal): Decimal {
  const scale = Math.max(a.scale, b.scale);
  return { units: rounded(a, scale).units + rounded(b, scale).units, scale };
}

export const negative = ({ units, scale }: Decimal): Decimal => ({ units: -units, scale });

/** Below zero when the first is smaller, above when it is larger. */
export const compare = (a: Decimal, b: Decimal): number => {
  const { units } = plus(a, negative(b));
  return units < 0n ? -1 : units > 0n ? 1 : 0;
};

/** With so many decimals. What is cut off rounds towards zero, away from it, or to the nearer with a half away from zero. */
export function rounded({ units, scale }: Decimal, decimals: number, to: 'zero' | 'nearest' | 'away' = 'zero'): Decimal {
  if (decimals >= scale) return { units: units * tenTo(decimals - scale), scale: decimals };
  const unit = tenTo(scale - decimals);
  const rest = units % unit;
  const far = to === 'away' ? rest !== 0n : to === 'nearest' && (rest < 0n ? -rest : rest) * 2n >= unit;
  const step = far ? (rest < 0n ? -1n : 1n) : 0n;
  return { units: units / unit + step, scale: decimals };
}

/** All decimals are written, also the zeros at the end. */
export function decimalText({ units, scale }: Decimal): string {
  const digits = String(units < 0n ? -units : units).padStart(scale + 1, '0');
  const point = digits.length - scale;
  const fraction = scale ? `.${digits.slice(point)}` : '';
  return `${units < 0n ? '-' : ''}${digits.slice(0, point)}${fraction}`;
}

/** A quantity as it goes to the server: what was typed, if it can be read exactly with at most so many decimals. */
export function exactQuantity(text: string, precision = 6, allowZero = false): string {
  const fraction = /^\d{1,18}(?:\.(\d{1,6}))?$/.exec(text);
  ensure(fraction && (fraction[1]?.length ?? 0) <= precision && (allowZero || /[1-9]/.test(text)), 'SCAN_QUANTITY_INVALID');
  return text;
}
