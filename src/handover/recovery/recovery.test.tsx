import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { DutyCase, PaymentHandle } from '../../runtime/records/recovery';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { HandoffDesk } from '../desk';
import { ParticipantPaymentRecoveryWorkspace } from './ParticipantPaymentRecoveryWorkspace';
import { PhysicalRecoveryWorkspace } from './PhysicalRecoveryWorkspace';

/** A card on a page whose facts are read again, and whose commands arrive. */
function card(Card: React.ComponentType<{ desk: HandoffDesk }>, api: { [Name in keyof TolvarAPI]?: unknown }) {
  const owner = anOwner(api);
  const command = { run: async (act: (api: TolvarAPI) => Promise<unknown>) => act(owner.api).then(() => true) };
  const draw = (revision: number) => {
    const work = { key: 'shop', actor: 'ann', active: true, revision, refresh: () => undefined };
    return (
      <OwnerContext value={owner}>
        <Card desk={{ work, command, disabled: false } as object as HandoffDesk} />
      </OwnerContext>
    );
  };
  const { rerender } = render(draw(1));
  return { readAgain: () => rerender(draw(2)) };
}

const type = async (title: string, value: string) => fireEvent.change(await screen.findByLabelText(title), { target: { value } });
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

const unclear = (order_id: string): PaymentHandle => ({ order_id, order_revision: 1, source: { attempt_id: `transfer of ${order_id}` } });

test('what is said about money goes to the order on screen, also when another one comes first by now', async () => {
  const ownPaymentRecovery = vi.fn(async () => ({ items: [unclear('melons')] }));
  const openPreSentRecovery = vi.fn(async () => ({ id: 'case' }));
  const { readAgain } = card(ParticipantPaymentRecoveryWorkspace, { ownPaymentRecovery, openPreSentRecovery });
  await type('Reason', 'Nothing came');
  ownPaymentRecovery.mockResolvedValue({ items: [unclear('apples'), unclear('melons')] });
  readAgain();
  await screen.findByRole('button', { name: 'Open payment clarification · 2' });
  press('Clarify payment');
  expect(openPreSentRecovery.mock.calls).toEqual([['melons', expect.objectContaining({ attempt_id: 'transfer of melons', reason: 'Nothing came' })]]);
});

const parcel = (package_id: string) => ({
  package_id,
  package_label: package_id,
  revision: 1,
  own_evidence: { id: package_id, current: true, condition: 'PRESENT' },
});

test('a package that was looked at says nothing about the next one', async () => {
  const known = { case_id: 'c', case_revision: 1, state: 'OPEN', packages: [parcel('P1'), parcel('P2')], data: { handover: { P1: {}, P2: {} } } };
  card(PhysicalRecoveryWorkspace, {
    physicalRecoveryOwn: async () => ({ items: [{ case_id: 'c', assignment_id: 'a', order_id: 'o', party: 'RECEIVER' }] }),
    lastMileRecovery: async () => known as object as DutyCase,
  });
  await type('Reason and facts', 'Brought back');
  fireEvent.change((await screen.findAllByLabelText('Inspection observations'))[0]!, { target: { value: 'All there' } });
  const good = ['Package count matches', 'Labels match', 'Packaging is safe', 'Required equipment is used'];
  for (const check of good) fireEvent.click(screen.getAllByRole('switch', { name: check })[0]!);
  const accept = screen.getAllByRole('button', { name: 'I personally received and inspected these goods' });
  expect(accept.map(button => button.getAttribute('aria-disabled') === 'true')).toEqual([false, true]);
});
