/*
 * Checks that a buyer who ordered for a third party reads that the code was sent once a challenge
 * is AWAITING, and doesn't read it without a challenge. The finalReceipt call is faked, while the
 * workspace and its hook run as they are.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { FinalReceipt } from '../../runtime/records/handoff';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { HandoffDesk } from '../desk';
import { FinalReceiptWorkspace } from './FinalReceiptWorkspace';

const work = { key: 'ann', actor: 'ann', active: true, revision: 1 };
/**
 * Holds just a few fields of a desk, hence the cast through object; any other field reads as
 * undefined.
 */
const desk = { work, command: { outdates: () => false }, disabled: false } as object as HandoffDesk;
const waiting = { assignment_id: 'a', state: 'HANDOFF_PENDING', recipient_kind: 'THIRD_PARTY', server_as_of: '2026-01-01T00:00:00Z' };

test.each([
  ['once', { challenge_id: 'c', state: 'AWAITING' }, 1],
  ['not before', undefined, 0],
])('whoever has ordered for somebody else reads that the code has gone to them, %s it has', async (_when, challenge, times) => {
  const finalReceipt = async (): Promise<FinalReceipt> => ({ ...waiting, challenge });
  render(
    <OwnerContext value={anOwner({ finalReceipt })}>
      <FinalReceiptWorkspace desk={desk} receipt={{ assignment: 'a', context: 1, participant: 'BUYER' }} />
    </OwnerContext>,
  );
  // This notice appears only after the receipt has been read. Without waiting for it, the case
  // that expects 0 would pass on a page still empty.
  await screen.findByText(/^The code is sent only to the assigned Recipient/);
  expect(screen.queryAllByText('The code has been sent to the recipient.')).toHaveLength(times);
});
