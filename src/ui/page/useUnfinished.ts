import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { identity } from '../../base/ids';
import { isObject } from '../../base/json';
import type { Unfinished } from '../../runtime/unfinished';
import { endsWrite, writeOf } from '../../runtime/writes';
import { useKeyed } from '../hooks/useKeyed';
import { useOwner } from '../hooks/useOwner';

/** Who has begun it, and in which business. */
export type Whose = { readonly actor: string; readonly business?: string };

/** Something begun that has left with a write. What is typed in its place is something new. */
type Left = { readonly left: unknown };
const hasLeft = (thing: unknown): thing is Left => isObject(thing) && Object.hasOwn(thing, 'left');
const begunIn = (thing: unknown): unknown => (hasLeft(thing) ? thing.left : thing);

/** What became of the write is known: what left with it ends, or is there to be sent again. */
export const settleLeft = (thing: unknown, isSaved: boolean): unknown => (isSaved && hasLeft(thing) ? undefined : begunIn(thing));

/** Before a write leaves, the phone has stored for what it is: it may end the app before the answer is there. */
export const storeNow = ({ keep }: Unfinished): Promise<void> => keep().catch(() => undefined);

/** What a write is to end, by its name. */
export type Ending = { readonly thing: string };

/** Sends what was begun. Once that is recorded it ends, wherever its person is by then, and also after a restart. */
export async function sendBegun<Answer>(begun: Unfinished, actor: string, ends: readonly Ending[], write: () => Promise<Answer>): Promise<Answer> {
  const settle = (isSaved: boolean) => ends.forEach(({ thing }) => begun.set(actor, thing, settleLeft(begun.get(thing), isSaved)));
  for (const { thing } of ends) {
    const left = begun.get(thing);
    if (left !== undefined) begun.set(actor, thing, { left: begunIn(left) } satisfies Left);
  }
  await storeNow(begun);
  try {
    const answer = await write();
    settle(true);
    return answer;
  } catch (reason) {
    if (endsWrite(reason) || !writeOf(reason)) settle(false);
    throw reason;
  }
}

/**
 * State that outlives its screen and the app: whoever comes back finds what they had begun, until it is set to nothing.
 * The thing is named by what it is about, never by moods. Secrets, private codes and photos don't belong here.
 */
export function useUnfinished<Value>({ actor, business }: Whose, thing: string, initial: Value) {
  const { unfinished } = useOwner();
  const name = identity(actor, business, thing);
  const begun = () => begunIn(unfinished.get(name)) as Value | undefined;
  const latest = () => begun() ?? initial;
  const value = useSyncExternalStore(unfinished.subscribe, begun) ?? initial;
  const write = (next: Value | undefined) => unfinished.set(actor, name, next === initial ? undefined : next);
  const set = (next: Value | undefined | ((latest: Value) => Value | undefined)) =>
    write(typeof next === 'function' ? (next as (latest: Value) => Value | undefined)(latest()) : next);
  return [value, set, { thing: name } satisfies Ending] as const;
}

/**
 * The same for what is said again and again, as why goods are moved: once something is done with it, it stands there only
 * as long as the page does, or what `end` is given in its place. What was typed since stays.
 */
export function useRepeated<Value>(whose: Whose, page: string, thing: string, initial: Value) {
  const [begun, begin, itself] = useUnfinished<Value | undefined>(whose, thing, undefined);
  const [last, hold] = useKeyed(page, initial);
  const value = begun ?? last;
  const say = (next: Value) => {
    hold(next);
    begin(next);
  };
  const end = (next = value) => {
    hold(next);
    begin(latest => (latest === begun ? undefined : latest));
  };
  return [value, say, Object.assign(end, itself)] as const;
}

/** Ends what was begun about something once that is over: it would stay on the phone for good. */
export function useEnded(isOver: boolean, end: () => void): void {
  const last = useEffectEvent(end);
  useEffect(() => {
    if (isOver) last();
  }, [isOver]);
}
