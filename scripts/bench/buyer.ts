import type { BrowserContext } from 'playwright-core';
import { talkTo } from '../../core/talk';
import { median, rounds, type Row } from './row';
import { farAway, latency, type Needs, press, signedIn, until, watch } from './visit';

/** What stands beside an order is asked with the facts of that order: it comes first. */
const needs: Needs = [[/service-quotes|payment-plan|refusal-resolution|\/assignments\/|commerce-map|people|recovery|karvo|trusted/, /\/orders\/[^/]+$/]];

/** From the press on an order in the history to the order on screen. */
async function openOrder(context: BrowserContext, url: string) {
  const page = await farAway(context);
  await page.goto(url, { waitUntil: 'commit' });
  // The home asks for a city, or leads on to the order that was opened last.
  const city = page.getByRole('radio', { name: 'Dushanbe' });
  await city.or(page.getByText('Goods agreed')).first().waitFor();
  await page.waitForTimeout(10 * latency);
  if (await city.isVisible()) {
    await city.click();
    await page.getByRole('button', { name: 'Continue' }).click();
    await press(page, 'Orders');
  } else await press(page, 'Back');
  await page.getByText('Next page').click();
  const card = page.getByRole('button', { name: /On the way/ }).first();
  await card.waitFor();
  await page.waitForTimeout(10 * latency);
  const { asked, waited } = watch(page, needs);
  const start = await page.evaluate(() => performance.now());
  await card.evaluate((button: HTMLElement) => button.click());
  const { time } = await until(page, 'The courier has your order');
  await page.waitForTimeout(5 * latency);
  const found = { time: time - start, requests: asked.length, waited: [...waited] };
  // Another one is the last, so that this one is read anew.
  await press(page, 'Back');
  await page.getByText('Previous page').click();
  await page.getByRole('button', { name: /Agreed/ }).first().click();
  await until(page, 'Goods agreed');
  await page.close();
  return found;
}

/** Opening an order whose courier is on the way: that has the most beside it. */
export const benchBuyer = (): Promise<readonly Row[]> =>
  signedIn(
    async (context, url, core) => {
      for (const habit of ['courierComes', 'courierGoesOn', 'courierBrings']) await talkTo(() => core).call('POST', '/habits', { habit });
      const visits = [];
      for (let round = 0; round < rounds; round += 1) visits.push(await openOrder(context, url));
      const { requests, waited } = visits.at(-1)!;
      return [
        [`From a buyer's orders to one on its way, ${latency} ms away`, `${median(visits.map(({ time }) => time)).toFixed(0)} ms`],
        ['The requests that this takes', String(requests)],
        ['Those that waited for an answer without need', [waited.length, ...waited].join(' '), 'none'],
      ];
    },
    [],
    'buyer',
  );
