import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** The second of two quick taps comes within so many milliseconds. */
const secondTap = 500;

type Taps = { readonly touched: string | undefined; readonly touch: (title: string) => void };

const FootContext = createContext<Taps>({ touched: undefined, touch: () => undefined });

/** The foot of a page or a window. Whoever taps twice there means what stood there first, and not the next step, which takes its place. */
export function Foot({ children }: PropsWithChildren) {
  const [touched, touch] = useState<string>();
  useEffect(() => {
    const timer = touched === undefined ? undefined : setTimeout(() => touch(undefined), secondTap);
    return () => clearTimeout(timer);
  }, [touched]);
  return <FootContext value={{ touched, touch }}>{children}</FootContext>;
}

/** For a button that may stand at a foot: whether it takes no press yet, and who hears of its touch. */
export function useTap(title: string) {
  const { touched, touch } = use(FootContext);
  return {
    early: touched !== undefined && touched !== title,
    onPressIn({ nativeEvent }: GestureResponderEvent) {
      // Whoever presses by a key would lose their place with a button that closes.
      if (!('key' in nativeEvent)) touch(title);
    },
  };
}
