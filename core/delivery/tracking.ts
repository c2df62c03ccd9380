import type { OrderCommerceMap } from '../../src/runtime/records/delivery';
import type { VenueGroup } from '../../src/runtime/records/orders';
import { languageOf } from '../language';
import { driveBetween } from '../maps/roads';
import type { Reader } from '../market/businesses';
import { marketAt } from '../market/places';
import type { Order } from '../orders/order';
import { isOut, portionsAt, taskOf } from '../runners/tasks';
import { isSought, linesIn } from '../runners/terms';
import { type Trip, tripOf, wayOf } from './trips';

/** Seconds that a courier waits at the door before that may cost something. */
const freeWait = 600;

/** How far the portions of one place are together, the one that is farthest behind first. */
const states: readonly (readonly [status: string, state: string])[] = [
  ['AGREED_PENDING_FULFILLMENT', 'AWAITING_STORE_ACCEPTANCE'],
  ['ACCEPTED', 'STORE_ACCEPTED'],
  ['PREPARING', 'PREPARING'],
  ['READY', 'READY'],
  ['HANDED_OVER', 'COLLECTED'],
];

/** What a runner does, until a courier has it from them. */
const runnersStates: Readonly<Record<string, string>> = { ACCEPTED: 'KARVO_SOURCING', CONSOLIDATED_READY: 'READY' };

/** How far the goods of one place are. Those that have to be found count as well. */
function stateOf(reach: Reader, order: Order, group: VenueGroup): string {
  const open = portionsAt(reach, { order, group });
  const isReady = open.every(({ status }) => status === 'HANDED_OVER');
  if (isReady && isOut(reach, order, group)) return runnersStates[taskOf(reach, group)?.state ?? ''] ?? 'AWAITING_REQUIRED_ACTION';
  if (!open.length && linesIn(order, group).some(isSought)) return tripOf(reach, order)?.ended ? 'COMPLETED' : 'COLLECTED';
  if (!open.length) return 'STORE_DECLINED';
  return states.find(([status]) => open.some(part => part.status === status))?.[1] ?? 'COMPLETED';
}

function waitOf({ arrived, ended }: Trip): OrderCommerceMap['recipient_wait'] {
  if (ended) return { state: 'COMPLETED' };
  if (!arrived) return null;
  const remaining_seconds = Math.max(0, freeWait - Math.floor((Date.now() - arrived) / 1000));
  return { state: remaining_seconds ? 'FREE_WAIT' : 'FREE_WAIT_EXPIRED', remaining_seconds };
}

/** Where a courier is between the last market and the door, and what is left of the way. */
function onTheWay({ order, left, arrived, ended }: Trip): Partial<OrderCommerceMap> {
  if (!left || ended) return { tracking_active: false };
  const [from, to] = wayOf(order);
  const drive = driveBetween(from, to, arrived ? Infinity : (Date.now() - left) / 1000);
  return {
    tracking_active: true,
    courier_position: drive && { status: 'CURRENT', valid_for_seconds: 30, position: drive.position },
    eta: drive && !arrived ? { status: 'CURRENT_REMAINING_ROAD_ESTIMATE', road_minutes: drive.road_minutes } : null,
    current_route: drive && !arrived ? { source: 'server', polyline: drive.polyline } : null,
  };
}

/** What a buyer follows on the map. */
export function trackingOf(reach: Reader, order: Order): OrderCommerceMap {
  const trip = tripOf(reach, order);
  const { delivery, venue_groups, service_agreement } = order.data;
  const groups = venue_groups!.map(group => {
    const { id: group_id, venue_id, venue } = group;
    const facts = marketAt(venue_id)?.venue_facts;
    return { group_id, venue_id, name: venue?.name, names: venue?.names, state: stateOf(reach, order, group), venue_kind: facts?.kind, position: facts?.physical_location };
  });
  const [, door] = service_agreement ? wayOf(order) : [];
  const next = groups.find(({ state }) => !['COLLECTED', 'COMPLETED', 'STORE_DECLINED'].includes(state));
  return {
    order_id: order.id,
    order_revision: order.current_revision,
    ...(trip && onTheWay(trip)),
    recipient_wait: trip && waitOf(trip),
    groups,
    destination: { address: delivery?.address, ...(door && { lon: door[0], lat: door[1] }) },
    next_stop: trip && !trip.ended ? { label: next ? (next.names?.[languageOf(reach)] ?? next.name) : delivery?.address } : null,
    collected_venue_count: groups.filter(({ state }) => ['COLLECTED', 'COMPLETED'].includes(state)).length,
  };
}
