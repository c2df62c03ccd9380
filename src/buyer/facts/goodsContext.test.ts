/*
 * Checks how the place of a basket is read from the snapshots of its lines: the one city with its
 * venue names, the match with the city being browsed, and the label in a line. A single helper
 * builds the lines, so the cases differ only in country, city and venue name.
 */
import { expect, test } from 'vitest';
import type { BasketLine } from '../../runtime/records/baskets';
import { basketMatchesBrowse, basketOriginLabel, buyerGoodsContext } from './goodsContext';

const line = (country_code: string, city_id: string, name?: string) => ({ snapshot: { country_code, city_id, venue: { name } } }) as BasketLine;

// A blank name is dropped and a repeated one kept once, so three lines give just Korvon. Two
// cities, a country in small letters or no lines at all give no context, hence undefined.
test.each([
  [[line('TJ', 'd', 'Korvon'), line('TJ', 'd', ' '), line('TJ', 'd', 'Korvon')], ['Korvon']],
  [[line('TJ', 'd'), line('TJ', 'k')], undefined],
  [[line('tj', 'd')], undefined],
  [[], undefined],
])('goods %j are bought at %j', (lines, names) => expect(buyerGoodsContext({ data: { lines } })?.names).toEqual(names));

test('a basket belongs to the city where all its goods are from', () => {
  const basket = { data: { lines: [line('TJ', 'd')] } };
  // City ids are compared exactly, so 'D' is not 'd', and a missing basket matches no city.
  expect([basketMatchesBrowse(basket, 'TJ', 'd'), basketMatchesBrowse(basket, 'TJ', 'D'), basketMatchesBrowse(undefined, 'TJ', 'd')]).toEqual([true, false, false]);
});

// Venues named by the validation replace those of the lines entirely; the lines' Mehrgon shows
// only when there are none, and once although two lines carry it.
test.each([
  [[{ name: 'Korvon', display_names: { tg: 'Корвон' } }, { name: 'Sadaf' }], 'Сабад · Корвон · Sadaf'],
  [[], 'Сабад · Mehrgon'],
])('a basket is from the places that the server names, %j, or else from those of its goods', (venues, label) => {
  const venue_groups = venues.map(venue => ({ venue_id: venue.name, venue, line_ids: [] }));
  expect(basketOriginLabel({ data: { lines: [line('TJ', 'd', 'Mehrgon'), line('TJ', 'd', 'Mehrgon')] }, validation: { venue_groups } }, 'tg')).toBe(label);
});
