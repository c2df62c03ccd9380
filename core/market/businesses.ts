/*
 * Supplies the demo businesses, their trading points and their switched-on modules, and reads them
 * back for whoever asks. The starting lists are functions that build new records at each call, so
 * a change to one result doesn't reach the next. Lookups go through a `Reach`, which stands for
 * the world that the request sees. A point is stored with its texts in several languages, and
 * `pointFor` turns it into the reader's language just before it leaves.
 */
import { textIn, type Texts } from '../../src/base/texts';
import type { Business, Market, OperationsContext, TradingPoint } from '../../src/runtime/records';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { oneOf, owned, type Reach } from '../world';
import { languageOf } from '../language';
import type { Request } from '../router';
import { neighbours } from './neighbours';
import { demoMarkets, marketAt, marketName } from './places';

const { keldora, norvela, samandor } = demoMarkets;
const { owner, seller, neighbour } = demoPeople;

/**
 * The business takes its country and city from the market, and the city stands in two fields that
 * start out equal. Without a fifth argument it belongs to the demo owner.
 */
export const businessOf = (
  { id, name }: { id: string; name: string },
  description: string,
  { country_code, city_id }: Market,
  { id: owner_user_id }: { id: string } = owner,
): Business => ({
  id,
  name,
  description,
  owner_user_id,
  verification_status: 'APPROVED',
  country_code,
  city_id,
  selected_city_id: city_id,
  current_revision: 1,
});

/** In the order in which they came to the marketplace. */
export const businesses = (): Business[] => [
  businessOf(demoBusinesses.greens, 'Vegetables, herbs and fruit of the season', keldora),
  businessOf(demoBusinesses.bakery, 'Flatbread and sambusa', keldora),
  businessOf(demoBusinesses.spices, 'Spices, nuts and dried fruit', norvela, seller),
  businessOf(demoBusinesses.tea, 'Tea, sweets and nuts', samandor),
  ...neighbours.map(({ business, market }) => businessOf(business, '', market, neighbour)),
];

/** The one that a record names. */
export const businessAt = ({ the }: Reach, id: unknown): Business | undefined => the(businesses).find(business => business.id === id);
/**
 * Undefined when the id names no business, so two results that are equal may both mean that nobody
 * was found.
 */
export const ownerOf = (here: Reach, id: unknown): string | undefined => businessAt(here, id)?.owner_user_id;

/** What a point is called, and where it stands, in every language. */
export type Said = { readonly labels: Texts; readonly places: Texts };
/**
 * `said` is for storage; `pointFor` takes it out, so readers get a plain `TradingPoint`.
 */
type Point = TradingPoint & { readonly said?: Said | undefined };

/**
 * `label` and `place` are what readers get when there is no `said`. The place is written twice, as
 * the description of the location and as the label of the pickup, and `pointFor` keeps both in
 * step.
 */
export const pointOf = (
  { id, label, place, said }: { id: string; label: string; place: string; said?: Said },
  business: { id: string },
  market: Market,
): Point => ({
  id,
  label,
  said,
  business_id: business.id,
  market_id: market.id,
  market_name: market.name,
  current_location: { market_name: market.name, location_description: place },
  source_point_id: null,
  pickup: { id, label: place },
  selected_city_id: market.city_id,
});

/**
 * A point is given the same market as its business has in `businesses`. The two lists state it
 * separately, so a business that moves must be changed in both.
 */
const atFirst = (): Point[] => [
  pointOf(demoPoints.greensFront, demoBusinesses.greens, keldora),
  pointOf(demoPoints.greensBack, demoBusinesses.greens, keldora),
  pointOf(demoPoints.bakery, demoBusinesses.bakery, keldora),
  pointOf(demoPoints.spices, demoBusinesses.spices, norvela),
  pointOf(demoPoints.tea, demoBusinesses.tea, samandor),
  ...neighbours.map(({ point, business, market }) => pointOf(point, business, market)),
];

/**
 * A point is its own trading point, which is why its id stands under two names.
 */
export const points = owned(atFirst, ({ id, business_id }) => ({ id, business_id, trading_point_id: id }));

/** A point as whoever asks reads it. */
export function pointFor({ headers = {} }: Partial<Pick<Request, 'headers'>>, { said, ...point }: Point): TradingPoint {
  // `headers` falls back to an empty object, so a reader without a request can be served too.
  const language = languageOf({ headers });
  // The market is looked up again for its name in the reader's language; if it isn't found, the
  // name stored with the point stays.
  const market = marketAt(point.market_id);
  const market_name = market ? marketName(market, language) : point.market_name;
  // May be undefined, when there is neither `said` nor a location; the pickup then keeps its own
  // label.
  const place = said ? textIn(said.places, language) : point.current_location?.location_description;
  return {
    ...point,
    label: said ? textIn(said.labels, language) : point.label,
    market_name,
    current_location: { market_name, location_description: place },
    pickup: point.pickup && { ...point.pickup, label: place ?? point.pickup.label },
  };
}

/** Whoever asks, and their language if it is known. */
export type Reader = Reach & Partial<Pick<Request, 'headers'>>;

/** What everybody may know of a point: where it is, and what it is called. */
export function pointAt(reader: Reader, id: unknown): TradingPoint | undefined {
  // An id that finds nothing gives undefined, and no translation is tried.
  const point = oneOf(reader, points, id);
  return point && pointFor(reader, point);
}

/**
 * The bakery's entry spreads this and switches two parts off, but keeps the mode `PROFESSIONAL`.
 */
export const everyModule = { mode: 'PROFESSIONAL', inventory: true, storage: true, accounting: true, payroll: true } as const;
/**
 * `modules` has no entry for the tea business or the neighbours, so a lookup there gives undefined
 * and not this value.
 */
export const noModule = { mode: 'SIMPLE', inventory: false, storage: false, accounting: false, payroll: false } as const;

/** Which parts of the back office each business has switched on. */
export const modules = () =>
  new Map<string, OperationsContext['modules']>([
    [demoBusinesses.greens.id, everyModule],
    [demoBusinesses.bakery.id, { ...everyModule, accounting: false, payroll: false }],
    [demoBusinesses.spices.id, everyModule],
  ]);

