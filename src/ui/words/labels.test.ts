/*
 * Pins how codes, names, reasons and tab words read, above all where no text exists and the value
 * itself must show.
 */
import { expect, test } from 'vitest';
import { businessLabel, businessName, businessNavLabel, businessReason } from './labels';

const demo = 'Synthetic QEL new market business 0a1b2c3d';

// An unknown language falls back to English, a ninth digit makes the demo name an ordinary one,
// and "constructor" must not find a member that objects inherit.
test.each([
  ['SOLD_OUT', 'en', 'Sold out'],
  ['SOLD_OUT', 'de', 'Sold out'],
  ['0A1B2C3D-0000-4000-8000-000000000000', 'ru', 'Запись'],
  [demo, 'en', 'Test business · DEMO'],
  [`${demo}4`, 'en', `${demo}4`],
  ['constructor', 'en', 'constructor'],
  ['', 'en', '—'],
  [undefined, 'en', '—'],
  [0, 'en', '0'],
])('the label of %s in %s is "%s"', (value, language, label) => {
  expect(businessLabel(value, language)).toBe(label);
});

test('a name that happens to be a code stays a name', () => {
  expect(businessName('ACTIVE', 'ru')).toBe('ACTIVE');
  expect(businessName(null, 'ru')).toBe('');
});

test('a reason tells the outcome; one that is not known stands as it is', () => {
  expect(businessReason('OWNER_WITHDREW_PROFILE_DRAFT', 'en')).toBe('Request withdrawn');
  // ACTIVE has a text as a label, yet reasons are looked up among the outcomes alone.
  expect(businessReason('ACTIVE', 'en')).toBe('ACTIVE');
  expect(businessReason(null, 'en')).toBe('—');
});

test('tabs have shorter words where the language has them', () => {
  expect(businessNavLabel('uz', 'orders')).toBe('Buyurtma');
  expect(businessNavLabel('ru', 'tools')).toBe('Учёт');
});
