import { seal, unseal } from './browserSeal';
import type { TextStore } from './secureStore';

/** The texts lie sealed where they are quick to look up; what opens them lies in the browser's database. */
const prefix = 'zuna.';

const asText = (bytes: Uint8Array) => btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''));
const asBytes = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0));

export const secureStore: TextStore = {
  async get(key) {
    const sealed = localStorage.getItem(prefix + key);
    if (sealed === null) return null;
    const [iv, data] = sealed.split('.').map(asBytes);
    return unseal({ iv: iv!, data: data! });
  },
  async set(key, value) {
    const { iv, data } = await seal(value);
    localStorage.setItem(prefix + key, `${asText(iv)}.${asText(data)}`);
  },
  async remove(key) {
    localStorage.removeItem(prefix + key);
  },
};

/** Tells when another tab has stored something there. */
export const onStoredElsewhere = (key: string, changed: () => void): void =>
  addEventListener('storage', event => event.key === prefix + key && changed());
