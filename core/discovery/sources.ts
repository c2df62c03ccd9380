/*
 * Brings three kinds of goods at a market into one shape: what sellers offer, what runners have
 * seen and what runners could look for. `sourcesAt` gathers them for the list of one market here
 * and for the search across a city. Searching, narrowing and paging work on that light shape;
 * `show` builds the full record afterwards, for the rows that are really sent.
 */
import type { MarketSource } from '../../src/runtime/records/catalogue';
import { categoryOf, wordsFor } from '../market/catalogue';
import { marketAt } from '../market/places';
import { publicOffer } from '../market/publicOffer';
import type { Market } from '../../src/runtime/records';
import { refuse, type Request } from '../router';
import { inMinutes } from '../time';
import { categoriesOf } from './catalogue';
import { findFor, foundIn, hasRunners, isCurrent, wantedAt, wantedFor } from './finds';
import { atPlace, type Found, onSale, validUntil, wordsOf } from './goods';
import { called, pageOf } from './lists';
import { placeFor, type Reader } from './places';

/** Something that can be had at a market, before anybody reads it. */
export type Source = {
  readonly id: string;
  readonly market: Market;
  readonly type: 'REGISTERED_SELLER' | 'KARVO_OBSERVED' | 'FIND_FOR_ME';
  readonly category: string | undefined;
  /**
   * What a typed query is compared with.
   */
  readonly words: readonly (string | undefined)[];
  /**
   * Set for goods of registered sellers only; counts of orderable goods and the validity of a list
   * go by it.
   */
  readonly offer?: Found;
  /** It can be ordered as it is. */
  readonly isAtHand: boolean;
  /**
   * Put off until a row is on the page, so that rows nobody gets to see cost nothing to build.
   */
  show(): MarketSource;
};

/** All that can be had at a place: from its sellers, of what is on sale in its city, seen by runners, and to be looked for. */
export function sourcesAt(reader: Reader, market: Market, inCity: readonly Found[]): readonly Source[] {
  // The caller passes what is on sale in the whole city, so a search over many markets gathers it
  // once and each market takes its part.
  const sold = atPlace(inCity, { market_id: market.id });
  const found = foundIn(reader, market.id);
  // Sellers first, then finds, then what could be looked for. Filters keep this order, and the
  // last group is worked out from the two before it.
  return [
    ...sold.map(offer => ({
      id: offer.id,
      market,
      type: 'REGISTERED_SELLER' as const,
      category: offer.category,
      words: wordsOf(offer),
      offer,
      isAtHand: offer.terms.orderable,
      show: () => publicOffer(reader, offer.listing),
    })),
    ...found.map(find => ({
      id: find.id,
      market,
      type: 'KARVO_OBSERVED' as const,
      category: categoryOf(find.product_id),
      words: wordsFor(find.product_id),
      isAtHand: isCurrent(find),
      show: () => findFor(reader, find),
    })),
    ...wantedAt(market, sold, found).map(product => ({
      id: product,
      market,
      type: 'FIND_FOR_ME' as const,
      category: categoryOf(product),
      words: wordsFor(product),
      isAtHand: false,
      show: () => wantedFor(reader, market, product),
    })),
  ];
}

export function marketSources(request: Request) {
  const { body } = request;
  const { collection = 'ALL', query, category_id, venue_id, country_code, city_id } = body;
  const market = marketAt(venue_id);
  // The market has to lie in the city that the request names; otherwise it counts as unknown.
  if (!market || market.city_id !== city_id) return refuse(404, 'market_unknown');
  // 'ALL' lets each type pass, a type only itself; any other word leaves an empty list.
  const here = sourcesAt(request, market, onSale(request, city_id)).filter(({ type }) => ['ALL', type].includes(String(collection)));
  // Kept apart from `wanted`, because the facets below are made from it: after one category is
  // chosen, the others can still be offered.
  const asked = called(query, here, ({ words }) => words);
  const wanted = asked.filter(({ category }) => [undefined, category].includes(category_id as string | undefined));
  // The type is part of the key, as ids of offers, finds and products come from different sources.
  // The generation covers all wanted rows, so a change on a later page also refuses an old cursor.
  const { items, ...page } = pageOf(wanted, ({ type, id }) => `${type} ${id}`, body);
  // Finds and searches need runners; a market without them names sellers as its only source.
  const source_types = ['REGISTERED_SELLER', ...(hasRunners(market) ? ['KARVO_OBSERVED', 'FIND_FOR_ME'] : [])];
  // `total_count` counts all pages, while `valid_until` looks only at the offers on this one. With
  // no offers there it is simply five minutes from now.
  return {
    ...page,
    items: items.map(source => ({ price_statistics_inclusion: false, ...source.show() })),
    scope: { scope: 'VENUE', country_code, city_id, market_id: venue_id },
    source_type: collection,
    price_statistics_inclusion: false,
    server_time: inMinutes(0),
    valid_until: validUntil(items.flatMap(({ offer }) => offer ?? [])),
    state: 'COMPLETE',
    query_binding: { q: query || null, category_id: category_id ?? null, collection },
    facets: categoriesOf(asked.map(({ category }) => category), body['facet_after']),
    venue: { ...placeFor(request, market), id: market.id, venue_facts: { source_types } },
    total_count: wanted.length,
    blockers: [],
  };
}
