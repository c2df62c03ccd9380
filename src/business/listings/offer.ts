import type { SellerOffer } from '../../runtime/records/offers';

/** Buyers can find it, even if it can't be ordered now. */
export const isPublished = ({ status, published_revision }: Pick<SellerOffer, 'status' | 'published_revision'>): boolean =>
  (status === 'PUBLISHED' || status === 'PAUSED') && Number.isInteger(published_revision) && Number(published_revision) >= 1;
