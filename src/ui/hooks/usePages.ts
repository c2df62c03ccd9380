import { useKeyed } from './useKeyed';

/**
 * Which page of a list is shown, from the first one on: pages replace each other, and the chosen record is remembered
 * across them. A cursor is whatever the list counts its pages by.
 */
export function usePages<Row extends { readonly id: string }, Cursor>(key: string, first: Cursor) {
  const [visited, visit] = useKeyed<readonly Cursor[]>(key, [first]);
  const [chosen, choose] = useKeyed<Row | undefined>(key, undefined);
  return {
    cursor: visited.at(-1) ?? first,
    isFirst: visited.length === 1,
    next: (cursor: Cursor) => visit([...visited, cursor]),
    previous: () => visit(latest => (latest.length > 1 ? latest.slice(0, -1) : latest)),
    choose,
    /** The chosen record as the page at hand shows it, or as it was last seen on another. */
    chosenOf: (rows: readonly Row[]): Row | undefined => rows.find(({ id }) => id === chosen?.id) ?? chosen,
  };
}
