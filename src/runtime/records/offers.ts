import { flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text, texts } from '../../base/schema';
import { Blocker, Names } from '.';

/** How quantities are counted: only of what is weighed there are parts of a unit. */
export const measure = {
  family: maybe(text),
  quantity_rules: maybe(record({ minimum: maybe(text), step: maybe(text), maximum: maybe(text) })),
};

/** What a business has on sale, and the goods of the marketplace's catalogue from which offers are made. */

/** The attributes that a catalogue rule knows, each with the values to choose from. */
const RuleAttributes = mapOf(record({ values: listOf(text) }));
export type RuleAttributes = Of<typeof RuleAttributes>;

const named = { name: maybe(text), names: maybe(Names), label: maybe(text) };

/** The catalogue rule that an offer follows. */
export const OfferPolicy = record({
  ...named,
  id: text,
  unit: text,
  /** How quantities of it are counted, such as "WEIGHT". */
  family: maybe(text),
  attributes: maybe(RuleAttributes),
  /** What has to be confirmed day by day: "REQUIRED" or "NOT_REQUIRED". */
  freshness: maybe(mapOf(maybe(record({ requirement: maybe(text) })))),
  supplemental_photo_limit: maybe(number),
});
export type OfferPolicy = Of<typeof OfferPolicy>;

export const OfferData = record({
  listing: record({
    title: maybe(text),
    description: maybe(text),
    variant: maybe(text),
    pack_description: maybe(text),
    stock_quantity: maybe(text),
    stock_confidence: maybe(text),
  }),
  /** A decimal text: the price of one unit. */
  unit_price: text,
  currency_code: text,
  availability: text,
  attributes: maybe(texts),
  batch_reference: maybe(text),
  expiry_date: maybe(text),
  supplemental_photo_ids: maybe(listOf(text)),
  /** Absent, or "ACTIVE", while nobody has objected. */
  moderation: maybe(record({ state: text })),
});
export type OfferData = Of<typeof OfferData>;

type Known = { readonly name?: string | null | undefined; readonly names?: Of<typeof Names> | null | undefined };

/** The name that a seller gave goods. None of the catalogue's own is one: those stand there in every language. */
export const ownTitle = (title: string | null | undefined, { name, names }: Known = {}): string =>
  title && ![name, ...Object.values(names ?? {})].includes(title) ? title : '';

const OfferStatus = oneOf('PUBLISHED', 'PAUSED', 'ARCHIVED', 'UNPUBLISHED', 'DELETED');
export type OfferStatus = Of<typeof OfferStatus>;

/** What a business has on sale, as it sees it itself. */
export const SellerOffer = record({
  id: text,
  business_id: text,
  /** None for an offer that is prepared in a market where the business has no place yet. */
  trading_point_id: maybe(text),
  draft_market_id: maybe(text),
  /** The catalogue product; none for goods that the seller described. */
  product_id: maybe(text),
  status: OfferStatus,
  /** Every write is based on it. */
  current_revision: number,
  /** What buyers see; at least 1 once the offer was published. */
  published_revision: maybe(number),
  data: OfferData,
  checklist: maybe(
    record({
      name: maybe(text),
      blockers: maybe(listOf(text)),
      /** "CURRENT" when confirmed, for each of the rule's dimensions. */
      freshness: maybe(texts),
    }),
  ),
  current_policy: maybe(OfferPolicy),
  policy_blockers: maybe(listOf(text)),
});
export type SellerOffer = Of<typeof SellerOffer>;

/** What the marketplace makes of one revision of an offer, before buyers see it. */
export const SellerOfferPreview = record({
  business_id: text,
  trading_point_id: maybe(text),
  draft_market_id: maybe(text),
  revision: number,
  /** "CURRENT" when confirmed, for each of the rule's dimensions. */
  freshness: maybe(texts),
  blockers: maybe(listOf(text)),
});
export type SellerOfferPreview = Of<typeof SellerOfferPreview>;

export const OfferRevision = record({ status: OfferStatus, data: OfferData, revision: number });
export type OfferRevision = Of<typeof OfferRevision>;

