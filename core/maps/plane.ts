import type { Market } from '../../src/runtime/records';

/** A place in metres, to the east and to the north of a market's middle. */
export type Spot = readonly [east: number, north: number];
export type Position = [longitude: number, latitude: number];

const metresPerDegree = 111320;

/** Where the middle of a market is. */
function centreOf({ venue_facts }: Market) {
  const { latitude = 0, longitude = 0 } = venue_facts?.physical_location ?? {};
  return { latitude: Number(latitude), longitude: Number(longitude) };
}

/** Lays drawings in metres around a place on the earth, a little bent, as towns are. */
export function plane(market: Market) {
  const { latitude, longitude } = centreOf(market);
  const wide = metresPerDegree * Math.cos((latitude * Math.PI) / 180);
  const position = ([east, north]: Spot): Position => {
    const x = east + 0.1 * north + 26 * Math.sin(north / 330);
    const y = north - 0.1 * east + 22 * Math.sin(east / 290);
    return [Number((longitude + x / wide).toFixed(6)), Number((latitude + y / metresPerDegree).toFixed(6))];
  };
  return {
    position,
    point: (spot: Spot) => ({ type: 'Point' as const, coordinates: position(spot) }),
    line: (spots: readonly Spot[]) => ({ type: 'LineString' as const, coordinates: spots.map(position) }),
    area: (spots: readonly Spot[]) => ({ type: 'Polygon' as const, coordinates: [[...spots, spots[0]!].map(position)] }),
  };
}

/** The corners of a rectangle from its west and south on. */
export const box = (west: number, south: number, width: number, height: number): readonly Spot[] => [
  [west, south],
  [west + width, south],
  [west + width, south + height],
  [west, south + height],
];
