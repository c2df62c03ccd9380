import type { Market } from '../../src/runtime/records';
import { refuse } from '../router';
import { fits, page, read } from './operation';

const countries = [
  { country_code: 'TJ', name: 'Tajikistan' },
  { country_code: 'UZ', name: 'Uzbekistan' },
];

export const cities = [
  { id: 'c0000000-0000-4000-8000-000000000001', country_code: 'TJ', city_code: 'dushanbe', name: 'Dushanbe' },
  { id: 'c0000000-0000-4000-8000-000000000002', country_code: 'TJ', city_code: 'khujand', name: 'Khujand' },
  { id: 'c0000000-0000-4000-8000-000000000003', country_code: 'UZ', city_code: 'tashkent', name: 'Tashkent' },
] as const;

const [dushanbe] = cities;
const everyDay = (opens: string, closes: string) => [1, 2, 3, 4, 5, 6, 7].map(day => ({ day, opens, closes }));

export const markets: readonly Market[] = [
  {
    id: 'a0000000-0000-4000-8000-000000000001',
    name: 'Keldora Market · DEMO',
    names: {
      en: 'Keldora Market · DEMO',
      ru: 'Рынок Кельдора · DEMO',
      tg: 'Бозори Келдора · DEMO',
      'es-419': 'Mercado Keldora · DEMO',
      uz: 'Keldora bozori · DEMO',
    },
    address: '1 Demo Street, Dushanbe',
    city_code: dushanbe.city_code,
    country_code: dushanbe.country_code,
    city_id: dushanbe.id,
    revision: 1,
    venue_facts: {
      kind: 'MARKET',
      operating_timezone: 'Asia/Dushanbe',
      physical_location: { latitude: 38.5598, longitude: 68.787 },
      access_facts: 'Main gate from the street; deliveries through gate 2.',
      operating_hours: everyDay('07:00', '19:00'),
      fulfillment_hours: everyDay('08:00', '18:00'),
    },
  },
];

export const places = [
  read('/onboarding/countries', () => countries),

  read('/onboarding/cities', ({ query }) => {
    const { country_code, q = '' } = query;
    const items = cities.filter(city => city.country_code === country_code && city.name.toLowerCase().includes(q.toLowerCase()));
    return { country_code, items };
  }),

  read('/markets', ({ query }) => page(markets.filter(market => fits(market, query, 'country_code', 'city_id')), query)),
  read('/markets/{market}', ({ at }) => markets.find(({ id }) => id === at.market) ?? refuse(404, 'market_unknown')),
];
