import { useState } from 'react';
import { identity } from '../../base/ids';
import type { PageKept } from '../../ui/page/usePages';
import { useRead } from '../../ui/page/useRead';
import { type BuyerDesk, type CatalogueScope, keptView, useMarketPages } from '../desk';
import type { ArrivalFilter } from './Heading';
import { type CatalogueSearch, everything, readCatalogue, type SourceKind } from './read';

/** How somebody reads a catalogue. */
type Reading = CatalogueSearch & {
  readonly arrival: ArrivalFilter;
  /** Which goods of a market are shown. */
  readonly sources: SourceKind;
  /** There is nothing but registered sellers. */
  readonly onlySellers: boolean;
  readonly page?: PageKept | undefined;
};

export const catalogueKey = ({ present }: BuyerDesk, { kind, country, city, venue, business, point, query }: CatalogueScope): string =>
  identity(present.key, kind, country, city, venue, business, point, query);

/** How somebody reads a catalogue, and the ways to read it on and to look for something else, which begins at its first page. */
export function readingOf(desk: BuyerDesk, scope: CatalogueScope) {
  const [reading, keep] = keptView(desk.view, desk.look, catalogueKey(desk, scope), { ...first, query: scope.query ?? '' });
  return [reading, keep, (change: Partial<Reading>) => keep({ page: undefined, ...change })] as const;
}

const first: Reading = { ...everything, arrival: null, sources: 'ALL', onlySellers: false };

/**
 * What a list can be narrowed by comes with its answers. Further choices are asked for by themselves, and its goods stay;
 * and so do the last choices, until there are others.
 */
export function useChoices<Answer extends object>(desk: BuyerDesk, key: string, answer: Answer | undefined, further: Parameters<typeof useRead<Answer>>[2]) {
  const { value } = useRead(key, desk.market, further);
  const choices = further ? value : answer;
  const [last, keep] = useState(choices);
  if (choices && choices !== last) keep(choices);
  return choices ?? last;
}

/** A catalogue of registered sellers as its buyer reads it: what they look for, and the page on which they are. */
export function useCatalogue(desk: BuyerDesk, scope: CatalogueScope) {
  const { present, market } = desk;
  const [{ arrival, page, sources: _sources, onlySellers: _onlySellers, ...search }, keep, seek] = readingOf(desk, scope);
  const goods = { ...search, facetAfter: null, comparisonAfter: null };
  const list = identity(catalogueKey(desk, scope), goods);
  const pages = useMarketPages(list, market, present.actor && ((api, cursor) => readCatalogue(api, scope, goods, cursor)), {
    kept: page,
    keep: next => keep({ page: next }),
  });
  const isFurther = search.facetAfter || search.comparisonAfter;
  const choices = useChoices(desk, identity(list, search), pages.answer, isFurther && (api => readCatalogue(api, scope, search, undefined, 1)));
  return {
    pages,
    list,
    choices,
    search,
    /** Another choice of goods ends a comparison: the prices of other goods aren't comparable. */
    narrow: (change: Partial<CatalogueSearch>) => seek({ comparison: null, sort: 'ID', comparisonAfter: null, ...change }),
    change: (change: Partial<CatalogueSearch>) => seek({ ...(change.collection && { arrival: null }), ...change }),
    arrival,
    showArrivals: (next: ArrivalFilter) => keep({ arrival: next }),
  };
}
