import type { LonLat } from '../../src/base/earth';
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

/** How far a spot lies from where it was drawn: towns are a little bent. */
const bend = ([east, north]: Spot): Spot => [0.1 * north + 26 * Math.sin(north / 330), 22 * Math.sin(east / 290) - 0.1 * east];

/** Lays drawings in metres around a place on the earth. */
export function plane(market: Market) {
  const { latitude, longitude } = centreOf(market);
  const wide = metresPerDegree * Math.cos((latitude * Math.PI) / 180);
  const position = (spot: Spot): Position => {
    const [x, y] = [spot[0] + bend(spot)[0], spot[1] + bend(spot)[1]];
    return [Number((longitude + x / wide).toFixed(6)), Number((latitude + y / metresPerDegree).toFixed(6))];
  };
  return {
    position,
    /** The spot that lies at a place. Each step comes ten times nearer. */
    spot(place: LonLat): Spot {
      const [x, y] = [(place[0] - longitude) * wide, (place[1] - latitude) * metresPerDegree];
      let spot: Spot = [x, y];
      for (let step = 0; step < 6; step += 1) spot = [x - bend(spot)[0], y - bend(spot)[1]];
      return spot;
    },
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
