import { useSyncExternalStore } from 'react';
import { isForeground, onForeground } from '../../platform/foreground';

/** Whether the app is the one in front; draws again when that changes. */
export const useForeground = (): boolean => useSyncExternalStore(onForeground, isForeground);
