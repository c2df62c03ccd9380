import { ensure } from '../../base/failure';
import { few } from '../../base/few';
import { goesOn, rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { isAbsent } from '../../runtime/failure';
import type { OrderExpense } from '../../runtime/records/expenses';
import type { Order } from '../../runtime/records/orders';
import { recoveryKind } from '../../ui/words/recovery';
import { isOf } from '../desk';

/** An order of the past, with its costs where they are known. */
export type Past = { readonly order: Order; readonly expense: OrderExpense | undefined };

/** So many stand on a page. */
export const pageOf = 8;

/** What an order has cost. It may be missing; a right that has gone is told. */
async function expenseOf(api: TolvarAPI, order: Order): Promise<OrderExpense | undefined> {
  try {
    const expense = await api.expenses(order.id);
    return isOf(expense, order) ? expense : undefined;
  } catch (failure) {
    if (['auth', 'privacy'].includes(recoveryKind(failure))) throw failure;
    return undefined;
  }
}

/** An order read whole, if it is still there. */
async function pastOf(api: TolvarAPI, id: string, actor: string): Promise<readonly Past[]> {
  try {
    const order = await api.order(id);
    ensure(order.id === id && order.buyer_id === actor, 'TOLVAR_ORDER_HISTORY_SCOPE_CHANGED');
    return [{ order, expense: await expenseOf(api, order) }];
  } catch (failure) {
    if (isAbsent(failure)) return [];
    throw failure;
  }
}

/** A page of orders: a few are read at the same time, so that a slow line has room for what comes between. */
export async function readHistory(api: TolvarAPI, page: object, actor: string) {
  const listed = await api.orders({ ...page });
  const past = await few(4, rows(listed), ({ id }) => pastOf(api, id, actor));
  return { items: past.flat(), has_more: goesOn(listed, pageOf) };
}
