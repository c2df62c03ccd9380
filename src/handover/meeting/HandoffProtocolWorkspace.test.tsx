/*
 * Renders the meeting page for a courier or a runner against a made-up API and works it through
 * its buttons and switches. The API answers come from one object that a test can change before it
 * has the page read again. The tests follow the code for the packages, the typed reason, the money
 * instruction and a code whose challenge has expired.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useCommand } from '../../ui/page/useCommand';
import { HandoffProtocolWorkspace } from './HandoffProtocolWorkspace';

type Props = { participant: 'COURIER' | 'KARVO'; revision: number };

/**
 * Here refresh does nothing, so a new revision from outside is what makes the page read again.
 * That lets a test choose the moment at which facts become current after a command.
 */
function Page({ participant, revision }: Props) {
  const work = { key: 'ann', actor: 'ann', active: true, revision, refresh: () => undefined };
  const command = useCommand('ann', work, work.refresh);
  return <HandoffProtocolWorkspace desk={{ work, command, disabled: command.busy }} meeting={{ assignment: 'a', task: 't', participant }} />;
}

const digits = { code: '123456', purpose: 'GOODS_RECEIPT', deadline: '2026-01-01T00:05:00Z' };
/**
 * Goods lists packages in the state INSPECTED, so another state here would leave no switch to
 * press.
 */
const parcel = { package_id: 'p', label: 'Dill', state: 'INSPECTED' };

/** The two have met, and a runner's package changes hands. */
function meet(participant: Props['participant'], handoff: object, api = {}) {
  // The ids and the participant have to match the meeting given to Page, or useMeeting refuses the
  // pair; pair_verified opens the money and goods cards.
  const pair = { assignment_id: 'a', karvo_task_id: 't', participant, assignment_generation: 1, karvo_assignment_generation: 1, pair_verified: true };
  const known = { command_binding: {}, package_revisions: { p: 1 }, package_details: [parcel], ...handoff };
  const owner = anOwner({ protocolPair: async () => pair, karvoHandoffCurrent: async () => ({ ...known }), karvoReceiptCode: async () => digits, ...api });
  const draw = (revision: number) => (
    <OwnerContext value={owner}>
      <Page participant={participant} revision={revision} />
    </OwnerContext>
  );
  const { rerender } = render(draw(1));
  return { known, readAgain: () => act(async () => rerender(draw(2))) };
}

/**
 * Waits for the control to appear before clicking, since the cards are drawn only after the reads
 * have answered.
 */
const press = async (name: string, role = 'button') => fireEvent.click(await screen.findByRole(role, { name }));

test('a courier who has the packages shows the code for them, and makes no second one by accident', async () => {
  const karvoHandoff = vi.fn(async () => ({}));
  const { readAgain } = meet('COURIER', {}, { karvoHandoff });
  await press('Dill', 'switch');
  await press('I checked the exact packages shown', 'switch');
  await press('I received these selected packages');
  await vi.waitFor(() => expect(karvoHandoff).toHaveBeenCalledOnce());
  await readAgain();
  await screen.findByText('123456');
  await press('Hide code');
  await press('I received these selected packages');
  expect(karvoHandoff).toHaveBeenCalledOnce();
});

// The receipt for goods goes out with a fixed reason through pass, which leaves the typed text
// alone. Only steps sent through tell use it up.
test('what is typed about a person stays until it is told', async () => {
  const karvoHandoff = vi.fn(async () => ({}));
  meet('COURIER', {}, { karvoHandoff });
  const reason = await screen.findByRole<HTMLInputElement>('textbox');
  fireEvent.change(reason, { target: { value: 'His brother' } });
  await press('Dill', 'switch');
  await press('I checked the exact packages shown', 'switch');
  await press('I received these selected packages');
  await vi.waitFor(() => expect(karvoHandoff).toHaveBeenCalledOnce());
  expect(reason.value).toBe('His brother');
});

test.each([
  ['COURIER', /^Give this money to Tolvar Boy/],
  ['KARVO', /^Take this money from the courier/],
] as const)('as a %s, somebody reads who pays whom', async (participant, text) => {
  // Money is due and neither received nor claimed, so the card tells each side its next step.
  meet(participant, { money_required: true, settlement: { components: { total: '41', currency: 'TJS' } } });
  await screen.findByText(text);
});

test('a code that is over doesn’t stay on view', async () => {
  const money_challenge = { challenge_id: 'c', state: 'AWAITING' };
  const { known, readAgain } = meet('KARVO', { money_required: true, protocol: { money_challenge } });
  await press('Show my private code');
  await screen.findByText('123456');
  // Changes the shared object in place, so that the copy handed out by the next read carries the
  // expired state.
  Object.assign(known, { protocol: { money_challenge: { ...money_challenge, state: 'EXPIRED' } } });
  await readAgain();
  expect(screen.queryByText('123456')).toBeNull();
});
