/*
 * Measures how quickly a large stock opens and turns its pages in the app, over a delayed
 * connection. `fillHall` first builds the hall and its positions through the core service, then a
 * page is led to the warehouse screen. `turn` times one press until other rows stand there, and
 * afterwards fetches the same address again and draws it as a plain list. The quotient of the two
 * shows what the app adds to the connection and the service.
 */
import type { Locator, Page } from 'playwright-core';
import { demoBusinesses } from '../../core/demo';
import { talkTo } from '../../core/talk';
import { median, rounds, type Row } from './row';
import { farAway, latency, press, signedIn, toHome } from './visit';

const goods = 42;

const axis = (prefix: string, count: number) => ({ count, start: 1, step: 1, padding: 2, prefix, format: 'NUMERIC' });

/** A hall of 156 addresses, with 42 articles in each of its 120 bins. */
async function fillHall(url: string): Promise<void> {
  const owner = await talkTo(() => url).person('owner');
  const business = `/businesses/${demoBusinesses.greens.id}`;
  const write = async (path: string, body: object) => {
    const { status, data } = await owner.write('POST', business + path, { reason: 'Benchmark', ...body });
    // Anything but 200 ends the run, so that a hall filled in part is not measured.
    if (status !== 200) throw new Error(`${path}: ${JSON.stringify(data)}`);
    return data;
  };
  const list = async (path: string) => (await owner.read(business + path)).data['items'] as Record<string, string>[];

  const { id: hall } = await write('/storage/facilities', { facts: { name: 'Hall', purpose: 'WAREHOUSE' } });
  const nothing = { rack_facts: {}, level_facts: {}, bin_facts: {} };
  // 6 racks, 6 × 5 = 30 levels and 30 × 4 = 120 bins make the 156 addresses. The 120 stands again
  // as a number in the title of the first row, so change them together.
  const range = { racks: axis('R', 6), levels: axis('L', 5), bins: axis('B', 4), prefix: '', separator: '-', parent_id: null, ...nothing };
  const { preview_hash } = (await owner.ask(`${business}/storage/facilities/${hall}/range-preview`, range)).data;
  await write(`/storage/facilities/${hall}/ranges`, { preview_hash, range });
  await write(`/storage/facilities/${hall}/publish`, { expected_revision: 1 });

  const [offer] = await list('/offers?limit=1');
  // The limit of 200 lies above the 156 addresses, so one answer has room for all bins; a larger
  // hall would need a higher limit or more pages.
  const bins = (await list(`/warehouse/references/locations?limit=200&facility_id=${hall}`)).filter(({ kind }) => kind === 'BIN');
  for (let number = 1; number <= goods; number += 1) {
    // All articles belong to the product of the first offer. Their names must keep the form
    // "Article 7", since the pattern for the first row looks for it.
    const { id: sku_id } = await write('/inventory/skus', { product_id: offer!['product_id'], facts: { name: `Article ${number}` } });
    for (const { id: destination_location_id } of bins) {
      const item = { sku_id, unit: 'bunch', quantity: '10', destination_location_id, destination_revision: 1, destination_state: 'AVAILABLE' };
      // One request for each article in each bin, 42 × 120 = 5,040 in all, one after another.
      await write('/inventory/movements/RECEIVE', { operation_id: crypto.randomUUID(), items: [item] });
    }
  }
}

const isPage = (url: string) => url.includes('/inventory/positions');

/**
 * Takes the article and the word after it, because an article lies in 120 bins and its name alone
 * could stay the same from page to page. Gives undefined while no row is there.
 */
const firstRow = (page: Page) => page.evaluate(() => /Article \d+\s+\S+/.exec(document.body.innerText)?.[0]);

/** From a press to another page of the stock; and how long the same page takes as a bare list. */
async function turn(page: Page, button: Locator) {
  // Listened for before the press, so that the request can't slip by; its address and headers
  // serve for the bare list later.
  const asked = page.waitForRequest(request => isPage(request.url()));
  const before = await firstRow(page);
  const began = await page.evaluate(() => performance.now());
  await button.evaluate((control: HTMLElement) => control.click());
  const shown = await page.waitForFunction(
    last => {
      // The pattern is written out again because this function runs inside the page, where
      // `firstRow` doesn't exist. When the stock is first opened `last` is undefined, and the
      // first row to appear ends the wait.
      const first = /Article \d+\s+\S+/.exec(document.body.innerText)?.[0];
      return first !== undefined && first !== last && performance.now();
    },
    before,
    { polling: 'raf' },
  );
  const time = Number(await shown.jsonValue()) - began;
  const request = await asked;
  // Runs in the same page, so the fetch meets the same delay. It repeats the app's own
  // authorization, and counts the time until the next frame after the list is added.
  const bare = await page.evaluate(
    async ([url, headers]) => {
      const began = performance.now();
      const { items } = await (await fetch(url, { headers })).json();
      const list = document.createElement('ul');
      for (const { name: title, address, quantity } of items) list.append(Object.assign(document.createElement('li'), { textContent: `${title} ${address} ${quantity}` }));
      document.body.append(list);
      await new Promise(requestAnimationFrame);
      const took = performance.now() - began;
      // Taken away after the clock is read, so that its rows don't stand in the text that the next
      // turn searches.
      list.remove();
      return took;
    },
    [request.url(), { authorization: (await request.allHeaders())['authorization'] ?? '' }] as const,
  );
  return { time, bare };
}

/** The stock of a large hall: opened, and turned through. */
export const benchStock = (): Promise<readonly Row[]> =>
  signedIn(async (context, url) => {
    await fillHall(url);
    const page = await farAway(context);
    await page.goto(url);
    for (const name of toHome) await press(page, name);
    for (const name of ['Additional actions', 'Business tools', 'Inventory and warehouse']) await page.getByRole('button', { name }).click();
    const hall = page.getByRole('radio', { name: 'Hall' });
    await hall.waitFor();
    // Lets the screen's earlier requests begin and end, since `turn` takes the next request for
    // positions as the answer to its own press.
    await page.waitForTimeout(5 * latency);
    const opened = await turn(page, hall);
    const turned = [];
    // Each round presses on from the page the last one reached, so the rounds measure different
    // pages.
    for (let round = 0; round < rounds; round += 1) turned.push(await turn(page, page.getByRole('button', { name: 'Next page' })));
    // Each turn is set against its own bare list before the median is taken: 300 ms against 150 ms
    // gives 2.00.
    const ratio = ({ time, bare }: typeof opened) => time / bare;
    return [
      [`Opening a stock of ${goods * 120} positions, ${latency} ms away`, `${opened.time.toFixed(0)} ms`],
      ['The same, to a bare list', ratio(opened).toFixed(2)],
      ['Turning its pages', `${median(turned.map(({ time }) => time)).toFixed(0)} ms`],
      ['The same, to a bare list', median(turned.map(ratio)).toFixed(2)],
    ];
  });
