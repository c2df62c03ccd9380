/*
 * Turns the untyped answer of an offline engine into a RouteResult. The route's own line is read
 * first, since nothing else matters without two places, and it then stands in for legs that bring
 * no line. Maneuvers come next, then legs, whose summaries are handed on when the route's totals
 * are read.
 */
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { rowsOf, textOf } from '../../base/lenient';
import { lineOf, type Place, placeIn, placesIn, waypointOf } from './geometry';
import { normalizeTypedManeuverGuidance } from './guidance';
import { languageTag } from './narration';
import { type Maneuver, type RouteLeg, type RouteResult, totalsIn } from './route';

/**
 * Each name that an engine may use, with its factor to metres or seconds: a distanceKm of 2.5
 * means 2500.
 */
const units = {
  distanceMeters: { distanceMeters: 1, distanceKm: 1000 },
  durationSeconds: { durationSeconds: 1, durationSec: 1, timeSec: 1 },
};

/**
 * Only null or undefined moves on to the next source; an empty list stays and gives no places.
 */
const lineIn = (value: Fields, otherwise?: readonly Place[]): Place[] =>
  placesIn(fieldsOf(value['geometry'])['coordinates'] ?? value['coordinates'] ?? otherwise);

/** The maneuvers along some places; their indices point into a line of `length` places. */
const maneuversIn = (list: unknown, places: readonly Place[], length: number): readonly Maneuver[] =>
  rowsOf(list).map(fieldsOf).flatMap(maneuver => {
    const [instruction, totals] = [textOf(maneuver['instruction']), totalsIn(maneuver, units)];
    if (!instruction && !totals.distanceMeters && !totals.durationSeconds) return [];
    const at = fieldsOf(maneuver['location']);
    // A maneuver without a valid location is put at the start of its line. That place exists, as
    // both callers pass at least two.
    const location = waypointOf(placeIn([at['lon'] ?? maneuver['lon'], at['lat'] ?? maneuver['lat']]) ?? places[0]!);
    return [{ ...normalizeTypedManeuverGuidance(maneuver, length), instruction, ...totals, location }];
  });

/** The route that an engine answers, in whichever of its forms; none without a line. */
export function routeOfEngine(answer: unknown): RouteResult | undefined {
  const route = fieldsOf(answer);
  const places = lineIn(route);
  if (places.length < 2) return undefined;
  const maneuvers = maneuversIn(route['maneuvers'], places, places.length);

  const legs = rowsOf(route['legs']).filter(isObject).flatMap((leg): readonly RouteLeg[] => {
    const own = lineIn(leg, places);
    if (own.length < 2) return [];
    // A list of the leg's own counts even when it is empty; otherwise the leg gets the route's
    // maneuvers. Indices are checked against the whole route's line in both cases.
    const along = Array.isArray(leg['maneuvers']) ? maneuversIn(leg['maneuvers'], own, places.length) : maneuvers;
    // Fields in the summary win over the same ones on the leg itself.
    return [{ summary: totalsIn({ ...leg, ...fieldsOf(leg['summary']) }, units, along), geometry: lineOf(own), maneuvers: along }];
  });

  const [totals, geometry] = [totalsIn(route, units, legs.map(({ summary }) => summary)), lineOf(places)];
  return {
    ...totals,
    geometry,
    legs: legs.length ? legs : [{ summary: totals, geometry, maneuvers }],
    maneuvers,
    isFallback: Boolean(route['isFallback']),
    source: 'offline',
    narrationLanguage: languageTag(route['narrationLanguage']),
  };
}
