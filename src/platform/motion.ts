import { AccessibilityInfo } from 'react-native';

/** Whether the device moves things by itself, while the app is busy. */
export const movesByItself = true;

/** Tells now and at each change whether the person wants things to stand still; gives the end of that. */
export function onReducedMotion(listener: (reduced: boolean) => void): () => void {
  let live = true;
  AccessibilityInfo.isReduceMotionEnabled().then(
    reduced => live && listener(reduced),
    () => undefined,
  );
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => {
    live = false;
    subscription.remove();
  };
}
