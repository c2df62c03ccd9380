export { publicProductName, quantityText } from './goods';
export { GoodsRow } from './GoodsRow';
export { businessFulfillmentState, businessOrderReference, portionStage } from './labels';
export type {
  PortionLine,
  PortionRowLine,
  PreparationDraft,
  PreparationEntry,
  ProductTerms,
  SellerPortion,
  SellerPortionRow,
} from './portion';
export { BusinessPortionProducts } from './PortionProducts';
export { BusinessPortionQueue } from './PortionQueue';
export {
  BusinessPortionHistory,
  BusinessPortionInstructions,
  BusinessPreparationProgress,
  BusinessPreparationSummary,
  type FulfillmentHistoryEntry,
} from './Preparation';
export { portionText } from './texts';
