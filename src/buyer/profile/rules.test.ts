// @vitest-environment node
import { expect, test } from 'vitest';
import type { SavedAddress } from '../../runtime/records/person';
import { buyerProfileProblem, moved } from './rules';

const facts = { full_name: 'Ann', phone: '+992900000001', person_country_code: 'TJ', phone_country_code: 'TJ' };
/**
 * Both coordinates lie on the very edge of what is allowed, one with blanks around it, and a
 * landmark stands in for the building. The first row thus proves that all of these pass.
 */
const home: SavedAddress = { id: 'home', country_code: 'TJ', city_id: 'dushanbe', street_or_area: 'Potters Street', landmark: 'School', lat: '90', lon: ' -180 ', map_confirmed: true };

// Each row gives the expected problem, a change to the facts and a change to the address. Rows
// with two gaps fix the order: a one-letter name comes before a blank phone, and a missing city
// before a missing street.
test.each<[string | undefined, object, Partial<SavedAddress>?]>([
  [undefined, {}],
  ['name', { full_name: ' A ', phone: ' ' }],
  ['phone', { phone: ' ' }],
  ['country', { phone_country_code: '' }],
  ['city', {}, { city_id: '', street_or_area: '' }],
  ['address', {}, { landmark: ' ' }],
  ['point', {}, { country_code: '' }],
  ['point', {}, { lat: '90.1' }],
  ['point', {}, { lat: ' ' }],
  ['point', {}, { map_confirmed: false }],
])('%s', (problem, change, address) => {
  const typed = { ...facts, ...change, saved_addresses: [{ ...home, ...address }] };
  expect(buyerProfileProblem(typed, true)).toBe(problem);
  // The same faulty address goes unnoticed when addresses aren't checked.
  if (address) expect(buyerProfileProblem(typed, false)).toBeUndefined();
});

test('a street stays when its city is chosen after it, and goes with another city', () => {
  expect(moved({ ...home, city_id: '' }, { city_id: 'dushanbe' })).toEqual({ city_id: 'dushanbe' });
  expect(moved(home, { city_id: 'khujand' })).toMatchObject({ city_id: 'khujand', street_or_area: '', lat: '' });
});
