import { useEffect, useEffectEvent } from 'react';
import type { TolvarAPI } from '../../runtime/api';
import { isPaused } from '../../runtime/failure';
import type { CommerceChangeSubscription } from '../../runtime/runtime';

/** Tells a map or list of commerce when to read its search again, and when it may no longer show it. */
export function useCommerceChanges(
  api: Pick<TolvarAPI, 'watchCommerceChanges'>,
  subscription: CommerceChangeSubscription | undefined,
  enabled: boolean,
  changed: () => void,
  denied: () => void,
): void {
  const onChange = useEffectEvent(changed);
  const onDenied = useEffectEvent(denied);
  const watched = enabled && subscription ? JSON.stringify(subscription) : null;
  useEffect(() => {
    if (!watched) return undefined;
    try {
      return api.watchCommerceChanges(JSON.parse(watched), () => onChange(), () => onDenied());
    } catch (failure) {
      if (!isPaused(failure)) onDenied();
      return undefined;
    }
  }, [api, watched]);
}
