import { useEffect, useEffectEvent, useState } from 'react';
import { backoff } from '../../base/backoff';
import { identity } from '../../base/ids';
import { signal } from '../../base/signal';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { isConnectionFailure, isPaused, isUnclear } from '../../runtime/failure';
import type { TolvarSessionState } from '../../runtime/tolvarSession';
import { useOwner } from '../hooks/useOwner';
import { useLanguage } from '../words/language';
import { accessLost } from '../words/recovery';

/** Tells that something on the screen was read well. */
export const wellRead = signal();

/** So long a question without an answer waits until it is asked again: buttons may be closed meanwhile. */
const patience = backoff(2000, 30_000);

/** As much of a session as reads and commands need. */
export type Session = Pick<TolvarSessionState, 'active' | 'revision' | 'hurry'> & {
  /** Why nothing may be read: the person's rights aren't known yet, or the server has refused them. */
  readonly rights?: 'unread' | 'refused' | undefined;
};

type Held<Value> = {
  readonly key?: string;
  readonly value?: Value;
  readonly asked?: number;
  readonly readAt?: number;
  readonly failure?: unknown;
  /** How often it has failed since it was read well. */
  readonly failed?: number;
};
type Read<Value> = (api: TolvarAPI) => Promise<Value>;

/**
 * What a screen shows, read under a key that names it: people and things, never moods. Another key clears it, and so
 * does a lost right. A re-read is silent: until its answer is there, and when it fails, the last one stays. Only the
 * newest question counts. Nothing is asked without a `read`, as long as something isn't known that it needs, or while
 * the session is paused.
 */
export function useRead<Value>(
  key: string,
  { active, revision, rights }: Session,
  read: Read<Value> | false | '' | 0 | null | undefined,
) {
  const { api } = useOwner();
  // The server calls things by their names in it.
  const { language } = useLanguage();
  const [held, hold] = useState<Held<Value>>({});
  const [round, setRound] = useState(0);

  const ask = useEffectEvent((isNewest: () => boolean) => {
    const keep = (next: (last: Held<Value>) => Held<Value>) =>
      isNewest() && hold(last => ({ ...next(last.key === key ? last : {}), key }));
    if (!read) return;
    const asked = monotonicNow();
    read(api).then(
      value => keep(() => ({ value, asked, readAt: Date.now() })),
      failure => isPaused(failure) || keep(last => ({ ...(!accessLost(failure) && last), failure, failed: (last.failed ?? 0) + 1 })),
    );
  });
  const question = read && active && !rights ? identity(key, revision, round, language) : undefined;
  useEffect(() => {
    if (question === undefined) return undefined;
    let newest = true;
    ask(() => newest);
    return () => void (newest = false);
  }, [question]);

  useEffect(() => {
    if (held.asked !== undefined && held.failure === undefined) wellRead.notify();
    const isLost = isConnectionFailure(held.failure);
    if (!isUnclear(held.failure)) return undefined;
    const again = () => {
      end();
      setRound(last => last + 1);
    };
    const timer = setTimeout(again, patience((held.failed ?? 1) - 1));
    // Something else got through: the connection may be back.
    const stop = isLost ? wellRead.subscribe(again) : undefined;
    const end = () => {
      clearTimeout(timer);
      stop?.();
    };
    return end;
  }, [held]);

  const { value, asked, readAt, failure, failed }: Held<Value> = read && rights !== 'refused' && held.key === key ? held : {};
  // One answer lost on a bad line is no news while there is another: it is asked for again at once.
  const isHiccup = asked !== undefined && failed === 1 && isConnectionFailure(failure);
  return {
    /** The last good answer. */
    value,
    /** When that was asked for. */
    asked,
    /** When it came, by the phone's clock. */
    readAt,
    /** Why the newest question has no answer. */
    failure: isHiccup ? undefined : failure,
    /** Nothing is there yet, neither an answer nor a failure. */
    loading: Boolean(read) && rights !== 'refused' && asked === undefined && failure === undefined,
    reload: () => setRound(last => last + 1),
  };
}
