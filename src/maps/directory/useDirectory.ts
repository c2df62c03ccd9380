import { useEffect, useEffectEvent, useRef } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { isObject } from '../../base/json';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { isPaused } from '../../runtime/failure';
import { type Session, useRead } from '../../ui/page/useRead';
import { accessLost } from '../../ui/words/recovery';
import { currentUntil, useIsPast } from './freshness';
import { type AcceptedPack, type CacheScope, nativeMapPackCache } from './mapPackCache';

type Directory = {
  readonly pack?: AcceptedPack | undefined;
  /** The market has no map. */
  readonly unconfigured?: boolean;
  /** Why there is no newer one. */
  readonly failure?: unknown;
  readonly until: number;
};

const keyOf = (scope: CacheScope) => identity(...Object.values(scope));
const over = 0;
const always = () => true;

async function readDirectory(api: Pick<TolvarAPI, 'marketMapBundle'>, scope: CacheScope): Promise<Directory> {
  const began = monotonicNow();
  const cache = nativeMapPackCache(scope, always);
  try {
    const answer = await api.marketMapBundle(scope.market, scope.business);
    ensure(isObject(answer) && answer['market_id'] === scope.market, 'MAP_PACK_MARKET_SCOPE_CHANGED');
    if (answer['state'] === 'MAP_NOT_CONFIGURED') return { unconfigured: true, until: Infinity };
    const pack = await cache.accept(answer, cache.beginRead());
    return { pack, until: currentUntil(began, pack.wire.server_as_of, pack.wire.next_validity_boundary) };
  } catch (failure) {
    if (accessLost(failure)) {
      await cache.revoke().catch(() => undefined);
      throw failure;
    }
    const pack = (await cache.lastKnown().catch(() => null)) ?? undefined;
    // Nobody was asked: without a copy, what is shown stays.
    if (!pack && isPaused(failure)) throw failure;
    return { pack, failure, until: over };
  }
}

/** Reads anew a little before the last answer runs out, so that what is current stays so. */
const ahead = 5000;

/** The directory of a market as it is now, or as it was last known. */
export function useDirectory(scope: CacheScope, session: Session) {
  const key = keyOf(scope);
  const read = useRead(key, session, api => readDirectory(api, scope));
  const { value, failure } = read;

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

  const until = value?.until ?? Infinity;
  const isDue = useIsPast(until - ahead);
  const readAgain = useEffectEvent(() => read.reload());
  useEffect(() => {
    if (isDue && until !== over) readAgain();
  }, [isDue, until]);
  const isPast = useIsPast(until);
  return {
    loading: read.loading,
    reload: read.reload,
    pack: value?.pack,
    unconfigured: value?.unconfigured === true,
    failed: (value?.failure ?? failure) !== undefined,
    /** What is shown may have changed since. */
    stale: isPast,
  };
}
