/*
 * Checks a saved package with a ride's route and turns it into a RouteResult. The type guard runs
 * first both in the conversion and in the downgrade check, so a value that fails the schema counts
 * as no package at all. The line comes from the GeoJSON geometry where that holds two places, and
 * from the encoded polyline otherwise. The remaining helpers tell whether a route is a fallback
 * and whether it has a line.
 */
import { isCount } from '../../base/count';
import { fieldsOf } from '../../base/json';
import { rowsOf, textOf } from '../../base/lenient';
import { as, json, type Of, oneOf, record, when } from '../../base/schema';
import { placeIn, placesIn } from './geometry';
import { decodePolyline6 } from './polyline';
import { isTotal, type Maneuver, routeAlong, type RouteResult } from './route';

const filled = when<string>(value => typeof value === 'string' && value.trim() !== '');
const version = when<number>(value => isCount(value));
const amount = when<number>(isTotal);
/**
 * Longitude goes first, as placeIn expects: a lon of 95 passes, a lat of 95 doesn't.
 */
const isOnEarth = (value: unknown) => placeIn([fieldsOf(value)['lon'], fieldsOf(value)['lat']]) !== undefined;

/** The route that the server computed for a ride, kept so that the ride goes on without it. */
const ContinuityPackage = record({
  schema_version: oneOf('active_route_continuity.v1'),
  source: oneOf('server_canonical'),
  package_id: filled,
  package_checksum: filled,
  ride_id: filled,
  ride_version: version,
  route_event_version: version,
  route_role: oneOf('pickup', 'stop', 'dropoff', 'full_ride'),
  generated_at: filled,
  waypoints: when<readonly unknown[]>(list => rowsOf(list).length > 1 && rowsOf(list).every(isOnEarth)),
  distance_km: amount,
  duration_min: amount,
  geometry: json,
  polyline: json,
  maneuvers: json,
});
type ContinuityPackage = Of<typeof ContinuityPackage>;

const coordinatesIn = ({ geometry }: ContinuityPackage) => rowsOf(fieldsOf(geometry)['coordinates']);

/**
 * Beyond the schema, one of the two lines must hold something. Neither is decoded here, so a
 * package can pass and still give null in the conversion.
 */
export function isActiveRouteContinuityPackage(value: unknown): value is ContinuityPackage {
  const found = as(ContinuityPackage, value);
  return found !== undefined && (coordinatesIn(found).length > 1 || textOf(found.polyline) !== '');
}

export function activeRouteContinuityPackageToRouteResult(value: unknown): RouteResult | null {
  if (!isActiveRouteContinuityPackage(value)) return null;
  const drawn = placesIn(coordinatesIn(value));
  // Entries that are no place on the earth have dropped out by now, so two coordinates can shrink
  // to one; then the polyline has to do.
  const places = drawn.length > 1 ? drawn : placesIn(decodePolyline6(value.polyline));
  if (places.length < 2) return null;
  return routeAlong(places, {
    distanceMeters: value.distance_km * 1000,
    durationSeconds: value.duration_min * 60,
    maneuvers: rowsOf(value.maneuvers) as readonly Maneuver[],
    isFallback: false,
    source: 'online',
  });
}

type Candidate = Pick<RouteResult, 'isFallback' | 'source'> | null | undefined;

/**
 * Either mark is enough. Null and undefined give false, so a missing candidate is never rejected
 * as a downgrade.
 */
export const isFallbackRouteResult = (route: Candidate): boolean => route?.isFallback === true || route?.source === 'fallback';

/**
 * Counts the entries without checking that they are places.
 */
export const routeResultHasUsableGeometry = (route: Pick<RouteResult, 'geometry'> | null | undefined): boolean =>
  rowsOf(route?.geometry?.coordinates).length > 1;

/** A straight line doesn't take the place of the server's road. */
export const shouldRejectActiveRouteDowngrade = ({ savedPackage, candidateRoute }: { savedPackage: unknown; candidateRoute: Candidate }): boolean =>
  isActiveRouteContinuityPackage(savedPackage) && isFallbackRouteResult(candidateRoute);
