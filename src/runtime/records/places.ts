import { eachOf, flag, listOf, loose, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, Hours, Names, position } from '.';
import { FindForMe, MarketObservation } from './finds';
import { PublicOffer } from './offers';

/** Where one can buy, as everybody may know it. */

const PlacePhoto = record({ image_url: maybe(text), source_url: maybe(text), attribution: maybe(text), license: maybe(text) });

const facts = {
  operating_hours: Hours,
  operating_timezone: maybe(text),
  presentation_photo: maybe(PlacePhoto),
};

/** What is known of a place wherever it is shown. */
const place = {
  name: maybe(text),
  display_names: maybe(Names),
  /** "MARKET", "STORE", "SUPERMARKET", "SHOPPING_CENTER" or another kind. */
  venue_kind: maybe(text),
  kind: maybe(text),
  address: maybe(text),
  description: maybe(text),
  city_name: maybe(text),
  availability: maybe(
    record({ state: maybe(text), server_time: maybe(text), blockers: maybe(listOf(Blocker)), closing_soon: maybe(flag) }),
  ),
  server_time: maybe(text),
  venue_facts: maybe(record({ ...facts, source_types: maybe(listOf(text)) })),
  ...facts,
  distance_km: maybe(number),
  preparation_mode: maybe(text),
};
const Place = record(place);
export type Place = Of<typeof Place>;

/** Under either of its names. */
export const placeKind = (place: Pick<Place, 'venue_kind' | 'kind'> | null | undefined): string | undefined => place?.venue_kind ?? place?.kind ?? undefined;

/** The place of a catalogue. */
export const CatalogueVenue = record({ ...place, id: text });
export type CatalogueVenue = Of<typeof CatalogueVenue>;

/** A place that a search has found, and, unless only places were looked for, some of what can be had there. */
export const CommerceVenue = record({
  ...place,
  venue_id: text,
  venue_revision: maybe(number),
  position: maybe(record(position)),
  country_code: maybe(text),
  city_id: maybe(text),
  city_code: maybe(text),
  serviceability: maybe(record({ blockers: maybe(listOf(Blocker)) })),
  fulfillment_hours: Hours,
  delivery_estimate: maybe(record({ road_minutes: maybe(number) })),
  brand: maybe(text),
  partner_approved: maybe(flag),
  payment_methods: maybe(listOf(record({ method: text }))),
  cash_at_handoff: maybe(record({ state: maybe(text) })),
  current_orderable_result_count: maybe(number),
  has_current_source: maybe(flag),
  registered: loose(eachOf(PublicOffer)),
  observations: loose(eachOf(MarketObservation)),
  find_for_me: loose(eachOf(FindForMe)),
  catalogue_preview_partial: maybe(flag),
});
export type CommerceVenue = Of<typeof CommerceVenue>;

export const CommerceSearchResult = record({
  projection: text,
  results: eachOf(CommerceVenue),
  generation: maybe(text),
  search_epoch: maybe(text),
  scope: maybe(record({ country_code: maybe(text), city_id: maybe(text), venue_id: maybe(text) })),
  map_and_list_share_results: maybe(flag),
  next_cursor: maybe(text),
  partial: maybe(flag),
  /** What the results can be narrowed by. */
  filters: maybe(listOf(text)),
  /** Set on a stored copy that stands in for an answer, with the search that it was served for. */
  last_known: maybe(flag),
  cache_request_epoch: maybe(text),
});
export type CommerceSearchResult = Of<typeof CommerceSearchResult>;
