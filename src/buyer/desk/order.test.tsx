/*
 * Checks what `useOrder` shows while the records beside an order are late or refused. `look`
 * answers every read with a plain default, and each test replaces just the one it is about.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Present } from '../../ui/page/Presence';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { anOwner } from '../../testing/AtWork';
import { useOrder } from './order';

/**
 * An empty record names no order, revision or currency, so `isOf` takes it as belonging to the
 * order.
 */
const nothing = async () => ({});
const present = (revision: number) => ({ key: 'zarina', actor: 'zarina', active: true, revision }) as unknown as Present;

/**
 * Its id and buyer must match what `look` asks for, or the read fails. Without an assignment,
 * participant, refusal and delivery aren't read.
 */
const order = { id: 'one', buyer_id: 'zarina', current_revision: 1, context_generation: 1, data: {} };

/** Zarina looks at her order. */
function look(api: Parameters<typeof anOwner>[0]) {
  const owner = anOwner({ order: async () => order, recipient: nothing, expenses: nothing, quotes: async () => [], plan: nothing, ...api });
  return renderHook(({ revision }) => useOrder(present(revision), 'one'), {
    wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext>,
    initialProps: { revision: 1 },
  });
}

test('an order is there before all that stands beside it', async () => {
  const { result } = look({ plan: () => new Promise(() => undefined) });
  await act(async () => undefined);
  expect(result.current).toMatchObject({ value: undefined, loading: true, alone: { order } });
});

test.each(['plan', 'expenses'])('while nobody can say how an order is paid (%s), the order itself is there, unless its buyer may not see it any more', async name => {
  let status = 503;
  // Reads `status` when called, so the second read is refused with 403 instead of 503.
  const refused = async () => Promise.reject(Object.assign(new Error('refused'), { response: { status, data: {} } }));
  const { result, rerender } = look({ [name]: refused });
  await act(async () => undefined);
  expect(result.current).toMatchObject({ value: undefined, alone: { order, quotes: [] } });
  status = 403;
  rerender({ revision: 2 });
  await act(async () => undefined);
  expect(result.current.alone).toBeUndefined();
});
