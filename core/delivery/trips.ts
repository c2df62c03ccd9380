import type { LonLat } from '../../src/base/earth';
import type { AssignmentDelivery } from '../../src/runtime/records/delivery';
import type { PaymentSource } from '../../src/runtime/records/recovery';
import { people } from '../accounts';
import { digest } from '../digest';
import { minus, sum } from '../books/money';
import { demoId } from '../market/goods';
import { marketAt } from '../market/places';
import { driveOf, roadBetween } from '../maps/roads';
import { packagesOf } from '../meetings/packages';
import type { Operation } from '../operation';
import { amountOf, collections, type Transfer } from '../orders/collection';
import { goodsLimit } from '../orders/lines';
import { type Order, type Portion, referenceOf } from '../orders/order';
import { isAwaited, isOver, portionsOf } from '../orders/portions';
import { agreedWork, casesIn, linesLeft } from '../refusals/cases';
import { refuse } from '../router';
import { feesLimit, owedTo } from '../runners/settlement';
import { isOut, type Task, taskFor, tasksNow } from '../runners/tasks';
import { isSought } from '../runners/terms';
import { isMore, least } from '../stock/amounts';
import type { Reach } from '../world';
import { isAsking, shownAccess } from './access';
import type { Due, Trip } from './trip';

export type { Due, Trip } from './trip';

const trips = () => new Map<string, Trip>();

const openParts = (reach: Reach, { id }: Order): readonly Portion[] => portionsOf(reach, id).filter(portion => !isOver(portion));

/** None while nobody has taken an order on. */
export function tripOf({ the }: Reach, order: Order): Trip | undefined {
  const taken = the(collections).courierOf(order);
  if (!taken) return undefined;
  const { id: assignment, generation, courier } = taken;
  const { full_name, phone } = the(people).byId(courier)!;
  const instruction = { data: { instruction: [full_name, phone, referenceOf(order)].join(' · '), method: 'PHONE_TRANSFER' } };
  const trip = the(trips).get(assignment) ?? { order, assignment, generation, courier, instruction, revision: 1, dues: [], given: [] };
  the(trips).set(assignment, trip);
  return trip;
}

/** The trip of an assignment, for its buyer and its courier. */
export function ownTrip(request: Operation<'{assignment}'>): { readonly trip: Trip; readonly by: 'buyer' | 'courier' } {
  const { the, at, actor } = request;
  const order = the(collections).orderOf(at.assignment);
  const trip = order && tripOf({ the }, order);
  if (!trip || ![trip.courier, order.buyer_id].includes(actor.id)) return refuse(404, 'assignment_unknown');
  return { trip, by: trip.courier === actor.id ? 'courier' : 'buyer' };
}

/** Whether its recipient has a code for the courier. */
export const isByCode = ({ order }: Trip): boolean => order.data.qel_protocol_revision === 2;

const isConfirmed = ({ state }: Transfer): boolean => state === 'RECIPIENT_CONFIRMED_RECEIVED';
const isSettled = ({ dues }: Trip): boolean => dues.every(isConfirmed);

/** Where the goods are, once they have left the markets. */
export function placeOf(trip: Trip): string | null {
  if (trip.ended) return 'DELIVERED';
  if (trip.arrived) return isSettled(trip) && !isAsking(trip) ? 'HANDOFF_PENDING' : 'AT_DELIVERY_LOCATION';
  return trip.left ? 'EN_ROUTE_TO_RECIPIENT' : null;
}

/** Those who fetch something of an order for its courier. */
const runnersFor = (reach: Reach, order: Order): readonly Task[] => tasksNow(reach).filter(task => task.order === order && task.driver);

/** Every package of an order: what sellers have ready, and what runners have bought elsewhere. */
export function packagesIn(reach: Reach, order: Order): readonly string[] {
  const ready = openParts(reach, order).flatMap(({ packages }) => packages.map(({ id }) => id));
  const found = tasksNow(reach).flatMap(task => (task.order === order ? packagesOf(reach.the, task).map(({ package_id }) => package_id) : []));
  return [...new Set([...ready, ...found])];
}

