import { copy } from '../base/texts';

export const units = copy({
  kg: ['kg', 'кг', 'кг', 'kg', 'kg'],
  g: ['g', 'г', 'г', 'g', 'g'],
  piece: ['pc.', 'шт.', 'дона', 'pza.', 'dona'],
  each: ['pc.', 'шт.', 'дона', 'pza.', 'dona'],
  pcs: ['pcs.', 'шт.', 'дона', 'pzas.', 'dona'],
  bunch: ['bunch', 'пучок', 'бандча', 'manojo', 'bog‘lam'],
  bundle: ['bundle', 'пучок', 'бандча', 'manojo', 'bog‘lam'],
  pack: ['pack', 'уп.', 'баста', 'paq.', 'qadoq'],
  l: ['L', 'л', 'л', 'L', 'l'],
  mm: ['mm', 'мм', 'мм', 'mm', 'mm'],
  ml: ['mL', 'мл', 'мл', 'mL', 'ml'],
});

/** The short word of a unit in which goods are sold; a unit of the seller's own stays as it is. */
export function shoppingUnit(unit: string | number | null | undefined, language: string): string {
  const name = String(unit ?? '').trim();
  return units(language, name) ?? (name || '—');
}
