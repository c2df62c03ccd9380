/*
 * Builds the features of a demo town, grouped by the map layer on which they lie. Everything is
 * planned in metres east and north of the market, and `townAround` turns it into geometry with the
 * helpers that `plane` gives for that market. Streets come from the same table that routing uses,
 * so drawn roads and computed ways agree. Houses are scattered by a repeatable sequence and kept
 * where `isFree` finds room.
 */
import type { Feature, Geometry } from 'geojson';
import type { Texts } from '../../src/base/texts';
import type { Market } from '../../src/runtime/records';
import { called } from '../market/goods';
import { marketPlan } from './marketPlan';
import { box, plane, type Spot } from './plane';
import { awayFrom, spotsOf, streets } from './streets';

/** What a town consists of, by the layer of a map on which it lies. */
export type Town = Readonly<Record<string, readonly Feature[]>>;

/** A name as maps hold it: in the language of the place, and in the others. */
const named = ({ name, names }: Called) => ({
  name,
  ...Object.fromEntries(Object.entries(names).map(([language, text]) => [`name:${language}`, text])),
});
/**
 * The keys of `names` are language codes and end up in property names: an entry `ru` becomes the
 * property `name:ru`.
 */
type Called = { readonly name: string; readonly names: Readonly<Record<string, string>> };

/**
 * The kind becomes the `class` by which the style filters its labels. `restaurant` and `cafe` have
 * no label layer of their own there and show through the general `poi_label`.
 */
const places: readonly (readonly [spot: Spot, kind: string, subkind: string, names: Texts])[] = [
  [[-420, 260], 'school', 'school', ['School 7', 'Школа 7', 'Мактаби 7', 'Escuela 7', '7-maktab']],
  [[300, 260], 'hospital', 'clinic', ['Clinic', 'Поликлиника', 'Дармонгоҳ', 'Clínica', 'Poliklinika']],
  [[350, -200], 'restaurant', 'restaurant', ['Osh House', 'Ошхона', 'Ошхона', 'Casa del Osh', 'Oshxona']],
  [[-320, -250], 'cafe', 'cafe', ['Café Samovar', 'Кафе «Самовар»', 'Қаҳвахонаи Самовор', 'Café Samovar', 'Samovar kafesi']],
  [[600, -60], 'bus', 'bus_station', ['Bus station', 'Автовокзал', 'Терминали автобус', 'Terminal de autobuses', 'Avtovokzal']],
  [[-300, 520], 'bank', 'bank', ['Bank', 'Банк', 'Бонк', 'Banco', 'Bank']],
  [[640, 300], 'museum', 'museum', ['Silk museum', 'Музей шёлка', 'Осорхонаи абрешим', 'Museo de la Seda', 'Ipak muzeyi']],
];

/** The same numbers each time, without any order to be seen. */
function chance() {
  // The seed belongs to one call of `chance`, so a new sequence starts again at 20 and gives the
  // same numbers. It must not be 0, or all that follow would be 0 too.
  let seed = 20;
  // The product stays below 2 to the power of 53, so the remainder is exact. The first value is
  // 336140 / 2147483647, about 0.00016; results lie between 0 and 1 and reach neither.
  return () => (seed = (seed * 16807) % 2147483647) / 2147483647;
}

/** Houses with gardens between the streets, none where something else is. */
function houses(): readonly (readonly Spot[])[] {
  // Made anew in here, so that calling `houses` again for another market gives the same houses.
  const next = chance();
  const found: (readonly Spot[])[] = [];
  for (let east = -1080; east < 1080; east += 34)
    for (let north = -860; north < 860; north += 32) {
      // A house is less than 24 by 22 metres and is shifted by less than 6, so it ends before 30
      // of the 34 metres of its cell to the east and before 28 of the 32 to the north. Larger
      // sizes or shifts need larger steps, or neighbours would touch.
      const [width, height] = [14 + 10 * next(), 12 + 10 * next()];
      const house = box(east + 6 * next(), north + 6 * next(), width, height);
      // `next()` stands first so that a cell uses five numbers whether or not it is free. With the
      // order swapped, moving the park would shift the sequence and change the houses that come
      // after. About a fifth of the cells stay empty by chance.
      if (next() > 0.2 && house.every(isFree)) found.push(house);
    }
  return found;
}

/**
 * In metres to either side of the middle of the street. Around the minor street at 190, places
 * from 179 to 201 are taken.
 */
const widthOf = (kind: string) => (kind === 'minor' ? 11 : 17);

type Ground = readonly [west: number, south: number, width: number, height: number];
const park: Ground = [-540, 150, 330, 240];
const marketGround: Ground = [-140, -75, 285, 150];
/**
 * Houses stay south of this, while the near bank of the river swings between about 820 and 880.
 */
const riverBank = 800;

/**
 * Adds a margin of 12 metres on all four sides: the park, from -540 to -210 in the east, keeps
 * houses out from -552 to -198.
 */
const isOn = ([east, north]: Spot, [west, south, width, height]: Ground) =>
  east > west - 12 && east < west + width + 12 && north > south - 12 && north < south + height + 12;

const isFree = (spot: Spot): boolean =>
  streets.every(street => awayFrom(street, spot) > widthOf(street.kind)) &&
  !isOn(spot, park) &&
  !isOn(spot, marketGround) &&
  spot[1] < riverBank;

const feature = (geometry: Geometry, properties: object): Feature => ({ type: 'Feature', geometry, properties });

/** A small town around a market, the same around each. */
export function townAround(market: Market, town: Texts): Town {
  const { point, line, area } = plane(market);
  // `spotsOf` puts a point at each crossing, so streets that meet share a point there. The same
  // line serves the road and its name.
  const ways = streets.map(street => ({ ...street, way: line(spotsOf([street, -street.reach, street.reach])) }));
  const paths = marketPlan.flatMap(({ shape }) => ('line' in shape ? [shape.line] : []));
  // Other areas of the market plan are left out of the buildings.
  const halls = marketPlan.flatMap(({ kind, shape }) => ('area' in shape && ['HALL', 'ROW'].includes(kind) ? [shape.area] : []));
  // The near bank, as a gentle wave. The far bank is the same points 70 metres further north, in
  // reverse, so that the outline runs round the water without crossing itself.
  const river = [-1200, -800, -400, 0, 400, 800, 1200].map(east => [east, 850 + 30 * Math.sin(east / 240)] as const);
  return {
    water: [feature(area([...river, ...river.toReversed().map(([east, north]) => [east, north + 70] as const)]), { class: 'river' })],
    park: [feature(area(box(...park)), { class: 'park' })],
    transportation: [
      ...ways.map(({ kind, way }) => feature(way, { class: kind })),
      ...[...paths, [[-540, 270], [-210, 270]] as const, [[-375, 150], [-375, 390]] as const].map(path => feature(line(path), { class: 'path' })),
    ],
    transportation_name: ways.map(({ kind, names, way }) => feature(way, { class: kind, ...named(called(names)) })),
    building: [...houses(), ...halls].map(house => feature(area(house), {})),
    poi: [
      feature(point([0, 0]), { class: 'marketplace', subclass: 'marketplace', rank: 1, ...named({ ...market, names: market.names ?? {} }) }),
      ...places.map(([spot, kind, subclass, names]) => feature(point(spot), { class: kind, subclass, rank: 2, ...named(called(names)) })),
    ],
    place: [feature(point([0, 330]), { class: 'town', rank: 1, ...named(called(town)) })],
  };
}
