/*
 * Pins how units, numbers and bundle definitions read in each language, including what happens to
 * unknown units, unknown languages and absent values.
 */
import { expect, test } from 'vitest';
import { languages } from '../../base/texts';
import { bundleDefinition, quantityNumber, quantityUnit, shoppingUnit } from './units';

test('Russian bunches agree with their number', () => {
  // 11 and 112 take the form for many although they end in 1 and 2, because the last two digits
  // decide first. 1.5 is not a whole number and takes the form for few; null counts as one.
  const words = ['1', '3', '5', '10', '11', '21', '112', 1.5, null].map(count => quantityUnit(count, 'bunch', 'ru'));
  expect(words).toEqual(['пучок', 'пучка', 'пучков', 'пучков', 'пучков', 'пучок', 'пучков', 'пучка', 'пучок']);
  expect(quantityUnit(5, 'kg', 'ru')).toBe('кг');
});

test.each([
  ['en', ['bunch', 'bundle', 'bundles', 'pcs.', 'kg', 'crate']],
  ['es-419', ['manojo', 'manojo', 'manojos', 'pzas.', 'kg', 'crate']],
  ['tg', ['бандча', 'бандча', 'бандча', 'дона', 'кг', 'crate']],
  ['uz', ['bog‘lam', 'bog‘lam', 'bog‘lam', 'dona', 'kg', 'crate']],
])('units agree with their number in %s', (language, words) => {
  // Covers a missing quantity, one and several, then units whose word stays the same and one that
  // no table has.
  const goods = [[null, 'bunch'], ['1', 'bundle'], ['3', 'bundle'], [5, 'piece'], [5, 'kg'], [5, 'crate']] as const;
  expect(goods.map(([quantity, unit]) => quantityUnit(quantity, unit, language))).toEqual(words);
});

test('a unit of the seller’s own stays as it is', () => {
  // 'constructor' is a property every plain object inherits, so the lookup must not mistake it for
  // a known unit.
  expect([' kg ', 'crate', 'constructor', '', null].map(unit => shoppingUnit(unit, 'ru'))).toEqual(['кг', 'crate', 'constructor', '—', '—']);
});

test('numbers have the mark of the language', () => {
  // 'fr' is not among the languages and gets the English point.
  const marked = [...languages, 'fr'].map(language => quantityNumber('1.25', language));
  expect(marked).toEqual(['1.25', '1,25', '1,25', '1.25', '1,25', '1.25']);
  expect([quantityNumber(1.25, 'en'), quantityNumber(null, 'ru')]).toEqual(['1.25', '—']);
});

test('the demo definition is translated, any other is shown as written', () => {
  const demo = '1 bunch = 25 g parsley + 25 g dill · SYNTHETIC DEMO';
  expect(bundleDefinition(demo, 'ru')).toBe('1 пучок: 25 г петрушки + 25 г укропа · Демо');
  // An unsupported language gets the original text here, not the English wording, which has a
  // colon in place of the equals sign.
  expect(bundleDefinition(demo, 'de')).toBe(demo);
  expect(['10 eggs', '', undefined].map(text => bundleDefinition(text, 'ru'))).toEqual(['10 eggs', '—', '—']);
});
