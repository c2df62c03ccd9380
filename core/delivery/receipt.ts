/*
 * Hands out the code that proves a delivery reached its recipient, and shows how far that handover
 * is. Each request finds its trip through ownTrip, which admits only the buyer and the courier of
 * the assignment, and then narrows by role: both may read the state, but only the buyer may make
 * or see a code. The code is kept on the trip as its receipt, which the state and the secret are
 * both read from, so it has to be made before it can be shown.
 */
import type { FinalReceipt } from '../../src/runtime/records/handoff';
import { people } from '../accounts';
import { challengeOf, isOpen, secretOf, shownCodes } from '../handoff/codes';
import { current, type Operation, post, read } from '../operation';
import { refuse } from '../router';
import { toldAll } from './payments';
import { isByCode, ownTrip, packagesIn, placeOf, type Trip } from './trips';

/**
 * placeOf gives null until the courier has left the last market, which is shown as ASSIGNED.
 */
const shown = (request: Operation, trip: Trip): FinalReceipt => ({
  assignment_id: trip.assignment,
  state: placeOf(trip) ?? 'ASSIGNED',
  confirmation_id: trip.confirmed,
  challenge: challengeOf(trip.receipt),
  recipient_kind: trip.order.data.recipient_details ? 'THIRD_PARTY' : 'SELF',
  server_as_of: new Date().toISOString(),
  courier: { display_name: request.the(people).byId(trip.courier)?.full_name },
  packages: packagesIn(request, trip.order).map(package_id => ({ package_id })),
});

const path = '/protocol/assignments/{assignment}/final' as const;

/** Goods are received at the door by a code that only their recipient has. */
export const receiving = [
  read(path, request => shown(request, ownTrip(request).trip)),

  read(`${path}/show`, request => {
    const { trip, by } = ownTrip(request);
    const { receipt, order } = trip;
    if (by !== 'buyer') refuse(403, 'recipient_required');
    // A buyer sees the secret only when they receive the goods themselves and the code is still
    // open. With another recipient the code goes to that person, so the buyer gets a 409 here.
    return !order.data.recipient_details && isOpen(receipt) ? { showing_party_secret: secretOf(receipt) } : refuse(409, 'PURPOSE_CODE_REQUIRED');
  }),

  post(path, request => {
    const { the, body, actor } = request;
    const { trip, by } = ownTrip(request);
    const { order } = trip;
    const { recipient_details: other } = order.data;
    if (by !== 'buyer') refuse(403, 'recipient_required');
    current(body['context_generation'], order.context_generation);
    // HANDOFF_PENDING implies that the courier has arrived, that each due is confirmed and that no
    // question about stairs is pending. An unpaid due therefore holds back the code.
    if (placeOf(trip) !== 'HANDOFF_PENDING' || !isByCode(trip)) refuse(409, 'CURRENT_FINAL_RECEIPT_REQUIRED');
    // Asking again puts a new code in place of the last one on the trip.
    trip.receipt = the(shownCodes).make('FINAL_DELIVERY_RECEIPT');
    if (other) the(shownCodes).send(String(other.name), String(other.phone), trip.receipt);
    else the(shownCodes).show(actor.full_name, order.id, trip.receipt);
    toldAll(request, order);
    return shown(request, trip);
  }),
];
