/*
 * Builds the demo countries, cities and places of sale once, when the module loads, and finds a
 * place by its id. Three markets are written out in full, while the shops are derived from the
 * first of them, so `demoMarkets` and `kinds` have to be declared before `demoShops`. Both groups
 * end up in the one list `markets`, which the lookups search from start to end. `marketAt` gives
 * undefined for an unknown id, where `marketIn` refuses with 404.
 */
import type { Language, Texts } from '../../src/base/texts';
import type { Market } from '../../src/runtime/records';
import { plane, type Spot } from '../maps/plane';
import { refuse } from '../router';
import { called, demoId } from './goods';

/**
 * The codes are those that each city repeats in its country_code, by which the lists of cities are
 * filtered.
 */
export const countries = [
  { country_code: 'TJ', name: 'Tajikistan' },
  { country_code: 'UZ', name: 'Uzbekistan' },
];

/**
 * The number becomes the last digit of the id: one digit, used once among the cities.
 */
const city = (number: number, country_code: string, city_code: string, name: string) => ({
  id: `c0000000-0000-4000-8000-00000000000${number}`,
  country_code,
  city_code,
  name,
});

/**
 * These three have names of their own because the markets below are placed in them.
 */
const dushanbe = city(1, 'TJ', 'dushanbe', 'Dushanbe');
const khujand = city(2, 'TJ', 'khujand', 'Khujand');
const tashkent = city(3, 'UZ', 'tashkent', 'Tashkent');

export const cities = [
  dushanbe,
  khujand,
  city(4, 'TJ', 'bokhtar', 'Bokhtar'),
  city(5, 'TJ', 'kulob', 'Kulob'),
  tashkent,
  city(6, 'UZ', 'samarkand', 'Samarkand'),
];

/**
 * Days run from 1 to 7 with the same hours. Times stay text, so a shop that never closes can say
 * 00:00 to 24:00.
 */
const everyDay = (opens: string, closes: string) => [1, 2, 3, 4, 5, 6, 7].map(day => ({ day, opens, closes }));

type Place = typeof dushanbe;

/**
 * The id and name of the city are renamed on the way in, since the market has both of its own.
 * Fulfilment starts an hour after opening and ends an hour before closing: 08:00 to 18:00 within
 * 07:00 to 19:00.
 */
const market = (
  number: number,
  { id: city_id, country_code, city_code, name: city }: Place,
  names: Texts,
  operating_timezone: string,
  physical_location: { latitude: number; longitude: number },
): Market => ({
  id: `a0000000-0000-4000-8000-00000000000${number}`,
  ...called(names),
  address: `1 Sadbarg Street, ${city}`,
  city_code,
  country_code,
  city_id,
  revision: 3,
  venue_facts: {
    kind: 'MARKET',
    operating_timezone,
    physical_location,
    access_facts: 'Main gate from the street; deliveries through gate 2.',
    operating_hours: everyDay('07:00', '19:00'),
    fulfillment_hours: everyDay('08:00', '18:00'),
  },
});

/**
 * The names stand in one order: English, Russian, Tajik, Spanish, Uzbek. `kinds` keeps to the same
 * order, and `shop` relies on it.
 */
export const demoMarkets = {
  keldora: market(
    1,
    dushanbe,
    ['Keldora Market · DEMO', 'Рынок Кельдора · DEMO', 'Бозори Келдора · DEMO', 'Mercado Keldora · DEMO', 'Keldora bozori · DEMO'],
    'Asia/Dushanbe',
    { latitude: 38.5598, longitude: 68.787 },
  ),
  norvela: market(
    2,
    khujand,
    ['Norvela Market · DEMO', 'Рынок Норвела · DEMO', 'Бозори Норвела · DEMO', 'Mercado Norvela · DEMO', 'Norvela bozori · DEMO'],
    'Asia/Dushanbe',
    { latitude: 40.2833, longitude: 69.6222 },
  ),
  samandor: market(
    3,
    tashkent,
    ['Samandor Market · DEMO', 'Рынок Самандор · DEMO', 'Бозори Самандор · DEMO', 'Mercado Samandor · DEMO', 'Samandor bozori · DEMO'],
    'Asia/Tashkent',
    { latitude: 41.3111, longitude: 69.2797 },
  ),
} as const;

