const tables = ['keys', 'files'] as const;

let opened: Promise<IDBDatabase> | undefined;

const settled = <Result>(request: IDBRequest<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error));
  });

function database(): Promise<IDBDatabase> {
  if (!opened) {
    const request = indexedDB.open('zuna', 1);
    request.addEventListener('upgradeneeded', () => tables.forEach(name => request.result.createObjectStore(name)));
    opened = settled(request);
    const forget = () => (opened = undefined);
    // A browser may close it by itself, as when it clears it away to make room.
    opened.then(held => held.addEventListener('close', forget), forget);
  }
  return opened;
}

/** A table in the browser's own database, for the browser twins of the device's stores. */
export function browserTable(name: (typeof tables)[number]) {
  const change = async (act: (store: IDBObjectStore) => unknown): Promise<void> => {
    const transaction = (await database()).transaction(name, 'readwrite');
    const finished = new Promise<void>((resolve, reject) => {
      transaction.addEventListener('complete', () => resolve());
      transaction.addEventListener('abort', () => reject(transaction.error));
    });
    act(transaction.objectStore(name));
    await finished;
  };
  return {
    get: async (key: string): Promise<unknown> =>
      settled((await database()).transaction(name).objectStore(name).get(key)),
    /** The keys that begin with a text, in their order. */
    keys: async (beginning: string): Promise<readonly string[]> => {
      const range = IDBKeyRange.bound(beginning, `${beginning}\uffff`);
      return (await settled((await database()).transaction(name).objectStore(name).getAllKeys(range))) as string[];
    },
    put: (key: string, value: unknown) => change(store => store.put(value, key)),
    /** Fails when the key is taken. */
    add: (key: string, value: unknown) => change(store => store.add(value, key)),
    remove: (key: string) => change(store => store.delete(key)),
    /** Gives a value another key, in one step. */
    move: (from: string, to: string) =>
      change(store => {
        const held = store.get(from);
        held.addEventListener('success', () => {
          store.put(held.result, to);
          store.delete(from);
        });
      }),
    /** Removes everything whose key begins so. */
    removeAll: (beginning: string) => change(store => store.delete(IDBKeyRange.bound(beginning, `${beginning}\uffff`))),
  };
}
