import { basketBinding, reason } from '../../src/runtime/bindings';
import type { Order } from '../../src/runtime/records/orders';
import type { RunnerDispatchPreview } from '../../src/runtime/records/runners';
import type { Basket } from '../../src/runtime/records/baskets';
import { demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { demoMarkets } from '../market/places';
import type { talkTo } from '../talk';

type Person = Awaited<ReturnType<ReturnType<typeof talkTo>['person']>>;

const { keldora } = demoMarkets;

const { city_id, country_code } = keldora;
const pickup = { settlement_family: 'B', receipt_method: 'BUYER_PICKUP', delivery: { city_id, country_code, recipient: 'SELF' } };

const ready = [[demoPoints.greensFront, 'dill'], [demoPoints.bakery, 'flatbread']] as const;

/** Somebody orders dill of one stall, flatbread of another, walnuts that have to be found, and perhaps something that a runner saw, to pick all of it up if nothing else is agreed. */
export async function orderToCollect(person: Person, agreement: object = pickup, wanted: readonly (typeof ready)[number][] = ready, seen?: string): Promise<{ readonly id: string; readonly portions: readonly string[] }> {
  const before = (await person.read('/basket')).data as unknown as Basket;
  const place = { reason, market_id: keldora.id, expected_generation: before.context_generation, expected_revision: before.current_revision };
  let basket = (await person.write('POST', '/basket/context', place)).data as unknown as Basket;
  const add = async (path: string, facts: object) => {
    const bound = { ...basketBinding(basket), browse_generation: basket.data.browse_generation, requested_quantity: '1' };
    basket = (await person.write('POST', `/baskets/${basket.id}/${path}`, { ...bound, ...facts })).data as unknown as Basket;
  };
  for (const [point, goods] of wanted) await add('lines', { offer_id: demoId(`offer ${point.id} ${goods}`), offer_revision: 1 });
  const walnuts = { source_type: 'FIND_FOR_ME', product_id: demoId('product Walnuts'), maximum_unit_price: '60', requirements: { description: 'Shelled' } };
  const there = { source_venue_id: keldora.id, source_venue_revision: keldora.revision };
  await add('sourced-lines', { ...walnuts, ...there });
  const find = { source_type: 'KARVO_OBSERVED', product_id: demoId(`product ${seen}`), observation_id: demoId(`find ${keldora.id} ${seen}`), source_revision: 1 };
  if (seen) await add('sourced-lines', { ...find, ...there });
  const { maximum_goods_exposure } = basket.totals;
  const search = { maximum_find_reward_exposure: basket.validation!.find_reward!.maximum_exposure, acknowledge_find_reward_exposure: true };
  const { data } = await person.write('POST', `/baskets/${basket.id}/confirm`, { ...basketBinding(basket), ...agreement, ...search, maximum_goods_exposure, acknowledge_pending_conditions: true });
  return data as { id: string; portions: string[] };
}

/** A buyer has whoever is first collect all of an order. */
export async function sendRunners(person: Person, id: string): Promise<void> {
  const { data } = (await person.read(`/orders/${id}`)).data as unknown as Order;
  for (const group of data.venue_groups!) {
    const path = `/orders/${id}/venue-groups/${group.id}/karvo-dispatch`;
    const { request_token, context_generation, goods_revision: order_revision, group_revision, maximum_find_reward_exposure, compensation_terms } = (await person.read(`${path}/preview`)).data as unknown as RunnerDispatchPreview;
    const { maximum_fee: maximum_karvo_fee, fee_policy_revision: compensation_policy_revision } = compensation_terms!;
    const consent = { maximum_find_reward_exposure, maximum_karvo_fee, compensation_policy_revision, acknowledge_find_reward_exposure: true, acknowledge_karvo_fee: true };
    await person.write('POST', path, { request_token, context_generation, order_revision, group_revision, ...consent, mode: 'COMPETITIVE', driver_id: null, allow_general_fallback: true });
  }
}
