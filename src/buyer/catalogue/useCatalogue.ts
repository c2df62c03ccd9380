import { identity } from '../../base/ids';
import type { PageKept } from '../../ui/page/usePages';
import { type BuyerDesk, type CatalogueScope, keptView, useMarketPages } from '../desk';
import type { ArrivalFilter } from '../kit';
import { type CatalogueSearch, everything, readCatalogue, type SourceKind } from './read';

/** How somebody reads a catalogue. */
type Reading = CatalogueSearch & {
  readonly arrival: ArrivalFilter;
  /** Which goods of a market are shown, */
  readonly sources: SourceKind;
  /** or only its registered sellers: because somebody wants that, or because there is nothing else. */
  readonly registered: 'chosen' | 'only' | null;
  readonly page?: PageKept;
};

export const catalogueKey = ({ present }: BuyerDesk, { kind, country, city, venue, business, point }: CatalogueScope): string =>
  identity(present.key, kind, country, city, venue, business, point);

export const readingOf = (desk: BuyerDesk, scope: CatalogueScope) => keptView(desk.view, desk.look, catalogueKey(desk, scope), first);

const first: Reading = { ...everything, arrival: null, sources: 'ALL', registered: null };

/** A catalogue of registered sellers as its buyer reads it: what they look for, and the page on which they are. */
export function useCatalogue(desk: BuyerDesk, scope: CatalogueScope) {
  const { present, market } = desk;
  const [{ arrival, page, sources: _sources, registered: _registered, ...search }, keep] = readingOf(desk, scope);
  const list = identity(catalogueKey(desk, scope), search);
  const pages = useMarketPages(list, market, present.actor && ((api, cursor) => readCatalogue(api, scope, search, cursor)), {
    kept: page,
    keep: next => keep({ page: next }),
  });
  return {
    pages,
    list,
    search,
    /** Another choice of goods ends a comparison: the prices of other goods aren't comparable. */
    narrow: (change: Partial<CatalogueSearch>) => keep({ comparison: null, sort: 'ID', comparisonAfter: null, ...change }),
    change: (change: Partial<CatalogueSearch>) => keep(change),
    /** Leads to what market runners have seen there. */
    toFinds: () => keep({ registered: null, sources: 'KARVO_OBSERVED', arrival: null }),
    arrival,
    showArrivals: (next: ArrivalFilter) => keep({ arrival: next }),
  };
}
