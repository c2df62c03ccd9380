/** A place on the earth, in degrees. */
export type LonLat = readonly [longitude: number, latitude: number];

const twiceItsRadius = 12742000;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Along a great circle. */
export function metresBetween([fromLongitude, fromLatitude]: LonLat, [toLongitude, toLatitude]: LonLat): number {
  const [north, east] = [radians(toLatitude - fromLatitude), radians(toLongitude - fromLongitude)];
  const h = Math.sin(north / 2) ** 2 + Math.cos(radians(fromLatitude)) * Math.cos(radians(toLatitude)) * Math.sin(east / 2) ** 2;
  return twiceItsRadius * Math.atan2(Math.sqrt(h), Math.sqrt(Math.max(0, 1 - h)));
}

/** From each place to the next. */
export const metresAlong = (places: readonly LonLat[]): number =>
  places.reduce((sum, place, index) => (index ? sum + metresBetween(places[index - 1]!, place) : 0), 0);

/** What is left of a line after so many metres; nothing at its end. */
export function lineAhead(places: readonly LonLat[], metres: number): readonly LonLat[] | undefined {
  let left = metres;
  for (const [index, to] of places.slice(1).entries()) {
    const from = places[index]!;
    const length = metresBetween(from, to);
    const at = (axis: 0 | 1) => from[axis] + ((to[axis] - from[axis]) * left) / length;
    if (left < length) return [[at(0), at(1)], ...places.slice(index + 1)];
    left -= length;
  }
  return undefined;
}
