/*
 * Checks that the hook subscribes by content and not by object identity, calls the functions of
 * the latest render, ends the subscription when disabled, and reports a refusal as a denial unless
 * the failure counts as paused.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fail } from '../../base/failure';
import type { CommerceChangeSubscription } from '../../runtime/runtime';
import { useCommerceChanges } from './useCommerceChanges';

const subscription: CommerceChangeSubscription = {
  projection: 'SELLER_OWN_ONLY',
  actor: 'ann',
  generation: 1,
  business: 'b',
};

test('a map watches one subscription, whichever record holds it, and calls the functions drawn last', () => {
  const end = vi.fn();
  const watch = vi.fn((_subscription: CommerceChangeSubscription, _changed: () => void) => end);
  const first = vi.fn();
  const last = vi.fn();
  const api = { watchCommerceChanges: watch };
  // Each render spreads a new object, which must not restart the effect; api is made outside,
  // because its identity is a dependency of that effect.
  const { rerender } = renderHook(
    ({ changed, enabled }) => useCommerceChanges(api, { ...subscription }, enabled, changed, vi.fn()),
    { initialProps: { changed: first, enabled: true } },
  );
  rerender({ changed: last, enabled: true });
  // This is the callback handed over at the first render, yet it has to reach the function of the
  // second.
  watch.mock.calls[0]![1]();
  expect([watch.mock.calls.length, first.mock.calls.length, last.mock.calls.length]).toEqual([1, 0, 1]);
  rerender({ changed: last, enabled: false });
  expect(end).toHaveBeenCalledOnce();
});

test.each([
  ['COMMERCE_OBSERVER_CONTEXT_REQUIRED', 1],
  ['TOLVAR_CONTEXT_INACTIVE', 0],
])('a subscription that the runtime refuses is a denial, unless it is only paused: %s', (code, denials) => {
  const denied = vi.fn();
  renderHook(() => useCommerceChanges({ watchCommerceChanges: () => fail(code) }, subscription, true, vi.fn(), denied));
  expect(denied).toHaveBeenCalledTimes(denials);
});
