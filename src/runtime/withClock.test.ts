/*
 * Checks that a clock built from a server's time corrects a wrong phone clock and leaves a
 * plausible one alone.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { withClock } from './withClock';

afterEach(() => void vi.useRealTimers());

test.each([
  ['right', '10:00:41', '10:00:41'],
  ['slow', '04:30:00', '10:00:40'],
  ['fast', '15:00:00', '10:00:42'],
])('a phone whose clock is %s', async (_how, shown, expected) => {
  let passed = 0;
  const answer = async () => {
    passed += 2000;
    return { as_of: '2026-03-05T10:00:10Z' };
  };
  const { clock } = await withClock(answer, () => passed);
  // With as_of 10:00:10, an answer that took 2 seconds and 30 more since, the time lies between
  // 10:00:40 and 10:00:42.
  passed += 30_000;
  vi.useFakeTimers({ now: Date.parse(`2026-03-05T${shown}Z`) });
  expect(new Date(clock()).toISOString()).toBe(`2026-03-05T${expected}.000Z`);
});
