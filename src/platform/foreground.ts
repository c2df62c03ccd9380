import { AppState } from 'react-native';

/** Whether the app is the one in front. A state not yet known counts as in front. */
export const isForeground = (): boolean => (AppState.currentState ?? 'active') === 'active';

/** Calls the listener on every change of the app's state; gives the end of the subscription. */
export function onForeground(listener: (active: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', state => listener(state === 'active'));
  return () => subscription.remove();
}
