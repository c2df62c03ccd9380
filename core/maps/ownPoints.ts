/*
 * Answers which points a person works at, as rows for a city map. The points are first narrowed by
 * city and business on their records; only then does found build the rows, because the filters by
 * map section and by text need the computed position and the joined names. The page is cut last,
 * so that its cursor counts matching rows only.
 */
import { says } from '../../src/base/spelling';
import type { TradingPoint } from '../../src/runtime/records';
import { sha256 } from '../digest';
import { changes } from '../changes';
import { businessAt, pointFor, points } from '../market/businesses';
import { marketAt } from '../market/places';
import { ask, type Operation } from '../operation';
import { ownAtWork } from '../own';
import { stallOf } from './marketPlan';
import { plane } from './plane';

const found = ({ the }: Operation, point: TradingPoint) => {
  // The market has to exist, since plane reads its location straight away.
  const market = marketAt(point.market_id)!;
  const [longitude, latitude] = plane(market).position(stallOf(point).spot);
  return {
    venue_id: market.id,
    trading_point_id: point.id,
    business_id: point.business_id,
    market_id: market.id,
    business_name: businessAt({ the }, point.business_id)?.name,
    point_label: point.label,
    name: point.label,
    venue_name: point.market_name,
    venue_kind: 'MARKET',
    location_description: point.current_location?.location_description,
    address: market.address,
    publication: 'PUBLIC',
    availability: { state: 'OPEN' },
    position: { longitude, latitude },
  };
};
type Found = ReturnType<typeof found>;

/**
 * Without min_lon no section is asked for and every row passes. Otherwise all four bounds are
 * compared as numbers, edges included.
 */
const isIn = ({ position }: Found, { min_lon, max_lon, min_lat, max_lat }: Operation['body']) =>
  min_lon === undefined ||
  (position.longitude >= Number(min_lon) &&
    position.longitude <= Number(max_lon) &&
    position.latitude >= Number(min_lat) &&
    position.latitude <= Number(max_lat));

const isCalled = ({ point_label, business_name, venue_name, location_description }: Found, query: unknown) =>
  says(query, [point_label, business_name, venue_name, location_description]);

/** The points at which a person works, on the map of a city. */
export const ownPoints = [
  ask('/commerce-map/own-points', request => {
    const { the, actor, body } = request;
    const { country_code, city_id, business_id = null, search_epoch, query, limit, cursor } = body;
    // Null is in the list beside the point's own business, so a request without a business matches
    // every point, while a given id matches only its own.
    const own = ownAtWork(request, points, 'points_view')
      .filter(point => point.selected_city_id === city_id && [null, point.business_id].includes(business_id as null))
      .map(point => found(request, pointFor(request, point)))
      .filter(row => isIn(row, body) && isCalled(row, query));
    // The cursor is the offset of the next row as text. With 45 rows and a limit of 20 it goes
    // "20", "40" and then null, as 60 is past the end.
    const start = Number(cursor ?? 0);
    const end = start + Number(limit ?? 20);
    return {
      projection: 'SELLER_OWN_ONLY',
      actor_user_id: actor.id,
      scope: { country_code, city_id, business_id },
      search_epoch,
      generation: sha256(`${city_id} ${the(changes).count}`),
      results: own.slice(start, end),
      next_cursor: end < own.length ? String(end) : null,
      partial: end < own.length,
    };
  }),
];
