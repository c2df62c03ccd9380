import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '../../platform/backKey';

/** The phone's back key does what the page's back arrow does. Without one it leaves the app, as everywhere. */
export function useBackKey(back: (() => void) | undefined): void {
  const press = useEffectEvent(() => back?.());
  const leads = back !== undefined;
  useEffect(() => (leads ? onBackKey(press) : undefined), [leads]);
}
