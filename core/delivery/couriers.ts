import { nameIn } from '../../src/runtime/answers';
import type { CourierWork } from '../../src/runtime/records/delivery';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { sum } from '../books/money';
import { languageOf } from '../language';
import { pointAt } from '../market/businesses';
import { cities } from '../market/places';
import { ask, type Operation, page, read } from '../operation';
import { collections } from '../orders/collection';
import type { Order } from '../orders/order';
import { isOver, portionsOf } from '../orders/portions';
import { approvedAs } from '../person/facts';
import { takesOn } from '../person/work';
import { agreedWork, linesLeft } from '../refusals/cases';
import { refuse } from '../router';
import { limitOf, placeOf, roadOf, tripOf } from './trips';

/** Milliseconds. */
const timeToAnswer = 120_000;

/** How often a courier was asked for an order, and until when they are now. */
type Asked = { readonly generation: number; readonly deadline: number };
const asked = () => new Map<string, Asked>();

/** Whoever doesn't answer is asked anew for as long as nobody takes it on. */
function askedFor({ the, actor }: Operation, id: string): Asked {
  const about = `${actor.id} ${id}`;
  const last = the(asked).get(about) ?? { generation: 0, deadline: 0 };
  if (last.deadline > Date.now()) return last;
  const next = { generation: last.generation + 1, deadline: Date.now() + timeToAnswer };
  the(asked).set(about, next);
  return next;
}

const venuesOf = ({ data }: Order, language: string): string =>
  data.venue_groups!.map(({ venue }) => nameIn(venue ?? {}, language)).join(' · ');

/** What a courier gets for an order, whatever they pay on the way. */
function payOf({ data }: Order) {
  const { delivery_service_amount: delivery, stair_fee, currency } = data.service_agreement!.quote!.components!;
  return { delivery: delivery!, currency, earnings: sum(delivery!, stair_fee ?? '0') };
}

/** An order that waits for somebody who brings it, as one courier is asked to. */
function offerOf(request: Operation, order: Order): WorkOffer {
  const { the, actor } = request;
  const { lines, venue_groups, delivery: to } = order.data;
  const id = the(collections).idOf(order);
  const { generation, deadline } = askedFor(request, id);
  const language = languageOf(request);
  const venue_name = venuesOf(order, language);
  const stalls = portionsOf(request, order.id).filter(portion => !isOver(portion)).map(({ trading_point_id }) => pointAt(request, trading_point_id));
  return {
    id,
    family: 'DELIVERY',
    executor_family: 'COURIER',
    generation,
    state: 'OFFERED',
    actor_user_id: actor.id,
    is_current_generation: true,
    can_accept: true,
    can_decline: false,
    server_now: new Date().toISOString(),
    deadline: new Date(deadline).toISOString(),
    order_id: order.id,
    venue_name,
    blockers: [],
    executor_detail: {
      executor: 'COURIER',
      ...payOf(order),
      ...roadOf(order),
      financial_consent_ready: true,
      purchase_cash_required: limitOf(request, order),
      venue_name,
      pickup_locations: stalls.map(point => ({ venue_name: point?.market_name, point_label: point?.label })),
      item_names: lines!.map(({ snapshot }) => nameIn(snapshot, language)),
      delivery_area: cities.find(({ id: city }) => city === to?.city_id)?.name,
      line_count: lines!.length,
      stops: stalls.length,
      venue_count: venue_groups!.length,
    },
  };
}

/** What a courier has taken on, with what they get for it. */
function workOf(request: Operation, order: Order): CourierWork {
  const trip = tripOf(request, order)!;
  const { earnings, currency } = payOf(order);
  // Of what is cancelled or turned down, nobody gets anything.
  const isLeft = linesLeft(request, order).length > 0;
  const fee = isLeft ? sum(earnings, agreedWork(request, order)) : '0.00';
  return {
    id: trip.assignment,
    revision: trip.revision,
    order_id: order.id,
    venue_name: venuesOf(order, languageOf(request)),
    state: isLeft ? (placeOf(trip) ?? 'ACCEPTED') : 'CANCELLED',
    physical: { fee: { fee, currency } },
  };
}

/** What somebody is asked to bring who may. */
function offersTo(request: Operation): readonly WorkOffer[] {
  const { id: courier } = request.actor;
  if (!approvedAs(request, 'COURIER').some(({ user }) => user === courier)) return [];
  const wanted = request.the(collections).open(courier).filter(order => takesOn(request, courier, limitOf(request, order)));
  return wanted.map(order => offerOf(request, order));
}

/** What couriers are asked to bring, and what they have taken on. */
export const couriers = [
  read('/courier/offers', request => page(offersTo(request), request.query)),
  ask('/courier/offers/{offer}/visibility', request => {
    const isTheirs = offersTo(request).some(({ id }) => id === request.at.offer);
    return isTheirs ? { stage: request.body['stage'] } : refuse(404, 'work_offer_unknown');
  }),
  read('/courier/assignments/history', request =>
    page(request.the(collections).takenBy(request.actor.id).map(order => workOf(request, order)), request.query)),
];
