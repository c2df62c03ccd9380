import { randomUUID } from 'node:crypto';
import { json, mapOf } from '../../src/base/schema';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { Decision } from '../../src/runtime/records/workOffers';
import { moneyIn, priceOf } from '../books/money';
import type { Reader } from '../market/businesses';
import { packagesOf } from '../meetings/packages';
import { current, type Operation, page, post, read, readable } from '../operation';
import { agreed } from '../orders/lines';
import type { Order } from '../orders/order';
import { isAwaited, leaveBehind } from '../orders/portions';
import { own, ownOne } from '../own';
import { takesOn } from '../person/work';
import { recipientBlockers } from '../recipients/roles';
import { linesLeft } from '../refusals/cases';
import { type Deed, refuse } from '../router';
import { isMore, quantityOf } from '../stock/amounts';
import { hour, inMinutes } from '../time';
import type { Reach, World } from '../world';
import { reprice } from './decisions';
import { candidateOf, offerOf, shownTask } from './shown';
import { answer, cashFor, type Find, move, portionsIn, type Task, tasks, tasksNow } from './tasks';
import { currencyOf, isSought, isUnseen, linesIn } from './terms';

/** What is said of goods that were found. */
const Attributes = mapOf(json);

/** Minutes. */
const timeToDecide = 10;

/** What a runner is asked to take on, together with others or alone. */
export const offersTo = (reach: Reader, runner: string, isShared: boolean) =>
  tasksNow(reach)
    .filter(({ state, asked, way }) => state === 'OFFERED' && asked.includes(runner) && (way === 'COMPETITIVE') === isShared)
    .filter(task => takesOn(reach, 'karvo', runner, cashFor(reach, task)))
    .map(task => offerOf(reach, task, runner));

/** Whoever wants work takes what they are offered. */
export const offered = (runner: string) => (the: World['the']): readonly Deed[] =>
  [true, false].flatMap(isShared =>
    offersTo({ the }, runner, isShared).map(({ id, generation }): Deed => [`/${isShared ? 'karvo/competing' : 'work'}-offers/${id}/accept`, { generation }]),
  );

/** A runner says what they do with an offer. */
export function answered(request: Operation<'{offer}'>, kind: Decision) {
  const { at, actor, body } = request;
  tasksNow(request);
  const task = ownOne(request, tasks, at.offer, 'work_offer_unknown');
  return shownTask(request, answer(request, task, actor.id, body['generation'], kind === 'accept'));
}

type AboutTask = Operation<'{task}'>;

/** A runner's own task, in the assignment that they have seen. */
function ownTask(request: AboutTask): Task {
  const task = ownOne(request, tasks, request.at.task, 'runner_task_unknown');
  return task.driver === request.actor.id ? task : refuse(404, 'runner_task_unknown');
}

function atWork(request: AboutTask): Task {
  const task = ownTask(request);
  current(request.body['assignment_generation'], task.generation, 'WORK_OFFER_GENERATION_STALE');
  return task.state === 'ACCEPTED' ? task : refuse(409, 'runner_task_state_changed');
}

/** The goods that a request is about, which nobody had ready. */
function sought({ body }: AboutTask, { order, group, finds }: Task): BasketLine {
  const line = linesIn(order, group).find(({ id }) => id === body['line_id']);
  if (!line || !isSought(line)) return refuse(404, 'order_line_unknown');
  return finds[line.id]?.done ? refuse(409, 'runner_task_state_changed') : line;
}

const found = (task: Task, { id }: BasketLine, change: Find): void => void (task.finds[id] = { ...task.finds[id], ...change });

/** Whether a runner may be paying for a find just now. After an hour without a word nobody waits for them. */
const isPaying = (reach: Reach, order: Order, { done, candidate }: Find): boolean =>
  !done && candidate?.data.state === 'APPROVED_TO_PURCHASE' && Date.now() < Date.parse(candidate.data.buyer_deadline!) + hour && !recipientBlockers(reach, order).length;

/** Whether a runner has already got something of an order, or may be about to. */
export const isBought = (reach: Reach, order: Order): boolean =>
  tasksNow(reach).some(
    ({ order: theirs, state, finds }) =>
      theirs === order &&
      (['CONSOLIDATED_READY', 'HANDED_TO_COURIER', 'HANDED_TO_BUYER'].includes(state) || Object.values(finds).some(find => find.done === 'BOUGHT' || isPaying(reach, order, find))),
  );

