import { useEffect, useState } from 'react';
import { every } from '../base/every';
import { monotonicNow } from '../platform/clock';
import { useForeground } from '../ui/hooks/useForeground';
import type { WorkOffer } from '../runtime/records/workOffers';

/** The moment of the monotonic clock for which an offer is drawn. It moves on every second while the offer's time runs. */
export function useOfferMoment({ state, client_clock }: WorkOffer): number {
  const [moment, setMoment] = useState(monotonicNow);
  const received = client_clock?.received_monotonic_ms;
  const runs = useForeground() && state === 'OFFERED' && received !== undefined;
  useEffect(() => (runs ? every(1000, () => setMoment(monotonicNow())) : undefined), [runs]);
  // An offer that has just been read is newer than the last second.
  return Math.max(moment, received ?? 0);
}
