// @vitest-environment node
import { expect, test } from 'vitest';
import { as } from '../../src/base/schema';
import { basketBinding, reason } from '../../src/runtime/bindings';
import type { Basket } from '../../src/runtime/records/baskets';
import { CataloguePage, isOffer, MarketSourcesPage } from '../../src/runtime/records/catalogue';
import type { SellerOffer } from '../../src/runtime/records/offers';
import { CommerceSearchResult } from '../../src/runtime/records/places';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { demoMarkets, demoShops } from '../market/places';
import { service } from '../testing';

/**
 * All the tests below ask this one service.
 */
const core = service();
const { keldora } = demoMarkets;
const { country_code, city_id } = keldora;
const place = { country_code, city_id };

/** Somebody who looks around in the first city. */
async function looking() {
  const buyer = await core.person('buyer');
  const owner = await core.person('owner');
  // The id is derived from the point and the goods, so it can be named here without looking the
  // offer up first.
  const dill = demoId(`offer ${demoPoints.greensFront.id} dill`);
  // What a test passes comes last and replaces the defaults, such as the scope. The status is
  // handed back beside the page, so that a refusal, which has no page, can be checked as well.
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
  // The generation stands for the state of what buyers can see, so comparing two of them tells
  // whether anything changed in between.
  const news = async () => (await buyer.read(`/commerce-map/changes?projection=BUYER_PUBLIC&${new URLSearchParams(place)}`)).data['generation'];
  /** The seller changes dill. */
  const change = async (facts: { unit_price: string } | { status: string }) => {
    const path = `/businesses/${demoBusinesses.greens.id}/offers/${dill}`;
    // Read anew before each change, because a write names the revision it expects, and that moves
    // on with earlier changes.
    const { current_revision: expected_revision, data } = (await owner.read(path)).data as { current_revision: number; data: object };
    // A status goes to an address of its own, while a price is sent with the whole offer.
    const [method, where] = 'status' in facts ? ['POST', `${path}/state`] : ['PUT', path];
    // The facts come last, so that a new price replaces the one just read.
    const answer = await owner.write(method!, where!, { ...data, listing: { title: 'Dill' }, expected_revision, reason, ...facts });
    // Fails here if the change was refused, rather than later in a test that would seem to be
    // about something else.
    expect(answer.status).toBe(200);
  };
  return { catalogue, sources, search, news, change, dill };
}

test('what buyers see is what sellers keep: a new price at once, and no paused offer', async () => {
  const { catalogue, news, change, dill } = await looking();
  // A page may hold sellers too, which is why the id is looked for before it is compared.
  const inView = async () => (await catalogue({ q: 'Dill', limit: '50' })).page.items.find(item => 'id' in item && item.id === dill);
  const before = await news();
  expect(await inView()).toMatchObject({ unit_price: '3.50', orderable: true });
  await change({ unit_price: '4.10' });
  expect(await inView()).toMatchObject({ unit_price: '4.10' });
  const after = await news();
  expect(after).not.toBe(before);
  // Reading alone must not move the generation, or everybody who looks would seem to have changed
  // something.
  expect(await news()).toBe(after);
  await change({ status: 'PAUSED' });
  // A paused offer is gone from the list altogether, not merely shown as one that can't be
  // ordered.
  expect(await inView()).toBeUndefined();
});

test('goods are found by their names, or else by what they are sorted into', async () => {
  const { catalogue } = await looking();
  // The set leaves out repeats, since several stalls sell the same goods.
  const found = async (q: string) => new Set((await catalogue({ q })).page.items.map(item => isOffer(item) && item.names?.['en']));
  // No name matches this word for bread, so all that is sorted under it is found, Sambusa
  // included. The next word is part of a name, and then the rest of the category stays out.
  expect(await found('хлеб')).toEqual(new Set(['Flatbread', 'Sambusa']));
  expect(await found('нон')).toEqual(new Set(['Flatbread']));
});

