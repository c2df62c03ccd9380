import { businesses } from '../market/businesses';
import type { World } from '../world';
import { type Order, type Portion, portionOf, termsFor } from './order';
import { orders, portions, told } from './portions';
import { workDesk } from './workOffers';

/** Brings an order to everybody who sells something of it; some of their points may be paid before anybody comes. */
export function place({ the }: Pick<World, 'the'>, order: Order, paidBefore: readonly string[] = []): readonly Portion[] {
  const { lines = [], venue_groups = [] } = order.data;
  const points = [...new Set(lines!.flatMap(({ snapshot }) => snapshot.trading_point_id ?? []))];
  const parts = points.map(point => {
    const own = lines!.filter(({ snapshot }) => snapshot.trading_point_id === point);
    const group = venue_groups!.find(({ venue_id }) => venue_id === own[0]!.snapshot.market_id)!;
    const kind = group.venue?.venue_facts?.kind ?? 'MARKET';
    // Whoever works together with others, or in somebody else's house, is asked first.
    const isAsked = points.length > 1 || kind !== 'MARKET';
    const terms = termsFor(order.data, paidBefore.includes(point));
    return { kind, portion: portionOf(order, own, { terms, venue_group_id: isAsked ? group.id : undefined }) };
  });
  the(orders).unshift(order);
  for (const { kind, portion } of parts) {
    the(portions).push(portion);
    const owner = the(businesses).find(({ id }) => id === portion.business_id)!.owner_user_id;
    if (portion.venue_group_id) the(workDesk).offer(portion, owner, 'SELLER', undefined, kind);
    else told({ the }, portion, order.buyer_id);
  }
  return parts.map(({ portion }) => portion);
}
