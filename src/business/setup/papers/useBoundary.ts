import { useEffect, useEffectEvent } from 'react';
import { deadline } from '../../../base/deadline';
import { identity } from '../../../base/ids';
import { monotonicNow } from '../../../platform/clock';
import type { MarketParticipation } from '../../../runtime/records/setup';
import { useKeyed } from '../../../ui/hooks/useKeyed';

type Location = NonNullable<MarketParticipation['current_location']>;

/**
 * Where buyers are told to look, for as long as that is known to hold: from the moment at which it may change it is read
 * again, once, and counts as stale until the answer knows of the next such moment.
 */
export function useBoundary(location: Location | null | undefined, read: () => void): Location | null | undefined {
  const { next_validity_boundary: boundary, server_time: now } = location ?? {};
  const [isOver, end] = useKeyed(identity(boundary), false);
  const pass = useEffectEvent(() => {
    end(true);
    read();
  });
  const left = useEffectEvent(() => Math.max(1, Date.parse(boundary ?? '') - Date.parse(now ?? '')));
  useEffect(() => {
    const wait = boundary ? left() : Number.NaN;
    return Number.isFinite(wait) ? deadline(monotonicNow, wait, () => pass()) : undefined;
  }, [boundary]);
  return location && isOver ? { ...location, eligible: false, state: 'STALE', blockers: ['CURRENT_LOCATION_RESYNC_REQUIRED'] } : location;
}
