import type { Listed } from '../../runtime/records';

type Names = Readonly<Record<string, string>>;

/** The attributes that a catalogue rule knows, each with the values to choose from. */
export type RuleAttributes = Readonly<Record<string, { readonly values: readonly string[] }>>;

/** The catalogue rule that an offer follows. */
export type OfferPolicy = {
  readonly id: string;
  readonly name?: string | null;
  readonly names?: Names | null;
  readonly label?: string | null;
  readonly unit: string;
  /** How quantities of it are counted, such as "WEIGHT". */
  readonly family?: string | null;
  readonly attributes?: RuleAttributes | null;
  /** What has to be confirmed day by day: "REQUIRED" or "NOT_REQUIRED". */
  readonly freshness?: Readonly<Record<string, { readonly requirement: string }>> | null;
  readonly supplemental_photo_limit?: number;
};

export type OfferData = {
  readonly listing: {
    readonly title?: string | null;
    readonly description?: string | null;
    readonly variant?: string | null;
    readonly pack_description?: string | null;
    readonly stock_quantity?: string | null;
    readonly stock_confidence?: 'LOW' | 'MEDIUM' | 'HIGH' | null;
  };
  /** A decimal text: the price of one unit. */
  readonly unit_price: string;
  readonly currency_code: string;
  readonly availability: 'AVAILABLE' | 'UNAVAILABLE' | 'SOLD_OUT';
  readonly attributes?: Readonly<Record<string, string>>;
  readonly batch_reference?: string | null;
  readonly expiry_date?: string | null;
  readonly supplemental_photo_ids?: readonly string[];
  /** Absent, or "ACTIVE", while nobody has objected. */
  readonly moderation?: { readonly state: string } | null;
};

export type OfferStatus = 'PUBLISHED' | 'PAUSED' | 'ARCHIVED' | 'UNPUBLISHED' | 'DELETED';

/** What a business has on sale, as it sees it itself. */
export type SellerOffer = {
  readonly id: string;
  readonly business_id: string;
  /** None for an offer that is prepared in a market where the business has no place yet. */
  readonly trading_point_id: string | null;
  readonly draft_market_id?: string | null;
  /** The catalogue product; none for goods that the seller described. */
  readonly product_id?: string | null;
  readonly status: OfferStatus;
  /** Every write is based on it. */
  readonly current_revision: number;
  /** What buyers see; at least 1 once the offer was published. */
  readonly published_revision?: number | null;
  readonly data: OfferData;
  readonly checklist?: {
    readonly name?: string | null;
    readonly blockers?: readonly string[];
    /** "CURRENT" when confirmed, for each of the rule's dimensions. */
    readonly freshness?: Readonly<Record<string, string>>;
  } | null;
  readonly current_policy?: OfferPolicy | null;
  readonly policy_blockers?: readonly string[];
};

/** What the marketplace makes of one revision of an offer, before buyers see it. */
export type SellerOfferPreview = {
  readonly business_id: string;
  readonly trading_point_id: string | null;
  readonly draft_market_id?: string | null;
  readonly revision: number;
  /** "CURRENT" when confirmed, for each of the rule's dimensions. */
  readonly freshness?: Readonly<Record<string, string>>;
  readonly blockers?: readonly string[];
};

export type OfferRevision = Pick<SellerOffer, 'status' | 'data'> & { readonly revision: number };

/** Buyers can find it, even if it can't be ordered now. */
export const isPublished = ({ status, published_revision }: Pick<SellerOffer, 'status' | 'published_revision'>): boolean =>
  (status === 'PUBLISHED' || status === 'PAUSED') && Number.isInteger(published_revision) && Number(published_revision) >= 1;

declare module '../../runtime/answers' {
  interface Answers {
    sellerOffers: Listed<SellerOffer>;
    sellerOffer: SellerOffer;
    sellerPreview: SellerOfferPreview;
    sellerOfferHistory: Listed<OfferRevision>;
    createOffer: Pick<SellerOffer, 'id'>;
    duplicateOffer: Pick<SellerOffer, 'id'>;
  }
}
