import type { BasketLine } from '../../src/runtime/records/baskets';
import type { PurchaseCandidate } from '../../src/runtime/records/runners';
import type { VenueGroup } from '../../src/runtime/records/orders';
import type { Money } from '../books/money';
import { changes } from '../changes';
import { isOutdated } from '../delivery/plans';
import { isSold } from '../handoff/meeting';
import { demoId } from '../market/goods';
import { current } from '../operation';
import { collections } from '../orders/collection';
import { goodsLimit } from '../orders/lines';
import type { Order, Portion } from '../orders/order';
import { isOver, portionsOf } from '../orders/portions';
import { takesOn } from '../person/work';
import { refuse } from '../router';
import { owned, type Reach } from '../world';
import { runnersAt } from './people';
import { type Limits, soughtIn } from './terms';

/** Whom a buyer wants: one of all, one whom they trust, whoever is next, or whoever is first. */
export type Way = 'CHOSEN' | 'TRUSTED' | 'GENERAL' | 'COMPETITIVE';

/** What a runner found in place of goods that nobody had ready. */
export type Find = {
  candidate?: PurchaseCandidate;
  /** It was what the buyer wanted, whatever became of it. */
  earned?: boolean;
  done?: 'BOUGHT' | 'MISSING';
};

/** The goods of one place in an order, for a runner to collect. */
export type Task = {
  readonly id: string;
  readonly order: Order;
  readonly group: VenueGroup;
  readonly limits: Limits;
  way: Way;
  /** Whether anybody may be asked once the one whom they trust can't. */
  readonly isOpen: boolean;
  /** Each time that somebody is asked anew. */
  generation: number;
  revision: number;
  state: string;
  /** Who can take it, until when, and who had that chance before. */
  asked: readonly string[];
  deadline: number;
  passed: readonly string[];
  driver?: string;
  readonly finds: Record<string, Find>;
};

/** Seconds. */
const timeToAnswer = 120;
/** So many places at once, and no more. */
const mostTasks = 5;
const free = ['DECLINED', 'EXPIRED'];

export const tasks = owned(
  (): Task[] => [],
  ({ id, order, asked, driver }) => ({ id, people: [order.buyer_id, ...asked, ...(driver ? [driver] : [])] }),
);

/** Whether nobody does it, and somebody else may be asked. */
export const isFree = ({ state }: Task): boolean => free.includes(state);

/** Whether the goods are out of the runner's hands: then the collection can be judged. */
export const isHanded = ({ state }: Task): boolean => ['HANDED_TO_COURIER', 'HANDED_TO_BUYER', 'CLOSED'].includes(state);

/** Whether a runner takes on nothing more, or nothing that takes so much money. */
export const isBusy = ({ the }: Reach, runner: string, cash = '0'): boolean =>
  !takesOn({ the }, 'karvo', runner, cash) ||
  the(tasks).filter(({ driver, state }) => driver === runner && state === 'ACCEPTED').length >= mostTasks;

/** Tells the buyer, and the runners whom it concerns. */
export function tell({ the }: Reach, { id, order, asked, driver }: Task, actor: string): void {
  the(changes).add({ object_id: id, actor, others: [order.buyer_id, ...(driver ? [driver] : []), ...asked, ...(order.carriers ?? [])] });
}

export function move(reach: Reach, task: Task, actor: string, change: Partial<Task> = {}): Task {
  Object.assign(task, change, { revision: task.revision + 1 });
  tell(reach, task, actor);
  return task;
}

/** Asks the next ones, as far as the buyer has agreed to that. */
function askOn(reach: Reach, task: Task, left: string): void {
  const way = task.way === 'TRUSTED' && task.isOpen ? 'GENERAL' : task.way;
  const cash = cashFor(reach, task);
  const others = runnersAt(reach, task.group.venue_id).filter(id => !task.passed.includes(id) && !isBusy(reach, id, cash));
  const asked = way === 'COMPETITIVE' ? others : way === 'GENERAL' ? others.slice(0, 1) : [];
  const next = asked.length ? { way, asked, deadline: Date.now() + timeToAnswer * 1000, generation: task.generation + 1 } : { state: left };
  move(reach, task, task.order.buyer_id, next);
}

/** Whoever doesn't answer has declined. */
function pass(reach: Reach, task: Task, who: readonly string[], left: string): Task {
  task.passed = [...task.passed, ...who];
  task.asked = task.asked.filter(id => !who.includes(id));
  if (!task.asked.length) askOn(reach, task, left);
  return task;
}

/** All of them, as they stand by now. */
export const tasksNow = (reach: Reach): readonly Task[] =>
  reach.the(tasks).map(task => (task.state === 'OFFERED' && Date.now() >= task.deadline ? pass(reach, task, task.asked, 'EXPIRED') : task));

export const taskOf = (reach: Reach, group: VenueGroup): Task | undefined => tasksNow(reach).find(task => task.group.id === group.id);

/** What sellers have ready at its place. */
export const portionsAt = (reach: Reach, { order, group }: Pick<Task, 'order' | 'group'>): readonly Portion[] =>
  portionsOf(reach, order.id).filter(portion => !isOver(portion) && portion.lines[0]!.snapshot.market_id === group.venue_id);

/** Whether its buyer has come for it in person, and at least paid. */
const isBuyers = ({ the }: Reach, portion: Portion): boolean => portion.terms.collector === 'BUYER' && isSold(the, portion);

