/*
 * Derives the next requests of a seller or an employee from the present state of the world, and
 * keeps nothing between calls. For each portion there is at most one: stopping comes before
 * preparing, and preparing before giving out. Once a request has taken effect, the next call finds
 * a later state and so a later step. Undefined means that there is nothing to do at the moment, or
 * that somebody else has to act first.
 */
import { reason } from '../../src/runtime/bindings';
import { people } from '../accounts';
import { ownerOf } from '../market/businesses';
import { members } from '../market/members';
import { type Collection, collections, payments } from '../orders/collection';
import { waitsFor } from '../orders/fulfillment';
import { asOrdered, type Portion } from '../orders/order';
import { isOver, portions } from '../orders/portions';
import { type Asked, stateOf, workDesk } from '../orders/workOffers';
import type { Body, Deed } from '../router';
import type { World } from '../world';
import { isOpen } from './codes';
import { viewOf } from './counter';
import { stopping } from './goods';
import { meetingOf } from './meeting';

type The = World['the'];

function stepOf(portion: Portion): readonly [action?: string, facts?: Body] {
  if (portion.status === 'AGREED_PENDING_FULFILLMENT') return ['accept', { can_fulfill: true }];
  // Past preparation there is no step: the empty tuple leaves action undefined, and packing then
  // gives nothing.
  if (!['ACCEPTED', 'PREPARING'].includes(portion.status)) return [];
  const isPacked = portion.lines.every(({ id }) => portion.prepared.lines[id]);
  return isPacked ? ['ready'] : ['preparation', { lines: asOrdered(portion) }];
}

const accepting = (asked: Asked | undefined): Deed | undefined =>
  asked && stateOf(asked) === 'OFFERED' ? [`/work-offers/${asked.id}/accept`, { generation: asked.generation }] : undefined;

/** The owner of a shop asks an employee to prepare what is ordered there. */
function handingOn(the: The, portion: Portion): Deed | undefined {
  const { business_id, id, status } = portion;
  const asked = the(workDesk).of(portion, 'MERCHANT_FULFILLMENT_STAFF');
  // A request that is neither open nor accepted any more leaves the order free for somebody to be
  // asked again.
  const isNobodys = status === 'ACCEPTED' && !(asked && ['OFFERED', 'ACCEPTED'].includes(stateOf(asked)));
  const employee = the(members).find(member => member.business_id === business_id && member.role === 'MEMBER');
  if (!isNobodys || !employee) return undefined;
  // The generation expected is 0 when nobody was asked yet, and 2 when the request found above has
  // generation 2.
  return [`/businesses/${business_id}/portions/${id}/merchant-staff-offers`, { membership_id: employee.id, expected_generation: asked?.generation ?? 0, reason }];
}

/** From the question whether they take it on until everything is packed. */
function preparing(the: The, portion: Portion): Deed | undefined {
  const offer = the(workDesk).of(portion, 'SELLER');
  // An open question is answered first. After that, a portion with an offer from outside a market
  // goes to an employee and never falls through to packing here; one without an offer, or from a
  // market, is packed by the seller.
  return accepting(offer) ?? (offer && offer.venue_kind !== 'MARKET' ? handingOn(the, portion) : packing(the, portion));
}

function packing(the: The, portion: Portion): Deed | undefined {
  const { business_id, id, order, prepared } = portion;
  const [action, facts] = stepOf(portion);
  // Accepting isn't held up by what the order waits for; packing and readiness are.
  const waits = action !== 'accept' && waitsFor({ the }, order) !== undefined;
  const bound = { reason, order_revision: order.goods_revision, expected_revision: prepared.revision };
  return action && !waits ? [`/businesses/${business_id}/portions/${id}/fulfillment/${action}`, { ...bound, ...facts }] : undefined;
}

