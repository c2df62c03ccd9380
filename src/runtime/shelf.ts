import { serial } from '../base/serial';
import type { TextStore } from '../platform/secureStore';

/** What the runtime keeps on this device, for each person apart. */
export type Shelf = ReturnType<typeof createShelf>;

export function createShelf(store: TextStore, prefix: string) {
  const key = (name: string, { actor }: { readonly actor: string }) => `${prefix}_${actor}_${name}`;
  return {
    get: (name: string, owner: { readonly actor: string }) => store.get(key(name, owner)),
    set: (name: string, owner: { readonly actor: string }, text: string) => store.set(key(name, owner), text),
    remove: (name: string, owner: { readonly actor: string }) => store.remove(key(name, owner)),
    /** Copies and drafts are kept, read and thrown away in the order in which that was asked for. */
    inTurn: serial(),
  };
}
