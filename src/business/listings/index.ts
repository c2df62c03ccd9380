export type { OfferData, OfferStatus, SellerOffer } from './offer';
