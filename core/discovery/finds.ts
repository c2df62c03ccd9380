/*
 * Keeps what market runners have seen at two markets and turns it into what buyers are shown. The
 * observations are made from a short table, with times counted back from now, and are read through
 * the reach of a request. Whether one still counts is worked out from its end whenever somebody
 * asks, so it goes stale without being changed. Goods that are neither sold at a market nor
 * currently seen there become requests that a runner can take on.
 */
import type { Market } from '../../src/runtime/records';
import type { FindForMe, MarketObservation } from '../../src/runtime/records/finds';
import { priceOf } from '../books/money';
import { categoryOf, currencyOf, products } from '../market/catalogue';
import { demoId, type GoodsName, goods } from '../market/goods';
import { measureOf } from '../market/measures';
import { demoMarkets, marketAt, marketName } from '../market/places';
import { placeNow } from '../market/venues';
import { languageOf } from '../language';
import { refuse } from '../router';
import { hour, inMinutes } from '../time';
import { oneOf, owned, type Reach } from '../world';
import type { Found } from './goods';
import type { Reader } from './places';
import { runners } from './runners';

/** What a market runner saw, as this service keeps it. */
export type Find = Omit<MarketObservation, 'product_id' | 'observer_id' | 'market_id' | 'observed_at' | 'expires_at' | 'unit' | 'observed_price'> & {
  /**
   * These fields are taken out above and declared again as plain strings, so that the code below
   * can compare ids and parse times without checking first.
   */
  readonly product_id: string;
  readonly observer_id: string;
  readonly market_id: string;
  readonly observed_at: string;
  readonly expires_at: string;
  readonly unit: string;
  readonly observed_price: string;
};

/** Goods, the price somebody named, which runner saw them, and how many hours ago. */
const seen: readonly (readonly [product: string, price: string, runner: number, hours: number])[] = [
  ['Potatoes', '5.50', 0, 1],
  ['Onions', '4.20', 0, 1],
  ['Carrots', '4.80', 0, 2],
  ['Garlic', '28', 0, 2],
  ['Eggplants', '9.50', 0, 3],
  ['Sweet peppers', '14', 0, 3],
  ['tomatoes', '11.90', 0, 1],
  ['cucumbers', '8.90', 0, 30],
  ['Parsley', '2.50', 1, 1],
  ['Coriander', '2.50', 1, 1],
  ['dill', '3', 1, 2],
  ['Apples', '10.50', 1, 2],
  ['Grapes', '18', 1, 4],
  ['melon', '22', 1, 5],
  ['flatbread', '3.50', 2, 1],
  ['sambusa', '6', 2, 2],
  ['Dried apricots', '46', 3, 6],
  ['almonds', '112', 3, 6],
  ['Honey', '65', 3, 2],
];

/**
 * Not all that runners see is among the goods with a photo, and this tells the compiler which
 * names are.
 */
const isGoods = (name: string): name is GoodsName => Object.hasOwn(goods, name);

function seenThere(market: Market, [name, price, by, hours]: (typeof seen)[number], percent: number): Find {
  // The name has to be spelled exactly as in the id of the product, capitals included. Otherwise
  // nothing is found, and reading its id below fails.
  const product = products.find(({ id }) => id === demoId(`product ${name}`))!;
  // Age decides most of this. An observation counts for 24 hours: potatoes seen one hour ago have
  // 23 left, cucumbers seen 30 hours ago ended six hours ago. Beyond three hours little is said to
  // remain and the confidence is low; exactly three still gives a range. The percentage scales the
  // price, so 5.50 at 96 becomes 5.28. The number of the runner also picks the sector, so it has
  // to stay between 0 and 3.
  return {
    id: demoId(`find ${market.id} ${name}`),
    revision: 1,
    product_id: product.id,
    observer_id: runners[by]!.id,
    market_id: market.id,
    unit: product.unit,
    observed_price: priceOf(price, `${percent / 100}`),
    currency_code: currencyOf(market),
    quantity_observation: hours > 3 ? { kind: 'LOW_REMAINING' } : { kind: 'RANGE', minimum: '5', maximum: '20', unit: product.unit },
    packaging_observation: 'UNPACKED',
    condition_observation: 'NO_VISIBLE_DAMAGE',
    observed_at: inMinutes(-hours * 60),
    expires_at: inMinutes((24 - hours) * 60),
    availability_confidence: hours > 3 ? 'LOW' : 'HIGH',
    recommendations: hours > 1 ? ['GOOD_APPEARANCE'] : ['RECOMMENDED', 'GOOD_PRICE_TODAY'],
    location_hint: { sector: 'ABCD'[by]!, row: String(hours + 3) },
    photo_evidence_id: isGoods(name) ? demoId(`photo ${name}`) : null,
  };
}

