/*
 * Holds the warehouse's tasks in one list and takes transfers and counts through their steps. A
 * step first fetches its task by openTask, which checks that the member may see it, that the
 * revision is current and that it isn't finished. Steps that move or correct stock record this in
 * the books before the task's own amounts or state change, and done then raises the revision for
 * the next step. A transfer reserves goods, passes them through a transit place and ends when none
 * are left to pick or to arrive. A count is measured first and committed later as differences.
 */
import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import type { Right } from '../../src/runtime/rights';
import { current, type Operation, pageAfter, post, read, reasonOf } from '../operation';
import { keep, own, ownOne } from '../own';
import { type Body, named, refuse } from '../router';
import { owned, type Reach } from '../world';
import { amountOf, isMore, less, minus, quantityOf, sum } from './amounts';
import { books, type Line, type Slot, takenFrom } from './books';
import { demandRoom } from './capacity';
import { articleFor, type Reader, inBase } from './goods';
import { countedAt, facilitiesSeen, itemOf, lotOf, newId, openPlace, placeIn } from './here';
import { described, scope } from './movements';
import { facilityAt, isOpen, placeAt, type StoragePlace } from './places';

type Asked = Operation<'{business}'>;
/**
 * NEEDS_REVIEW doesn't end a task. Its next steps remain possible, and only the last two states
 * are final.
 */
type State = 'OPEN' | 'NEEDS_REVIEW' | 'COMPLETED' | 'CANCELLED';

type Common = {
  readonly id: string;
  readonly business_id: string;
  /** Where it is done: whoever works in one of them sees it. */
  readonly facilities: readonly string[];
  state: State;
  /**
   * Transfers and counts begin at 0, because done raises it to 1 within the reply that creates
   * them.
   */
  current_revision: number;
};

/** Goods on their way from one place to another: reserved, picked, and received or lost. */
export type Transfer = Common & {
  readonly family: 'TRANSFER';
  readonly from: Slot;
  readonly transit: Slot;
  readonly to: StoragePlace;
  /**
   * Fixed from the start and in the base unit. The four amounts below only grow, with picked and
   * cancelled together at most this quantity, and received and lost together at most what was
   * picked.
   */
  readonly quantity: string;
  picked: string;
  received: string;
  lost: string;
  cancelled: string;
};

/** What lies in some positions, counted by somebody who doesn't know what should be there. */
type Count = Common & {
  readonly family: 'COUNT';
  readonly place: string;
  readonly positions: readonly string[];
  /**
   * Set together with the counted amounts when the count is measured. Committing needs both.
   */
  cutoff?: string;
  /**
   * Keyed by the id of the position, with one amount for each position of the task.
   */
  counted?: Readonly<Record<string, string>>;
};

/** Goods that a shelf lacks. Nothing is reserved for them. */
export type Replenishment = Common & {
  readonly family: 'REPLENISH';
  readonly rule: string;
  readonly sku_id: string;
  /**
   * Both ends are plain ids of places, not slots as in a transfer, because no lot is chosen before
   * the goods are taken.
   */
  readonly from: string;
  readonly to: string;
  readonly quantity: string;
  received: string;
};

export type Task = Transfer | Count | Replenishment;

export const tasks = owned((): Task[] => [], ({ id, business_id }) => ({ id, business_id }));
export const isDone = ({ state }: Task): boolean => state === 'COMPLETED' || state === 'CANCELLED';

/** A task of some kind, for a member who may work where it is done. */
export function taskOf<Family extends Task['family']>(request: Operation<'{business}/{task}'>, family?: Family) {
  const seen = facilitiesSeen(request);
  const task = ownOne(request, tasks, request.at.task, 'warehouse_task_unknown');
  // One shared facility is enough, so both ends of a transfer can work on it. A task elsewhere or
  // of another family is answered just like one that doesn't exist.
  if (!task.facilities.some(id => seen.has(id)) || (family && task.family !== family)) return refuse(404, 'warehouse_task_unknown');
  return task as Extract<Task, { family: Family }>;
}

