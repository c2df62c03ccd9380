import type { TextStore } from '../platform/secureStore';

/** A secure store in memory. `fail` makes the named operation fail once. */
export function memoryStore(values: Record<string, string> = {}) {
  let failing: keyof TextStore | undefined;
  const step = async (operation: keyof TextStore) => {
    if (failing !== operation) return;
    failing = undefined;
    throw new Error('STORE_FAILED');
  };
  return {
    values,
    fail: (operation: keyof TextStore) => void (failing = operation),
    get: async (key: string) => step('get').then(() => values[key] ?? null),
    set: async (key: string, value: string) => step('set').then(() => void (values[key] = value)),
    remove: async (key: string) => step('remove').then(() => void delete values[key]),
  } satisfies TextStore & Record<string, unknown>;
}
