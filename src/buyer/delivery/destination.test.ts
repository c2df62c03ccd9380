/*
 * Checks when agreedAddress returns the person's own saved address, the copy in the order, or
 * nothing.
 */
import { expect, test } from 'vitest';
import type { OnboardingPerson } from '../../runtime/records/person';
import { agreedAddress } from './destination';

const home = { id: 'h', street_or_area: 'Lomonosov', house_or_building: '4', landmark: null, floor: 2 };
const person = { profile: { data: { saved_addresses: [home] } } } as unknown as OnboardingPerson;

test('an order goes to an address of its buyer, however it tells of it, as long as that is the same', () => {
  expect(agreedAddress(person, { saved_address_id: 'h', address: 'Lomonosov, 4' })).toBe(home);
  // Another order of fields and a missing landmark instead of null still count as the same
  // address.
  expect(agreedAddress(person, { destination: { floor: 2, house_or_building: '4', street_or_area: 'Lomonosov', id: 'h' } })).toBe(home);
  // Floor 3 against the saved 2 makes the facts differ, so the order's own copy is returned.
  const left = { ...home, floor: 3 };
  expect(agreedAddress(person, { destination: left })).toBe(left);
  // Here the line differs and there is no copy to fall back on.
  expect(agreedAddress(person, { saved_address_id: 'h', address: 'Lomonosov, 5' })).toBeUndefined();
});
