// @vitest-environment node
import { expect, test } from 'vitest';
import { metresBetween } from '../../src/base/earth';
import { computeRoute, isFallbackRouteResult } from '../../src/maps/routing';
import { decodeValhallaPolyline6ToGeoJson } from '../../src/maps/routing/lines';
import { demoMarkets } from '../market/places';
import { service } from '../testing';
import { plane, type Spot } from './plane';
import { driveBetween, roadBetween } from './roads';

const core = service();
const { position, spot } = plane(demoMarkets.keldora);
const at = (spot: Spot) => ({ lon: position(spot)[0], lat: position(spot)[1] });
const ask = (spots: readonly Spot[], more = {}) =>
  computeRoute({ waypoints: spots.map(at), online: { coreApiBaseUrl: `${core.url()}/api`, countryCode: 'tj', ...more } });

test('a way along the streets is computed from end to end', async () => {
  // From Garden Street south of the market to Star Street in the north-east.
  const [from, to]: readonly Spot[] = [[-180, -300], [600, 430]];
  const route = await ask([from!, to!], { narrationLanguage: 'ru-RU' });
  expect(route).toMatchObject({ source: 'online', isFallback: false, narrationLanguage: 'ru' });
  expect(route.maneuvers.map(({ streetName }) => streetName)).toEqual(['Садовая улица', 'Звёздная улица', null]);
  expect(route.maneuvers.map(({ maneuverType }) => maneuverType)).toEqual([1, 10, 4]);
  const { coordinates } = route.geometry;
  expect(coordinates[route.maneuvers[1]!.beginShapeIndex!]).toEqual(position([-180, 420]));
  expect(route.distanceMeters).toBeGreaterThan(metresBetween(position(from!), position(to!)));
  expect(route.distanceMeters).toBeCloseTo(1500, -2);
});

test.each<[Spot, Spot, ...[type: number, street: string][]]>([
  [[-300, -120], [-300, 130], [1, 'Market Street'], [15, 'Garden Street'], [15, 'Bakers Street']],
  [[-300, 130], [-300, -120], [1, 'Bakers Street'], [10, 'Garden Street'], [10, 'Market Street']],
  [[860, 400], [-400, -700], [1, 'Weavers Street'], [10, 'Spring Street']],
  [[500, -120], [0, -120], [1, 'Market Street']],
  [[190, 130], [300, 130], [1, 'Bakers Street']],
])('from %j to %j it takes the shortest way', async (from, to, ...turns) => {
  const { maneuvers } = await ask([from, to]);
  expect(maneuvers.map(({ maneuverType, streetName }) => [maneuverType, streetName])).toEqual([...turns, [4, null]]);
});

test('without the service, or beyond its streets, the line is straight and says so', async () => {
  const far = await ask([[0, 0], [9000, 0]]);
  expect(isFallbackRouteResult(far)).toBe(true);
  expect(far.distanceMeters).toBeCloseTo(9000, -3);
  const gone = await ask([[0, 0], [600, 430]], { coreApiBaseUrl: 'http://127.0.0.1:1/api' });
  expect(gone).toMatchObject({ source: 'fallback', maneuvers: [] });
});

test('who drives gets nearer along the road, and stays where they arrive', () => {
  const [from, to] = [position([520, -400]), position([520, 400])];
  const [start, midway, there] = [0, 48, 1000].map(seconds => driveBetween(from, to, seconds)!);
  expect(start!.road_minutes / midway!.road_minutes).toBeCloseTo(2, 1);
  const { coordinates } = decodeValhallaPolyline6ToGeoJson(midway!.polyline)!.features[0].geometry;
  expect(coordinates.at(-1)).toEqual(to);
  expect(metresBetween(position([520, 0]), [midway!.position.lon, midway!.position.lat])).toBeLessThan(20);
  expect(there).toMatchObject({ position: { lon: to[0], lat: to[1] }, road_minutes: 0 });
});

test('no road leads to a place without end', () => {
  expect(roadBetween([68, Infinity], [68, Infinity])).toBeUndefined();
});

test('a place is found again on the drawing of its town', () => {
  const [east, north] = spot(position([-700, 520]));
  expect([Math.round(east), Math.round(north)]).toEqual([-700, 520]);
});

const places = Array.from({ length: 11 }, () => at([0, 0]));
test.each([{ locations: places.slice(0, 1) }, { locations: places }, { locations: 'here' }])(
  'it refuses %j',
  async body => {
    const request = { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) };
    expect((await fetch(`${core.url()}/api/routing/route`, request)).status).toBe(400);
  },
);
