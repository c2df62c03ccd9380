/*
 * Checks that places which can't be used are left out of bounds and drawings without spoiling the
 * rest.
 */
import type { Geometry } from 'geojson';
import { expect, test } from 'vitest';
import { marketFeatureBounds, venueCollection } from './geometry';

const feature = (coordinates: unknown) => ({ geometry: { type: 'Polygon', coordinates } as Geometry });

test('a market is framed by what has a place on the earth', () => {
  // Only the first two count: 200 is no longitude, and a triple or a pair with a string isn't
  // taken as a place.
  const ring = [[[68, 38], [69, 39], [200, 38], [68, 38, 700], ['1', 2]]];
  expect(marketFeatureBounds([feature(ring), { geometry: null }])).toEqual({
    southwest: [68, 38],
    northeast: [69, 39],
    center: [68.5, 38.5],
  });
  // The pair lies at depth 5, one deeper than is searched.
  expect(marketFeatureBounds([feature([[[[[[1, 2]]]]]])])).toBeNull();
});

test('a venue without a place is not drawn', () => {
  const venue = { venue_id: 'a', name: 'A', venue_kind: 'STORE' };
  const found = venueCollection([{ ...venue, position: { lat: '38.5', lon: 68 } }, venue, { ...venue, position: { lat: 99, lon: 0 } }]);
  expect(found.features).toMatchObject([{ properties: { venue_id: 'a', kind: 'STORE' }, geometry: { coordinates: [68, 38.5] } }]);
});
