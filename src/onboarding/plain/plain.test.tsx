/*
 * Drives the plain look through the real PersonCenter, with a made-up owner whose loads answer at
 * once. ann draws the page with the given addresses and returns the mock that records each profile
 * save; press and type then act on the page, and the tests compare what was sent. Words are found
 * by their text keys, such as qel.save, while countries and cities are found by name.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TolvarRuntime } from '../../runtime/runtime';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { Presence } from '../../ui/page/Presence';
import { PersonCenter } from '../PersonCenter';
import { PlainPerson } from './PlainPerson';

const facts = { full_name: 'Ann', phone: '+992900000001', phone_country_code: 'TJ', person_country_code: 'TJ', birth_date: '' };
/**
 * The point starts out confirmed, so a test can see it being cleared. floor is a number and lat
 * and lon are text, just as the editor writes them.
 */
const home = { id: 'h', label: 'HOME', country_code: 'TJ', city_id: 'dushanbe', street_or_area: 'Potters Street', floor: 3, lat: '38.5', lon: '68.7', map_confirmed: true };

/** Ann has so many addresses, and looks at them in the plain look. */
async function ann(saved_addresses: readonly object[]) {
  const savePersonProfile = vi.fn(async (_body: object) => ({}));
  const owner = anOwner({
    personOnboarding: async () => ({ actor_user_id: 'ann', profile: { current_revision: 3, data: { ...facts, saved_addresses } }, phone: { required: false } }),
    onboardingCountries: async () => [{ country_code: 'TJ', name: 'Tajikistan' }],
    onboardingCities: async () => ({ items: [{ id: 'dushanbe', name: 'Dushanbe' }] }),
    savePersonProfile,
  });
  // No draft is left from before, so the page starts from the facts of the server.
  Object.assign(owner.runtime, { loadBusinessProfileDraft: async () => null } satisfies Partial<TolvarRuntime>);
  // The async act lets the mocked loads finish before a test looks for anything on the page.
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <Presence part="SELLER">
          <PersonCenter back={() => undefined} look={person => <PlainPerson of={person} back={() => undefined} />} />
        </Presence>
      </OwnerContext>,
    );
  });
  return savePersonProfile;
}
/**
 * The same text can stand on the page more than once. For qel.save, 0 is the button of the profile
 * card and 1 that of the addresses, which appears only after an edit.
 */
const press = (text: string, nth = 0) => act(async () => void fireEvent.click(screen.getAllByText(text)[nth]!));
const type = (name: string, value: string) => act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }));
/**
 * getByRole throws when there are several switches, so this works only with a single address on
 * the page.
 */
const isRight = () => screen.getByRole('switch').getAttribute('aria-checked');

test('whoever moves an address confirms its point anew', async () => {
  const save = await ann([home]);
  // A new street alone leaves the point confirmed; the new lat below clears it.
  await type('qel.street', 'Caravan Avenue');
  expect(isRight()).toBe('true');
  await type('qel.lat', '38.6');
  expect(isRight()).toBe('false');
  // An emptied floor is sent as 0, not as empty text.
  await type('qel.floor', '');
  await press('qel.WORK');
  await press('qel.save', 1);
  const saved_addresses = [{ ...home, label: 'WORK', street_or_area: 'Caravan Avenue', lat: '38.6', floor: 0, map_confirmed: false }];
  // Comparing all calls also proves that there was exactly one save.
  expect(save.mock.calls).toEqual([[expect.objectContaining({ saved_addresses })]]);
});

test('in the plain look countries and cities stand there without a press', async () => {
  const save = await ann([home]);
  await press('Dushanbe');
  // Pressing the country that is already chosen still empties the city, so the city pressed before
  // it is gone from what is sent.
  await press('Tajikistan', 2);
  await press('qel.save', 1);
  expect(save.mock.calls).toEqual([[expect.objectContaining({ saved_addresses: [{ ...home, city_id: '', map_confirmed: false }] })]]);
});

test('an eleventh address can’t be added', async () => {
  // Nine addresses leave room for one. The first press makes ten, and the second meets a disabled
  // button.
  await ann(Array.from({ length: 9 }, (_, index) => ({ ...home, id: String(index) })));
  await press('qel.addAddress');
  await press('qel.addAddress');
  expect(screen.getAllByText('qel.remove')).toHaveLength(10);
});
