import { collections } from '../orders/collection';
import { givenOut, isOver, portions, told } from '../orders/portions';
import { route } from '../router';
import { outdated, terms } from './plans';

/** Changes the terms of payment at once. What a courier has taken on goes on as it was agreed; everything else stands still. */
export const planSwitches = [
  route('PUT', '/payment-terms', world => {
    const { the } = world;
    the(terms).revision += 1;
    for (const portion of the(portions)) {
      const { order, status } = portion;
      if (!order.payment_plan || the(collections).courierOf(order) || isOver(portion) || givenOut.includes(status)) continue;
      order.payment_plan = outdated(order.payment_plan);
      delete order.courier_search;
      told(world, portion, order.buyer_id);
    }
  }),
];
