import { ensure } from './failure';

type Turn = { readonly wanted: () => boolean; readonly take: () => void };

/**
 * Lets a few steps run at once and a few more wait their turn; one above that is refused. Whoever no longer wants their
 * turn gives it up: their step never runs.
 */
export function limited(running: number, waiting: number, refusal: string) {
  let free = running;
  let turns: readonly Turn[] = [];
  const stillWanted = () => turns.filter(turn => turn.wanted());

  return async <Result>(step: () => Promise<Result>, wanted: () => boolean): Promise<Result> => {
    if (free > 0) free -= 1;
    else {
      turns = stillWanted();
      ensure(turns.length < waiting, refusal);
      await new Promise<void>(take => void (turns = [...turns, { wanted, take }]));
    }
    try {
      return await step();
    } finally {
      const [next, ...others] = stillWanted();
      turns = others;
      if (next) next.take();
      else free += 1;
    }
  };
}
