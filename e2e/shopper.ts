import { demoPoints } from '../core/demo';
import type { GoodsName } from '../core/market/goods';
import { fill, soldAt } from '../core/orders/prepare';
import type { Person } from '../core/talk';
import { basketLines } from '../src/runtime/answers';
import type { Basket } from '../src/runtime/records/baskets';
import type { Order } from '../src/runtime/records/orders';

/** Somebody who fills their basket without a screen. */
export function shopper(person: Person) {
  const { read } = person;
  const basket = async () => (await read('/basket')).data as unknown as Basket;
  return {
    basket,
    quantities: async () => basketLines(await basket()).map(({ quantity }) => quantity.requested_quantity),
    /** What the basket has become. */
    order: async () => (await read(`/orders/${(await basket()).current_order_id}`)).data as unknown as Order,
    /** There is so much of these goods in it, and nothing else. */
    wants: (goods: readonly (readonly [name: GoodsName, quantity: string, point?: { readonly id: string }])[]) =>
      fill(person, [['clear'], ...goods.map(([name, quantity, point = demoPoints.greensFront]) => soldAt(point, name, quantity))]),
  };
}
