import { isObject, parseObject } from '../base/json';
import { serial } from '../base/serial';
import { signal } from '../base/signal';
import type { TextStore } from '../platform/secureStore';
import { fitsChunks } from './storage/chunkedStorage';
import { unlessDamaged } from './storage/damage';

/** Milliseconds for which typing goes on before it is stored. */
const pause = 1500;

type Step = (value: unknown) => unknown;
const asItIs: Step = value => value;

export type Unfinished = ReturnType<typeof createUnfinished>;

/**
 * What a person has begun and not ended, by its name: typed forms, counts, baskets. It outlives its screen and the app,
 * and goes when they sign out.
 */
export function createUnfinished(store: TextStore, key: string, onStoredElsewhere?: (key: string, changed: () => void) => void) {
  const changes = signal();
  const inTurn = serial();
  let actor: string | undefined;
  let begun: ReadonlyMap<string, unknown> = new Map();
  /** What was begun or ended here. Of the rest, what is stored counts: it may be from another tab. */
  let own = new Set<string>();
  /** Whether what was stored is here: before that, nothing is written over it. */
  let takenUp = false;
  onStoredElsewhere?.(key, () => (takenUp = false));
  let timer: ReturnType<typeof setTimeout> | undefined;

  const become = (next: ReadonlyMap<string, unknown>) => {
    begun = next;
    changes.notify();
  };

  /** All of it after this step, but what that has ended. */
  const stepped = (step: Step) =>
    [...begun].map(([name, value]) => [name, step(value)] as const).filter(([, value]) => value !== undefined);

  async function takeUp(): Promise<void> {
    const person = actor;
    if (takenUp) return;
    const kept = parseObject((await unlessDamaged(store.get(key))) ?? '');
    if (person !== actor) return;
    takenUp = true;
    if (kept?.['actor'] !== person) await store.remove(key);
    else if (isObject(kept?.['begun'])) {
      const others = Object.entries(kept['begun']).filter(([name]) => !own.has(name));
      become(new Map([...others, ...[...begun].filter(([name]) => own.has(name))]));
    }
  }

  /** Where it is too much, what was touched last counts. */
  function text(step: Step): string {
    const entries = stepped(step);
    for (;;) {
      const whole = JSON.stringify({ actor, begun: Object.fromEntries(entries) });
      if (fitsChunks(whole) || !entries.length) return whole;
      entries.shift();
    }
  }

  function keep(step: Step = asItIs): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    return inTurn(async () => {
      if (!actor) return;
      await takeUp();
      await store.set(key, text(step));
    });
  }

  /** What was ended isn't to come back: that is stored at once. */
  function keepSoon(after: number): void {
    if (timer && after) return;
    clearTimeout(timer);
    timer = setTimeout(() => void keep().catch(() => undefined), after);
  }

  return {
    subscribe: changes.subscribe,
    get: (name: string): unknown => begun.get(name),

    /** The server has said who acts: their things are there again, and anybody else's are deleted. */
    open(person: string): void {
      if (person === actor) return;
      actor = person;
      takenUp = false;
      own = new Set();
      become(new Map());
      // A store that can't be read now is asked again before it is written.
      inTurn(takeUp).catch(() => undefined);
    },

    /** Holds what somebody has begun; `undefined` once it is ended. What comes after they have gone is dropped. */
    set(person: string, name: string, value: unknown): void {
      const isNothingNew = takenUp && value === undefined && !begun.has(name);
      if (person !== actor || isNothingNew) return;
      own.add(name);
      const others = [...begun].filter(([each]) => each !== name);
      become(new Map(value === undefined ? others : [...others, [name, value]]));
      keepSoon(value === undefined ? 0 : pause);
    },

    /** Goes through all of it, and ends what becomes `undefined`. */
    renew(step: Step): void {
      for (const [name, value] of begun) if (step(value) !== value) own.add(name);
      become(new Map(stepped(step)));
      keepSoon(0);
    },

    /** Stores it as it will be after this step, which is still to come: the phone may end the app before that. */
    keepAhead: async (step: Step): Promise<void> => ([...begun.values()].some(value => step(value) !== value) ? keep(step) : undefined),

    /** Stores the newest of it now, unless that is done. */
    keep: async (): Promise<void> => (timer ? keep() : undefined),

    /** Nothing is left for the next person. */
    purge(): Promise<void> {
      clearTimeout(timer);
      timer = undefined;
      actor = undefined;
      become(new Map());
      return inTurn(() => store.remove(key));
    },
  };
}
