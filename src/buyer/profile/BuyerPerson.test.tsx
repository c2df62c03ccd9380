/*
 * Mounts the real profile on a saved address, edits it and presses save while the profile has no
 * phone. The address lacks nothing, so the phone alone stands in the way, and the buyer must land
 * on the contact page with the reason shown.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { PersonCenter } from '../../onboarding';
import type { TolvarRuntime } from '../../runtime/runtime';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { Presence } from '../../ui/page/Presence';
import { BuyerPerson } from './BuyerPerson';
import { buyerFormText } from './texts';

// The address has a city, so the editor would draw the map; the test needs nothing from it.
vi.mock('../../maps/views', () => ({ BusinessCommerceMap: () => null }));

const back = () => undefined;

test('who can’t save an address before their phone is known is led to where they tell it', async () => {
  const home = { id: 'h', label: 'HOME', country_code: 'TJ', city_id: 'dushanbe', street_or_area: 'Potters Street', house_or_building: '1', lat: '38.5', lon: '68.7', map_confirmed: true };
  // "Ann" passes the check of the name, which comes first, so the empty phone is the first problem
  // found.
  const data = { full_name: 'Ann', phone: '', phone_country_code: 'TJ', person_country_code: 'TJ', birth_date: '', saved_addresses: [home] };
  const owner = anOwner({
    personOnboarding: async () => ({ actor_user_id: 'ann', profile: { current_revision: 3, data }, phone: { required: false } }),
    onboardingCountries: async () => [{ country_code: 'TJ', name: 'Tajikistan' }],
    onboardingCities: async () => ({ items: [{ id: 'dushanbe', name: 'Dushanbe' }] }),
    markets: async () => [],
  });
  Object.assign(owner.runtime, { loadBuyerProfileDraft: async () => null } satisfies Partial<TolvarRuntime>);
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <Presence part="BUYER">
          <PersonCenter back={back} look={person => <BuyerPerson of={person} back={back} at={{ section: 'addresses', address: 'h' }} />} />
        </Presence>
      </OwnerContext>,
    );
  });
  // Save stays disabled until something differs from the saved address.
  fireEvent.change(screen.getByLabelText('qel.street'), { target: { value: 'Caravan Avenue' } });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save address' })));
  // A profile exists, so a missing phone leads to the contact page and not to the personal one.
  expect(screen.queryByLabelText('qel.phone')).not.toBeNull();
  screen.getByText(buyerFormText('en', 'phone'));
});
