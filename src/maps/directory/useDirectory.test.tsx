/*
 * Runs the directory hook against a scripted server answer and a stubbed cache, on fake timers, to
 * check when it reads again and what it shows when reading fails. `directory` mounts the hook and
 * returns the server mock, the live result and `pass`, which moves the clock. Each test changes an
 * object that its answer reads at every call, and so turns the server's behaviour midway.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Json } from '../../base/json';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { wellRead } from '../../ui/page/useRead';
import { useDirectory } from './useDirectory';

vi.mock('./mapPackCache', () => ({
  nativeMapPackCache: () => ({
    beginRead: () => 1,
    accept: async (wire: object) => ({ wire }),
    // The generation `copy` tells the kept pack from one that the server gave.
    lastKnown: async () => ({ wire: { generation: 'copy' } }),
  }),
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const scope = { app: 'ZUNA_BUSINESS', actor: 'ann', generation: 's1', market: 'm' };
const now = '2026-01-02T03:04:05Z';

function directory(answer: () => Promise<Json>) {
  const marketMapBundle = vi.fn(answer);
  const { result } = renderHook(() => useDirectory(scope, { active: true, revision: 1, hurry: () => undefined }), {
    wrapper: ({ children }) => <OwnerContext value={anOwner({ marketMapBundle })}>{children}</OwnerContext>,
  });
  return { marketMapBundle, result, pass: (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000)) };
}

test('a directory is read anew before it runs out, and not more often when the server calls it old at once', async () => {
  const at = { validity: {} };
  const { marketMapBundle, result, pass } = directory(async () => ({ market_id: 'm', server_as_of: now, ...at.validity }));
  await pass(1);
  expect(result.current.stale).toBe(false);
  // The boundary equals `server_as_of`, so this answer has run out on arrival. The first read
  // began at 0 s and is due again at 25 s: 2 calls by 26 s. The next is due about 25 s later: 3
  // calls by 51 s. Being stale brings on no read by itself.
  at.validity = { next_validity_boundary: now };
  await pass(25);
  expect([result.current.stale, marketMapBundle.mock.calls.length]).toEqual([true, 2]);
  await pass(25);
  expect(marketMapBundle).toHaveBeenCalledTimes(3);
});

test('without a network the last copy stands in, until something gets through again', async () => {
  const line = { isCut: true };
  const { result, pass } = directory(async () => {
    if (line.isCut) throw Object.assign(new Error('cut'), { code: 'ERR_NETWORK', request: {} });
    return { market_id: 'm', server_as_of: now, generation: 'new' };
  });
  await pass(1);
  expect(result.current).toMatchObject({ failed: true, stale: true, pack: { wire: { generation: 'copy' } } });
  line.isCut = false;
  // Without a pack from the server the hook's 25-second timer isn't set, so the new read has to
  // come from this signal.
  wellRead.notify();
  await pass(1);
  expect(result.current).toMatchObject({ failed: false, stale: false, pack: { wire: { generation: 'new' } } });
});
