import { changes } from '../changes';
import { type Asker, ownOne } from '../own';
import { owned, type Reach } from '../world';
import { earlierOrders } from './demo';
import type { Order, Portion } from './order';

/** What every seller has to prepare, from the beginning on. */
export const portions = owned(
  (world): Portion[] => [...earlierOrders(world)],
  ({ id, order, business_id, trading_point_id }) => ({ id, business_id, trading_point_id, people: [order.buyer_id] }),
);

/** What buyers have ordered, the latest first. */
export const orders = owned(
  ({ the }): Order[] => the(portions).map(({ order }) => order).toSorted((one, other) => other.created_at.localeCompare(one.created_at)),
  ({ id, buyer_id }) => ({ id, people: [buyer_id] }),
);

/** The one that a request names. */
export const orderIn = (asker: Asker, id: unknown): Order => ownOne(asker, orders, id, 'order_unknown');

/** All parts of an order. */
export const portionsOf = ({ the }: Reach, order: string): readonly Portion[] => the(portions).filter(portion => portion.order.id === order);

/** Whether nothing comes of a portion any more. */
export const isOver = ({ status, declined = false }: Portion): boolean => declined || ['REJECTED', 'CANCELLED'].includes(status);

/** The states of a portion whose seller has given the goods away. */
export const givenOut: readonly string[] = ['HANDED_OVER', 'COMPLETED'];

const isUnanswered = ({ status, answer_by = Infinity }: Portion): boolean => status === 'AGREED_PENDING_FULFILLMENT' && Date.now() >= answer_by;

/** Whether whoever fetches the goods of an order has to wait for this part of it. */
export const isAwaited = (portion: Portion): boolean => !givenOut.includes(portion.status) && !isUnanswered(portion);

/** Whoever goes on leaves behind what nobody has taken on in time. */
export function leaveBehind(parts: readonly Portion[]): void {
  for (const portion of parts) if (isUnanswered(portion)) portion.declined = true;
}

/** Brings a portion into its next state. */
export function move(portion: Portion, status: string): void {
  portion.current_revision += 1;
  if (portion.status === status) return;
  portion.status = status;
  portion.history = [...portion.history, { revision: portion.current_revision, state: status, created_at: new Date().toISOString() }];
}

/** Tells the buyer, and whoever carries goods of it, that an order isn't what it was. */
export const toldOf = ({ the }: Reach, { id, buyer_id, carriers = [] }: Order, actor: string): void =>
  the(changes).add({ object_id: id, actor, others: [buyer_id, ...carriers] });

/** Tells the buyer, whoever carries goods of the order, and everybody at work in the business, that a portion isn't what it was. */
export const told = ({ the }: Reach, { id, business_id, order }: Portion, actor: string): void =>
  the(changes).add({ object_id: id, business_id, actor, others: [order.buyer_id, ...(order.carriers ?? [])] });
