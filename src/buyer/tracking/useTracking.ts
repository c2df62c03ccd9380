/*
 * Joins two sources of change for a component: states from the shared watcher and a clock reading
 * taken each second. `trackingFacts` is worked out anew on each render from both, so minutes and
 * waiting time run out even when no answer comes. The result is undefined until the watcher has
 * spoken.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { every } from '../../base/every';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import type { Order } from '../../runtime/records/orders';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';
import { trackingFacts } from './facts';
import { type TrackingState, watchOrderTracking } from './watch';

/** Follows the order on the page, and looks at the clock each second: what is known gets old by itself. */
export function useTracking({ present }: BuyerDesk, order: Order, isWanted = true) {
  const { api } = useOwner();
  const { id, current_revision: revision } = order;
  const scope = identity(present.key, id, revision);
  const [state, hear] = useKeyed<TrackingState | undefined>(scope, undefined);
  // A state can arrive between two ticks and then be newer than `now`; `trackingFacts` treats that
  // negative age as zero.
  const [now, look] = useState(monotonicNow);
  // When one of these turns false, the effect's cleanup leaves the watcher and stops the ticking.
  const isOn = isWanted && present.active && present.actor !== '';
  // As an effect event, the setter stays out of the dependency list, so a new `hear` does not end
  // and restart the watching.
  const note = useEffectEvent(hear);
  useEffect(() => {
    if (!isOn) return undefined;
    const leave = watchOrderTracking(api, scope, id, revision, state => note(state));
    const end = every(1000, () => look(monotonicNow()));
    return () => {
      leave();
      end();
    };
  }, [api, scope, id, revision, isOn]);
  return state && { ...state, ...trackingFacts(state, now) };
}
