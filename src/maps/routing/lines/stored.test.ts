/*
 * Tests how encoded lines, GeoJSON and stored routes become drawable lines, bounds and route
 * results. One encoded line and its three decoded places serve several of the cases. A small
 * helper takes the coordinates out of a result, or null, so that both can be compared in the same
 * way.
 */
import { expect, test } from 'vitest';
import {
  buildFallbackRouteResult,
  computeBounds,
  decodeValhallaPolyline6ToGeoJson,
  extractRouteFromRide,
  geoJsonGeometryToRoute,
  normalizeStoredRouteResult,
  routeNextInstruction,
  routeNextManeuverSummary,
} from '.';

const encoded = '_izlhA~rlgdF_{geC~ywl@_kwzCn`{nI';
const decoded = [[-120.2, 38.5], [-120.95, 40.7], [-126.453, 43.252]];
const drawn = (line: ReturnType<typeof geoJsonGeometryToRoute>) => line?.features[0].geometry.coordinates ?? null;

// A line needs two whole places: the second text holds only one, and the fourth breaks off within
// its second place.
test.each([
  [encoded, decoded],
  ['_izlhA~rlgdF', null],
  ['  ', null],
  ['_izlhA~rlgdF_{geC', null],
  ['\n\u0001', null],
  ['~'.repeat(300), null],
])('the line %j', (text, positions) => expect(drawn(decodeValhallaPolyline6ToGeoJson(text))).toEqual(positions));

const lineString = (...coordinates: unknown[]) => ({ type: 'LineString', coordinates });

// In [38.5, 120.3] the second figure is too large for a latitude, so the pair is turned. [38.5,
// '68.7'] makes sense as it stands and stays, with its text read as a number. [200, 100] fits
// neither way and is left out.
test('places that are written the wrong way round are turned', () => {
  const feature = { type: 'Feature', geometry: lineString([38.5, 120.3], [38.5, '68.7'], [200, 100], [120, 39]) };
  expect(drawn(geoJsonGeometryToRoute({ type: 'FeatureCollection', features: [feature] }))).toEqual([[120.3, 38.5], [38.5, 68.7], [120, 39]]);
  expect(geoJsonGeometryToRoute({ type: 'Polygon', coordinates: feature.geometry.coordinates })).toBeNull();
});

// Each case is laid over a route that has just an encoded line. The first has no duration: 360
// seconds for 2500 metres amount to 25 km/h. An unknown source counts as online, and an explicit
// is_fallback wins over what the source suggests.
test.each([
  [{ distance_km: 2.5 }, { distanceMeters: 2500, durationSeconds: 360, source: 'online', isFallback: false }],
  [{ distance_meters: null, distance_km: 3, duration_min: 10 }, { distanceMeters: 3000, durationSeconds: 600 }],
  [{ distance_meters: '1200', duration_sec: 5 }, { distanceMeters: 1200, durationSeconds: 5 }],
  [{ source: 'server' }, { source: 'online', isFallback: false }],
  [{ source: 'fallback' }, { source: 'fallback', isFallback: true }],
  [{ source: 'fallback', is_fallback: false }, { source: 'fallback', isFallback: false }],
  [{ route_geojson: lineString([68, 38], [69, 38]) }, { geometry: lineString([68, 38], [69, 38]) }],
])('a stored route with %j', (stored, route) => {
  expect(normalizeStoredRouteResult({ geometry: null, route_polyline: ` ${encoded} `, ...stored })).toMatchObject(route);
});

test('a negative length is measured instead', () => {
  // 0.009 degrees of latitude are about a kilometre. Precision 0 lets the result differ by less
  // than half a metre.
  const route = normalizeStoredRouteResult({ geometry: lineString([68, 38], [68, 38.009]), distance_km: -1 });
  expect(route?.distanceMeters).toBeCloseTo(1000.8, 0);
});

test('the route of a ride, or the ride itself, is ready to be drawn', () => {
  const bounds = { southwest: [-126.453, 38.5], northeast: [-120.2, 43.252] };
  expect(extractRouteFromRide({ route: { polyline: encoded } })).toMatchObject({ bounds });
  expect(extractRouteFromRide({ polyline: encoded })).toMatchObject({ bounds });
  expect([extractRouteFromRide('ride'), extractRouteFromRide({ route: {} })]).toEqual([null, null]);
  // The unreadable pair adds nothing to the box, yet it counts towards the two pairs that are
  // needed; a single pair gives null.
  expect(computeBounds([[1, 2], [null, 'x']])).toEqual({ southwest: [1, 2], northeast: [1, 2] });
  expect(computeBounds([[1, 2]])).toBeNull();
});

test('without a road, the line leads through the stop and has nothing to say', () => {
  // Pickup and destination are the same place here, and the line still keeps all three.
  const route = buildFallbackRouteResult({ pickup: { lat: 38, lon: 68 }, stop: { lat: 39, lon: 68 }, destination: { lat: 38, lon: 68 } });
  expect(route).toMatchObject({ isFallback: true, source: 'fallback', legs: [{ maneuvers: [] }] });
  expect(route.geometry.coordinates).toHaveLength(3);
  expect([routeNextInstruction(route), routeNextManeuverSummary(route)]).toEqual([null, { distanceMeters: null, durationSeconds: null }]);
});
