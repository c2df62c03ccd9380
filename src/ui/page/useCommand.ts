import { useEffect, useEffectEvent, useState } from 'react';
import { gate } from '../../base/gate';
import { identity } from '../../base/ids';
import type { Json } from '../../base/json';
import { serial } from '../../base/serial';
import { signal } from '../../base/signal';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { failureMessage, isPaused, refusalStatus } from '../../runtime/failure';
import type { PendingIntent } from '../../runtime/intent';
import { endsOriginal, isKept } from '../../runtime/originals';
import { isDamaged, unlessDamaged } from '../../runtime/storage/damage';
import { endsWrite, writeOf } from '../../runtime/writes';
import { useKeyed } from '../hooks/useKeyed';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { useOwner } from '../hooks/useOwner';
import { type Session, wellRead } from './useRead';

/** So long a failure is news, though what it is about was read well again. */
const news = 5000;

/** `ready` waits until the app may write again: after a picker, a share sheet or any other window of the system. */
type Act<Value> = (api: TolvarAPI, ready: () => Promise<void>) => Promise<Value>;

/** Why nothing more is heard of a write for which its person has stopped waiting. */
export const givenUp = new Error('TOLVAR_ORIGINAL_GIVEN_UP');

/** What became of a write whose answer was lost, or found nobody there: its result, or why it took no effect. */
export type Outcome = { readonly write: PendingIntent; readonly result?: Json; readonly failure?: unknown };

/** The open write is one for all that are on screen: tells which command has looked after it, and what it has learnt. */
const settled = signal<{ readonly by: object; readonly outcome?: Outcome | undefined }>();

/** Where an action began whose person has gone on: they hear of its end like everybody else. */
const left = {};

/** Hears of every action that has ended, and what else that has told. */
export const onEnd = (hear: (outcome?: Outcome) => void) => settled.subscribe(({ outcome }) => hear(outcome));
export const onOutcome = (hear: (outcome: Outcome) => void) => onEnd(outcome => outcome && hear(outcome));

/** For whoever began a write: goes on from there once it is known to be recorded, wherever on the screen that was asked. */
export function useRecorded(goOn: (result: Json, write: PendingIntent) => void): void {
  const hear = useEffectEvent(({ write, result = null, failure }: Outcome) => failure === undefined && goOn(result, write));
  useEffect(() => onOutcome(outcome => hear(outcome)), []);
}

/**
 * What a person does on a screen, one action at a time: while one runs, another is refused. The key names who acts and
 * on what; a result counts only under the same one. `after` hears of every action that took effect, and of one that
 * came too late for what it was about.
 */
export function useCommand(key: string, { active, revision, hurry }: Session, after?: () => void) {
  const { api } = useOwner();
  const { busy, run: runOne } = useOwnedMutation(key);
  const [failure, setFailure] = useKeyed<{ reason: unknown; at: number } | undefined>(key, undefined);
  const [found, find] = useKeyed<PendingIntent | 'unread' | null>(key, null);
  const pending = found !== null;
  const open = found === 'unread' ? undefined : (found ?? undefined);
  const [acted, setActed] = useKeyed(key, 0);
  const [front] = useState(gate);
  useEffect(() => front.set(active), [front, active]);

  const [inTurn] = useState(serial);
  /** A stored write that can't be looked up after a failure may well be there, and a damaged one is. The newest look counts. */
  const lookForOriginal = (failed: boolean) =>
    inTurn(async () => {
      const held = await api.pending().catch((reason: unknown) => (failed || isDamaged(reason) ? (open ?? 'unread') : null));
      find(held);
      return held;
    });
  const look = useEffectEvent(() => void lookForOriginal(pending));
  const entry = active ? identity(key, revision) : undefined;
  useEffect(() => {
    if (entry) look();
  }, [entry]);
  const settledElsewhere = useEffectEvent(async (outcome?: Outcome) => {
    const held = await lookForOriginal(pending);
    if (pending && !held) setFailure(undefined);
    if (outcome && outcome.failure === undefined) after?.();
  });
  useEffect(() => settled.subscribe(({ by, outcome }) => by !== front && void settledElsewhere(outcome)), [front]);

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
        settled.notify({ by: stillCounts() ? front : left });
        if (!stillCounts()) return false;
        setFailure(undefined);
        void lookForOriginal(pending);
        done?.(result);
        if (after) setActed(monotonicNow());
        after?.();
        return true;
      } catch (reason) {
        if (!stillCounts()) {
          const write = writeOf(reason);
          const isOpen = write && (await api.pending().catch(() => write))?.key === write.key;
          // Its person has gone on, and hears of it where they are.
          settled.notify({ by: left, outcome: write && !isOpen && endsWrite(reason) ? { write, failure: reason } : undefined });
          return false;
        }
        setFailure(isPaused(reason) ? undefined : { reason, at: monotonicNow() });
        // What was told of earlier actions goes at once: later, it would pull this failure out of sight.
        settled.notify({ by: front });
        // In a dead spot after a phone call nobody may act yet: nothing was sent.
        await lookForOriginal(pending || failureMessage(reason) !== 'TOLVAR_CONTEXT_INACTIVE');
        // What the person decided on has changed: they are shown it as it is now.
        if (refusalStatus(reason) === 409) after?.();
        return false;
      }
    });

  /** Asks what became of the open write, and tells it to all on screen. */
  const learn = async (again = false) => {
    let outcome: Outcome | undefined;
    await run(async ({ reconcile }) => {
      // What is damaged is given up where it would be settled.
      const write = await unlessDamaged(api.pending());
      try {
        const result = await reconcile(again);
        if (write) outcome = { write, result };
      } catch (failure) {
        if (write === undefined || (await api.pending())) throw failure;
        // There is nothing left to find out. Where this one hasn't, another question has settled it, or another tab.
        if (write && endsOriginal(failure)) outcome = { write, failure };
      }
    });
    if (!outcome) return;
    // A page may be called by the open write: it changes its title first, or it would take the news along.
    await lookForOriginal(false);
    settled.notify({ by: front, outcome });
  };

  return {
    busy,
    run,
    /** Why the last action took no effect, or isn't known to have. */
    failure: failure?.reason,
    /** A write of this person is still open: no other is admitted until it is settled. */
    pending,
    /** Whether the last action has changed what was read before it: what is decided on that comes too late. */
    outdates: ({ asked = acted }: { readonly asked?: number | undefined }) => asked < acted,
    /** That write itself. */
    open,
    /** Its answer is missing. One on its way may still be answered. */
    isLost: pending && !open?.isUnderWay,
    /** Asks the server what became of it. */
    settle: () => learn(),
    /** Sends it again, with the same key, if the server never got it. */
    retry: () => learn(true),
    /** Stops waiting for that write, where the server can't say any more what became of it. */
    giveUp: () =>
      run<unknown>(
        api => (isKept(failure?.reason) ? api.closeProvedAbsentLifecycle() : api.giveUp()),
        () => open && settled.notify({ by: front, outcome: { write: open, failure: givenUp } }),
      ),
  };
}

export type Command = ReturnType<typeof useCommand>;

/** For the notices of a page: whether something failed or is still open, and the ways out of it. */
export const waysOut = ({ failure, pending, open, isLost, settle, retry, giveUp }: Command) => ({
  refused: failure !== undefined,
  pending: pending && isLost,
  write: open,
  sending: pending && !isLost,
  onReconcile: () => void settle(),
  onRetryOriginal: () => void retry(),
  onGiveUp: () => void giveUp(),
});
