import { eachOf, either, flag, listOf, loose, maybe, number, type Of, record, text, texts } from '../../base/schema';
import { Blocker, degrees, Names } from '.';
import { FindForMe, MarketObservation } from './finds';
import { PublicOffer } from './offers';
import { CatalogueVenue } from './places';

/** Lists of what can be bought, a page at a time. All pages of one list are of the same generation. */

const Category = record({ id: text, name: maybe(text), names: maybe(Names) });
export type Category = Of<typeof Category>;

const page = {
  generation: text,
  server_time: text,
  /** Until then the page counts, by the server's clock. */
  valid_until: text,
  /** "STALE_REFRESH_REQUIRED" when it has to be asked again. */
  state: maybe(text),
  partial: maybe(flag),
  next_cursor: maybe(text),
  /** What the list is of. */
  scope: record({
    scope: text,
    country_code: text,
    city_id: text,
    market_id: maybe(text),
    business_id: maybe(text),
    trading_point_id: maybe(text),
  }),
  facets: loose(record({ items: maybe(eachOf(Category)), next_after: maybe(text) })),
  venue: loose(CatalogueVenue),
};

/** Somebody who sells at a place: one point of one business. */
const CatalogueSeller = record({
  source_type: maybe(text),
  country_code: text,
  city_id: text,
  market_id: text,
  business_id: text,
  trading_point_id: text,
  seller_name: maybe(text),
  point_label: maybe(text),
  venue_name: maybe(text),
  position: loose(record({ latitude: degrees, longitude: degrees })),
});
export type CatalogueSeller = Of<typeof CatalogueSeller>;

/** Goods whose prices can be compared: the same thing, in the same unit and currency. */
const PriceGroup = record({ attributes: maybe(texts), base_unit: text, currency_code: maybe(text) });
const ComparisonGroup = record({ group_id: text, group: PriceGroup, name: maybe(text), names: maybe(Names) });
export type ComparisonGroup = Of<typeof ComparisonGroup>;

const PriceSummary = record({
  group_id: text,
  group: record({ currency_code: maybe(text) }),
  minimum: text,
  mean: text,
  maximum: text,
  count: number,
  seller_business_count: number,
});
export type PriceSummary = Of<typeof PriceSummary>;

/** What registered sellers offer in a city, at a place or at one point, or, in the collection "SELLERS", who they are. */
export const CataloguePage = record({
  ...page,
  items: eachOf(either(PublicOffer, CatalogueSeller)),
  query_binding: record({
    q: maybe(text),
    category_id: maybe(text),
    comparison_group: maybe(text),
    sort: text,
    collection: text,
  }),
  comparison_groups: loose(record({ items: maybe(eachOf(ComparisonGroup)), next_after: maybe(text) })),
  price_summary: loose(record({ value: maybe(PriceSummary) })),
});
export type CataloguePage = Of<typeof CataloguePage>;

const MarketSource = either(either(PublicOffer, MarketObservation), FindForMe);
export type MarketSource = Of<typeof MarketSource>;

type Typed = { readonly source_type?: string | null | undefined };
export const isOffer = (source: Typed): source is PublicOffer => source.source_type === 'REGISTERED_SELLER';
export const isSeen = (source: Typed): source is MarketObservation => source.source_type === 'KARVO_OBSERVED';
export const isWanted = (source: Typed): source is FindForMe => source.source_type === 'FIND_FOR_ME';

/** What can be had at one place: from its sellers, seen by market runners, or to be looked for. */
export const MarketSourcesPage = record({
  ...page,
  source_type: text,
  price_statistics_inclusion: flag,
  items: eachOf(MarketSource),
  query_binding: record({ q: maybe(text), category_id: maybe(text), collection: text, observer_id: maybe(text) }),
  blockers: maybe(listOf(Blocker)),
  total_count: maybe(number),
});
export type MarketSourcesPage = Of<typeof MarketSourcesPage>;
