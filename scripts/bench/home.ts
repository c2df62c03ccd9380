import { type BrowserContext, chromium } from 'playwright-core';
import { startCore } from '../../core/service';
import { kB, median, type Row } from './row';
import { farAway, latency, type Needs, press, signIn, toHome, watch } from './visit';

const rounds = 7;
/** Which answer each request can't do without; any other begins at once. */
const needs: Needs = [
  [/\/users\/me/, /\/session\/resume/],
  [/\/onboarding\/|\/work-offers|\/businesses\?/, /\/users\/me/],
  [/\/(fulfillment-portions|trading-points|market-participations|changes)\b|\/businesses\/[^/]+$/, /\/context/],
  [/\/markets\/|\/offers/, /\/trading-points/],
];

async function fillHome(context: BrowserContext, url: string) {
  const page = await farAway(context);
  const { asked, waited, pressed } = watch(page, needs);
  await page.goto(url, { waitUntil: 'commit' });
  for (const name of toHome) {
    await press(page, name);
    pressed();
  }
  const filled = await page.waitForFunction(
    () => document.body.innerText.includes('Order to accept') && performance.now(),
    undefined,
    { polling: 'raf' },
  );
  const time = Number(await filled.jsonValue());
  await page.waitForTimeout(5 * latency);
  const code = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter((entry): entry is PerformanceResourceTiming => entry.name.endsWith('.js'))
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
  );
  await page.close();
  return { time, requests: asked.length, waited, code };
}

/** From opening the app with a stored session to the next order, with all that is chosen on the way. */
export async function benchHome(): Promise<readonly Row[]> {
  const { SITE, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: SITE, faults: true });
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const context = await browser.newContext({ viewport: { width: 360, height: 740 }, locale: 'en-US' });
  await signIn(context, core.url);
  const times: number[] = [];
  let last = await fillHome(context, core.url);
  for (let round = 0; round < rounds; round += 1) {
    last = await fillHome(context, core.url);
    times.push(last.time);
  }
  await browser.close();
  await core.close();
  return [
    [`From a stored session to a filled home, ${latency} ms away`, `${median(times).toFixed(0)} ms`],
    ['The requests that this takes', String(last.requests)],
    ['Its code and words with those of the sign-in, compressed', kB(last.code), 'at most 350 kB, however many screens there are'],
    ['Those that waited for an answer without need', [last.waited.length, ...last.waited].join(' '), 'none'],
  ];
}
