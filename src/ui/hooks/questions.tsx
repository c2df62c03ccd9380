import { createContext, type PropsWithChildren, use, useId, useLayoutEffect, useState } from 'react';

/** The questions of a place in their order, and whether each is still to be answered. */
type Asked = ReadonlyMap<string, boolean>;
type Place = readonly [asked: Asked, change: (next: (latest: Asked) => Asked) => void];

const PlaceContext = createContext<Place | undefined>(undefined);

/** A place that asks one question at a time. */
export const Questions = ({ children }: PropsWithChildren) => (
  <PlaceContext value={useState<Asked>(() => new Map())}>{children}</PlaceContext>
);

/** Whether it is this question's turn: those before it are answered. */
export function useTurn(isOpen: boolean): boolean {
  const id = useId();
  const [asked, change] = use(PlaceContext) ?? [];
  useLayoutEffect(() => change?.(latest => new Map(latest).set(id, isOpen)), [change, id, isOpen]);
  useLayoutEffect(
    () => () => change?.(latest => new Map([...latest].filter(([other]) => other !== id))),
    [change, id],
  );
  return isOpen && (!asked || [...asked].find(([, open]) => open)?.[0] === id);
}
