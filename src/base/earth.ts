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
