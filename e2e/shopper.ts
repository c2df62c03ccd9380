import { demoPoints } from '../core/demo';
import { demoId, type GoodsName } from '../core/market/goods';
import { demoMarkets } from '../core/market/places';
import type { talkTo } from '../core/talk';
import { basketBinding, basketLines, reason } from '../src/runtime/bindings';
import type { Basket } from '../src/runtime/records/baskets';
import type { Order } from '../src/runtime/records/orders';

type Somebody = Awaited<ReturnType<ReturnType<typeof talkTo>['person']>>;

/** Somebody who fills their basket without a screen. */
export function shopper({ read, write }: Somebody) {
  const basket = async () => (await read('/basket')).data as unknown as Basket;
  return {
    basket,
    quantities: async () => basketLines(await basket()).map(({ quantity }) => quantity.requested_quantity),
    /** What the basket has become. */
    order: async () => (await read(`/orders/${(await basket()).current_order_id}`)).data as unknown as Order,
    /** There is so much of these goods in it, and nothing else. */
    async wants(goods: readonly (readonly [name: GoodsName, quantity: string, point?: { readonly id: string }])[]) {
      const { context_generation: expected_generation, current_revision: expected_revision } = await basket();
      const place = { reason, market_id: demoMarkets.keldora.id, expected_generation, expected_revision };
      const { data } = await write('POST', '/basket/context', place);
      const { id } = data as unknown as Basket;
      await write('POST', `/baskets/${id}/clear`, basketBinding(data as unknown as Basket));
      for (const [name, requested_quantity, point = demoPoints.greensFront] of goods) {
        const now = await basket();
        const offer = { offer_id: demoId(`offer ${point.id} ${name}`), offer_revision: 1, requested_quantity };
        await write('POST', `/baskets/${id}/lines`, { ...basketBinding(now), browse_generation: now.data.browse_generation, ...offer });
      }
    },
  };
}
