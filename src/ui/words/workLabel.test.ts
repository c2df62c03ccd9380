/*
 * Checks the wording functions of `workLabel.ts` through their visible output in several
 * languages. `workLabel` gets a small stand-alone catalogue as its third argument, while
 * `workNotice`, `workReferenceLabel` and `workTranslation` run on their default one. The remaining
 * tests cover how notices collapse to fixed sentences, how reasons against work are merged, and
 * when a record shows part of its id.
 */
import { expect, test } from 'vitest';
import { workLabel, workMessages, workNotice, workReferenceLabel, workTranslation } from './workLabel';

/**
 * Its last eight characters, `0000beef`, are the part that shows up in the expected labels.
 */
const id = '0a1b2c3d-0000-4000-8000-00000000beef';

/**
 * Two entries are themselves raw: `RUNNING_LATE` leads to `CASH`, and the shop text contains
 * `tolvar-boy`. Their rows pass only if a text found in the catalogue goes through `workLabel` a
 * second time.
 */
const known: Record<string, string> = {
  'tolvar.cashNotReserve': 'Efectivo aparte',
  'tolvar.source.SELLER_SHOP': 'Synthetic shop of the tolvar-boy',
  'tolvar.state.RUNNING_LATE': 'CASH',
};
/**
 * The language is ignored and an unlisted key gives undefined, so a row can match only the keys in
 * `known`.
 */
const texts = (_language: string, key: string) => known[key];

// Several rows guard the order of the steps. The `SYNTHETIC` text with a date keeps its wording
// because dates are handled before the test mark: 10:20 at +05:00 becomes 05:20 UTC. Day 45 fits
// the date pattern but cannot be parsed, so only that part turns into the unknown text.
test.each([
  [true, 'ru', 'Да'],
  [0, 'en', '0'],
  [[], 'en', 'To be confirmed'],
  ['', 'en', '—'],
  ['OFFERED', 'en', 'The action result is being checked'],
  ['currency_required', 'uz', 'Valyuta tasdiqlanmagan'],
  ['12.345 TJS', 'en', '12.35 TJS'],
  ['Агент № 7', 'ru', 'Tolvar Boy'],
  ['Efectivo aparte', 'es-419', 'El efectivo declarado es aparte de la reserva y del saldo bancario.'],
  ['FOOD_SAFE', 'ru', 'Подходит для продуктов'],
  ['SELLER_SHOP', 'en', 'Synthetic shop of the Tolvar Boy'],
  ['RUNNING_LATE', 'en', 'Cash'],
  ['CASH, CARD', 'en', 'Cash, Card'],
  ['ACCEPTED, CASH', 'en', 'To be confirmed, Cash'],
  ['SYNTHETIC 2024-03-05T10:20:30+05:00', 'es-419', 'SYNTHETIC 5 mar 2024, 05:20 UTC'],
  ['2024-03-05T10:20:30Z', 'tg', '5 марти 2024, 10:20 UTC'],
  ['Until 2024-03-45T10:20:30Z', 'en', 'Until To be confirmed'],
  ['SYNTHETIC goods', 'en', 'Test data'],
  ['Goods, SYNTHETIC', 'en', 'Goods, SYNTHETIC'],
  ['Synthetic engine oil', 'en', 'Synthetic engine oil'],
  ['NEW_CODE_2', 'en', 'To be confirmed'],
  ['FRAGILE', 'en', 'FRAGILE'],
  [`Package ${id}`, 'en', 'Package #0000beef'],
])('%j reads in %s: %s', (value, language, label) => expect(workLabel(value, language, texts)).toBe(label));

test('a notice about funds or missing offers is said in plain words', () => {
  expect(workNotice('Transfer: A2 blocked', 'en')).toBe('Funds verification is not available yet');
  expect(workNotice('No current suitable offers now', 'en')).toBe('No suitable new offers yet');
  // An empty notice stays empty here, although `workLabel` turns an empty value into a dash.
  expect([workNotice('', 'en'), workNotice('Wait here', 'en')]).toEqual(['', 'Wait here']);
});

/**
 * Any other key comes back unchanged, and the code `OTHER` must then end as the general review
 * text, not as its key.
 */
const t = (key: string) => (key === 'tolvar.blocker.POINT_CLOSED' ? 'The point is closed' : key);

test('each reason against work is told once', () => {
  // Reasons arrive as bare codes or nested under `detail.blockers`. Both of these are about the
  // phone, so five reasons give four messages.
  const phones = ['WORKING_PHONE_REQUIRED', { detail: { blockers: ['PHONE_POSSESSION:1'] } }];
  expect(workMessages([...phones, 'POINT_CLOSED', 'BANK_SOURCE', 'OTHER'], 'en', t)).toEqual([
    'Working phone is not verified',
    'The point is closed',
    'Funds verification is not available yet',
    'Needs checking',
  ]);
  // An object without codes still signals a problem, whereas null signals nothing.
  expect(workMessages([{}], 'en', t)).toEqual(['Needs checking']);
  expect(workMessages([null], 'en', t)).toEqual([]);
});

test('test records are told apart by their ids', () => {
  expect(workReferenceLabel('SYNTHETIC task', id, 'en')).toBe('Test data · #0000beef');
  expect(workReferenceLabel('Task', id, 'en')).toBe('Task');
});

test('a key has its plainer words in the five languages only', () => {
  expect(workTranslation('tolvar.expires', 'Expires', 'ru')).toBe('Действует до');
  // For German neither the plainer words nor a translation applies, so the fallback text is
  // returned as it was given.
  expect(workTranslation('tolvar.expires', 'Läuft ab', 'de')).toBe('Läuft ab');
  expect(workTranslation('tolvar.other', 'CASH', 'ru')).toBe('Наличные');
});
