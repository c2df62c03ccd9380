import { isCount } from '../../base/count';
import { ensure } from '../../base/failure';
import { isDigest, isUuid } from '../../base/ids';
import { isObject, parseJson, parseObject } from '../../base/json';
import { serialByKey } from '../../base/serial';
import type { TextFiles } from '../../platform/files';
import type { TextStore } from '../../platform/secureStore';
import { fitsChunks } from './chunkedStorage';
import { unlessDamaged } from './damage';
import { businessPhotoProvenance } from './namespace';
import { isKeepable } from './primaryPhoto';

const longestInStore = 120000;
/** A document of 14 million characters with what goes along. */
const longestInFile = 15000000;
const mostFiles = 4;
const damaged = 'BUSINESS_PHOTO_INTENT_REVIEW_REQUIRED';

/** What a file must hold to be the one that was written. */
type Proof = { readonly generation: string; readonly sha256: string; readonly length: number };

const isProof = (value: unknown): value is Proof =>
  isObject(value) &&
  isUuid(value['generation']) &&
  isDigest(value['sha256']) &&
  isCount(value['length'], 1, longestInFile);

const isSame = (one: Proof, other: Proof) =>
  one.generation === other.generation && one.sha256 === other.sha256 && one.length === other.length;

const listKey = (key: string) => `${key}_photo_files`;
const fileName = ({ generation }: Proof) => `${generation}.json`;

/** Stored writes and drafts carry photos and documents; everything else is small or can be read again. */
const mayLieInFile = (key: string) => /_(pending|draft)$/.test(key);

/** The pointer to a file that lies in a value's place, if one does. */
function pointerIn(text: string | null) {
  const pointer = text?.includes('_photoIntentFile') ? parseObject(text) : undefined;
  return pointer && '_photoIntentFile' in pointer ? pointer : undefined;
}

/** The listed proof that a stored text points to, or none when the text is the value itself. */
function pointedTo(key: string, text: string | null, list: readonly Proof[]): Proof | undefined {
  const pointer = pointerIn(text);
  if (!pointer) return undefined;
  ensure(pointer['_photoIntentFile'] === 1 && pointer['owner'] === key && isProof(pointer), damaged);
  const proof = list.find(each => isSame(each, pointer));
  ensure(proof, damaged);
  return proof;
}

/**
 * A store that puts what is too long for it into a file of its own and keeps a pointer. The file is read back before
 * the pointer names it, and each time it is read it must be the one that was written, and its owner's.
 */
export function photoIntentStorage(
  store: TextStore,
  files: TextFiles,
  sha256: (text: string) => Promise<string>,
  uuid: () => string,
  namespace: string,
): TextStore {
  const inTurn = serialByKey();

  async function listed(key: string): Promise<readonly Proof[]> {
    const text = mayLieInFile(key) ? await store.get(listKey(key)) : null;
    const list = text === null ? [] : parseJson(text);
    ensure(Array.isArray(list) && list.length <= mostFiles && list.every(isProof), damaged);
    ensure(new Set(list.map(proof => proof.generation)).size === list.length, damaged);
    return list;
  }

  async function prune(key: string, list: readonly Proof[], kept?: Proof) {
    for (const proof of list) if (proof !== kept) await files.remove(fileName(proof));
    if (kept) await store.set(listKey(key), JSON.stringify([kept]));
    else if (list.length) await store.remove(listKey(key));
  }

  /** What lies in a file names its owner, as its key does. */
  function check(key: string, value: string) {
    const record = parseObject(value) ?? {};
    const { actor } = isObject(record['scope']) ? record['scope'] : record;
    ensure(isUuid(actor) && key.startsWith(`${namespace}_${actor}_`), damaged);
    ensure(isKeepable(record, businessPhotoProvenance(namespace)), damaged);
  }

  async function readFile(key: string, proof: Proof): Promise<string> {
    const text = await files.read(fileName(proof));
    ensure(text?.length === proof.length && (await sha256(text)) === proof.sha256, damaged);
    check(key, text);
    return text;
  }

  async function writeFile(key: string, value: string) {
    ensure(value.length <= longestInFile, 'BUSINESS_DRAFT_STORAGE_SIZE_LIMIT');
    check(key, value);
    const list = await listed(key);
    const current = pointedTo(key, await store.get(key), list);
    await prune(key, list, current);
    const next = { generation: uuid(), sha256: await sha256(value), length: value.length };
    ensure(isProof(next), damaged);
    const both = current ? [current, next] : [next];
    await store.set(listKey(key), JSON.stringify(both));
    await files.write(fileName(next), value);
    await readFile(key, next);
    await store.set(key, JSON.stringify({ _photoIntentFile: 1, owner: key, ...next }));
    if (current) await prune(key, both, next);
  }

  return {
    get: key =>
      inTurn(key, async () => {
        const text = await store.get(key);
        const proof = pointerIn(text) && pointedTo(key, text, await listed(key));
        return proof ? readFile(key, proof) : text;
      }),

    set: (key, value) =>
      inTurn(key, async () => {
        if (mayLieInFile(key) && (value.length > longestInStore || !fitsChunks(value))) return writeFile(key, value);
        const list = await listed(key);
        await store.set(key, value);
        await prune(key, list);
      }),

    remove: key =>
      inTurn(key, async () => {
        const list = await unlessDamaged(listed(key));
        // What is damaged can still be given up, with the file that its pointer names, and then its list bars nothing.
        const pointer = list ? undefined : pointerIn((await unlessDamaged(store.get(key))) ?? null);
        await store.remove(key);
        await prune(key, list ?? [pointer].filter(isProof));
        if (!list) await store.remove(listKey(key));
      }),
  };
}
