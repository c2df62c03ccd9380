import { ensure, fail } from '../../base/failure';
import { isPlain, pageSize } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { CataloguePage, ComparisonGroup, MarketSource, MarketSourcesPage } from '../../runtime/records/catalogue';
import { type CatalogueScope, elsewhere } from '../desk';

export type Sort = 'ID' | 'PRICE_ASC' | 'PRICE_DESC';

/** What is looked for in a catalogue. */
export type CatalogueSearch = {
  readonly query: string;
  readonly category: string | null;
  readonly collection: 'OFFERS' | 'SELLERS';
  readonly sort: Sort;
  /** Only goods of this kind, to compare their prices. */
  readonly comparison: Pick<ComparisonGroup, 'group_id' | 'group'> | null;
  /** From where on the categories are offered, and the kinds of goods that can be compared. */
  readonly facetAfter: string | null;
  readonly comparisonAfter: string | null;
};

export const everything: CatalogueSearch = {
  query: '',
  category: null,
  collection: 'OFFERS',
  sort: 'ID',
  comparison: null,
  facetAfter: null,
  comparisonAfter: null,
};

type Told = Pick<CataloguePage, 'scope' | 'server_time' | 'valid_until'>;

/** Whether a list is of what it was asked for, the same place and nothing narrower, and says until when it counts. */
function isOfScope({ scope, server_time, valid_until }: Told, { kind, country, city, venue, business, point }: CatalogueScope): boolean {
  const pairs = [[scope.market_id, venue], [scope.business_id, business], [scope.trading_point_id, point]];
  const isHere = scope.scope === kind && scope.country_code === country && scope.city_id === city;
  return isHere && pairs.every(([one, other]) => (one || undefined) === other) && Number.isFinite(Date.parse(valid_until) - Date.parse(server_time));
}

/** Whether something is sold where it was looked for. */
const isSoldIn =
  ({ country, city, venue, business, point }: CatalogueScope) =>
  (item: CataloguePage['items'][number]): boolean =>
    item.country_code === country &&
    item.city_id === city &&
    (!venue || item.market_id === venue) &&
    (!business || item.business_id === business) &&
    (!point || item.trading_point_id === point || ('physical_trading_point_id' in item && item.physical_trading_point_id === point));

/** A page of what registered sellers offer, which answers exactly this question. */
export async function readCatalogue(
  api: Pick<TolvarAPI, 'offers'>,
  scope: CatalogueScope,
  search: CatalogueSearch,
  cursor?: string,
  limit = pageSize,
): Promise<CataloguePage> {
  const { query, category, collection, sort, comparison, facetAfter, comparisonAfter } = search;
  ensure(sort === 'ID' || comparison, 'PRICE_SORT_REQUIRES_COMPARABLE_GROUP');
  const answer = await api.offers({
    scope: scope.kind,
    country_code: scope.country,
    city_id: scope.city,
    market_id: scope.venue,
    business_id: scope.business,
    trading_point_id: scope.point,
    category_id: category ?? undefined,
    q: query || undefined,
    include_facets: true,
    collection,
    sort,
    comparison_group: comparison?.group_id,
    comparison_spec: comparison ? JSON.stringify(comparison.group) : undefined,
    facet_after: facetAfter ?? undefined,
    comparison_after: comparisonAfter ?? undefined,
    limit,
    cursor,
  });
  if (isPlain(answer)) return fail(elsewhere);
  const { query_binding: asked, items } = answer;
  const isAnswer =
    items.length <= limit &&
    isOfScope(answer, scope) &&
    (asked.q ?? '') === query &&
    (asked.category_id ?? null) === category &&
    (asked.comparison_group ?? undefined) === comparison?.group_id &&
    asked.sort === sort &&
    asked.collection === collection;
  ensure(isAnswer, elsewhere);
  return { ...answer, items: items.filter(isSoldIn(scope)) };
}

/** Which of the things at a market are shown: all, what runners have seen, or what they could look for. */
export const sourceKinds = ['ALL', 'KARVO_OBSERVED', 'FIND_FOR_ME'] as const;
export type SourceKind = (typeof sourceKinds)[number];

/** A page of what can be had at a place, from whomever. */
export async function readSources(
  api: Pick<TolvarAPI, 'marketSources'>,
  { country, city, venue }: CatalogueScope,
  { query, category, facetAfter }: Pick<CatalogueSearch, 'query' | 'category' | 'facetAfter'>,
  collection: SourceKind,
  cursor?: string,
  limit = pageSize,
): Promise<MarketSourcesPage> {
  const place = { country_code: country, city_id: city, venue_id: venue! };
  // Either its goods are read on, or its categories.
  const paging = collection === 'ALL' ? { paging: 'KEYSET_V1' } : {};
  const further = facetAfter ? { facet_after: facetAfter } : { ...paging, ...(cursor && { cursor }) };
  const answer = await api.marketSources({ ...place, collection, query, limit, ...(category && { category_id: category }), ...further });
  const { query_binding: asked, items } = answer;
  const isHere = (item: MarketSource) =>
    (collection === 'ALL' || item.source_type === collection) &&
    item.market_id === venue &&
    item.city_id === city &&
    item.country_code === country &&
    item.price_statistics_inclusion === false;
  const isAnswer =
    items.length <= limit &&
    items.every(isHere) &&
    isOfScope(answer, { kind: 'VENUE', country, city, venue }) &&
    answer.source_type === collection &&
    answer.price_statistics_inclusion === false &&
    (asked.q ?? '') === query &&
    (asked.category_id ?? null) === category &&
    asked.collection === collection &&
    !asked.observer_id;
  ensure(isAnswer, elsewhere);
  return answer;
}