/** Whether everything that comes of an order has left its sellers and runners. */
export function hasAll(reach: Reach, order: Order): boolean {
  const isWaiting = casesIn(reach, order).some(({ state }) => state === 'OPEN') || order.data.venue_groups!.some(group => isOut(reach, order, group));
  return !isWaiting && packagesIn(reach, order).length > 0 && !openParts(reach, order).some(isAwaited);
}

/** Whether whoever fetches the other goods has gone with them, or nobody wants any of it: what comes now comes too late. */
export function hasLeft(reach: Reach, portion: Portion): boolean {
  const task = taskFor(reach, portion);
  const isCollected = task?.driver !== undefined && task.state !== 'ACCEPTED';
  return isCollected || portion.order.cancelled === true || tripOf(reach, portion.order)?.left !== undefined;
}

const dueOf = (trip: Trip, kind: Due['kind'], amount: string): Due => ({
  id: demoId(`due ${kind} ${trip.assignment}`),
  kind,
  amount,
  revision: 1,
  state: 'AWAITING_TRANSFER',
});

/** What the courier of an order buys: what its buyer doesn't pay directly, nor a runner who fetches it. */
const boughtFor = (reach: Reach, order: Order): readonly Portion[] => openParts(reach, order).filter(portion => portion.terms.payment === 'CASH' && !reach.the(collections).isRunners(portion));
export const costOf = (reach: Reach, order: Order): string => sum('0', ...boughtFor(reach, order).map(amountOf));
/** As much as that may cost at most. */
export const limitOf = (reach: Reach, order: Order): string => goodsLimit(boughtFor(reach, order).flatMap(({ lines }) => lines));

/** How much money a courier needs at most: for what they buy, and for runners, who get back what they have paid, and their fee. */
export function cashFor(reach: Reach, order: Order): string {
  const ready = openParts(reach, order).flatMap(({ terms, lines }) => (terms.payment === 'CASH' ? lines : []));
  return sum(goodsLimit([...ready, ...order.data.lines!.filter(isSought)]), feesLimit(reach, order));
}

/** Before the courier has bought anything. */
export function askBeforehand(reach: Reach, trip: Trip): void {
  trip.dues = [...trip.dues, dueOf(trip, 'PREFUND', limitOf(reach, trip.order))];
}

/** What a courier had beforehand and hasn't spent, once the order has come or nothing of it does. */
export function unspentIn(reach: Reach, order: Order): PaymentSource | undefined {
  const trip = tripOf(reach, order);
  const due = trip?.dues.find(({ kind }) => kind === 'PREFUND');
  if (!due || !isConfirmed(due) || (!trip?.ended && linesLeft(reach, order).length > 0)) return undefined;
  const display_amount = sum(due.amount, minus(least(due.amount, costOf(reach, order))));
  return isMore(display_amount, '0') ? { source_kind: 'A1_EXCESS', attempt_id: due.id, display_amount, currency: order.data.totals!.currency_code } : undefined;
}

/** What a courier gets for their own work: the way, the stairs, and what else was agreed. */
export function payOf(reach: Reach, order: Order): string {
  const { delivery_service_amount: way, stair_fee } = order.data.service_agreement!.quote!.components!;
  return sum(way!, stair_fee ?? '0', agreedWork(reach, order));
}

/** What is owed at the door: the courier's work, and the goods if they have paid for them without having had that money before. */
export function askAtTheDoor(reach: Reach, trip: Trip): void {
  const owed = runnersFor(reach, trip.order).map(task => owedTo(reach, task));
  const goods = sum('0', ...owed.map(({ actual_karvo_goods_reimbursement: paid }) => paid));
  const fees = sum('0', ...owed.map(({ karvo_service_fee }) => karvo_service_fee));
  trip.runners = { goods, fees };
  const service = dueOf(trip, 'SERVICE', sum(payOf(reach, trip.order), fees));
  const bought = costOf(reach, trip.order);
  // What wasn't sent beforehand isn't asked for any more: the goods cost what they cost.
  const before = trip.dues.filter(({ state }) => state !== 'AWAITING_TRANSFER');
  const cost = sum(bought, minus(least(bought, sum('0', ...before.map(({ amount }) => amount)))), goods);
  trip.dues = [...before, ...(isMore(cost, '0') ? [dueOf(trip, 'GOODS', cost)] : []), service];
}

