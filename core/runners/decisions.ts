import type { LineQuantity } from '../../src/runtime/records/baskets';
import { current, type Operation, post } from '../operation';
import { exchange, type Order } from '../orders/order';
import { orderIn } from '../orders/portions';
import { refuse } from '../router';
import { candidateOf, shownTask } from './shown';
import { move, tasksNow } from './tasks';

/** What the goods of a line cost now: the order has a new revision for its buyer, and stays the same for its sellers. */
export function reprice(order: Order, id: string, change: Partial<LineQuantity>): void {
  const line = order.data.lines!.find(each => each.id === id)!;
  exchange(order, line, { ...line, quantity: { ...line.quantity, ...change } });
  order.current_revision += 1;
}

/** What a runner found and asks a buyer about, with the task and the goods for which it is. */
function proposed(request: Operation<'{candidate}'>, order: Order) {
  const finds = tasksNow(request).flatMap(task => (task.order === order ? Object.entries(task.finds).map(([line, find]) => ({ task, line, find })) : []));
  const { task, line, find } = finds.find(each => each.find.candidate?.id === request.at.candidate) ?? refuse(404, 'purchase_candidate_unknown');
  return { task, line, find, candidate: candidateOf(task, line)! };
}

const states = { approve: 'APPROVED_TO_PURCHASE', decline: 'BUYER_DECLINED' } as const;

const deciding = (decision: keyof typeof states) =>
  post(`/orders/{order}/karvo-candidates/{candidate}/${decision}`, request => {
    const { at, body, actor } = request;
    const order = orderIn(request, at.order);
    const { task, line, find, candidate } = proposed(request, order);
    const { revision, data } = candidate;
    const stale = 'KARVO_CANDIDATE_DECISION_STALE';
    current(body['context_generation'], order.context_generation);
    current(body['candidate_revision'], revision, stale);
    current(body['assignment_generation'], task.generation, stale);
    if (data.state !== 'AWAITING_BUYER_DECISION' || task.state !== 'ACCEPTED' || find.done) refuse(409, stale);
    const isApproved = decision === 'approve';
    if (body['approve_exact_successor_terms'] !== isApproved) refuse(409, 'EXPLICIT_BUYER_PURCHASE_APPROVAL_REQUIRED');
    find.candidate = { ...candidate, revision: revision + 1, data: { ...data, state: states[decision] } };
    const [quantity, cost] = [data.actual_quantity!, data.actual_amount!];
    if (isApproved) reprice(order, line, { requested_quantity: quantity, maximum_quantity: quantity, goods_subtotal: cost, maximum_goods_exposure: cost });
    return shownTask(request, move(request, task, actor.id));
  });

/** A buyer says of a find whether it is bought, exactly as it was shown. */
export const decisions = [deciding('approve'), deciding('decline')];
