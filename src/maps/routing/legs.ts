/*
 * Builds one route through several places by asking the given engine for one stretch after another
 * and joining the answers. Each answer is checked, also for meeting the one before, before the
 * next stretch is asked for, and a failed check ends the work. Joining merges the lines and moves
 * the shape indices of maneuvers to match, so it relies on those checks.
 */
import { ensure } from '../../base/failure';
import { rowsOf } from '../../base/lenient';
import { isSamePlace, lineOf, type Place, placeIn, type Waypoint, waypointOf } from './geometry';
import { normalizeTypedManeuverGuidance } from './guidance';
import { languageTag } from './narration';
import { isTotal, type Maneuver, type RouteResult } from './route';

type LegRoutes = {
  readonly waypoints: readonly Waypoint[];
  readonly computeLeg: (from: Waypoint, to: Waypoint) => Promise<RouteResult>;
  readonly signal?: AbortSignal;
};

/**
 * Stricter than placeIn, which also takes lists with more than two entries: these coordinates go
 * into the joined line as they are.
 */
const isPlace = (place: unknown): boolean =>
  Array.isArray(place) && place.length === 2 && place.every(degrees => typeof degrees === 'number') && placeIn(place) !== undefined;

/** An engine is somebody else's: its answer is checked. */
function isLegRoute(route: RouteResult | null | undefined): boolean {
  const places = rowsOf(route?.geometry?.coordinates);
  return places.length > 1 && places.every(isPlace) && isTotal(route?.distanceMeters) && isTotal(route?.durationSeconds);
}

/** Joins routes that meet into one. */
function joined(routes: readonly RouteResult[]): RouteResult {
  const line: Place[] = [];
  const parts = routes.map(({ geometry: { coordinates }, legs, maneuvers }) => {
    // The place where two routes meet is stored once, so the next route starts at the last index
    // so far. With 3 places in the line the offset is 2, and index 1 of the next route becomes 3.
    // This must be worked out before the line grows.
    const offset = Math.max(0, line.length - 1);
    for (const place of line.length ? coordinates.slice(1) : coordinates) line.push(place);
    const moved = (index: number | undefined) => (index === undefined ? undefined : index + offset);
    const shifted = (maneuver: Maneuver): Maneuver => {
      // Indices are checked against this route's own line before they move; one outside it becomes
      // undefined and stays so.
      const guidance = normalizeTypedManeuverGuidance(maneuver, coordinates.length);
      const { beginShapeIndex, endShapeIndex } = guidance;
      return { ...maneuver, ...guidance, beginShapeIndex: moved(beginShapeIndex), endShapeIndex: moved(endShapeIndex) };
    };
    return { legs: legs.map(leg => ({ ...leg, maneuvers: leg.maneuvers.map(shifted) })), maneuvers: maneuvers.map(shifted) };
  });
  // The joined route keeps a language only if all its parts agree on it.
  const [first, ...others] = routes.map(({ narrationLanguage }) => languageTag(narrationLanguage));
  const sum = (name: 'distanceMeters' | 'durationSeconds') => routes.reduce((total, route) => total + route[name], 0);
  return {
    distanceMeters: sum('distanceMeters'),
    durationSeconds: sum('durationSeconds'),
    geometry: lineOf(line),
    legs: parts.flatMap(({ legs }) => legs),
    maneuvers: parts.flatMap(({ maneuvers }) => maneuvers),
    narrationLanguage: others.every(other => other === first) ? first : null,
  };
}

/** One route through all places, for an engine that only goes from one to the next. */
export async function computeNativeRouteWaypoints({ waypoints, computeLeg, signal }: LegRoutes): Promise<RouteResult> {
  const places = waypoints.map(({ lat, lon }) => placeIn([lon, lat]));
  ensure(places.length > 1 && places.every(place => place !== undefined), 'invalid_native_route_waypoints');
  const routes: RouteResult[] = [];
  // The index counts from 0 while the list starts at the second place, so places[index] is the
  // place before this one.
  for (const [index, place] of places.slice(1).entries()) {
    ensure(!signal?.aborted, 'aborted');
    const route = await computeLeg(waypointOf(places[index]!), waypointOf(place!));
    // The signal isn't passed to computeLeg, so an abort during the wait is noticed only here, and
    // the answer is thrown away.
    ensure(!signal?.aborted, 'aborted');
    ensure(isLegRoute(route), 'invalid_native_route_leg');
    const end = routes.at(-1)?.geometry.coordinates.at(-1);
    // The ends must be exactly equal. Joining drops the first place of each later route, which
    // would lose a point if they differed.
    ensure(!end || isSamePlace(end, route.geometry.coordinates[0]), 'disconnected_native_route_legs');
    routes.push(route);
  }
  const route = routes.length > 1 ? joined(routes) : routes[0]!;
  // Sums are new numbers: they can overflow even when each part was valid.
  ensure(isTotal(route.distanceMeters) && isTotal(route.durationSeconds), 'invalid_native_route_totals');
  return route;
}
