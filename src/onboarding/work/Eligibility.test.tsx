/*
 * Opens the courier's work profile for a person whose phone has expired and checks its main
 * heading, with the server's answers and the kept draft replaced by fixed ones.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { TolvarRuntime } from '../../runtime/runtime';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { Presence } from '../../ui/page/Presence';
import { WorkVisualProvider } from '../../ui/work/WorkVisual';
import { WorkProfile } from '.';

test('whoever gets no new work reads at the top that it is about that', async () => {
  // The state EXPIRED is enough for phoneGap to answer 'expired'; no valid_until is needed.
  const phone = { required: true, verified: false, state: 'EXPIRED' };
  const owner = anOwner(
    { personOnboarding: async () => ({ actor_user_id: 'ann', phone }), onboardingCountries: async () => [] },
    { currentUser: async () => ({ id: 'ann', role: 'driver' }) },
  );
  // useProfile builds this name from the part: COURIER gives 'Work'. Null stands for no kept
  // draft.
  Object.assign(owner.runtime, { loadWorkProfileDraft: async () => null } satisfies Partial<TolvarRuntime>);
  // Awaited, so that the reads settle before the heading is looked up.
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <WorkVisualProvider role="COURIER">
          <Presence part="COURIER">
            <WorkProfile back={() => undefined} />
          </Presence>
        </WorkVisualProvider>
      </OwnerContext>,
    );
  });
  expect(screen.getByRole('heading', { level: 1 }).textContent).toBe('Eligibility status');
});
