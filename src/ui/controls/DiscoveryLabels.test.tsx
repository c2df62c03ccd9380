/*
 * Checks that labels leave on time by counting from the server's time, with fake timers in place
 * of real waiting. The helpers build labels in seconds from one fixed moment and redraw the same
 * source as fresh or stale.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { DiscoverySource } from '../words/discovery';
import { DiscoveryLabels } from './DiscoveryLabels';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Months count from 0, so this is 5 March 2024 in UTC, plus the seconds.
 */
const at = (seconds: number) => new Date(Date.UTC(2024, 2, 5) + seconds * 1000).toISOString();
const label = (kind: string, begins: number, ends: number) => ({ kind, at: at(begins), expires_at: at(ends) });

function show(source: DiscoverySource) {
  const draw = (stale: boolean) => <DiscoveryLabels source={source} language="en" stale={stale} />;
  const { container, rerender } = render(draw(false));
  return {
    text: () => container.textContent,
    wait: (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000)),
    setStale: (stale: boolean) => rerender(draw(stale)),
  };
}

test('each label leaves when it ends by the server’s clock, whatever the phone’s clock says', () => {
  // The third begins a second after the server's time and doesn't appear, even when 30 seconds
  // have passed. SALE isn't shown at all.
  const labels = [label('NEW_IN_ZUNA', -60, 90), label('NEW_ARRIVAL', 0, 30), label('NEW_ARRIVAL', 1, 500), label('SALE', 0, 500)];
  const source = show({ id: 'offer', server_time: at(0), discovery_labels: labels });
  expect(source.text()).toBe('New in ZUNANew arrival');
  // Throws the phone's clock back to 1970; the labels have to keep their time regardless.
  vi.setSystemTime(0);
  source.wait(30);
  expect(source.text()).toBe('New in ZUNA');
  source.wait(60);
  // No timer may be left once the last label is gone.
  expect([source.text(), vi.getTimerCount()]).toEqual(['', 0]);
});

test('stale data has no labels, and one that ended meanwhile doesn’t come back', () => {
  const discovery_labels = [label('NEW_IN_ZUNA', 0, 90), label('NEW_ARRIVAL', 0, 30)];
  const source = show({ server_time: at(0), discovery_labels });
  source.setStale(true);
  expect([source.text(), vi.getTimerCount()]).toEqual(['', 0]);
  // Passes the end of the 30-second label while nothing is shown.
  source.wait(40);
  source.setStale(false);
  expect(source.text()).toBe('New in ZUNA');
});

test('without the server’s clock nothing is new', () => {
  expect(show({ discovery_labels: [label('NEW_ARRIVAL', 0, 30)] }).text()).toBe('');
});
