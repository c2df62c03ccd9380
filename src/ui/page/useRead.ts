import { useEffect, useEffectEvent, useState } from 'react';
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import { isPaused } from '../../runtime/failure';
import type { TolvarSessionState } from '../../runtime/tolvarSession';
import { useOwner } from '../hooks/useOwner';
import { accessLost } from '../words/recovery';

/** As much of a session as reads and commands need. */
export type Session = Pick<TolvarSessionState, 'active' | 'revision' | 'hurry'>;

type Held<Value> = { readonly key?: string; readonly value?: Value; readonly failure?: unknown };
type Read<Value> = (api: TolvarAPI) => Promise<Value>;

/**
 * What a screen shows, read under a key that names it: people and things, never moods. Another key clears it, and so
 * does a lost right. A re-read is silent: until its answer is there, and when it fails, the last one stays. Only the
 * newest question counts. Nothing is asked without a `read`, as long as something isn't known that it needs, or while
 * the session is paused.
 */
export function useRead<Value>(
  key: string,
  { active, revision }: Session,
  read: Read<Value> | false | '' | 0 | null | undefined,
) {
  const { api } = useOwner();
  const [held, hold] = useState<Held<Value>>({});
  const [round, setRound] = useState(0);

  const ask = useEffectEvent((isNewest: () => boolean) => {
    const keep = (next: (last: Held<Value>) => Held<Value>) =>
      isNewest() && hold(last => ({ ...next(last.key === key ? last : {}), key }));
    if (!read) return;
    read(api).then(
      value => keep(() => ({ value })),
      failure => isPaused(failure) || keep(last => ({ value: accessLost(failure) ? undefined : last.value, failure })),
    );
  });
  const question = read && active ? identity(key, revision, round) : undefined;
  useEffect(() => {
    if (question === undefined) return undefined;
    let newest = true;
    ask(() => newest);
    return () => void (newest = false);
  }, [question]);

  const { value, failure }: Held<Value> = read && held.key === key ? held : {};
  return {
    /** The last good answer. */
    value,
    /** Why the newest question has no answer. */
    failure,
    /** Nothing is there yet, neither an answer nor a failure. */
    loading: Boolean(read) && value === undefined && failure === undefined,
    reload: () => setRound(last => last + 1),
  };
}
