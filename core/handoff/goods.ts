import { isCapture } from '../../src/runtime/photo';
import type { GoodsCase, GoodsRecovery } from '../../src/runtime/records/recovery';
import { demoPeople } from '../demo';
import { paymentsOf } from '../expenses/payments';
import { languageOf } from '../language';
import { demoId, goods, type GoodsName } from '../market/goods';
import { photos } from '../market/photos';
import { current, type Operation, post, postPhoto, read } from '../operation';
import type { Order, Portion } from '../orders/order';
import { move, portionsOf, told } from '../orders/portions';
import { partsLeft, withdraw } from '../refusals/cases';
import { type Body, type Deed, refuse } from '../router';
import { isBought } from '../runners/sourcing';
import { callOff } from '../runners/tasks';
import { isSought } from '../runners/terms';
import { isMore } from '../stock/amounts';
import { nameIn } from '../stock/goods';
import type { Reach, World } from '../world';
import { troubled } from './trouble';
import { isSold, meetingOf } from './meeting';
import { giveBack } from './payments';
import { anOrder, ownOrder } from './people';

type Case = { -readonly [Name in keyof GoodsCase]: GoodsCase[Name] } & { readonly order: string };
type Refusal = { readonly id: string; readonly order: string; readonly product: GoodsName; readonly package_revision: number };

const caseOf = (portion: Pick<Portion, 'id' | 'order'>, family: string, state: string, facts: Pick<GoodsCase, 'binding' | 'data'>): Case => ({
  case_id: demoId(`case ${family} ${portion.id}`),
  order: portion.order.id,
  family,
  state,
  revision: 1,
  ...facts,
});

const held = (portion: Portion): Case =>
  caseOf(portion, 'READY_EXCEPTION', 'PROTECTIVE_HOLD', { binding: { portion_id: portion.id }, data: { protective_hold: true } });

/** Cumin on other terms than a market runner had seen it. */
const cumin = { unit_price: '0.16', currency_code: 'TJS', unit: 'g', requested_quantity: '250' };

/** What is wrong with the goods of orders: at first one order has a case of each kind. */
function cases({ the }: World): Case[] {
  const portion = troubled(the);
  return [
    held(portion),
    caseOf(portion, 'ORDER_CANCELLATION', ceasing, {
      binding: { portion_ids: [portion.id] },
      data: { plan_approved: true, source_cessations: {} },
    }),
    caseOf(portion, 'OBSERVED_SOURCE', 'AWAITING_BUYER_SOURCE_CONSENT', {
      binding: { line_id: portion.lines[0]!.id },
      data: { proposed_terms: cumin },
    }),
  ];
}

const refusals = ({ the }: World): Refusal[] => {
  const portion = troubled(the);
  return [{ id: demoId(`refusal ${portion.id}`), order: portion.order.id, product: 'almonds', package_revision: 1 }];
};

/** Sellers have still to stop working on what was cancelled. */
const ceasing = 'SOURCE_CESSATION_REQUIRED';
/** The goods are at rest, and money may still have to come back. */
const reconciling = 'CANCELLED_WITH_FINANCIAL_RECONCILIATION';

/** Whether the goods may not leave for now. */
export const isHeld = (the: World['the'], { id }: Portion): boolean =>
  the(cases).some(({ binding, data }) => (binding?.portion_id === id && data?.protective_hold === true) || binding?.portion_ids?.includes(id));

type AboutOrder = Operation<'{order}'>;

function buyersOrder(request: AboutOrder): ReturnType<typeof anOrder> {
  const seen = anOrder(request);
  return seen.order.buyer_id === request.actor.id ? seen : refuse(403, 'buyer_required');
}

const sellersPortion = (request: AboutOrder, id: unknown): Portion =>
  ownOrder(request, 'fulfillment_manage').find(portion => portion.id === id) ?? refuse(404, 'portion_unknown');

const find = ({ the, at }: AboutOrder, fits: (known: Case) => boolean): Case =>
  the(cases).find(known => known.order === at.order && fits(known)) ?? refuse(404, 'goods_case_unknown');

function go(request: AboutOrder, known: Case, state: string, data: GoodsCase['data'] = {}): Body {
  const { the, actor } = request;
  Object.assign(known, { state, revision: known.revision + 1, data: { ...known.data, ...data } });
  for (const portion of portionsOf({ the }, known.order)) told({ the }, portion, actor.id);
  const { order, ...shown } = known;
  return { ...shown, order_id: order };
}

