import { eachOf, flag, listOf, maybe, number, type Of, record, text, when } from '../../base/schema';
import { Blocker, Names } from '.';
import { measure } from './offers';

/** What can be had at a market besides the offers of its sellers. */

const type = <const Name extends string>(name: Name) => when<Name>(value => value === name);

/** What is told of each: which goods, in which measure and money, and where. */
const goods = {
  names: maybe(Names),
  name: maybe(text),
  product_name: maybe(text),
  unit: maybe(text),
  ...measure,
  currency_code: maybe(text),
  discovery_labels: maybe(listOf(record({ kind: maybe(text), at: maybe(text), expires_at: maybe(text) }))),
  server_time: maybe(text),
  blockers: maybe(listOf(Blocker)),
  market_id: maybe(text),
  country_code: maybe(text),
  city_id: maybe(text),
  venue_revision: maybe(number),
  market_name: maybe(text),
  venue_name: maybe(text),
  price_statistics_inclusion: maybe(flag),
};

/** A product that a market runner saw there: when, for how much, and until when that counts. */
export const MarketObservation = record({
  ...goods,
  id: text,
  revision: number,
  source_type: maybe(type('KARVO_OBSERVED')),
  product_id: maybe(text),
  observer_id: maybe(text),
  observer_name: maybe(text),
  observed_price: maybe(text),
  unit_definition: maybe(text),
  category_id: maybe(text),
  /** About how much there is. */
  quantity_observation: maybe(record({ kind: maybe(text), minimum: maybe(text), maximum: maybe(text), unit: maybe(text) })),
  packaging_observation: maybe(text),
  condition_observation: maybe(text),
  observed_at: maybe(text),
  expires_at: maybe(text),
  operating_timezone: maybe(text),
  freshness: maybe(text),
  availability_confidence: maybe(text),
  recommendations: maybe(listOf(text)),
  source_place_label: maybe(text),
  location_hint: maybe(record({ sector: maybe(text), row: maybe(text) })),
  source_session_until: maybe(text),
  wholesale: maybe(
    record({
      minimum_quantity: maybe(text),
      step: maybe(text),
      tiers: maybe(listOf(record({ minimum_quantity: text, unit_price: text }))),
    }),
  ),
  safety: maybe(record({ label_reference: maybe(text), temperature_c: maybe(number) })),
  usable_source: maybe(flag),
  photo_evidence_id: maybe(text),
  /** The market, where a runner's own finds are listed. */
  venue_id: maybe(text),
});
export type MarketObservation = Of<typeof MarketObservation>;

/** What one runner has seen at a market. */
export const ObservationPage = record({ results: eachOf(MarketObservation), next_offset: maybe(number) });

/** A product that somebody can be asked to look for. */
export const FindForMe = record({
  ...goods,
  id: maybe(text),
  source_type: maybe(type('FIND_FOR_ME')),
  product_id: text,
  request_available: maybe(flag),
});
export type FindForMe = Of<typeof FindForMe>;