/** The same for its next step, as the member saw it. */
export function openTask<Family extends Task['family']>(request: Operation<'{business}/{task}'>, family: Family) {
  const task = taskOf(request, family);
  // Each step raises the revision, so a request sent twice carries an outdated one the second
  // time.
  current(request.body['expected_revision'], task.current_revision);
  return isDone(task) ? refuse(409, 'warehouse_task_finished') : task;
}

export const done = (task: Task) => {
  // Call it once per step and after the state is set, since the reply reads the state as it is
  // now.
  task.current_revision += 1;
  return { id: task.id, task_id: task.id, state: task.state, current_revision: task.current_revision };
};

/**
 * With 10 picked, 6 received and 1 lost, 3 are still on the way.
 */
const onTheWay = ({ picked, received, lost }: Transfer): string => less(picked, sum(received, lost));
/**
 * Of 12 with 7 picked and 2 cancelled, 3 are still to be picked.
 */
const unpicked = ({ quantity, picked, cancelled }: Transfer): string => less(quantity, sum(picked, cancelled));

/** What a task is still to bring to a place. Nobody has set aside what a shelf only lacks. */
export const arriving = (task: Task) =>
  task.family === 'TRANSFER' && !isDone(task)
    ? [{ location_id: task.to.id, sku_id: task.from.sku_id, more: sum(unpicked(task), onTheWay(task)) }]
    : [];

/**
 * A step that moves goods or frees them has left, lines and counts together. One without them only
 * marks the transfer for review.
 */
type Step = {
  readonly right: Right;
  /** How much can still be done of it; always possible without. */
  readonly left?: (task: Transfer) => string;
  readonly lines?: (task: Transfer, quantity: string, to: Slot) => readonly Line[];
  /** What counts it. */
  readonly counts?: 'picked' | 'received' | 'lost' | 'cancelled';
};

/** How a transfer goes on, each step by whoever stands there. */
const steps: Readonly<Record<string, Step>> = {
  PICK: {
    right: 'inventory_move',
    left: unpicked,
    counts: 'picked',
    // The reservation travels with the goods: picking 4 takes 4 and their reservation from the
    // source and adds both in transit, so nobody else can take them on the way.
    lines: ({ from, transit }, quantity) => [
      { ...takenFrom(from, quantity), reserved: minus(quantity) },
      { ...transit, quantity, reserved: quantity },
    ],
  },
  RECEIVE: {
    right: 'inventory_receive',
    left: onTheWay,
    counts: 'received',
    // The line for the destination has no reservation, so the goods are free for use once they
    // arrive.
    lines: ({ transit }, quantity, to) => [{ ...takenFrom(transit, quantity), reserved: minus(quantity) }, { ...to, quantity }],
  },
  REPORT_DIFFERENCE: { right: 'inventory_view' },
  CANCEL: {
    right: 'inventory_move',
    left: unpicked,
    counts: 'cancelled',
    // The goods never left the source, so the quantity is zero and only the reservation is given
    // back.
    lines: ({ from }, quantity) => [{ ...from, quantity: '0', reserved: minus(quantity) }],
  },
  DECLARE_LOSS: {
    right: 'inventory_adjust',
    left: onTheWay,
    counts: 'lost',
    // There is no second line here: the goods leave transit and arrive nowhere, so the total stock
    // falls by this quantity.
    lines: ({ transit }, quantity) => [{ ...takenFrom(transit, quantity), reserved: minus(quantity) }],
  },
};

const stepOf = (action: string): Step => named(steps, action) ?? refuse(404, 'transfer_action_unknown');
/**
 * A step without left is possible for as long as the transfer isn't finished.
 */
const allows = (task: Transfer, { left }: Step): boolean => !isDone(task) && (!left || isMore(left(task), '0'));

const ends = (here: Reach, from: string, to: string) => {
  const describe = (id: string) => {
    const place = placeAt(here, id)!;
    const facility_name = facilityAt(here, place.facility_id)?.name;
    return { address: place.address, facility_name, status: isOpen(place) ? 'PUBLISHED' : place.status, revision: place.published_revision };
  };
  return { source: describe(from), destination: describe(to) };
};

