export type { SellerOffer } from './offer';
