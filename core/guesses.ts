import { refuse } from './router';

/** So many may go wrong before the next one has to wait, and so long at most. It is forgotten after an hour. */
type Patience = { readonly free: number; readonly longest: number };
const withOne: Patience = { free: 10, longest: 5 * 60_000 };
/** Behind one address there may be many people. */
export const withMany: Patience = { free: 100, longest: 10_000 };
const remembered = 60 * 60_000;

/** What people try at passwords and codes, and new accounts. Each that goes wrong, or isn't taken back, makes the next one wait longer. */
class Guesses {
  private readonly wrong = new Map<string, { readonly count: number; readonly at: number; readonly until: number }>();

  /** Counts a guess as wrong, and gives what takes that back once it turns out to be right: many at once are no way around. */
  begin(whose: string, { free, longest }: Patience = withOne): () => void {
    const now = performance.now();
    for (const [each, { at }] of this.wrong) if (now - at > remembered) this.wrong.delete(each);
    const { count, until } = this.wrong.get(whose) ?? { count: 0, until: 0 };
    if (now < until) return refuse(429, 'too_many_attempts');
    const wait = count < free ? 0 : Math.min(longest, 1000 * 2 ** (count - free));
    this.wrong.set(whose, { count: count + 1, at: now, until: now + wait });
    return () => {
      const { count: counted = 1 } = this.wrong.get(whose) ?? {};
      this.wrong.set(whose, { count: counted - 1, at: now, until: 0 });
    };
  }
}

export const guesses = () => new Guesses();
