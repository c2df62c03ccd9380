/*
 * Drives usePickup through two reads and two commands, with a real useCommand and answers that the
 * test releases by hand. It shows that a typed reason outlives a step that doesn't send it, and
 * that the counter stays shut between a command and the next finished read.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';
import type { SellerPickup } from '../../runtime/records/handoff';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useCommand } from '../../ui/page/useCommand';
import type { HandoffDesk } from '../desk';
import { usePickup } from './usePickup';

/**
 * The portion, work and role repeat what the hook is called with below, because usePickup checks
 * that an answer belongs to the pickup it asked for.
 */
const view = { portion_id: 'p', work_id: 'w', recipient_role: 'KARVO', server_as_of: '2026-01-01T00:00:00Z', packages: [] } as object as SellerPickup;

test('what is said to a step at the counter counts once, and the next step waits until it is known how things stand', async () => {
  // One answer for each expected read. The second stays open after the revision moves to 2, so the
  // test can look at the hook in between; a third read would find the list empty and throw.
  const answers = [deferred<SellerPickup>(), deferred<SellerPickup>()];
  const owner = anOwner({ sellerPickup: () => answers.shift()!.promise, sellerPickupAction: async () => ({}) });
  const [first, second] = answers;
  const { result, rerender } = renderHook(
    ({ revision }) => {
      const work = { key: 'shop', actor: 'ann', active: true, revision };
      const command = useCommand('shop', work, () => undefined);
      return usePickup({ work, command, disabled: false } as object as HandoffDesk, { portion: 'p', role: 'KARVO', collection: 'w' });
    },
    { initialProps: { revision: 1 }, wrapper: ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  await act(async () => first!.resolve(view));
  expect(result.current.disabled).toBe(false);
  await act(async () => result.current.setReason('Counted twice'));
  // Goods change hands without a word.
  await act(async () => void result.current.act(async () => ({})));
  expect(result.current.reason).toBe('Counted twice');
  await act(async () => result.current.press('MONEY_CLAIM'));
  expect(result.current.reason).toBe('');
  rerender({ revision: 2 });
  expect(result.current.disabled).toBe(true);
  await act(async () => second!.resolve(view));
  expect(result.current.disabled).toBe(false);
});
