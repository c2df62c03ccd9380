import { type BrowserContext, chromium } from 'playwright-core';
import { startCore } from '../../core/service';
import { median, type Row } from './row';
import { farAway, latency, type Needs, press, signIn, toHome, watch } from './visit';

const rounds = 7;

/** What went wrong with an order is asked once the order is there: it comes first on a slow line. */
const needs: Needs = [[/\/assignments\/|recovery/, /\/fulfillment$/]];

/** From the press on an order's card to the order on screen. */
async function openOrder(context: BrowserContext, url: string) {
  const page = await farAway(context);
  await page.goto(url, { waitUntil: 'commit' });
  for (const name of [...toHome, 'Open orders']) await press(page, name);
  const card = page.getByRole('button', { name: /#[0-9A-F]{8}/ }).first();
  await card.waitFor();
  await page.waitForTimeout(5 * latency);
  const { asked, waited } = watch(page, needs);
  const start = await page.evaluate(() => performance.now());
  await card.evaluate((button: HTMLElement) => button.click());
  const shown = await page.waitForFunction(
    () => document.body.innerText.includes('Accept exact portion') && performance.now(),
    undefined,
    { polling: 'raf' },
  );
  const time = Number(await shown.jsonValue()) - start;
  await page.waitForTimeout(5 * latency);
  await page.close();
  return { time, requests: asked.length, waited };
}

export async function benchOrders(): Promise<readonly Row[]> {
  const { SITE, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: SITE });
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const context = await browser.newContext({ viewport: { width: 360, height: 740 }, locale: 'en-US' });
  await signIn(context, core.url);
  const visits = [];
  for (let round = 0; round < rounds; round += 1) visits.push(await openOrder(context, core.url));
  await browser.close();
  await core.close();
  const { requests, waited } = visits.at(-1)!;
  return [
    [`From an order's card to the order, ${latency} ms away`, `${median(visits.map(({ time }) => time)).toFixed(0)} ms`],
    ['The requests that this takes', String(requests)],
    ['Those that waited for an answer without need', [waited.length, ...waited].join(' '), 'none'],
  ];
}
