/*
 * Checks that `useArrived` counts the age of goods from when they were asked for, not from when
 * the filter is switched on.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ArrivalFilter } from './Heading';
import { useArrived } from './tiles';

test('goods are new as long as the server said, however late somebody asks for them', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  const server_time = '2026-03-01T10:00:00Z';
  const goods = [{ server_time, discovery_labels: [{ kind: 'NEW_ARRIVAL', at: server_time, expires_at: '2026-03-01T10:01:00Z' }] }];
  const asked = performance.now();
  const { result, rerender } = renderHook(({ arrival }) => useArrived(goods, arrival, asked), { initialProps: { arrival: null as ArrivalFilter } });
  const after = (seconds: number) => {
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    return result.current.length;
  };
  after(50);
  rerender({ arrival: 'ANY_NEW' });
  // The label lasts 60 seconds: 50 + 9 = 59 keeps the goods, and 2 more make 61 and drop them.
  expect([after(9), after(2)]).toEqual([1, 0]);
  vi.useRealTimers();
});
