/*
 * Checks that choices are titled, listed and translated by code or by word, and that unknown
 * values pass through unharmed.
 */
import { expect, test } from 'vitest';
import {
  observationDetailChosen,
  observationDetailOptions,
  observationDetailTitle,
  observationDetailValue,
} from './observation';

test('packaging and condition are named in the language, and in English for others', () => {
  expect([1, 5].map(index => observationDetailTitle('de', index))).toEqual(['Product condition', '']);
  expect(observationDetailOptions('en', 'packaging_observation').map(({ value }) => value).join(' ')).toBe(
    'UNPACKED BAG BOX CONTAINER NET OTHER UNKNOWN',
  );
  // 'Malla' is the Spanish word for NET, so a stored word is translated just as its code is.
  expect(['NET', 'Malla'].map(value => observationDetailValue('ru', 'packaging_observation', value))).toEqual(['Сетка', 'Сетка']);
});

test('what is no choice stays as it is, and counts as none', () => {
  expect(observationDetailValue('en', 'packaging_observation', 'constructor')).toBe('constructor');
  const values = ['UNKNOWN', 'NET', 'constructor', 1];
  // NET is a choice of the other field, `constructor` is merely inherited, and 1 is no text.
  expect(values.map(value => observationDetailChosen('condition_observation', value))).toEqual([true, false, false, false]);
});
