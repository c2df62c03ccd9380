import { useSyncExternalStore } from 'react';
import { identity } from '../../base/ids';
import { useKeyed } from '../hooks/useKeyed';
import { useOwner } from '../hooks/useOwner';

/** Who has begun it, and in which business. */
export type Whose = { readonly actor: string; readonly business?: string };

/**
 * State that outlives its screen and the app: whoever comes back finds what they had begun, until it is set to nothing.
 * The thing is named by what it is about, never by moods. Secrets, private codes and photos don't belong here.
 */
export function useUnfinished<Value>({ actor, business }: Whose, thing: string, initial: Value) {
  const { unfinished } = useOwner();
  const name = identity(actor, business, thing);
  const latest = () => (unfinished.get(name) as Value | undefined) ?? initial;
  const value = useSyncExternalStore(unfinished.subscribe, () => unfinished.get(name) as Value | undefined) ?? initial;
  const write = (next: Value | undefined) => unfinished.set(actor, name, next === initial ? undefined : next);
  const set = (next: Value | undefined | ((latest: Value) => Value | undefined)) =>
    write(typeof next === 'function' ? (next as (latest: Value) => Value | undefined)(latest()) : next);
  return [value, set] as const;
}

/**
 * The same for what is said again and again, as why goods are moved: once something is done with it, it stands there only
 * as long as the page does, or what `end` is given in its place. What was typed since stays.
 */
export function useRepeated<Value>(whose: Whose, page: string, thing: string, initial: Value) {
  const [begun, begin] = useUnfinished<Value | undefined>(whose, thing, undefined);
  const [last, hold] = useKeyed(page, initial);
  const value = begun ?? last;
  const end = (next = value) => {
    hold(next);
    begin(latest => (latest === begun ? undefined : latest));
  };
  return [value, begin as (next: Value) => void, end] as const;
}
