/*
 * Keeps one context on the device, with the time it was saved. It is normalized before it is
 * written and again after it is read, so a stored one has to meet the current rules as well.
 * Saving throws on an invalid context, while loading answers null for any failure.
 */
import { ensure } from '../../base/failure';
import { parseObject } from '../../base/json';
import { randomUuid } from '../../platform/crypto';
import { secureStore } from '../../platform/secureStore';
import { type MobileAppContext, normalizeMobileAppContext } from './appContext';
import { secureChunkStorage } from './secureChunks';

export const MOBILE_APP_CONTEXT_STORAGE_KEY = 'zuna_mobile_app_context_v2';
export const MOBILE_APP_CONTEXT_MAX_AGE_MS = 24 * 60 * 60 * 1000;
const schema = 'mobile_app_context_v2';

const store = secureChunkStorage(secureStore, randomUuid);

export async function persistMobileAppContext(value: unknown): Promise<void> {
  const context = normalizeMobileAppContext(value);
  ensure(context, 'invalid_mobile_app_context');
  await store.set(MOBILE_APP_CONTEXT_STORAGE_KEY, JSON.stringify({ schema, saved_at: Date.now(), context }));
}

/** The context of the last day, or none. */
export async function loadStoredMobileAppContext(): Promise<MobileAppContext | null> {
  try {
    const kept = parseObject((await store.get(MOBILE_APP_CONTEXT_STORAGE_KEY)) ?? '');
    if (kept?.['schema'] !== schema) return null;
    const { saved_at } = kept;
    if (typeof saved_at === 'number' && Date.now() - saved_at <= MOBILE_APP_CONTEXT_MAX_AGE_MS)
      return normalizeMobileAppContext(kept['context']);
    // Reached when the record is older than a day or has no numeric time. One with another schema
    // is left where it is.
    await store.remove(MOBILE_APP_CONTEXT_STORAGE_KEY);
    return null;
  } catch {
    return null;
  }
}
