import { says } from '../../src/base/spelling';
import type { CommerceVenue } from '../../src/runtime/records/places';
import type { Market } from '../../src/runtime/records';
import { markets } from '../market/places';
import type { Body, Request } from '../router';
import { atPlace, onSale, wordsOf } from './goods';
import { pageOf } from './lists';
import { placeFor, type Reader, wayTo } from './places';
import { sourcesAt } from './sources';

/** So many goods of each kind are shown of a place that somebody looks at from afar. */
const preview = 4;

const within = (at: unknown, from: unknown, to: unknown): boolean =>
  from === undefined || (Number(at) >= Number(from) && Number(at) <= Number(to));

const isIn = ({ venue_facts }: Market, { min_lon, max_lon, min_lat, max_lat }: Body): boolean => {
  const { longitude, latitude } = venue_facts?.physical_location ?? {};
  return within(longitude, min_lon, max_lon) && within(latitude, min_lat, max_lat);
};

/** What a search can be narrowed by, in the order in which that is offered. */
const filters = ['OPEN_NOW', 'MARKET', 'SUPERMARKET', 'STORE', 'APPROVED_PARTNER', 'CASH_AT_PICKUP', 'PARTICIPANT_PHONE_TRANSFER', 'EXTERNAL_POS_AT_VENUE', 'CURRENT_SOURCES'];

const isWanted = (place: CommerceVenue, { open_now, approved_partner, payment_method, venue_kind }: Body): boolean =>
  [undefined, place.venue_kind].includes(venue_kind as string) &&
  (!open_now || place.availability?.state === 'OPEN') &&
  (!approved_partner || place.partner_approved === true) &&
  (!payment_method || place.payment_methods?.some(({ method }) => method === payment_method) === true);

/** A place with some of what can be had there. */
function withGoods(reader: Reader, place: CommerceVenue, market: Market): CommerceVenue {
  const here = sourcesAt(reader, market);
  const some = (type: string) => here.filter(source => source.type === type).slice(0, preview).map(source => source.show());
  const orderable = here.filter(({ offer }) => offer?.terms.orderable).length;
  return {
    ...place,
    registered: some('REGISTERED_SELLER') as NonNullable<CommerceVenue['registered']>,
    observations: some('KARVO_OBSERVED') as NonNullable<CommerceVenue['observations']>,
    find_for_me: some('FIND_FOR_ME') as NonNullable<CommerceVenue['find_for_me']>,
    catalogue_preview_partial: here.length > preview,
    current_orderable_result_count: orderable,
    has_current_source: orderable > 0,
  };
}

/** The places of a city where one can buy, for the list and the map at once. */
export function search(request: Request) {
  const { body } = request;
  const { country_code, city_id, venue_id, search_epoch, query, search_mode, current_sources_only, recipient_destination } = body;
  const onlyPlaces = search_mode === 'PLACES';
  const sold = onlyPlaces && !current_sources_only ? [] : onSale(request, city_id);
  const soldAt = ({ id }: Market) => atPlace(sold, { market_id: id });
  const isCalled = (market: Market) =>
    says(query, [market.address, ...Object.values(market.names ?? {}), ...(onlyPlaces ? [] : soldAt(market).flatMap(wordsOf))]);
  const isCurrent = (market: Market) => !current_sources_only || soldAt(market).some(({ terms }) => terms.orderable);
  const wanted = markets
    .filter(market => market.city_id === city_id && [undefined, null, '', market.id].includes(venue_id as string) && isIn(market, body) && isCalled(market) && isCurrent(market))
    .map(market => ({ market, place: placeFor(request, market) }))
    .filter(({ place }) => isWanted(place, body));
  const { items, ...page } = pageOf(wanted, ({ market }) => market.id, body);
  return {
    ...page,
    projection: 'BUYER_PUBLIC',
    scope: { country_code, city_id, venue_id: venue_id ?? null },
    search_epoch,
    map_and_list_share_results: true,
    filters,
    results: items.map(({ market, place }) =>
      onlyPlaces ? place : { ...withGoods(request, place, market), ...wayTo(place, recipient_destination) },
    ),
  };
}
