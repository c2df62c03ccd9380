import type { BasketLine } from '../../src/runtime/records/baskets';
import { sum } from '../books/money';
import { demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { collections } from '../orders/collection';
import type { Order, Portion } from '../orders/order';
import { isOver, portions, portionsOf } from '../orders/portions';
import { isMissing } from '../runners/tasks';
import { isSought } from '../runners/terms';
import type { Reach, World } from '../world';

/** What a courier does besides bringing goods, for an amount that courier and payer agree on. */
export type Work = {
  state: 'PROPOSED' | 'COUNTERED' | 'ACCEPTED' | 'COURIER_DECLINED';
  revision: number;
  amount: string;
  /** How often the courier has named another amount. */
  counters: number;
  /** The amount to which whoever pays has agreed. */
  agreed?: string | undefined;
  /** The goods that take the place of those turned down. */
  readonly line: BasketLine;
};

export type Option = 'ACCEPT_AS_IS' | 'REMOVE' | 'REPLACE';

/** Goods that their seller has turned down though a courier is on the way: their buyer decides about them. */
export type Case = {
  readonly id: string;
  readonly portion: Portion;
  readonly line: BasketLine;
  readonly reason: string;
  readonly evidence: readonly string[];
  readonly options: readonly Option[];
  revision: number;
  state: 'OPEN' | 'ACCEPTED_AS_IS' | 'REMOVED' | 'REPLACED' | 'WITHDRAWN';
  work?: Work;
};

type Refused = Pick<Case, 'options'> & { reasonFor(line: BasketLine): string; readonly evidence?: readonly string[] };

const casesOf = (portion: Portion, { reasonFor, evidence = [], options }: Refused): readonly Case[] =>
  portion.lines.map(line => ({ id: demoId(`refused ${line.id}`), portion, line, reason: reasonFor(line), evidence, options, revision: 1, state: 'OPEN' }));

/** At first there is one about goods that their seller shows as they are. */
export function cases({ the }: World): Case[] {
  const portion = the(portions).find(({ id }) => id === demoId(`portion ${demoPoints.greensBack.id} 48`))!;
  the(collections).give(demoPeople.courier.id, the(collections).idOf(portion.order), [portion]);
  return [...casesOf(portion, { reasonFor: () => 'GOODS_NOT_AS_AGREED', evidence: [demoId('photo melon')], options: ['ACCEPT_AS_IS', 'REMOVE', 'REPLACE'] })];
}

/** A seller turns everything down that was ordered there, because some or all of it is missing. Before a courier is known, nobody waits for a decision. */
export function openCases({ the }: Reach, portion: Portion, missing = portion.lines.map(({ id }) => id)): void {
  if (!the(collections).courierOf(portion.order) || !the(collections).of(portion)) return;
  const reasonFor = ({ id }: BasketLine) => (missing.includes(id) ? 'SELLER_CANNOT_FULFILL' : 'SELLER_LACKS_OTHER_GOODS');
  the(cases).push(...casesOf(portion, { reasonFor, options: ['REMOVE', 'REPLACE'] }));
}

export const casesIn = ({ the }: Reach, { id }: Order): readonly Case[] => the(cases).filter(({ portion }) => portion.order.id === id);

/** Whether the buyer has still to decide about something of a portion. */
export const isUndecided = ({ the }: Reach, portion: Portion): boolean => the(cases).some(known => known.portion === portion && known.state === 'OPEN');

/** The parts of an order of which something still comes, or may come if its buyer decides so. */
export const partsLeft = (reach: Reach, { id }: Pick<Order, 'id'>): readonly Portion[] =>
  portionsOf(reach, id).filter(portion => !isOver(portion) || isUndecided(reach, portion));

/** All that still comes of an order, also what a runner looks for: nothing once all that is left of it can't be found. */
export function linesLeft(reach: Reach, order: Order): readonly BasketLine[] {
  const sought = order.cancelled ? [] : (order.data.lines ?? []).filter(isSought);
  const left = [...partsLeft(reach, order).flatMap(({ lines }) => lines), ...sought];
  return left.every(line => isMissing(reach, order, line)) ? [] : left;
}

/** Nobody decides any more about an order that is cancelled. */
export function withdraw(reach: Reach, order: Order): void {
  for (const known of casesIn(reach, order)) if (known.state === 'OPEN') known.state = 'WITHDRAWN';
}

export const isAgreed = ({ state, amount, agreed }: Work): boolean => state === 'ACCEPTED' && agreed === amount;

/** The extra work for goods that still come. */
export function worksIn(reach: Reach, order: Order) {
  const left = linesLeft(reach, order).map(({ id }) => id);
  return casesIn(reach, order).flatMap(({ id, work }) => (work && left.includes(work.line.id) ? [{ id, work }] : []));
}

/** What it costs, as far as courier and payer agree on it. */
export const agreedWork = (reach: Reach, order: Order): string =>
  sum('0', ...worksIn(reach, order).flatMap(({ work }) => (isAgreed(work) ? [work.amount] : [])));
