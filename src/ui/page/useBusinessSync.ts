import { useEffect, useEffectEvent, useState } from 'react';
import { deadline } from '../../base/deadline';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import type { BusinessSyncState } from '../../runtime/businessSync';
import type { Owner } from '../../runtime/owner';
import type { OperationsContext } from '../../runtime/records';
import type { TolvarSessionState } from '../../runtime/tolvarSession';
import { useOwner } from '../hooks/useOwner';

/**
 * Follows the business that a screen shows, from the operations context that it read. `onState` hears when the data
 * is current, has to be read again, or may no longer be shown.
 */
export function useBusinessSync(
  { businessSync }: Pick<Owner, 'businessSync'>,
  context: OperationsContext | null,
  session: Pick<TolvarSessionState, 'actor' | 'generation' | 'active'>,
  business: string | null,
  facility: string | null,
  onState: (state: BusinessSyncState) => void,
): BusinessSyncState | null {
  const { actor, generation, active } = session;
  const own = context?.business_id === business && context?.actor_user_id === actor && active ? context : null;
  const point = own?.trading_point_id ?? null;
  const membershipRevision = own?.membership_revision ?? undefined;
  const key = own && identity(business, facility, point, membershipRevision, actor, generation);
  const [held, hold] = useState<{ key: string; state: BusinessSyncState }>();

  const report = useEffectEvent((key: string, state: BusinessSyncState) => {
    hold({ key, state });
    if (state.state !== 'OFFLINE' && state.state !== 'UPDATING') onState(state);
  });

  const follow = useEffectEvent((key: string) => {
    if (!own) return undefined;
    const scope = { business: own.business_id, facility, point, membershipRevision };
    return businessSync.bind(scope, own.version, state => report(key, state));
  });
  useEffect(() => {
    if (!key) return undefined;
    const end = follow(key);
    return () => {
      end?.();
      hold(undefined);
    };
  }, [key]);

  const expire = useEffectEvent((key: string) => {
    businessSync.stop();
    if (own) report(key, { state: 'DENIED', version: own.version, asOf: own.as_of });
  });
  const { next_validity_boundary: boundary, as_of: asOf = '' } = own ?? {};
  // Whoever has just read a context has a connection.
  useEffect(() => {
    if (asOf) businessSync.resume();
  }, [businessSync, asOf]);
  useEffect(() => {
    if (!key || !boundary) return undefined;
    return deadline(monotonicNow, Date.parse(boundary) - Date.parse(asOf), () => expire(key));
  }, [key, boundary, asOf]);

  return held && held.key === key ? held.state : null;
}

/**
 * Follows a business by the context that was read of it, and has it read again when something changed. Under rights
 * that have ended nothing is followed until a new context tells which there are now.
 */
export function useFollowedContext(
  context: OperationsContext | undefined,
  session: TolvarSessionState,
  business: string | undefined,
  reload: () => void,
  facility: string | null = null,
): BusinessSyncState | null {
  const owner = useOwner();
  const [ended, setEnded] = useState<OperationsContext>();
  const current = context === ended ? undefined : context;
  return useBusinessSync(owner, current ?? null, session, business ?? null, facility, ({ state, version }) => {
    const denied = state === 'DENIED';
    setEnded(denied ? context : undefined);
    // Denied again at once, it waits for the page's own re-read.
    if (denied ? !ended : state === 'RESYNC_REQUIRED' || version > (context?.version ?? 0)) reload();
  });
}
