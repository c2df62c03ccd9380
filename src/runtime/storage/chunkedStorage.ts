import { isCount } from '../../base/count';
import { ensure } from '../../base/failure';
import { isLooseId } from '../../base/ids';
import { isObject, parseJson, parseObject } from '../../base/json';
import { serialByKey } from '../../base/serial';
import { together } from '../../base/together';
import type { TextStore } from '../../platform/secureStore';
import { unlessDamaged } from './damage';
import { businessStorageKey, namespaceRequired } from './namespace';

const chunkLength = 1400;
const longest = 131000;
const mostChunks = Math.ceil(longest / chunkLength);
const mostGenerations = 4;
const headMark = '{"_chunks":';
const damaged = 'BUSINESS_DRAFT_STORAGE_REVIEW_REQUIRED';

/** One writing of a value: its chunks lie under its id. */
type Generation = { readonly generation: string; readonly count: number };

const isGeneration = (value: unknown): value is Generation =>
  isObject(value) && isLooseId(value['generation']) && isCount(value['count'], 1, mostChunks);

/** What the text at a key says of its chunks, where it has any. */
const headOf = (text: string | null) => (text?.startsWith(headMark) ? parseObject(text) : undefined);

const listKey = (key: string) => `${key}_chunks_index`;
const chunkKeys = (key: string, { generation, count }: Generation) =>
  Array.from({ length: count }, (_, index) => `${key}_${generation}_${index}`);

/** Plain ASCII, whatever the language: the secure store may count bytes. */
const chunkedText = (value: string): string =>
  JSON.stringify(value).replace(/[\u007f-\uffff]/g, unit => `\\u${unit.charCodeAt(0).toString(16).padStart(4, '0')}`);

export const fitsChunks = (value: string): boolean => chunkedText(value).length <= longest;

/**
 * Texts that are longer than a secure store takes, cut into chunks. The head names a generation whose chunks are all
 * there, so a writing that was interrupted leaves the old value, and the next one clears away what it left.
 */
export function chunkedStorage(store: TextStore, uuid: () => string, namespace: string): TextStore {
  const queued = serialByKey();
  const inTurn = async <Result>(key: string, step: () => Promise<Result>): Promise<Result> => {
    ensure(businessStorageKey(key, namespace), namespaceRequired);
    return queued(key, step);
  };

  async function generations(key: string): Promise<readonly Generation[]> {
    const text = await store.get(listKey(key));
    const list = text === null ? [] : parseJson(text);
    ensure(Array.isArray(list) && list.length <= mostGenerations && list.every(isGeneration), damaged);
    return list;
  }

  const keepList = (key: string, list: readonly Generation[]) => store.set(listKey(key), JSON.stringify(list));

  const removeChunks = async (key: string, list: readonly Generation[]) => {
    await together(list.flatMap(each => chunkKeys(key, each)).map(chunk => store.remove(chunk)));
  };

  return {
    get: key =>
      inTurn(key, async () => {
        const text = await store.get(key);
        if (!text?.startsWith(headMark)) return text;
        const head = headOf(text);
        const list = await generations(key);
        const own = list.find(each => each.generation === head?.['generation'] && each.count === head['count']);
        ensure(own && head?.['_chunks'] === 1, damaged);
        const chunks = await together(chunkKeys(key, own).map(chunk => store.get(chunk)));
        ensure(chunks.every(chunk => chunk !== null && chunk.length <= chunkLength), damaged);
        const joined = chunks.join('');
        const value = joined.length === head['length'] ? parseJson(joined) : undefined;
        ensure(typeof value === 'string', damaged);
        return value;
      }),

    set: (key, value) =>
      inTurn(key, async () => {
        const text = chunkedText(value);
        ensure(text.length <= longest, 'BUSINESS_DRAFT_STORAGE_SIZE_LIMIT');
        const list = await generations(key);
        const head = headOf(await store.get(key));
        const old = isGeneration(head) ? [{ generation: head.generation, count: head.count }] : [];
        await removeChunks(key, list.filter(each => each.generation !== old[0]?.generation));
        const next = { generation: uuid(), count: Math.ceil(text.length / chunkLength) };
        await keepList(key, [...old, next]);
        await together(
          chunkKeys(key, next).map((chunk, index) =>
            store.set(chunk, text.slice(index * chunkLength, (index + 1) * chunkLength)),
          ),
        );
        await store.set(key, JSON.stringify({ _chunks: 1, ...next, length: text.length }));
        if (!old.length) return;
        await removeChunks(key, old);
        await keepList(key, [next]);
      }),

    remove: key =>
      inTurn(key, async () => {
        // What is damaged can still be given up, with every piece that is named somewhere.
        const head = headOf(await store.get(key));
        const list = (await unlessDamaged(generations(key))) ?? [];
        await store.remove(key);
        await removeChunks(key, [...list, head].filter(isGeneration));
        await store.remove(listKey(key));
      }),
  };
}
