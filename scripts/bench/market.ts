import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { demoPeople } from '../../core/demo';
import { startCore } from '../../core/service';
import { person } from '../../e2e/person';
import { fillPoint } from './offers';
import { beside, median, rounds, type Row } from './row';
import { slowPhone } from './slowPhone';
import { farAway, latency, type Needs, until, watch } from './visit';

const offers = 2000;
const picture = readFileSync(join(import.meta.dirname, '../../core/market/photos/dill.jpg'));

/** Which answer each request can't do without: whoever asks has to be known. Photos come after their goods. */
const needs: Needs = [
  [/\/users\/me/, /\/session\/resume/],
  [/thumbnail/, /\/offers\?|market-sources/],
  [/./, /\/users\/me/],
];

/** Presses what bears a name as soon as it can be pressed, from inside the page. */
async function press(page: Page, name: string | RegExp) {
  const roles = ['button', 'radio', 'tab'] as const;
  const control = roles.map(role => page.getByRole(role, { name })).reduce((one, other) => one.or(other)).first();
  await control.waitFor();
  await control.evaluate((button: HTMLElement) => button.click());
}

/** From the choice of a city to the first goods of its catalogue. */
async function findGoods(context: BrowserContext, url: string, pause = 0) {
  const page = await farAway(context);
  await page.goto(url);
  await page.getByRole('radio', { name: 'Dushanbe' }).waitFor();
  const { asked, waited, pressed } = watch(page, needs);
  const start = await page.evaluate(() => performance.now());
  for (const name of ['Dushanbe', 'Continue', 'Home', 'Catalogue']) {
    // Who looks around first tells what waits for an answer from what is only asked later.
    await page.waitForTimeout(pause);
    pressed();
    await press(page, name);
  }
  const { time } = await until(page, 'Dill 1999');
  await page.waitForTimeout(5 * latency);
  return { page, time: time - start, requests: asked.length, waited };
}

/** With a finger, to the end of a page of goods and back. */
async function scrolled(page: Page): Promise<number> {
  const { worked, swipe } = await slowPhone(page);
  const before = await worked();
  for (const distance of [-6000, 6000]) await swipe(distance, 4000);
  return (await worked()) - before;
}

/** A buyer in a city with 2,000 offers. */
export async function benchMarket(): Promise<readonly Row[]> {
  const { SITE, SIDES, PAGES, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: SITE, sides: SIDES });
  const bare = await startCore({ port: 0, site: PAGES });
  await fillPoint(core.url, offers);
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true, locale: 'en-US' };
  const context = await browser.newContext(phone);
  const first = await context.newPage();
  await first.goto(core.sidesUrl);
  await person(first).signIn(demoPeople.buyer);
  await first.getByRole('radio', { name: 'Dushanbe' }).waitFor();
  await first.close();

  const visits = [];
  for (let round = 0; round < rounds; round += 1) {
    const visit = await findGoods(context, core.sidesUrl);
    visits.push(visit);
    if (round < rounds - 1) await visit.page.close();
  }
  const { page } = visits.at(-1)!;
  const { requests, waited, page: slow } = await findGoods(context, core.sidesUrl, 8 * latency);
  await slow.close();
  const plain = await context.newPage();
  await plain.addInitScript(uri => Object.assign(globalThis, { picture: uri }), `data:image/jpeg;base64,${picture.toString('base64')}`);
  await plain.goto(`${bare.url}/#BareShelf`);
  await plain.getByText('Dill 19', { exact: true }).waitFor();
  const work = { ours: [] as number[], bare: [] as number[] };
  for (let round = 0; round < rounds; round += 1) {
    await page.bringToFront();
    work.ours.push(await scrolled(page));
    await plain.bringToFront();
    work.bare.push(await scrolled(plain));
  }
  await browser.close();
  await core.close();
  await bare.close();
  return [
    [`From choosing a city to its first goods, ${latency} ms away`, `${median(visits.map(({ time }) => time)).toFixed(0)} ms`],
    ['The requests that this takes', String(requests)],
    ['Those that waited for an answer without need', [waited.length, ...waited].join(' '), 'none'],
    ['Scrolling these goods, to the bare toolkit', beside(work.ours, work.bare), 'at most 1.3'],
  ];
}
