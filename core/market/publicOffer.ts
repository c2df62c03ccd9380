/*
 * Turns a seller's listing into the record that buyers get. The offer leads to its point and the
 * point to its market, from which country, city and venue name are taken; the terms come from
 * `termsOf`. Nothing is kept between calls, since labels, venue revision and validity times depend
 * on the moment of asking.
 */
import type { PublicOffer } from '../../src/runtime/records/offers';
import { languageOf } from '../language';
import type { Request } from '../router';
import { day, inMinutes } from '../time';
import { placeNow } from './venues';
import { businessAt, pointAt } from './businesses';
import { categories, categoryOf } from './catalogue';
import { type Listing, termsOf } from './offers';
import { marketAt, marketName } from './places';

/**
 * Less than a whole request: the stores, and the headers for `languageOf`.
 */
type Reader = Pick<Request, 'the' | 'headers'>;

/** So long goods are new to buyers. */
const newFor = 3 * day;

/**
 * Gives a list of one or of none, so that callers can spread it. A label of three days that began
 * two days ago is still given; one that began four days ago is not. A start of 0 lies in 1970 and
 * has long run out, which is how a missing time gives no label.
 */
const labelled = (kind: string, since: number, lasting: number) =>
  since + lasting > Date.now() ? [{ kind, at: new Date(since).toISOString(), expires_at: new Date(since + lasting).toISOString() }] : [];

/** What is new about an offer: that it came to the marketplace, or that a batch of it has arrived. */
const labelsOf = ({ since = 0, confirmed }: Listing) => [
  ...labelled('NEW_IN_ZUNA', since, newFor),
  ...labelled('NEW_ARRIVAL', confirmed['ARRIVAL'] ?? 0, day),
];

/** An offer as buyers see it. */
export function publicOffer(reader: Reader, listing: Listing): PublicOffer {
  const { the } = reader;
  const { business_id, trading_point_id, product_id, data, current_policy } = listing.offer;
  const { id, revision, status, orderable, availability, blockers, unit_price, currency_code, unit, family, quantity_rules } = termsOf(listing);
  // The listing has to name a known point, and that point a known market: their fields are read
  // below without a check.
  const point = pointAt(reader, trading_point_id)!;
  const market = marketAt(point.market_id)!;
  // Without a product the id of the policy decides. If no category is found, its id, name and
  // names stay undefined.
  const category = categories.find(each => each.id === categoryOf(product_id ?? current_policy?.id));
  // Only the first of the supplemental photos is presented; without any, the field becomes null.
  const [illustration] = data.supplemental_photo_ids ?? [];
  return {
    id,
    source_type: 'REGISTERED_SELLER',
    business_id,
    trading_point_id: point.id,
    market_id: market.id,
    country_code: market.country_code,
    city_id: market.city_id,
    venue_name: marketName(market, languageOf(reader)),
    venue_revision: placeNow(reader, market).revision,
    revision,
    status,
    orderable,
    availability,
    blockers,
    unit_price,
    currency_code,
    currency_minor_units: 2,
    unit,
    family,
    quantity_rules,
    name: current_policy?.name ?? '',
    names: current_policy?.names ?? {},
    category_id: category?.id,
    category_name: category?.name,
    category_names: category?.names,
    listing: data.listing,
    attributes: data.attributes,
    seller_name: businessAt({ the }, business_id)?.name ?? '',
    point_label: point.label,
    synthetic: true,
    primary_photo_current: !blockers.includes('FRESHNESS_PHOTO_STALE'),
    photo_evidence_id: listing.photo ?? null,
    presentation_photo: illustration ? { purpose: 'SUPPLEMENTAL_PRESENTATION', media_id: illustration } : null,
    discovery_labels: labelsOf(listing),
    server_time: inMinutes(0),
    next_validity_boundary: inMinutes(5),
  };
}
