import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import { errorCode } from '../../runtime/errorCode';
import { isAbsent, unclearFailure } from '../../runtime/failure';
import type { Basket } from '../../runtime/records/baskets';
import type { Order } from '../../runtime/records/orders';
import type { Present } from '../../ui/page/Presence';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { accessLost } from '../../ui/words/recovery';
import { confirmedOrderTarget, orderTotals } from '../facts';

/** What an order doesn't have, or not yet. */
type Unavailable = { readonly unavailable: string };
const unread: Unavailable = { unavailable: unclearFailure };
export const isUnread = (record: unknown): boolean => record === unread;

const ifThere = async <Value>(asked: Promise<Value>): Promise<Value | Unavailable> =>
  asked.catch(failure => {
    if (isAbsent(failure)) return { unavailable: errorCode(failure) };
    throw failure;
  });

/** The record, where there is one. */
export const there = <Value>(record: Value | Unavailable | null | undefined): Value | undefined =>
  record && !(typeof record === 'object' && 'unavailable' in record) ? record : undefined;

/** Whether what was read beside an order tells of it as it is now, in its own currency. */
export function isOf(record: unknown, order: Order): boolean {
  const { order_id = order.id, order_revision = order.current_revision, currency } = (record ?? {}) as Record<string, unknown>;
  const total = orderTotals(order).currency_code;
  return order_id === order.id && order_revision === order.current_revision && (!currency || !total || currency === total);
}

type Beginning = {
  readonly order: Order;
  readonly recipient: Awaited<ReturnType<TolvarAPI['recipient']>> | Unavailable;
  readonly expenses: Awaited<ReturnType<TolvarAPI['expenses']>> | Unavailable;
};

async function readWith(api: TolvarAPI, id: string, actor: string, begun?: (read: Beginning) => void): Promise<Beginning> {
  const costs = Promise.allSettled([ifThere(api.expenses(id))]);
  const [order, recipient, [expenses]] = await Promise.all([api.order(id), ifThere(api.recipient(id)), costs]);
  ensure(order.id === id && order.buyer_id === actor, 'TOLVAR_ORDER_HISTORY_SCOPE_CHANGED');
  if (expenses.status === 'fulfilled') return { order, recipient, expenses: expenses.value };
  begun?.({ order, recipient: isOf(there(recipient), order) ? recipient : unread, expenses: unread });
  throw expenses.reason;
}

/** An order with all that is known beside it. Only what needs the order's own answer waits for it, and `begun` hears of that answer first. */
async function readOrder(api: TolvarAPI, id: string, actor: string, begun?: (read: Beginning) => void) {
  let read = await readWith(api, id, actor, begun);
  const agree = () => isOf(there(read.recipient), read.order) && isOf(there(read.expenses), read.order);
  // It has moved on between two of the answers: the newest counts.
  if (!agree()) read = await readWith(api, id, actor, begun);
  ensure(isOf(there(read.recipient), read.order), 'TOLVAR_RECIPIENT_REVISION_CHANGED');
  ensure(isOf(there(read.expenses), read.order), 'TOLVAR_EXPENSE_REVISION_CHANGED');
  begun?.(read);
  const { context_generation, assignment_reference: assignment } = read.order;
  const about = { context_generation };
  const [quotes, plan, participant, refusal, delivery] = await Promise.all([
    api.quotes(id, about),
    ifThere(api.plan(id, about)),
    assignment && ifThere(api.participant(assignment.id, about)),
    assignment && ifThere(api.refusal(id, about)),
    assignment && ifThere(api.delivery(assignment.id, about)),
  ]);
  return { ...read, assignment, quotes, plan, participant, refusal, delivery };
}

export type OrderAtHand = Awaited<ReturnType<typeof readOrder>>;

/** The order on view, as long as there is one. */
export function useOrder(present: Present, id: string | undefined) {
  const key = identity(present.key, id);
  const [begun, begin] = useKeyed<Beginning | undefined>(key, undefined);
  const read = useRead(key, present, present.actor && id && (api => readOrder(api, id, present.actor, begin)));
  const beside = { quotes: [], plan: unread, participant: unread, refusal: unread, delivery: unread };
  const isAlone = !read.value && begun && !accessLost(read.failure);
  const alone: OrderAtHand | undefined = isAlone ? { ...begun, assignment: begun.order.assignment_reference, ...beside } : undefined;
  return {
    ...read,
    /** The order by itself, as long as it isn't known what is agreed and paid beside it. */
    alone,
  };
}

/** The order that the basket on view has become. */
export function useBasketOrder({ present, basket: { value: basket } }: { present: Present; basket: { readonly value: Basket | undefined } }) {
  const { status, current_order_id } = basket ?? {};
  const id = status === 'CONFIRMED' ? current_order_id : undefined;
  const read = useRead(identity(present.key, 'of basket', id), present, present.actor && id && (api => api.order(id)));
  return { ...read, value: confirmedOrderTarget(basket, read.value, present.actor) ? read.value : undefined };
}
