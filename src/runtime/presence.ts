import { ensure, fail } from '../base/failure';
import { gate } from '../base/gate';
import { signal } from '../base/signal';
import { failureMessage } from './failure';
import type { RuntimeScope } from './scope';

export const staleAnswer = 'TOLVAR_RESPONSE_STALE';

/** The time in which one person acts in front of the app under one sign-in. Whatever comes after it is stale. */
export type Moment = {
  readonly epoch: number;
  readonly scope: RuntimeScope;
  isOver(): boolean;
  /** Fails once the moment is over. */
  check(): void;
  /** Waits for a step, and refuses what it gives when the moment is over by then. */
  during<Result>(step: Promise<Result>): Promise<Result>;
};

export type Presence = ReturnType<typeof createPresence>;

/** Knows who acts now, if anybody, and begins a new moment whenever that may have changed. */
export function createPresence(authGeneration: () => number) {
  const moves = signal();
  const entry = gate();
  let epoch = 0;
  let visible = false;
  let scope: RuntimeScope | null = null;

  function move(nextVisible: boolean, nextScope = scope) {
    moves.notify();
    epoch += 1;
    visible = nextVisible;
    scope = nextScope;
    entry.set(visible && scope !== null);
  }

  /** The present moment; fails while nobody may act. */
  function guard(): Moment {
    const [began, held] = [epoch, scope];
    if (!visible || !held) return fail('TOLVAR_CONTEXT_INACTIVE');
    ensure(held.authGeneration === authGeneration(), 'TOLVAR_AUTH_CHANGED');
    const isOver = () => epoch !== began || held.authGeneration !== authGeneration();
    const check = () => ensure(!isOver(), staleAnswer);
    return {
      epoch: began,
      scope: { ...held },
      isOver,
      check,
      async during(step) {
        const result = await step;
        check();
        return result;
      },
    };
  }

  /** Whether nobody else has come since then, and nobody has signed out: in front or not, also in a renewed session. */
  const isSame = ({ actor, context }: RuntimeScope): boolean => scope?.actor === actor && scope.context === context;

  /** The moment in which the same person acts again, as soon as that begins; fails once somebody else does. */
  async function again(then: RuntimeScope): Promise<Moment> {
    await entry.pass();
    ensure(isSame(then), staleAnswer);
    return guard();
  }

  /** Asks something in the present moment. Where that ended because the session was renewed, its person asks once more. */
  async function ask<Answer>(question: (moment: Moment) => Promise<Answer>, moment = guard()): Promise<Answer> {
    try {
      return await question(moment);
    } catch (failure) {
      const { actor, authGeneration: began } = moment.scope;
      const isRenewed = began !== authGeneration() && scope?.actor === actor;
      if (!isRenewed || failureMessage(failure) !== staleAnswer) throw failure;
      return ask(question, await again(moment.scope));
    }
  }

  return {
    /** Called just before a moment ends. */
    onMove: moves.subscribe,
    enter: (entered: RuntimeScope) => move(true, { ...entered }),
    leave: () => move(false),
    foreground: (inFront: boolean) => move(inFront),
    current: (): RuntimeScope | null => scope && { ...scope },

    /** Gives the scope that was entered last, and forgets it. */
    forget(): RuntimeScope | null {
      const last = scope;
      move(false, null);
      return last;
    },

    isSame,
    guard,
    again,
    ask,
  };
}