/** What each kind of shop is called, with its own name in it. */
const kinds = {
  STORE: ['{name} shop', 'Магазин «{name}»', 'Мағозаи «{name}»', 'Tienda {name}', '«{name}» do‘koni'],
  SUPERMARKET: ['{name} supermarket', 'Супермаркет «{name}»', 'Супермаркети «{name}»', 'Supermercado {name}', '«{name}» supermarketi'],
  SHOPPING_CENTER: ['{name} shopping centre', 'ТЦ «{name}»', 'Маркази савдои «{name}»', 'Centro comercial {name}', '«{name}» savdo markazi'],
} satisfies Readonly<Record<string, Texts>>;

/** A shop in the town around the first market. */
function shop(kind: keyof typeof kinds, latin: string, cyrillic: string, spot: Spot, hours = everyDay('08:00', '21:00')): Market {
  // Positions 1 and 2 are the Russian and Tajik texts and take the Cyrillic name, the others the
  // Latin one. For Sadaf, position 0 gives "Sadaf shopping centre · DEMO" and position 1 "ТЦ
  // «Садаф» · DEMO".
  const names = kinds[kind].map((text, at) => `${text.replace('{name}', at === 1 || at === 2 ? cyrillic : latin)} · DEMO`);
  // The position comes with the longitude first, the other way round from how the records here
  // write it.
  const [longitude, latitude] = plane(demoMarkets.keldora).position(spot);
  return {
    ...demoMarkets.keldora,
    id: demoId(`place ${latin}`),
    ...called(names as readonly string[] as Texts),
    address: `${Math.abs(spot[0] + spot[1]) % 90} ${spot[0] < 0 ? 'Potters Street' : 'Caravan Avenue'}, ${dushanbe.name}`,
    revision: 1,
    venue_facts: { kind, operating_timezone: 'Asia/Dushanbe', physical_location: { latitude, longitude }, operating_hours: hours, fulfillment_hours: hours },
  };
}

/**
 * The Latin name is all that tells the id of one shop from another's, so it must not repeat. The
 * street address follows from the spot: [500, -110] adds up to 390, which leaves 30 after division
 * by 90, so Sadaf stands at 30 Caravan Avenue; a negative first number gives Potters Street.
 */
export const demoShops = {
  sadaf: shop('SHOPPING_CENTER', 'Sadaf', 'Садаф', [500, -110]),
  firdavs: shop('SHOPPING_CENTER', 'Firdavs', 'Фирдавс', [-550, 410]),
  navruz: shop('SUPERMARKET', 'Navruz', 'Навруз', [180, 140], everyDay('00:00', '24:00')),
  anor: shop('SUPERMARKET', 'Anor', 'Анор', [-190, -410]),
  chashma: shop('SUPERMARKET', 'Chashma', 'Чашма', [530, 430]),
  oftob: shop('SUPERMARKET', 'Oftob', 'Офтоб', [-850, -110]),
  sitora: shop('STORE', 'Sitora', 'Ситора', [-170, 120]),
  lola: shop('STORE', 'Lola', 'Лола', [200, -430]),
  humo: shop('STORE', 'Humo', 'Ҳумо', [-570, -130]),
  gulzor: shop('STORE', 'Gulzor', 'Гулзор', [850, 120]),
  parvona: shop('STORE', 'Parvona', 'Парвона', [190, 690]),
  nilufar: shop('STORE', 'Nilufar', 'Нилуфар', [-200, 430]),
  /** Nobody knows when it is open. */
  zamin: shop('STORE', 'Zamin', 'Замин', [530, -690], []),
} as const;

/** Every place where somebody sells. */
export const markets: readonly Market[] = [...Object.values(demoMarkets), ...Object.values(demoShops)];

/** The one that a record names. */
export const marketAt = (id: unknown): Market | undefined => markets.find(market => market.id === id);
/** The same for a request. */
export const marketIn = (id: unknown): Market => marketAt(id) ?? refuse(404, 'market_unknown');

/**
 * Falls back to the plain name when there are no names, or none in this language.
 */
export const marketName = ({ name, names }: Pick<Market, 'name' | 'names'>, language: Language): string => names?.[language] ?? name;
