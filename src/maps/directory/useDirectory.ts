import { useEffect, useEffectEvent, useRef } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { isObject } from '../../base/json';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { type Session, useRead } from '../../ui/page/useRead';
import { accessLost } from '../../ui/words/recovery';
import { currentUntil, useIsPast } from './freshness';
import { type AcceptedPack, type CacheScope, nativeMapPackCache } from './mapPackCache';

type Directory = {
  /** None where the market has no map. */
  readonly pack?: AcceptedPack;
  /** When it was asked for, on the monotonic clock. */
  readonly began: number;
};

export const keyOf = (scope: CacheScope) => identity(...Object.values(scope));
const always = () => true;

async function readDirectory(api: Pick<TolvarAPI, 'marketMapBundle'>, scope: CacheScope): Promise<Directory> {
  const began = monotonicNow();
  const cache = nativeMapPackCache(scope, always);
  try {
    const answer = await api.marketMapBundle(scope.market, scope.business);
    ensure(isObject(answer) && answer['market_id'] === scope.market, 'MAP_PACK_MARKET_SCOPE_CHANGED');
    if (answer['state'] === 'MAP_NOT_CONFIGURED') return { began };
    return { began, pack: await cache.accept(answer, cache.beginRead()) };
  } catch (failure) {
    if (accessLost(failure)) await cache.revoke().catch(() => undefined);
    throw failure;
  }
}

/** Milliseconds after which it is read anew: before an answer runs out, as a rule, so that what is current stays so. */
const pause = 25000;

/** The directory of a market as it is now, or as it was last known. */
export function useDirectory(scope: CacheScope, session: Session) {
  const key = keyOf(scope);
  const read = useRead(key, session, api => readDirectory(api, scope));
  const { value, failure } = read;

  // Where nothing was read yet, the copy of another day stands in.
  const [kept, keep] = useKeyed<AcceptedPack | null>(key, null);
  const wanted = !value && failure !== undefined && !accessLost(failure) ? key : undefined;
  const findCopy = useEffectEvent((isCurrent: () => boolean) => nativeMapPackCache(scope, isCurrent).lastKnown().then(keep));
  useEffect(() => {
    let counts = wanted !== undefined;
    if (counts) findCopy(() => counts).catch(() => undefined);
    return () => void (counts = false);
  }, [wanted]);

  // The copy of what was shown before belongs to nobody any more.
  const shown = useRef<CacheScope>(undefined);
  const show = useEffectEvent(() => {
    const before = shown.current;
    shown.current = scope;
    if (before && keyOf(before) !== keyOf(scope)) nativeMapPackCache(before, always).revoke().catch(() => undefined);
  });
  useEffect(() => {
    if (key) show();
  }, [key]);

  const { began = 0, pack } = value ?? {};
  const due = useIsPast(pack ? began + pause : Infinity) ? began : undefined;
  const readAgain = useEffectEvent(() => read.reload());
  useEffect(() => {
    if (due !== undefined) readAgain();
  }, [due]);
  const { server_as_of = '', next_validity_boundary } = pack?.wire ?? {};
  const isPast = useIsPast(pack ? currentUntil(began, server_as_of, next_validity_boundary) : Infinity);
  const failed = failure !== undefined;
  return {
    loading: read.loading,
    reload: read.reload,
    pack: pack ?? (wanted ? kept : undefined),
    unconfigured: value !== undefined && !pack,
    failed,
    /** What is shown may have changed since. */
    stale: isPast || failed,
  };
}