export const paysAtTheDoor = ({ order }: Trip): boolean => order.data.settlement?.family === 'B';

/** From the market that comes last to the door. */
export function wayOf({ data }: Order): readonly [from: LonLat, to: LonLat] {
  const { physical_location: market } = marketAt(data.venue_groups!.at(-1)!.venue_id)!.venue_facts!;
  const { lat, lon } = data.service_agreement!.quote!.truth!.destination as { readonly lat: string; readonly lon: string };
  return [[Number(market!.longitude), Number(market!.latitude)], [Number(lon), Number(lat)]];
}

/** How far that is, and how long it takes. */
export const roadOf = (order: Order) => driveOf(roadBetween(...wayOf(order))?.line ?? wayOf(order));

const cashStates: Readonly<Record<string, string>> = {
  AWAITING_TRANSFER: 'CASH_DUE',
  PAYER_REPORTED_SENT: 'PAYER_REPORTED_CASH_HANDED_OVER',
  RECIPIENT_CONFIRMED_RECEIVED: 'COURIER_CONFIRMED_CASH_RECEIVED',
  PROBLEM_REPORTED: 'CASH_PROBLEM',
};

const kindOf = ({ kind }: Due): string => (kind === 'GOODS' ? 'B_REIMBURSEMENT' : 'FINAL_SERVICE');

type Financial = NonNullable<AssignmentDelivery['financial']>;

function financialOf(trip: Trip): Financial {
  const { components } = trip.order.data.service_agreement!.quote!;
  const currency = components!.currency!;
  const [delivery, stairs] = [components!.delivery_service_amount!, components!.stair_fee ?? '0.00'];
  const dues = trip.dues.filter(({ kind }) => kind !== 'PREFUND');
  if (!paysAtTheDoor(trip)) {
    const service_attempts = dues.map(due => ({ attempt_id: due.id, revision: due.revision, state: due.state, data: { amount: due.amount, currency, kind: kindOf(due), instruction: trip.instruction } }));
    return { blockers: [], service_attempts };
  }
  const { goods, fees } = trip.runners!;
  const amountFor = (wanted: Due['kind']) => sum('0', ...dues.flatMap(({ kind, amount }) => (kind === wanted ? [amount] : [])));
  return {
    blockers: [],
    cash_workspace: {
      currency,
      actual_goods_reimbursement: sum(amountFor('GOODS'), minus(goods)),
      karvo_goods_reimbursement: goods,
      karvo_service_fee_reimbursement: fees,
      delivery_service: delivery,
      stair_fee: stairs,
      extra_work: sum(amountFor('SERVICE'), ...[delivery, stairs, fees].map(minus)),
      total_cash_due: sum(...dues.map(({ amount }) => amount)),
      remaining_receipt_due: sum(...dues.flatMap(due => (isConfirmed(due) ? [] : [due.amount]))),
      cards: dues.map(due => ({
        attempt_id: due.id,
        revision: due.revision,
        kind: kindOf(due),
        amount: due.amount,
        state: cashStates[due.state]!,
        repeat_payment_allowed: due.state === 'AWAITING_TRANSFER',
      })),
    },
  };
}

/** A delivery as buyer and courier see it. */
export function shownTrip(trip: Trip): AssignmentDelivery {
  const { order, assignment, generation, revision, left, ended, given } = trip;
  const place = placeOf(trip);
  const bound = {
    order_revision: order.current_revision,
    assignment_generation: generation,
    binding_sha256: digest(assignment, generation, order.current_revision),
    revision,
    route_generation: 1,
    server_now: new Date().toISOString(),
  };
  if (!left) return bound;
  return {
    ...bound,
    ...roadOf(order),
    mission_id: demoId(`mission ${assignment}`),
    state: ended ? 'DELIVERED' : 'IN_PROGRESS',
    physical_delivery_state: place,
    protocol_revision: order.data.qel_protocol_revision ?? 1,
    exception_state: 'STANDARD',
    recipient_confirmation_id: trip.confirmed,
    per_package_handoffs: given.map(package_id => ({ package_id })),
    financial: financialOf(trip),
    terminal_work_review: { blockers: [] },
    physical_blockers: [],
    access_change: shownAccess(trip),
  };
}
