import { type PropsWithChildren, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useReveal } from '../../ui/page/Viewport';

/** A press on a page that leads to a piece of the same page, however often. */
export function useLead() {
  const [led, set] = useState({ to: '', times: 0 });
  return {
    lead: (to: string) => set(({ times }) => ({ to, times: times + 1 })),
    timesTo: (name: string) => (name === led.to ? led.times : 0),
  };
}

/** Such a piece, which comes into sight each time. */
export function Led({ times, children }: PropsWithChildren<{ times: number }>) {
  const { piece, show } = useReveal();
  const lead = useEffectEvent(show);
  useEffect(() => {
    if (times) lead();
  }, [times]);
  return <View ref={piece}>{children}</View>;
}
