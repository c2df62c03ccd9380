/*
 * Works out whom a person carrying goods has to meet right now, from three sources: portions
 * waiting at sellers' counters, runners' tasks whose goods are consolidated, and trips that have
 * reached the buyer's door. Nothing is stored here: a read derives the rows again from portions,
 * tasks and trips, so a meeting drops out once their state moves on. A row gives the reader's own
 * role, the counterpart's role and the work_id under which the handover runs.
 */
import type { Meeting } from '../../src/runtime/records/handoff';
import { isPickup } from '../../src/runtime/records/orders';
import { placeOf, tripOf } from '../delivery/trips';
import { languageOf } from '../language';
import { pointAt } from '../market/businesses';
import { type Operation, read } from '../operation';
import { type Collection, collections } from '../orders/collection';
import { orders } from '../orders/portions';
import { tasksNow } from '../runners/tasks';
import type { World } from '../world';

/** The sellers whose goods are ready for somebody, or already given to them. */
function atCounters(reader: Parameters<typeof pointAt>[0], actor: string): readonly Meeting[] {
  const { the } = reader;
  // Portions that the buyer fetches are skipped, so the map below can turn whatever is not KARVO
  // into COURIER.
  const isWaiting = ({ collector, portion: { status, terms, order } }: Collection) =>
    collector === actor && status === 'READY' && terms.collector !== 'BUYER' && !order.cancelled;
  return the(collections)
    .all()
    .filter(isWaiting)
    .map(({ id, portion }) => ({
      role: portion.terms.collector === 'KARVO' ? 'KARVO' : 'COURIER',
      counterpart: 'SELLER',
      order_id: portion.order.id,
      context_generation: portion.order.context_generation,
      work_id: id,
      portion_id: portion.id,
      place: pointAt(reader, portion.trading_point_id)?.label,
    }));
}

/** Those whom a runner brings what they have collected, and who come for it. */
function withRunners(request: Operation): readonly Meeting[] {
  const { the, actor: { id: actor } } = request;
  return tasksNow({ the })
    .filter(({ state }) => state === 'CONSOLIDATED_READY')
    .flatMap(({ id: task_id, order, group, driver }): readonly Meeting[] => {
      const { id: order_id, context_generation } = order;
      const about = { order_id, context_generation, task_id, place: group.venue?.display_names?.[languageOf(request)] ?? group.venue?.name };
      // A pickup order has no courier between runner and buyer, so the task itself serves as
      // work_id and nobody but the driver gets a row.
      if (isPickup(order)) return driver === actor ? [{ ...about, role: 'KARVO', counterpart: 'BUYER', work_id: task_id }] : [];
      const trip = tripOf({ the }, order);
      if (!trip || ![driver, trip.courier].includes(actor)) return [];
      // One task gives mirrored rows: the driver reads COURIER as counterpart, the courier reads
      // KARVO, and both get the trip's assignment as work_id.
      const them = driver === actor ? ({ role: 'KARVO', counterpart: 'COURIER' } as const) : ({ role: 'COURIER', counterpart: 'KARVO' } as const);
      return [{ ...about, ...them, work_id: trip.assignment }];
    });
}

/** The buyers at whose door a courier is. */
const atDoors = (the: World['the'], actor: string): readonly Meeting[] =>
  the(orders).flatMap((order): readonly Meeting[] => {
    const trip = tripOf({ the }, order);
    // An order without a trip fails the first comparison, because undefined equals no actor id.
    if (trip?.courier !== actor || !['AT_DELIVERY_LOCATION', 'HANDOFF_PENDING'].includes(placeOf(trip) ?? '')) return [];
    return [{ role: 'COURIER', counterpart: 'BUYER', order_id: order.id, context_generation: order.context_generation, work_id: trip.assignment, place: order.data.delivery?.address }];
  });

/** Everybody whom somebody who carries goods has to meet now. */
export const meetingsNow = read('/protocol/meetings', request => {
  const { the, actor } = request;
  return { items: [...atCounters(request, actor.id), ...withRunners(request), ...atDoors(the, actor.id)] };
});
