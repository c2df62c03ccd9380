/*
 * Checks that addToBasket asks the market for its revision when the goods don't bring one.
 */
import { expect, test, vi } from 'vitest';
import type { Basket } from '../../runtime/records/baskets';
import type { PublicOffer } from '../../runtime/records/offers';
import { addToBasket } from './add';

test('goods that don’t tell in which revision their market is known are put into a basket all the same', async () => {
  // The basket is already at the dill's market, so no change of place is asked for, and the fake
  // API needs no context method.
  const data = { composition: 'MULTI_VENUE_V2', browse_venue_id: 'm', browse_generation: 1 };
  const basket = { id: 'b', status: 'EDITABLE', context_generation: 1, current_revision: 4, data } as Basket;
  const dill = { id: 'o', source_type: 'REGISTERED_SELLER', revision: 2, market_id: 'm', country_code: 'TJ', city_id: 'c' } as PublicOffer;
  const add = vi.fn();
  // The 7 differs from the offer's revision 2 and the basket's 4, so it can only come from the
  // market.
  await addToBasket({ add, market: async () => ({ revision: 7 }) } as never, basket, dill, '1');
  expect(add).toHaveBeenCalledWith('b', expect.objectContaining({ offer_id: 'o', source_venue_id: 'm', source_venue_revision: 7 }));
});
