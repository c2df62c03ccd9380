import { backoff } from '../../base/backoff';
import { wait } from '../../base/wait';

const attempts = 4;
const pauseAfter = backoff(1000, 4000);

/** Does a step in a few attempts, with pauses in which a lost connection can come back. What `isFinal` is told at once. */
export async function inAttempts<Result>(
  step: () => Promise<Result>,
  isFinal: (failure: unknown) => boolean | Promise<boolean> = () => false,
): Promise<Result> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await step();
    } catch (failure) {
      if (attempt === attempts || (await isFinal(failure))) throw failure;
      await wait(pauseAfter(attempt - 1));
    }
  }
}

export const messageOf = (failure: unknown): string => (failure instanceof Error ? failure.message : '');
