import type { PublicOffer, SellerOffer } from '../../../runtime/records/offers';

/** Where the seller expects an offer to show. */
export type PublicOfferScope = {
  readonly country: string;
  readonly city: string;
  readonly venue: string;
  readonly business: string;
  readonly point: string;
};

/** Buyers can find it, even if it can't be ordered now. */
export const isPublished = ({ status, published_revision }: Pick<SellerOffer, 'status' | 'published_revision'>): boolean =>
  (status === 'PUBLISHED' || status === 'PAUSED') && Number.isInteger(published_revision) && Number(published_revision) >= 1;

/** Buyers still see an older revision: what was written since, by a helper for one, waits until somebody publishes it. */
export const isAhead = (offer: Pick<SellerOffer, 'status' | 'published_revision' | 'current_revision'>): boolean =>
  isPublished(offer) && offer.current_revision !== offer.published_revision;

const isText = (value: unknown) => typeof value === 'string';

/** Whether the marketplace shows exactly this offer: at its place, and in the revision that the seller published. */
export const exactPublicOffer = (shown: PublicOffer, own: SellerOffer, scope: PublicOfferScope): boolean =>
  shown.id === own.id &&
  shown.source_type === 'REGISTERED_SELLER' &&
  shown.business_id === scope.business &&
  shown.trading_point_id === scope.point &&
  shown.market_id === scope.venue &&
  shown.country_code === scope.country &&
  shown.city_id === scope.city &&
  isPublished(own) &&
  shown.revision === own.published_revision &&
  ['PUBLISHED', 'PAUSED'].includes(shown.status) &&
  typeof shown.orderable === 'boolean' &&
  [shown.unit_price, shown.currency_code, shown.unit, shown.name, shown.seller_name, shown.point_label].every(isText) &&
  /^\d+(\.\d+)?$/.test(shown.unit_price) &&
  /^[A-Z]{3}$/.test(shown.currency_code) &&
  shown.unit !== '' &&
  !Number.isNaN(Date.parse(shown.server_time));
