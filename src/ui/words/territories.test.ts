/*
 * Pins the order in which the sources of a city or country name are tried, and which countries
 * count as available for work.
 */
import { expect, test } from 'vitest';
import { serviceCountryAvailable, territoryCityName, territoryCountryName } from './territories';

// The first row keeps its outer spaces, because a translation is returned as it came. In the
// third, a blank translation hides the nested one, and the code decides. Dushanbe under RU misses
// the table, so its code is only capitalised.
test.each([
  [{ city_names: { ru: ' Пянджикент ' }, city_code: 'dushanbe' }, 'TJ', 'ru', ' Пянджикент '],
  [{ city_names: { ru: '' }, data: { city_names: { ru: 'Пянджикент' } } }, 'TJ', 'ru', 'Пянджикент'],
  [{ city_names: { ru: ' ' }, data: { city_names: { ru: 'Пянджикент' } }, city_code: 'kulob' }, 'TJ', 'ru', 'Куляб'],
  [{ city_code: ' DushanBe ' }, 'TJ', 'ru', 'Душанбе'],
  [{ city_code: ' DushanBe ' }, 'RU', 'ru', 'Dushanbe'],
  [{ city_code: 'nizhny_novgorod-2' }, 'RU', 'en', 'Nizhny novgorod 2'],
  [{ local_name: 'Samarqand', city_name: 'Samarkand' }, 'UZ', 'uz', 'Samarqand'],
  [{ local_name: 'Samarqand', city_name: 'Samarkand' }, 'UZ', 'en', 'Samarkand'],
  [{}, 'UZ', 'en', 'Uzbekistan'],
  [{}, 'KZ', 'en', 'KZ'],
])('the city %j of %s in %s is "%s"', (city, country, language, name) => {
  expect(territoryCityName(city, country, language)).toBe(name);
});

test('a country outside the table goes by the name that came with it', () => {
  // The table wins over the name passed in, even for a language it lacks, where English is used.
  expect(territoryCountryName('TJ', 'de', 'Republic')).toBe('Tajikistan');
  expect(territoryCountryName('KZ', 'ru', 'Казахстан')).toBe('Казахстан');
  expect(territoryCountryName('KZ', 'ru', '')).toBe('KZ');
});

test('work is offered in any country but the United States', () => {
  // KZ passes although the list of choices does not have it; an empty or absent country does not.
  expect(['TJ', 'KZ', 'US', '', undefined].filter(serviceCountryAvailable)).toEqual(['TJ', 'KZ']);
});
