import { isUuid } from '../../base/ids';
import { stateText } from '../../ui/words/labels';
import type { Translate } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';

/** How far a portion has come: still to accept, in preparation, or out of the seller's hands. */
export type PortionStage = 'new' | 'working' | 'done';

const stages = new Map<unknown, PortionStage>([
  ['AGREED_PENDING_FULFILLMENT', 'new'],
  ['ACCEPTED', 'working'],
  ['PREPARING', 'working'],
  ['READY', 'working'],
]);

export const portionStage = (state: string | null | undefined): PortionStage => stages.get(state) ?? 'done';

/** The order's number as people say it: the end of its id. */
export function businessOrderReference(item: { readonly order_id?: unknown; readonly id?: unknown }): string | undefined {
  const order = item.order_id || item.id;
  if (typeof order !== 'string' || !order) return undefined;
  return isUuid(order.toLowerCase()) ? `#${order.slice(-8).toUpperCase()}` : order;
}

export const businessFulfillmentState = (state: string | null | undefined, language: string, t: Translate): string =>
  state === 'READY' ? businessReviewText(language, 'ready') : stateText(state, language, t);
