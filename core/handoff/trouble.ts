import { demoBusinesses, demoPoints } from '../demo';
import type { Portion } from '../orders/order';
import { portions } from '../orders/portions';
import type { World } from '../world';

/** The order of the demo market with which everything went wrong. */
export const troubled = (the: World['the']): Portion =>
  the(portions).find(({ business_id, trading_point_id }) => business_id === demoBusinesses.spices.id && trading_point_id === demoPoints.spices.id)!;
