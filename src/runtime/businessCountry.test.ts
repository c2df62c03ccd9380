import { beforeEach, expect, test, vi } from 'vitest';
import type { TolvarAPI } from './api';
import { BusinessCountrySelection } from './businessCountry';
import { withBusinessCountryScope } from './countryScopedApi';

let generation: number;
let selection: BusinessCountrySelection;

beforeEach(() => {
  generation = 1;
  selection = new BusinessCountrySelection(() => generation);
});

test('a choice is told once, and another country or session forgets the city', () => {
  const heard = vi.fn();
  selection.subscribe(heard);
  selection.select('TJ');
  selection.select('TJ');
  selection.selectCity('dushanbe');
  selection.selectCity('dushanbe');
  expect(heard).toHaveBeenCalledTimes(2);
  expect(selection.current()).toEqual({ country: 'TJ', city: 'dushanbe', generation: 1, epoch: 2 });
  selection.select('UZ');
  expect(selection.current()?.city).toBeNull();
  selection.selectCity('tashkent');
  generation = 2;
  expect([selection.current(), selection.snapshot().city]).toEqual([null, 'tashkent']);
  selection.select('UZ');
  expect(selection.current()).toEqual({ country: 'UZ', city: null, generation: 2, epoch: 5 });
});

test.each<[string, () => void]>([
  ['a country in small letters', () => selection.select('tj')],
  ['three letters', () => selection.select('TJK')],
  ['a choice of an earlier session', () => selection.select('TJ', 0)],
  ['a city without a country', () => selection.selectCity('dushanbe')],
])('%s is refused', (_case, choose) => {
  const before = selection.snapshot();
  expect(choose).toThrow('TOLVAR_AUTH_CHANGED');
  expect(selection.snapshot()).toBe(before);
});

type Reads = Pick<TolvarAPI, 'businesses' | 'business' | 'points' | 'markets' | 'ownCommerceCities'>;

/** Answers every read as given; keeps what is asked. */
function scoped(answers: { [Name in keyof Reads]?: unknown }) {
  const asked: unknown[] = [];
  const reads = ['businesses', 'business', 'points', 'markets', 'ownCommerceCities'] as const;
  const answer = (name: keyof Reads) => async (...given: unknown[]) => {
    asked.push([name, ...given]);
    return answers[name];
  };
  const api = Object.fromEntries(reads.map(name => [name, answer(name)])) as Partial<Reads> as Reads;
  return { asked, api: withBusinessCountryScope(api, selection.current) };
}

const here = { country_code: 'TJ', selected_city_id: 'dushanbe', city_id: 'dushanbe' };
const elsewhere = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';

test('without a country nothing is listed and nothing asked', async () => {
  const { api, asked } = scoped({});
  expect(await Promise.all([api.businesses(), api.points('b'), api.markets()])).toEqual([[], [], []]);
  expect(await api.ownCommerceCities()).toEqual({ items: [], has_more: false });
  await expect(api.business('b')).rejects.toThrow(elsewhere);
  expect(asked).toEqual([]);
});

test('reads ask for the chosen territory', async () => {
  selection.select('TJ');
  selection.selectCity('dushanbe');
  const { api, asked } = scoped({
    businesses: [{ ...here, id: 'b' }],
    business: here,
    points: { items: [here] },
    markets: [here],
    ownCommerceCities: { items: [{ city_id: 'khujand', country_code: 'TJ' }] },
  });
  const territory = { country_code: 'TJ', city_id: 'dushanbe' };
  await api.businesses({ limit: 5 });
  await api.business('b');
  await api.points('b', { limit: 5 });
  await api.markets({ limit: 5 });
  await api.ownCommerceCities({ limit: 5 });
  expect(asked).toEqual([
    ['businesses', { limit: 5, ...territory }],
    ['business', 'b'],
    ['businesses', { ...territory, business_id: 'b', limit: 1, offset: 0 }],
    ['business', 'b'],
    ['points', 'b', { limit: 5, city_id: 'dushanbe' }],
    ['markets', { limit: 5, ...territory }],
    ['ownCommerceCities', { limit: 5, country_code: 'TJ' }],
  ]);
});

const abroad = { ...here, country_code: 'UZ' };
const otherCity = { ...here, selected_city_id: 'khujand', city_id: 'khujand' };

test.each<[string, Parameters<typeof scoped>[0], (api: Reads) => Promise<unknown>]>([
  ['a business abroad', { businesses: [here, abroad] }, api => api.businesses()],
  ['a business of another city', { businesses: { items: [otherCity] } }, api => api.businesses()],
  [
    'a business that the city does not list',
    { business: here, businesses: [{ ...here, id: 'c' }] },
    api => api.business('b'),
  ],
  ['points of a business abroad', { business: abroad, points: [here] }, api => api.points('b')],
  ['a point of another city', { business: here, points: [otherCity] }, api => api.points('b')],
  ['a market of another city', { markets: [otherCity] }, api => api.markets()],
  ['a city abroad', { ownCommerceCities: { items: [abroad] } }, api => api.ownCommerceCities()],
])('%s is refused', async (_case, answers, read) => {
  selection.select('TJ');
  selection.selectCity('dushanbe');
  await expect(read(scoped(answers).api)).rejects.toThrow(elsewhere);
});

test('a question about another territory is not asked', async () => {
  selection.select('TJ');
  selection.selectCity('dushanbe');
  const { api, asked } = scoped({ markets: [] });
  await expect(api.markets({ country_code: 'UZ' })).rejects.toThrow(elsewhere);
  await expect(api.markets({ city_id: 'khujand' })).rejects.toThrow(elsewhere);
  expect(asked).toEqual([]);
});

test('an answer that arrives after another choice is refused, even after one back to the same country', async () => {
  selection.select('TJ');
  const reading = scoped({ markets: [here] }).api.markets();
  selection.select('UZ');
  selection.select('TJ');
  await expect(reading).rejects.toThrow(elsewhere);
});
