/*
 * Gives the style of any map pack the same look, by rewriting its layers and leaving the rest of
 * the style as it is. Place labels are sorted out first, so that the food layer added there is
 * coloured and translated like the others. Each layer is then painted by its type and by words
 * found in its id and source layer, and last its plain name field is switched to the reader's
 * language. Nothing is changed in place: new objects are returned, and the pack's own settings
 * stay wherever the theme sets none.
 */
import type { MapStyle } from '../packs';

/**
 * Land and background share a colour, so land areas merge into the ground. Major and other roads
 * are both white and differ by opacity and width.
 */
export const zunaSoftNavigationMapTheme = {
  background: '#F4F6F8',
  land: '#F4F6F8',
  road: '#FFFFFF',
  roadMajor: '#FFFFFF',
  roadCasing: '#B8C2CC',
  water: '#A7D8F5',
  green: '#B9EBC6',
  building: '#D5DCE4',
  buildingOutline: '#AEB8C2',
  boundary: '#B8C2CC',
  text: '#111827',
  textMuted: '#374151',
  textHalo: '#FFFFFF',
  poiFood: '#7C2D12',
  poiService: '#0F5132',
  poiCivic: '#1E3A8A',
  houseNumber: '#0F172A',
  route: '#111',
  routeCasing: '#F8FAFC',
  routePassed: '#C4CCD4',
  markerFill: '#FFFFFF',
  markerStroke: '#2E3338',
  markerArrow: '#111820',
} as const;

const colors = zunaSoftNavigationMapTheme;

type Fields = Readonly<Record<string, unknown>>;
type Layer = Fields & {
  readonly id: string;
  readonly type?: string;
  readonly minzoom?: number;
  readonly layout?: Fields;
  readonly paint?: Fields;
};
/**
 * Stops must be listed with rising zooms, as the map's interpolation demands.
 */
type Stop = readonly [zoom: number, value: number];

/** A value that grows with the zoom, straight from stop to stop. */
const byZoom = (...stops: readonly Stop[]) => ['interpolate', ['linear'], ['zoom'], ...stops.flat()];

/** What a layer is about, by its name and that of its data. */
const wordsOf = (layer: Layer) => `${layer.id} ${String(layer['source-layer'] ?? '')}`.toLowerCase();
/**
 * Matches parts of words, not whole ones: 'road' is found in 'road_major_casing'. One layer can
 * therefore fit several tests, and the order in which callers ask decides.
 */
const has = (words: string, ...parts: readonly string[]) => parts.some(part => words.includes(part));

const poiClasses =
  'school university college kindergarten hospital clinic doctors pharmacy shop grocery marketplace supermarket mall ' +
  'department_store restaurant cafe fast_food bar pub food_court lodging hotel guest_house hostel motel stadium ' +
  'sports_centre fitness_centre swimming_pool attraction museum theme_park monument memorial viewpoint zoo bus taxi ' +
  'parking railway station subway tram ferry_terminal fuel bank atm police post post_office';
/**
 * Differs from the classes above, with values such as bus_stop, ice_cream and charging_station. A
 * place must be absent from both lists to stay in the general label layer.
 */
const poiSubclasses =
  'school university college kindergarten hospital clinic doctors pharmacy supermarket convenience mall department_store ' +
  'marketplace restaurant cafe fast_food bar pub food_court ice_cream hotel guest_house hostel motel stadium sports_centre ' +
  'fitness_centre swimming_pool attraction museum theme_park monument memorial viewpoint zoo bus_stop bus_station platform ' +
  'taxi parking station subway tram_stop fuel gas bank atm police post post_office charging_station';
const foodClasses = ['restaurant', 'cafe', 'fast_food', 'bar', 'pub', 'food_court'];
/**
 * Anchored at both ends, so the general 'poi_label' doesn't match.
 */
const ofOneClass = /^poi_(education|medical|market|food|hotel|sport|attraction|transport|service)_label$/;

