/*
 * Checks what a ride does with its routes: keeping a saved one, fitting and colouring its line,
 * cutting off what has been travelled, joining legs and finding the speed limit that holds.
 * Everything goes through the public index except routeAlong, which builds sample routes. Fixtures
 * are small lines with places at even distances, so the expected indexes and metres can be worked
 * out by hand. The tests of joining replace the router by a function that returns prepared routes.
 */
import { expect, test, vi } from 'vitest';
import { encodedLine } from '../../../core/maps/roads';
import {
  activeRouteContinuityPackageToRouteResult,
  buildActiveRideRouteOverviewCameraStop,
  buildActiveRouteLineGradient,
  buildRemainingActiveRouteLineCoordinates,
  computeNativeRouteWaypoints,
  isActiveRouteContinuityPackage,
  resolveActiveRideFixedOverlayLayout,
  resolveValhallaNarrationLanguage,
  selectCurrentRouteStreetSourceSegment,
  shouldRejectActiveRouteDowngrade,
} from '.';
import type { Place } from './geometry';
import { routeAlong } from './route';

const line: Place[] = [[68, 38], [68.001, 38]];
/**
 * A package that is just complete; tests spread it and replace single fields. A latitude given as
 * text and a ride version of 0 are both meant to pass.
 */
const saved = {
  schema_version: 'active_route_continuity.v1',
  source: 'server_canonical',
  package_id: 'p',
  package_checksum: 'c',
  ride_id: 'r',
  ride_version: 0,
  route_event_version: 3,
  route_role: 'full_ride',
  generated_at: '2026-01-01T00:00:00Z',
  waypoints: [{ lat: '38', lon: 68 }, { lat: 38, lon: 68.001 }],
  distance_km: 0.8,
  duration_min: 9.5,
  polyline: encodedLine(line),
};

test('a kept route of the server stays until the server has another', () => {
  const maneuvers = [{ instruction: 'Go' }];
  // Both places of this geometry are out of range, a longitude of 200 and a latitude of 100, so
  // the line has to come from the polyline. 0.8 km become 800 metres and 9.5 minutes 570 seconds.
  const route = activeRouteContinuityPackageToRouteResult({ ...saved, geometry: { coordinates: [[200, 0], [0, 100]] }, maneuvers });
  expect(route).toMatchObject({ distanceMeters: 800, durationSeconds: 570, geometry: { coordinates: line }, isFallback: false, source: 'online' });
  expect(route?.legs).toMatchObject([{ maneuvers }]);
  // The source alone marks the candidate as a fallback, even where its flag says otherwise.
  expect(shouldRejectActiveRouteDowngrade({ savedPackage: saved, candidateRoute: { source: 'fallback', isFallback: false } })).toBe(true);
  expect(shouldRejectActiveRouteDowngrade({ savedPackage: saved, candidateRoute: route })).toBe(false);
  // With nothing saved there is nothing to defend, so even a fallback is accepted.
  expect(shouldRejectActiveRouteDowngrade({ savedPackage: null, candidateRoute: { isFallback: true } })).toBe(false);
  // The check of a package doesn't notice a damaged line; only the conversion does, and it answers
  // null. Callers therefore have to handle null after a successful check.
  const cutOff = { ...saved, polyline: saved.polyline.slice(0, -1) };
  expect([isActiveRouteContinuityPackage(cutOff), activeRouteContinuityPackageToRouteResult(cutOff)]).toEqual([true, null]);
});

test.each([
  { schema_version: 'active_route_continuity.v2' },
  { ride_version: 1.5 },
  { route_role: 'detour' },
  { ride_id: ' ' },
  { waypoints: saved.waypoints.slice(1) },
  { distance_km: '12' },
  { polyline: ' ' },
])('a package with %j is none', fault => expect(isActiveRouteContinuityPackage({ ...saved, ...fault })).toBe(false));

test('the map of a ride leaves room for what lies over it', () => {
  // The columns are controls, compass and road badge. For 34 that is 148 + 34 = 182, then 52 and 2
  // more; 20.5 rounds up to 21, while 5 and undefined are raised to 12.
  expect([34, 5, 20.5, undefined].map(inset => Object.values(resolveActiveRideFixedOverlayLayout(inset)))).toEqual([
    [182, 234, 184],
    [160, 212, 162],
    [169, 221, 171],
    [160, 212, 162],
  ]);
});

