import type { BasketLine } from '../../src/runtime/records/baskets';
import type { PickupScope } from '../../src/runtime/records/pickups';
import { type Money, sum } from '../books/money';
import { least } from '../stock/amounts';
import type { World } from '../world';
import { portionsIn, type Task } from './tasks';
import { currencyOf, feeFor, isSought, linesIn } from './terms';

type Reach = Pick<World, 'the'>;
type Components = PickupScope['settlement']['components'];

const costOf = (lines: readonly BasketLine[]): Money => sum('0', ...lines.map(({ quantity }) => quantity.goods_subtotal!));

const bought = ({ order, group }: Task) => linesIn(order, group).filter(isSought);

/** What a runner gets for the work: never more than their buyer has agreed to. */
export function workFee(reach: Reach, task: Task): Money {
  const collected = portionsIn(reach, task).flatMap(({ lines }) => lines);
  return least(feeFor(task.order, costOf([...collected, ...bought(task)])), task.limits.compensation_terms.maximum_fee);
}

/** What a runner gets from whoever takes the goods over: all that they have paid for them, and their work. */
export function owedTo(reach: Reach, task: Task): Components {
  const inCash = portionsIn(reach, task).filter(({ terms }) => terms.payment === 'CASH');
  const paid = costOf([...inCash.flatMap(({ lines }) => lines), ...bought(task)]);
  const fee = workFee(reach, task);
  return { actual_karvo_goods_reimbursement: paid, karvo_service_fee: fee, total: sum(paid, fee), currency: currencyOf(task.order) };
}
