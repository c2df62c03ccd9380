import type { BasketLine } from '../../src/runtime/records/baskets';
import type { PickupScope } from '../../src/runtime/records/pickups';
import { type Money, sum } from '../books/money';
import { goodsCost } from '../orders/lines';
import type { Order } from '../orders/order';
import { least } from '../stock/amounts';
import type { Reach } from '../world';
import { isFree, paidBy, portionsIn, type Task, tasksNow } from './tasks';
import { currencyOf, feeFor, soughtIn } from './terms';

type Components = PickupScope['settlement']['components'];

/** All that a runner collects: nothing that its seller has turned down. */
export const goodsOf = (reach: Reach, task: Task): readonly BasketLine[] =>
  [...portionsIn(reach, task).flatMap(({ lines }) => lines), ...soughtIn(task.order, task.group)];

/** Nobody goes for it any more, or there is nothing to take over. */
const isVain = ({ state }: Task): boolean => ['CANCELLED', 'CLOSED'].includes(state);

/** What they get for the work: never more than their buyer has agreed to. */
export const workFee = (reach: Reach, task: Task): Money =>
  isVain(task) ? '0.00' : least(feeFor(task.order, goodsCost(goodsOf(reach, task))), task.limits.compensation_terms.maximum_fee);

/** What all of them get at most who go for an order, or are asked to. */
export const feesLimit = (reach: Reach, order: Order): Money =>
  sum('0', ...tasksNow(reach).flatMap(task => (task.order === order && !isFree(task) && !isVain(task) ? [task.limits.compensation_terms.maximum_fee] : [])));

/** What a runner gets from whoever takes the goods over: all that they have paid for them, and their work. */
export function owedTo(reach: Reach, task: Task): Components {
  const paid = goodsCost(paidBy(reach, task));
  const fee = workFee(reach, task);
  return { actual_karvo_goods_reimbursement: paid, karvo_service_fee: fee, total: sum(paid, fee), currency: currencyOf(task.order) };
}
