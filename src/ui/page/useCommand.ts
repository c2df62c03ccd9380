import { useEffect, useEffectEvent, useState } from 'react';
import { gate } from '../../base/gate';
import { identity } from '../../base/ids';
import type { Json } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import { failureMessage, isPaused } from '../../runtime/failure';
import { useKeyed } from '../hooks/useKeyed';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { useOwner } from '../hooks/useOwner';
import type { Session } from './useRead';

/** `ready` waits until the app may write again: after a picker, a share sheet or any other window of the system. */
type Act<Value> = (api: TolvarAPI, ready: () => Promise<void>) => Promise<Value>;

/**
 * What a person does on a screen, one action at a time: while one runs, another is refused. The key names who acts and
 * on what; a result counts only under the same one. `after` hears of every action that took effect.
 */
export function useCommand(key: string, { active, revision, hurry }: Session, after?: () => void) {
  const { api } = useOwner();
  const { busy, run: runOne } = useOwnedMutation(key);
  const [failure, setFailure] = useKeyed<unknown>(key, undefined);
  const [pending, setPending] = useKeyed(key, false);
  const [front] = useState(gate);
  useEffect(() => front.set(active), [front, active]);

  /** A stored write that can't be looked up after a failure may well be there. */
  const lookForOriginal = async (failed: boolean) => setPending(await api.pending().then(Boolean, () => failed));
  const look = useEffectEvent(() => void lookForOriginal(pending));
  const entry = active ? identity(key, revision) : undefined;
  useEffect(() => {
    if (entry) look();
  }, [entry]);

  /** Gives whether the action took effect; `done` gets its result while that still matters. */
  const run = <Value>(act: Act<Value>, done?: (result: Value) => void): Promise<boolean> =>
    runOne(async stillCounts => {
      await front.pass();
      // Whoever acts after a dead spot may be back on line. Not awaited: what needs no server works without one.
      hurry?.();
      try {
        const result = await act(api, front.pass);
        if (!stillCounts()) return false;
        setFailure(undefined);
        setPending(false);
        done?.(result);
        after?.();
        return true;
      } catch (reason) {
        if (!stillCounts()) return false;
        setFailure(isPaused(reason) ? undefined : reason);
        // In a dead spot after a phone call nobody may act yet: nothing was sent.
        await lookForOriginal(pending || failureMessage(reason) !== 'TOLVAR_CONTEXT_INACTIVE');
        return false;
      }
    });

  return {
    busy,
    run,
    /** Why the last action took no effect, or isn't known to have. */
    failure,
    /** A write of this person is still open: no other is admitted until it is settled. */
    pending,
    /** Asks the server what became of that write. */
    settle: (done?: (result: Json) => void) => run(({ reconcile }) => reconcile(), done),
    /** Sends that write again, with the same key, if the server never got it. */
    retry: () => run(({ reconcile }) => reconcile(true)),
  };
}

export type Command = ReturnType<typeof useCommand>;
