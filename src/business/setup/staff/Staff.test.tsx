import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Membership } from '../../../runtime/records';
import { anOwner } from '../../../testing/AtWork';
import { InBusiness } from '../../../testing/business';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import { useCommand } from '../../../ui/page/useCommand';
import type { Desk, TabPageProps } from '../../desk/index';
import { Staff } from './Staff';

const bob: Membership = {
  id: 'm',
  user_id: 'bob',
  business_id: 'shop',
  display_name: 'Bob',
  role: 'MEMBER',
  status: 'ACTIVE',
  permissions: ['business_view'],
  trading_point_id: null,
  grant_scope: null,
  current_revision: 1,
};
const Page = ({ children }: TabPageProps) => children;

function Tab({ revision }: { revision: number }) {
  const session = { active: true, revision };
  const work = { ...session, key: 'ann shop', actor: 'ann', business: 'shop', language: 'en', t: (key: string) => key, can: () => true };
  const desk = { work, command: useCommand('ann', session), Page, registerLeaveGuard: () => () => undefined };
  return <Staff desk={desk as object as Desk} />;
}

const press = (name: RegExp) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const explain = (text: string) =>
  act(async () => void fireEvent.change(screen.getByLabelText(/tolvar.reason/), { target: { value: text } }));

test('who changes a member again before the list is read anew is told of nobody else’s change', async () => {
  let stored = bob;
  const owner = anOwner({
    businessMembers: async () => [stored],
    memberHistory: async () => [],
    updateMember: async () => (stored = { ...bob, status: 'INVITED', current_revision: 2 }),
  });
  const tab = (revision: number) => (
    <OwnerContext value={owner}>
      <InBusiness>
        <Tab revision={revision} />
      </InBusiness>
    </OwnerContext>
  );
  const { rerender } = await act(async () => render(tab(1)));
  await press(/Bob/);
  await explain('She asked');
  await press(/Save/);
  await press(/Bob/);
  await explain('And again');
  await act(async () => rerender(tab(2)));
  expect(screen.queryByText(/changed meanwhile/)).toBeNull();
});