test('a list is read on as long as the same belongs to it, whatever changes elsewhere', async () => {
  const { catalogue, sources, search, change } = await looking();
  // Both lists are read before the change: one that dill belongs to, and one that it doesn't.
  const [first, bread] = [(await catalogue()).page, (await sources({ query: 'non' })).page];
  const second = await catalogue({ cursor: first.next_cursor! });
  // Without a limit a page holds 20 items, and as long as nothing changes the next page carries
  // the same generation.
  expect([first.items.length, second.page.generation === first.generation]).toEqual([20, true]);
  await change({ status: 'PUBLISHED' });
  // The cursor belongs to the list as it was before dill changed. Reading on could skip or repeat
  // goods, so it is refused and the reader has to begin again.
  expect((await catalogue({ cursor: first.next_cursor! })).status).toBe(409);
  // Dill isn't among what 'non' finds, so that list is still the same.
  expect((await sources({ query: 'non' })).page.generation).toBe(bread.generation);
  const places = (await search({ search_mode: 'PLACES' })).page;
  expect([places.results.length, (await search({ search_mode: 'PLACES', cursor: places.next_cursor })).page.results.length]).toEqual([6, 6]);
});

test('whoever looks for places with goods at hand finds none whose sellers have paused everything', async () => {
  const { search } = await looking();
  const owner = await core.person('owner');
  const found = async () => {
    const there = { country_code: demoMarkets.samandor.country_code, city_id: demoMarkets.samandor.city_id, search_mode: 'PLACES' };
    // The same search twice, first for all places, then for those with goods at hand. The results
    // are counted in that order.
    return (await Promise.all([search(there), search({ ...there, current_sources_only: true })])).map(({ page }) => page.results.length);
  };
  expect(await found()).toEqual([1, 1]);
  const offers = `/businesses/${demoBusinesses.tea.id}/offers`;
  // One after the other, each with the revision of its own offer.
  for (const { id, current_revision } of (await owner.read(offers)).data['items'] as SellerOffer[])
    await owner.write('POST', `${offers}/${id}/state`, { reason, expected_revision: current_revision, status: 'PAUSED' });
  // The place can still be found, but no longer by those who want goods at hand.
  expect(await found()).toEqual([1, 0]);
});

test('the categories of a market are those of all that can be had there, and each leads to it', async () => {
  const { catalogue, sources } = await looking();
  // The limit is for the goods alone: the categories come twelve at a time, however few goods are
  // asked for.
  const { page: first } = await sources({ limit: 1 });
  const { page: further } = await sources({ limit: 1, facet_after: first.facets!.next_after });
  const categories = [...first.facets!.items!, ...further.facets!.items!];
  // Null says that the second page was the last, so the two together are all categories.
  expect([first.facets!.items!.length, further.facets!.next_after]).toEqual([12, null]);
  const category_id = categories.find(({ name }) => name === 'Honey and sweets')!.id;
  // Honey is known here only because a runner saw it, and yet its category is listed and leads to
  // it.
  expect((await sources({ category_id })).page.items).toMatchObject([{ source_type: 'KARVO_OBSERVED', name: 'Honey' }]);
  // The catalogue holds what registered sellers offer, so a category known only from a runner must
  // not turn up there.
  const sold = (await catalogue({ scope: 'VENUE', market_id: keldora.id })).page.facets!.items!;
  expect(sold.map(({ id }) => id)).not.toContain(category_id);
});

test('whoever looks for goods on the map is shown those, also where only a market runner saw them', async () => {
  const { search } = await looking();
  const found = async (query: string, more: object = {}) => {
    const { results } = (await search({ query, limit: 20, ...more })).page;
    // The defaults stand in for lists that are left out. Each place becomes its id, followed by
    // what it shows and from which source.
    return results.map(({ venue_id, registered = [], observations = [], find_for_me = [] }) => {
      const shown = [...registered!, ...observations!, ...find_for_me!].map(({ names, source_type }) => `${names?.['en']} ${source_type}`);
      return [venue_id, ...new Set(shown)];
    });
  };
  expect(await found('картофель')).toEqual([[keldora.id, 'Potatoes KARVO_OBSERVED']]);
  // What a runner saw lately counts as goods at hand.
  expect(await found('картофель', { current_sources_only: true })).toHaveLength(1);
  // The name of the market may stand beside that of the goods.
  expect(await found('Keldora potatoes')).toEqual([[keldora.id, 'Potatoes KARVO_OBSERVED']]);
  // Nobody has it: a runner can look for it.
  expect(await found('арбуз')).toEqual([[keldora.id, 'Watermelon FIND_FOR_ME']]);
  // Goods that would first have to be looked for are not at hand, so the place drops out.
  expect(await found('арбуз', { current_sources_only: true })).toEqual([]);
  // A supermarket is called like pomegranates.
  expect((await found('анор')).map(([place]) => place)).toEqual([demoShops.anor.id]);
  const tomatoes = await found('tomatoes');
  expect(tomatoes.length).toBeGreaterThan(1);
  // The space after the name matters: it ends the word, so that longer names wouldn't pass.
  for (const [, ...shown] of tomatoes) expect(shown.every(name => name.startsWith('Tomatoes '))).toBe(true);
});

