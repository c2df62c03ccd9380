/*
 * Draws the recovery cards with a faked API and checks that what was typed about one order,
 * transfer, package or case stays with it and doesn't pass to another. `card` mounts a card once;
 * its `readAgain` draws the same tree with a higher revision, which makes the card ask the API
 * again. A test therefore changes the fake's answer first and calls `readAgain` after that, then
 * waits for something that only the new answer shows. Fields and buttons are found by their
 * English wording.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { DutyCase, PaymentHandle } from '../../runtime/records/recovery';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useCommand } from '../../ui/page/useCommand';
import type { HandoffDesk } from '../desk';
import { ParticipantPaymentRecoveryWorkspace } from './ParticipantPaymentRecoveryWorkspace';
import { PaymentRecoveryWorkspace } from './PaymentRecoveryWorkspace';
import { PhysicalRecoveryWorkspace } from './PhysicalRecoveryWorkspace';

type Card = React.ComponentType<{ desk: HandoffDesk }>;

/**
 * A component of its own because `useCommand` is a hook and `Card` needs its result through the
 * desk.
 */
function Page({ revision, Card }: { revision: number; Card: Card }) {
  // Key and actor stay the same on every draw, so only the revision tells the card that facts may
  // have changed. `refresh` does nothing: a finished command doesn't cause a new reading here, and
  // a test has to call `readAgain` for that.
  const work = { key: 'shop', actor: 'ann', active: true, revision, refresh: () => undefined };
  const command = useCommand(work.key, work, work.refresh);
  return <Card desk={{ work, command, disabled: command.busy }} />;
}

/** A card on a page whose facts are read again, and whose commands arrive. */
function card(Card: Card, api: { [Name in keyof TolvarAPI]?: unknown }) {
  const owner = anOwner(api);
  const draw = (revision: number) => (
    <OwnerContext value={owner}>
      <Page revision={revision} Card={Card} />
    </OwnerContext>
  );
  let revision = 1;
  const { rerender } = render(draw(revision));
  return { readAgain: () => rerender(draw((revision += 1))) };
}

/**
 * Waits for the field, because a card shows it only after its first answer. `press` doesn't wait:
 * its button has to be there already, or the test fails.
 */
const type = async (title: string, value: string) => fireEvent.change(await screen.findByLabelText(title), { target: { value } });
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

/**
 * The attempt's name is made from the order's, 'transfer of melons' for 'melons', so that a
 * request shows which order it was meant for.
 */
const unclear = (order_id: string): PaymentHandle => ({ order_id, order_revision: 1, source: { attempt_id: `transfer of ${order_id}` } });

test('what is said about money goes to the order on screen, also when another one comes first by now', async () => {
  const ownPaymentRecovery = vi.fn(async () => ({ items: [unclear('melons')] }));
  const openPreSentRecovery = vi.fn(async () => ({ id: 'case' }));
  const { readAgain } = card(ParticipantPaymentRecoveryWorkspace, { ownPaymentRecovery, openPreSentRecovery });
  await type('Reason', 'Nothing came');
  // 'apples' now stands where 'melons' was. A card that went by position would send the typed
  // reason to the wrong order.
  ownPaymentRecovery.mockResolvedValue({ items: [unclear('apples'), unclear('melons')] });
  readAgain();
  // The count of 2 proves that the new list is on screen. Pressing before that would test the old
  // list, where nothing can be mixed up.
  await screen.findByRole('button', { name: 'Open payment clarification · 2' });
  press('Clarify payment');
  const said = ['melons', expect.objectContaining({ attempt_id: 'transfer of melons', reason: 'Nothing came' })];
  await vi.waitFor(() => expect(openPreSentRecovery.mock.calls).toEqual([said]));
});

/**
 * Both cards have the same order and differ only in `attempt_id`, so a reason kept by order alone
 * would appear in both fields.
 */
const Transfers: Card = ({ desk }) =>
  ['first', 'second'].map(attempt_id => (
    <PaymentRecoveryWorkspace key={attempt_id} desk={desk} handle={{ order_id: 'melons', order_revision: 1, source: { attempt_id, display_amount: '7.00' } }} onOpened={() => undefined} />
  ));

