import { catalogue, copy } from '../../base/texts';

const units = copy({
  kg: ['kg', 'кг', 'кг', 'kg', 'kg'],
  g: ['g', 'г', 'г', 'g', 'g'],
  piece: ['pc.', 'шт.', 'дона', 'pza.', 'dona'],
  pcs: ['pcs.', 'шт.', 'дона', 'pzas.', 'dona'],
  bunch: ['bunch', 'пучок', 'бандча', 'manojo', 'bog‘lam'],
  bundle: ['bundle', 'пучок', 'бандча', 'manojo', 'bog‘lam'],
  pack: ['pack', 'уп.', 'баста', 'paq.', 'qadoq'],
  l: ['L', 'л', 'л', 'L', 'l'],
  ml: ['mL', 'мл', 'мл', 'mL', 'ml'],
});

type Text = string | number | null | undefined;

/** The short word of a unit in which goods are sold; a unit of the seller's own stays as it is. */
export function shoppingUnit(unit: Text, language: string): string {
  const name = String(unit ?? '').trim();
  return units(language, name) ?? (name || '—');
}

/** "1 пучок, 3 пучка, 5 пучков, 1,5 пучка" */
function russianBunches(quantity: string): string {
  if (!/^\d+$/.test(quantity)) return 'пучка';
  const rest = Number(quantity.slice(-2));
  const last = rest % 10;
  if (rest - last === 10 || last === 0 || last > 4) return 'пучков';
  return last === 1 ? 'пучок' : 'пучка';
}

/** The word of a unit as it stands after a quantity. */
export function quantityUnit(quantity: Text, unit: Text, language: string): string {
  const inBunches = unit === 'bunch' || unit === 'bundle';
  return language === 'ru' && inBunches ? russianBunches(String(quantity ?? '')) : shoppingUnit(unit, language);
}

/** A decimal number with the mark of the language. */
export function quantityNumber(value: Text, language: string): string {
  const text = String(value ?? '—');
  return language === 'ru' ? text.replace('.', ',') : text;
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
