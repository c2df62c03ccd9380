import { startTransition, useEffect, useState } from 'react';
import { isForeground, onForeground } from '../platform/foreground';
import { refusedWith } from '../platform/http';
import { errorCode } from '../runtime/errorCode';
import type { SessionClient } from '../session/client';

const retryAfter = 15000;
const ended = ['BUSINESS_SESSION_INVALID', 'DISPOSABLE_EXISTING_SESSION_REQUIRED'];

/** Whether a person has to sign in again. Any other failure may pass by itself. */
const needsSignIn = (failure: unknown): boolean => {
  const message = failure instanceof Error ? failure.message : '';
  return [400, 401, 403, 404].includes(refusedWith(failure) ?? 0) || ended.includes(message) || ended.includes(errorCode(failure));
};

export type Access = {
  readonly state: 'loading' | 'login' | 'ready';
  /** The last failure of the restore or of a sign-out. */
  readonly error: string | null;
};

const inside: Access = { state: 'ready', error: null };

export type Restore = ReturnType<typeof useRestore>;

/** Renews the stored session and meanwhile prepares what comes after it. False when nothing is stored. */
export async function renewStored(session: SessionClient, prepare: () => Promise<unknown>): Promise<boolean> {
  if (!(await session.isStored())) return false;
  void prepare();
  return session.resume();
}

/** Whether a person is signed in. At start their session is renewed, for as long as that takes. */
export function useRestore(session: SessionClient, renew: () => Promise<boolean>, prepare: () => Promise<unknown>) {
  const [access, setAccess] = useState<Access>({ state: 'loading', error: null });

  useEffect(() => {
    let alive = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const later = () => {
      timer = setTimeout(() => void restore(), retryAfter);
    };
    async function restore() {
      clearTimeout(timer);
      timer = undefined;
      if (!isForeground()) return later();
      try {
        const renewed = await renew();
        if (!alive) return;
        if (renewed) startTransition(() => setAccess(inside));
        else setAccess({ state: 'login', error: null });
      } catch (failure) {
        if (!alive) return;
        const signIn = needsSignIn(failure);
        setAccess({ state: signIn ? 'login' : 'loading', error: errorCode(failure) });
        if (!signIn) later();
      }
    }
    void restore();
    // A phone may tell only after the start that the app is in front.
    const endForeground = onForeground(active => active && timer && void restore());
    return () => {
      alive = false;
      clearTimeout(timer);
      endForeground();
    };
  }, [renew]);

  // What comes after it is loaded while a person types who they are.
  const signsIn = access.state === 'login';
  useEffect(() => {
    const timer = signsIn ? setTimeout(() => void prepare(), 1000) : undefined;
    return () => clearTimeout(timer);
  }, [signsIn, prepare]);

  useEffect(
    () => session.onExpiry(failure => needsSignIn(failure) && setAccess({ state: 'login', error: errorCode(failure) })),
    [session],
  );

  return {
    ...access,
    /** Ends when the person is inside: until then the sign-in is still at work. */
    async enter() {
      await prepare();
      startTransition(() => setAccess(inside));
    },
    async signOut() {
      const signedOut: Access = { state: 'login', error: null };
      setAccess(signedOut);
      try {
        await session.logout();
      } catch (failure) {
        // It belongs to this sign-out, not to a sign-in begun since.
        setAccess(now => (now === signedOut ? { ...now, error: errorCode(failure) } : now));
      }
    },
  };
}
