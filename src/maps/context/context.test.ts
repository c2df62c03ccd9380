/*
 * Checks how a context is cleaned, kept as the active one and stored for a day, and how long texts
 * are cut into parts. The storage tests for contexts run through the real chunk storage onto a map
 * that stands in for the device. The tests for chunks use a store of their own, renewed before
 * each test, with generations counted g1, g2 and so on so that part keys can be foretold.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { memoryStore } from '../../testing/memoryStore';
import {
  getActiveMobileAppContextCountryCode,
  getActiveMobileAppContextDialCode,
  loadStoredMobileAppContext,
  normalizeMobileAppContext,
  persistMobileAppContext,
  setActiveMobileAppContext,
} from '.';
import { secureChunkStorage } from './secureChunks';
import { MOBILE_APP_CONTEXT_MAX_AGE_MS } from './stored';

/**
 * Hoisted because `vi.mock` is moved above the imports; an ordinary constant wouldn't be ready
 * when its factory is run.
 */
const device = vi.hoisted(() => new Map<string, string>());
vi.mock('../../platform/secureStore', () => ({
  secureStore: {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, value: string) => void device.set(key, value),
    remove: async (key: string) => void device.delete(key),
  },
}));

/**
 * The least that makes a valid context, with spaces and small letters that have to be corrected.
 */
const tajik = { country_code: ' tj ', brand_code: 'zuna', locale: 'tg-TJ', currency: { currency_code: 'tjs' } };

test('a context is written as it has to be', () => {
  const city_id = 'C0000000-0000-4000-8000-000000000001';
  const phone = { dial_code: '+ 992' };
  expect(normalizeMobileAppContext({ ...tajik, city_id, city_code: 'Dushanbe', phone, supported: 0 })).toMatchObject({
    country_code: 'TJ',
    city_id: city_id.toLowerCase(),
    city_code: 'dushanbe',
    brand_code: 'ZUNA',
    currency: { country_code: 'TJ', currency_code: 'TJS', minor_unit: null },
    measurement: { distance_unit: 'km', speed_unit: 'km/h' },
    phone: { country_code: 'TJ', dial_code: '+992' },
    supported: true,
    fallback_used: false,
  });
  const american = { ...tajik, country_code: 'US' };
  expect(normalizeMobileAppContext(american)).toMatchObject({ measurement: { distance_unit: 'mi', speed_unit: 'mph' } });
  expect(normalizeMobileAppContext({ ...tajik, phone: '+992' })).toMatchObject({ phone: null });
});

// Each fault replaces a whole field of the valid context. The last one gives miles only, so the
// speed falls back to km/h and the pair doesn't match.
test.each([
  { country_code: 'KZ' },
  { brand_code: 'OTHER' },
  { locale: ' ' },
  { currency: { currency_code: 'somoni' } },
  { currency: { currency_code: 'TJS', country_code: 'UZ' } },
  { phone: {} },
  { phone: { dial_code: '+998', country_code: 'UZ' } },
  { measurement: { distance_unit: 'mi' } },
])('a context with %j is none', fault => {
  expect(normalizeMobileAppContext({ ...tajik, ...fault })).toBeNull();
});

test('the maps follow the country of the active context', () => {
  expect(getActiveMobileAppContextCountryCode()).toBeNull();
  setActiveMobileAppContext(normalizeMobileAppContext(tajik));
  expect([getActiveMobileAppContextCountryCode(), getActiveMobileAppContextDialCode()]).toEqual(['TJ', null]);
  // The active context belongs to the module and would otherwise stay set for the tests after this
  // one.
  setActiveMobileAppContext(null);
});

test('a stored context lasts a day', async () => {
  // Only the date is faked, so timers go on as usual while the age is set by hand.
  vi.useFakeTimers({ toFake: ['Date'] });
  await persistMobileAppContext(tajik);
  // At exactly the maximum age the context still counts. One millisecond later it is refused and
  // removed from the device.
  vi.advanceTimersByTime(MOBILE_APP_CONTEXT_MAX_AGE_MS);
  expect(await loadStoredMobileAppContext()).toMatchObject({ country_code: 'TJ' });
  vi.advanceTimersByTime(1);
  expect(await loadStoredMobileAppContext()).toBeNull();
  expect(device.size).toBe(0);
  vi.useRealTimers();
  await expect(persistMobileAppContext({})).rejects.toThrow('invalid_mobile_app_context');
});

let store = memoryStore();
let generation = 0;
const large = vi.fn();
/**
 * Takes the store of the moment, so it has to be called within a test, after `beforeEach` has put
 * a new one there.
 */
const chunked = () => secureChunkStorage(store, () => `g${(generation += 1)}`, large);
beforeEach(() => {
  store = memoryStore();
  generation = 0;
});

test('a long text lies in parts that no letter crosses', async () => {
  const chunks = chunked();
  // The euro sign takes 3 bytes: 1799 + 3 is more than 1800, so it opens the second part. Together
  // that is 1799 + 3 + 10 = 1812 bytes.
  const value = `${'a'.repeat(1799)}€${'b'.repeat(10)}`;
  // Exactly 1800 bytes still fit in one piece, so no generation is used up and the next value gets
  // g1.
  await chunks.set('key_pending', 'a'.repeat(1800));
  expect(Object.keys(store.values)).toEqual(['key_pending']);
  await chunks.set('key_pending', value);
  expect(store.values['key_pending_secure_g1_1']).toBe(`€${'b'.repeat(10)}`);
  expect(large).toHaveBeenCalledExactlyOnceWith({ kind: 'ORIGINAL_PENDING_INTENT', utf8Bytes: 1812, parts: 2 });
  expect(await chunks.get('key_pending')).toBe(value);
  await chunks.set('key_pending', 'short');
  expect(store.values).toEqual({ key_pending: 'short' });
});

test('a writing that fails leaves the value before it, and nothing else', async () => {
  const chunks = chunked();
  await chunks.set('key', 'a'.repeat(2000));
  const before = { ...store.values };
  store.fail('set', 2);
  await expect(chunks.set('key', 'b'.repeat(2000))).rejects.toThrow('STORE_FAILED');
  expect(store.values).toEqual(before);
  // One byte more than 2048 full parts hold, so 2049 would be needed. It is refused before
  // anything is written.
  await expect(chunks.set('key', 'c'.repeat(1800 * 2048 + 1))).rejects.toThrow('SECURE_RECORD_SIZE_LIMIT');
  expect(await chunks.get('key')).toBe('a'.repeat(2000));
});

test('damage is told, and never read as a value', async () => {
  const chunks = chunked();
  await chunks.set('key', 'a'.repeat(2000));
  delete store.values['key_secure_g1_1'];
  await expect(chunks.get('key')).rejects.toThrow('SECURE_RECORD_INCOMPLETE');
  await chunks.remove('key');
  expect(store.values).toEqual({});
  // Writing reads the old manifest first, so a broken one stops the new value too.
  store.values['key'] = JSON.stringify({ zunaSecureChunks: 'ZUNA_SECURE_CHUNKS_V1', generation: 'g', parts: 2049 });
  await expect(chunks.set('key', 'new')).rejects.toThrow('SECURE_RECORD_MANIFEST_INVALID');
});
