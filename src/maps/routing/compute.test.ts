/*
 * Runs `computeRoute` against a mocked `fetch` and small engines, and checks who is asked, in
 * which order, and what comes back. The engine on the device goes first, then the core service,
 * and a straight line marked as a fallback is the last resort. Registered engines are state of the
 * module, so each test has to leave none behind. The last test covers how a walk without a length
 * is drawn.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { encodedLine } from '../../../core/maps/roads';
import { computeRoute, getOfflineRoutingEngine, reconcileWalkingRouteForDisplay, registerOfflineRoutingEngine } from '.';
import { getOfflineEngine, registerOfflineEngine } from './engine';
import { straightRoute } from './route';

/**
 * Without a prepared answer it returns undefined. Reading `ok` from that throws inside
 * `onlineRoute`, which catches it, tries the second way and then leaves the route to the straight
 * line.
 */
const asked = vi.fn<typeof fetch>();
beforeEach(() => void vi.stubGlobal('fetch', asked));
afterEach(() => {
  vi.unstubAllGlobals();
  asked.mockReset();
  registerOfflineRoutingEngine(null);
  registerOfflineEngine(null);
});

const at = (lat: number, lon: number) => ({ lat, lon });
/**
 * 0.009 degrees of latitude are about 1000.8 metres, the length that the straight routes below are
 * measured by.
 */
const [here, there] = [at(38, 68), at(38.009, 68)];
/**
 * The spaces, the small letters and the `/api/` at the end are there to be tidied: the request
 * must still go to one `/api` and name `TJ`.
 */
const online = { coreApiBaseUrl: ' https://core.example/api/ ', countryCode: ' tj ' };
const engineRoute = { coordinates: [[68, 38], [68, '38.009'], [200, 38]], distanceKm: 1.5, durationSec: 90 };
const engine = (answer: unknown = engineRoute, more = {}) => ({ computeRoute: vi.fn(async () => answer), ...more });

test.each([
  [[here], 'At least 2 waypoints required'],
  [[at(0, 0), at(91, 0)], 'Invalid waypoints'],
  [[here, there], 'missing_core_api_base_url'],
  [[here, there], 'routing_country_required', { ...online, countryCode: 'KZ' }],
])('%j is refused: %s', async (waypoints, code, online?: { coreApiBaseUrl: string; countryCode: string }) => {
  await expect(computeRoute({ waypoints, online })).rejects.toThrow(code);
});

// One unusable stop is enough for the straight line between the usable ends, before an engine or
// the service is asked. At 5 km/h, 1000.8 metres take about 721 seconds.
test('an unset stop leaves a walk at the speed of a walker', async () => {
  const route = await computeRoute({ waypoints: [here, at(0, 0), there], costing: 'pedestrian', online });
  expect(route).toMatchObject({ geometry: { coordinates: [[68, 38], [68, 38.009]] }, isFallback: true, source: 'fallback' });
  expect(route.distanceMeters).toBeCloseTo(1000.8, 0);
  expect(route.durationSeconds).toBe(721);
});

test('the core service is asked twice, each time without credentials', async () => {
  const trip = { shape: encodedLine([[68, 38], [68, 38.009]]), summary: { length: 1.1, time: 60 } };
  asked.mockResolvedValueOnce(new Response('', { status: 500 })).mockResolvedValueOnce(Response.json({ trip }));
  const headers = { 'x-app': 'zuna' };
  const route = await computeRoute({ waypoints: [here, there], online: { ...online, narrationLanguage: 'ru-RU', headers } });
  expect(route).toMatchObject({ distanceMeters: 1100, isFallback: false, source: 'online' });
  const [[address, post], [query, get]] = asked.mock.calls as [[string, RequestInit], [string, RequestInit]];
  expect([address, post.credentials, get.credentials]).toEqual(['https://core.example/api/routing/route', 'omit', 'omit']);
  expect(post.headers).toEqual({ 'Content-Type': 'application/json', ...headers });
  // Compared as text, so the order of the fields counts too. The second request carries this same
  // text in its address.
  expect(post.body).toBe(
    '{"locations":[{"lat":38,"lon":68},{"lat":38.009,"lon":68}],"country_code":"TJ","costing":"auto","route_options":{"minimum_distance":true,"alternates":2},"units":"kilometers","language":"ru-RU"}',
  );
  expect(query).toBe(`${address}?json=${encodeURIComponent(String(post.body))}`);
  // The caller's own headers go with the POST only.
  expect(get.headers).toBeUndefined();
});

