import type { TrackingState } from './watch';

/** Seconds after which nothing that moves is still where it was. */
const fresh = 10;

/** What still holds of the last answer after so many milliseconds: everything that moves runs out. */
export function trackingFacts({ value, receivedAt, stale }: TrackingState, now: number) {
  const age = receivedAt === undefined ? 0 : Math.max(0, (now - receivedAt) / 1000);
  const isStale = stale || age >= fresh;
  const { courier_position: position, eta, recipient_wait: wait, tracking_active } = value ?? {};
  const isThere = !isStale && age < (position?.valid_for_seconds ?? fresh);
  const minutes = isThere && position?.status === 'CURRENT' && eta?.status === 'CURRENT_REMAINING_ROAD_ESTIMATE' ? Number(eta.road_minutes ?? Number.NaN) : Number.NaN;
  return {
    isStale,
    courier: isThere && tracking_active ? position : undefined,
    /** On the road, never less than one. */
    minutes: minutes >= 0 && Number.isFinite(minutes) ? Math.max(1, Math.ceil(minutes)) : undefined,
    hasArrived: wait?.state === 'FREE_WAIT' || wait?.state === 'FREE_WAIT_EXPIRED',
    /** Seconds that are left of the free wait. */
    left: typeof wait?.remaining_seconds === 'number' ? Math.max(0, wait.remaining_seconds - age) : undefined,
  };
}
