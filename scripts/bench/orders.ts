/*
 * Times how an order opens from its card on a distant line, and counts the code and the requests
 * that this costs. Each visit goes through the home to the open orders, lets the line fall quiet,
 * and only then starts to watch. Times are a median over the rounds, while code and requests are
 * those of the last visit.
 */
import type { BrowserContext } from 'playwright-core';
import { kB, median, rounds, type Row } from './row';
import { farAway, latency, type Needs, press, signedIn, toHome, until, watch } from './visit';

/** What went wrong with an order is asked once the order is there: it comes first on a slow line. */
const needs: Needs = [[/\/assignments\/|recovery/, /\/fulfillment$/]];

/** From the press on an order's card to the order on screen. */
async function openOrder(context: BrowserContext, url: string) {
  const page = await farAway(context);
  // Returns once the navigation is committed, without waiting for the page to load; the presses
  // that follow wait for what they need.
  await page.goto(url, { waitUntil: 'commit' });
  for (const name of toHome) await press(page, name);
  const home = await until(page, 'Order to accept');
  await press(page, 'Open orders');
  const card = page.getByRole('button', { name: /#[0-9A-F]{8}/ }).first();
  await card.waitFor();
  // Requests still under way from the list get time to end here, or they would be counted as the
  // order's own.
  await page.waitForTimeout(5 * latency);
  const { asked, waited } = watch(page, needs);
  const start = await page.evaluate(() => performance.now());
  await card.evaluate((button: HTMLElement) => button.click());
  const { time, code } = await until(page, 'Accept exact portion');
  // What is asked only after the order shows must still reach the watch before the page closes.
  await page.waitForTimeout(5 * latency);
  await page.close();
  // Both code figures come from the same measure, so their difference is what was loaded between
  // the home and the order.
  return { time: time - start, code: code - home.code, requests: asked.length, waited };
}

export const benchOrders = (): Promise<readonly Row[]> =>
  signedIn(async (context, url) => {
    const visits = [];
    for (let round = 0; round < rounds; round += 1) visits.push(await openOrder(context, url));
    const { requests, waited, code } = visits.at(-1)!;
    return [
      [`From an order's card to the order, ${latency} ms away`, `${median(visits.map(({ time }) => time)).toFixed(0)} ms`],
      ['What it loads after the home, compressed', kB(code)],
      ['The requests that this takes', String(requests)],
      ['Those that waited for an answer without need', [waited.length, ...waited].join(' '), 'none'],
    ];
  });
