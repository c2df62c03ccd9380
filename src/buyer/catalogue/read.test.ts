import { expect, test } from 'vitest';
import type { CataloguePage } from '../../runtime/records/catalogue';
import { everything, readCatalogue } from './read';

const scope = { kind: 'VENUE', country: 'TJ', city: 'c', venue: 'v' } as const;
const page: CataloguePage = {
  items: [],
  generation: 'g',
  server_time: '2026-03-01T10:00:00Z',
  valid_until: '2026-03-01T10:05:00Z',
  scope: { scope: 'VENUE', country_code: 'TJ', city_id: 'c', market_id: 'v', business_id: '' },
  query_binding: { q: 'tea', category_id: null, sort: 'ID', collection: 'OFFERS' },
};
const read = (answer: Partial<CataloguePage>) => readCatalogue({ offers: async () => ({ ...page, ...answer }) }, scope, { ...everything, query: 'tea' });

test('only an answer to exactly this question is shown', async () => {
  await expect(read({})).resolves.toMatchObject({ generation: 'g' });
  const { scope: place, query_binding: asked } = page;
  const others: readonly Partial<CataloguePage>[] = [
    { scope: { ...place, market_id: 'w' } },
    { scope: { ...place, business_id: 'b' } },
    { scope: { ...place, city_id: 'd' } },
    { query_binding: { ...asked, q: null } },
    { query_binding: { ...asked, category_id: 'bread' } },
    { query_binding: { ...asked, sort: 'PRICE_ASC' } },
  ];
  for (const other of others) await expect(read(other)).rejects.toThrow('TOLVAR_DISCOVERY_CONTEXT_CHANGED');
});
