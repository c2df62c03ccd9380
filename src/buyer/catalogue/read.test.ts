/*
 * Checks that `readCatalogue` and `readSources` refuse answers that don't match their question.
 * Each test hands them a stub with a single method that returns a fixed answer, so whatever is
 * refused or left out is the work of the reader itself.
 */
import { expect, test } from 'vitest';
import type { CataloguePage, CatalogueSeller, MarketSource, MarketSourcesPage } from '../../runtime/records/catalogue';
import { everything, readCatalogue, readSources } from './read';

const scope = { kind: 'VENUE', country: 'TJ', city: 'c', venue: 'v' } as const;
const page: CataloguePage = {
  items: [],
  generation: 'g',
  server_time: '2026-03-01T10:00:00Z',
  valid_until: '2026-03-01T10:05:00Z',
  scope: { scope: 'VENUE', country_code: 'TJ', city_id: 'c', market_id: 'v', business_id: '' },
  query_binding: { q: 'tea', category_id: null, sort: 'ID', collection: 'OFFERS' },
};
/**
 * The merge is shallow: a given `scope` or `query_binding` replaces the whole object, which is why
 * the cases below spread the original into it.
 */
const read = (answer: Partial<CataloguePage>) => readCatalogue({ offers: async () => ({ ...page, ...answer }) }, scope, { ...everything, query: 'tea' });

test('only an answer to exactly this question is shown', async () => {
  // The unchanged page has to pass first. Each case below then differs in one value, so its
  // refusal can be put down to that value; `soon` fails because it parses to NaN.
  await expect(read({})).resolves.toMatchObject({ generation: 'g' });
  const { scope: place, query_binding: asked } = page;
  const others: readonly Partial<CataloguePage>[] = [
    { scope: { ...place, market_id: 'w' } },
    { scope: { ...place, business_id: 'b' } },
    { scope: { ...place, city_id: 'd' } },
    { query_binding: { ...asked, q: null } },
    { query_binding: { ...asked, category_id: 'bread' } },
    { query_binding: { ...asked, sort: 'PRICE_ASC' } },
    { valid_until: 'soon' },
  ];
  for (const other of others) await expect(read(other)).rejects.toThrow('TOLVAR_DISCOVERY_CONTEXT_CHANGED');
});

test('what is sold elsewhere is left out of a catalogue', async () => {
  const seller = { country_code: 'TJ', city_id: 'c', market_id: 'v', business_id: 'b', trading_point_id: 'p' } as CatalogueSeller;
  // Each of these differs from the seller in one field. They are filtered out one by one, and the
  // page itself still counts.
  const others = [{ country_code: 'UZ' }, { city_id: 'd' }, { market_id: 'w' }].map(other => ({ ...seller, ...other }));
  expect((await read({ items: [...others, seller] })).items).toEqual([seller]);
});

test('goods whose prices count elsewhere are no sources of a market', async () => {
  const find: MarketSource = { source_type: 'FIND_FOR_ME', id: 'f', product_id: 'p', market_id: 'v', city_id: 'c', country_code: 'TJ' };
  // Only the flag of the item varies, while that of the answer stays false. Unlike in
  // `readCatalogue`, one wrong item makes the whole page fail.
  const sources = (price_statistics_inclusion: boolean) => {
    const items = [{ ...find, price_statistics_inclusion }];
    const answer: MarketSourcesPage = { ...page, source_type: 'ALL', price_statistics_inclusion: false, items, query_binding: { q: null, collection: 'ALL' } };
    return readSources({ marketSources: async () => answer }, scope, everything, 'ALL');
  };
  await expect(sources(false)).resolves.toMatchObject({ items: [find] });
  await expect(sources(true)).rejects.toThrow('TOLVAR_DISCOVERY_CONTEXT_CHANGED');
});
