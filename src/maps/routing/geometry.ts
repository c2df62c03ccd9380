import type { LonLat } from '../../base/earth';
import { figureOf, rowsOf } from '../../base/lenient';
import type { Bounds } from '../../platform/mapView';

/** A place as routes are asked for. */
export type Waypoint = { readonly lat: number; readonly lon: number };
/** A place as lines hold it. */
export type Place = [longitude: number, latitude: number];
export type Line = { readonly type: 'LineString'; readonly coordinates: Place[] };

export const lineOf = (coordinates: Place[]): Line => ({ type: 'LineString', coordinates });
export const placeOf = ({ lat, lon }: Waypoint): Place => [lon, lat];
export const waypointOf = ([lon, lat]: LonLat): Waypoint => ({ lat, lon });

export const isSamePlace = (one: LonLat | undefined, other: LonLat | undefined): boolean =>
  one?.[0] === other?.[0] && one?.[1] === other?.[1];

/** The place that a pair names, if it is on the earth. */
export function placeIn(pair: unknown): Place | undefined {
  if (!Array.isArray(pair) || pair.length < 2) return undefined;
  const [longitude, latitude] = [figureOf(pair[0]), figureOf(pair[1])];
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90 ? [longitude, latitude] : undefined;
}

/** The places in a list; what is none is left out. */
export const placesIn = (list: unknown): Place[] => rowsOf(list).map(placeIn).filter(place => place !== undefined);

/** The smallest box around some places. */
export function boundsOf(places: readonly LonLat[]): Bounds | null {
  let [west, south, east, north] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const [longitude, latitude] of places) {
    [west, east] = [Math.min(west, longitude), Math.max(east, longitude)];
    [south, north] = [Math.min(south, latitude), Math.max(north, latitude)];
  }
  return places.length ? [[west, south], [east, north]] : null;
}
