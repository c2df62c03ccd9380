import { basketBinding, reason } from '../../src/runtime/bindings';
import type { Basket } from '../../src/runtime/records/baskets';
import type { SellerPortion } from '../../src/runtime/records/portions';
import { demoPoints } from '../demo';
import { demoId, type GoodsName } from '../market/goods';
import { demoMarkets } from '../market/places';
import type { talkTo } from '../talk';

type Person = Awaited<ReturnType<ReturnType<typeof talkTo>['person']>>;

/** Somebody accepts an order and prepares it just as it was ordered, a package for each kind of goods. */
export async function prepareOrder(person: Person, business: string, portion: string): Promise<void> {
  const path = `/businesses/${business}/portions/${portion}/fulfillment`;
  const { lines = [], work_offer: asked } = (await person.read(path)).data as unknown as SellerPortion;
  if (asked?.state === 'OFFERED') await person.write('POST', `/work-offers/${asked.id}/accept`, { generation: asked.generation });
  const prepared = lines!.map(({ id, snapshot: { quantity } }, index) => ({
    order_line_id: id,
    actual_quantity: quantity.requested_quantity,
    package_count: 1,
    package_labels: [`P${index + 1}`],
  }));
  for (const [action, facts] of Object.entries({ accept: { can_fulfill: true }, preparation: { lines: prepared }, ready: {} })) {
    const { order_revision, fulfillment } = (await person.read(path)).data as unknown as SellerPortion;
    await person.write('POST', `${path}/${action}`, { reason: 'Demo', order_revision, expected_revision: fulfillment?.current_revision, ...facts });
  }
}

type Wanted = { readonly goods: GoodsName; readonly point?: keyof typeof demoPoints; readonly quantity?: string };

/** Somebody orders goods of the first market, and agrees to the rest as it says. Gives the order, and what each seller has of it. */
export async function order(person: Person, wanted: readonly Wanted[], agreement: object) {
  const seen = (await person.read('/basket')).data as unknown as Basket;
  const place = { reason, market_id: demoMarkets.keldora.id, expected_generation: seen.context_generation, expected_revision: seen.current_revision };
  let basket = (await person.write('POST', '/basket/context', place)).data as unknown as Basket;
  for (const { goods, point = 'greensFront', quantity: requested_quantity = '1' } of wanted) {
    const offer = { offer_id: demoId(`offer ${demoPoints[point].id} ${goods}`), offer_revision: 1, requested_quantity };
    const answer = await person.write('POST', `/baskets/${basket.id}/lines`, { ...basketBinding(basket), browse_generation: basket.data.browse_generation, ...offer });
    basket = answer.data as unknown as Basket;
  }
  const { city_id, country_code } = basket.data.lines![0]!.snapshot;
  const { maximum_goods_exposure } = basket.totals;
  const consent = { maximum_goods_exposure, delivery: { city_id, country_code, recipient: 'SELF' }, acknowledge_pending_conditions: true, ...agreement };
  const { data } = await person.write('POST', `/baskets/${basket.id}/confirm`, { ...basketBinding(basket), ...consent });
  return data as { readonly id: string; readonly portions: readonly string[] };
}
