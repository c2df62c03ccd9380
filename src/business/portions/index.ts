export { goodsNames, productName, publicProductName } from './goods';
export { GoodsRow } from './GoodsRow';
export { businessFulfillmentState, businessOrderReference, portionStage } from './labels';
export { BusinessPortionProducts } from './PortionProducts';
export { BusinessPortionQueue } from './PortionQueue';
export {
  BusinessPortionHistory,
  BusinessPortionInstructions,
  BusinessPreparationProgress,
  BusinessPreparationSummary,
} from './Preparation';
export { entryOf, mergedFacts, preparedLines, typedSince, unavailableReason } from './prepared';
export { readPortions } from './reads';
export { portionText } from './texts';
