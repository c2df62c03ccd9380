/*
 * Checks that a step tells whoever fills in an application when they lack the right it needs. Each
 * step is rendered once without the right and once with it, and the notice is looked for by its
 * text.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { anOwner } from '../../../testing/AtWork';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import type { StepProps } from './fields';
import { PaymentStep } from './PaymentStep';
import { StaffStep } from './StaffStep';

/** Whether a step says to somebody with these rights that it isn't theirs. */
function isDenied(Step: typeof PaymentStep, ...rights: readonly string[]): boolean {
  // `t` gives back the key itself, so the notice can be found as 'tolvar.denied'.
  const work = { active: true, t: (key: string) => key, language: 'en', can: (right: string) => rights.includes(right) };
  // `mayFill` has to be true, as StaffStep shows the notice to nobody else.
  const props = { desk: { work, command: {} }, partner: { entries: {}, mayFill: true, invitee: '' }, application: {} };
  const { unmount } = render(
    <OwnerContext value={anOwner({ businessMembers: async () => [] })}>
      <Step {...(props as object as StepProps)} />
    </OwnerContext>,
  );
  const found = screen.queryByText('tolvar.denied') !== null;
  // `screen` searches the whole page, so a notice left from the first render would be found again
  // in the second.
  unmount();
  return found;
}

test.each([
  ['payments_manage', PaymentStep],
  ['members_manage', StaffStep],
])('whoever fills in an application is told of a step that they can’t do without %s', (right, Step) => {
  expect([isDenied(Step), isDenied(Step, right)]).toEqual([true, false]);
});
