import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { eachOf, flag, maybe, type Of, record, text } from '../../base/schema';
import { goesOn, rows, usable } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { failureMessage } from '../../runtime/failure';
import type { OwnCity } from '../../runtime/records';
import type { Query } from '../../runtime/runtime';
import type { MapArea, MapVenue } from '../views';

const Point = record({
  trading_point_id: text,
  business_id: text,
  market_id: maybe(text),
  business_name: maybe(text),
  point_label: text,
  name: maybe(text),
  venue_name: maybe(text),
  venue_kind: maybe(text),
  location_description: maybe(text),
  address: maybe(text),
  publication: maybe(text),
  availability: maybe(record({ state: maybe(text) })),
});
/** One of the points at which a person works, as their map shows it. */
export type OwnCommercePoint = Of<typeof Point> & Pick<MapVenue, 'position'>;

const Found = record({
  projection: text,
  actor_user_id: text,
  scope: record({ country_code: text, city_id: text, business_id: maybe(text) }),
  search_epoch: maybe(text),
  generation: text,
  results: eachOf(Point),
  next_cursor: maybe(text),
  partial: maybe(flag),
  last_known: maybe(flag),
  cache_request_epoch: maybe(text),
});
/** A page of the points that a search has found. */
export type FoundPoints = Omit<Of<typeof Found>, 'results'> & { readonly items: readonly OwnCommercePoint[] };

/** What is looked for in a city: a text, and the part of the map that was in sight. */
export type Search = { readonly query: string; readonly area?: MapArea | undefined };

const elsewhere = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';
/** Whether a page was refused because it no longer belongs to the search. */
export const isElsewhere = (failure: unknown): boolean => failureMessage(failure) === elsewhere;

/** A city in which a person has points. */
export type OwnCityRow = OwnCity & { readonly id: string };

/** A page of those cities. */
export async function readOwnCities(api: Pick<TolvarAPI, 'ownCommerceCities'>, actor: string, page: Query) {
  const answer = await api.ownCommerceCities(page);
  // Without a country there is nobody's answer, and nothing to choose from.
  ensure(!('actor_user_id' in answer) || answer.actor_user_id === actor, elsewhere);
  const items = rows(answer).map(city => ({ ...city, id: identity(city.country_code, city.city_id) }));
  return { items, has_more: goesOn(answer, page['limit']) };
}

/**
 * Reads searches page by page. All pages of a search belong together: one that was answered after something had changed
 * is refused, while the page on screen may be read again at any time.
 */
export function createOwnPointsReader(uuid: () => string) {
  let last: { readonly search: string; readonly epoch: string; readonly generation: string; readonly cursor: string } | undefined;
  return async function read(
    api: Pick<TolvarAPI, 'ownCommercePoints'>,
    actor: string,
    { country_code, city_id }: OwnCity,
    { query, area }: Search,
    cursor = '',
  ): Promise<FoundPoints> {
    const search = identity(actor, country_code, city_id, query, area);
    const before = cursor && last?.search === search ? last : undefined;
    const search_epoch = before?.epoch ?? uuid();
    const asked: JsonObject = { country_code, city_id, search_epoch, query, limit: 20, ...area, ...(cursor ? { cursor } : {}) };
    const { results, ...found } = usable(Found, await api.ownCommercePoints(asked));
    const { scope } = found;
    const isTurned = before !== undefined && before.cursor !== cursor;
    const isOurs =
      found.projection === 'SELLER_OWN_ONLY' &&
      found.actor_user_id === actor &&
      scope.country_code === country_code &&
      scope.city_id === city_id &&
      !scope.business_id &&
      (found.last_known ? found.cache_request_epoch : found.search_epoch) === search_epoch &&
      (!isTurned || found.generation === before.generation);
    ensure(isOurs, elsewhere);
    last = { search, epoch: search_epoch, generation: found.generation, cursor };
    return { ...found, items: results as readonly OwnCommercePoint[] };
  };
}

/** A point as the map draws it: a press on the map and one in the list choose the same. */
export const venueOf = (point: OwnCommercePoint): MapVenue => ({
  venue_id: point.trading_point_id,
  name: point.name ?? point.point_label,
  venue_kind: point.venue_kind,
  position: point.position,
});

export const placeOf = ({ venue_name, location_description, address }: OwnCommercePoint): string =>
  [venue_name, location_description || address].filter(Boolean).join(' · ');
