/*
 * Writes the text under the title of a basket: the country, the places, and how many sellers or
 * sources have the goods. cartHeader takes the country from the goods and puts it before what
 * buyerCartHeader says of the places. Either part may be missing, and with neither there is no
 * line.
 */
import { identity } from '../../base/ids';
import { copy } from '../../base/texts';
import { venueName } from '../../runtime/commerceMap';
import type { Basket } from '../../runtime/records/baskets';
import { buyerCountryName } from '../../ui/words/territories';
import { formAfter } from '../../ui/words/units';
import type { BuyerDesk } from '../desk';
import { buyerGoodsContext } from '../facts';
import { checkoutText } from '../words';

const sellers = copy({
  one: ['seller', 'продавец', 'фурӯшанда', 'vendedor', 'sotuvchi'],
  few: ['sellers', 'продавца', 'фурӯшанда', 'vendedores', 'sotuvchi'],
  many: ['sellers', 'продавцов', 'фурӯшанда', 'vendedores', 'sotuvchi'],
});
const sources = copy({
  one: ['sources', 'источник', 'манбаъ', 'fuentes', 'manba'],
  few: ['sources', 'источника', 'манбаъ', 'fuentes', 'manba'],
  many: ['sources', 'источников', 'манбаъ', 'fuentes', 'manba'],
});

/** A basket in a line: its places, and how many have the goods. */
export function buyerCartHeader(basket: Basket | undefined, language: string): string | undefined {
  // This runs before it is known whether there is a basket, hence the optional steps. A venue
  // without a name adds nothing.
  const venues = [...new Set(basket?.validation?.venue_groups?.flatMap(({ venue }) => venueName(venue, language) || []))];
  if (!basket || !venues.length) return undefined;
  const snapshots = basket.data.lines?.map(({ snapshot }) => snapshot) ?? [];
  // Two lines count once if their whole key is the same, so three lines from two points give 2.
  const count = new Set(
    snapshots.map(({ market_id, business_id, trading_point_id, source_type, source_kind, observer_id }) =>
      identity(market_id, business_id, trading_point_id, source_type || source_kind, observer_id ?? null),
    ),
  ).size;
  // One observed line is enough to call them all sources.
  const words = snapshots.some(({ source_type }) => source_type === 'KARVO_OBSERVED') ? sources : sellers;
  // Once the basket is confirmed, the count gives way to the words for agreed goods.
  const told = basket.status === 'CONFIRMED' ? checkoutText(language, 'agreedGoods') : `${count} ${words(language, formAfter(String(count), language))}`;
  return [...venues, told].join(' · ');
}

/** The line under the title of a basket. */
export function cartHeader({ basket, present: { language } }: BuyerDesk): string | undefined {
  const goods = buyerGoodsContext(basket.value);
  // Empty parts go before joining, so no separator is left over, and an empty result becomes
  // undefined.
  return [goods && buyerCountryName(goods.country, language), buyerCartHeader(basket.value, language)].filter(Boolean).join(' · ') || undefined;
}
