// @vitest-environment node
import { expect, test } from 'vitest';
import { as } from '../../src/base/schema';
import { reason } from '../../src/runtime/bindings';
import { CataloguePage, MarketSourcesPage } from '../../src/runtime/records/catalogue';
import { CommerceSearchResult } from '../../src/runtime/records/places';
import { demoBusinesses, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { demoMarkets } from '../market/places';
import { service } from '../testing';

const core = service();
const { keldora } = demoMarkets;
const { country_code, city_id } = keldora;
const place = { country_code, city_id };

/** Somebody who looks around in the first city. */
async function looking() {
  const buyer = await core.person('buyer');
  const owner = await core.person('owner');
  const dill = demoId(`offer ${demoPoints.greensFront.id} dill`);
  const catalogue = async (query: Record<string, string> = {}) => {
    const { data, status } = await buyer.read(`/offers?${new URLSearchParams({ scope: 'CITY', ...place, sort: 'ID', collection: 'OFFERS', ...query })}`);
    return { status, data, page: as(CataloguePage, data)! };
  };
  const sources = async (more: object = {}) => {
    const { data, status } = await buyer.ask('/commerce-map/market-sources', { ...place, venue_id: keldora.id, collection: 'ALL', query: '', limit: 20, ...more });
    return { status, data, page: as(MarketSourcesPage, data)! };
  };
  const search = async (more: object = {}) => {
    const { data, status } = await buyer.ask('/commerce-map/search', { ...place, search_epoch: 'e', query: '', limit: 6, ...more });
    return { status, page: as(CommerceSearchResult, data)! };
  };
  const news = async () => (await buyer.read(`/commerce-map/changes?projection=BUYER_PUBLIC&${new URLSearchParams(place)}`)).data['generation'];
  /** The seller changes dill. */
  const change = async (facts: { unit_price: string } | { status: string }) => {
    const path = `/businesses/${demoBusinesses.greens.id}/offers/${dill}`;
    const { current_revision: expected_revision, data } = (await owner.read(path)).data as { current_revision: number; data: object };
    const [method, where] = 'status' in facts ? ['POST', `${path}/state`] : ['PUT', path];
    const answer = await owner.write(method!, where!, { ...data, listing: { title: 'Dill' }, expected_revision, reason, ...facts });
    expect(answer.status).toBe(200);
  };
  return { catalogue, sources, search, news, change, dill };
}

test('what buyers see is what sellers keep: a new price at once, and no paused offer', async () => {
  const { catalogue, news, change, dill } = await looking();
  const inView = async () => (await catalogue({ q: 'Dill', limit: '50' })).page.items.find(item => 'id' in item && item.id === dill);
  const before = await news();
  expect(await inView()).toMatchObject({ unit_price: '3.50', orderable: true });
  await change({ unit_price: '4.10' });
  expect(await inView()).toMatchObject({ unit_price: '4.10' });
  const after = await news();
  expect(after).not.toBe(before);
  expect(await news()).toBe(after);
  await change({ status: 'PAUSED' });
  expect(await inView()).toBeUndefined();
});

test('a list is read on as long as the same belongs to it, whatever changes elsewhere', async () => {
  const { catalogue, sources, search, change } = await looking();
  const [first, bread] = [(await catalogue()).page, (await sources({ query: 'non' })).page];
  const second = await catalogue({ cursor: first.next_cursor! });
  expect([first.items.length, second.page.generation === first.generation]).toEqual([20, true]);
  await change({ status: 'PUBLISHED' });
  expect((await catalogue({ cursor: first.next_cursor! })).status).toBe(409);
  expect((await sources({ query: 'non' })).page.generation).toBe(bread.generation);
  const places = (await search({ search_mode: 'PLACES' })).page;
  expect([places.results.length, (await search({ search_mode: 'PLACES', cursor: places.next_cursor })).page.results.length]).toEqual([6, 6]);
});
