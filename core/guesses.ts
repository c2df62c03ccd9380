import { refuse } from './router';

/** So many may go wrong before the next one has to wait. */
const free = 10;
const longestWait = 5 * 60 * 1000;

/** What people try at passwords and codes. Each that goes wrong makes the next one wait longer. */
class Guesses {
  private readonly wrong = new Map<string, { readonly count: number; readonly until: number }>();

  async check(whose: string, isRight: () => Promise<boolean>): Promise<boolean> {
    const { count, until } = this.wrong.get(whose) ?? { count: 0, until: 0 };
    const now = performance.now();
    if (now < until) return refuse(429, 'too_many_attempts');
    const wait = count < free ? 0 : Math.min(longestWait, 1000 * 2 ** (count - free));
    // It counts as wrong until it turns out to be right: many at once are no way around.
    this.wrong.set(whose, { count: count + 1, until: now + wait });
    const right = await isRight();
    if (right) this.wrong.delete(whose);
    return right;
  }
}

export const guesses = () => new Guesses();
