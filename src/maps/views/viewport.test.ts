/*
 * Drives the useViewport hook with a camera that writes each move down as text, and checks when
 * the map moves and where to. look() renders the hook with no map drawn and then hands it the
 * camera; show() renders it again with one map drawn and returns the moves of that render alone.
 * The hook remembers its last view and target between renders, so the order of the show() calls in
 * a test matters.
 */
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { LonLat } from '../../base/earth';
import type { MapCamera } from '../../platform/mapView';
import { useViewport } from './viewport';

const [market, gate, shop]: readonly LonLat[] = [[68, 38], [68.1, 38.1], [69, 39]];

function look(places: readonly LonLat[] = [market!, gate!]) {
  const moves: string[] = [];
  const camera: MapCamera = {
    move: (center, zoom) => void moves.push(`${center.join()} at ${zoom}`),
    fit: bounds => void moves.push(`all of ${bounds.flat().join()}`),
    expansionZoom: async () => 16,
  };
  const sight = { view: 'Dushanbe', selected: null as LonLat | null, destination: null, places, feature: null };
  // The hook runs once before it has a camera, so this first render moves nothing.
  const { result, rerender } = renderHook(({ drawn, ...own }) => useViewport(drawn, own), { initialProps: { ...sight, drawn: 0 } });
  result.current.take(camera);
  const show = (next: Partial<typeof sight> & { drawn?: number }) => {
    // Emptied in place, because the camera goes on writing into this same array.
    moves.length = 0;
    rerender({ ...sight, drawn: 1, ...next });
    // A copy, since the next call empties the array.
    return [...moves];
  };
  return { show, viewport: result.current };
}

test('a map that is read again stays where the person put it', () => {
  const { show } = look();
  // The count of drawn maps goes from 0 to 1 here, which is a new target, so both places are
  // fitted.
  expect(show({})).toEqual(['all of 68,38,68.1,38.1']);
  expect(show({ places: [market!, gate!] })).toEqual([]);
  expect(show({ places: [shop!] })).toEqual([]);
  expect(show({ places: [] })).toEqual([]);
  // The map hasn't reported a zoom yet, so the nearness is 0 and the lower limit of 15 decides.
  expect(show({ selected: shop! })).toEqual(['69,39 at 15']);
  expect(show({ selected: shop!, places: [shop!] })).toEqual([]);
  // Another view forgets that everything was shown once; a single place has no extent to fit and
  // is shown at 13.
  expect(show({ view: 'Khujand', places: [shop!] })).toEqual(['69,39 at 13']);
});

test('what is chosen on the map comes to its middle, and no further away', () => {
  const { show, viewport } = look();
  show({});
  viewport.stand(17.5);
  // The larger of 15 and the present zoom is taken: 17.5 stays here, while 11 is raised to 15
  // below.
  expect(show({ selected: gate! })).toEqual(['68.1,38.1 at 17.5']);
  viewport.stand(11);
  expect(show({ selected: market! })).toEqual(['68,38 at 15']);
});

test('a map that opens before its points shows them once they are there', () => {
  const { show } = look([]);
  expect(show({ places: [] })).toEqual([]);
  // The empty list before didn't count as shown, so the first place to arrive still moves the
  // camera.
  expect(show({ places: [gate!] })).toEqual(['68.1,38.1 at 13']);
});

test('several points drawn as one come apart, unless something else is shown by then', async () => {
  const { show, viewport } = look();
  const cluster = { properties: { cluster_id: 7 }, geometry: { type: 'Point' as const, coordinates: [68, 38] } };
  show({});
  // open() notes the view before it waits for the zoom; by the time it goes on, the view is
  // Khujand, and the two no longer match.
  const opening = viewport.open(cluster);
  const moved = show({ view: 'Khujand' });
  await opening;
  expect(moved).toEqual(['all of 68,38,68.1,38.1']);
});