/** Which goods a task brings from where to where. */
const wayOf = (task: Transfer | Replenishment) =>
  task.family === 'TRANSFER' ? { sku_id: task.from.sku_id, from: task.from.location_id, to: task.to.id } : task;

/** What a task is about, as its card shows it. */
function factsOf(request: Asked, task: Task): Body {
  if (task.family === 'COUNT') {
    const { positions, cutoff } = task;
    // A position that the books no longer have is left out instead of making the whole card fail.
    const held = positions.flatMap(id => request.the(books).position(id) ?? []);
    // What should be there stays untold.
    return { measured_cutoff: cutoff, position_descriptors: held.map(each => ({ id: each.id, state: each.state, ...described(request, each) })) };
  }
  const { sku_id, from, to } = wayOf(task);
  return {
    base_quantity: task.quantity,
    unit: itemOf(request, sku_id).unit,
    received: task.received,
    ...(task.family === 'TRANSFER' && { picked: task.picked, cancelled_unpicked: task.cancelled }),
    location_descriptors: ends(request, from, to),
  };
}

function rowOf(reader: Reader, task: Task) {
  const { id, family, state } = task;
  // A count may cover many articles, so it has none of its own and its row shows no name for the
  // goods.
  const { sku_id, from } = family === 'COUNT' ? { sku_id: undefined, from: task.place } : wayOf(task);
  return { id, family, state, sku_name: articleFor(reader, sku_id)?.name ?? null, source_name: placeAt(reader, from)?.address ?? null };
}

/** What lay in a slot at some moment: what lies there now, without all that came and went since. A count moves nothing. */
function heldAt({ the, at }: Asked, slot: Slot, moment: string): string {
  // If 10 lie there now and 3 were taken out after the moment, the lines since then add up to -3,
  // and 10 less -3 gives the 13 that lay there.
  const position = the(books).at(slot);
  // An entry is placed in time by its counted_at if it has one, and otherwise by the time it was
  // recorded.
  const since = the(books)
    .entries(at.business)
    .filter(({ kind, at, counted_at = at }) => kind !== 'COUNT' && Date.parse(counted_at) > Date.parse(moment))
    .flatMap(({ lines }) => lines)
    .filter(line => the(books).at(line)?.id === position?.id);
  return less(position?.quantity ?? '0', sum(...since.map(({ quantity }) => quantity)));
}

