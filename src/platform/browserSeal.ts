import { browserTable } from './browserTable';

/**
 * Seals what the app keeps in a browser. That protects it from whoever only comes across it: among a browser's stored
 * values, in a copy of some of its files. It doesn't protect from a script that runs in this page, nor from somebody
 * who has the browser's whole profile, for the key lies there too.
 */
export type Sealed = { readonly iv: Uint8Array<ArrayBuffer>; readonly data: Uint8Array<ArrayBuffer> };

const keys = browserTable('keys');

/** Scripts can use the key, but not read it. */
async function sealingKey(): Promise<CryptoKey> {
  const held = await keys.get('seal');
  if (held) return held as CryptoKey;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // Another tab may have been faster: its key holds.
  await keys.add('seal', made).catch(() => undefined);
  return (await keys.get('seal')) as CryptoKey;
}

export async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await sealingKey(), new TextEncoder().encode(text));
  return { iv, data: new Uint8Array(data) };
}

/** Short of space, a browser clears its database alone: what the old key has sealed is gone with it. */
export async function unseal({ iv, data }: Sealed): Promise<string | null> {
  const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await sealingKey(), data).catch(() => null);
  return plain && new TextDecoder().decode(plain);
}