/** What the marketplace knows of goods that can be offered. */
export const CatalogueProduct = record({
  ...named,
  id: text,
  unit: text,
  currency_code: maybe(text),
  attributes: maybe(RuleAttributes),
});
export type CatalogueProduct = Of<typeof CatalogueProduct>;

const ListingTemplate = record({ ...named, unit: text, attributes: maybe(RuleAttributes) });
export type ListingTemplate = Of<typeof ListingTemplate>;

/** Goods that aren't in the catalogue are described by one of the templates of their category. */
export const CatalogueCategory = record({
  ...named,
  id: text,
  currency_code: maybe(text),
  listing_templates: maybe(mapOf(ListingTemplate)),
});
export type CatalogueCategory = Of<typeof CatalogueCategory>;

/** An offer as the marketplace shows it to buyers, in one published revision. */
export const PublicOffer = record({
  id: text,
  /** The offer of a registered seller, or a source of another kind in the buyers' lists. */
  source_type: text,
  business_id: text,
  trading_point_id: text,
  /** The stall where it stands, where another point sells it. */
  physical_trading_point_id: maybe(text),
  market_id: text,
  country_code: text,
  city_id: text,
  revision: number,
  status: text,
  orderable: flag,
  availability: text,
  blockers: maybe(listOf(Blocker)),
  /** A decimal text: the price of one unit. */
  unit_price: text,
  currency_code: text,
  unit: text,
  currency_minor_units: maybe(number),
  ...measure,
  title: maybe(text),
  name: maybe(text),
  product_name: maybe(text),
  names: maybe(Names),
  category_id: maybe(text),
  category_name: maybe(text),
  category_names: maybe(Names),
  listing: maybe(record({ title: maybe(text), description: maybe(text), variant: maybe(text), pack_description: maybe(text) })),
  attributes: maybe(mapOf(json)),
  seller_name: text,
  point_label: text,
  /** The place where it is sold, under either name, in the revision that goes along when the goods are bought. */
  market_name: maybe(text),
  venue_name: maybe(text),
  venue_revision: maybe(number),
  discovery_labels: maybe(listOf(record({ kind: maybe(text), at: maybe(text), expires_at: maybe(text) }))),
  presentation_photo: maybe(record({ purpose: maybe(text), media_id: maybe(text) })),
  primary_photo_current: maybe(flag),
  usable_source: maybe(flag),
  photo_evidence_id: maybe(text),
  /** Part of a demonstration. */
  synthetic: maybe(flag),
  server_time: text,
  /** When the answer stops being current. */
  next_validity_boundary: maybe(text),
  price_statistics_inclusion: maybe(flag),
});
export type PublicOffer = Of<typeof PublicOffer>;

const Tier = record({ minimum: maybe(number), maximum: maybe(number) });
/** The numbers of cards for which a price holds. */
export type Tier = Of<typeof Tier>;

/** What a point pays for being listed, period by period. */
export const PointSubscription = record({
  state: text,
  current_published_card_count: number,
  blockers: maybe(listOf(text)),
  period: maybe(
    record({
      period_start: text,
      period_end: text,
      data: record({
        amount: text,
        currency: text,
        tier: maybe(Tier),
        paid_through: maybe(text),
        grace_end: maybe(text),
      }),
    }),
  ),
});
export type PointSubscription = Of<typeof PointSubscription>;

/** Whether couriers may collect the goods of a point themselves. */
export const PickingPermission = record({
  business_id: text,
  point_id: text,
  allowed: flag,
  revision: number,
  /** Whether the core service can keep it. */
  schema_ready: flag,
});
export type PickingPermission = Of<typeof PickingPermission>;

/** Whose photo it is: a seller's offer, or what a market runner saw. */
export type SourceKind = 'REGISTERED_SELLER' | 'KARVO_OBSERVED';

/** A small JPEG that counts for a time. */
export type PhotoThumbnail = {
  readonly source_type: SourceKind;
  readonly source_id: string;
  readonly source_revision: number;
  readonly photo_evidence_id: string;
  readonly photo_purpose?: string | null;
  readonly evidence_renewed: boolean;
  readonly content_type: string;
  readonly width: number;
  readonly height: number;
  readonly byte_length: number;
  readonly content_base64: string;
  readonly server_time: string;
  readonly valid_until: string;
};
