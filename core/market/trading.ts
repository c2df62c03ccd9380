/*
 * Answers which businesses a person belongs to and what they may do there, founds new ones, and
 * lists countries, cities and markets. Founding writes to three stores: the business itself, its
 * owner's membership and its modules. A new business stays in PENDING_REVIEW until the office's
 * request sets it to APPROVED, and `founded` lists the requests still to be made. Markets pass
 * through `placeNow`, so they are shown with their checked corrections.
 */
import { says } from '../../src/base/spelling';
import { randomUUID } from 'node:crypto';
import type { Business, Market, OperationsContext } from '../../src/runtime/records';
import { changes } from '../changes';
import { fits, type Operation, page, post, read } from '../operation';
import { own } from '../own';
import { type Deed, refuse, type Request } from '../router';
import { businessAt, businesses, businessOf, everyModule, modules, noModule, pointAt, pointFor, points } from './businesses';
import { makeOwner, members, membershipOf } from './members';
import type { World } from '../world';
import { cities, countries, marketIn, markets } from './places';
import { placeNow } from './venues';

/**
 * Membership is looked up for each business in turn, so the result keeps the order of the store.
 */
const theirs = ({ the, actor }: Operation): Business[] =>
  the(businesses).filter(({ id }) => membershipOf({ the }, actor.id, id));

/**
 * Only this one status counts as waiting; a business without any status is not listed as new.
 */
const unverified = ({ verification_status }: Business): boolean => verification_status === 'PENDING_REVIEW';

/** The new businesses at which the office still has to look. */
export const founded = (the: World['the']): readonly Deed[] =>
  the(businesses).filter(unverified).map(({ id }) => [`/office/businesses/${id}/verify`, {}]);

/** Businesses, the points where they trade, and what the person who asks may do there. */
export const trading = [
  read('/memberships', request => {
    const { the, query } = request;
    // A membership whose business isn't found is still listed, with an undefined name.
    const nameOf = (business: string) => businessAt({ the }, business)?.name;
    return page(own(request, members).map(each => ({ ...each, business_name: nameOf(each.business_id) })), query);
  }),
  read('/businesses', request => {
    const { query } = request;
    // Without a business_id in the query, each business is compared with its own id, which lets it
    // through.
    const found = theirs(request).filter(
      business => fits(business, query, 'country_code', 'city_id') && (query['business_id'] ?? business.id) === business.id,
    );
    return page(found, query);
  }),

  post('/businesses', ({ the, actor, body }) => {
    // A missing name becomes an empty text rather than "undefined", and one of spaces alone is
    // trimmed to empty, so both are refused.
    const name = String(body['name'] ?? '').trim() || refuse(422, 'business_name_required');
    // The body serves as the query here: the first market that fits its country and city is handed
    // on to `businessOf`.
    const market = markets.find(each => fits(each, body as Request['query'], 'country_code', 'city_id'));
    if (!market || !body['city_id']) return refuse(422, 'business_city_unknown');
    const described = businessOf({ id: randomUUID(), name }, String(body['description'] ?? ''), market, actor);
    // The status is set after the spread so that it replaces any that `businessOf` gave. This same
    // object is stored, owned and returned.
    const business = { ...described, verification_status: 'PENDING_REVIEW' };
    the(businesses).push(business);
    makeOwner({ the }, actor, business);
    the(modules).set(business.id, everyModule);
    return business;
  }),
  post('/office/businesses/{owner}/verify', ({ the, at }) => {
    // The approval is written into the record found here, so that has to be the stored one and not
    // a copy. Approving twice changes nothing more.
    const business = businessAt({ the }, at.owner) ?? refuse(404, 'business_unknown');
    return Object.assign(business, { verification_status: 'APPROVED' });
  }),

  read('/businesses/{business}', 'business_view', request => businessAt(request, request.at.business) ?? refuse(404, 'business_unknown')),

  read('/businesses/{business}/trading-points', 'points_view', request => {
    // Who asks for no page of them looks for one among all.
    const { items, has_more } = page(own(request, points), { limit: '100', ...request.query });
    // Only the points on this page are worked out, as paging comes first.
    return { items: items.map(point => pointFor(request, point)), has_more };
  }),

  read('/businesses/{business}/operations/context', 'business_view', (request): OperationsContext => {
    const { the, at, actor } = request;
    // When the grant has an end, it is also the answer's next_validity_boundary; otherwise that is
    // null.
    const { current_revision, role, permissions, grant_scope, trading_point_id } = request.member;
    return {
      business_id: at.business,
      actor_user_id: actor.id,
      name: businessAt({ the }, at.business)?.name ?? '',
      version: the(changes).version(at.business),
      membership_revision: current_revision,
      membership_role: role,
      permissions,
      modules: the(modules).get(at.business) ?? noModule,
      grant_scope,
      trading_point_id,
      trading_point_label: pointAt(request, trading_point_id)?.label ?? null,
      as_of: new Date().toISOString(),
      next_validity_boundary: grant_scope?.valid_until ?? null,
    };
  }),

  read('/commerce-map/own-cities', request => {
    // A set, so that a city with several businesses is listed once. The result follows the order
    // of `cities`.
    const visited = new Set(theirs(request).map(business => business.city_id));
    const found = cities.filter(city => visited.has(city.id) && fits(city, request.query, 'country_code'));
    return page(
      found.map(({ id, country_code, city_code }) => ({ city_id: id, country_code, city_code })),
      request.query,
    );
  }),
];

export const places = [
  read('/onboarding/countries', () => countries),

  read('/onboarding/cities', ({ query }) => {
    const { country_code, q } = query;
    // Without a country_code no city matches, and the list is empty.
    const items = cities.filter(city => city.country_code === country_code && says(q, [city.name]));
    return { country_code, items };
  }),

  read('/markets', request => {
    const { query } = request;
    // Compares with the names in all languages, so the reader's own language plays no part in what
    // is found.
    const isCalled = ({ names }: Market) => says(query['q'], Object.values(names ?? {}));
    // Corrections are added after filtering and paging, so the search sees the names and cities as
    // first written.
    const { items, has_more } = page(markets.filter(market => fits(market, query, 'country_code', 'city_id') && isCalled(market)), query);
    return { items: items.map(market => placeNow(request, market)), has_more };
  }),
  read('/markets/{market}', request => placeNow(request, marketIn(request.at.market))),
];
