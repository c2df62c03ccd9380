import type { Language, Texts } from '../../src/base/texts';
import type { Market } from '../../src/runtime/records';
import { called } from './goods';

export const countries = [
  { country_code: 'TJ', name: 'Tajikistan' },
  { country_code: 'UZ', name: 'Uzbekistan' },
];

const city = (number: number, country_code: string, city_code: string, name: string) => ({
  id: `c0000000-0000-4000-8000-00000000000${number}`,
  country_code,
  city_code,
  name,
});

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

const everyDay = (opens: string, closes: string) => [1, 2, 3, 4, 5, 6, 7].map(day => ({ day, opens, closes }));

type Place = typeof dushanbe;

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

export const markets: readonly Market[] = Object.values(demoMarkets);

export const marketName = ({ name, names }: Pick<Market, 'name' | 'names'>, language: Language): string => names?.[language] ?? name;
