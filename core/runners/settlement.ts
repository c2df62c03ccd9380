import type { BasketLine } from '../../src/runtime/records/baskets';
import type { PickupScope } from '../../src/runtime/records/pickups';
import { type Money, sum } from '../books/money';
import { goodsCost, goodsLimit } from '../orders/lines';
import type { Order } from '../orders/order';
import { least } from '../stock/amounts';
import type { World } from '../world';
import { isFree, portionsIn, type Task, tasksNow } from './tasks';
import { currencyOf, feeFor, isSought, linesIn } from './terms';

type Reach = Pick<World, 'the'>;
type Components = PickupScope['settlement']['components'];

const bought = ({ order, group }: Task) => linesIn(order, group).filter(isSought);

/** All that a runner collects: nothing that its seller has turned down. */
export const goodsOf = (reach: Reach, task: Task): readonly BasketLine[] => [...portionsIn(reach, task).flatMap(({ lines }) => lines), ...bought(task)];

/** What they get for the work: never more than their buyer has agreed to, and nothing where there is nothing to take over. */
export const workFee = (reach: Reach, task: Task): Money =>
  task.state === 'CLOSED' ? '0.00' : least(feeFor(task.order, goodsCost(goodsOf(reach, task))), task.limits.compensation_terms.maximum_fee);

/** What all of them get at most who go for an order, or are asked to. */
export const feesLimit = (reach: Reach, order: Order): Money =>
  sum('0', ...tasksNow(reach).flatMap(task => (task.order === order && !isFree(task) && task.state !== 'CLOSED' ? [task.limits.compensation_terms.maximum_fee] : [])));

/** What they buy, and what they pay sellers for. */
const paidBy = (reach: Reach, task: Task): readonly BasketLine[] =>
  [...portionsIn(reach, task).flatMap(({ terms, lines }) => (terms.payment === 'CASH' ? lines : [])), ...bought(task)];

/** How much money they need for that at most. */
export const cashFor = (reach: Reach, task: Task): Money => goodsLimit(paidBy(reach, task));

/** What a runner gets from whoever takes the goods over: all that they have paid for them, and their work. */
export function owedTo(reach: Reach, task: Task): Components {
  const paid = goodsCost(paidBy(reach, task));
  const fee = workFee(reach, task);
  return { actual_karvo_goods_reimbursement: paid, karvo_service_fee: fee, total: sum(paid, fee), currency: currencyOf(task.order) };
}