test('an overview shows the whole route, and who is beside it', () => {
  const padding = { paddingTop: 10.5, paddingRight: -3, paddingBottom: NaN, paddingLeft: 0 };
  // The extra place lies west and north of the route, so it moves one corner's longitude and the
  // other's latitude.
  const stop = { routeCoordinates: line, includeCoordinates: [[67, 39] as const], padding, compassMode: 'follow_heading' };
  expect(buildActiveRideRouteOverviewCameraStop({ ...stop, directionHeadingDegrees: -30 })).toEqual({
    bounds: { ne: [68.001, 39], sw: [67, 38] },
    padding: { paddingTop: 11, paddingRight: 0, paddingBottom: 0, paddingLeft: 0 },
    heading: 330,
    pitch: 0,
    animationMode: 'easeTo',
    animationDuration: 650,
  });
  // A duration of null means 0 here, whereas a missing one gave 650 above. The heading of 90 is
  // ignored unless the compass follows it.
  expect(buildActiveRideRouteOverviewCameraStop({ ...stop, compassMode: 'north', directionHeadingDegrees: 90, animationDurationMs: null })).toMatchObject({
    heading: 0,
    animationDuration: 0,
  });
  // Together with the extra place there would be two, yet a single place of the route isn't
  // enough.
  expect(buildActiveRideRouteOverviewCameraStop({ ...stop, routeCoordinates: line.slice(1) })).toBeNull();
});

const clear = 'rgba(0,0,0,0)';
// The colour fades in over 12 metres by default, 0.012 of 1000. At 995 the fade would end beyond
// the line, so full colour is set at 1. An unknown length, or progress past the end, leaves the
// line transparent.
test.each([
  [{}, [0, clear, 1, clear]],
  [{ totalRouteMeters: 1000, progressMeters: 5000 }, [0, clear, 1, clear]],
  [{ totalRouteMeters: 1000 }, [0, clear, 0.012, 'red', 1, 'red']],
  [{ totalRouteMeters: '1000', progressMeters: 500 }, [0, clear, 0.5, clear, 0.512, 'red', 1, 'red']],
  [{ totalRouteMeters: 1000, progressMeters: 995 }, [0, clear, 0.995, clear, 1, 'red']],
  [{ totalRouteMeters: 1000, fadeDistanceMeters: 0 }, [0, 'red', 1, 'red']],
])('after %j the line has the colours %j', (travelled, stops) => {
  expect(buildActiveRouteLineGradient({ ...travelled, color: 'red' })).toEqual(['interpolate', ['linear'], ['line-progress'], ...stops]);
});

test('without a fade the line begins at once', () => {
  // Stops of an interpolation must rise strictly, so two colours can't meet at 0.5; a step can
  // jump there.
  const travelled = { totalRouteMeters: 1000, progressMeters: 500, fadeDistanceMeters: -1 };
  expect(buildActiveRouteLineGradient({ ...travelled, color: 'red' })).toEqual(['step', ['line-progress'], clear, 0.5, 'red']);
});

/**
 * Of the five, only the longitude of 999 is left out; the repeated first place stays, which makes
 * four.
 */
const equator: Place[] = [[68, 0], [68, 0], [999, 0], [68.002, 0], [68.003, 0]];
const ahead = (progressMeters: unknown) => buildRemainingActiveRouteLineCoordinates({ coordinates: equator, progressMeters });

test('what lies ahead begins where somebody is', () => {
  expect(ahead('')).toHaveLength(4);
  // On the equator 0.001 degrees are about 111.19 metres, so the cut falls between two places and
  // a new one is put there. The whole line has some 334 metres, which is why 400 leaves nothing.
  const [here, ...rest] = ahead(111.19)!;
  expect(here![0]).toBeCloseTo(68.001, 5);
  expect(rest).toEqual([[68.002, 0], [68.003, 0]]);
  expect(ahead(400)).toBeNull();
});

// Only the part before the first hyphen or underscore counts, in any case. Uzbek is told in
// Russian and marked as a fallback, as is English for an unlisted language.
test.each([
  ['es-419', 'es-ES', false],
  ['uz', 'ru-RU', true],
  ['EN_gb', 'en-US', false],
  ['fr', 'en-US', true],
  [undefined, 'en-US', true],
])('an app in %s hears routes in %s', (app, language, isFallback) => {
  expect(resolveValhallaNarrationLanguage(app)).toEqual({ language, isFallback });
});

const maneuver = { instruction: 'Go', distanceMeters: 1, durationSeconds: 1, location: { lat: 38, lon: 68 }, beginShapeIndex: 1 };
/**
 * Places lie one degree of longitude apart, so along(68, 5) ends at 72, exactly where along(72, 4)
 * begins.
 */