/** Places that have a layer of their own kind are named there and nowhere else. */
const otherPlaces = [
  'all',
  ['==', '$type', 'Point'],
  ['==', 'rank', 1],
  ['!in', 'class', ...poiClasses.split(' ')],
  ['!in', 'subclass', ...poiSubclasses.split(' ')],
];
/**
 * The food classes and ice_cream are all among the values that the general filter shuts out, so
 * the two layers can't name the same place.
 */
const foodPlaces = [
  'all',
  ['==', '$type', 'Point'],
  ['has', 'name'],
  ['any', ['in', 'class', ...foodClasses], ['in', 'subclass', ...foodClasses, 'ice_cream']],
];

/** Names each place once, and places to eat in any case. */
export function dedupePoiLabelLayers(layers: readonly Layer[]): readonly Layer[] {
  // The food layer is a copy of an existing label layer, which brings a valid source and layout
  // with it. The market layer is preferred; without either there is nothing to copy and no food
  // layer is added.
  const template = layers.find(({ id }) => id === 'poi_market_label') ?? layers.find(({ id }) => id === 'poi_label');
  // A pack with its own food layer keeps that one, since a second would name places twice.
  const food = layers.some(({ id }) => id === 'poi_food_label') ? undefined : template;
  return layers
    .filter(({ id }) => id !== 'poi_label_all')
    .flatMap(layer => {
      // The pack's own filter on this layer is replaced, not combined.
      const own = layer.id === 'poi_label' ? { ...layer, filter: otherPlaces } : layer;
      // Brings the layer forward to zoom 14 at the latest: 16 becomes 14, 12 stays 12, and no zoom
      // gives 14.
      const early = ofOneClass.test(layer.id) ? { ...own, minzoom: Math.min(14, Number(layer.minzoom) || 14) } : own;
      // Compares by identity, so only the chosen template gets a copy behind it. The copy takes
      // its own filter and zoom over those of the template.
      return layer === food ? [early, { ...layer, id: 'poi_food_label', minzoom: 14, filter: foodPlaces }] : [early];
    });
}

type Lettering = {
  /**
   * Rows are tried from the top, so a narrow one must stand above a broad one: minor roads come
   * before the row for all road names, which would fit them too.
   */
  readonly fits: (words: string, layer: Layer) => boolean;
  /** From which zoom on it is shown at the latest; where there is none, that stays. */
  readonly from?: number;
  /**
   * Text sizes by zoom. The width below is in ems, while padding and halo are in pixels.
   */
  readonly size: readonly Stop[];
  readonly width: number;
  readonly padding: number;
  readonly color: string;
  readonly halo: number;
  readonly opacity: number;
};

/**
 * Between stops the size is in proportion: zoom 15 lies halfway between 14 and 16 and gives 12.5.
 */
const placeSize: readonly Stop[] = [[14, 11.5], [16, 13.5], [18, 16]];
const isMinor = ({ id }: Layer) => id.toLowerCase().includes('minor');
/**
 * Asks for the exact name of the layer or of its data, unlike the other tests, which look for
 * parts.
 */
const isNumber = (layer: Layer) => [layer.id, layer['source-layer']].some(name => String(name).toLowerCase() === 'housenumber');

