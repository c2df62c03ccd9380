import type { Right } from '../../src/runtime/rights';
import { people } from '../accounts';
import { pointAt } from '../market/businesses';
import { demoId } from '../market/goods';
import { type Operation, read } from '../operation';
import { collections } from '../orders/collection';
import type { Order, Portion } from '../orders/order';
import { orders, portions, portionsOf } from '../orders/portions';
import { own, ownAtWork } from '../own';
import { refuse } from '../router';
import { tasksNow } from '../runners/tasks';
import { meetingOf } from './meeting';
import { portrait } from './picture';

/** Whoever takes money for goods sees whose they are, too. */
const seesOrders = ['fulfillment_manage', 'payments_manage'] as const;

/** The people who work on an order, as whoever meets them sees them: its sellers, and its buyer. */
export const orderPeople = [
  read('/protocol/orders/{order}/people', request => ({
    order_id: request.at.order,
    order_revision: anOrder(request).order.current_revision,
    items: peopleOf(request),
    partial: false,
    next_after: null,
  })),
  read('/protocol/orders/{order}/people/{slot}/portrait', request => {
    const { slot_id, user } = peopleOf(request).find(({ slot_id: id }) => id === request.at.slot) ?? refuse(404, 'person_unknown');
    return { ...portrait(user), slot_id };
  }),
];

type AboutOrder = Operation<'{order}'>;

/** The portions of an order for which the actor works, with one of these rights. */
export function ownOrder(request: AboutOrder, ...rights: readonly Right[]): readonly [Portion, ...Portion[]] {
  const [first, ...more] = ownAtWork(request, portions, ...rights).filter(({ order }) => order.id === request.at.order);
  return first ? [first, ...more] : refuse(404, 'order_unknown');
}

/** The order of a request, for its buyer and its sellers, with the parts that they see: none where a runner finds everything. */
export function anOrder(request: AboutOrder): { readonly order: Order; readonly parts: readonly Portion[] } {
  const order = own(request, orders).find(({ id }) => id === request.at.order);
  const parts = order ? portionsOf(request, order.id) : ownOrder(request, ...seesOrders);
  return { order: order ?? parts[0]!.order, parts };
}

function slotOf({ the }: AboutOrder, about: string, user: string, role: string, point_label?: string) {
  return {
    slot_id: demoId(`slot ${about} ${role}`),
    user,
    role,
    display_name: the(people).byId(user)?.full_name,
    assignment_state: 'ACCEPTED',
    verification_state: 'CURRENT_APPROVED_WORKING_PROFILE',
    portrait_evidence_id: demoId(`portrait ${user}`),
    portrait_revision: 1,
    point_label,
  };
}

/** Whom a buyer has sent: some of them meet no seller, who only find things or take over what others have collected. */
function sentFor(request: AboutOrder, order: Order) {
  const courier = request.the(collections).courierOf(order);
  const runners = tasksNow(request).flatMap(task => (task.order === order && task.driver ? [slotOf(request, task.id, task.driver, 'KARVO')] : []));
  return [...runners, ...(courier ? [slotOf(request, courier.id, courier.courier, 'COURIER')] : [])];
}

function peopleOf(request: AboutOrder) {
  const { the, actor } = request;
  const { order, parts } = anOrder(request);
  const slots = parts.flatMap(portion => {
    const collection = the(collections).of(portion);
    const releasing = collection && meetingOf(the, collection).releasing;
    const point = pointAt(request, portion.trading_point_id);
    const role = portion.terms.collector;
    return [
      ...(releasing ? [slotOf(request, portion.id, releasing, 'STAFF', point?.label)] : []),
      ...(collection && role !== 'BUYER' ? [slotOf(request, portion.id, collection.collector, role)] : []),
    ];
  });
  const all = [...slots, ...(order.buyer_id === actor.id ? sentFor(request, order) : [])];
  // Whoever does the same for several sellers is there once.
  return [...new Map(all.map(slot => [`${slot.user} ${slot.role} ${slot.point_label}`, slot])).values()];
}
