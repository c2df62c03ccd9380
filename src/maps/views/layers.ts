/*
 * Describes how the app paints its own lines, areas and venue marks on a map, as constant data
 * without state. One table holds the colour, letter and ink of each venue kind. A helper turns a
 * column of that table into an expression that the map evaluates for each feature, so a new kind
 * needs only a new row.
 */
import type { MapLayer } from '../../platform/mapView';
import { colors } from '../../ui/tokens/colors';

export const walkingBlue = '#49B9FF';

/** How each kind of venue is marked. A letter is dark where its ground is light. */
const kinds = {
  MARKET: { color: colors.accent, letter: 'M', ink: colors.text },
  STORE: { color: '#111111', letter: 'S', ink: colors.surface },
  SUPERMARKET: { color: '#26764B', letter: 'S+', ink: colors.surface },
  SHOPPING_CENTER: { color: '#8D5708', letter: 'TC', ink: colors.surface },
} as const;
const other = { color: colors.accent, letter: 'P', ink: colors.text } as const;

/**
 * Builds a match expression from one column of the table. For 'letter' it maps MARKET to M, STORE
 * to S, SUPERMARKET to S+, SHOPPING_CENTER to TC, and a kind that has no row to P.
 */
const byKind = (field: keyof typeof other) => [
  'match',
  ['coalesce', ['get', 'kind'], ''],
  ...Object.entries(kinds).flatMap(([kind, mark]) => [kind, mark[field]]),
  other[field],
];

const isCluster = ['has', 'point_count'];
const ofType = (type: string) => ['==', ['geometry-type'], type];
/**
 * Without the overlap setting the map would hide letters that collide, and leave bare circles.
 */
const letters = (size: number, text: unknown) => ({
  'text-field': text,
  'text-font': ['Noto Sans Regular'],
  'text-size': size,
  'text-allow-overlap': true,
});

export const routeLayers: readonly MapLayer[] = [
  { id: 'tolvar-route-line', type: 'line', paint: { 'line-color': colors.accent, 'line-width': 5 } },
];

export const directoryLayers: readonly MapLayer[] = [
  {
    id: 'market-directory-areas',
    type: 'fill',
    filter: ofType('Polygon'),
    paint: { 'fill-color': colors.accent, 'fill-opacity': 0.15, 'fill-outline-color': colors.accent },
  },
  {
    id: 'market-directory-paths',
    type: 'line',
    filter: ofType('LineString'),
    paint: { 'line-color': colors.accent, 'line-width': 3 },
  },
  {
    id: 'market-directory-places',
    type: 'circle',
    filter: ofType('Point'),
    paint: {
      'circle-color': colors.accent,
      'circle-radius': 6,
      'circle-stroke-color': colors.text,
      'circle-stroke-width': 2,
    },
  },
];

export const walkingLayers: readonly MapLayer[] = [
  { id: 'market-walk-guidance-line', type: 'line', paint: { 'line-color': walkingBlue, 'line-width': 4 } },
];

/**
 * The circles have no filter: a cluster gets radius 19, a single venue 10. The two text layers
 * have opposite filters, so a feature shows its count or its letter, never both.
 */
export const venueLayers: readonly MapLayer[] = [
  {
    id: 'tolvar-venue-circles',
    type: 'circle',
    paint: {
      'circle-color': byKind('color'),
      'circle-radius': ['case', isCluster, 19, 10],
      'circle-stroke-color': colors.surface,
      'circle-stroke-width': 2,
    },
  },
  {
    id: 'tolvar-venue-kind',
    type: 'symbol',
    filter: ['!', isCluster],
    layout: letters(10, byKind('letter')),
    paint: { 'text-color': byKind('ink') },
  },
  {
    id: 'tolvar-venue-count',
    type: 'symbol',
    filter: isCluster,
    layout: letters(14, ['to-string', ['get', 'point_count']]),
    paint: { 'text-color': colors.text },
  },
];
