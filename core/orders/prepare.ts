import { basketBinding, reason } from '../../src/runtime/bindings';
import type { Basket } from '../../src/runtime/records/baskets';
import type { SellerPortion } from '../../src/runtime/records/portions';
import { demoPoints } from '../demo';
import { demoId, type GoodsName } from '../market/goods';
import { demoMarkets } from '../market/places';
import type { Person } from '../talk';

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

/** What somebody wants in their basket, as its endpoints take it. */
export type Added = readonly [path: 'lines' | 'sourced-lines' | 'clear', facts?: object];
export const soldAt = ({ id }: { readonly id: string }, goods: GoodsName, requested_quantity = '1'): Added => [
  'lines',
  { offer_id: demoId(`offer ${id} ${goods}`), offer_revision: 1, requested_quantity },
];

/** Somebody fills their basket at the first market. What is refused doesn't come into it. */
export async function fill({ read, write }: Person, added: readonly Added[]): Promise<Basket> {
  const basket = async () => (await read('/basket')).data as unknown as Basket;
  const { context_generation: expected_generation, current_revision: expected_revision } = await basket();
  await write('POST', '/basket/context', { reason, market_id: demoMarkets.keldora.id, expected_generation, expected_revision });
  for (const [path, facts] of added) {
    const now = await basket();
    await write('POST', `/baskets/${now.id}/${path}`, { ...basketBinding(now), browse_generation: now.data.browse_generation, ...facts });
  }
  return basket();
}

/** The same, and then they order all of it, and agree to the rest as it says. Gives the order, and what each seller has of it. */
export async function orderAll(person: Person, added: readonly Added[], agreement: object) {
  const basket = await fill(person, added);
  const { city_id, country_code } = demoMarkets.keldora;
  const consent = {
    maximum_goods_exposure: basket.totals.maximum_goods_exposure,
    maximum_find_reward_exposure: basket.validation?.find_reward?.maximum_exposure,
    acknowledge_find_reward_exposure: true,
    acknowledge_pending_conditions: true,
    delivery: { city_id, country_code, recipient: 'SELF' },
    ...agreement,
  };
  const { data } = await person.write('POST', `/baskets/${basket.id}/confirm`, { ...basketBinding(basket), ...consent });
  return data as { readonly id: string; readonly portions: readonly string[] };
}

type Wanted = { readonly goods: GoodsName; readonly point?: keyof typeof demoPoints; readonly quantity?: string };
export const order = (person: Person, wanted: readonly Wanted[], agreement: object) =>
  orderAll(person, wanted.map(({ goods, point = 'greensFront', quantity }) => soldAt(demoPoints[point], goods, quantity)), agreement);
