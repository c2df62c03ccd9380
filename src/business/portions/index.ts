export { businessOrderReference, portionStage } from './labels';
export { CardAction, OrderCard } from './OrderCard';
export { PlainPortions } from './PlainPortions';
export { BusinessPortionQueue } from './PortionQueue';
export {
  BusinessPortionHistory,
  BusinessPortionInstructions,
  BusinessPreparationProgress,
  BusinessPreparationSummary,
} from './Preparation';
export { entryOf, mergedFacts, preparedLines, unavailableReason } from './prepared';
export { readPortions } from './reads';
