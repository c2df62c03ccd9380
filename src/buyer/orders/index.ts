export { type OrderCard, type OrderCardProps, orderCards } from './cards';
export { BuyerOrderSummaryFold, OrderFact } from './CurrentOrder';
export { History } from './History';
export { BuyerOrderMoney, BuyerSavedOrderStatus, finalTotal } from './OrderMoney';
export { OrderPage, planBlockers } from './OrderPage';
export { badge, isPickup, stageLabel } from './stage';
export { orderSurfaceText } from './texts';
