import { randomUUID } from 'node:crypto';
import type { Business, Market, OperationsContext, TradingPoint } from '../../src/runtime/records';
import { changes } from '../changes';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { refuse, type Request } from '../router';
import { members, membershipOf, ownerOf } from './members';
import { fits, type Operation, page, post, read } from './operation';
import { cities, demoMarkets, markets } from './places';

const { keldora, norvela, samandor } = demoMarkets;
const { owner, seller } = demoPeople;

const business = (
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
  business(demoBusinesses.greens, 'Vegetables, herbs and fruit of the season', keldora),
  business(demoBusinesses.bakery, 'Flatbread and sambusa', keldora),
  business(demoBusinesses.spices, 'Spices, nuts and dried fruit', norvela, seller),
  business(demoBusinesses.tea, 'Tea, sweets and nuts', samandor),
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

export const points = (): TradingPoint[] => [
  pointOf(demoPoints.greensFront, demoBusinesses.greens, keldora),
  pointOf(demoPoints.greensBack, demoBusinesses.greens, keldora),
  pointOf(demoPoints.bakery, demoBusinesses.bakery, keldora),
  pointOf(demoPoints.spices, demoBusinesses.spices, norvela),
  pointOf(demoPoints.tea, demoBusinesses.tea, samandor),
];

const everyModule = { mode: 'PROFESSIONAL', inventory: true, storage: true, accounting: true, payroll: true } as const;
const noModule = { mode: 'SIMPLE', inventory: false, storage: false, accounting: false, payroll: false } as const;

/** Which parts of the back office each business has switched on. */
export const modules = () =>
  new Map<string, OperationsContext['modules']>([
    [demoBusinesses.greens.id, everyModule],
    [demoBusinesses.bakery.id, { ...everyModule, accounting: false, payroll: false }],
    [demoBusinesses.spices.id, everyModule],
  ]);

const own = ({ the, actor }: Operation): Business[] =>
  the(businesses).filter(({ id }) => membershipOf(the(members), actor.id, id));

/** The point that a request names, if it belongs to the business of its path. */
export const pointIn = ({ the, at }: Pick<Operation<'{business}'>, 'the' | 'at'>, wanted: unknown): string =>
  the(points).find(({ id, business_id }) => id === wanted && business_id === at.business)?.id ?? refuse(403, 'point_scope_denied');

/** The points of a business that the person who asks may know of. */
export const pointsSeen = (request: Operation<'{business}'>): TradingPoint[] => {
  const { trading_point_id, grant_scope } = request.member;
  const [point, market] = [trading_point_id, grant_scope?.market_id];
  const isIn = ({ id, market_id }: TradingPoint) => (!point || id === point) && (!market || market_id === market);
  return request.the(points).filter(each => each.business_id === request.at.business && isIn(each));
};

/** Businesses, the points where they trade, and what the person who asks may do there. */
export const trading = [
  read('/memberships', ({ the, actor, query }) => {
    const own = the(members).filter(({ user_id }) => user_id === actor.id);
    const nameOf = (business: string) => the(businesses).find(({ id }) => id === business)?.name;
    return page(own.map(each => ({ ...each, business_name: nameOf(each.business_id) })), query);
  }),
  read('/businesses', request => {
    const { query } = request;
    const found = own(request).filter(
      business => fits(business, query, 'country_code', 'city_id') && (query['business_id'] ?? business.id) === business.id,
    );
    return page(found, query);
  }),

  post('/businesses', ({ the, actor, body }) => {
    const name = String(body['name'] ?? '').trim() || refuse(422, 'business_name_required');
    const market = markets.find(each => fits(each, body as Request['query'], 'country_code', 'city_id'));
    if (!market || !body['city_id']) return refuse(422, 'business_city_unknown');
    const founded = business({ id: randomUUID(), name }, String(body['description'] ?? ''), market, actor);
    the(businesses).push({ ...founded, verification_status: 'PENDING_REVIEW' });
    the(members).push(ownerOf(founded, actor));
    the(modules).set(founded.id, everyModule);
    return founded;
  }),

  read('/businesses/{business}', 'business_view', request => {
    return request.the(businesses).find(({ id }) => id === request.at.business) ?? refuse(404, 'business_unknown');
  }),

  read('/businesses/{business}/trading-points', 'points_view', request => page(pointsSeen(request), request.query)),

  read('/businesses/{business}/operations/context', 'business_view', (request): OperationsContext => {
    const { the, at, actor } = request;
    const { current_revision, role, permissions, grant_scope, trading_point_id } = request.member;
    return {
      business_id: at.business,
      actor_user_id: actor.id,
      name: the(businesses).find(({ id }) => id === at.business)?.name ?? '',
      version: the(changes).version(at.business),
      membership_revision: current_revision,
      membership_role: role,
      permissions,
      modules: the(modules).get(at.business) ?? noModule,
      grant_scope,
      trading_point_id,
      trading_point_label: the(points).find(({ id }) => id === trading_point_id)?.label ?? null,
      as_of: new Date().toISOString(),
      next_validity_boundary: grant_scope?.valid_until ?? null,
    };
  }),

  read('/commerce-map/own-cities', request => {
    const visited = new Set(own(request).map(business => business.city_id));
    const found = cities.filter(city => visited.has(city.id) && fits(city, request.query, 'country_code'));
    return page(
      found.map(({ id, country_code, city_code }) => ({ city_id: id, country_code, city_code })),
      request.query,
    );
  }),
];
