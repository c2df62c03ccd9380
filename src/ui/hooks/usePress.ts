import { useLayoutEffect, useRef } from 'react';
import { isForeground } from '../../platform/foreground';

/**
 * Guards presses by what was drawn: `usePress(key)(act)` acts only while the component is shown, still draws the same
 * key, and the app is in front.
 */
export function usePress(drawn: string) {
  const shown = useRef<string>(undefined);
  useLayoutEffect(() => {
    shown.current = drawn;
    return () => void (shown.current = undefined);
  }, [drawn]);
  return (act: () => void) => () => {
    if (shown.current === drawn && isForeground()) act();
  };
}
