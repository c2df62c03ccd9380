import { signal } from '../base/signal';
import { catalogue, type Catalogue } from '../base/texts';
import { signIn } from '../catalogue/signIn';

const grown = signal();
let catalogues: readonly Catalogue[] = [catalogue(signIn)];

/** The catalogues that `t` asks, in this order: those of the sign-in first, the others once they are loaded. */
export const words = {
  subscribe: grown.subscribe,
  current: () => catalogues,
  add(more: readonly Catalogue[]): void {
    catalogues = [...catalogues, ...more];
    grown.notify();
  },
};
