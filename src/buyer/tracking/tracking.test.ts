// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { waitingClock } from '../../base/dates';
import type { OrderCommerceMap } from '../../runtime/records/delivery';
import { trackingFacts } from './facts';
import { type TrackingState, watchOrderTracking } from './watch';

// Reads repeat every 5 seconds and count as late after 10, so the tests move a fake clock instead
// of waiting.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Revision 3 has to match the one given to `watchOrderTracking` below, or even the first answer
 * would be refused as moved.
 */
const map: OrderCommerceMap = { order_id: 'one', order_revision: 3 };
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status, data: {} } });

// The mock is called four times in all: an answer, a 503, an answer with another revision, and a
// read that never ends.
test('however many places show an order, it is read once at a time, and its last place stays through a dead spot', async () => {
  const orderMap = vi.fn(async () => map);
  const api = { orderMap } as never;
  const heard: TrackingState[] = [];
  const watch = (listener: (state: TrackingState) => void) => watchOrderTracking(api, 'zarina', 'one', 3, listener);
  // Both watchers pass the same api, scope, order and revision, so they share one follower, and
  // the next check finds one call instead of two.
  const leave = [watch(state => heard.push(state)), watch(() => undefined)];
  await vi.advanceTimersByTimeAsync(1);
  expect([orderMap.mock.calls.length, heard.at(-1)]).toMatchObject([1, { value: map, stale: false, loading: false }]);

  // 503 is not among the denying statuses, so the last map stays and is only marked stale.
  orderMap.mockRejectedValueOnce(refused(503));
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard.at(-1)).toMatchObject({ value: map, stale: true, denied: false });
  // Revision 4 is not the followed 3: the answer counts as denied and the earlier map is dropped
  // as well.
  orderMap.mockResolvedValueOnce({ ...map, order_revision: 4 });
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard.at(-1)).toMatchObject({ value: undefined, stale: true, denied: true });

  // A promise that never settles holds up the following rounds, which is why the count stays at 4
  // although 15 seconds pass.
  orderMap.mockImplementationOnce(() => new Promise(() => undefined));
  await vi.advanceTimersByTimeAsync(15_000);
  expect([orderMap.mock.calls.length, heard.at(-1)!.stale]).toEqual([4, true]);
  // Both have to leave, since the follower ends only with its last watcher.
  leave.forEach(end => end());
  await vi.advanceTimersByTimeAsync(60_000);
  expect(orderMap).toHaveBeenCalledTimes(4);
});

test('a place, a time on the road and a wait run out by themselves', () => {
  const value: OrderCommerceMap = {
    ...map,
    tracking_active: true,
    courier_position: { status: 'CURRENT', valid_for_seconds: 4, position: { lat: 1, lon: 2 } },
    eta: { status: 'CURRENT_REMAINING_ROAD_ESTIMATE', road_minutes: 0.2 },
    recipient_wait: { state: 'FREE_WAIT', remaining_seconds: 65 },
  };
  // With `receivedAt` at 0 the clock reading is the age itself, so `after(3)` means three seconds
  // after the answer.
  const after = (seconds: number) => trackingFacts({ value, receivedAt: 0, stale: false, loading: false }, seconds * 1000);
  // At 3 seconds the position, valid for 4, still holds; 0.2 road minutes round up to 1, and 65 -
  // 3 leaves 62 seconds of waiting.
  expect(after(3)).toMatchObject({ isStale: false, minutes: 1, left: 62, courier: { status: 'CURRENT' } });
  // The limit is exclusive: at exactly 4 seconds the courier and the minutes are gone, though the
  // answer as a whole is not stale before 10.
  expect(after(4)).toMatchObject({ isStale: false, minutes: undefined, courier: undefined });
  expect(after(10).isStale).toBe(true);
  // The clock rounds part seconds up, stops at zero and runs past an hour in minutes.
  expect([59.2, 62, -3, 4500].map(waitingClock)).toEqual(['1:00', '1:02', '0:00', '75:00']);
});
