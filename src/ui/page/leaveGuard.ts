import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { askBeforeLeaving } from '../../platform/leaving';

/** Asked before the person goes somewhere else: whether nothing would be lost. */
export type LeaveGuard = () => Promise<boolean>;
export type RegisterLeaveGuard = (guard: LeaveGuard | null) => void;

/** For a page with parts that hold unsaved work: it goes on only when the part on view lets it. */
export function useLeaving() {
  const guard = useRef<LeaveGuard | null>(null);
  const [registerLeaveGuard] = useState((): RegisterLeaveGuard => next => void (guard.current = next));
  const leave = async (go: () => void) => {
    if ((await guard.current?.()) ?? true) go();
  };
  return { registerLeaveGuard, leave: (go: () => void) => void leave(go) };
}

export type Held = {
  /** Something was typed that isn't saved. */
  readonly dirty: boolean;
  /** The outcome of something isn't known yet. */
  readonly waiting?: boolean;
  /** What was typed can be neither saved nor dropped for now. It is kept, so whoever tries again goes. */
  readonly stuck?: boolean;
  readonly register?: RegisterLeaveGuard | undefined;
  /** Saves it in place of keeping the person, and gives whether that is done. */
  readonly save?: (() => Promise<boolean>) | undefined;
  /** Shows the person why they stay. */
  readonly onHeld?: () => void;
};

/** For such a part: keeps the person while something would be lost. Gives whether they have tried to leave. */
export function useLeaveGuard({ dirty, waiting = false, stuck = false, register, save, onHeld }: Held): boolean {
  const held = dirty || waiting;
  useEffect(() => (dirty ? askBeforeLeaving() : undefined), [dirty]);
  const [asked, ask] = useState(false);
  const [last, see] = useState({ dirty, waiting });
  if (last.dirty !== dirty || last.waiting !== waiting) {
    see({ dirty, waiting });
    // Its person goes on, or nothing would be lost any more.
    if (waiting || !dirty) ask(false);
  }
  const mayLeave = useEffectEvent(async () => {
    if (stuck && asked && !waiting) return true;
    if (dirty && !waiting && (await save?.())) return true;
    ask(held);
    if (held) onHeld?.();
    return !held;
  });
  useEffect(() => {
    register?.(() => mayLeave());
    return () => register?.(null);
  }, [register]);
  return asked;
}
