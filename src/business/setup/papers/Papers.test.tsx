/*
 * Mounts the tabs for market participations and profile drafts on a made-up desk and API, and
 * counts what they show. Both tests go through one helper, which renders the tab inside act so
 * that its first reads can settle before anything is counted. They check that papers about another
 * point, or drafts of another business, are left out although the API returns them.
 */
import { act, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { expect, test } from 'vitest';
import type { TolvarAPI } from '../../../runtime/api';
import { anOwner } from '../../../testing/AtWork';
import { InBusiness } from '../../../testing/business';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import type { Desk, TabPageProps, TabProps } from '../../desk/index';
import { Participations } from './Participations';
import { ProfileDrafts } from './ProfileDrafts';

const paper = { id: 'paper', business_id: 'shop', state: 'DRAFT', current_revision: 1 };
const draft = { ...paper, data: { name: 'Greens', base_business_revision: 1 } };
const Page = ({ children }: TabPageProps) => children;

/**
 * The calls of a test are spread after the default ones and can replace them. The empty command is
 * neither busy nor pending, so it locks nothing.
 */
async function open(Tab: ComponentType<TabProps>, api: { [Name in keyof TolvarAPI]?: unknown }) {
  const work = { key: 'ann', actor: 'ann', business: 'shop', language: 'en', t: (key: string) => key, active: true, revision: 1 };
  const desk = { work, command: {}, point: { id: 'stall', market_id: 'bazaar' }, Page, registerLeaveGuard: () => () => undefined };
  const owner = anOwner({ business: async () => ({ id: 'shop', name: 'Greens', current_revision: 1 }), market: async () => ({ id: 'bazaar' }), ...api });
  await act(async () =>
    void render(
      <OwnerContext value={owner}>
        <InBusiness>
          <Tab desk={desk as object as Desk} />
        </InBusiness>
      </OwnerContext>,
    ),
  );
}

// A paper about the stall itself is opened at once, so the list and its button for a new one are
// not drawn. One about the store is filtered out, which leaves an empty list with that button. The
// market here has no time zone, so the button is disabled, but it is still found by its role.
test.each([
  ['stall', 0],
  ['store', 1],
])('where the stall trades is still to be told, though it is known of the %s: %i', async (commercial_subject_point_id, begins) => {
  const found = { ...paper, commercial_subject_point_id };
  await open(Participations, { marketParticipations: async () => ({ items: [found] }), marketParticipation: async () => found, marketPlacementHistory: async () => ({}) });
  expect(screen.queryAllByRole('button', { name: 'tolvar.location.new' })).toHaveLength(begins);
});

test.each([
  ['shop', 1],
  ['rival', 0],
])('of the drafts of %s as many are shown: %i', async (business_id, shown) => {
  await open(ProfileDrafts, { profileDrafts: async () => [{ ...draft, business_id }] });
  expect(screen.queryAllByText('Greens')).toHaveLength(shown);
});
