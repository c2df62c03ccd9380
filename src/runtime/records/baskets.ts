import { either, flag, listOf, maybe, nothing, number, type Of, record, text, withParts } from '../../base/schema';
import { Blocker, degrees, Names, opaque } from '.';
import { measure } from './offers';

/** What a buyer wants to have. Quantities and money are decimal texts. */

const revision = maybe(opaque);

/** What a market runner saw. It tells of a line only while id and revision are those of the line's source. */
const Observation = record({
  id: maybe(text),
  revision,
  observer_name: maybe(text),
  source_place_label: maybe(text),
  usable_source: maybe(flag),
  photo_evidence_id: maybe(text),
});
export type Observation = Of<typeof Observation>;

/** The goods of a line as they were offered when it was added. */
export const LineSnapshot = record({
  /** Without it, the goods of a registered seller. */
  source_type: maybe(text),
  source_kind: maybe(text),
  offer_id: maybe(text),
  offer_revision: revision,
  source_id: maybe(text),
  source_revision: revision,
  observation_id: maybe(text),
  observation_revision: revision,
  observer_id: maybe(text),
  observation: maybe(Observation),

  market_id: maybe(text),
  market_name: maybe(text),
  venue: maybe(record({ name: maybe(text), names: maybe(Names) })),
  business_id: maybe(text),
  seller_name: maybe(text),
  trading_point_id: maybe(text),
  point_label: maybe(text),
  country_code: maybe(text),
  city_id: maybe(text),

  product_id: maybe(text),
  name: maybe(text),
  names: maybe(Names),
  product_name: maybe(text),
  ...measure,
  unit: maybe(text),
  unit_definition: maybe(text),
  unit_price: maybe(text),
  currency_code: maybe(text),
  currency_minor_units: maybe(number),
  /** How the goods have to be for which somebody looks. */
  requirements: maybe(record({ description: maybe(text) })),

  presentation_photo: maybe(record({ purpose: maybe(text), media_id: maybe(text) })),
  primary_photo_current: maybe(flag),
  photo_evidence_id: maybe(text),
});
export type LineSnapshot = Of<typeof LineSnapshot>;

const LineQuantity = record({
  requested_quantity: text,
  /** The most that may be supplied. */
  maximum_quantity: maybe(text),
  /** Of the quantity; at most 10. */
  tolerance_percent: maybe(text),
  goods_subtotal: maybe(text),
  maximum_goods_exposure: maybe(text),
});
export type LineQuantity = Of<typeof LineQuantity>;

/** Some goods in a basket, and then, under the same id, in the order that it became. */
export const BasketLine = record({ id: text, snapshot: LineSnapshot, quantity: LineQuantity });
export type BasketLine = Of<typeof BasketLine>;

/** What so much of an offer costs, and may cost at most. */
export const QuantityPreview = record({ snapshot: LineSnapshot, quantity: LineQuantity });
export type QuantityPreview = Of<typeof QuantityPreview>;

export const GoodsTotals = record({
  currency_code: maybe(text),
  goods_subtotal: maybe(text),
  maximum_goods_exposure: maybe(text),
  /** Not there while nobody knows it. */
  delivery_fee: maybe(text),
});
export type GoodsTotals = Of<typeof GoodsTotals>;

/** How a buyer wants goods to be that are bought again and again. */
export const ProcurementPreferences = record({
  quality: maybe(text),
  packaging: maybe(text),
  saved_address_id: maybe(text),
  delivery_from: maybe(text),
  delivery_until: maybe(text),
});
export type ProcurementPreferences = Of<typeof ProcurementPreferences>;

export const ProcurementTerms = record({
  goods_budget: maybe(text),
  currency: maybe(text),
  receipt_method: maybe(text),
  preferences: maybe(ProcurementPreferences),
});
export type ProcurementTerms = Of<typeof ProcurementTerms>;

/** Terms to agree to, and what stands against them. */
const ProcurementProjection = record({ terms: maybe(ProcurementTerms), terms_hash: text, blockers: maybe(listOf(Blocker)) });
export type ProcurementProjection = Of<typeof ProcurementProjection>;

/** A place where goods of a basket are bought. */
const BasketVenue = record({
  venue_id: text,
  venue: maybe(record({ name: maybe(text), display_names: maybe(Names), address: maybe(text) })),
  line_ids: listOf(text),
});
export type BasketVenue = Of<typeof BasketVenue>;

export const Basket = record({
  id: text,
  buyer_id: text,
  /** "EDITABLE", then "CONFIRMED" once it has become an order. */
  status: text,
  /** Both go along with every write. */
  context_generation: opaque,
  current_revision: opaque,
  current_order_id: maybe(text),
  country_code: maybe(text),
  data: record({
    /** "MULTI_VENUE_V2" for goods of several places. */
    composition: maybe(text),
    lines: maybe(listOf(BasketLine)),
    /** Where its buyer is looking for goods, and since which choice of a place. */
    browse_venue_id: maybe(text),
    browse_generation: maybe(opaque),
    procurement_preferences: maybe(ProcurementPreferences),
  }),
  totals: GoodsTotals,
  /** What the market makes of it. */
  validation: maybe(
    record({
      can_confirm_goods: maybe(flag),
      blockers: maybe(listOf(Blocker)),
      lines: maybe(listOf(record({ line_id: text, blockers: maybe(listOf(Blocker)) }))),
      venue_groups: maybe(listOf(BasketVenue)),
      venue_limit: maybe(
        record({
          used_venues: number,
          effective_limit: number,
          review_required: maybe(flag),
          support_review_available: maybe(flag),
        }),
      ),
      find_reward: maybe(record({ maximum_exposure: text })),
    }),
  ),
  procurement_preview: maybe(ProcurementProjection),
  procurement_pickup_preview: maybe(ProcurementProjection),
});
export type Basket = Of<typeof Basket>;

const isNone = (answer: unknown): boolean => record({ id: nothing })(answer ?? {}) === undefined;

/** The basket that somebody is filling, or that has just become an order. Before the first one there is none, or one without an id. */
export const CurrentBasket = withParts<Basket | undefined>(
  answer => (isNone(answer) ? undefined : Basket(answer)),
  (basket, take) => (isNone(basket) ? undefined : take(Basket, basket!)),
);

/** How the goods of a basket would come to a door: the server's line along the streets, as the map draws it. */
export const RoutePreview = record({
  blockers: maybe(listOf(Blocker)),
  route: maybe(
    record({
      source: text,
      polyline: text,
      distance_km: either(number, text),
      duration_min: either(number, text),
      ordered_venues: listOf(
        record({
          venue_id: text,
          name: text,
          venue_kind: maybe(text),
          position: record({ latitude: degrees, longitude: degrees }),
        }),
      ),
    }),
  ),
  destination: record({ lat: degrees, lon: degrees, address: text }),
});
export type RoutePreview = Of<typeof RoutePreview>;
