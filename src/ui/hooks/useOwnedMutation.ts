import { useLayoutEffect, useState } from 'react';

/** A step may ask, after each wait, whether it still counts. */
type Step<Result> = (stillCounts: () => boolean) => Promise<Result> | Result;

function runner(owner: string, show: (busy: boolean) => void) {
  let alive = false;
  let running: symbol | undefined;
  const letGo = () => {
    running = undefined;
    show(false);
  };
  return {
    serve(next: string) {
      if (next === owner) return;
      owner = next;
      letGo();
    },
    mount() {
      alive = true;
      return () => {
        alive = false;
        running = undefined;
      };
    },
    /** One step at a time: while one runs, another is refused with `false` and never called. */
    async run<Result>(step: Step<Result>): Promise<Result | false> {
      if (running || !alive) return false;
      const own = Symbol();
      running = own;
      show(true);
      try {
        return await step(() => running === own);
      } finally {
        if (running === own) letGo();
      }
    },
  };
}

/**
 * Runs what a person asks for, one step at a time, in the name of an owner: the text that says who acts, and on what.
 * Under another owner a step still running no longer counts: its end changes nothing here.
 */
export function useOwnedMutation(owner: string) {
  const [busy, setBusy] = useState(false);
  const [steps] = useState(() => runner(owner, setBusy));
  useLayoutEffect(() => steps.mount(), [steps]);
  useLayoutEffect(() => steps.serve(owner), [owner, steps]);
  return { busy, run: steps.run };
}
