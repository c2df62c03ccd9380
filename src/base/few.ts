import { limited } from './limited';

/** Takes a step for each of them, only a few at the same time, and gives the results in their order. */
export function few<Item, Result>(most: number, items: readonly Item[], step: (item: Item) => Promise<Result>): Promise<readonly Result[]> {
  const inTurn = limited(most, items.length, 'FEW_EXCEEDED');
  return Promise.all(items.map(item => inTurn(() => step(item), () => true)));
}
