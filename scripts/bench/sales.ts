/*
 * Times a sale at the counter in a signed-in browser whose page answers over a delayed connection.
 * One page is led from the start of the app to the quick sale, then `sell` goes through a whole
 * sale once a round and ends by pressing "New sale", which the next round starts from. The medians
 * of the rounds become the rows, with the highest number of requests seen in a round.
 */
import type { Page } from 'playwright-core';
import { median, rounds, type Row } from './row';
import { farAway, latency, press, signedIn, toHome, until } from './visit';

/** From "Confirm recorded sale" to the receipt; and for how long the sale's own request was under way in it. */
async function sell(page: Page) {
  await page.getByRole('radio', { name: 'Tomatoes' }).click();
  for (const name of ['Add item', 'Review current price and stock']) await press(page, name);
  await press(page, 'Enter the full amount');
  await page.getByText('Outstanding amount').waitFor({ state: 'hidden' });
  // Half a second at a latency of 100 ms, so that requests still under way from the earlier steps
  // don't count among those of the last press.
  await page.waitForTimeout(5 * latency);
  // The wait has to begin before the press, or a quick request could be over before anybody
  // listens for it.
  const sent = page.waitForEvent('requestfinished', request => request.method() === 'POST' && request.url().endsWith('/sales'));
  let requests = 0;
  const count = () => void (requests += 1);
  page.on('request', count);
  const start = await page.evaluate(() => performance.now());
  await press(page, 'Confirm recorded sale');
  const shown = await until(page, 'Recorded receipt');
  page.off('request', count);
  const time = shown.time - start;
  // `responseEnd` counts from the start of this request, so it is a duration already and needs no
  // subtraction, unlike `time`.
  const alone = (await sent).timing().responseEnd;
  await press(page, 'New sale');
  return { time, alone, requests };
}

export const benchSales = (): Promise<readonly Row[]> =>
  signedIn(async (context, url) => {
    const page = await farAway(context);
    await page.goto(url);
    for (const name of toHome) await press(page, name);
    for (const name of ['Additional actions', 'Business tools', 'Quick sale']) await page.getByRole('button', { name }).click();
    const sold = [];
    for (let round = 0; round < rounds; round += 1) sold.push(await sell(page));
    const [time, alone] = [median(sold.map(each => each.time)), median(sold.map(each => each.alone))];
    return [
      [`From a sale's last press to its receipt, ${latency} ms away`, `${time.toFixed(0)} ms`],
      ['The same, to its request alone', (time / alone).toFixed(2)],
      ['The requests that begin meanwhile', String(Math.max(...sold.map(({ requests }) => requests)))],
    ];
  });
