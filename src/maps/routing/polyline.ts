import type { Place } from './geometry';

const precision = 1e6;

/** The numbers of an encoded line: each a difference to the one two before, in groups of five bits. */
function differences(text: string): readonly number[] | undefined {
  const found: number[] = [];
  let [value, scale] = [0, 1];
  for (const character of text) {
    const bits = character.charCodeAt(0) - 63;
    if (bits < 0 || bits > 63 || scale > 2 ** 30) return undefined;
    value += (bits & 31) * scale;
    scale *= 32;
    if (bits >= 32) continue;
    found.push(value % 2 ? -(value + 1) / 2 : value / 2);
    [value, scale] = [0, 1];
  }
  return scale === 1 && found.length % 2 === 0 ? found : undefined;
}

/** The places of a line that is encoded with six decimals; none where it was damaged or cut off. */
export function decodePolyline6(polyline: unknown): Place[] {
  const steps = (typeof polyline === 'string' && differences(polyline.trim())) || [];
  let [latitude, longitude] = [0, 0];
  const places: Place[] = [];
  for (let index = 0; index < steps.length; index += 2) {
    latitude += steps[index]!;
    longitude += steps[index + 1]!;
    places.push([longitude / precision, latitude / precision]);
  }
  return places;
}
