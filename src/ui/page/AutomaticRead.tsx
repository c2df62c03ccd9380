import { createContext, type PropsWithChildren, use, useEffect, useEffectEvent, useState } from 'react';
import type { ProtocolWatch } from '../../session/watch';
import { keepAwake, ReadWake } from './readWake';

/** What wakes the pages of a workplace; elsewhere each page has its own. */
export const ReadWakeContext = createContext<ReadWake | undefined>(undefined);

function Awake({ wake, watch }: { wake: ReadWake; watch?: ProtocolWatch }) {
  useEffect(() => keepAwake(wake, watch), [wake, watch]);
  return null;
}

type ProviderProps = PropsWithChildren<{
  inactive: boolean;
  /** What the page reads: under another identity nothing is due any more. */
  identity?: string;
  watch?: ProtocolWatch;
  blocked?: boolean;
}>;

/** Wakes the readers inside it. */
export function AutomaticReadProvider({ children, inactive, identity, watch, blocked = false }: ProviderProps) {
  const shared = use(ReadWakeContext);
  const [own] = useState(() => new ReadWake());
  const wake = shared ?? own;
  useEffect(() => wake.hold(blocked), [wake, blocked]);
  useEffect(() => () => wake.hold(false), [wake]);
  return (
    <ReadWakeContext value={wake}>
      {!shared && !inactive && <Awake key={identity} wake={wake} watch={watch} />}
      {children}
    </ReadWakeContext>
  );
}

type Props = { onRead: () => void; blocked?: boolean };

/** Reads whenever something may have changed, except while it is blocked. */
export function AutomaticRead({ onRead, blocked = false }: Props) {
  const wake = use(ReadWakeContext);
  const read = useEffectEvent(onRead);
  const isBlocked = useEffectEvent(() => blocked);
  useEffect(() => wake?.bind(() => read(), () => isBlocked()), [wake]);
  useEffect(() => {
    if (!blocked) wake?.drain();
  }, [wake, blocked]);
  return null;
}