/** With whoever has come for it: to know them, to read their code, to have the money, to give the packages away. */
function givingOut(the: The, collection: Collection, seller: string): Deed | undefined {
  const { id, portion, generation } = collection;
  const { terms, business_id, packages } = portion;
  const meeting = meetingOf(the, collection);
  const { binding_key, release_revision, money } = viewOf({ the }, collection, ['seller', 'cashier']);
  const path = `/protocol/seller-pickups/${portion.id}/${terms.collector}/${id}`;
  const say = (action: string, facts: Body = {}): Deed => [path, { business_id, action, binding_key, release_revision, reason, ...facts }];
  // From here on each return gives the first step that is still missing, so the order of these
  // checks is the order of the handover.
  if (!meeting.releasing) return say('CLAIM');
  if (meeting.releasing !== seller) return undefined;
  if (!meeting.seenBy.has(seller)) return say('VISUAL_ATTEST', { person_seen: true });
  const { pickup, receipt } = meeting;
  // Without an open pickup code there is nothing to verify, and the seller waits.
  if (!meeting.authorized) return isOpen(pickup) ? say('VERIFY', { code: pickup.digits, challenge_id: pickup.id }) : undefined;

  const about = { business_id, portion_id: portion.id, assignment_generation: generation };
  // A payment reported as sent is confirmed before the receipt code is looked at, with the amount
  // that the attempt itself names.
  const sent = payments(collection).attempts.find(({ attempt }) => attempt.state === 'PAYER_REPORTED_SENT')?.attempt;
  if (sent) {
    const { attempt_id, revision: expected_revision, data } = sent;
    return [`/assignments/${id}/participant-payments/confirm`, { ...about, attempt_id, expected_revision, plan_id: data.plan_id, received_amount: data.amount }];
  }
  if (!money?.ready) {
    // An open receipt code is fetched once to be shown; after that the seller waits and makes no
    // second claim.
    if (isOpen(receipt)) return receipt.shown ? undefined : [`${path}/show`, { business_id, purpose: receipt.purpose }, 'GET'];
    return money?.attempt_id ? say('MONEY_CLAIM', { amount: money.amount, currency: money.currency }) : undefined;
  }
  // KARVO gets one parcel per request, the first that is left, while otherwise all that are left
  // go at once. Three parcels make three requests against one.
  const left = packages.filter(({ handed_over }) => !handed_over);
  const [parcel] = left;
  if (!parcel) return undefined;
  return terms.collector === 'KARVO'
    ? [`/karvo/tasks/${id}/sourcing/hand-over`, { ...about, package_id: parcel.id, expected_revision: parcel.revision }]
    : [`/assignments/${id}/pickup/hand-over`, { ...about, package_revisions: Object.fromEntries(left.map(each => [each.id, each.revision])) }];
}

/** What a seller does next for buyers who are there themselves; whatever else is ordered waits for whoever plays the seller. */
export const selling = (seller: string) => (the: The): readonly Deed[] => {
  const isThere = ({ order }: Portion) => the(people).isUsed(order.buyer_id, 'buyer');
  const isTheirs = ({ business_id }: Portion) => ownerOf({ the }, business_id) === seller;
  return the(portions)
    .filter(portion => !isOver(portion) && isTheirs(portion) && isThere(portion))
    .flatMap(portion => {
      const collection = portion.status === 'READY' ? the(collections).of(portion) : undefined;
      const next = stopping(the, portion, reason) ?? preparing(the, portion) ?? (collection && givingOut(the, collection, seller));
      return next ? [next] : [];
    });
};

/** What an employee does next for the orders that they were asked to prepare. */
export const assisting = (employee: string) => (the: The): readonly Deed[] =>
  the(workDesk)
    .to(employee)
    .flatMap((asked): readonly Deed[] => {
      // An employee packs only after accepting, and never hands the work on or gives anything out.
      const next = accepting(asked) ?? (stateOf(asked) === 'ACCEPTED' ? packing(the, asked.portion) : undefined);
      return next ? [next] : [];
    });
