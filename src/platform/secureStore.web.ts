import { browserTable } from './browserTable';
import type { TextStore } from './secureStore';

/** The texts lie sealed where they are quick to look up; what opens them lies in the browser's database. */
const prefix = 'zuna.';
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

const asText = (bytes: Uint8Array) => btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''));
const asBytes = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0));

export const secureStore: TextStore = {
  async get(key) {
    const sealed = localStorage.getItem(prefix + key);
    if (sealed === null) return null;
    const [iv, data] = sealed.split('.').map(asBytes);
    const seal = await sealingKey();
    // Short of space, a browser clears its database alone: what the old key has sealed is gone with it.
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, seal, data!).catch(() => null);
    return plain && new TextDecoder().decode(plain);
  },
  async set(key, value) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await sealingKey(), new TextEncoder().encode(value));
    localStorage.setItem(prefix + key, `${asText(iv)}.${asText(new Uint8Array(data))}`);
  },
  async remove(key) {
    localStorage.removeItem(prefix + key);
  },
};
