/**
 * Assembles the style that a map renderer of style version 8 uses to draw a pack. Small helpers
 * build the layer objects, and `packStyle` lists them in drawing order, so what comes later lies
 * on top. A layer finds its features by the name of a source layer, and these are the keys of what
 * `townAround` returns, so a name changed on one side must change on the other. Layers that start
 * at zoom 15 are drawn from enlarged tiles of zoom 14, the deepest that the source has.
 */
const fonts = { plain: ['Noto Sans Regular'], strong: ['Noto Sans SemiBold'] };
/**
 * Both the key under `sources` and the `source` field of the layers built by `layer`; a layer with
 * another name would find no tiles.
 */
const source = 'openmaptiles';
const round = { 'line-cap': 'round', 'line-join': 'round' };
const main = ['primary', 'secondary'];

const layer = (type: string, id: string, from: string, more: object = {}) => ({ id, type, source, 'source-layer': from, ...more });
/**
 * `layout` is written after `more` is spread, and merges the two. The other way round, `alongRoad`
 * would replace the text field and the font instead of joining them.
 */
const words = (id: string, from: string, font: readonly string[], more: { layout?: object; [field: string]: unknown } = {}) =>
  layer('symbol', id, from, { ...more, layout: { 'text-field': ['get', 'name'], 'text-font': font, ...more.layout } });
/**
 * The casing and the road itself take the same lines by the same filter, so a kind of street has
 * to be in both or it loses its edge.
 */
const road = (id: string, kinds: readonly string[]) =>
  layer('line', id, 'transportation', { filter: ['in', 'class', ...kinds], layout: round });
const alongRoad = { 'symbol-placement': 'line' };

/** What is drawn of a pack, from the ground up. Its colours are the app's. All addresses lie in the pack. */
export const packStyle = {
  version: 8,
  name: 'ZUNA DEMO',
  glyphs: 'fonts/{fontstack}/{range}.pbf',
  sources: { [source]: { type: 'vector', tiles: ['tiles/{z}/{x}/{y}.pbf'], minzoom: 10, maxzoom: 14, attribution: 'ZUNA DEMO' } },
  layers: [
    { id: 'background', type: 'background' },
    layer('fill', 'park', 'park'),
    layer('fill', 'water', 'water'),
    road('road_minor_casing', ['minor']),
    road('road_major_casing', main),
    road('road_minor', ['minor']),
    road('road_major', main),
    road('road_path', ['path']),
    layer('fill', 'building', 'building', { minzoom: 13 }),
    words('road_minor_label', 'transportation_name', fonts.plain, { filter: ['==', 'class', 'minor'], layout: alongRoad }),
    words('road_major_label', 'transportation_name', fonts.plain, { filter: ['in', 'class', ...main], layout: alongRoad }),
    words('poi_label', 'poi', fonts.plain, { minzoom: 14 }),
    words('poi_education_label', 'poi', fonts.plain, { minzoom: 15, filter: ['==', 'class', 'school'] }),
    words('poi_medical_label', 'poi', fonts.plain, { minzoom: 15, filter: ['==', 'class', 'hospital'] }),
    words('poi_transport_label', 'poi', fonts.plain, { minzoom: 15, filter: ['==', 'class', 'bus'] }),
    words('poi_service_label', 'poi', fonts.plain, { minzoom: 15, filter: ['==', 'class', 'bank'] }),
    words('poi_attraction_label', 'poi', fonts.plain, { minzoom: 15, filter: ['==', 'class', 'museum'] }),
    words('poi_market_label', 'poi', fonts.strong, { minzoom: 13, filter: ['==', 'class', 'marketplace'] }),
    words('place_label', 'place', fonts.strong, { maxzoom: 14 }),
  ],
};