/** How names are written; the first row that fits a layer counts. */
const letterings: readonly Lettering[] = [
  { fits: (_, layer) => isNumber(layer), from: 15, size: [[15, 12], [16, 13], [18, 16], [20, 18]], width: 8, padding: 1, color: colors.houseNumber, halo: 2.2, opacity: 1 },
  { fits: words => has(words, 'building_name'), from: 15, size: [[15, 10.5], [17, 12.5], [19, 15]], width: 12, padding: 1, color: colors.textMuted, halo: 2, opacity: 0.96 },
  { fits: (words, layer) => has(words, 'road_major_label', 'transportation_name') && isMinor(layer), from: 13, size: [[13, 10.5], [15, 12], [17, 14.5], [20, 17]], width: 12, padding: 2, color: colors.text, halo: 2.2, opacity: 1 },
  { fits: words => has(words, 'road_major_label', 'transportation_name'), from: 10, size: [[10, 10], [13, 12], [16, 15], [20, 18]], width: 14, padding: 2, color: colors.text, halo: 2.6, opacity: 1 },
  { fits: (words, { id }) => !id.includes('country') && has(words, 'place_label', 'city', 'town', 'village', 'neighbourhood'), size: [[5, 13], [10, 17], [15, 21]], width: 14, padding: 2, color: colors.text, halo: 2.8, opacity: 1 },
  { fits: words => has(words, 'poi_food_label', 'restaurant', 'cafe', 'fast_food', 'food'), from: 14, size: placeSize, width: 12, padding: 1, color: colors.poiFood, halo: 2.4, opacity: 1 },
  { fits: words => has(words, 'poi_service', 'fuel', 'gas', 'charging', 'bank', 'atm', 'pharmacy'), from: 14, size: placeSize, width: 12, padding: 1, color: colors.poiService, halo: 2.4, opacity: 1 },
  { fits: words => has(words, 'poi', 'shop', 'market', 'hotel', 'education', 'medical', 'sport', 'attraction', 'transport'), from: 14, size: [[14, 11], [16, 13], [18, 15.5]], width: 12, padding: 1, color: colors.poiCivic, halo: 2.3, opacity: 0.98 },
];

/**
 * Writes the first fitting row over the pack's text settings, but keeps a font list that the pack
 * brings. A row's zoom can only bring a layer forward: with 15 in the row, 17 becomes 15 and 12
 * stays. The icon opacity is raised to at least 0.82, and one that isn't a plain number counts as
 * 0 and so becomes 0.82.
 */
function lettered(layer: Layer, words: string): Layer {
  const { layout = {}, paint = {}, minzoom } = layer;
  const row = letterings.find(({ fits }) => fits(words, layer));
  if (row)
    return {
      ...layer,
      ...(row.from === undefined ? {} : { minzoom: Math.min(row.from, minzoom ?? row.from) }),
      layout: {
        ...layout,
        'text-size': byZoom(...row.size),
        'text-max-width': row.width,
        'text-padding': row.padding,
        'text-font': Array.isArray(layout['text-font']) ? layout['text-font'] : ['Noto Sans Regular'],
        'text-optional': false,
      },
      paint: {
        ...paint,
        'text-color': row.color,
        'text-halo-color': colors.textHalo,
        'text-halo-width': row.halo,
        'text-halo-blur': 0,
        'text-opacity': row.opacity,
        'icon-opacity': Math.max(0.82, Number(paint['icon-opacity']) || 0),
      },
    };
  // With no row to fit, a text colour chosen by the pack is respected and the layer stays whole.
  if (paint['text-color']) return layer;
  // Country names come here, because the row for places turns them away by id. One whose data is
  // called 'place' still gets the strong text colour.
  const isPlace = has(words, 'road', 'street', 'place', 'city', 'town');
  const own = { 'text-color': isPlace ? colors.text : colors.textMuted, 'text-opacity': isPlace ? 1 : 0.9 };
  return { ...layer, paint: { ...paint, ...own, 'text-halo-color': colors.textHalo, 'text-halo-width': 2, 'icon-opacity': 0.82 } };
}

/**
 * Lets buildings fade in as the map comes closer. A base of 1 means straight lines between stops,
 * so zoom 13.5 gives 0.535.
 */
const houseOpacity = { base: 1, stops: [[13, 0.35], [14, 0.72], [15, 0.92], [17, 1]] };

/**
 * The first test that fits wins, so water goes before green and green before buildings. Any other
 * area is painted as opaque land.
 */
function filled(words: string): Fields {
  if (has(words, 'water', 'river', 'lake', 'ocean')) return { 'fill-color': colors.water, 'fill-opacity': 1 };
  if (has(words, 'park', 'green', 'wood', 'forest', 'grass', 'garden')) return { 'fill-color': colors.green, 'fill-opacity': 0.72 };
  if (has(words, 'building', 'house'))
    return { 'fill-color': colors.building, 'fill-opacity': houseOpacity, 'fill-outline-color': colors.buildingOutline };
  return { 'fill-color': colors.land, 'fill-opacity': 1 };
}

