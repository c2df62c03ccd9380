import { decimal } from '../../src/base/decimal';
import { languages } from '../../src/base/texts';
import { shoppingUnit } from '../../src/catalogue/units';
import type { ImportFacts } from '../../src/runtime/records/imports';
import type { OfferPolicy } from '../../src/runtime/records/offers';
import { longestName } from '../body';
import { findRule, productCalled } from '../market/catalogue';
import { isDay } from '../operation';
import { checkDigit } from '../stock/codes';
import { isWeighed } from '../stock/goods';

/** What the service makes of a line: what it would record, by which rule, and what is wrong with it. */
export type Examined = { readonly proposal: ImportFacts; readonly rule?: OfferPolicy | undefined; readonly errors: readonly string[] };

const bare = (word: string) => word.toLowerCase().replace(/\.$/, '');

/** The units by the words that price lists have for them. */
const units = new Map([
  ...['kg', 'g', 'piece', 'bunch', 'pack', 'l', 'ml'].flatMap(unit =>
    [unit, ...languages.map(language => shoppingUnit(unit, language))].map(word => [bare(word), unit] as const),
  ),
  ['гр', 'g'],
  ['литр', 'l'],
  ['пуч', 'bunch'],
  ['банд', 'bunch'],
]);

const unitIn = (text?: string) => text && (units.get(bare(text)) ?? text);

/** "1,500" can be both fifteen hundred and one and a half. */
const isGrouped = (digits: string): boolean => /^[1-9]\d{0,2}(,\d{3}|\.\d{3})$/.test(digits);

/** A number as people write it: "1 234,50", "1,234.50", "12.5". What is none stays as it is written. */
function numberIn(text: string): string {
  const digits = text.replace(/[\s']/g, '');
  const point = Math.max(digits.lastIndexOf(','), digits.lastIndexOf('.'));
  const isWhole = point < 0 || digits.indexOf(digits[point]!) < point;
  const number = isWhole ? digits.replace(/[.,]/g, '') : `${digits.slice(0, point).replace(/[.,]/g, '')}.${digits.slice(point + 1)}`;
  return decimal(number) ? number : text;
}

/** The same for what can be counted: bunches have no thousandths. */
const countIn = (text: string, unit: string): string =>
  !isWeighed(unit) && isGrouped(text.trim()) ? text.replace(/\D/g, '') : numberIn(text);

/** A day as people write it: "31.12.2026", "1.5.2027". */
const dayIn = (text: string): string =>
  text.replace(/^(\d\d?)\.(\d\d?)\.(\d{4})/, (_all, day: string, month: string, year: string) => `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`);

/** Where nothing else is said, clocks show the time of the market. */
const here = '+05:00';

/** A moment as people write it: a day, perhaps with the time. What is none stays as it is written. */
function momentIn(text: string): string {
  const [, day, time = '00:00', zone = here] = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d?:\d\d(?::\d\d(?:\.\d+)?)?)(Z|[+-]\d\d:\d\d)?)?$/.exec(dayIn(text)) ?? [];
  const moment = new Date(`${day}T${time.replace(/^\d:/, '0$&')}${zone}`);
  return isDay(day) && !Number.isNaN(moment.getTime()) ? moment.toISOString() : text;
}

function isNumber(text: string, least: 0 | 1, decimals = 6): boolean {
  const number = decimal(text);
  return number !== undefined && number.units >= least && number.scale <= decimals;
}

const retail: Readonly<Record<number, string>> = { 8: 'EAN8', 12: 'UPCA', 13: 'EAN13', 14: 'GTIN14' };

/** The kind of a code, unless it can't be one: the last digit of a retail code proves the others. */
function symbologyOf(code: string, named = ''): string | undefined {
  const byLength = /^\d+$/.test(code) ? retail[code.length] : undefined;
  const kind = named.toUpperCase().replace(/[^A-Z\d]/g, '') || byLength || 'CODE128';
  const isRetail = Object.values(retail).includes(kind);
  const isRight = isRetail ? kind === byLength && checkDigit(code.slice(0, -1)) === code.at(-1) : /^[\x20-\x7e]{1,48}$/.test(code);
  return isRight ? kind : undefined;
}

