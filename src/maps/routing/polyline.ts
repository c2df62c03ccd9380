import type { FeatureCollection, Position } from 'geojson';

const precision = 1e6;

/** The numbers of an encoded line: each a difference to the one two before, in groups of five bits. */
function differences(text: string): readonly number[] | undefined {
  const found: number[] = [];
  let [value, scale] = [0, 1];
  for (const character of text) {
    const bits = character.charCodeAt(0) - 63;
    if (bits < 0 || bits > 63) return undefined;
    value += (bits & 31) * scale;
    scale *= 32;
    if (bits >= 32) continue;
    found.push(value % 2 ? -(value + 1) / 2 : value / 2);
    [value, scale] = [0, 1];
  }
  return scale === 1 && found.length % 2 === 0 ? found : undefined;
}

/** The line of a route, encoded with six decimals, or none when there is no line in it. */
export function decodeValhallaPolyline6ToGeoJson(polyline: string | null | undefined): FeatureCollection | null {
  let [latitude, longitude] = [0, 0];
  const positions: Position[] = [];
  const steps = differences((polyline ?? '').trim()) ?? [];
  for (let index = 0; index < steps.length; index += 2) {
    latitude += steps[index]!;
    longitude += steps[index + 1]!;
    positions.push([longitude / precision, latitude / precision]);
  }
  if (positions.length < 2) return null;
  const geometry = { type: 'LineString' as const, coordinates: positions };
  return { type: 'FeatureCollection', features: [{ type: 'Feature', properties: { source: 'backend' }, geometry }] };
}
