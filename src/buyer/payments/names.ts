/*
 * Builds lookup maps from the ids in an order to names for display, in the wanted language where
 * the order offers one.
 */
import { nameIn } from '../../runtime/answers';
import type { Order } from '../../runtime/records/orders';
import { orderLines } from '../facts';

type Names = Readonly<Record<string, string>>;

/**
 * Pairs without an id or a name are left out, so a lookup gives undefined and the reader's own
 * fallback applies. For a repeated id the last pair wins.
 */
const named = (pairs: readonly (readonly [id: string | null | undefined, name: string | null | undefined])[]): Names =>
  Object.fromEntries(pairs.filter(([id, name]) => id && name) as [string, string][]);

/** What people call the sellers, places and goods of an order, by their ids. */
export function orderNames(order: Order, language: string) {
  const lines = orderLines(order);
  // Venue groups come after the lines, so a group's name replaces the market name under the same
  // id.
  return {
    sellers: named(lines.map(({ snapshot }) => [snapshot.business_id, snapshot.seller_name])),
    venues: named([
      ...lines.map(({ snapshot }) => [snapshot.market_id, snapshot.market_name] as const),
      ...(order.data.venue_groups ?? []).map(({ venue_id, venue }) => [venue_id, venue?.display_names?.[language] ?? venue?.names?.[language] ?? venue?.name] as const),
    ]),
    goods: named(lines.map(({ id, snapshot }) => [id, nameIn(snapshot, language)])),
  };
}
export type OrderNames = ReturnType<typeof orderNames>;