const given = (facts: ImportFacts): ImportFacts =>
  Object.fromEntries(Object.entries(facts).flatMap(([column, text]) => (text?.trim() ? [[column, text.trim()]] : [])));

/** The codes of what holds. */
export const named = (faults: Readonly<Record<string, unknown>>): readonly string[] => Object.keys(faults).filter(code => faults[code]);

export type Country = { readonly currency: string; readonly decimals: number };

/**
 * Reads the texts of a line. `defaults` stand in for what it leaves out; `known` is the rule of the offer that it is
 * about, when there is one.
 */
export function examine(line: ImportFacts, defaults: ImportFacts, country: Country, known?: OfferPolicy | null): Examined {
  const own = given(line);
  const { product_id, category_id, template_key, unit: usualUnit, ...others } = given(defaults);
  const unit = unitIn(own.unit);

  const product = own.product_id ?? productCalled(own.name ?? '')?.id;
  // The chosen category sells by other units too.
  const chosen = [...(unit ? [`by_${unit}`] : []), template_key].map(key => ({ product_id, category_id, template_key: key }));
  const matches = product ? [{ product_id: product }] : own.category_id ? [own] : chosen;
  const match = matches.find(findRule);
  const rule = known ?? (match && findRule(match));

  const sold = unit ?? (product ? undefined : usualUnit) ?? rule?.unit ?? '';
  const numbers = (['price', 'quantity', 'cost', 'pack_quantity'] as const).flatMap(column => {
    const text = own[column];
    if (!text) return [];
    const isCount = column === 'quantity' || column === 'pack_quantity';
    return [[column, isCount ? countIn(text, sold) : column === 'cost' && isGrouped(text) ? text : numberIn(text)] as const];
  });
  const proposal: ImportFacts = {
    ...others,
    ...own,
    ...given({ ...match }),
    ...Object.fromEntries(numbers),
    ...(own.expiry && { expiry: dayIn(own.expiry) }),
    ...(own.source_as_of && { source_as_of: momentIn(own.source_as_of) }),
    ...(own.pack_unit && { pack_unit: unitIn(own.pack_unit) }),
    unit: sold,
    currency: (own.currency ?? others.currency ?? country.currency).toUpperCase(),
  };
  const { name, price = '', barcode, symbology, expiry, availability, pack_unit, pack_quantity } = proposal;
  const kind = barcode && symbologyOf(barcode, symbology);
  const wrongNumbers = numbers.filter(([column, number]) => column !== 'price' && !isNumber(number, column === 'pack_quantity' ? 1 : 0));
  // What stands after a ":" is the unit that is right, or the column that is wrong.
  const faults = {
    import_name_required: !name,
    text_too_long: name && name.length > longestName,
    import_price_invalid: !isNumber(price, 1),
    country_price_precision_invalid: isNumber(price, 1) && !isNumber(price, 1, country.decimals),
    import_currency_invalid: proposal.currency !== country.currency,
    import_catalogue_choice_required: !rule,
    [`import_unit_invalid:${rule?.unit}`]: rule && proposal.unit !== rule.unit,
    ...Object.fromEntries(wrongNumbers.map(([column]) => [`import_number_invalid:${column}`, true])),
    'import_pack_invalid:pack_unit': pack_unit === sold && pack_quantity && pack_quantity !== '1',
    'import_barcode_invalid:barcode': barcode && !kind,
    'import_expiry_invalid:expiry': expiry && !isDay(expiry),
    'import_availability_invalid:availability': availability && !['AVAILABLE', 'UNAVAILABLE', 'SOLD_OUT'].includes(availability),
  };
  return { proposal: kind ? { ...proposal, symbology: kind } : proposal, rule, errors: named(faults) };
}
