import { useSyncExternalStore } from 'react';
import { identity } from '../../base/ids';
import { useOwner } from '../hooks/useOwner';

/** Who has begun it, and in which business. */
type Whose = { readonly actor: string; readonly business?: string };

/**
 * State that outlives its screen and the app: whoever comes back finds what they had begun, until it is set to nothing.
 * The thing is named by what it is about, never by moods. Secrets, private codes and photos don't belong here.
 */
export function useUnfinished<Value>({ actor, business }: Whose, thing: string, initial: Value) {
  const { unfinished } = useOwner();
  const name = identity(actor, business, thing);
  const latest = () => (unfinished.get(name) as Value | undefined) ?? initial;
  const value = useSyncExternalStore(unfinished.subscribe, () => unfinished.get(name) as Value | undefined) ?? initial;
  const set = (next: Value | undefined | ((latest: Value) => Value | undefined)) =>
    unfinished.set(actor, name, typeof next === 'function' ? (next as (latest: Value) => Value | undefined)(latest()) : next);
  return [value, set] as const;
}
