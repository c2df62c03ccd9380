/*
 * Tests what the kit tells people about maneuvers: icons, lane arrows, road labels, signs, and
 * which maneuver is current or follows. Everything is imported through the directory's index, so
 * the set of exports is tested along with it. The cases are small partial objects, which also show
 * what happens when fields are left out.
 */
import { expect, test } from 'vitest';
import * as kit from '.';
import {
  getNavigationLaneStrip,
  getNavigationManeuverIcon,
  getNavigationRoadLabel,
  getNavigationSignText,
  getUpcomingNavigationRoadLabel,
  isNavigationArrivalManeuver,
  selectCurrentManeuverRoadLabel,
  selectFollowingNavigationManeuver,
} from '.';

// Adding or removing an exported value breaks this count; types don't exist at run time and aren't
// counted.
test('the kit has one way in, with 37 names', () => {
  expect(Object.keys(kit)).toHaveLength(37);
  expect(kit).not.toHaveProperty('getOfflineEngine');
});

// Text with a number in it works like the number. A fraction, empty text and null get the same
// neutral icon as 0.
test.each([
  [10, 'turn-right'],
  ['10', 'turn-right'],
  [27, 'roundabout-right'],
  [25, 'merge-type'],
  [38, 'turn-slight-left'],
  [0, 'navigation'],
  [10.5, 'navigation'],
  ['', 'navigation'],
  [null, 'navigation'],
])('the icon of %j is %s', (type, icon) => {
  expect(getNavigationManeuverIcon(type)).toBe(icon);
  expect(isNavigationArrivalManeuver(type)).toBe(false);
});

const arrow = (icon: string, active: boolean, valid: boolean) => ({ icon, active, valid });

// 66 is 64 + 2, so two arrows are shown and active 2 lights only the one for 2. 528 is 512 + 16:
// both bits look alike, and valid 512 marks just the second. The last lane has no icons but keeps
// its position.
test('lanes are shown as they are painted, where one of them is right', () => {
  const lanes = [{ directions: 66, active: 2 }, { directions: 528, valid: 512 }, { directions: 1 }];
  expect(getNavigationLaneStrip({ lanes })).toEqual([
    { icons: [arrow('straight', true, false), arrow('turn-right', false, false)] },
    { icons: [arrow('turn-slight-left', false, false), arrow('turn-slight-left', false, true)] },
    { icons: [] },
  ]);
});

// Among the refusals are an active bit that isn't painted (66 over 2) and eleven lanes, one more
// than guidance.ts lets through.
test.each([
  [[]],
  [[{ directions: 2, active: 0 }]],
  [[{ directions: 3, active: 2 }]],
  [[{ directions: 2, active: 66 }]],
  [[{ directions: 2, active: 2 }, { directions: 1, valid: 1 }]],
  [Array.from({ length: 11 }, () => ({ directions: 2, active: 2 }))],
])('the lanes %j help nobody', lanes => expect(getNavigationLaneStrip({ lanes })).toEqual([]));

// Separators around a name are cut off. Generic words alone say nothing, in Russian and Tajik too,
// whatever their case or closing dot.
test('a label is the first name that says something', () => {
  expect(getNavigationRoadLabel('Street', [null, ' , Main Road ; '])).toBe('Main Road');
  expect(getNavigationRoadLabel('THE LEFT SIDE', 'УЛИЦЫ', 'кӯча.')).toBe('');
});

const translate = () => 'Exit';
const sign = (more: object) => ({ exits: [], branches: [], toward: ['Khujand'], ...more });

// An exit named on the sign, 12A, wins over the counted 2. With type 10 the count isn't told, and
// Khujand is left out because the road label already shows it.
test('a sign tells the exit, and where to unless the road already does', () => {
  expect(getNavigationSignText({ maneuverType: 27, roundaboutExitCount: 2 }, translate)).toBe('Exit 2');
  expect(getNavigationSignText({ maneuverType: 27, roundaboutExitCount: 2, sign: sign({ exits: ['12A'], branches: ['M34'] }) }, translate)).toBe(
    'Exit 12A · Khujand',
  );
  expect(getNavigationSignText({ maneuverType: 10, roundaboutExitCount: 2, sign: sign({}) }, translate)).toBe('');
  expect(getUpcomingNavigationRoadLabel({ sign: sign({}), streetName: 'Road' })).toBe('Khujand');
});

test('the present road is that of the last maneuver that began', () => {
  const maneuvers = [
    { beginShapeIndex: 0, endShapeIndex: 1, streetName: 'First' },
    { beginShapeIndex: 1, endShapeIndex: 1, streetName: 'Passed' },
    { beginShapeIndex: 1, endShapeIndex: 2, roadName: 'Second' },
  ];
  // Shape index 1 lies at 100 metres, so there "Second" has begun, and "Passed", which begins and
  // ends at that index, is skipped. Exactly 200 still belongs to "Second"; beyond it there is no
  // label.
  const label = (progressMeters: number, more: object[] = []) =>
    selectCurrentManeuverRoadLabel({ maneuvers: [...maneuvers, ...more], progressMeters, cumulativeDistancesMeters: [0, 100, 200, 300] });
  expect([0, 99, 100, 200, 201, -1, NaN].map(progress => label(progress))).toEqual(['First', 'First', 'Second', 'Second', '', '', '']);
  // One maneuver without shape indices empties the label, although "First" would fit.
  expect(label(0, [{ streetName: 'Nowhere' }])).toBe('');
});

// The limits are inclusive: 250 metres away is still close and 150 metres long is still short,
// while 250.5 and 151 are too much. A current maneuver from outside the list has no follower.
test('the maneuver after a close, short one is shown with it', () => {
  const maneuvers = [{ distanceMeters: 150 }, { maneuverType: 10, distanceMeters: 151 }, { maneuverType: '15' }, { maneuverType: 1, distanceMeters: 5 }, {}];
  const [first, second, third, start] = maneuvers;
  expect(selectFollowingNavigationManeuver(maneuvers, first, 250)).toBe(second);
  expect(selectFollowingNavigationManeuver(maneuvers, first, 250.5)).toBeNull();
  for (const current of [second, third, start, { distanceMeters: 5 }, null])
    expect(selectFollowingNavigationManeuver(maneuvers, current, 10)).toBeNull();
});
