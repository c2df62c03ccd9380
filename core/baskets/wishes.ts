import { basketLines } from '../../src/runtime/answers';
import { basketBinding, reason } from '../../src/runtime/bindings';
import { demoPoints } from '../demo';
import { pointAt } from '../market/businesses';
import { demoId, type GoodsName } from '../market/goods';
import { listingAt, termsOf } from '../market/offers';
import { deliveryTo, homes } from '../person/homes';
import type { Deed } from '../router';
import type { Reach, World } from '../world';
import { baskets, shownBasket } from './baskets';

type Wish = {
  readonly goods: readonly (readonly [point: { readonly id: string }, name: GoodsName, quantity: string])[];
  readonly pickup?: boolean;
  /** How it is paid; each seller directly, unless it says otherwise. */
  readonly family?: 'B';
};

const { greensFront: front, greensBack: back, bakery } = demoPoints;

/** What buyers want, one after the other, and then again from the beginning. */
const wishes: readonly Wish[] = [
  { goods: [[front, 'tomatoes', '1.5'], [front, 'dill', '2']] },
  { goods: [[back, 'melon', '1']], pickup: true, family: 'B' },
  { goods: [[bakery, 'flatbread', '6']] },
  { goods: [[front, 'tomatoes', '0.8'], [front, 'dill', '1']], family: 'B' },
  { goods: [[bakery, 'sambusa', '8'], [bakery, 'flatbread', '2']], pickup: true },
  { goods: [[front, 'dill', '3'], [bakery, 'flatbread', '4']] },
];

/** What is on sale of a wish now. */
const onSale = ({ the }: Reach, { goods }: Wish) =>
  goods.flatMap(([point, name, requested_quantity]) => {
    const terms = termsOf(listingAt({ the }, demoId(`offer ${point.id} ${name}`))!);
    const { id: offer_id, revision: offer_revision, orderable } = terms;
    return orderable ? [{ offer_id, offer_revision, requested_quantity, market_id: pointAt({ the }, point.id)!.market_id }] : [];
  });

/** What somebody does next to get what they want: they look for it, put it into their basket, and agree to what is in there. */
export const wishing = (buyer: string) => (the: World['the']): readonly Deed[] => {
  const last = the(baskets).find(({ buyer_id }) => buyer_id === buyer);
  const latest = last && shownBasket({ the }, last);
  const basket = latest?.status === 'EDITABLE' ? latest : undefined;
  const turn = last?.context_generation ?? 1;
  const possible = wishes.map(wish => ({ ...wish, wanted: onSale({ the }, wish) })).filter(({ wanted }) => wanted.length);
  // Before the first of them, there is what was ordered earlier.
  const wish = possible[(basket ? turn - 2 : turn - 1) % possible.length];
  const next = wish?.wanted.find(({ offer_id }) => !basketLines(basket).some(({ snapshot }) => snapshot.offer_id === offer_id));
  if (!wish) return [];
  if (!basket || (next && next.market_id !== basket.data.browse_venue_id))
    return [['/basket/context', { reason, market_id: next?.market_id, expected_generation: latest && turn, expected_revision: latest?.current_revision }]];
  const path = `/baskets/${basket.id}`;
  const bound = basketBinding(basket);
  if (next) return [[`${path}/lines`, { ...bound, ...next, browse_generation: basket.data.browse_generation }]];
  const { city_id, country_code } = basketLines(basket)[0]!.snapshot;
  const consent = {
    maximum_goods_exposure: basket.totals.maximum_goods_exposure,
    settlement_family: wish.family ?? 'C',
    receipt_method: wish.pickup ? 'BUYER_PICKUP' : 'COURIER_DELIVERY',
    delivery: wish.pickup ? { city_id, country_code, recipient: 'SELF' } : deliveryTo(homes[0]!),
    acknowledge_pending_conditions: true,
  };
  return [[`${path}/confirm`, { ...bound, ...consent }]];
};
