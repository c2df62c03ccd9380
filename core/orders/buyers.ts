/*
 * Puts together what a buyer reads of their orders: a page of ids and revisions, and one order in
 * full. The full order is computed anew for each request from the stored order, its portions, the
 * runners' tasks and the courier's trip. Packing covers both what sellers prepare and what runners
 * look for. Progress comes from one of two branches, pickup or delivery, and is left out once no
 * line is left.
 */
import { isPickup, type Order as BuyersOrder, type PackingManifest, type VenueGroup } from '../../src/runtime/records/orders';
import { labelsOf, type PreparationEntry } from '../../src/runtime/records/portions';
import type { BasketLine } from '../../src/runtime/records/baskets';
import { people } from '../accounts';
import type { Reader } from '../market/businesses';
import { transfersOf } from '../delivery/transfers';
import { hasAll, placeOf, tripOf } from '../delivery/trips';
import { page, read } from '../operation';
import { own } from '../own';
import { rolesOf } from '../recipients/roles';
import { linesLeft, partsLeft } from '../refusals/cases';
import { collections, outcomeOf } from './collection';
import { lineFor } from './lines';
import { type Order, type Package, type Portion, searchState, termsFor } from './order';
import { orderIn, orders, portionsOf } from './portions';
import { runnersOf } from '../runners/shown';
import { portionsAt, taskOf, tasksNow } from '../runners/tasks';
import { isSought, linesIn } from '../runners/terms';

/** A line with its packages, which are found by their labels. */
const packedLine = ({ id: line_id, snapshot, quantity }: BasketLine, entry: PreparationEntry, packages?: ReadonlyMap<string, Package>) => ({
  line_id,
  product_name: snapshot.name,
  product_names: snapshot.names,
  market_name: snapshot.market_name,
  market_names: snapshot.venue?.names,
  seller_name: snapshot.seller_name,
  agreed_quantity: quantity.requested_quantity,
  prepared_quantity: entry.actual_quantity ?? null,
  unit: snapshot.unit,
  packages: labelsOf(entry)
    .flatMap(label => packages?.get(label) ?? [])
    .map(parcel => ({ package_id: parcel.id, label: parcel.label, state: outcomeOf(parcel) })),
});

/** What sellers have ready, and what runners look for: all but what can't be had. */
function packed(reach: Reader, { id, data }: Pick<Order, 'id' | 'data'>, portions: readonly Portion[]): PackingManifest {
  // Labels are looked up within their own portion only, so the same label in another portion can't
  // bring in a wrong package.
  const ready = portions.flatMap(({ lines, prepared, packages }) => {
    const labelled = new Map(packages.map(parcel => [parcel.label, parcel]));
    // A line that its seller hasn't prepared yet gets an empty entry, and its prepared quantity is
    // then null.
    return lines.map(line => packedLine(line, prepared.lines[line.id] ?? {}, labelled));
  });
  const tasks = tasksNow(reach).filter(({ order }) => order.id === id);
  const found = (data.lines ?? []).filter(isSought).flatMap(line => {
    // The first task that has an outcome for this line decides.
    const done = tasks.map(({ finds }) => finds[line.id]?.done).find(Boolean);
    // A missing line is dropped. Any other outcome counts as the whole requested quantity: of 2
    // asked for, 2 are shown as prepared. Without an outcome the line stays, with null.
    return done === 'MISSING' ? [] : [packedLine(line, done ? { actual_quantity: line.quantity.requested_quantity } : {})];
  });
  return { lines: [...ready, ...found] };
}

/** How far a courier has come with an order. What nobody carries any more has arrived. */
function deliveryOf(reach: Reader, order: Order): Partial<BuyersOrder> {
  const trip = tripOf(reach, order);
  const hasLeft = hasAll(reach, order);
  // A trip tells the place itself; only without one does it matter whether everything has left.
  // DELIVERED is tested before the trip below, so a finished trip reads COMPLETED and not
  // ASSIGNED.
  const place = trip ? placeOf(trip) : hasLeft ? 'DELIVERED' : null;
  const { courier_search: search } = order;
  const state = search && searchState(search);
  return {
    assignment_reference: trip
      ? { id: trip.assignment, generation: trip.generation, display_name: reach.the(people).byId(trip.courier)?.full_name, state: 'ACCEPTED' }
      : null,
    courier_search: { state: place === 'DELIVERED' ? 'COMPLETED' : (state ?? 'NOT_REQUESTED'), ...search },
    delivery_summary: {
      assignment_state: place === 'DELIVERED' ? 'COMPLETED' : trip ? 'ASSIGNED' : state === 'SEARCHING' ? state : null,
      physical_delivery_state: place,
      delivered_packages: trip?.given.length,
    },
    pickup_closure: { market_departure_executed: hasLeft },
  };
}

