export { withoutPickupFreshness } from './freshness';
export { SellerFreshnessRecovery } from './SellerFreshnessRecovery';
export { SellerPickupWorkspace } from './SellerPickupWorkspace';
export { pickupPackageSummary } from './summary';
