import { GeoJSONVT } from '@maplibre/geojson-vt';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import { strToU8, zipSync } from 'fflate';
import type { Texts } from '../../src/base/texts';
import { sha256 } from '../digest';
import { demoMarkets } from '../market/places';
import { glyphFiles } from './glyphs';
import { packStyle } from './style';
import { type Town, townAround } from './town';

const { minzoom, maxzoom } = packStyle.sources['openmaptiles']!;

/** The tiles of a town, by the paths under which a style finds them. */
function tilesOf(town: Town): Record<string, Uint8Array> {
  const layers = Object.entries(town).map(([name, features]) => {
    const data = { type: 'FeatureCollection' as const, features: [...features] };
    return [name, new GeoJSONVT(data, { maxZoom: maxzoom, indexMaxZoom: maxzoom, indexMaxPoints: 0, buffer: 64 })] as const;
  });
  const files: Record<string, Uint8Array> = {};
  const visit = (z: number, x: number, y: number) => {
    const tiles = layers.flatMap(([name, tree]) => {
      const tile = tree.getTile(z, x, y);
      return tile?.features.length ? [[name, tile] as const] : [];
    });
    if (!tiles.length) return;
    if (z >= minzoom) files[`tiles/${z}/${x}/${y}.pbf`] = fromGeojsonVt(Object.fromEntries(tiles), { version: 2, extent: 4096 });
    if (z < maxzoom) for (const [right, down] of [[0, 0], [1, 0], [0, 1], [1, 1]] as const) visit(z + 1, 2 * x + right, 2 * y + down);
  };
  visit(0, 0, 0);
  return files;
}

const towns: Readonly<Record<'keldora' | 'norvela', Texts>> = {
  keldora: ['Keldora', 'Кельдора', 'Келдора', 'Keldora', 'Keldora'],
  norvela: ['Norvela', 'Норвела', 'Норвела', 'Norvela', 'Norvela'],
};

/** The archive of a part of the pack, and what a catalogue says of it. */
export type PackFile = { readonly bytes: Uint8Array; readonly size_bytes: number; readonly sha256: string };

const packFile = (bytes: Uint8Array): PackFile => ({
  bytes,
  size_bytes: bytes.length,
  sha256: sha256(bytes),
});
const archive = (files: Record<string, Uint8Array>) => packFile(zipSync(files, { mtime: new Date(2026, 0, 1) }));

/** Makes the map pack of the demo country: how it is drawn, its two towns, and a graph that no engine reads yet. */
export function makePack(): Readonly<Record<'base' | 'keldora' | 'norvela' | 'graph', PackFile>> {
  const town = (name: keyof typeof towns) => archive(tilesOf(townAround(demoMarkets[name], towns[name])));
  return {
    base: archive({
      'style.json': strToU8(JSON.stringify(packStyle)),
      ...glyphFiles('Noto Sans Regular', 'assets/zuna/fonts/NotoSans-Regular.ttf'),
      ...glyphFiles('Noto Sans SemiBold', 'assets/zuna/fonts/NotoSans-SemiBold.ttf'),
    }),
    keldora: town('keldora'),
    norvela: town('norvela'),
    graph: packFile(strToU8('ZUNA DEMO GRAPH 1')),
  };
}
