import type { PickupScope } from '../../src/runtime/records/pickups';
import { sum } from '../books/money';
import type { World } from '../world';
import { portionsIn, type Task } from './tasks';
import { currencyOf, feeFor, linesIn } from './terms';

type Components = PickupScope['settlement']['components'];

/** What a runner gets from whoever takes the goods over: all that they have paid for them, and their work. */
export function owedTo({ the }: Pick<World, 'the'>, { order, group }: Task): Components {
  const lines = linesIn(order, group);
  const portions = portionsIn({ the }, { order, group });
  const prepaid = portions.flatMap(({ terms, lines: own }) => (terms.payment === 'CASH' ? [] : own.map(({ id }) => id)));
  const costOf = (some: typeof lines) => sum('0', ...some.map(({ quantity }) => quantity.goods_subtotal!));
  const paid = costOf(lines.filter(({ id }) => !prepaid.includes(id)));
  const fee = feeFor(order, costOf(lines));
  return { actual_karvo_goods_reimbursement: paid, karvo_service_fee: fee, total: sum(paid, fee), currency: currencyOf(order) };
}