const along = (from: number, places: number, narrationLanguage = 'ru-RU') => ({
  ...routeAlong(Array.from({ length: places }, (_, index): Place => [from + index, 38]), { maneuvers: [maneuver] }),
  narrationLanguage,
});
const waypoints = [68, 72, 75, 77].map(lon => ({ lat: 38, lon }));

test('routes from place to place become one', async () => {
  const routes = [along(68, 5), along(72, 4), along(75, 3)];
  // A call is recorded before its implementation runs, so the length is already 1 during the first
  // one; hence the - 1.
  const computeLeg = vi.fn(async () => routes[computeLeg.mock.calls.length - 1]!);
  const route = await computeNativeRouteWaypoints({ waypoints, computeLeg });
  // 5 + 4 + 3 places less the two shared ones make 10. The legs begin at 0, 4 and 7, which turns
  // each maneuver's index of 1 into 1, 5 and 8.
  expect(route.geometry.coordinates).toHaveLength(10);
  expect(route.maneuvers.map(({ beginShapeIndex }) => beginShapeIndex)).toEqual([1, 5, 8]);
  expect(route.legs.map(({ maneuvers }) => maneuvers[0]!.beginShapeIndex)).toEqual([1, 5, 8]);
  expect(route.distanceMeters).toBeCloseTo(routes.reduce((sum, each) => sum + each.distanceMeters, 0));
  expect(route.narrationLanguage).toBe('ru-RU');
  // A single leg needs no joining: toBe demands the very object that computeLeg returned.
  expect(await computeNativeRouteWaypoints({ waypoints: waypoints.slice(0, 2), computeLeg: async () => routes[0]! })).toBe(routes[0]);
});

// The first route begins a degree beyond the end of the leg before it; the second has only one
// place; the third has no usable duration.
test.each([
  ['disconnected_native_route_legs', along(73, 4)],
  ['invalid_native_route_leg', along(72, 1)],
  ['invalid_native_route_leg', { ...along(72, 4), durationSeconds: NaN }],
])('%s', async (code, second) => {
  const computeLeg = async ({ lon }: { lon: number }) => (lon === 68 ? along(68, 5) : second);
  await expect(computeNativeRouteWaypoints({ waypoints, computeLeg })).rejects.toThrow(code);
});

test('nobody computes on for someone who has left', async () => {
  const leaving = new AbortController();
  // Aborts while the first leg is computed and still returns a good route, so the rejection can
  // only come from looking at the signal afterwards. The single call shows that legs are requested
  // one after the other.
  const computeLeg = vi.fn(async () => (leaving.abort(), along(68, 5)));
  await expect(computeNativeRouteWaypoints({ waypoints, computeLeg, signal: leaving.signal })).rejects.toThrow('aborted');
  expect(computeLeg).toHaveBeenCalledOnce();
  await expect(computeNativeRouteWaypoints({ waypoints: [{ lat: 91, lon: 0 }, waypoints[0]!], computeLeg })).rejects.toThrow('invalid_native_route_waypoints');
});

/**
 * Gives the index of the chosen segment, or -1 for none. indexOf compares by identity, so the
 * selection must return the object it was given and not a copy.
 */
const select = (segments: readonly object[], progressMeters: number, legacyBehindLimitMeters?: number) =>
  segments.indexOf(selectCurrentRouteStreetSourceSegment({ segments, progressMeters, legacyBehindLimitMeters }) as object);
const covering = (start: number, end: number) => ({ distanceAlongRouteM: start, coverage_start_m: start, coverage_end_m: end });

test('the limit that holds is that of the stretch where somebody is', () => {
  // At 60 three stretches overlap and the shortest wins, also over the bare point at 60. At 101
  // that point is only 41 metres behind, yet it doesn't count beside stretches with a coverage.
  const covered = [covering(0, 100), covering(50, 80), covering(50, 70), { distanceAlongRouteM: 60 }];
  expect([60, 75, 90, 101, -1].map(progress => select(covered, progress))).toEqual([2, 1, 0, -1, -1]);
  // A coverage of null counts as none, so the last point passed is used if it isn't too far
  // behind: 100 metres will do, 150 only with the wider limit. The point at 300 is nearer to 250
  // but still ahead.
  const points = [0, 100, 300].map(distance_along_route_m => ({ distance_along_route_m, coverageStartM: null, coverageEndM: null }));
  expect([select(points, 200), select(points, 250), select(points, 250, 200)]).toEqual([1, -1, 1]);
});
