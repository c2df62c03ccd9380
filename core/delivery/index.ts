/*
 * Declares what can be asked about an order's delivery: agreeing on a payment plan, and the
 * actions by which courier and buyer bring a trip to its end. Plan requests first pass through the
 * checks on the order's current state, then replace the plan kept on the order. Trip actions are
 * looked up in a table of steps, and one shared handler checks actor, revisions and place before
 * it lets the step change the trip. That handler also raises the revision and tells the others, so
 * a step does neither itself. Both kinds answer with a fresh view of what they changed.
 */
import { randomUUID } from 'node:crypto';
import { as, number, record, text } from '../../src/base/schema';
import { isPickup } from '../../src/runtime/records/orders';
import { isRight } from '../handoff/codes';
import { current, type Operation, post, read } from '../operation';
import { shownOrder } from '../orders/buyers';
import { isOver, leaveBehind, move, orderIn, portionsOf } from '../orders/portions';
import type { Order } from '../orders/order';
import { isConsented } from '../recipients/roles';
import { type Body, named, refuse } from '../router';
import { decideAccess, observeAccess } from './access';
import { couriers } from './couriers';
import { observe, paying, toldAll } from './payments';
import { agreedTo, isOutdated, planFor, shownPlan } from './plans';
import { receiving } from './receipt';
import { searching } from './search';
import { trackingOf } from './tracking';
import { askAtTheDoor, hasAll, isByCode, ownTrip, packagesIn, placeOf, shownTrip, type Trip } from './trips';

type AboutOrder = Operation<'{order}'>;

/** The order that a buyer pays, with its delivery as they agreed on it. */
function payable(request: AboutOrder): Order {
  const { body } = request;
  const order = orderIn(request, request.at.order);
  const { service_agreement: agreed } = order.data;
  current(body['context_generation'], order.context_generation);
  current(body['order_revision'], order.current_revision);
  // The fallback is evaluated before the comparison, so an order without an agreement is refused
  // with 409 whatever quote the request names.
  current(body['quote_id'], agreed?.quote_id ?? refuse(409, 'DELIVERY_AGREEMENT_REQUIRED'));
  // Whatever was declined meanwhile costs nothing any more: that has to be seen first.
  const seen = (body['seller_ready_generations'] ?? {}) as Body;
  // Portions still under way are not compared. For one that is over, a missing entry counts as
  // undefined and is compared like any other value.
  for (const portion of portionsOf(request, order.id)) if (isOver(portion)) current(seen[portion.id], portion.current_revision);
  return order;
}

const Route = record({ route_id: text, route_revision: number });

/** How the goods are paid that a courier brings. */
const planning = [
  read('/orders/{order}/payment-plan', request => {
    const order = orderIn(request, request.at.order);
    return isPickup(order) ? refuse(404, 'payment_plan_unknown') : shownPlan(request, order);
  }),
  post('/orders/{order}/payment-plan', request => {
    const order = payable(request);
    const { route_id, route_revision } = as(Route, request.body) ?? refuse(422, 'payment_route_required');
    // Searching among the routes shown for this very order means that an id taken from another
    // order ends in 404.
    const route = shownPlan(request, order).available_routes!.find(({ id }) => id === route_id) ?? refuse(404, 'payment_route_unknown');
    current(route_revision, route.revision, 'PAYMENT_ROUTE_REVISION_STALE');
    // A plan is chosen once: a second request ends here, even with the same route, so an existing
    // consent is not overwritten.
    if (order.payment_plan) refuse(409, 'PAYMENT_PLAN_EXISTS');
    if (route.a_route === 'A2') refuse(409, 'A2_SOURCE_UNAVAILABLE');
    order.payment_plan = planFor(order, route);
    return shownOrder(request, order);
  }),
  post('/orders/{order}/payment-plan/consent', request => {
    const { body } = request;
    const order = payable(request);
    const plan = order.payment_plan ?? refuse(404, 'payment_plan_unknown');
    current(body['plan_id'], plan.id);
    current(body['expected_plan_revision'], plan.current_revision);
    if (isOutdated(order)) refuse(409, 'PAYMENT_ROUTE_REVISION_STALE');
    // Only the boolean true counts as consent; the string "true" or a missing field is refused
    // just like a plan in another state.
    if (plan.state !== 'PENDING_PAYER_CONSENT' || body['consent'] !== true) refuse(409, 'PAYMENT_PLAN_CONSENT_NOT_DUE');
    if (order.data.payer_kind === 'RECIPIENT') refuse(403, 'payer_required');
    order.payment_plan = agreedTo(plan);
    return shownOrder(request, order);
  }),
];

