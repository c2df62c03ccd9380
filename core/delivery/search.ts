/*
 * Lets a buyer start the search for a courier and keep a short list of couriers to ask first. A
 * search is stored on the order as courier_search, while trust is kept in one shared list of
 * relations between buyers and couriers. The two meet when a search names a courier: they must be
 * actively trusted and able to take the order on. Requests carry the revisions and tokens the
 * buyer last saw, which are checked against the current ones before anything is changed.
 */
import { randomUUID } from 'node:crypto';
import type { TrustedCouriers } from '../../src/runtime/records/delivery';
import { people } from '../accounts';
import { demoPeople } from '../demo';
import { current, type Operation, post, read } from '../operation';
import { shownOrder } from '../orders/buyers';
import { type Order, searchState } from '../orders/order';
import { orderIn, orders } from '../orders/portions';
import { type Asker, own } from '../own';
import { takesOn } from '../person/work';
import { type Body, refuse } from '../router';
import { toldAll } from './payments';
import { isArranged } from './plans';
import { cashFor, tripOf } from './trips';

/** How long a courier is asked before all others. */
const alone = 120_000;
/**
 * Only active relations count towards this. With three of them a further ADD is refused until one
 * is ended.
 */
const mostTrusted = 3;

/** Somebody whom a buyer asks first. A relation that has ended keeps its revision. */
type Trust = { readonly id: string; readonly buyer: string; readonly courier: string; revision: number; isActive: boolean };

/**
 * The list starts with one active relation between the demo buyer and the demo courier.
 */
const trusts = (): Trust[] => [{ id: randomUUID(), buyer: demoPeople.buyer.id, courier: demoPeople.courier.id, revision: 1, isActive: true }];

const trustedBy = ({ the, actor }: Asker) => the(trusts).filter(({ buyer, isActive }) => buyer === actor.id && isActive);

/** Whoever has brought this buyer an order may be trusted. */
const hasBrought = (request: Operation, courier: string): boolean =>
  own(request, orders).some(order => {
    // Only a trip that has ended counts, so a courier who is still on the way doesn't qualify yet.
    const trip = tripOf(request, order);
    return trip?.ended !== undefined && trip.courier === courier;
  });

/** Whether a courier can be asked for an order alone. */
const isReady = (request: Operation, order: Order, courier: string): boolean => takesOn(request, 'courier', courier, cashFor(request, order));

function trustedFor(request: Operation, order: Order): TrustedCouriers {
  const { the, actor } = request;
  const courier = tripOf(request, order)?.courier;
  // Ended relations are searched too, unlike in trustedBy: the feedback needs their revision, so
  // that trusting the same courier again continues from it. Without any relation the expected
  // revision is 0.
  const known = the(trusts).find(trust => trust.buyer === actor.id && trust.courier === courier);
  return {
    context_generation: order.context_generation,
    available: true,
    relations: trustedBy(request).map(({ id, courier: driver_id, revision }) => ({
      relation_id: id,
      driver_id,
      public_name: the(people).byId(driver_id)?.full_name,
      can_select: isReady(request, order, driver_id),
      revision,
    })),
    feedback: courier
      ? { qualified: hasBrought(request, courier), active: known?.isActive ?? false, driver_id: courier, expected_revision: known?.revision ?? 0 }
      : null,
  };
}

/** Trusts a courier, or no longer. */
function change(request: Operation<'{courier}'>): Body {
  const { the, at, actor, body } = request;
  const order = orderIn(request, body['order_id']);
  const known = the(trusts).find(trust => trust.buyer === actor.id && trust.courier === at.courier);
  // Any operation other than ADD ends the relation.
  const isAdded = body['operation'] === 'ADD';
  current(body['context_generation'], order.context_generation);
  // A first ADD expects 0 and stores revision 1; ending it expects 1 and stores 2; adding it again
  // expects 2 and stores 3.
  current(body['expected_revision'], known?.revision ?? 0);
  if (isAdded && !hasBrought(request, at.courier)) refuse(409, 'COURIER_TRUST_NOT_QUALIFIED');
  if (isAdded && trustedBy(request).length >= mostTrusted) refuse(409, 'COURIER_TRUST_LIMIT');
  if (!isAdded && !known?.isActive) refuse(404, 'courier_unknown');
  // The relation is changed in place rather than removed or added twice, which keeps one entry for
  // each pair and lets its revision only grow.
  if (known) Object.assign(known, { isActive: isAdded, revision: known.revision + 1 });
  else the(trusts).push({ id: randomUUID(), buyer: actor.id, courier: at.courier, revision: 1, isActive: true });
  return trustedFor(request, order);
}

/** A buyer asks for a courier, perhaps for one whom they trust. */
export const searching = [
  post('/orders/{order}/courier-offers', request => {
    const { at, body } = request;
    const order = orderIn(request, at.order);
    const { courier_search: last } = order;
    current(body['context_generation'], order.context_generation);
    current(body['order_revision'], order.current_revision);
    // A missing id counts as null, which matches an order that has had no search. Otherwise the
    // buyer has to name the search they are replacing.
    current(body['expected_search_id'] ?? null, last?.request_token ?? null);
    if (tripOf(request, order)) refuse(409, 'COURIER_SEARCH_CHANGED');
    if (!isArranged(order)) refuse(409, 'COURIER_SEARCH_NOT_DUE');
    const chosen = body['trusted_driver_id'];
    // Being trusted and being able are told apart: a courier off the buyer's list is unknown
    // (404), while one who is on it but can't take this order now gives a conflict (409).
    if (chosen && !trustedBy(request).some(({ courier }) => courier === chosen)) refuse(404, 'courier_unknown');
    if (chosen && !isReady(request, order, String(chosen))) refuse(409, 'COURIER_SEARCH_CHANGED');
    // Whoever is being asked alone has their time.
    if (last && searchState(last) !== 'PERSONAL_WAIT_ENDED' && !chosen) refuse(409, 'COURIER_SEARCH_OPEN');
    // Built even when nobody was chosen, but used only if somebody was. The time alone is 120,000
    // ms, so two minutes from now, and others may follow only if the fallback is exactly true.
    const personal = { selected_courier_id: String(chosen), alone_until: Date.now() + alone, or_anybody: body['allow_general_fallback'] === true };
    // A new token for each search makes the id of the last one outdated. A general search holds
    // the token alone.
    order.courier_search = { request_token: randomUUID(), ...(chosen ? personal : {}) };
    toldAll(request, order);
    return shownOrder(request, order);
  }),

  read('/courier/trusted', request => trustedFor(request, orderIn(request, request.query['order_id']))),
  post('/courier/trusted/{courier}', change),
];
