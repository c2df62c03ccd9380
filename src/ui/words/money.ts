import { type Decimal, decimal, decimalText, plus, rounded, timesTenTo } from '../../base/decimal';
import { type Texts, textIn } from '../../base/texts';
import { amount as asItIs } from '../../runtime/answers';
import { quantityNumber, shoppingUnit } from './units';

const notConfirmed: Texts = ['Currency not confirmed', 'Валюта не подтверждена', 'Асъор тасдиқ нашудааст', 'Moneda sin confirmar', 'Valyuta tasdiqlanmagan'];

export const currencyNotConfirmed = (language = 'en'): string => textIn(notConfirmed, language);

/** An amount as it is written: a text, or a number in its shortest form. */
const written = (value: unknown): string =>
  typeof value === 'string' || (typeof value === 'number' && Number.isFinite(value)) ? String(value) : '';

/** Reads an amount that may be written with an exponent, as "2.5e-2". */
function readAmount(value: unknown): Decimal | undefined {
  const [, digits = '', exponent = 0] = /^(.*?)(?:e([+-]?\d+))?$/i.exec(written(value).trim()) ?? [];
  const number = decimal(digits);
  const power = Number(exponent);
  return number && Math.abs(power) <= 10_000 ? timesTenTo(number, power) : undefined;
}

/** An amount with two decimals, a half rounded away from zero. */
export function formatExactDecimalAmount(value: unknown): string | undefined {
  const number = readAmount(value);
  return number && decimalText(rounded(number, 2, 'nearest'));
}

export function normalizeCurrencyCode(value: unknown): string | undefined {
  const code = typeof value === 'string' ? value.trim().toUpperCase() : '';
  return /^[A-Z]{3}$/.test(code) ? code : undefined;
}

type MoneyTexts = {
  /** Shown for an amount that is no number. */
  readonly invalidText?: string;
  /** Shown for a currency that isn't known. */
  readonly missingCurrencyText?: string;
  readonly language?: string;
};

/** Money with two decimals and its currency. An amount never stands without a currency. */
export function formatCurrencyAmount(value: unknown, currency: unknown, texts: MoneyTexts = {}): string {
  const amount = formatExactDecimalAmount(value);
  if (amount === undefined) return texts.invalidText ?? '—';
  const code = normalizeCurrencyCode(currency);
  if (code) return `${quantityNumber(amount, texts.language ?? 'en')} ${code}`;
  const missing = texts.missingCurrencyText;
  return missing && missing !== 'currency_required' ? missing : currencyNotConfirmed(texts.language);
}

/** The one currency on which all that is known agrees. */
export function resolveRecordCurrency(...currencies: readonly unknown[]): string | undefined {
  const codes = new Set(currencies.flatMap(currency => normalizeCurrencyCode(currency) ?? []));
  return codes.size === 1 ? [...codes][0] : undefined;
}

/** The exact sum, with the decimals of the finest amount; none if one of them is no number. */
export function sumExactAmounts(amounts: readonly unknown[]): string | undefined {
  let sum: Decimal = { units: 0n, scale: 0 };
  for (const amount of amounts) {
    const number = decimal(written(amount));
    if (!number) return undefined;
    sum = plus(sum, number);
  }
  return decimalText(sum);
}

/** Money as buyers and sellers read it: nothing is rounded, and at least two decimals show. */
export function buyerAmount(
  value: string | number | null | undefined,
  currency: string | null | undefined,
  language: string,
): string {
  const [, whole, fraction = ''] = (typeof value === 'string' && /^(-?\d+)(?:\.(\d+))?$/.exec(value)) || [];
  if (whole === undefined) return asItIs(value, currency);
  const number = quantityNumber(`${whole}.${fraction.replace(/0+$/, '').padEnd(2, '0')}`, language);
  if (!currency) return number;
  return `${number} ${language === 'ru' && currency === 'RUB' ? '₽' : currency}`;
}

type Priced = { readonly currency_code?: string | null | undefined; readonly unit?: string | null | undefined };

/** "12,80 TJS / кг". Where that is too long for a line, the stroke goes to the next one with its unit. */
export const unitPrice = (price: string | number | null | undefined, { currency_code, unit }: Priced, language: string): string =>
  `${buyerAmount(price, currency_code, language)} /\u00a0${shoppingUnit(unit, language)}`;
