export type { PortionLine, PortionRowLine, ProductTerms, SellerPortion, SellerPortionRow } from './portion';