/** Keeps the photo that proves the state of goods. */
function proved(request: Operation): void {
  const { the, body } = request;
  const { condition, location_description } = body;
  const isTold = [condition, location_description].every(text => String(text ?? '').trim());
  if (!isTold || !isCapture(body)) refuse(422, 'goods_evidence_invalid');
  the(photos).add(request, ['image/jpeg']);
}

const path = '/orders/{order}/goods-recovery' as const;

const refused = (decision: string) =>
  post(`${path}/source-refusals/{refusal}/${decision}`, request => {
    const { the, at, body } = request;
    const { parts: [portion] } = buyersOrder(request);
    const index = the(refusals).findIndex(({ id, order }) => id === at.refusal && order === at.order);
    const refusal = the(refusals)[index] ?? refuse(404, 'source_refusal_unknown');
    current(body['package_revision'], refusal.package_revision);
    the(refusals).splice(index, 1);
    const decided = caseOf(portion!, 'SOURCE_REFUSAL', 'OPEN', {});
    the(cases).push(decided);
    return go(request, decided, decision === 'rework' ? 'SOURCE_REWORK_COMPLETED' : 'CANCELLED_RESOLVED');
  });

const observed = (decision: string, state: string) =>
  post(`${path}/observed-sources/{line}/${decision}`, request => {
    buyersOrder(request);
    const known = find(request, ({ binding, state: now }) => binding?.line_id === request.at.line && now === 'AWAITING_BUYER_SOURCE_CONSENT');
    if (decision === 'confirm') current(request.body['expected_revision'], known.revision);
    return go(request, known, state);
  });

/** Somebody prepares it, or has. */
const isBegun = ({ status }: Portion): boolean => ['ACCEPTED', 'PREPARING', 'READY'].includes(status);

/** Whether its seller keeps it back, and has neither given anything away nor taken money for it. */
const isKept = (the: World['the'], portion: Portion): boolean =>
  isHeld(the, portion) && !portion.packages.some(({ handed_over }) => handed_over) && !meetingOf(the, { portion }).cashier;

/** Whether somebody carries something of an order already, or may be paying for it: that has to arrive first. */
export const isCarried = (reach: Reach, order: Order): boolean =>
  partsLeft(reach, order).some(portion => isSold(reach.the, portion) && !isKept(reach.the, portion)) || isBought(reach, order);

