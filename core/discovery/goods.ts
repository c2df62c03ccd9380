import { pointAt } from '../market/businesses';
import { categoryOf, wordsFor } from '../market/catalogue';
import { type Listing, offers, termsOf } from '../market/offers';
import { marketAt } from '../market/places';
import type { Body } from '../router';
import { day } from '../time';
import type { Reach } from '../world';

/** An offer that buyers find, with what lists sort and narrow it by. */
export type Found = ReturnType<typeof onSale>[number];

/** Everything that is on sale in a city, the latest first. What its sellers have paused isn't. */
export const onSale = ({ the }: Reach, city: unknown) =>
  the(offers).flatMap(latest => {
    const listing: Listing = latest.published ?? latest;
    if (listing.offer.status !== 'PUBLISHED') return [];
    const point = pointAt({ the }, listing.offer.trading_point_id);
    const market = marketAt(point?.market_id);
    if (!point || !market || market.city_id !== city) return [];
    const terms = termsOf(listing);
    if (terms.blocked) return [];
    const { product_id, current_policy, business_id } = listing.offer;
    const category = categoryOf(product_id ?? current_policy?.id);
    return [{ id: terms.id, listing, terms, market, point, business_id, product: product_id ?? current_policy?.id, category }];
  });

/** The goods of one place, or of one seller there. */
export const atPlace = (found: readonly Found[], { market_id, business_id, trading_point_id }: Body): readonly Found[] =>
  found.filter(
    ({ market, point, ...offer }) =>
      [undefined, market.id].includes(market_id as string) &&
      [undefined, offer.business_id].includes(business_id as string) &&
      [undefined, point.id].includes(trading_point_id as string),
  );

export const wordsOf = ({ terms, product }: Found): readonly (string | undefined)[] => [terms.name, ...wordsFor(product)];

/** Until when a list counts: a while, or less if one of its goods is no longer current before. */
export function validUntil(found: readonly Found[], minutes = 5): string {
  const ends = found.map(({ listing }) => (listing.confirmed['PHOTO'] ?? 0) + day).filter(end => end > Date.now());
  return new Date(Math.min(Date.now() + minutes * 60_000, ...ends)).toISOString();
}
