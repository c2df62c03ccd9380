import { planBinding, quoteDestination, reason } from '../../src/runtime/bindings';
import { isPickup } from '../../src/runtime/records/orders';
import { isOpen } from '../handoff/codes';
import { doorOf } from '../person/homes';
import { shownOrder } from '../orders/buyers';
import { collections } from '../orders/collection';
import type { Order } from '../orders/order';
import { isOver, orders, portions } from '../orders/portions';
import { quotesOf } from '../quotes';
import type { Body, Deed } from '../router';
import { isSought } from '../runners/terms';
import type { World } from '../world';
import { isOutdated, usualRoute } from './plans';
import { type Due, hasAll, isByCode, placeOf, shownTrip, type Trip, tripOf } from './trips';

type The = World['the'];

/** The orders that somebody has open, each once. */
function open(the: The, isTheirs: (order: Order) => boolean): readonly Order[] {
  const ready = the(portions).filter(portion => !isOver(portion) && portion.status !== 'COMPLETED').map(({ order }) => order);
  const sought = the(orders).filter(order => !order.cancelled && order.data.lines!.some(isSought) && !tripOf({ the }, order)?.ended);
  return [...new Set([...ready, ...sought])].filter(order => !isPickup(order) && isTheirs(order));
}

/** What a buyer does next until a courier is looked for: they agree on a price, and on how they pay. */
export const arranging = (buyer: string) => (the: The): readonly Deed[] =>
  open(the, order => order.buyer_id === buyer && !order.courier_search && order.data.payer_kind !== 'RECIPIENT' && !isOutdated(order)).map((order): Deed => {
    const { id, context_generation, current_revision, payment_plan: plan, data } = order;
    const path = `/orders/${id}`;
    const bound = { reason, context_generation };
    if (!data.service_agreement) {
      const [quote] = quotesOf({ the }, order);
      const facts = { ...bound, expected_order_revision: current_revision };
      if (quote && quote.validity_status !== 'SUPERSEDED') return [`${path}/service-quotes/accept`, { ...facts, quote_id: quote.id, quote_revision: 1, service_generation: quote.generation, consent: true }];
      const { country_code, city_id, ...door } = doorOf(data.delivery!);
      return [`${path}/service-quotes`, { ...facts, expected_service_generation: quote?.generation ?? 0, destination: quoteDestination(door, country_code, city_id) }];
    }
    const route = usualRoute({ the }, order);
    const paid = { ...planBinding(shownOrder({ the }, order), route), route_id: route.id, route_revision: route.revision };
    if (!plan) return [`${path}/payment-plan`, paid];
    if (plan.state === 'PENDING_PAYER_CONSENT')
      return [`${path}/payment-plan/consent`, { ...paid, plan_id: plan.id, expected_plan_revision: plan.current_revision, consent: true }];
    return [`${path}/courier-offers`, { ...bound, order_revision: current_revision, expected_search_id: null }];
  });

/** What a request about a trip is bound to, and nothing that changes with time alone: whatever is still to do stays the same. */
const bindingOf = (trip: Trip) => {
  const { revision: expected_revision, order_revision, assignment_generation, binding_sha256, mission_id, route_generation } = shownTrip(trip);
  const { context_generation } = trip.order;
  return { reason, context_generation, order_revision, assignment_generation, binding_sha256, mission_id, expected_revision, route_generation };
};

const deed = (trip: Trip, action: string, facts: Body = {}): Deed => [`/assignments/${trip.assignment}/delivery/actions/${action}`, { ...bindingOf(trip), ...facts }];

const about = ({ id: attempt_id, revision: attempt_revision }: Due): Body => ({ attempt_id, attempt_revision });

const carried = (the: The, isTheirs: (order: Order) => boolean): readonly Trip[] => open(the, isTheirs).flatMap(order => tripOf({ the }, order) ?? []);

/** What a buyer gives a courier, or says that they did. */
export const payingCourier = (buyer: string) => (the: The): readonly Deed[] =>
  carried(the, ({ buyer_id }) => buyer_id === buyer).flatMap(trip =>
    trip.dues.filter(({ state }) => state === 'AWAITING_TRANSFER').map(due => deed(trip, 'sent', about(due))),
  );

/** Whoever has their goods before them asks for the code that says so. */
export const receivingAt = (buyer: string) => (the: The): readonly Deed[] =>
  carried(the, ({ buyer_id }) => buyer_id === buyer)
    .filter(trip => isByCode(trip) && placeOf(trip) === 'HANDOFF_PENDING' && !isOpen(trip.receipt))
    .map(({ assignment, order: { context_generation } }): Deed => [`/protocol/assignments/${assignment}/final`, { context_generation, reason: 'RECIPIENT_REQUESTS_CODE_AT_ACTUAL_RECEIPT' }]);

/** What a courier does next, from the last market to the door. */
export const bringing = (courier: string) => (the: The): readonly Deed[] =>
  the(collections)
    .takenBy(courier)
    .flatMap(order => {
      // Money may also be on its way for what doesn't come any more.
      const trip = tripOf({ the }, order)!;
      const paid = trip.dues.find(({ state }) => state === 'PAYER_REPORTED_SENT');
      if (paid) return [deed(trip, 'received', about(paid))];
      if (!trip.left) return hasAll({ the }, trip.order) ? [deed(trip, 'depart-market')] : [];
      const { receipt } = trip;
      if (placeOf(trip) !== 'HANDOFF_PENDING') return [];
      if (!isByCode(trip)) return [deed(trip, 'hand-over')];
      return isOpen(receipt) ? [deed(trip, 'verify-receipt', { code: receipt.digits, challenge_id: receipt.id })] : [];
    });

/** Finds the lift broken on which a price was reckoned. */
export const climbing = (courier: string) => (the: The): readonly Deed[] =>
  carried(the, () => true).flatMap(trip => {
    const { floor, required_stair_trips = 1, suitable_working_elevator: hasLift } = trip.order.data.service_agreement!.quote!.truth!.destination as {
      readonly floor: number;
      readonly required_stair_trips?: number;
      readonly suitable_working_elevator?: boolean;
    };
    if (trip.courier !== courier || trip.access || !hasLift || placeOf(trip) !== 'AT_DELIVERY_LOCATION') return [];
    return [deed(trip, 'observe-access', { floor, required_stair_trips: Math.max(1, required_stair_trips) })];
  });

/** Comes to the door of whoever waits there. */
export const arriving = (courier: string) => (the: The): readonly Deed[] =>
  carried(the, () => true).flatMap(trip => (trip.courier === courier && placeOf(trip) === 'EN_ROUTE_TO_RECIPIENT' ? [deed(trip, 'arrive')] : []));
