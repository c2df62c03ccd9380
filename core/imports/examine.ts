import { decimal } from '../../src/base/decimal';
import { languages } from '../../src/base/texts';
import { shoppingUnit } from '../../src/catalogue/units';
import type { ImportFacts } from '../../src/runtime/records/imports';
import type { OfferPolicy } from '../../src/runtime/records/offers';
import { longestName } from '../body';
import { findRule, productCalled } from '../market/catalogue';
import { isDay } from '../market/operation';
import { checkDigit } from '../stock/codes';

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

/** A number as people write it: "1 234,50", "1,234.50", "12.5". What is none stays as it is written. */
function numberIn(text: string): string {
  const digits = text.replace(/[\s']/g, '');
  const point = Math.max(digits.lastIndexOf(','), digits.lastIndexOf('.'));
  const number = point < 0 ? digits : `${digits.slice(0, point).replace(/[.,]/g, '')}.${digits.slice(point + 1)}`;
  return decimal(number) ? number : text;
}

/** A day as people write it: "31.12.2026". */
const dayIn = (text: string): string => text.replace(/^(\d\d)\.(\d\d)\.(\d{4})$/, '$3-$2-$1');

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
  const unit = own.unit && (units.get(bare(own.unit)) ?? own.unit);

  const product = own.product_id ?? productCalled(own.name ?? '')?.id;
  // The chosen category sells by other units too.
  const chosen = [...(unit ? [`by_${unit}`] : []), template_key].map(key => ({ product_id, category_id, template_key: key }));
  const matches = product ? [{ product_id: product }] : own.category_id ? [own] : chosen;
  const match = matches.find(findRule);
  const rule = known ?? (match && findRule(match));

  const numbers = (['price', 'quantity', 'cost', 'pack_quantity'] as const).flatMap(column =>
    own[column] ? [[column, numberIn(own[column])] as const] : [],
  );
  const proposal: ImportFacts = {
    ...others,
    ...own,
    ...given({ ...match }),
    ...Object.fromEntries(numbers),
    ...(own.expiry && { expiry: dayIn(own.expiry) }),
    unit: unit ?? (product ? undefined : usualUnit) ?? rule?.unit ?? '',
    currency: (own.currency ?? others.currency ?? country.currency).toUpperCase(),
  };
  const { name, price = '', barcode, symbology, expiry, availability } = proposal;
  const kind = barcode && symbologyOf(barcode, symbology);
  const wrongNumbers = numbers.filter(([column, number]) => column !== 'price' && !isNumber(number, 0));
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
    'import_barcode_invalid:barcode': barcode && !kind,
    'import_expiry_invalid:expiry': expiry && !isDay(expiry),
    'import_availability_invalid:availability': availability && !['AVAILABLE', 'UNAVAILABLE', 'SOLD_OUT'].includes(availability),
  };
  return { proposal: kind ? { ...proposal, symbology: kind } : proposal, rule, errors: named(faults) };
}
