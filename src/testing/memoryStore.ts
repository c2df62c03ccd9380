import { ensure } from '../base/failure';
import type { TextFiles } from '../platform/files';
import type { TextStore } from '../platform/secureStore';

/**
 * A secure store in memory. `fail` makes the named operation fail once, after so many good ones; `stop` lets so many more operations through and
 * then none until `start`, as when a phone dies.
 */
export function memoryStore(values: Record<string, string> = {}) {
  let failing: { readonly operation: keyof TextStore; after: number } | undefined;
  let left = Number.POSITIVE_INFINITY;
  const step = async (operation: keyof TextStore) => {
    const isMeant = failing?.operation === operation && failing.after-- === 0;
    if (isMeant) failing = undefined;
    left -= 1;
    ensure(!isMeant && left >= 0, 'STORE_FAILED');
  };
  return {
    values,
    fail: (operation: keyof TextStore, after = 0) => void (failing = { operation, after }),
    stop: (after: number) => void (left = after),
    start: () => void (left = Number.POSITIVE_INFINITY),
    get: async (key: string) => step('get').then(() => values[key] ?? null),
    set: async (key: string, value: string) => step('set').then(() => void (values[key] = value)),
    remove: async (key: string) => step('remove').then(() => void delete values[key]),
  } satisfies TextStore & Record<string, unknown>;
}

/** Files that lie in a store in memory, so that they fail and stop with it. */
export const memoryFiles = (store: TextStore): TextFiles => ({
  write: (name, text) => store.set(`file/${name}`, text),
  read: name => store.get(`file/${name}`),
  remove: name => store.remove(`file/${name}`),
});
