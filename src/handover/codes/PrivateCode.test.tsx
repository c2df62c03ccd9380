/*
 * Drives usePrivateCode through a rendered hook, to check which answer stays on view and when it
 * goes away. Answers are held back by deferred promises or given at once, and the timers are moved
 * by hand.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { serverClock } from '../clock';
import { usePrivateCode } from './PrivateCode';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const start = '2026-01-01T00:00:00Z';
const until = (seconds: number) => new Date(Date.parse(start) + seconds * 1000).toISOString();
const secret = (code: string, deadline: string) => ({ showing_party_secret: { code, purpose: 'PAIR_MEETING', deadline } });
const owner = anOwner({});

const shown = (limits?: Partial<Parameters<typeof usePrivateCode>[1]>) =>
  renderHook(() => usePrivateCode('meeting', { answers: [], onMissing: () => undefined, ...limits }), { wrapper: ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext> }).result;

test('a code that arrives after its window was closed, or after a newer one, isn’t shown', async () => {
  const [late, newer] = [deferred<ReturnType<typeof secret>>(), deferred<ReturnType<typeof secret>>()];
  const at = shown();
  act(() => at.current.show(() => late.promise));
  act(() => at.current.hide());
  // Hiding has replaced the state, so the late answer finds no symbol of its own there and is
  // dropped.
  await act(async () => late.resolve(secret('111111', until(60))));
  expect(at.current.code).toBeUndefined();
  // The late promise has already resolved, yet its handler runs after both calls, when the newer
  // symbol is in place.
  act(() => at.current.show(() => late.promise));
  act(() => at.current.show(() => newer.promise));
  await act(async () => newer.resolve(secret('222222', until(60))));
  expect(at.current.code?.code).toBe('222222');
});

// With a server clock at the start and a deadline 10 s on, the smaller of 30 s and 10 s counts.
// Without one the deadline isn't looked at, so the whole 300 s pass.
test.each([
  ['until the server’s time says that it is over, whatever the phone’s date is', () => ({ now: serverClock(start, performance.now()) }), 10],
  ['in full from its arrival where nothing tells the server’s time', () => ({ longest: 300_000 }), 300],
])('a code is shown %s', async (_until, limits, seconds) => {
  // The phone's date is ten minutes ahead: judged by it, the code would be over on arrival.
  vi.setSystemTime(Date.parse(start) + 600_000);
  const at = shown(limits());
  await act(async () => at.current.show(async () => secret('333333', until(10))));
  await act(async () => vi.advanceTimersByTime((seconds - 1) * 1000));
  expect(at.current.code?.code).toBe('333333');
  await act(async () => vi.advanceTimersByTime(2000));
  expect(at.current.code).toBeUndefined();
});
