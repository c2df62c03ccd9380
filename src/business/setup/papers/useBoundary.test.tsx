/*
 * Runs `useBoundary` on a fake clock to pin down when it reads again and what ends the stale
 * state.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useBoundary } from './useBoundary';

const location = { state: 'CURRENT', server_time: '2026-12-23T08:00:00Z', next_validity_boundary: '2026-12-23T08:01:00Z' };

test('a place is read again once when its time is over, and is stale until the answer knows more', () => {
  vi.useFakeTimers();
  const read = vi.fn();
  const { result, rerender } = renderHook((at: typeof location) => useBoundary(at, read), { initialProps: location });
  act(() => vi.advanceTimersByTime(59_000));
  expect([result.current?.state, read.mock.calls.length]).toEqual(['CURRENT', 0]);
  act(() => vi.advanceTimersByTime(1000));
  // Only the server time moves on here. The boundary is still 08:01:00, so the hook keeps its
  // stale mark and sets no second timer: another 60 seconds pass and the count of reads remains 1.
  rerender({ ...location, server_time: '2026-12-23T08:02:00Z' });
  act(() => vi.advanceTimersByTime(60_000));
  expect([result.current?.state, read.mock.calls.length]).toEqual(['STALE', 1]);
  rerender({ ...location, next_validity_boundary: '2026-12-24T08:00:00Z' });
  expect(result.current?.state).toBe('CURRENT');
  vi.useRealTimers();
});