/** What market runners have seen, each their own, the latest first. */
const finds = owned(
  () => [
    ...seen.map(each => seenThere(demoMarkets.keldora, each, 100)),
    ...seen.slice(0, 8).map(each => seenThere(demoMarkets.norvela, each, 96)),
  ],
  ({ id, observer_id }) => ({ id, people: [observer_id] }),
);

/** What was seen at one market, */
export const foundIn = ({ the }: Reach, market: unknown): readonly Find[] => the(finds).filter(({ market_id }) => market_id === market);
/** and one of these things. */
export const findAt = ({ the }: Reach, id: unknown): Find => oneOf({ the }, finds, id) ?? refuse(404, 'observation_unknown');

/**
 * At the very moment of its end an observation no longer counts. Freshness, usability and blockers
 * all follow from this one check, so they can't contradict each other.
 */
export const isCurrent = ({ expires_at }: Find): boolean => Date.parse(expires_at) > Date.now();

/**
 * The market has to exist. Its revision is taken from the place as it is now, since that may have
 * moved on from the one it began with.
 */
const placeOf = (reader: Reader, id: string) => {
  const market = marketAt(id)!;
  const { country_code, city_id } = market;
  const { revision: venue_revision } = placeNow(reader, market);
  const timezone = market.venue_facts?.operating_timezone;
  return { country_code, city_id, venue_revision, venue_name: marketName(market, languageOf(reader)), operating_timezone: timezone };
};

/**
 * Spread first where it is used, so that what an observation says itself, such as its unit, goes
 * before what is known of the product.
 */
const productOf = (id: string) => {
  const { name, names, unit } = products.find(product => product.id === id)!;
  return { product_id: id, name, product_name: name, names, unit, ...measureOf(unit) };
};

/** What a runner saw, as buyers see it. */
export const findFor = (reader: Reader, find: Find): MarketObservation => ({
  ...productOf(find.product_id),
  ...find,
  ...placeOf(reader, find.market_id),
  source_type: 'KARVO_OBSERVED',
  category_id: categoryOf(find.product_id),
  venue_id: find.market_id,
  observer_name: runners.find(({ id }) => id === find.observer_id)?.public_name,
  freshness: isCurrent(find) ? 'CURRENT' : 'STALE',
  usable_source: isCurrent(find),
  blockers: isCurrent(find) ? [] : ['OBSERVATION_EXPIRED'],
  discovery_labels: [{ kind: 'NEW_ARRIVAL', at: find.observed_at, expires_at: new Date(Date.parse(find.observed_at) + 3 * hour).toISOString() }],
  server_time: inMinutes(0),
  price_statistics_inclusion: false,
});

/** Only markets have runners. */
export const hasRunners = ({ venue_facts }: Market): boolean => venue_facts?.kind === 'MARKET';

/** Goods that nobody sells at a market and nobody has seen there: a runner can look for them. */
export function wantedAt(market: Market, sold: readonly Found[], found: readonly Find[]): readonly string[] {
  if (!hasRunners(market)) return [];
  // Goods on sale count as known whether or not they can be ordered, but a find counts only while
  // it is current. Once it ends, the same goods can be asked for again, unless somebody sells
  // them.
  const known = new Set([...sold.map(({ product }) => product), ...found.filter(isCurrent).map(({ product_id }) => product_id)]);
  // Keeps the order of the products, and leaves out the known ones by giving an empty list for
  // them.
  return products.flatMap(({ id }) => (known.has(id) ? [] : [id]));
}

/**
 * Nobody has seen these goods, so there is no observation to name: the product's own id serves as
 * the id, and no price is given.
 */
export const wantedFor = (reader: Reader, market: Market, product: string): FindForMe => ({
  ...productOf(product),
  ...placeOf(reader, market.id),
  id: product,
  source_type: 'FIND_FOR_ME',
  market_id: market.id,
  currency_code: currencyOf(market),
  request_available: true,
  discovery_labels: [],
  server_time: inMinutes(0),
  price_statistics_inclusion: false,
});