test('whoever looks for places finds those of that name, or else those that have such goods', async () => {
  const { search } = await looking();
  const found = async (query: string) => (await search({ query, limit: 20, search_mode: 'PLACES' })).page.results.map(({ venue_id }) => venue_id);
  // A place of that name goes before places that have pomegranates.
  expect(await found('анор')).toEqual([demoShops.anor.id]);
  // No place is called that, so the goods decide. The search stays within the city of Keldora,
  // though potatoes were seen at Norvela as well.
  expect(await found('картофель')).toEqual([keldora.id]);
  expect(await found('шоколад')).toEqual([]);
});

test('what has to be found is asked for in parts that can be ordered', async () => {
  const { sources } = await looking();
  const [cumin] = (await sources({ query: 'Cumin', source_type: 'FIND_FOR_ME' })).page.items;
  // Cumin is asked for in grams, from 10 upwards in steps of 10: 20 or 30 will do, 15 won't.
  expect(cumin).toMatchObject({ source_type: 'FIND_FOR_ME', unit: 'g', family: 'WEIGHT', quantity_rules: { minimum: '10', step: '10' } });
});

test('what a runner saw is bought at the price of that day, and not once that is over', async () => {
  const buyer = await core.person('buyer');
  const seen = (await buyer.read('/basket')).data as unknown as Basket;
  // The market is chosen first, naming the generation and revision just read. The lines added
  // below are bound to the basket that this answers with.
  const place = { reason, market_id: keldora.id, expected_generation: seen.context_generation, expected_revision: seen.current_revision };
  const basket = (await buyer.write('POST', '/basket/context', place)).data as unknown as Basket;
  const add = (product: string) => {
    const bound = { ...basketBinding(basket), browse_generation: basket.data.browse_generation, requested_quantity: '2' };
    // The ids are built from the same words as those of the finds, so the spelling has to agree,
    // capitals included.
    const find = { source_type: 'KARVO_OBSERVED', product_id: demoId(`product ${product}`), observation_id: demoId(`find ${keldora.id} ${product}`), source_revision: 1 };
    return buyer.write('POST', `/baskets/${basket.id}/sourced-lines`, { ...bound, ...find, source_venue_id: keldora.id, source_venue_revision: keldora.revision });
  };
  // Cucumbers were seen 30 hours ago and count for 24, so they ran out six hours ago.
  expect((await add('cucumbers')).data).toEqual({ detail: 'OFFER_NOT_ELIGIBLE' });
  const { data } = await add('Potatoes');
  // Nobody has to look for it.
  expect((data as unknown as Basket).validation!.find_reward).toBeUndefined();
  // The new line is the last one. Potatoes were seen at 5.50, and two of them make 11.00.
  expect((data as unknown as Basket).data.lines!.at(-1)).toMatchObject({
    quantity: { goods_subtotal: '11.00' },
    snapshot: { source_type: 'KARVO_OBSERVED', observation: { observer_name: demoPeople.runner.full_name, usable_source: true } },
  });
});

test('the prices of the same goods are compared exactly, and only those that can be had', async () => {
  const { catalogue } = await looking();
  const groups = (await catalogue({ q: 'Tomatoes' })).page.comparison_groups!.items!;
  // The limit has to be large enough for the whole group, because the summary counts all of it and
  // the prices below come from this one page.
  const { page } = await catalogue({ q: 'Tomatoes', comparison_group: groups[0]!.group_id, sort: 'PRICE_ASC', limit: '50' });
  // Cheapest first, so the first and the last of these are the minimum and the maximum.
  const prices = page.items.flatMap(item => (isOffer(item) && item.orderable ? [Number(item.unit_price)] : []));
  const { minimum, mean, maximum, count } = page.price_summary!.value!;
  expect([Number(minimum), Number(maximum), count]).toEqual([prices[0], prices.at(-1), prices.length]);
  // The mean is rounded, so it is compared to two decimals only.
  expect(Number(mean)).toBeCloseTo(prices.reduce((sum, price) => sum + price, 0) / prices.length, 2);
});