export const warehouseTasks = [
  read('/businesses/{business}/warehouse/tasks', 'inventory_view', request => {
    const { query } = request;
    const seen = facilitiesSeen(request);
    // Without a facility in the query, each id is compared with itself, so the filter lets through
    // whatever the member may see.
    const found = own(request, tasks).filter(({ facilities }) => facilities.some(id => seen.has(id) && (query['facility_id'] ?? id) === id));
    const { items, ...page } = pageAfter(found, query);
    return { ...scope(request), ...page, items: items.map(task => rowOf(request, task)) };
  }),

  read('/businesses/{business}/inventory/tasks/{task}', 'inventory_view', request => {
    const task = taskOf(request);
    const { id, business_id, family, state, current_revision } = task;
    const { permissions } = request.member;
    // Narrowed to the member's rights first. What the task still allows is asked separately, and
    // only for transfers.
    const mine = Object.entries(steps).filter(([, step]) => permissions.includes(step.right));
    return {
      id,
      business_id,
      family,
      state,
      current_revision,
      allowed_actions: task.family === 'TRANSFER' ? mine.filter(([, step]) => allows(task, step)).map(([name]) => name) : [],
      data: factsOf(request, task),
    };
  }),

  post('/businesses/{business}/inventory/transfers', 'inventory_move', request => {
    const { the, at, actor, body } = request;
    const item = itemOf(request, body['sku_id']);
    const lot = lotOf(request, item, body['lot_id']);
    const quantity = inBase(item, body['unit'], body['quantity']);
    const source = placeIn(request, body['source_location_id']);
    const transit = placeIn(request, body['transit_location_id']);
    const to = openPlace(request, body['destination_location_id'], body['destination_revision']);
    // Transit has to be in the facility where the goods are picked. The destination may be in
    // another one, but can't be the source itself.
    if (transit.kind !== 'TRANSIT' || transit.facility_id !== source.facility_id || to.id === source.id) return refuse(422, 'transfer_places_invalid');
    demandRoom(request, to, item, quantity, body['manual_review_reason']);
    const slot = { sku_id: item.id, lot_id: lot && lot.id };
    const from: Slot = { ...slot, facility_id: source.facility_id, location_id: source.id, state: 'AVAILABLE' };
    const task: Transfer = {
      id: newId(body['task_id']),
      business_id: at.business,
      family: 'TRANSFER',
      facilities: [source.facility_id, to.facility_id],
      state: 'OPEN',
      current_revision: 0,
      from,
      transit: { ...slot, facility_id: transit.facility_id, location_id: transit.id, state: 'STAGING' },
      to,
      quantity,
      picked: '0',
      received: '0',
      lost: '0',
      cancelled: '0',
    };
    // Nothing moves yet: a quantity of zero with 5 reserved leaves the goods lying there and only
    // makes 5 of them unavailable to others.
    const lines = [{ ...from, quantity: '0', reserved: quantity }];
    the(books).record({ id: task.id, business_id: at.business, kind: 'RESERVE', actor_user_id: actor.id, reason: reasonOf(body), about: task.id, lines });
    // Kept after the reservation is recorded, so if the books refuse it, no task without reserved
    // goods is left behind.
    keep(request, tasks, task);
    return done(task);
  }),

  post('/businesses/{business}/inventory/transfers/{task}/{action}', ({ at }) => stepOf(at.action).right, request => {
    const { the, at, actor, body } = request;
    const step = stepOf(at.action);
    const task = openTask(request, 'TRANSFER');
    if (!allows(task, step)) return refuse(409, 'transfer_action_not_allowed');
    const reason = reasonOf(body);
    const { left, lines, counts } = step;
    // Reporting a difference ends here. No goods move, and the steps that were open before remain
    // so.
    if (!left || !lines || !counts) {
      task.state = 'NEEDS_REVIEW';
      return done(task);
    }
    const item = itemOf(request, task.from.sku_id);
    // Cancelling takes no quantity from the body but all that is unpicked. Goods already picked
    // still have to be received or declared lost.
    const quantity = at.action === 'CANCEL' ? left(task) : quantityOf(body['quantity'], item.precision);
    if (isMore(quantity, left(task))) return refuse(409, 'TRANSFER_QUANTITY_EXCEEDED');
    // Whoever receives the goods may set them aside as quarantined or returned. Any other value,
    // or none, makes them available.
    const state = (['AVAILABLE', 'QUARANTINE', 'RETURNS'] as const).find(each => each === body['destination_state']) ?? 'AVAILABLE';
    // Article and lot stay those of the source. Only the place and the state differ.
    const to: Slot = { ...task.from, facility_id: task.to.facility_id, location_id: task.to.id, state };
    // The place was checked when the transfer was created, but it may have closed or filled up
    // since, so it is checked again on arrival.
    if (at.action === 'RECEIVE') {
      const place = openPlace(request, task.to.id, body['destination_revision']);
      demandRoom(request, place, item, quantity, body['manual_review_reason']);
    }
    the(books).record({
      id: randomUUID(),
      business_id: at.business,
      kind: `TRANSFER_${at.action}`,
      actor_user_id: actor.id,
      reason,
      about: task.id,
      lines: lines(task, quantity, to),
    });
    // The step names the amount that it adds to, so this one line serves all four.
    task[counts] = sum(task[counts], quantity);
    const isOver = !isMore(unpicked(task), '0') && !isMore(onTheWay(task), '0');
    // With 10 asked, 6 picked, 4 cancelled, 5 received and 1 lost, nothing is left and the
    // transfer is completed. It counts as cancelled only if nothing was ever picked.
    if (isOver) task.state = isMore(task.picked, '0') ? 'COMPLETED' : 'CANCELLED';
    return done(task);
  }),

  read('/businesses/{business}/warehouse/count-candidates', 'inventory_count', request => {
    const { the, at, query } = request;
    const place = placeIn(request, query['location_id']);
    const held = the(books).positions(at.business).filter(({ location_id }) => location_id === place.id);
    const { items, ...page } = pageAfter(held, query);
    return { ...scope(request), ...page, items: items.map(each => ({ id: each.id, state: each.state, ...described(request, each) })) };
  }),

  post('/businesses/{business}/inventory/counts', 'inventory_count', request => {
    const { the, at, body } = request;
    const place = placeIn(request, body['location_id']);
    reasonOf(body);
    // What may be counted is limited to the positions of this one place, so an id from another
    // place makes the request invalid.
    const here = new Set(the(books).positions(at.business).flatMap(({ id, location_id }) => (location_id === place.id ? [id] : [])));
    const positions: readonly string[] = Array.isArray(body['position_ids']) ? body['position_ids'] : [];
    // Between 1 and 200 positions, each named once. A repeated one would be corrected twice when
    // the count is committed.
    const isSound = positions.length > 0 && positions.length <= 200 && new Set(positions).size === positions.length;
    if (!isSound || !positions.every(id => here.has(id))) return refuse(422, 'count_positions_invalid');
    const common = { business_id: at.business, facilities: [place.facility_id], state: 'OPEN', current_revision: 0 } as const;
    const task: Count = { ...common, id: newId(body['task_id']), family: 'COUNT', place: place.id, positions };
    // The id can come from the client, so a repeated request is refused instead of adding a second
    // task under the same id.
    if (own(request, tasks).some(({ id }) => id === task.id)) return refuse(409, 'warehouse_task_known');
    keep(request, tasks, task);
    return done(task);
  }),

  post('/businesses/{business}/inventory/counts/{task}/{action}', ({ at }) => (at.action === 'COMMIT' ? 'inventory_adjust' : 'inventory_count'), request => {
    const { the, at, actor, body } = request;
    const task = openTask(request, 'COUNT');
    const reason = reasonOf(body);
    const held = task.positions.map(id => the(books).position(id)!);
    if (at.action === 'CANCEL') {
      task.state = 'CANCELLED';
      return done(task);
    }
    if (at.action === 'measure') {
      const moment = countedAt(body['measured_cutoff']);
      const typed = isObject(body['counted']) ? body['counted'] : {};
      // Built from the task's positions and not from what was typed, so amounts for other ids are
      // dropped. Measuring again before the commit replaces the earlier amounts.
      task.counted = Object.fromEntries(held.map(({ id, sku_id }) => [id, amountOf(typed[id], itemOf(request, sku_id).precision)]));
      task.cutoff = moment;
      // The books are still unchanged. Whoever may adjust the stock has to commit the count first.
      task.state = 'NEEDS_REVIEW';
      return done(task);
    }
    const { counted, cutoff } = task;
    // Any action other than those above ends here too, not only a commit without a measurement.
    if (at.action !== 'COMMIT' || !counted || !cutoff) return refuse(409, 'count_not_measured');
    const lines = held.map(({ facility_id, location_id, sku_id, lot_id, state, id }): Line => {
      // Only the fields of the slot are carried over, so the position's own quantity can't slip
      // into the line.
      const slot = { facility_id, location_id, sku_id, lot_id, state };
      // Compared with what lay there at the cutoff and not with what lies there now. If 13 lay
      // there, 12 were counted and 3 were taken since, the line is -1 and turns the present 10
      // into 9, which is 12 less 3.
      return { ...slot, quantity: less(counted[id]!, heldAt(request, slot, cutoff)) };
    });
    the(books).record({
      id: randomUUID(),
      business_id: at.business,
      kind: 'COUNT',
      actor_user_id: actor.id,
      reason,
      about: task.id,
      counted_at: cutoff,
      lines,
    });
    task.state = 'COMPLETED';
    return done(task);
  }),
];
