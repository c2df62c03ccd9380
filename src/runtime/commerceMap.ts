import type { LonLat } from '../base/earth';

type Territory = {
  readonly country_code?: string | null;
  readonly city_id?: string | null;
  readonly venue_id?: string | null;
};

type CommerceSearchQuery = Territory & { readonly search_epoch?: string | null };

type CommerceSearchResult = {
  readonly search_epoch?: string | null;
  readonly scope?: Territory | null;
  readonly generation?: string | null;
  readonly map_and_list_share_results?: boolean | null;
  /** Set on a stored copy that stands in for an answer, with the search that it was served for. */
  readonly last_known?: boolean | null;
  readonly cache_request_epoch?: string | null;
};

/** Whether an answer to a search of the commerce map still answers the present query. */
export function currentMapResponse(answer: CommerceSearchResult, query: CommerceSearchQuery): boolean {
  const { scope } = answer;
  return (
    (answer.last_known ? answer.cache_request_epoch : answer.search_epoch) === query.search_epoch &&
    scope?.country_code === query.country_code &&
    scope?.city_id === query.city_id &&
    (scope?.venue_id || null) === (query.venue_id || null) &&
    Boolean(answer.generation) &&
    answer.map_and_list_share_results === true
  );
}

type Degrees = number | string | null;
type Position = {
  readonly latitude?: Degrees;
  readonly lat?: Degrees;
  readonly longitude?: Degrees;
  readonly lon?: Degrees;
};

const within = (most: number, value: Degrees | undefined) => {
  const degrees = value === '' || value == null ? NaN : Number(value);
  return Math.abs(degrees) <= most ? degrees : null;
};

/** The place of a record on a map, or none when it has no valid position. */
export function mapCoordinate(record: Position): LonLat | null {
  const latitude = within(90, record.latitude ?? record.lat);
  const longitude = within(180, record.longitude ?? record.lon);
  return latitude === null || longitude === null ? null : [longitude, latitude];
}

type Venue = {
  readonly display_names?: Readonly<Record<string, string | undefined>> | null | undefined;
  readonly name?: unknown;
  readonly venue?: { readonly name?: unknown } | undefined;
};

/** What a place is called in a language, or else by itself. */
export function venueName(venue: Venue | null | undefined, language: string): string {
  const name = venue?.display_names?.[language] || venue?.name || venue?.venue?.name;
  return typeof name === 'string' ? name : '';
}
