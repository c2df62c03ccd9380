/*
 * Brings stored routes, GeoJSON and encoded polylines into two forms: a feature collection that
 * maps can draw, with its bounds, and a full RouteResult. A ride is first normalised to a
 * RouteResult, whose line is then read again as GeoJSON and measured. Where a line has fewer than
 * two usable places the answer is null, and the later steps pass that on. Without a known road, a
 * straight line through the stops takes its place. Small readers take the text and totals of a
 * route's first maneuver.
 */
import type { Feature, FeatureCollection, LineString } from 'geojson';
import type { LonLat } from '../../../base/earth';
import { fieldsOf, isObject } from '../../../base/json';
import { numberOf, rowsOf, textOf } from '../../../base/lenient';
import { boundsOf, type Place, placeIn, type Waypoint } from '../geometry';
import { decodePolyline6 } from '../polyline';
import { isTotal, routeAlong, type RouteResult, straightRoute, totalIn, type Totals } from '../route';

/** A line as maps draw it. */
type RouteLine = FeatureCollection<LineString> & { readonly features: readonly [Feature<LineString>] };
type RouteBounds = { readonly southwest: LonLat; readonly northeast: LonLat };
type RouteExtract = { readonly geoJson: RouteLine; readonly bounds: RouteBounds };

/**
 * RouteLines are built only here, so whoever holds one can rely on features[0] and on at least two
 * coordinates.
 */
const routeLine = (coordinates: Place[]): RouteLine | null =>
  coordinates.length < 2
    ? null
    : {
        type: 'FeatureCollection',
        features: [{ type: 'Feature', properties: { source: 'backend' }, geometry: { type: 'LineString', coordinates } }],
      };

/** The line of a route, encoded with six decimals, or none when there is no line in it. */
export const decodeValhallaPolyline6ToGeoJson = (polyline: unknown): RouteLine | null => routeLine(decodePolyline6(polyline));

/** A pair that only makes sense the other way round is turned. */
const normalizeLonLat = (pair: unknown): Place | undefined => placeIn(pair) ?? placeIn(rowsOf(pair).slice(0, 2).toReversed());

/**
 * Pairs are counted before the unreadable ones are filtered out, so one good and one bad pair
 * still give a box, around a single point. Swapped pairs aren't turned here, and nothing checks
 * that they lie on the earth.
 */
export function computeBounds(coordinates: unknown): RouteBounds | null {
  const places = rowsOf(coordinates).map(pair => [numberOf(rowsOf(pair)[0]), numberOf(rowsOf(pair)[1])] as const);
  const bounds = places.length > 1 ? boundsOf(places.filter(place => place.every(Number.isFinite))) : null;
  return bounds && { southwest: bounds[0], northeast: bounds[1] };
}

/** The line in what a server or a file calls geometry. */
export function geoJsonGeometryToRoute(value: unknown): RouteLine | null {
  const { type, features, geometry, coordinates } = fieldsOf(value);
  // Only the first feature counts; an empty collection ends in null.
  if (type === 'FeatureCollection') return geoJsonGeometryToRoute(fieldsOf(rowsOf(features)[0])['geometry']);
  if (type === 'Feature') return geoJsonGeometryToRoute(geometry);
  // Pairs are judged one by one, so a list may mix both orders. A pair with both figures within 90
  // fits as it stands and isn't turned.
  return type === 'LineString' ? routeLine(rowsOf(coordinates).map(normalizeLonLat).filter(place => place !== undefined)) : null;
}

/**
 * Each name with its factor to metres. A null under one name lets another speak: distance_meters
 * null beside distance_km 3 gives 3000.
 */
const metres = { distance_meters: 1, distanceMeters: 1, distance_km: 1000, distanceKm: 1000 };
const seconds = {
  duration_seconds: 1,
  durationSeconds: 1,
  duration_sec: 1,
  durationSec: 1,
  duration_min: 60,
  durationMin: 60,
  duration_minutes: 60,
  durationMinutes: 60,
};

/** A route as it was kept with a ride, under whatever names. */
export function normalizeStoredRouteResult(stored: unknown): RouteResult | null {
  if (!isObject(stored)) return null;
  const { geometry, route_geojson, routeGeoJson, polyline, route_polyline, routePolyline, isFallback, is_fallback } = stored;
  // The first name with text in it wins before anything is decoded, so a broken polyline isn't
  // replaced by a good route_polyline.
  const encoded = [polyline, route_polyline, routePolyline].find(textOf);
  // Among the geometries only null or undefined moves on to the next name. The encoded text steps
  // in when the chosen geometry yields no line.
  const line = geoJsonGeometryToRoute(geometry ?? route_geojson ?? routeGeoJson) ?? decodeValhallaPolyline6ToGeoJson(encoded);
  if (!line) return null;
  const source = (['offline', 'online', 'fallback'] as const).find(each => each === stored['source']) ?? 'online';
  // A boolean flag wins over the source: with source "fallback" and is_fallback false, the route
  // is no fallback. Flags of other types are passed over.
  return routeAlong(line.features[0].geometry.coordinates as Place[], {
    distanceMeters: totalIn(stored, metres),
    durationSeconds: totalIn(stored, seconds),
    isFallback: [isFallback, is_fallback].find(flag => typeof flag === 'boolean') ?? source === 'fallback',
    source,
  });
}

export function extractRouteFromRouteResult(route: Pick<RouteResult, 'geometry'> | null): RouteExtract | null {
  // The type comes after the spread, so it holds whatever the geometry calls itself. A null route
  // leaves no coordinates and ends in null.
  const geoJson = geoJsonGeometryToRoute({ ...route?.geometry, type: 'LineString' });
  const bounds = computeBounds(geoJson?.features[0].geometry.coordinates);
  return geoJson && bounds && { geoJson, bounds };
}

/**
 * The ride itself is read only when its route is null or undefined; an empty route object is taken
 * as it is and gives null.
 */
export const extractRouteFromRide = (ride: unknown): RouteExtract | null =>
  extractRouteFromRouteResult(normalizeStoredRouteResult(fieldsOf(ride)['route'] ?? ride));

type Stops = { readonly pickup: Waypoint; readonly stop?: Waypoint | null; readonly destination: Waypoint };

/**
 * The order of the places is the order of travel. Without a stop the line has two places, with one
 * it has three.
 */
export const buildFallbackRouteResult = ({ pickup, stop, destination }: Stops): RouteResult =>
  straightRoute([pickup, ...(stop ? [stop] : []), destination].map(({ lat, lon }): Place => [numberOf(lon), numberOf(lat)]));

type Told = Pick<RouteResult, 'maneuvers'> | null | undefined;

/**
 * An empty instruction becomes null, just like a missing route or maneuver.
 */
export const routeNextInstruction = (route: Told): string | null => textOf(route?.maneuvers[0]?.instruction) || null;

type Summary = { readonly [Name in keyof Totals]: number | null };

/**
 * Each total is judged by itself, so a bad distance doesn't cost a good duration.
 */
export function routeSummaryFromRouteResult(route: Partial<Totals> | null | undefined): Summary {
  const [distanceMeters, durationSeconds] = [numberOf(route?.distanceMeters), numberOf(route?.durationSeconds)];
  return { distanceMeters: isTotal(distanceMeters) ? distanceMeters : null, durationSeconds: isTotal(durationSeconds) ? durationSeconds : null };
}

/**
 * Without a first maneuver, undefined is passed on and both totals come out as null.
 */
export const routeNextManeuverSummary = (route: Told): Summary => routeSummaryFromRouteResult(route?.maneuvers[0]);
