/*
 * Turns a runner's task into what others read: the task itself, an order's list of runners, and
 * the offer put to somebody who may take it on. Each view is worked out afresh from the task and
 * its order, and nothing here writes to either. The goods come from goodsOf in all of them, so the
 * lines listed are the ones that the fee is reckoned on. Expiry of a find is also decided here on
 * reading, and the sourcing steps rely on that answer instead of the stored state.
 */
import type { Order as BuyersOrder } from '../../src/runtime/records/orders';
import type { RunnerTask } from '../../src/runtime/records/runners';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import type { Reader } from '../market/businesses';
import { errandOf } from '../orders/errand';
import type { Order } from '../orders/order';
import { isAwaited } from '../orders/portions';
import type { Reach } from '../world';
import { goodsOf, workFee } from './settlement';
import { cashFor, portionsIn, type Task, tasksNow } from './tasks';
import { currencyOf, feeFor, isSought, rewardFor } from './terms';

/** Silence buys nothing: a find that nobody has decided on in time isn't for sale any more. */
export const candidateOf = (task: Task, line: string) => {
  const { candidate } = task.finds[line] ?? {};
  // Only an undecided find can lapse; an approved one keeps its state here. The deadline itself is
  // already too late: a find proposed at 12:00 with ten minutes to decide is expired when read at
  // 12:10:00.
  const isLate = candidate?.data.state === 'AWAITING_BUYER_DECISION' && Date.parse(candidate.data.buyer_deadline!) <= Date.now();
  // The change is made on a copy, so the task still holds AWAITING_BUYER_DECISION. Callers must
  // ask here, or they would take a lapsed find for an open one and block a new proposal.
  return isLate ? { ...candidate, data: { ...candidate.data, state: 'BUYER_DECISION_EXPIRED' } } : candidate;
};

/** A task as its buyer and its runner read it. */
export function shownTask(reach: Reach, task: Task): RunnerTask {
  const { id, order, group, revision, generation, state, asked, driver, limits } = task;
  const awaited = portionsIn(reach, task).filter(isAwaited).flatMap(({ lines }) => lines.map(line => line.id));
  // Until somebody accepts, primary_driver_id is the first one asked, so an id there doesn't prove
  // that the task is taken. A reward once earned stays listed even if the goods end up MISSING.
  return {
    id,
    order_id: order.id,
    venue_group_id: group.id,
    venue: group.venue,
    revision,
    assignment_generation: generation,
    state,
    primary_driver_id: driver ?? asked[0],
    operating_timezone: group.venue?.venue_facts?.operating_timezone,
    compensation_terms: limits.compensation_terms,
    physical: { fee: { fee: workFee(reach, task), currency: currencyOf(order) } },
    lines: goodsOf(reach, task).map(line => ({
      id: line.id,
      name: line.snapshot.name,
      names: line.snapshot.names,
      source_type: line.snapshot.source_type,
      quantity: line.quantity.requested_quantity,
      unit: line.snapshot.unit,
      requirements: line.snapshot.requirements?.description,
      budget: line.quantity.maximum_goods_exposure,
      purchase_blockers: task.finds[line.id]?.done === 'MISSING' ? ['INVENTORY_SOLD_OUT'] : [],
      is_bought: task.finds[line.id]?.done === 'BOUGHT',
      is_awaited: awaited.includes(line.id),
      candidate: candidateOf(task, line.id),
      rewards: task.finds[line.id]?.earned ? [{ family: 'FIND_FOR_ME_SEARCH_REWARD', amount: rewardFor(order), currency: currencyOf(order) }] : [],
    })),
  };
}

/** The runners of an order: those who go, and whoever was asked by name. While anybody is looked for, only the place is known. */
export const runnersOf = (reach: Reach, { id }: Pick<Order, 'id'>): NonNullable<BuyersOrder['karvo_groups']> =>
  tasksNow(reach)
    .filter(({ order }) => order.id === id)
    .map(task => (task.driver || task.way === 'CHOSEN' ? shownTask(reach, task) : { venue_group_id: task.group.id, state: task.state }));

/** The same work, as somebody is asked to take it on. */
export function offerOf(reader: Reader, task: Task, runner: string): WorkOffer {
  const { id, order, group, generation, deadline, limits, way } = task;
  const lines = goodsOf(reader, task);
  const portions = portionsIn(reader, task);
  // Earnings are the fee for goods costing nothing, whereas workFee counts the real goods. The
  // cash is the same sum that offersTo checks before it shows the offer.
  return errandOf(reader, {
    id,
    family: 'KARVO',
    generation,
    can_decline: true,
    policy_revision: limits.compensation_terms.fee_policy_revision,
    group_id: group.id,
    competition: way === 'COMPETITIVE',
    actor: runner,
    until: deadline,
    order,
    groups: [group],
    portions,
    lines,
    detail: {
      executor: 'KARVO',
      earnings: feeFor(order, '0'),
      earnings_kind: 'GUARANTEED_MINIMUM',
      purchase_cash_required: cashFor(reader, task),
      seller_count: portions.length,
      requirements: lines.filter(isSought).flatMap(({ snapshot }) => snapshot.requirements?.description ?? []),
    },
  });
}
