import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { businessAt } from '../market/businesses';
import type { Operation } from '../operation';
import type { Portion } from '../orders/order';
import { portions } from '../orders/portions';
import type { World } from '../world';

/** The order of the demo market with which everything went wrong. */
export const troubled = (the: World['the']): Portion =>
  the(portions).find(({ business_id, trading_point_id }) => business_id === demoBusinesses.spices.id && trading_point_id === demoPoints.spices.id)!;

/** Whether a business is the actor's own. */
export const isOwner = ({ the, actor }: Pick<Operation, 'the' | 'actor'>, business: string): boolean =>
  businessAt({ the }, business)?.owner_user_id === actor.id;

export const { buyer, courier, runner, seller } = demoPeople;
