/*
 * Checks how an answer of the router becomes a route, from the joining of legs down to single
 * lanes, cues, speed limits and events. Small builders encode real lines and wrap them in the
 * least answer that is accepted, so a test names little more than the fields it is about. What is
 * damaged either fails the whole route, when it is the line, or drops out as null or a shorter
 * list.
 */
import { expect, test } from 'vitest';
import { encodedLine } from '../../../core/maps/roads';
import { adaptValhallaRouteResponse } from '.';

/**
 * Neighbours lie 0.001 degrees apart, which six decimals hold exactly, so decoded places can be
 * compared with toEqual.
 */
const [a, b, c, d] = [[68, 38], [68.001, 38], [68.002, 38], [68.003, 38]] as const;
const leg = (line: readonly (readonly [number, number])[], ...maneuvers: object[]) => ({ shape: encodedLine(line), maneuvers });
const adapt = (trip: object, more: object = {}) => adaptValhallaRouteResponse({ trip, ...more });
/**
 * The instruction keeps the maneuver alive: without it, a length or a time, it would be dropped
 * and there would be no first one.
 */
const onlyManeuver = (maneuver: object) => adapt({ legs: [leg([a, b], { instruction: 'Go', ...maneuver })] }).maneuvers[0]!;

test('the legs of a trip make one line, and their maneuvers point into it', () => {
  // The end of 7.5 rounds to 8 and is held at the last place of its own leg: 2, 1 and 1. The legs
  // begin at 0, 2 and 4 in the joined line, which gives the pairs below.
  const turn = { instruction: ' Turn ', length: 0.5, time: 60, begin_shape_index: 1, end_shape_index: 7.5 };
  const route = adapt({ legs: [leg([a, b, c], turn), leg([c, d], turn, { time: 3 }, {}), leg([a, b], turn)], language: ' ru-RU ' });
  expect(route.geometry.coordinates).toEqual([a, b, c, d, a, b]);
  expect(route.maneuvers.map(({ beginShapeIndex: begin, endShapeIndex: end }) => [begin, end])).toEqual([
    [1, 2],
    [3, 3],
    [undefined, undefined],
    [5, 5],
  ]);
  expect(route.maneuvers[1]).toMatchObject({ instruction: 'Turn', distanceMeters: 500, location: { lon: d[0], lat: d[1] } });
  // No summary is given, so the totals are sums over the maneuvers: 3 × 500 metres, and 3 × 60 + 3
  // seconds.
  expect(route).toMatchObject({ distanceMeters: 1500, durationSeconds: 183, narrationLanguage: 'ru-RU' });
  expect(adapt({ shape: encodedLine([a, b]), summary: { length: 1.234, time: 9 } }).legs).toMatchObject([
    { summary: { distanceMeters: 1234, durationSeconds: 9 }, geometry: { coordinates: [a, b] }, maneuvers: [] },
  ]);
});

// The last case has a readable first leg; a cut-off second one still fails the route, as the road
// would have a gap.
test.each([
  undefined,
  {},
  { trip: { shape: encodedLine([a]) } },
  { trip: { shape: encodedLine([a, b]).slice(0, -1) } },
  { trip: { legs: [leg([a, b]), { shape: encodedLine([b, c]).slice(0, -1) }] } },
])(
  'no route is made of %j',
  response => expect(() => adaptValhallaRouteResponse(response)).toThrow('valhalla_response_invalid'),
);

// Closing dots are cut before the blanks are trimmed, so 'Main St. ' keeps its dot and 'Main St.'
// loses it.
test.each([
  [['Road'], null],
  [['Main St.'], 'Main St'],
  [['Main St. '], 'Main St.'],
  [['Avenue', 'Central'], 'Avenue Central'],
  [['ул.', '\u200bСадовая \n улица'], 'ул Садовая улица'],
])('the street %j', (street_names, name) => expect(onlyManeuver({ street_names }).streetName).toBe(name));