/** How far the goods of one place are that a buyer comes for: their runner has them, or each stall keeps its own. */
function waitingAt(reach: Reader, order: Order, group: VenueGroup): readonly string[] {
  const task = taskOf(reach, group);
  const all = portionsAt(reach, { order, group });
  // Only portions that the buyer fetches in person add their status here; the others are
  // represented by the task of the runner.
  const own = all.flatMap(({ status, terms }) => (terms.collector === 'BUYER' ? [status] : []));
  // Where nothing could be had, nobody waits with it.
  if (task?.driver) return task.state === 'CLOSED' ? own : [task.state, ...own];
  // Without a driver, goods that a runner should fetch or find add one PREPARING, which keeps the
  // order from looking ready. With three portions, two of them the buyer's own, the result is
  // PREPARING and two statuses.
  return own.length < all.length || linesIn(order, group).some(isSought) ? ['PREPARING', ...own] : own;
}

/**
 * Flattens the states of all places into one list and counts it. COMPLETED, READY and PREPARING
 * give one received and not all ready, so the state is PARTIALLY_RECEIVED.
 */
function pickupOf(reach: Reader, order: Order, portions: readonly Portion[]): Partial<BuyersOrder> {
  const states = order.data.venue_groups!.flatMap(group => waitingAt(reach, order, group));
  const received = states.filter(state => ['COMPLETED', 'HANDED_TO_BUYER'].includes(state)).length;
  const isReady = received + states.filter(state => ['READY', 'CONSOLIDATED_READY'].includes(state)).length === states.length;
  // For a portion that its buyer fetches, looking up the collection also begins it if there is
  // none yet, so the id exists as soon as the buyer reads the order.
  const stalls = portions
    .filter(({ status, terms }) => status === 'READY' && terms.collector === 'BUYER')
    .map(portion => ({ portion_id: portion.id, work_id: reach.the(collections).of(portion)!.id }));
  const isAtStalls = termsFor(order.data).collector === 'BUYER';
  // Received goes first: once anything is handed over, the order no longer reads READY_FOR_PICKUP,
  // even if all the rest is ready.
  const state = received ? 'PARTIALLY_RECEIVED' : isReady ? 'READY_FOR_PICKUP' : null;
  // An empty list of states would match a count of 0, hence the test for more than none. Stalls
  // are null, not empty, where the buyer doesn't collect at the stalls.
  return { buyer_pickup: { state, all_groups_received: received > 0 && received === states.length, stalls: isAtStalls ? stalls : null } };
}

/** An order as its buyer reads it. What its sellers have turned down no longer counts, unless nothing else is left. */
export function shownOrder(reach: Reader, kept: Order): BuyersOrder {
  // These fields are taken out so that the spread below doesn't send them to the buyer. Helpers
  // that need them, such as the courier search in deliveryOf, get the kept order instead.
  const { goods_revision: _sellers, payment_plan: _plan, courier_search: _search, carriers: _carriers, cancelled: _cancelled, ...order } = kept;
  const portions = portionsOf(reach, order.id);
  // The manifest and the pickup use these open portions, while fulfillment lists all of them, with
  // declined ones as REJECTED.
  const open = partsLeft(reach, order);
  const isOpen = linesLeft(reach, kept).length > 0;
  return {
    ...order,
    data: { ...order.data, lines: order.data.lines!.map(line => lineFor(reach, line)) },
    market_id: order.data.lines?.[0]?.snapshot.market_id,
    status: isOpen ? 'AGREED' : 'CANCELLED',
    karvo_groups: runnersOf(reach, order),
    fulfillment: {
      portions: portions.map(({ id, current_revision: revision, status, declined, refusal_note }) => ({
        id,
        revision,
        status: declined ? 'REJECTED' : status,
        refusal_note,
      })),
      blockers: [],
    },
    packing_manifest: packed(reach, order, open),
    recipient_roles: rolesOf(reach, kept),
    payment_workspace: transfersOf(reach, kept),
    ...(isOpen && (isPickup(order) ? pickupOf(reach, kept, open) : deliveryOf(reach, kept))),
  };
}

/** What a buyer reads of what they have ordered. */
export const ordering = [
  read('/orders', request =>
    page(
      own(request, orders).map(({ id, current_revision }) => ({ id, current_revision })),
      request.query,
    ),
  ),
  read('/orders/{order}', request => shownOrder(request, orderIn(request, request.at.order))),
];
