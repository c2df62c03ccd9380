/*
 * Sorts the lines of a basket by whoever has the goods, and sums up a basket in one line of text.
 * Both build a key from the snapshot's market, business, point and source: grouped collects the
 * entries that share a key, and buyerCartHeader counts the different keys. The words for that
 * count follow its grammatical form.
 */
import { identity } from '../../base/ids';
import type { Basket, BasketLine } from '../../runtime/records/baskets';
import { copy } from '../../base/texts';
import { checkoutText } from '../words';

/**
 * Either field is enough, so a prepared item counts as registered whatever its source type says.
 */
const isRegistered = ({ snapshot: { source_type, source_kind } }: BasketLine) =>
  source_type === 'REGISTERED_SELLER' || source_kind === 'REGISTERED_PREPARED_ITEM';

/** Whoever has the goods of a line: a point, a market runner, or nobody yet. */
function sourceOf(line: BasketLine): string {
  const { market_id, business_id, trading_point_id, source_type, source_kind, observer_id, observation_id } = line.snapshot;
  // Registered goods are told apart by their point alone. Others need whoever saw them, or else
  // the observation; with neither, the line's own id keeps it in a group by itself.
  const finder = isRegistered(line) ? null : observer_id || observation_id || line.id;
  return identity(market_id, business_id, trading_point_id, source_type || source_kind, finder);
}

/** The lines together with others from the same hands, in the order in which these came first. */
export function grouped<Entry extends { readonly line: BasketLine }>(entries: readonly Entry[]) {
  // A Map keeps its keys in the order in which they were first set, and setting one again doesn't
  // move it.
  const groups = new Map<string, Entry[]>();
  for (const entry of entries) {
    const key = sourceOf(entry.line);
    groups.set(key, [...(groups.get(key) ?? []), entry]);
  }
  return [...groups].map(([key, of]) => ({ key, entries: of }));
}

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

/**
 * Only Russian tells few from many: 21 takes "one", 22 takes "few", and 25 takes "many".
 */
function formOf(count: number, language: string): 'one' | 'few' | 'many' {
  if (language !== 'ru') return count === 1 ? 'one' : 'many';
  const last = count % 10;
  // The tens digit goes first, because 11 to 14 take "many" although they end in 1 to 4.
  if (Math.floor((count % 100) / 10) === 1 || last === 0 || last > 4) return 'many';
  return last === 1 ? 'one' : 'few';
}

/** A basket in a line: its places, and how many have the goods. */
export function buyerCartHeader(basket: Basket | undefined, language: string): string | undefined {
  // An empty list for a venue without a name makes flatMap drop it, and the Set keeps a repeated
  // name once.
  const venues = [...new Set(basket?.validation?.venue_groups?.flatMap(({ venue }) => venue?.display_names?.[language] || venue?.name || []))];
  if (!basket || !venues.length) return undefined;
  const snapshots = basket.data.lines?.map(({ snapshot }) => snapshot) ?? [];
  const count = new Set(
    snapshots.map(({ market_id, business_id, trading_point_id, source_type, source_kind, observer_id }) =>
      identity(market_id, business_id, trading_point_id, source_type || source_kind, observer_id ?? null),
    ),
  ).size;
  const words = snapshots.some(({ source_type }) => source_type === 'KARVO_OBSERVED') ? sources : sellers;
  const told = basket.status === 'CONFIRMED' ? checkoutText(language, 'agreedGoods') : `${count} ${words(language, formOf(count, language))}`;
  return [...venues, told].join(' · ');
}
