export type { CatalogueCategory, CatalogueProduct } from './catalogue';
export type { OfferData, OfferPolicy, OfferRevision, OfferStatus, SellerOffer, SellerOfferPreview } from './offer';
export { atPoint } from './place';
export type { PickingPermission, PointSubscription } from './pointSettings';
export type { CatalogueScan, ScanCatalogueDraft } from './scan';
export { type LeaveGuard, SellerStorefront } from './SellerStorefront';
export { UnplacedOffers } from './UnplacedOffers';
