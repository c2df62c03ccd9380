import type { Business, Market, OperationsContext, TradingPoint } from '../../src/runtime/records';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { owned, type World } from '../world';
import { demoMarkets } from './places';

const { keldora, norvela, samandor } = demoMarkets;
const { owner, seller } = demoPeople;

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
];

export const pointOf = (
  { id, label, place }: { id: string; label: string; place: string },
  business: { id: string },
  market: Market,
): TradingPoint => ({
  id,
  label,
  business_id: business.id,
  market_id: market.id,
  market_name: market.name,
  current_location: { market_name: market.name, location_description: place },
  source_point_id: null,
  pickup: { id, label: place },
  selected_city_id: market.city_id,
});

const atFirst = (): TradingPoint[] => [
  pointOf(demoPoints.greensFront, demoBusinesses.greens, keldora),
  pointOf(demoPoints.greensBack, demoBusinesses.greens, keldora),
  pointOf(demoPoints.bakery, demoBusinesses.bakery, keldora),
  pointOf(demoPoints.spices, demoBusinesses.spices, norvela),
  pointOf(demoPoints.tea, demoBusinesses.tea, samandor),
];

export const points = owned(atFirst, ({ id, business_id }) => ({ id, business_id, trading_point_id: id }));

/** What everybody may know of a point: where it is, and what it is called. */
export const pointAt = ({ the }: Pick<World, 'the'>, id: unknown): TradingPoint | undefined => the(points).find(point => point.id === id);

export const everyModule = { mode: 'PROFESSIONAL', inventory: true, storage: true, accounting: true, payroll: true } as const;
export const noModule = { mode: 'SIMPLE', inventory: false, storage: false, accounting: false, payroll: false } as const;

/** Which parts of the back office each business has switched on. */
export const modules = () =>
  new Map<string, OperationsContext['modules']>([
    [demoBusinesses.greens.id, everyModule],
    [demoBusinesses.bakery.id, { ...everyModule, accounting: false, payroll: false }],
    [demoBusinesses.spices.id, everyModule],
  ]);

