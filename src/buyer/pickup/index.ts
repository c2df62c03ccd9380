export { isMet, OrderPickup } from './OrderPickup';
export { BuyerPickupWorkspace } from './RunnerPickup';
