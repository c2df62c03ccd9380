import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';
import type { PendingIntent } from '../../runtime/intent';
import type { SellerPickup } from '../../runtime/records/handoff';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useCommand } from '../../ui/page/useCommand';
import type { HandoffDesk } from '../desk';
import { usePickup } from './usePickup';

const view = { portion_id: 'p', work_id: 'w', recipient_role: 'KARVO', server_as_of: '2026-01-01T00:00:00Z', packages: [] } as object as SellerPickup;

test('a reason counts once, also where the answer was lost', async () => {
  const write = { key: 'k', path: '/protocol/seller-pickups/p/KARVO/w', body: { reason: 'Somebody else came' } } as object as PendingIntent;
  const open = [write];
  const owner = anOwner({ sellerPickup: async () => view, pending: async () => open[0] ?? null, reconcile: async () => (open.pop(), {}) });
  const { result } = renderHook(
    () => {
      const work = { key: 'shop', actor: 'ann', active: true, revision: 1 };
      const command = useCommand('shop', work);
      return { command, at: usePickup({ work, command, disabled: false } as object as HandoffDesk, { portion: 'p', role: 'KARVO', collection: 'w' }) };
    },
    { wrapper: ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  await act(async () => result.current.at.setReason('Somebody else came'));
  expect(result.current.at.reason).toBe('Somebody else came');
  await act(async () => result.current.command.settle());
  expect(result.current.at.reason).toBe('');
});

test('after a step at the counter the next one waits until it is known how things stand', async () => {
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
  await act(async () => result.current.press('MONEY_CLAIM'));
  rerender({ revision: 2 });
  expect(result.current.disabled).toBe(true);
  await act(async () => second!.resolve(view));
  expect(result.current.disabled).toBe(false);
});
