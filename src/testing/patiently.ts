import { vi } from 'vitest';

/** Waits for a step as long as it takes, without waiting: with false timers. */
export async function patiently<Result>(step: Promise<Result>): Promise<Result> {
  const time = { runs: true };
  const stop = () => void (time.runs = false);
  step.then(stop, stop);
  while (time.runs) await vi.advanceTimersByTimeAsync(100);
  return step;
}