const width = (...stops: readonly Stop[]): Fields => ({ 'line-width': byZoom(...stops) });

/**
 * A casing is wider than its road, so that a rim shows on both sides: at zoom 14 a major road has
 * 3.4 on a casing of 4.8, which leaves 0.7 each side. Major roads are tested first, since their
 * names may hold words of the smaller ones. An empty result leaves the pack's width in place.
 */
function roadWidth(words: string, isMajor: boolean, isCasing: boolean): Fields {
  if (isMajor) return isCasing ? width([10, 1.8], [14, 4.8], [18, 13]) : width([10, 1.2], [14, 3.4], [18, 10]);
  if (has(words, 'minor', 'service', 'residential', 'street'))
    return isCasing ? width([13, 1.3], [16, 4.2], [19, 9]) : width([13, 0.9], [16, 3.1], [19, 7.5]);
  return has(words, 'path', 'track', 'footway') ? width([14, 0.8], [17, 2.2], [20, 4.5]) : {};
}

/**
 * For roads, being a casing outranks being major, so the rim of a major road gets the casing
 * colour and not white. Water and boundaries get colour and opacity but no width. A line that fits
 * nothing keeps its paint.
 */
function lined(words: string): Fields {
  if (has(words, 'road', 'street', 'transportation', 'highway', 'bridge', 'tunnel', 'path', 'track')) {
    const isMajor = has(words, 'motorway', 'trunk', 'primary', 'secondary', 'major', 'highway');
    const isCasing = has(words, 'case', 'casing', 'outline');
    return {
      'line-color': isCasing ? colors.roadCasing : isMajor ? colors.roadMajor : colors.road,
      'line-opacity': isCasing ? 0.7 : isMajor ? 0.95 : 0.86,
      'line-blur': isCasing ? 0.1 : 0,
      ...roadWidth(words, isMajor, isCasing),
    };
  }
  if (has(words, 'water', 'river', 'stream')) return { 'line-color': colors.water, 'line-opacity': 0.92 };
  return has(words, 'boundary', 'admin') ? { 'line-color': colors.boundary, 'line-opacity': 0.45 } : {};
}

/**
 * No radius is set, so circles keep the size that the pack gives them.
 */
const dots = {
  'circle-color': colors.roadCasing,
  'circle-opacity': 0.62,
  'circle-stroke-color': colors.textHalo,
  'circle-stroke-opacity': 0.75,
};

/**
 * Chooses by layer type first, because each type accepts only its own paint properties. The
 * theme's values are laid over the pack's, so a dash pattern, for example, survives. Types not
 * named here pass through unchanged.
 */
function colored(layer: Layer): Layer {
  const words = wordsOf(layer);
  const painted = (paint: Fields): Layer => ({ ...layer, paint: { ...layer.paint, ...paint } });
  if (layer.type === 'background') return painted({ 'background-color': colors.background });
  if (layer.type === 'fill') return painted(filled(words));
  if (layer.type === 'line') return painted(lined(words));
  if (layer.type === 'circle') return painted(dots);
  return layer.type === 'symbol' ? lettered(layer, words) : layer;
}

/**
 * Arrays can't be compared by value with ===, so both sides are compared as text. Only a label
 * that is exactly this expression is translated; a combined one stays as the pack wrote it. With
 * 'tg' the result reads name:tg and falls back to name where a place lacks it.
 */
const plainName = JSON.stringify(['get', 'name']);

/** Places are named in a person's language, where a pack knows how. */
const spoken = (layer: Layer, language: string): Layer =>
  JSON.stringify(layer.layout?.['text-field']) === plainName
    ? { ...layer, layout: { ...layer.layout, 'text-field': ['coalesce', ['get', `name:${language}`], ['get', 'name']] } }
    : layer;

/** The look that every map has, whatever its pack brings. */
export const applyPassengerSoftNavigationMapTheme = (style: MapStyle, language: string): MapStyle => ({
  ...style,
  layers: dedupePoiLabelLayers((style.layers ?? []) as readonly Layer[]).map(layer => spoken(colored(layer), language)),
});
