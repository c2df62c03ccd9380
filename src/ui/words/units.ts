import { catalogue, copy, isLanguage, type Language } from '../../base/texts';
import { shoppingUnit, units } from '../../catalogue/units';

export { shoppingUnit } from '../../catalogue/units';

type Text = string | number | null | undefined;

/** The same words after a number; where the form isn't here, the word never changes. */
const counted = copy({
  'piece few': ['pcs.', 'шт.', 'дона', 'pzas.', 'dona'],
  'each few': ['pcs.', 'шт.', 'дона', 'pzas.', 'dona'],
  'bunch few': ['bunches', 'пучка', 'бандча', 'manojos', 'bog‘lam'],
  'bunch many': ['bunches', 'пучков', 'бандча', 'manojos', 'bog‘lam'],
  'bundle few': ['bundles', 'пучка', 'бандча', 'manojos', 'bog‘lam'],
  'bundle many': ['bundles', 'пучков', 'бандча', 'manojos', 'bog‘lam'],
  'pack few': ['packs', 'уп.', 'баста', 'paqs.', 'qadoq'],
  // What changes hands, with whatever is in it
  'package one': ['package', 'посылка', 'баста', 'paquete', 'paket'],
  'package few': ['packages', 'посылки', 'баста', 'paquetes', 'paket'],
  'package many': ['packages', 'посылок', 'баста', 'paquetes', 'paket'],
});

type Form = 'one' | 'few' | 'many';

const oneOrMore = (quantity: string): Form => (Number(quantity) === 1 ? 'one' : 'few');

/** "1 пучок, 3 пучка, 5 пучков, 1,5 пучка" */
function russianForm(quantity: string): Form {
  if (!/^\d+$/.test(quantity)) return 'few';
  const rest = Number(quantity.slice(-2));
  const last = rest % 10;
  if (rest - last === 10 || last === 0 || last > 4) return 'many';
  return last === 1 ? 'one' : 'few';
}

/** How a language writes numbers. Its own rules, because not every phone's `Intl` knows them. */
const habits: Readonly<Record<Language, { mark: '.' | ','; form: (quantity: string) => Form }>> = {
  en: { mark: '.', form: oneOrMore },
  ru: { mark: ',', form: russianForm },
  tg: { mark: ',', form: oneOrMore },
  'es-419': { mark: '.', form: oneOrMore },
  uz: { mark: ',', form: oneOrMore },
};
const habitsOf = (language: string) => habits[isLanguage(language) ? language : 'en'];

/** Which form of a word stands after a number. */
export const formAfter = (quantity: string, language: string): Form => habitsOf(language).form(quantity);

/** The word of a unit as it stands after a quantity. */
export function quantityUnit(quantity: Text, unit: Text, language: string): string {
  const form = formAfter(String(quantity ?? '') || '1', language);
  return counted(language, `${unit} ${form}`) ?? shoppingUnit(unit, language);
}

/** A decimal number with the mark of the language. */
export const quantityNumber = (value: Text, language: string): string =>
  String(value ?? '—').replace('.', habitsOf(language).mark);

/** "2,5 кг", from a unit that may be written as a code: "KG". What isn't known is left out. */
export function quantityText(quantity: string | null | undefined, unit: string | null | undefined, language: string): string {
  const number = quantity ? quantityNumber(quantity, language) : '';
  return unit ? `${number} ${unitAfter(quantity, unit, language)}`.trim() : number;
}

/** The word of such a unit after a quantity; one of the seller's own stays as it is written. */
export function unitAfter(quantity: Text, unit: string, language: string): string {
  const word = unit.toLowerCase();
  return quantityUnit(quantity, units(language, word) === undefined ? unit : word, language);
}

const demoDefinitions = catalogue({
  '1 bunch = 25 g parsley + 25 g dill · SYNTHETIC DEMO': [
    '1 bunch: 25 g parsley + 25 g dill · Demo',
    '1 пучок: 25 г петрушки + 25 г укропа · Демо',
    '1 бандча: 25 г ҷаъфарӣ + 25 г шибит · Демо',
    '1 manojo: 25 g de perejil + 25 g de eneldo · Demo',
    '1 bog‘lam: 25 g petrushka + 25 g shivit · Demo',
  ],
});

/** What one unit of an offer is made of. */
export const bundleDefinition = (text: string | null | undefined, language: string): string =>
  demoDefinitions(language, text ?? '') ?? (text || '—');