/** What runners do for buyers, from the offer until all is collected. */
export const sourcing = [
  read('/karvo/competing-offers', request => page(offersTo(request, request.actor.id, true), request.query)),
  post('/karvo/competing-offers/{offer}/accept', request => answered(request, 'accept')),
  post('/karvo/competing-offers/{offer}/decline', request => answered(request, 'decline')),

  read('/karvo/tasks', request => {
    const taken = own(request, tasks).filter(({ driver }) => driver === request.actor.id);
    return page(taken.map(task => shownTask(request, task)), request.query).items;
  }),
  read('/karvo/tasks/{task}', request => shownTask(request, ownTask(request))),

  /** Something was found. Only what is as it was wanted has earned the reward, and the buyer decides on either. */
  post('/karvo/tasks/{task}/proposals', request => {
    const { body, actor } = request;
    const task = atWork(request);
    const line = sought(request, task);
    const { id, snapshot } = line;
    const before = candidateOf(task, id);
    if (['AWAITING_BUYER_DECISION', 'APPROVED_TO_PURCHASE'].includes(before?.data.state ?? '')) refuse(409, 'runner_task_state_changed');
    const [actual_quantity, unit_price] = [quantityOf(body['actual_quantity']), moneyIn(body['unit_price'])];
    // What is weighed never weighs exactly what was ordered.
    const [least, most] = agreed(line);
    const isAsMuch = !isMore(least, actual_quantity) && !isMore(actual_quantity, most);
    const isWanted = body['requirements_checked'] === true && isAsMuch && !isMore(unit_price, snapshot.unit_price!);
    const data = {
      state: 'AWAITING_BUYER_DECISION',
      assignment_generation: task.generation,
      actual_quantity,
      unit: snapshot.unit,
      unit_price,
      actual_amount: priceOf(unit_price, actual_quantity),
      currency_code: currencyOf(task.order),
      attributes: readable(Attributes, body['attributes'] ?? {}),
      buyer_deadline: inMinutes(timeToDecide),
      ...(isUnseen(line) && { qualified: isWanted }),
    };
    const earned = (isUnseen(line) && isWanted) || task.finds[id]?.earned === true;
    found(task, line, { earned, candidate: { id: randomUUID(), revision: 1, data } });
    return shownTask(request, move(request, task, actor.id));
  }),

  post('/karvo/tasks/{task}/sourcing/purchase-source', request => {
    const task = atWork(request);
    const line = sought(request, task);
    if (candidateOf(task, line.id)?.data.state !== 'APPROVED_TO_PURCHASE') refuse(409, 'EXPLICIT_BUYER_PURCHASE_APPROVAL_REQUIRED');
    const [blocker] = recipientBlockers(request, task.order);
    if (blocker) refuse(409, blocker);
    found(task, line, { done: 'BOUGHT' });
    return shownTask(request, move(request, task, request.actor.id));
  }),
  /** It can't be had: the buyer pays nothing for it. */
  post('/karvo/tasks/{task}/sourcing/refuse', request => {
    const task = atWork(request);
    const line = sought(request, task);
    found(task, line, { done: 'MISSING' });
    reprice(task.order, line.id, { goods_subtotal: '0.00', maximum_goods_exposure: '0.00' });
    return shownTask(request, move(request, task, request.actor.id));
  }),
  post('/karvo/tasks/{task}/sourcing/consolidate', request => {
    const task = atWork(request);
    if (!isWhole(request, task)) refuse(409, 'runner_task_incomplete');
    leaveBehind(portionsIn(request, task));
    // Where nothing could be had, there is nobody to meet.
    const hasAny = packagesOf(request.the, task).length > 0;
    if (!linesLeft(request, task.order).length) Object.assign(task.order, { cancelled: true, current_revision: task.order.current_revision + 1 });
    return shownTask(request, move(request, task, request.actor.id, { state: hasAny ? 'CONSOLIDATED_READY' : 'CLOSED' }));
  }),
];

/** Whether a runner has all that there is to be had. */
const isWhole = (reach: Reach, task: Task): boolean =>
  !portionsIn(reach, task).some(isAwaited) &&
  linesIn(task.order, task.group).every(line => !isSought(line) || task.finds[line.id]?.done);

/** What a runner does next for what they have taken on: they look, buy what they may, and put it all together. */
export const running = (runner: string) => (the: World['the']): readonly Deed[] =>
  tasksNow({ the })
    .filter(({ driver, state }) => driver === runner && state === 'ACCEPTED')
    .flatMap((task): readonly Deed[] => {
      const { id, generation: assignment_generation, order, group, finds } = task;
      const path = `/karvo/tasks/${id}`;
      if (isWhole({ the }, task)) return [[`${path}/sourcing/consolidate`, { assignment_generation }]];
      return linesIn(order, group).flatMap((line): readonly Deed[] => {
        const state = candidateOf(task, line.id)?.data.state;
        if (!isSought(line) || finds[line.id]?.done || state === 'AWAITING_BUYER_DECISION') return [];
        const about = { assignment_generation, line_id: line.id };
        if (state === 'APPROVED_TO_PURCHASE') return recipientBlockers({ the }, order).length ? [] : [[`${path}/sourcing/purchase-source`, about]];
        const { snapshot, quantity } = line;
        const find = { actual_quantity: quantity.requested_quantity, unit_price: snapshot.unit_price, requirements_checked: true };
        return [[`${path}/proposals`, { ...about, ...find }]];
      });
    });
