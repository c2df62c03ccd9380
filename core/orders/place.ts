import type { BasketLine } from '../../src/runtime/records/baskets';
import { ownerOf } from '../market/businesses';
import type { Reach } from '../world';
import { type Order, type Portion, portionOf, termsFor } from './order';
import { orders, portions, told } from './portions';
import { workDesk } from './workOffers';

/** Brings goods that are sold at one point to whoever sells them there. Together with others, they are asked first. */
export function placeAt({ the }: Reach, order: Order, lines: readonly BasketLine[], facts: { isTogether: boolean; isPaidBefore?: boolean }): Portion {
  const group = order.data.venue_groups!.find(({ venue_id }) => venue_id === lines[0]!.snapshot.market_id)!;
  const kind = group.venue?.venue_facts?.kind ?? 'MARKET';
  // So is whoever works in somebody else's house.
  const isAsked = facts.isTogether || kind !== 'MARKET';
  const portion = portionOf(order, lines, { terms: termsFor(order.data, facts.isPaidBefore), venue_group_id: isAsked ? group.id : undefined });
  the(portions).push(portion);
  const owner = ownerOf({ the }, portion.business_id)!;
  if (isAsked) the(workDesk).offer(portion, owner, 'SELLER', undefined, kind);
  else told({ the }, portion, order.buyer_id);
  return portion;
}

/** Brings an order to everybody who sells something of it; some of their points may be paid before anybody comes. */
export function place(reach: Reach, order: Order, paidBefore: readonly string[] = []): readonly Portion[] {
  const lines = order.data.lines ?? [];
  const points = [...new Set(lines.flatMap(({ snapshot }) => snapshot.trading_point_id ?? []))];
  reach.the(orders).unshift(order);
  return points.map(point => {
    const own = lines.filter(({ snapshot }) => snapshot.trading_point_id === point);
    return placeAt(reach, order, own, { isTogether: points.length > 1, isPaidBefore: paidBefore.includes(point) });
  });
}
