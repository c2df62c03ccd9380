/*
 * Lets buyers see and decide cases of goods that were turned down, and lets courier and buyer
 * settle the extra work for replacements. A request that changes something is first compared with
 * the present revisions, then handed to decide or goOn; after that toldAll runs, and the answer
 * shows the cases anew. doingWithout and weighing build requests for these same routes out of the
 * present state, so their bodies have to keep to what the routes compare.
 */
import type { RefusalResolution } from '../../src/runtime/records/refusals';
import { reason } from '../../src/runtime/bindings';
import { demoPeople } from '../demo';
import { toldAll } from '../delivery/payments';
import { type Trip, tripOf } from '../delivery/trips';
import { photos } from '../market/photos';
import { current, type Operation, post, read } from '../operation';
import type { Order } from '../orders/order';
import { orderIn } from '../orders/portions';
import { type Deed, refuse } from '../router';
import { isMore } from '../stock/amounts';
import type { Reach, World } from '../world';
import { type Case, cases, casesIn, type Work } from './cases';
import { decide } from './decisions';
import { goOn, type Party, shownWork } from './work';

const policy_revision = 1;
/**
 * Sent out with each case and expected back as refusal_generation. The generation of a trip is
 * another number, which is why it is renamed to assignment_generation wherever both are used.
 */
const generation = 1;

function shownCases(reach: Reach, trip: Trip): RefusalResolution {
  const { order, assignment: assignment_id, generation: assignment_generation } = trip;
  // Goes out twice, beside the cases and with the extra work, since answers to either have to send
  // these numbers back.
  const bound = { order_revision: order.current_revision, assignment_id, assignment_generation };
  return {
    order_id: order.id,
    ...bound,
    resolution_cases: casesIn(reach, order).map(known => ({
      case_id: known.id,
      revision: known.revision,
      generation,
      policy_revision,
      state: known.state,
      refusal_reason: known.reason,
      refusal_note: known.portion.refusal_note,
      evidence_ids: known.evidence,
      allowed_options: known.options,
      venue_id: known.line.snapshot.market_id,
      binding: { line_id: known.line.id },
      extra_work: shownWork(known, trip, { case_id: known.id, ...bound }),
    })),
  };
}

/**
 * Without a trip there is nothing to decide here, and the answer is the same as for an unknown
 * case.
 */
const brought = (request: Reach, order: Order): Trip => tripOf(request, order) ?? refuse(404, 'refusal_unknown');
/**
 * Searches this order alone, so the id of a case from another order is unknown here.
 */
const caseIn = (request: Operation<'{case}'>, order: Order): Case =>
  casesIn(request, order).find(({ id }) => id === request.at.case) ?? refuse(404, 'refusal_unknown');

/** Refuses what was decided about an order that has moved on. */
function seen({ body }: Operation, trip: Trip): void {
  // Each decision raises the order's revision: if two cases were read at revision 5 and one is
  // decided, an answer to the other that still says 5 is refused.
  current(body['context_generation'], trip.order.context_generation);
  current(body['order_revision'], trip.order.current_revision);
  current(body['assignment_generation'], trip.generation);
}

/** As whom somebody speaks of extra work: its buyer pays for it, unless somebody else does. */
const partiesOf = ({ courier, order }: Trip, id: string): readonly Party[] =>
  courier === id ? ['courier'] : order.data.payer_kind === 'RECIPIENT' ? ['buyer'] : ['buyer', 'payer'];

const path = '/orders/{order}/refusal-resolution' as const;

/** What sellers have turned down on the way, and what its buyers want instead. */
export const refusals = [
  read(path, request => shownCases(request, brought(request, orderIn(request, request.at.order)))),

  read(`${path}/{case}/evidence/{evidence}`, request => {
    const { the, at } = request;
    // The photo has to belong to this very case before it is looked up among all photos.
    const id = caseIn(request, orderIn(request, request.at.order)).evidence.find(each => each === at.evidence) ?? refuse(404, 'evidence_unknown');
    return { evidence_id: id, content_base64: the(photos).find(id).bytes.toString('base64') };
  }),

  post(`${path}/{case}/{decision}`, request => {
    const { at, body } = request;
    const trip = brought(request, orderIn(request, request.at.order));
    const known = caseIn(request, trip.order);
    // All comparisons come before decide, so a stale request changes nothing.
    seen(request, trip);
    current(body['expected_revision'], known.revision);
    current(body['refusal_generation'], generation);
    current(body['policy_revision'], policy_revision);
    decide(request, known, at.decision);
    toldAll(request, trip.order);
    // The trip holds the order itself, so this already shows the raised revision.
    return shownCases(request, trip);
  }),

  post(`${path}/{case}/extra-work/{action}`, request => {
    const { the, at, body, actor } = request;
    // Both ids have to fit, as this searches the cases of all orders.
    const known = the(cases).find(({ id, portion }) => id === at.case && portion.order.id === at.order);
    const trip = known && tripOf(request, known.portion.order);
    // Anybody but the courier and the buyer gets the same answer as for work that doesn't exist.
    if (!known?.work || !trip || ![trip.courier, trip.order.buyer_id].includes(actor.id)) return refuse(404, 'extra_work_unknown');
    seen(request, trip);
    current(body['expected_revision'], known.work.revision);
    current(body['counter_generation'], known.work.counters);
    // What is owed at the door is settled when the courier leaves the market.
    if (trip.left) return refuse(409, 'extra_work_state_changed');
    goOn(request, known.work, at.action, partiesOf(trip, actor.id));
    toldAll(request, trip.order);
    return shownCases(request, trip);
  }),
];

/**
 * What seen compares, read from the trip at the time of asking, together with a reason.
 */
const boundTo = ({ order, generation: assignment_generation }: Trip) => ({
  reason,
  context_generation: order.context_generation,
  order_revision: order.current_revision,
  assignment_generation,
});

/** A buyer does without what can't come. What a photo shows waits until they have looked at it. */
export const doingWithout = (the: World['the']): readonly Deed[] =>
  the(cases)
    .filter(({ state, evidence }) => state === 'OPEN' && !evidence.length)
    .map(({ id, revision, portion: { order } }) => [
      `/orders/${order.id}/refusal-resolution/${id}/remove`,
      { ...boundTo(tripOf({ the }, order)!), expected_revision: revision, refusal_generation: generation, policy_revision },
    ]);

/** For less than that no courier goes another way. */
const leastFee = '5.00';

/**
 * Work for 2.00 is countered with 5.00, while 5.00 itself and 6.00 are accepted.
 */
const answerTo = ({ amount }: Work): readonly [word: string, facts: object] =>
  isMore(leastFee, amount) ? ['counter', { amount: leastFee }] : ['accept', {}];

/** A courier answers to the extra work that they are asked for. */
export const weighing = (the: World['the']): readonly Deed[] =>
  the(cases).flatMap(({ id, work, portion: { order } }): readonly Deed[] => {
    // Work that is already countered or accepted is passed over, so the courier doesn't answer it
    // again.
    const trip = work?.state === 'PROPOSED' && tripOf({ the }, order);
    if (!trip || trip.left || trip.courier !== demoPeople.courier.id) return [];
    const [word, facts] = answerTo(work);
    // Takes both numbers from the work as it is now, since the route refuses an answer to an
    // earlier amount.
    const body = { ...boundTo(trip), expected_revision: work.revision, counter_generation: work.counters, ...facts };
    return [[`/orders/${order.id}/refusal-resolution/${id}/extra-work/${word}`, body]];
  });
