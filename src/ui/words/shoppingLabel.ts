/*
 * Prepares names for buyers. A name passes first through the test data check, which replaces it
 * whole, then loses its identifiers, and falls back to the caller's text or a dash if nothing is
 * left. The compact form runs on that result and strips the demo marks last.
 */
import { copy } from '../../base/texts';
import { withoutIds } from './reference';

const testLabels = copy({
  market: ['Test market', 'Тестовый рынок', 'Бозори санҷишӣ', 'Mercado de prueba', 'Sinov bozori'],
  seller: ['Test seller', 'Тестовый продавец', 'Фурӯшандаи санҷишӣ', 'Vendedor de prueba', 'Sinov sotuvchisi'],
  product: ['Test product', 'Тестовый товар', 'Моли санҷишӣ', 'Producto de prueba', 'Sinov mahsuloti'],
  category: ['Test category', 'Тестовая категория', 'Категорияи санҷишӣ', 'Categoría de prueba', 'Sinov toifasi'],
  point: ['Test point', 'Тестовая точка', 'Нуқтаи санҷишӣ', 'Punto de prueba', 'Sinov nuqtasi'],
});

export type NameKind = 'market' | 'seller' | 'product' | 'category' | 'point';

/** Test data is marked in capitals: a "synthetic engine oil" is real. */
const testData = /SYNTHETIC|NOT[_ ]OPERATIONAL|\bQEL\b|\bD\d+\s+DEV\b/;
/**
 * Eight hex digits, a hyphen and at least 27 more characters: exactly the length of a UUID, or
 * longer.
 */
const onlyAnId = /^[0-9a-f]{8}-[0-9a-f-]{27,}$/i;

/**
 * Guesses from the words alone and never answers 'category' or 'point'; a caller has to pass
 * those. Market is tried first, so "market shop" is a market.
 */
function kindOf(name: string): NameKind {
  if (/market|рынок/i.test(name)) return 'market';
  return /business|seller|shop|магазин/i.test(name) ? 'seller' : 'product';
}

/** A name as buyers read it: no identifiers, and test data called by its name. */
export function shoppingLabel(text: unknown, language: string, fallback?: string | null, kind?: NameKind): string {
  const name = typeof text === 'string' ? text : '';
  // Must precede the removal of identifiers, since the label replaces the entire name.
  if (testData.test(name)) return testLabels(language, kind ?? kindOf(name));
  return (onlyAnId.test(name) ? '' : withoutIds(name)) || fallback || '—';
}

/**
 * The lookahead leaves the next dot in place, so "Anor · demo · Fruit" becomes "Anor · Fruit" and
 * keeps its separator.
 */
const demoAfterDot = /\s*·\s*(?:demo|демо)(?=\s*(?:·|$))/gi;
const demoFirst = /^\s*(?:demo|демо)\s*·/i;
/**
 * Without the g flag, unlike the pattern for replacing, so repeated test() calls carry no position
 * over.
 */
const demoPart = /(?:^|·)\s*(?:demo|демо)\s*(?:·|$)/i;

export const hasDemoLabel = (text: string): boolean => demoPart.test(text);

/** The same without "DEMO" between the dots. */
export const compactBuyerLabel = (text: unknown, language: string, kind?: NameKind): string =>
  shoppingLabel(text, language, undefined, kind).replace(demoAfterDot, '').replace(demoFirst, '').trim();
