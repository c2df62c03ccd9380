/*
 * Runs small made-up layers through the whole theme and checks the colours, widths, zooms, filters
 * and names that come out. The layers carry only the fields that a case needs, so whatever else
 * appears in the result was added by the theme.
 */
import { expect, test } from 'vitest';
import { applyPassengerSoftNavigationMapTheme } from './theme';

type Layer = { id: string; minzoom?: number; filter?: unknown; paint: Record<string, unknown>; layout: Record<string, unknown> };
/**
 * Results are keyed by layer id in the order of the output, which lets a test check which layers
 * are left and where a new one stands.
 */
const themed = (...layers: object[]) =>
  Object.fromEntries((applyPassengerSoftNavigationMapTheme({ layers }, 'tg').layers as Layer[]).map(layer => [layer.id, layer]));

test('layers are coloured by what they are about', () => {
  const { building, road_major_casing: casing, road_path: path, river, housenumber } = themed(
    { id: 'building', type: 'fill' },
    { id: 'road_major_casing', type: 'line' },
    { id: 'road_path', type: 'line', 'source-layer': 'transportation' },
    { id: 'river', type: 'line', paint: { 'line-width': 3 } },
    { id: 'housenumber', type: 'symbol', minzoom: 17 },
  );
  expect(building!.paint).toMatchObject({ 'fill-color': '#D5DCE4', 'fill-outline-color': '#AEB8C2' });
  expect(casing!.paint).toMatchObject({ 'line-color': '#B8C2CC', 'line-opacity': 0.7, 'line-blur': 0.1 });
  // The width is one flat list of zooms and values, so this finds the casing's width at zoom 14.
  expect(casing!.paint['line-width']).toContain(4.8);
  expect(path!.paint['line-width']).toContain(2.2);
  // The theme sets no width for water lines, so the 3 of the pack stays.
  expect(river!.paint).toMatchObject({ 'line-color': '#A7D8F5', 'line-width': 3 });
  expect(housenumber).toMatchObject({ minzoom: 15, paint: { 'text-color': '#0F172A' } });
});

test('each place is named once, places to eat in any case, and in the language of the reader', () => {
  const name = ['get', 'name'];
  const layers = themed(
    { id: 'poi_label', type: 'symbol', layout: { 'text-field': name } },
    { id: 'poi_label_all', type: 'symbol' },
    { id: 'poi_market_label', type: 'symbol', minzoom: 16 },
  );
  // The catch-all layer is gone, and the food layer stands right after the market layer it was
  // copied from.
  expect(Object.keys(layers)).toEqual(['poi_label', 'poi_market_label', 'poi_food_label']);
  expect(JSON.stringify(layers['poi_label']!.filter)).toContain('charging_station');
  expect(layers['poi_label']!.layout['text-field']).toEqual(['coalesce', ['get', 'name:tg'], name]);
  // The market layer asked for zoom 16 and is brought forward to 14.
  expect([layers['poi_market_label']!.minzoom, layers['poi_food_label']!.paint['text-color']]).toEqual([14, '#7C2D12']);
});
