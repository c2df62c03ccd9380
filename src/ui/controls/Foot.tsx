import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { identity } from '../../base/ids';

/** The second of two quick taps comes within so many milliseconds. */
const secondTap = 500;

type Taps = { readonly page?: string | undefined; readonly touched: string | undefined; readonly touch: (button: string) => void };

const FootContext = createContext<Taps>({ touched: undefined, touch: () => undefined });

/** The foot of a page or a window, or wherever else steps follow one another. Whoever taps twice there means what stood there first, and not the next step, which takes its place, perhaps under the same title on another page. */
export function Foot({ page, children }: PropsWithChildren<{ page?: string | undefined }>) {
  const [touched, touch] = useState<string>();
  useEffect(() => {
    const timer = touched === undefined ? undefined : setTimeout(() => touch(undefined), secondTap);
    return () => clearTimeout(timer);
  }, [touched]);
  return <FootContext value={{ page, touched, touch }}>{children}</FootContext>;
}

/** For a button that may stand at a foot: whether it takes no press yet, and who hears of its touch. */
export function useTap(title: string) {
  const { page, touched, touch } = use(FootContext);
  const button = identity(page, title);
  return {
    early: touched !== undefined && touched !== button,
    onPressIn({ nativeEvent }: GestureResponderEvent) {
      // Whoever presses by a key would lose their place with a button that closes.
      if (!('key' in nativeEvent)) touch(button);
    },
  };
}
