/*
 * Reads the map of an order again and again, and shares the result among its watchers.
 * `watchOrderTracking` finds or creates a follower for the api, scope, order and revision;
 * `follow` runs the reads, keeps the latest state and notifies the listeners. Failures become
 * states too: a passing one keeps the last value as stale, a denied one drops it. The follower
 * lives until its last watcher leaves, and a later watcher starts from the beginning.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { rounds } from '../../base/rounds';
import { signal } from '../../base/signal';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { refusalStatus } from '../../runtime/failure';
import type { OrderCommerceMap } from '../../runtime/records/delivery';

/** What is known of an order on its way. */
export type TrackingState = {
  readonly value?: OrderCommerceMap | undefined;
  /** When that came, on the clock that only grows. */
  readonly receivedAt?: number | undefined;
  /** No recent read confirms it. */
  readonly stale: boolean;
  /**
   * True only in the beginning state; an answer, a failure or a late read each sets it to false.
   */
  readonly loading: boolean;
  readonly denied?: boolean;
};

const readsEvery = 5000;
/**
 * Milliseconds after which an unanswered read marks the state stale. The read is not cancelled,
 * and an answer that still comes makes the state fresh again.
 */
const late = 10_000;

const beginning: TrackingState = { stale: false, loading: true };
/**
 * Thrown by the check in `read` and recognised by its message in the catch, so both have to use
 * this same constant.
 */
const moved = 'TOLVAR_ORDER_REVISION_CHANGED';

function follow(api: Pick<TolvarAPI, 'orderMap'>, order: string, revision: number) {
  const told = signal<TrackingState>();
  let state = beginning;
  // The state is stored before listeners hear it, so `now()` already agrees with what they are
  // told.
  const tell = (next: TrackingState) => told.notify((state = next));
  async function read() {
    const timer = setTimeout(() => tell({ ...state, stale: true, loading: false }), late);
    try {
      const value = await api.orderMap(order);
      // An answer for another order or revision must not reach listeners who follow this one, so
      // it is turned into a failure before anything is told.
      ensure(value.order_id === order && value.order_revision === revision, moved);
      tell({ value, receivedAt: monotonicNow(), stale: false, loading: false });
    } catch (failure) {
      const denied = [401, 403, 409].includes(refusalStatus(failure) ?? 0) || (failure as Error).message === moved;
      // Denied means the map may no longer be shown, so value and time are both cleared. Otherwise
      // the old `receivedAt` goes along with the old value, which lets its age keep growing.
      const { value, receivedAt } = denied ? beginning : state;
      tell({ value, receivedAt, stale: true, loading: false, denied });
    } finally {
      // Without this, the timer of a read that has already ended would later mark its result
      // stale.
      clearTimeout(timer);
    }
  }
  const reading = rounds(readsEvery, read);
  return { told, now: () => state, end: reading.end, watchers: 0 };
}

/**
 * Keyed weakly by the api object, so followers of one api are not shared with another and do not
 * keep it alive from here.
 */
const followed = new WeakMap<object, Map<string, ReturnType<typeof follow>>>();

/** Follows an order as long as somebody watches: one read at a time, however many places show it. */
export function watchOrderTracking(api: Pick<TolvarAPI, 'orderMap'>, scope: string, order: string, revision: number, listener: (state: TrackingState) => void): () => void {
  const all = followed.get(api) ?? new Map<string, ReturnType<typeof follow>>();
  followed.set(api, all);
  const key = identity(scope, order, revision);
  const one = all.get(key) ?? follow(api, order, revision);
  all.set(key, one);
  one.watchers += 1;
  // A newcomer hears the current state at once instead of waiting for the next round. This happens
  // inside the call, before the leave function is returned.
  listener(one.now());
  const leave = one.told.subscribe(listener);
  // To be called once per watcher, since each call lowers the count. With two watchers the first
  // leave gives 1 and reading goes on; the second gives 0, ends the rounds and removes the entry.
  return () => {
    leave();
    one.watchers -= 1;
    if (one.watchers) return;
    one.end();
    all.delete(key);
  };
}