test('of lanes, signs and exits only what is whole is told', () => {
  // 66 is 64 + 2, an arrow to the right and one straight on. A null mask is left out, but one mask
  // of the wrong type discards the whole set of lanes.
  const lanes = [{ directions: 66, valid: 64, active: null }, { directions: 2 }];
  expect(onlyManeuver({ lanes }).lanes).toEqual([{ directions: 66, valid: 64 }, { directions: 2 }]);
  expect(onlyManeuver({ lanes: [...lanes, { directions: 2, valid: '2' }] }).lanes).toBeNull();
  expect(onlyManeuver({ lanes: Array.from({ length: 11 }, () => lanes[1]) }).lanes).toBeNull();
  // Entries without text don't count towards the limit of four, so '4' is still in and '5' is not.
  const elements = [{ text: '1' }, {}, 'x', { text: '' }, ...['2', '3', '4', '5'].map(text => ({ text }))];
  expect(onlyManeuver({ sign: { exit_toward_elements: elements } }).sign).toEqual({ exits: [], branches: [], toward: ['1', '2', '3', '4'] });
  expect([2, '2', 0, 2.5].map(count => onlyManeuver({ roundabout_exit_count: count }).roundaboutExitCount)).toEqual([2, 2, null, null]);
});

test('only what can be spoken is a cue', () => {
  // A tab inside a cue is tolerated; a control character such as the bell makes that cue null and
  // leaves the others.
  const cues = { verbal_pre_transition_instruction: ' Turn\tright ', verbal_arrive_instruction: 'Ring\u0007', verbal_multi_cue: true };
  expect(onlyManeuver(cues).verbalInstructions).toEqual({ alert: null, before: 'Turn\tright', after: null, depart: null, arrive: null, multiCue: true });
  // The flag for a double cue is no cue itself: once the overlong text is refused, nothing remains
  // to speak.
  expect(onlyManeuver({ verbal_multi_cue: true, verbal_depart_instruction: 'x'.repeat(2049) }).verbalInstructions).toBeNull();
});

test('an unknown speed limit is none', () => {
  const stretch = { id: 's', speed_limit_value: 60, speed_unit: ' KM/H', distance_along_route_m: 5, snap_distance_m: 0, coordinate: a, source: 'osm' };
  // The second and third drop out, for a missing value and an unknown unit. The last is read by
  // its other spelling and moves to the front, as 1 comes before 5.
  const segments = [
    { ...stretch, coverage_start_m: null, coverage_end_m: null, metadata: { lit: true } },
    { ...stretch, speed_limit_value: null },
    { ...stretch, speed_unit: 'kph' },
    { ...stretch, id: 'first', distance_along_route_m: undefined, distanceAlongRouteM: '1' },
  ];
  const more = { speed_profile: { segments, current_speed_limit: null, degraded_reason: 5 }, _meta: { speed_profile_available: 1 } };
  const { speedProfile } = adapt({ shape: encodedLine([a, b]) }, more);
  expect(speedProfile).toMatchObject({ available: true, count: 2, currentSpeedLimit: null, degradedReason: null, unit: null });
  expect(speedProfile!.segments).toMatchObject([
    { id: 'first', distanceAlongRouteM: 1 },
    { id: 's', speedUnit: 'km/h', coverageStartM: null, coverageEndM: null, metadata: { lit: true } },
  ]);
});

test('events come in the order of the road', () => {
  // The event at -3 is held at 0 and comes first; a numeric id or an empty source removes an
  // event.
  const event = { id: 'e', type: 'camera', coordinate: a, distance_along_route_m: 7, source: 'osm', confidence: null };
  const navigation_events = [event, { ...event, id: 'before', distance_along_route_m: -3 }, { ...event, id: 5 }, { ...event, source: '' }];
  const route = adapt({ shape: encodedLine([a, b]) }, { navigation_events });
  expect(route.navigationEvents).toMatchObject([{ id: 'before', distanceAlongRouteM: 0 }, { id: 'e', confidence: 0, mapVersion: null }]);
  expect(route.navigationEventsMeta).toEqual({ available: false, navigationEventIndexVersion: null, count: 2, degradedReason: null });
});

const way = (line: readonly (readonly [number, number])[], time = 5) => ({ trip: { shape: encodedLine(line), summary: { length: 1, time } } });

test('other ways are offered only where they are others', () => {
  const offered = (...alternates: object[]) => adapt(way([a, b]).trip, { alternates }).alternatives?.map(({ geometry }) => geometry.coordinates);
  // The first repeats the route. The last differs but is never looked at, because the first two
  // alternates are taken before any is compared.
  expect(offered(way([a, b]), way([a, c]), way([a, d]))).toEqual([[a, c]]);
  expect(offered({}, way([a, c], 0))).toEqual([]);
});
