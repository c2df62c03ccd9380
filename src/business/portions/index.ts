export { publicProductName, quantityText } from './goods';
export { GoodsRow } from './GoodsRow';
export { businessFulfillmentState, businessOrderReference, portionStage } from './labels';
export type { PortionLine, PortionRowLine, ProductTerms, SellerPortion, SellerPortionRow } from './portion';
export { BusinessPortionProducts } from './PortionProducts';
