export type { CatalogueScan, ScanCatalogueDraft } from './scan';
export { atPoint } from './place';
export { SellerStorefront } from './SellerStorefront';
export { UnplacedOffers } from './UnplacedOffers';
