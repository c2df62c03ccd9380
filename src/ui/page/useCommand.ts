import { useEffect, useEffectEvent, useState } from 'react';
import { gate } from '../../base/gate';
import { identity } from '../../base/ids';
import type { Json } from '../../base/json';
import { serial } from '../../base/serial';
import { signal } from '../../base/signal';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { failureMessage, isPaused, refusalStatus } from '../../runtime/failure';
import { useKeyed } from '../hooks/useKeyed';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { useOwner } from '../hooks/useOwner';
import { type Session, wellRead } from './useRead';

/** So long a failure is news, though what it is about was read well again. */
const news = 5000;

/** `ready` waits until the app may write again: after a picker, a share sheet or any other window of the system. */
type Act<Value> = (api: TolvarAPI, ready: () => Promise<void>) => Promise<Value>;

/** Tells which command has settled the open write: it is one for all that are on screen. */
const settled = signal<object>();

/**
 * What a person does on a screen, one action at a time: while one runs, another is refused. The key names who acts and
 * on what; a result counts only under the same one. `after` hears of every action that took effect, and of one that
 * came too late for what it was about.
 */
export function useCommand(key: string, { active, revision, hurry }: Session, after?: () => void) {
  const { api } = useOwner();
  const { busy, run: runOne } = useOwnedMutation(key);
  const [failure, setFailure] = useKeyed<{ reason: unknown; at: number } | undefined>(key, undefined);
  const [pending, setPending] = useKeyed(key, false);
  const [acted, setActed] = useKeyed(key, 0);
  const [front] = useState(gate);
  useEffect(() => front.set(active), [front, active]);

  const [inTurn] = useState(serial);
  /** A stored write that can't be looked up after a failure may well be there. The newest look counts. */
  const lookForOriginal = (failed: boolean) =>
    inTurn(async () => setPending(await api.pending().then(Boolean, () => failed)));
  const look = useEffectEvent(() => void lookForOriginal(pending));
  const entry = active ? identity(key, revision) : undefined;
  useEffect(() => {
    if (entry) look();
  }, [entry]);
  const settledElsewhere = useEffectEvent(() => {
    if (pending) setFailure(undefined);
    look();
  });
  useEffect(() => settled.subscribe(by => by !== front && settledElsewhere()), [front]);

  const outlive = useEffectEvent(() => {
    if (failure && !pending && monotonicNow() - failure.at >= news) setFailure(undefined);
  });
  useEffect(() => wellRead.subscribe(outlive), []);

  /** Gives whether the action took effect; `done` gets its result while that still matters. */
  const run = <Value>(act: Act<Value>, done?: (result: Value) => void): Promise<boolean> =>
    runOne(async stillCounts => {
      // Who goes on has read why the last action failed. What settles an open write hangs on it.
      if (!pending) setFailure(undefined);
      await front.pass();
      // Whoever acts after a dead spot may be back on line. Not awaited: what needs no server works without one.
      hurry?.();
      try {
        const result = await act(api, front.pass);
        // The others on screen hear of it also when this place has gone meanwhile.
        if (pending) settled.notify(front);
        if (!stillCounts()) return false;
        setFailure(undefined);
        setPending(false);
        done?.(result);
        if (after) setActed(monotonicNow());
        after?.();
        return true;
      } catch (reason) {
        if (!stillCounts()) return false;
        setFailure(isPaused(reason) ? undefined : { reason, at: monotonicNow() });
        // In a dead spot after a phone call nobody may act yet: nothing was sent.
        await lookForOriginal(pending || failureMessage(reason) !== 'TOLVAR_CONTEXT_INACTIVE');
        // What the person decided on has changed: they are shown it as it is now.
        if (refusalStatus(reason) === 409) after?.();
        return false;
      }
    });

  return {
    busy,
    run,
    /** Why the last action took no effect, or isn't known to have. */
    failure: failure?.reason,
    /** A write of this person is still open: no other is admitted until it is settled. */
    pending,
    /** Whether the last action has changed what was read before it: what is decided on that comes too late. */
    outdates: ({ asked = acted }: { readonly asked?: number | undefined }) => asked < acted,
    /** Asks the server what became of that write. */
    settle: (done?: (result: Json) => void) => run(({ reconcile }) => reconcile(), done),
    /** Sends that write again, with the same key, if the server never got it. */
    retry: (done?: (result: Json) => void) => run(({ reconcile }) => reconcile(true), done),
    /** Stops waiting for that write, where the server can't say any more what became of it. */
    giveUp: () => run(({ giveUp }) => giveUp()),
  };
}

export type Command = ReturnType<typeof useCommand>;

/** For the notices of a page: whether a write is open, and the ways out of it. */
export const waysOut = ({ pending, settle, retry, giveUp }: Command) => ({
  pending,
  onReconcile: () => void settle(),
  onRetryOriginal: () => void retry(),
  onGiveUp: () => void giveUp(),
});
