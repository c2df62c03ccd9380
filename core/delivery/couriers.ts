import { as, maybe, record, text } from '../../src/base/schema';
import type { CourierWork } from '../../src/runtime/records/delivery';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { ask, current, type Operation, page, post, read } from '../operation';
import { collections } from '../orders/collection';
import { errandOf, placesIn } from '../orders/errand';
import type { Order } from '../orders/order';
import { approvedAs } from '../person/facts';
import { settingsOf, takesOn } from '../person/work';
import { linesLeft, partsLeft } from '../refusals/cases';
import { type Deed, refuse } from '../router';
import type { Reach, World } from '../world';
import { cashFor, payOf, placeOf, roadOf, tripOf } from './trips';

/** Milliseconds. */
const timeToAnswer = 120_000;

type Asked = { readonly search?: Order['courier_search']; readonly generation: number; readonly until: number };
const asked = () => new Map<string, Asked>();

/** A courier is asked once in each search. Whoever lets the time pass may still take the order on, for as long as it waits. */
function askedFor({ the, actor }: Operation, { id, courier_search: search }: Order): Asked {
  const about = `${actor.id} ${id}`;
  const last = the(asked).get(about) ?? { generation: 0, until: 0 };
  const isKnown = last.search === search;
  if (isKnown && last.until > Date.now()) return last;
  const next = { search, generation: last.generation + (isKnown ? 0 : 1), until: Date.now() + timeToAnswer };
  the(asked).set(about, next);
  return next;
}

/** Which house it is, only whoever brings it learns. */
const Saved = record({ street_or_area: maybe(text) });

/** An order that waits for somebody who brings it, as one courier is asked to. */
function offerOf(request: Operation, order: Order): WorkOffer {
  const { the, actor } = request;
  const { generation, until } = askedFor(request, order);
  const groups = order.data.venue_groups!;
  const portions = partsLeft(request, order);
  const earnings = payOf(request, order);
  return errandOf(request, {
    id: the(collections).idOf(order),
    family: 'DELIVERY',
    executor_family: 'COURIER',
    generation,
    can_decline: false,
    actor: actor.id,
    until,
    order,
    groups,
    portions,
    lines: linesLeft(request, order),
    detail: {
      executor: 'COURIER',
      ...roadOf(order),
      earnings,
      delivery: earnings,
      purchase_cash_required: cashFor(request, order),
      delivery_area: as(Saved, order.data.delivery?.destination)?.street_or_area,
      stops: portions.length,
      venue_count: groups.length,
    },
  });
}

/** What a courier has taken on, with what they get for it. */
function workOf(request: Operation, order: Order): CourierWork {
  const trip = tripOf(request, order)!;
  // Of what is cancelled or turned down, nobody gets anything.
  const isLeft = linesLeft(request, order).length > 0;
  return {
    id: trip.assignment,
    revision: trip.revision,
    order_id: order.id,
    venue_name: placesIn(request, order.data.venue_groups!),
    state: isLeft ? (placeOf(trip) ?? 'ACCEPTED') : 'CANCELLED',
    physical: { fee: { fee: isLeft ? payOf(request, order) : '0.00', currency: order.data.totals!.currency_code } },
  };
}

const isCourier = (reach: Reach, id: string): boolean => approvedAs(reach, 'COURIER').some(({ user }) => user === id);

/** The orders that a courier is asked to bring: those of which something comes and for which they have the money, while they take any. */
const wanted = (reach: Reach, courier: string, from?: readonly string[]): readonly Order[] =>
  isCourier(reach, courier)
    ? reach.the(collections).open(courier, from).filter(order => linesLeft(reach, order).length > 0 && takesOn(reach, 'courier', courier, cashFor(reach, order)))
    : [];

/** Whoever wants work takes on what they are asked for. */
export const coming = (courier: string, from?: readonly string[]) => (the: World['the']): readonly Deed[] => {
  const { context_generation } = settingsOf({ the }, 'courier', courier);
  return wanted({ the }, courier, from).map((order): Deed => [`/courier/offers/${the(collections).idOf(order)}/accept`, { context_generation }]);
};

/** What couriers are asked to bring, and what they have taken on. */
export const couriers = [
  read('/courier/offers', request => page(wanted(request, request.actor.id).map(order => offerOf(request, order)), request.query)),
  ask('/courier/offers/{offer}/visibility', request => {
    const { the, at, actor, body } = request;
    const isTheirs = wanted(request, actor.id).some(order => the(collections).idOf(order) === at.offer);
    return isTheirs ? { stage: body['stage'] } : refuse(404, 'work_offer_unknown');
  }),
  post('/courier/offers/{offer}/accept', request => {
    const { the, at, actor, body } = request;
    if (!isCourier(request, actor.id)) return refuse(403, 'courier_required');
    current(body['context_generation'], settingsOf(request, 'courier', actor.id).context_generation);
    const { id, generation } = the(collections).take(actor, at.offer);
    return { id, generation, state: 'ACCEPTED' };
  }),
  read('/courier/assignments/history', request =>
    page(request.the(collections).takenBy(request.actor.id).map(order => workOf(request, order)), request.query)),
];
