import { begins, says } from '../../src/base/spelling';
import type { CommerceVenue } from '../../src/runtime/records/places';
import type { Market } from '../../src/runtime/records';
import { markets } from '../market/places';
import type { Body, Request } from '../router';
import { onSale } from './goods';
import { called, pageOf } from './lists';
import { placeFor, wayTo } from './places';
import { type Source, sourcesAt } from './sources';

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

/** A place with some of what was looked for there. */
function withGoods(place: CommerceVenue, here: readonly Source[]): CommerceVenue {
  const some = (type: Source['type']) => here.filter(source => source.type === type).slice(0, preview).map(source => source.show());
  const [registered, observations, find_for_me] = [some('REGISTERED_SELLER'), some('KARVO_OBSERVED'), some('FIND_FOR_ME')];
  return {
    ...place,
    registered: registered as NonNullable<CommerceVenue['registered']>,
    observations: observations as NonNullable<CommerceVenue['observations']>,
    find_for_me: find_for_me as NonNullable<CommerceVenue['find_for_me']>,
    catalogue_preview_partial: here.length > registered.length + observations.length + find_for_me.length,
    current_orderable_result_count: here.filter(({ offer, isAtHand }) => offer && isAtHand).length,
    has_current_source: here.some(({ isAtHand }) => isAtHand),
  };
}

const wordsAt = ({ address, names }: Market) => [address, ...Object.values(names ?? {})];

/** What is looked for at some places. What is called so itself comes before what is only at a place of that name. */
function goodsAt(request: Request, places: readonly Market[], query: unknown): readonly Source[] {
  const sold = onSale(request, places[0]?.city_id);
  const there = places.flatMap(market => sourcesAt(request, market, sold));
  const found = called(query, there, ({ market, words }) => [...wordsAt(market), ...words]);
  const isNamed = ({ words }: Source) => begins(query, words);
  return [...found.filter(isNamed), ...found.filter(source => !isNamed(source))];
}

/** The places of a city where one can buy, for the list and the map at once: those that are called so, or have such goods. */
export function search(request: Request) {
  const { body } = request;
  const { country_code, city_id, venue_id, search_epoch, query, search_mode, current_sources_only, recipient_destination } = body;
  const onlyPlaces = search_mode === 'PLACES';
  const there = markets.filter(market => market.city_id === city_id && [undefined, null, '', market.id].includes(venue_id as string) && isIn(market, body));
  const isCalled = (market: Market) => says(query, wordsAt(market));
  // Whoever looks for a place by its name isn't shown those that only have such goods.
  const byName = onlyPlaces && there.some(isCalled);
  const asked = byName && !current_sources_only ? [] : goodsAt(request, there, byName ? '' : query);
  // Runners look for what nobody has: that leads nowhere while somebody does.
  const had = asked.filter(({ type }) => type !== 'FIND_FOR_ME');
  const having = new Set((had.length ? had : asked).map(({ market }) => market));
  const wanted = there
    .filter(market => isCalled(market) || (!byName && having.has(market)))
    .map(market => ({ market, place: placeFor(request, market), here: asked.filter(source => source.market === market) }))
    .filter(({ place, here }) => isWanted(place, body) && (!current_sources_only || here.some(({ isAtHand }) => isAtHand)));
  const { items, ...page } = pageOf(wanted, ({ market }) => market.id, body);
  return {
    ...page,
    projection: 'BUYER_PUBLIC',
    scope: { country_code, city_id, venue_id: venue_id ?? null },
    search_epoch,
    map_and_list_share_results: true,
    filters,
    results: items.map(({ place, here }) => (onlyPlaces ? place : { ...withGoods(place, here), ...wayTo(place, recipient_destination) })),
  };
}
