import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { startCore } from '../../core/service';
import { beside, kB, rounds, type Row } from './row';
import { slowPhone } from './slowPhone';
import { farAway, slowLine, until } from './visit';

const phone = { viewport: { width: 360, height: 740 }, locale: 'en-US' };

/** Opens an address on a slow phone; gives for how long it was at work until its words were there. */
async function open(browser: Browser, address: string, words: string): Promise<number> {
  const page = await browser.newPage(phone);
  const { worked } = await slowPhone(page);
  await page.goto(address, { waitUntil: 'commit' });
  await until(page, words);
  const work = await worked();
  await page.context().close();
  return work;
}

/** Opens an address on a slow line; gives when its words were there, and how much was loaded for them. */
async function load(browser: Browser, address: string, words: string) {
  const page = await farAway(await browser.newContext(phone), slowLine);
  await page.goto(address, { waitUntil: 'commit' });
  const { time } = await until(page, words);
  const loaded = await page.evaluate(() =>
    performance
      .getEntries()
      .filter((entry): entry is PerformanceResourceTiming => entry instanceof PerformanceResourceTiming)
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
  );
  await page.context().close();
  return { time, loaded };
}

const sizeOf = (folder: string, ending: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(name => name.endsWith(ending))
    .reduce((sum, name) => sum + statSync(join(folder, name)).size, 0);

/** From opening the address to a usable sign-in, beside an app that only shows a word. */
export async function benchFirstScreen(): Promise<readonly Row[]> {
  const { SITE, BLANK, ANDROID, CHROMIUM } = process.env as Record<string, string>;
  const [app, blank] = await Promise.all([SITE, BLANK].map(site => startCore({ port: 0, site: site! })));
  const browser = await chromium.launch({ executablePath: CHROMIUM! });
  const signIn = [app!.url, 'Continue without password'] as const;
  const ours: number[] = [];
  const theirs: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    ours.push(await open(browser, ...signIn));
    theirs.push(await open(browser, blank!.url, 'Blank'));
  }
  const { time, loaded } = await load(browser, ...signIn);
  await Promise.all([browser.close(), app!.close(), blank!.close()]);
  return [
    ['A slow phone’s work to show the sign-in, to a blank app', beside(ours, theirs), 'at most 1.3'],
    [`From the address to the sign-in, at ${slowLine} kbit/s`, `${time.toFixed(0)} ms`],
    ['What the first screen loads, compressed', kB(loaded), 'at most 250 kB'],
    ['The Android bundle', kB(sizeOf(ANDROID!, '.hbc'))],
  ];
}