/**
 * One action on a trip: who may do it, at which places, and what it changes. In `from`, null
 * stands for a trip that has not departed. Whatever `act` returns is merged into the answer.
 */
type Step = {
  readonly by: 'buyer' | 'courier';
  readonly from: readonly (string | null)[];
  act(trip: Trip, request: Operation): Body | void;
};

/** Everything is where it was to go: what was sold is delivered. */
function endTrip(trip: Trip, request: Operation): void {
  trip.ended = Date.now();
  trip.given = packagesIn(request, trip.order);
  // Portions already over keep their state; a declined one must not turn into a completed one.
  for (const portion of portionsOf(request, trip.order.id)) if (!isOver(portion)) move(portion, 'COMPLETED');
}

const anywhere = [null, 'EN_ROUTE_TO_RECIPIENT', 'AT_DELIVERY_LOCATION', 'HANDOFF_PENDING', 'DELIVERED'];
/**
 * Gives undefined for an unknown id, which `observe` turns into a 404.
 */
const dueIn = ({ dues }: Trip, { body }: Operation) => dues.find(({ id }) => id === body['attempt_id']);

/** What courier and buyer do until the goods are there. */
const steps: Readonly<Record<string, Step>> = {
  'depart-market': {
    by: 'courier',
    from: [null],
    act(trip, request) {
      if (!hasAll(request, trip.order)) refuse(409, 'PICKUP_INCOMPLETE');
      leaveBehind(portionsOf(request, trip.order.id));
      // Setting this also closes the offer of paying beforehand: with no PREFUND due agreed,
      // `termsOf` then takes '0' as the amount instead of the limit, and consent to it is refused
      // as not due.
      trip.left = Date.now();
      askAtTheDoor(request, trip);
    },
  },
  arrive: { by: 'courier', from: ['EN_ROUTE_TO_RECIPIENT'], act: trip => void (trip.arrived = Date.now()) },
  'observe-access': {
    by: 'courier',
    from: ['AT_DELIVERY_LOCATION'],
    act: (trip, { body }) => observeAccess(trip, body['floor'], body['required_stair_trips']),
  },
  'access-decide': {
    by: 'buyer',
    from: ['AT_DELIVERY_LOCATION'],
    act(trip, { body }) {
      // When the recipient pays, the buyer's own word is not enough; such a decision goes through
      // `access-recipient-decision`, which looks for the recipient's consent.
      if (trip.order.data.payer_kind === 'RECIPIENT') refuse(403, 'payer_required');
      if (body['consent'] !== true) refuse(422, 'body_invalid');
      decideAccess(trip, body['access_proposal_id'], body['access_choice']);
    },
  },
  'access-recipient-decision': {
    by: 'buyer',
    from: ['AT_DELIVERY_LOCATION'],
    act(trip, request) {
      const { access_proposal_id: id, access_choice: choice } = request.body;
      // The consent is bound to proposal and choice together: id `p1` with choice `x` needs
      // `ACCESS:p1:x`, so agreement to one choice does not cover another.
      if (!isConsented(request, trip.order, `ACCESS:${String(id)}:${String(choice)}`)) refuse(409, 'CURRENT_RECIPIENT_PAYER_ACCESS_CONSENT_REQUIRED');
      decideAccess(trip, id, choice);
    },
  },
  sent: {
    by: 'buyer',
    from: anywhere,
    act(trip, request) {
      if (trip.order.data.payer_kind === 'RECIPIENT') refuse(409, 'EXACT_RECIPIENT_PAYER_ACTION_REQUIRED');
      // Moves a due from AWAITING_TRANSFER to PAYER_REPORTED_SENT and its own revision from, say,
      // 3 to 4, apart from the trip's revision. Repeating the report is refused.
      observe(dueIn(trip, request), 'sent', request.body['attempt_revision']);
    },
  },
  received: { by: 'courier', from: anywhere, act: (trip, request) => observe(dueIn(trip, request), 'confirm', request.body['attempt_revision']) },
  'recipient-confirm': {
    by: 'buyer',
    from: ['EN_ROUTE_TO_RECIPIENT', 'AT_DELIVERY_LOCATION', 'HANDOFF_PENDING'],
    act(trip, { body }) {
      // A trip closed by code takes its confirmation from the receipt instead, and one already
      // confirmed keeps its first id.
      if (isByCode(trip) || trip.confirmed || body['consent'] !== true) refuse(409, 'RECIPIENT_CONFIRMATION_NOT_DUE');
      trip.confirmed = randomUUID();
    },
  },
  'hand-over': {
    by: 'courier',
    from: ['HANDOFF_PENDING'],
    act: (trip, request) => (isByCode(trip) ? refuse(409, 'RECEIPT_CODE_REQUIRED') : endTrip(trip, request)),
  },
  'verify-receipt': {
    by: 'courier',
    from: ['HANDOFF_PENDING'],
    act(trip, request) {
      const accepted = isRight(request, trip.receipt);
      if (accepted) {
        // The receipt's id has to be copied before the receipt is deleted in the next step; it
        // then serves as the confirmation.
        trip.confirmed = trip.receipt!.id;
        delete trip.receipt;
        endTrip(trip, request);
      }
      // A wrong code is an answer, not a refusal, so the handler still counts the action: a try at
      // revision 7 leaves the trip at 8, and the next try must name 8.
      return { accepted };
    },
  },
};