test('what is said about one transfer says nothing about another one of the same order', async () => {
  card(Transfers, { openPreSentRecovery: async () => ({ id: 'case' }) });
  // Nobody knows whether it went: nothing is given back yet.
  expect(screen.queryByText('Return amount')).toBeNull();
  // The fields themselves are kept, not their values, so the later checks read what stands in them
  // at that moment.
  const reasons = screen.getAllByLabelText('Reason').map(field => field as HTMLInputElement);
  fireEvent.change(reasons[0]!, { target: { value: 'Nothing came' } });
  expect(reasons.map(({ value }) => value)).toEqual(['Nothing came', '']);
  fireEvent.click(screen.getAllByRole('button', { name: 'Clarify payment' })[0]!);
  await vi.waitFor(() => expect(reasons[0]!.value).toBe(''));
});

const parcel = (package_id: string) => ({
  package_id,
  package_label: package_id,
  revision: 1,
  own_evidence: { id: package_id, current: true, condition: 'PRESENT' },
});

test('a package that was looked at says nothing about the next one, which waits until it is known how things stand', async () => {
  const known = { case_id: 'c', case_revision: 1, state: 'OPEN', packages: [parcel('P1'), parcel('P2')], data: { handover: { P1: {}, P2: {} } } };
  const { readAgain } = card(PhysicalRecoveryWorkspace, {
    physicalRecoveryOwn: async () => ({ items: [{ case_id: 'c', assignment_id: 'a', order_id: 'o', party: 'RECEIVER' }] }),
    lastMileRecovery: async () => known as object as DutyCase,
    lastMileRecoveryAction: async () => known,
  });
  await type('Reason and facts', 'Brought back');
  fireEvent.change((await screen.findAllByLabelText('Inspection observations'))[0]!, { target: { value: 'All there' } });
  const good = ['Package count matches', 'Labels match', 'Packaging is safe', 'Required equipment is used'];
  for (const check of good) fireEvent.click(screen.getAllByRole('switch', { name: check })[0]!);
  const [first, second] = screen.getAllByRole('button', { name: 'I personally received and inspected these goods' });
  // A button without the attribute counts as one that can be pressed, since null isn't 'true'.
  const canPress = () => [first, second].map(button => button!.getAttribute('aria-disabled') !== 'true');
  // Only the first package has its observations and four checks filled in, which gives [true,
  // false].
  expect(canPress()).toEqual([true, false]);
  await act(async () => first!.click());
  // After the command both are blocked, also the first, until the facts have been read again.
  expect(canPress()).toEqual([false, false]);
  await act(async () => readAgain());
  expect(canPress()).toEqual([true, false]);
});

const reason = () => screen.getByLabelText<HTMLTextAreaElement>('Reason and facts').value;
const custodian = (case_id: string) => ({ case_id, assignment_id: case_id, order_id: case_id, party: 'CUSTODIAN' });

test('what was said about the goods of one order goes on in their case, and says nothing about those of the next', async () => {
  const late = { task_id: 'task', trigger: 'DEADLINE', task_revision: 1, assignment_generation: 1, order_id: 'first' };
  // Typed as a promise of any object, because the answer changes its shape on the way from
  // `candidates` to `items`.
  const physicalRecoveryOwn = vi.fn(async (): Promise<object> => ({ candidates: [late] }));
  const { readAgain } = card(PhysicalRecoveryWorkspace, {
    physicalRecoveryOwn,
    lastMileRecovery: async (_assignment: string, case_id: string) => ({ case_id, case_revision: 1, state: 'OPEN', packages: [parcel(case_id)], data: {} }),
  });
  await type('Reason and facts', 'Fell off the cart');
  // The same order now has a case, so the reason typed before the case existed must still be
  // there.
  physicalRecoveryOwn.mockResolvedValue({ items: [custodian('first')] });
  readAgain();
  fireEvent.click(await screen.findByRole('tab', { name: 'Goods are destroyed or spoiled' }));
  expect(reason()).toBe('Fell off the cart');
  physicalRecoveryOwn.mockResolvedValue({ items: [custodian('next')] });
  readAgain();
  // Waits until the next case is drawn; before that the field would still belong to the first one.
  await screen.findByText('next');
  expect(reason()).toBe('');
  expect(screen.getByRole('tab', { name: 'Goods are destroyed or spoiled' }).ariaSelected).toBe('false');
});
