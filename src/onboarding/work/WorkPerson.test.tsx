/*
 * Renders the courier page inside PersonCenter on an invented runtime, and checks when the vehicle
 * can be edited and when the application can be handed in. Both tests go through ann, which varies
 * the application's state or the person and returns the submit spy.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { OnboardingPerson } from '../../runtime/records/person';
import type { TolvarRuntime } from '../../runtime/runtime';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { Presence } from '../../ui/page/Presence';
import { PersonCenter } from '../PersonCenter';
import { WorkPerson } from './WorkPerson';

const facts = { full_name: 'Ann', phone: '+992900000001', phone_country_code: 'TJ', person_country_code: 'TJ', birth_date: '' };
const vehicle = { make: 'Tesna', year: 2015, load_capacity_kg: '400' };

/** Ann wants to bring goods, and has come so far with it. */
async function ann(state: string, person: Partial<OnboardingPerson> = {}) {
  const submitRoleApplication = vi.fn(async () => ({}));
  const application = { id: 'a1', role_kind: 'COURIER', country_code: 'TJ', city_id: 'dushanbe', state, current_revision: 2, data: { vehicle } };
  // The given person is spread last, so a test's own phone or other facts replace these defaults.
  const api = {
    personOnboarding: async () => ({ actor_user_id: 'ann', profile: { current_revision: 3, data: facts }, applications: [application], ...person }),
    onboardingCountries: async () => [{ country_code: 'TJ', name: 'Tajikistan' }],
    onboardingCities: async () => ({ items: [] }),
    markets: async () => [],
    catalog: async () => [],
    submitRoleApplication,
  };
  const owner = anOwner(api, { currentUser: async () => ({ id: 'ann', role: 'driver' }) });
  Object.assign(owner.runtime, { loadWorkProfileDraft: async () => null } satisfies Partial<TolvarRuntime>);
  // The async act lets the mocked answers resolve and their updates render, so the tests query a
  // loaded page.
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <Presence part="COURIER">
          <PersonCenter first="COURIER" back={() => undefined} look={person => <WorkPerson of={person} back={() => undefined} />} />
        </Presence>
      </OwnerContext>,
    );
  });
  return submitRoleApplication;
}

test.each([
  ['DRAFT', 1],
  ['SUBMITTED', 0],
])('in an application that is %s there are %i fields for the make of a vehicle', async (state, fields) => {
  await ann(state);
  expect(screen.queryAllByRole('textbox', { name: 'qel.make' })).toHaveLength(fields);
  // A field's value doesn't count as text, so the make is found one way or the other: DRAFT gives
  // 1 field and 0 texts, SUBMITTED 0 and 1.
  expect(screen.queryAllByText('Tesna')).toHaveLength(1 - fields);
});

test.each([
  [{ verified: true }, 1],
  [{ state: 'EXPIRED' }, 0],
])('with a phone that is %o an application is handed in %i times', async (phone, times) => {
  const submit = await ann('DRAFT', { phone });
  // getByText throws if the button is missing. Zero calls for the expired phone therefore mean
  // that it was there but disabled.
  await act(async () => void fireEvent.click(screen.getByText('qel.submit')));
  expect(submit).toHaveBeenCalledTimes(times);
});
