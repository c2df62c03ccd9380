/*
 * Answers what registered sellers offer in a city, at a place or at one point, as a page of offers
 * or of sellers. The goods on sale are narrowed step by step, by place, words, category and
 * comparison group, and the parts of the answer come from different steps. The categories are
 * taken before a category is applied, the comparison groups before a group is chosen, and the
 * prices after it. This code keeps no state of its own.
 */
import { compare, decimal, decimalText, rounded } from '../../src/base/decimal';
import type { CatalogueSeller, ComparisonGroup, PriceSummary } from '../../src/runtime/records/catalogue';
import { plane } from '../maps/plane';
import { stallOf } from '../maps/marketPlan';
import { businessAt, pointAt } from '../market/businesses';
import { categories } from '../market/catalogue';
import { publicOffer } from '../market/publicOffer';
import { marketAt, marketName } from '../market/places';
import { languageOf } from '../language';
import { named, refuse, type Request } from '../router';
import { share, sum } from '../stock/amounts';
import { inMinutes } from '../time';
import { atPlace, type Found, onSale, validUntil, wordsOf } from './goods';
import { called, pageOf, someOf } from './lists';
import { placeFor, type Reader } from './places';

/**
 * Unit and currency belong to the key, so that a price per kilo is never set against one per
 * piece, nor one currency against another.
 */
const groupOf = ({ product, terms }: Found): string => `${product}.${terms.unit}.${terms.currency_code}`;

/**
 * Compares as decimals, because as text '10' would come before '9.50'. Both prices have to be
 * readable as decimals.
 */
const byPrice = (one: Found, other: Found) => compare(decimal(one.terms.unit_price)!, decimal(other.terms.unit_price)!);

/** Goods of which there are several to compare. */
function groupsIn(found: readonly Found[]): readonly ComparisonGroup[] {
  // A Map keeps the order of first insertion, so the groups follow the order of the goods, and
  // counting on doesn't move them.
  const groups = new Map<string, { first: Found; count: number }>();
  for (const each of found) {
    const group = groupOf(each);
    const known = groups.get(group);
    // The first offer stays and lends the group its name; later ones only add to the count. Two
    // offers of one seller make a group too.
    groups.set(group, { first: known?.first ?? each, count: (known?.count ?? 0) + 1 });
  }
  return [...groups].flatMap(([group_id, { first, count }]) => {
    const { name, names } = first.listing.offer.current_policy ?? {};
    return count > 1 ? [{ group_id, name, names, group: measured(first) }] : [];
  });
}

const measured = ({ terms: { unit, currency_code } }: Found) => ({ attributes: {}, base_unit: unit.toUpperCase(), currency_code });

/** What the same goods cost here and there, as far as they can be ordered. */
function pricesOf(found: readonly Found[], group_id: string): PriceSummary | null {
  // What can't be ordered counts neither for the prices nor for the sellers.
  const priced = found.filter(({ terms }) => terms.orderable).toSorted(byPrice);
  const [first, last] = [priced[0], priced.at(-1)];
  if (!first || !last) return null;
  const prices = priced.map(({ terms }) => terms.unit_price);
  // The mean gets as many decimals as the most precise price, but at least two: 10, 10 and 11 make
  // 31 / 3, shown as 10.33.
  const decimals = Math.max(2, ...prices.map(price => decimal(price)!.scale));
  const mean = share(sum(...prices), String(prices.length));
  return {
    group_id,
    group: measured(first),
    minimum: first.terms.unit_price,
    mean: decimalText(rounded(decimal(mean)!, decimals, 'nearest')),
    maximum: last.terms.unit_price,
    count: priced.length,
    seller_business_count: new Set(priced.map(({ business_id }) => business_id)).size,
  };
}

function sellerOf(reader: Reader, { point, market, business_id }: Found): CatalogueSeller {
  const { label } = pointAt(reader, point.id)!;
  // The position is that of the stall itself, but it is handed out further down only for a venue
  // of the kind MARKET.
  const [longitude, latitude] = plane(market).position(stallOf(point).spot);
  return {
    country_code: market.country_code,
    city_id: market.city_id,
    market_id: market.id,
    business_id,
    trading_point_id: point.id,
    seller_name: businessAt(reader, business_id)?.name,
    point_label: label,
    venue_name: marketName(market, languageOf(reader)),
    ...(market.venue_facts?.kind === 'MARKET' && { position: { longitude, latitude } }),
  };
}

/** The kinds of goods in a list, to narrow it by. */
export const categoriesOf = (ids: readonly (string | undefined)[], after: unknown) =>
  someOf(categories.filter(({ id }) => ids.includes(id)).map(({ id, name, names }) => ({ id, name, names })), after);

const orders: Readonly<Record<string, (one: Found, other: Found) => number>> = {
  // The sort is stable, so equal ranks leave the goods in the order in which they came.
  ID: () => 0,
  PRICE_ASC: byPrice,
  // Swaps the two instead of reversing the list, so that equal prices keep their order here as
  // well.
  PRICE_DESC: (one, other) => byPrice(other, one),
};

/** What registered sellers offer in a city, at a place or at one point. */
export function catalogue(request: Request) {
  const { query } = request;
  const { scope = 'CITY', country_code, city_id, market_id, business_id, trading_point_id } = query;
  const { q, category_id, collection = 'OFFERS', sort = 'ID', comparison_group } = query;
  const market = marketAt(market_id);
  // An unknown market has no city and is refused here too, unless the scope is the whole city.
  if (!city_id || (scope !== 'CITY' && market?.city_id !== city_id)) return refuse(404, 'market_unknown');
  const order = named(orders, sort) ?? refuse(422, 'catalogue_sort_invalid');

  const here = called(q, atPlace(onSale(request, city_id), query), wordsOf);
  const wanted = here.filter(({ category }) => [undefined, category].includes(category_id));
  const compared = comparison_group ? wanted.filter(each => groupOf(each) === comparison_group) : wanted;
  const isSellers = collection === 'SELLERS';
  // Each point appears once, at the place of its first offer. The sort applies to offers only.
  const rows = isSellers ? [...new Map(compared.map(each => [each.point.id, each])).values()] : compared.toSorted(order);
  const { items, ...page } = pageOf(rows, ({ id, point }) => (isSellers ? point.id : id), query);
  return {
    ...page,
    items: items.map(each => (isSellers ? sellerOf(request, each) : publicOffer(request, each.listing))),
    server_time: inMinutes(0),
    valid_until: validUntil(items),
    state: 'COMPLETE',
    scope: { scope, country_code, city_id, market_id, business_id, trading_point_id },
    query_binding: { q: q ?? null, category_id: category_id ?? null, comparison_group: comparison_group ?? null, sort, collection },
    ...(query['include_facets'] !== 'false' && {
      facets: categoriesOf(here.map(({ category }) => category), query['facet_after']),
      comparison_groups: someOf(groupsIn(wanted), query['comparison_after']),
      price_summary: { value: comparison_group ? pricesOf(compared, comparison_group) : null },
    }),
    venue: market && { ...placeFor(request, market), id: market.id },
  };
}
