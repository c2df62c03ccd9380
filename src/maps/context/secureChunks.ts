/*
 * Stores a short text as it is, and a longer one as numbered parts with a manifest at its key.
 * Reading looks at the key first: a manifest leads to the parts, anything else is the value
 * itself. A writing puts down the new parts, then the manifest, and removes the old parts last, so
 * a failure midway leaves the old value readable. All three methods go through one `inTurn`.
 */
import { ensure } from '../../base/failure';
import { isCount } from '../../base/count';
import { parseObject } from '../../base/json';
import { serial } from '../../base/serial';
import { utf8Size } from '../../base/texts';
import type { TextStore } from '../../platform/secureStore';

const mark = 'ZUNA_SECURE_CHUNKS_V1';
const largestPart = 1800;
const mostParts = 2048;

/** What lies at the key of a value in parts: where they are, and how many. */
type Manifest = { readonly zunaSecureChunks: string; readonly generation: string; readonly parts: number };

const isManifest = (value: Readonly<Record<string, unknown>>): value is Manifest =>
  /^[A-Za-z\d-]{1,80}$/.test(String(value['generation'])) && isCount(value['parts'], 1, mostParts);

function manifestIn(text: string | null): Manifest | undefined {
  const found = parseObject(text ?? '');
  // Without the mark the text is an ordinary value. With it, a bad generation or count is an error
  // and not a value.
  if (found?.['zunaSecureChunks'] !== mark) return undefined;
  ensure(isManifest(found), 'SECURE_RECORD_MANIFEST_INVALID');
  return found;
}

const partKeys = (key: string, { generation, parts }: Manifest) =>
  Array.from({ length: parts }, (_, index) => `${key}_secure_${generation}_${index}`);

/** Cuts between letters, never within one. */
function partsOf(value: string): readonly string[] {
  const parts: string[] = [];
  let [part, size] = ['', 0];
  for (const letter of value) {
    const more = utf8Size(letter);
    // Counted in UTF-8 bytes, not in letters: at 1799 bytes an "a" still fits, a "€" with its 3
    // bytes doesn't.
    if (size + more > largestPart) {
      parts.push(part);
      [part, size] = ['', 0];
    }
    part += letter;
    size += more;
  }
  // The last part is added even when empty, so '' gives one part and is stored plainly.
  return [...parts, part];
}

const kindOf = (key: string) => {
  if (key.endsWith('_last_known_BUYER_PUBLIC')) return 'BUYER_PUBLIC_LAST_KNOWN';
  return key.endsWith('_pending') ? 'ORIGINAL_PENDING_INTENT' : 'TOLVAR_PROTECTED_RECORD';
};

type Large = { readonly kind: ReturnType<typeof kindOf>; readonly utf8Bytes: number; readonly parts: number };

/**
 * Texts of any length in a store that takes short ones. A value is replaced only once all parts of the next one lie
 * there, under a generation of their own.
 */
export function secureChunkStorage(store: TextStore, newGeneration: () => string, onLarge?: (value: Large) => void): TextStore {
  const inTurn = serial();
  const manifestAt = async (key: string) => manifestIn(await store.get(key));

  /** Parts that can't be removed do no harm: nothing names them. */
  async function forget(keys: readonly string[]): Promise<void> {
    for (const key of keys) await store.remove(key).catch(() => undefined);
  }

  async function setParts(key: string, value: string, parts: readonly string[]): Promise<void> {
    ensure(parts.length <= mostParts, 'SECURE_RECORD_SIZE_LIMIT');
    const manifest = { zunaSecureChunks: mark, generation: newGeneration(), parts: parts.length };
    onLarge?.({ kind: kindOf(key), utf8Bytes: utf8Size(value), parts: parts.length });
    ensure(isManifest(manifest), 'SECURE_RECORD_MANIFEST_INVALID');
    const keys = partKeys(key, manifest);
    try {
      for (const [index, part] of parts.entries()) await store.set(keys[index]!, part);
      // Comes last because it is what makes the new parts count. Until then the key still holds
      // what it held before.
      await store.set(key, JSON.stringify(manifest));
    } catch (failure) {
      await forget(keys);
      throw failure;
    }
  }

  return {
    get: key =>
      inTurn(async () => {
        const text = await store.get(key);
        const manifest = manifestIn(text);
        if (!manifest) return text;
        let value = '';
        for (const each of partKeys(key, manifest)) {
          const part = await store.get(each);
          // A missing or oversized part fails the reading, so a shortened text can't pass for the
          // value.
          ensure(part !== null && utf8Size(part) <= largestPart, 'SECURE_RECORD_INCOMPLETE');
          value += part;
        }
        return value;
      }),

    set: (key, value) =>
      inTurn(async () => {
        // Read before the key is overwritten, since afterwards nothing would tell which old parts
        // to remove.
        const old = await manifestAt(key);
        const parts = partsOf(value);
        await (parts.length > 1 ? setParts(key, value, parts) : store.set(key, value));
        if (old) await forget(partKeys(key, old));
      }),

    remove: key =>
      inTurn(async () => {
        const old = await manifestAt(key);
        // The key goes first: if removing a part then fails, no manifest is left that points to
        // missing parts.
        await store.remove(key);
        for (const part of old ? partKeys(key, old) : []) await store.remove(part);
      }),
  };
}
