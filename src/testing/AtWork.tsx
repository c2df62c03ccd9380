/*
 * Puts a screen under a workplace whose owner lives in memory. `anOwner` builds that owner from
 * the API answers a test gives, and `AtWork` hands it down through the context to `Workplace`.
 * Where a business is named, `Choice` sits beside the screen and chooses it as soon as the session
 * knows its actor.
 */
import { type PropsWithChildren, useEffect, useEffectEvent } from 'react';
import type { TolvarAPI } from '../runtime/api';
import { BusinessSync } from '../runtime/businessSync';
import type { Owner } from '../runtime/owner';
import type { Printing } from '../runtime/printing';
import type { TolvarRuntime } from '../runtime/runtime';
import { ScannerStorage } from '../runtime/scannerStorage';
import { createUnfinished } from '../runtime/unfinished';
import { OwnerContext } from '../ui/hooks/useOwner';
import { useWorkplace, Workplace } from '../ui/page/Workplace';
import { memoryStore } from './memoryStore';

const nothing = () => undefined;

/** Ann is signed in, and her marketplace answers only what `api` holds. */
export const anOwner = (api: { [Name in keyof TolvarAPI]?: unknown }, facts: Partial<Owner> = {}): Owner => {
  const unfinished = createUnfinished(memoryStore(), 'unfinished');
  // The same id as `currentUser` gives below, so the unfinished work opened here is that of the
  // person signed in.
  unfinished.open('ann');
  // Only these four members exist. A test that reaches for more of the runtime has to pass its own
  // in `facts`, which are spread last and so win over every default.
  const runtime: Partial<TolvarRuntime> = { enter: nothing, leave: nothing, foreground: nothing, current: () => null };
  return {
    api: { pending: async () => null, businesses: async () => [], points: async () => [], ...api } as object as TolvarAPI,
    runtime: runtime as TolvarRuntime,
    businessSync: new BusinessSync(() => nothing, async () => null),
    authGeneration: () => 1,
    subscribeAuth: () => nothing,
    currentUser: async () => ({ id: 'ann', role: 'passenger' }),
    businessApiBaseUrl: () => 'https://core.test/api',
    watchProtocol: () => nothing,
    printing: {} as Printing,
    mobileSessionScope: () => 's1',
    scans: new ScannerStorage(memoryStore(), async text => text.length.toString(16).padStart(64, '0')),
    unfinished,
    reports: { handOver: async () => nothing(), purge: async () => nothing() },
    ...facts,
  };
};

/**
 * Has to stand inside `Workplace`, whose hook it uses, and draws nothing itself.
 */
function Choice({ business }: { business: string }) {
  const { choose, session } = useWorkplace({ asks: true });
  const known = session.actor !== null;
  // As an effect event this sees the latest `choose` and `business` without being a dependency.
  // The effect below thus runs when `known` changes, not at every render, and a new `business`
  // alone chooses nothing again.
  const enter = useEffectEvent(() => choose(business));
  useEffect(() => {
    if (known) enter();
  }, [known]);
  return null;
}

type Props = PropsWithChildren<{ owner: Owner; /** The one that the person has chosen. */ business?: string | undefined }>;

/** The workplace above a screen. */
export const AtWork = ({ owner, business, children }: Props) => (
  <OwnerContext value={owner}>
    <Workplace>
      {business && <Choice business={business} />}
      {children}
    </Workplace>
  </OwnerContext>
);
