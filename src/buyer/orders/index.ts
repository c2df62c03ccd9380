export { BuyerOrderSummaryFold, OrderFact } from './CurrentOrder';
export { History } from './History';
export { nextStepText } from './next';
export { BuyerOrderMoney, BuyerSavedOrderStatus, finalTotal } from './OrderMoney';
export { isPaused, OrderSummary } from './Summary';
export { badge, stageLabel } from './stage';
export { orderSurfaceText } from './texts';
