/*
 * Runs useCart with a real useCommand and an owner whose quantity call each test supplies. A test
 * types, commits or settles, then may hand in the basket as read anew. They cover going on after a
 * quantity was sent, a failed sending, and a basket that can't be edited.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useCommand } from '../../ui/page/useCommand';
import type { BuyerDesk } from '../desk';
import { useCart } from './useCart';

/**
 * The time of reading doubles as the revision. Another time also makes useCart forget what it had
 * sent, as it keeps that by basket and time.
 */
const holding = (requested_quantity: string, asked: number, status = 'EDITABLE') =>
  ({
    asked,
    value: { id: 'b', status, data: { lines: [{ id: 'dill', snapshot: { family: 'WEIGHT' }, quantity: { requested_quantity } }] }, totals: {}, context_generation: 1, current_revision: asked },
  }) as object as BuyerDesk['basket'];

/** Ann looks at a basket with a kilogram of dill. */
function ann(quantity: () => Promise<unknown>) {
  const present = { active: true, revision: 1, actor: 'ann', refresh: () => undefined } as BuyerDesk['present'];
  const useTab = (basket: BuyerDesk['basket']) => useCart({ present, command: useCommand('ann', present, present.refresh), basket });
  const owner = anOwner({ quantity });
  return renderHook(useTab, { initialProps: holding('1', 1), wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> });
}

test('whoever goes on from a quantity gets there, however the basket writes it', async () => {
  const { result, rerender } = ann(async () => ({}));
  const next = vi.fn();
  // Typing alone sends nothing. It has its own act because settle works with the entries of the
  // render it comes from, so the text must be rendered first.
  act(() => result.current.type('dill', '02.50'));
  await act(async () => result.current.settle(next));
  // The wish to go on is kept by the value of the quantities, so 02.50 and 2.5 don't drop it.
  // Infinity is no earlier than any other time of reading.
  rerender(holding('2.5', Infinity));
  expect(next).toHaveBeenCalledTimes(1);
});

test('a phone without room for a quantity tries it once', async () => {
  // Only the first call fails. A second one would succeed, so an unwanted retry would show both in
  // the count and in the state.
  const quantity = vi.fn().mockResolvedValue({}).mockRejectedValueOnce(new Error('QuotaExceededError'));
  const { result } = ann(quantity);
  await act(async () => result.current.commit(result.current.entries[0]!, '2'));
  expect(quantity).toHaveBeenCalledTimes(1);
  expect(result.current.entries[0]).toMatchObject({ text: '2', state: 'failed' });
});

test('nothing holds up whoever goes on from a basket that can’t be changed any more', () => {
  const { result, rerender } = ann(async () => ({}));
  rerender(holding('1', 1, 'EXPIRED'));
  const next = vi.fn();
  // With any status but EDITABLE, settle calls next at once and sends nothing.
  act(() => result.current.settle(next));
  expect(next).toHaveBeenCalledTimes(1);
});
