import { useEffect, useEffectEvent } from 'react';
import type { TolvarAPI } from '../../runtime/api';
import { isPaused } from '../../runtime/failure';
import type { CommerceChangeSubscription } from '../../runtime/runtime';

/** Tells a map or list of commerce when to read its search again, when it may no longer show it, and when nothing is heard of it. */
export function useCommerceChanges(
  api: Pick<TolvarAPI, 'watchCommerceChanges'>,
  subscription: CommerceChangeSubscription | undefined,
  enabled: boolean,
  changed: () => void,
  denied: () => void,
  silent?: () => void,
): void {
  const onChange = useEffectEvent(changed);
  const onDenied = useEffectEvent(denied);
  const onSilent = useEffectEvent(() => silent?.());
  const watched = enabled && subscription ? JSON.stringify(subscription) : null;
  useEffect(() => {
    if (!watched) return undefined;
    try {
      return api.watchCommerceChanges(JSON.parse(watched), () => onChange(), () => onDenied(), () => onSilent());
    } catch (failure) {
      if (!isPaused(failure)) onDenied();
      return undefined;
    }
  }, [api, watched]);
}
