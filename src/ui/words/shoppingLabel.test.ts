/*
 * Pins how names reach buyers: test data replaced by a label, identifiers removed, and demo marks
 * cut only where they fill a whole part between dots.
 */
import { expect, test } from 'vitest';
import { compactBuyerLabel, hasDemoLabel, type NameKind, shoppingLabel } from './shoppingLabel';

/**
 * Upper-case hex, so the cases that use it also need the identifier patterns to ignore case.
 */
const id = '0A1B2C3D-0000-4000-8000-000000000000';

// QELbakery stays because its mark is not a separate word, and "Synthetic" stays because the marks
// count only in capitals. The 'de' row shows English standing in for a language without words.
test.each<[unknown, string, NameKind | undefined, string]>([
  ['SYNTHETIC Dushanbe market', 'ru', undefined, 'Тестовый рынок'],
  ['QEL bakery', 'en', 'point', 'Test point'],
  ['QELbakery', 'en', 'point', 'QELbakery'],
  ['D12 DEV', 'en', undefined, 'Test product'],
  ['Shop NOT_OPERATIONAL', 'de', undefined, 'Test seller'],
  ['Synthetic engine oil', 'en', undefined, 'Synthetic engine oil'],
  [id, 'en', undefined, 'Fallback'],
  [`Apples ${id}`, 'en', undefined, 'Apples'],
  [5, 'en', undefined, 'Fallback'],
])('buyers read %j in %s as a %s: %s', (name, language, kind, label) => {
  expect(shoppingLabel(name, language, 'Fallback', kind)).toBe(label);
});

test('a name that says nothing is a dash', () => expect(shoppingLabel(id, 'en')).toBe('—'));

test.each([
  ['Anor · DEMO', 'Anor', true],
  ['Демо · Anor · demo · Fruit', 'Anor · Fruit', true],
  ['Anor · Demonstration', 'Anor · Demonstration', false],
  ['Demo fruit', 'Demo fruit', false],
])('"%s" without its demo marks is "%s"', (name, compact, marked) => {
  expect(compactBuyerLabel(name, 'en')).toBe(compact);
  expect(hasDemoLabel(name)).toBe(marked);
});