/** Goods that turned out otherwise than agreed, and the ways back. */
export const goodsRecovery = [
  read(path, (request): GoodsRecovery => {
    const { the, at } = request;
    const { order: seen, parts } = anOrder(request);
    const language = languageOf(request);
    const proposed_terms = { ...cumin, product_name: nameIn(goods.cumin, language) };
    const isMoneyOut = isMore(paymentsOf(request, seen, []).credit, '0');
    return {
      order_id: at.order,
      order_revision: seen.current_revision,
      cases: the(cases)
        .filter(({ order }) => order === at.order)
        .map(known => (known.data?.proposed_terms ? { ...known, data: { ...known.data, proposed_terms } } : known))
        .map(known => (known.state === reconciling && !isMoneyOut ? { ...known, state: 'CANCELLED_RESOLVED' } : known)),
      source_refusals: the(refusals)
        .filter(({ order }) => order === at.order)
        .map(({ product, ...refusal }) => ({ ...refusal, product_name: nameIn(goods[product], language) })),
      ready_targets: parts
        .filter(portion => portion.status === 'READY' && !isHeld(the, portion) && portion.packages.every(parcel => !parcel.handed_over))
        .map(({ id, current_revision }) => ({ subject_id: id, subject_kind: 'SELLER_PORTION', subject_revision: current_revision })),
    };
  }),
  refused('rework'),
  refused('remove'),
  observed('confirm', 'SUCCESSOR_WORK_ACCEPTED'),
  observed('remove', 'CANCELLED_RESOLVED'),

  post(`${path}/cancellations/request`, request => {
    const { the, at, body } = request;
    const { order } = buyersOrder(request);
    current(body['order_revision'], order.current_revision);
    if (!String(body['reason'] ?? '').trim()) refuse(422, 'reason_invalid');
    if (order.cancelled || the(cases).some(known => known.order === at.order && known.state === ceasing)) refuse(409, 'cancellation_open');
    const left = partsLeft({ the }, order);
    const isComing = isCarried({ the }, order);
    // Nobody waits for what its seller keeps back.
    const parts = isComing ? left.filter(portion => isKept(the, portion)) : left;
    if (!parts.length && (isComing || !order.data.lines!.some(isSought))) refuse(409, 'ORDER_ON_ITS_WAY');
    for (const portion of parts) if (!isBegun(portion)) move(portion, 'CANCELLED');
    if (!isComing) {
      withdraw({ the }, order);
      callOff({ the }, order);
      order.cancelled = true;
    }
    order.current_revision += 1;
    const portion_ids = parts.filter(isBegun).map(({ id }) => id);
    const asked = caseOf(parts[0] ?? { id: order.id, order }, 'ORDER_CANCELLATION', 'REQUESTED', { binding: { portion_ids }, data: { source_cessations: {} } });
    the(cases).push(asked);
    return go(request, asked, portion_ids.length ? ceasing : 'CANCELLED_RESOLVED', { plan_approved: true });
  }),

  post(`${path}/cancellations/{case}/portions/{portion}/cease`, request => {
    const { at, body, actor } = request;
    const portion = sellersPortion(request, at.portion);
    const known = find(request, ({ case_id, binding }) => case_id === at.case && binding?.portion_ids?.includes(portion.id) === true);
    current(body['expected_revision'], known.revision);
    const source_cessations = { ...known.data?.source_cessations, [portion.id]: { actor_user_id: actor.id } };
    const isOver = known.binding?.portion_ids?.every(id => id in source_cessations);
    // What has left its seller already has to arrive somewhere.
    if (isBegun(portion)) {
      move(portion, 'CANCELLED');
      giveBack(request.the, portion);
    }
    for (const kept of request.the(cases)) if (kept.binding?.portion_id === portion.id) go(request, kept, 'CANCELLED_RESOLVED', { protective_hold: false });
    return go(request, known, isOver ? reconciling : known.state, { source_cessations });
  }),

  postPhoto(`${path}/ready/{subject}/report`, request => {
    const { the, at, body } = request;
    const portion = sellersPortion(request, at.subject);
    current(body['subject_revision'], portion.current_revision);
    if (portion.status !== 'READY' || isHeld(the, portion)) refuse(409, 'ready_target_changed');
    proved(request);
    const reported = { ...held(portion), case_id: demoId(`case ${the(cases).length} ${portion.id}`) };
    the(cases).push(reported);
    return go(request, reported, 'PROTECTIVE_HOLD');
  }),

  postPhoto(`${path}/cases/{case}/ready-correction`, request => {
    const { at, body } = request;
    const known = find(request, ({ case_id }) => case_id === at.case);
    sellersPortion(request, known.binding?.portion_id);
    current(body['expected_revision'], known.revision);
    if (body['same_actual_goods'] !== true || body['safe_goods_observed'] !== true) refuse(422, 'goods_evidence_invalid');
    proved(request);
    return go(request, known, 'SAME_GOODS_REVALIDATED', { protective_hold: false });
  }),
];

/** Whoever has begun with an order that its buyer has cancelled says that they have stopped. */
export const stopping = (the: World['the'], { id, order }: Portion, reason: string): Deed | undefined => {
  const known = the(cases).find(({ family, binding }) => family === 'ORDER_CANCELLATION' && binding?.portion_ids?.includes(id));
  return known && [`/orders/${order.id}/goods-recovery/cancellations/${known.case_id}/portions/${id}/cease`, { expected_revision: known.revision, reason }];
};

/** What a buyer decides about goods that changed. */
export const deciding = (the: World['the']) => [
  ...the(refusals).map(({ id, order, package_revision }) =>
    [`/orders/${order}/goods-recovery/source-refusals/${id}/rework`, { package_revision, reason: demoPeople.buyer.full_name }] as const),
  ...the(cases)
    .filter(({ state }) => state === 'AWAITING_BUYER_SOURCE_CONSENT')
    .map(({ order, binding, revision }) =>
      [`/orders/${order}/goods-recovery/observed-sources/${binding!.line_id}/confirm`, { expected_revision: revision, reason: demoPeople.buyer.full_name }] as const),
];