test('an engine goes before the network, if it can', async () => {
  const [graphs, own] = [engine(), engine({ ...engineRoute, distanceMeters: -3 })];
  registerOfflineRoutingEngine(graphs);
  // The two registrations fill separate places. With both filled, the one from
  // `registerOfflineEngine` goes first.
  expect(getOfflineEngine()).toBeNull();
  expect(await computeRoute({ waypoints: [here, there] })).toMatchObject({ distanceMeters: 1500, durationSeconds: 90, isFallback: false, source: 'offline' });
  registerOfflineEngine(own);
  // A negative `distanceMeters` becomes 0; it doesn't give way to the 1.5 km beside it.
  expect(await computeRoute({ waypoints: [here, there] })).toMatchObject({ distanceMeters: 0 });
  expect(getOfflineRoutingEngine()).toBe(graphs);
  // One isn't ready, one answers with a single place, which makes no line, and null means no
  // engine at all, although two are registered.
  for (const unable of [engine(engineRoute, { isReady: async () => false }), engine({ coordinates: [[68, 38]] }), null])
    expect(await computeRoute({ waypoints: [here, there], offlineEngine: unable, online })).toMatchObject({ source: 'fallback' });
  // An engine that names no costings is taken to know `auto` only, so a walk passes it by and its
  // count stays at one.
  await computeRoute({ waypoints: [here, there], costing: 'pedestrian', online });
  expect(own.computeRoute).toHaveBeenCalledOnce();
});

test('in an aeroplane, and across half the earth, nobody is asked', async () => {
  const flying = await computeRoute({ waypoints: [here, there], mode: 'airplane', online });
  expect(flying).toMatchObject({ source: 'fallback', durationSeconds: 144 });
  const own = engine();
  // 72 degrees of longitude at this latitude are over 6,000 km, beyond the 4,900 km at which
  // `computeRoute` stops asking even the engine.
  expect(await computeRoute({ waypoints: [here, at(38, 140)], offlineEngine: own, online })).toMatchObject({ source: 'fallback' });
  expect(own.computeRoute).not.toHaveBeenCalled();
  expect(asked).not.toHaveBeenCalled();
});

test('what an engine says of maneuvers and legs is read in each of its forms', async () => {
  // The empty `location` gives way to `lat` and `lon` beside it, and 0.2 km becomes 200 metres.
  // The second maneuver has no instruction and is dropped.
  const maneuver = { instruction: 'Turn', distanceKm: 0.2, timeSec: 5, beginShapeIndex: 1, lat: 38.009, lon: 68, location: { lat: null, lon: null } };
  const answer = { ...engineRoute, maneuvers: [maneuver, { beginShapeIndex: 0 }], legs: [{ distanceMeters: 200 }], narrationLanguage: 'ru_RU' };
  const route = await computeRoute({ waypoints: [here, there], offlineEngine: engine(answer) });
  expect(route.maneuvers).toMatchObject([{ distanceMeters: 200, durationSeconds: 5, beginShapeIndex: 1, location: there, lanes: null }]);
  // The leg brings neither a duration nor maneuvers, so it gets both from the route's.
  expect(route.legs).toMatchObject([{ summary: { distanceMeters: 200, durationSeconds: 5 }, maneuvers: route.maneuvers }]);
  expect(route.narrationLanguage).toBeNull();
});

test('a walk without a length is drawn straight, if there is a way to go', () => {
  const nowhere = straightRoute([[68, 38], [68, 38]], 'pedestrian');
  const drawn = reconcileWalkingRouteForDisplay({ route: nowhere, from: here, to: there });
  expect(drawn).toMatchObject({ source: 'fallback', durationSeconds: 721 });
  // A route that already has a length and a line comes back as the same object.
  expect(reconcileWalkingRouteForDisplay({ route: drawn, from: here, to: there })).toBe(drawn);
  // 0.00001 degrees are about 1.1 metres, less than the 2 that count as a way to go.
  expect(reconcileWalkingRouteForDisplay({ route: nowhere, from: here, to: at(38.00001, 68) })).toBe(nowhere);
  // The length alone isn't enough: without a line to draw, the route is replaced too.
  const lineless = { ...drawn, geometry: undefined } as unknown as typeof drawn;
  expect(reconcileWalkingRouteForDisplay({ route: lineless, from: here, to: there }).geometry).toEqual(drawn.geometry);
});