/** The same, without what courier or buyer fetch there themselves. */
export const portionsIn = (reach: Reach, about: Pick<Task, 'order' | 'group'>): readonly Portion[] =>
  portionsAt(reach, about).filter(portion => !reach.the(collections).isCouriers(portion) && !isBuyers(reach, portion));

/** What their runner buys, and pays sellers for. */
export const paidBy = (reach: Reach, about: Pick<Task, 'order' | 'group'>): readonly BasketLine[] => [
  ...portionsIn(reach, about).flatMap(({ terms, lines }) => (terms.payment === 'CASH' ? lines : [])),
  ...soughtIn(about.order, about.group),
];

/** How much money they need for that at most. */
export const cashFor = (reach: Reach, about: Pick<Task, 'order' | 'group'>): Money => goodsLimit(paidBy(reach, about));

/** Whether others fetch all the goods of a place, or have them: then no runner is sent there. */
const isFetched = (reach: Reach, about: Pick<Task, 'order' | 'group'>): boolean =>
  !portionsIn(reach, about).length && !soughtIn(about.order, about.group).length;

/** The runner's task for the place where a portion is sold. */
export const taskFor = (reach: Reach, { order, lines: [first] }: Portion): Task | undefined =>
  tasksNow(reach).find(task => task.order === order && task.group.venue_id === first!.snapshot.market_id);

/** Whoever fetches the other goods of a place, or else of the order, comes for these as well. */
export function fetchWithOthers(reach: Reach, portion: Portion): void {
  const fetched = reach.the(collections);
  const task = taskFor(reach, portion);
  const isLeft = !task?.driver && fetched.isRunners(portion);
  if (task?.state !== 'ACCEPTED') return isLeft || fetched.of(portion) ? undefined : fetched.join(portion);
  if (fetched.in(task.id).some(each => each.portion === portion)) return;
  portion.terms = { ...portion.terms, collector: 'KARVO' };
  fetched.give(task.driver!, task.id, [portion]);
}

/** Whether somebody still has to find something at a place, or to hand over what they have collected there. */
export function isOut(reach: Reach, order: Order, group: VenueGroup): boolean {
  const task = taskOf(reach, group);
  return task?.driver ? !isHanded(task) : soughtIn(order, group).length > 0;
}

/** Whether a runner has found that these goods can't be had. */
export const isMissing = (reach: Reach, order: Order, { id }: BasketLine): boolean =>
  tasksNow(reach).some(task => task.order === order && task.finds[id]?.done === 'MISSING');

/** Why nobody can be asked for the goods of a place now. */
export function blockerOf(reach: Reach, order: Order, group: VenueGroup): string | undefined {
  if (isOutdated(order)) return 'PAYMENT_ROUTE_REVISION_STALE';
  const task = taskOf(reach, group);
  return order.cancelled || isFetched(reach, { order, group }) || (task && !isFree(task)) ? 'CURRENT_KARVO_WORK_ALREADY_OFFERED_OR_ACCEPTED' : undefined;
}

/** Nobody goes for what is cancelled. */
export function callOff(reach: Reach, order: Order): void {
  for (const task of tasksNow(reach)) if (task.order === order && !isFree(task)) move(reach, task, order.buyer_id, { state: 'CANCELLED' });
}

type Wanted = Pick<Task, 'order' | 'group' | 'limits' | 'way' | 'isOpen'> & { readonly runner?: string | undefined };

/** A buyer wants somebody to collect the goods of a place. */
export function seek(reach: Reach, { runner, ...wanted }: Wanted): Task {
  const { order, group } = wanted;
  const blocker = blockerOf(reach, order, group);
  if (blocker) refuse(409, blocker);
  const before = taskOf(reach, group);
  const [first] = portionsIn(reach, wanted);
  const task: Task = {
    id: demoId(`collection ${(first ?? group).id}`),
    ...wanted,
    generation: before?.generation ?? 0,
    revision: before?.revision ?? 0,
    state: 'OFFERED',
    asked: [],
    passed: [],
    deadline: 0,
    finds: {},
  };
  const all = reach.the(tasks);
  all.splice(before ? all.indexOf(before) : 0, before ? 1 : 0, task);
  if (!runner) askOn(reach, task, 'EXPIRED');
  else move(reach, task, order.buyer_id, { asked: [runner], deadline: Date.now() + timeToAnswer * 1000, generation: task.generation + 1 });
  return task;
}

/** A runner takes a task, or leaves it to others. Who comes second gets nothing. */
export function answer(reach: Reach, task: Task, runner: string, generation: unknown, isTaken: boolean): Task {
  current(generation, task.generation, 'WORK_OFFER_GENERATION_STALE');
  if (task.state !== 'OFFERED' || !task.asked.includes(runner)) refuse(409, 'WORK_OFFER_GENERATION_STALE');
  if (!isTaken) return pass(reach, task, [runner], 'DECLINED');
  if (isBusy(reach, runner, cashFor(reach, task))) refuse(409, 'runner_busy');
  if (isFetched(reach, task)) refuse(409, 'WORK_OFFER_GENERATION_STALE');
  const portions = portionsIn(reach, task);
  task.order.carriers = [...(task.order.carriers ?? []), runner];
  move(reach, task, runner, { driver: runner, state: 'ACCEPTED' });
  for (const portion of portions) portion.terms = { ...portion.terms, collector: 'KARVO' };
  reach.the(collections).give(runner, task.id, portions);
  return task;
}
