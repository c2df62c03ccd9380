import { browserTable } from './browserTable';
import type { TextStore } from './secureStore';

type Sealed = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer };

const secrets = browserTable('secrets');
const keys = browserTable('keys');

/** The key never leaves the browser: it can be used, but not read. */
async function sealingKey(): Promise<CryptoKey> {
  const held = await keys.get('seal');
  if (held) return held as CryptoKey;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // Another tab may have been faster: its key holds.
  await keys.add('seal', made).catch(() => undefined);
  return (await keys.get('seal')) as CryptoKey;
}

export const secureStore: TextStore = {
  async get(key) {
    const sealed = (await secrets.get(key)) as Sealed | undefined;
    if (!sealed) return null;
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await sealingKey(), sealed.data);
    return new TextDecoder().decode(plain);
  },
  async set(key, value) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await sealingKey(), new TextEncoder().encode(value));
    await secrets.put(key, { iv, data } satisfies Sealed);
  },
  remove: key => secrets.remove(key),
};
