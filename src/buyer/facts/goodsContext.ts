import { venueName } from '../../runtime/commerceMap';
import type { Basket, BasketLine } from '../../runtime/records/baskets';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { uxText } from '../../ui/words/uxText';

type Goods = { readonly data?: { readonly lines?: readonly BasketLine[] | null } | null };

/** Where the goods of a basket or an order are bought; nothing unless all of them are from one city. */
export function buyerGoodsContext(record: Goods | null | undefined, language = 'en') {
  const snapshots = record?.data?.lines?.map(line => line.snapshot) ?? [];
  const { country_code: country, city_id: city } = snapshots[0] ?? {};
  if (!country || !/^[A-Z]{2}$/.test(country) || !city) return undefined;
  if (snapshots.some(each => each?.country_code !== country || each.city_id !== city)) return undefined;
  return { country, city, names: [...new Set(snapshots.flatMap(({ venue }) => (venue?.name?.trim() ? [venue.names?.[language] || venue.name] : [])))] };
}

/** Whether a basket's goods are from the city where its buyer is looking now. */
export function basketMatchesBrowse(basket: Goods | null | undefined, country: string, city: string | null | undefined): boolean {
  const goods = buyerGoodsContext(basket);
  return goods !== undefined && goods.country === country && goods.city === city;
}

/** Where the goods of a basket are from, in a line. */
export function basketOriginLabel(basket: Pick<Basket, 'data' | 'validation'> | undefined, language: string): string {
  const venues = basket?.validation?.venue_groups?.flatMap(({ venue }) => venueName(venue, language) || []) ?? [];
  const lines = basket?.data.lines?.map(({ snapshot: { venue, market_name, country_code } }) => venue?.names?.[language] || venue?.name || market_name || country_code) ?? [];
  const names = (venues.length ? venues : lines).flatMap(name => (name ? compactBuyerLabel(name, language, 'market') : []));
  return [...new Set([uxText(language, 'origin'), ...names])].join(' · ');
}
