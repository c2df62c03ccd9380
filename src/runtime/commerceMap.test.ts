import { expect, test } from 'vitest';
import { currentMapResponse, mapCoordinate, venueName } from './commerceMap';

const query = { search_epoch: '4', country_code: 'TJ', city_id: 'c', venue_id: '' };
const answer = {
  search_epoch: '4',
  scope: { country_code: 'TJ', city_id: 'c' },
  generation: 'g',
  map_and_list_share_results: true,
};

test.each([
  ['of this search', answer, true],
  ['of an earlier search', { ...answer, search_epoch: '3' }, false],
  ['served again for this search', { ...answer, search_epoch: '1', last_known: true, cache_request_epoch: '4' }, true],
  ['served again for an earlier search', { ...answer, last_known: true, cache_request_epoch: '3' }, false],
  ['of another city', { ...answer, scope: { ...answer.scope, city_id: 'd' } }, false],
  ['of one venue', { ...answer, scope: { ...answer.scope, venue_id: 'v' } }, false],
  ['without a generation', { ...answer, generation: '' }, false],
  ['whose list differs from its map', { ...answer, map_and_list_share_results: false }, false],
])('an answer %s is current: %s', (_case, given, current) => {
  expect(currentMapResponse(given, query)).toBe(current);
});

test.each([
  [{ latitude: '38.5', longitude: '68.8' }, [68.8, 38.5]],
  [{ latitude: null, lat: 10, lon: 0 }, [0, 10]],
  [{ latitude: 91, longitude: 0 }, null],
  [{ latitude: 0, longitude: '' }, null],
  [{ latitude: 'north', longitude: 0 }, null],
  [{}, null],
])('%j stands at %j', (record, place) => {
  expect(mapCoordinate(record)).toEqual(place);
});

test('a venue without a name in the language has its own', () => {
  const venue = { display_names: { ru: '' }, name: '', venue: { name: 'Korvon' } };
  expect([venueName(venue, 'ru'), venueName({ name: 7 }, 'ru')]).toEqual(['Korvon', '']);
});