/**
 * Maps fields of the request to fields of the shown trip; the names differ only for
 * `expected_revision`, which is held against `revision`.
 */
const bound = { order_revision: 'order_revision', assignment_generation: 'assignment_generation', binding_sha256: 'binding_sha256', expected_revision: 'revision' } as const;

/** The way of an order from the markets to its door, and what is paid on it. */
export const delivery = [
  ...planning,
  ...searching,
  ...couriers,
  ...paying,
  ...receiving,
  read('/orders/{order}/commerce-map', request => trackingOf(request, orderIn(request, request.at.order))),
  read('/assignments/{assignment}/delivery', request => shownTrip(ownTrip(request).trip)),
  post('/assignments/{assignment}/delivery/actions/{action}', request => {
    const { at, body } = request;
    const { trip, by } = ownTrip(request);
    const step = named(steps, at.action) ?? refuse(404, 'delivery_action_unknown');
    if (step.by !== by) refuse(403, 'delivery_action_denied');
    const seen = shownTrip(trip);
    for (const [said, fact] of Object.entries(bound)) current(body[said], seen[fact]);
    // Comes after the comparison of revisions, so a request based on an old view is judged by that
    // first, not by the trip's place.
    if (!step.from.includes(placeOf(trip))) refuse(409, 'delivery_state_changed');
    const done = step.act(trip, request);
    // Reached only when the step did not refuse, so a refused action leaves the revision as the
    // caller knows it.
    trip.revision += 1;
    toldAll(request, trip.order);
    // The trip is shown anew to carry the raised revision, and the step's own result, such as
    // `accepted`, goes on top.
    return { ...shownTrip(trip), ...done };
  }),
];
