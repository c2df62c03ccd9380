import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { startCore } from '../../core/service';
import { kB, median, type Row } from './row';
import { slowPhone } from './slowPhone';

const rounds = 9;

/** Opens an address on a slow phone; gives when its words are there, and how much was loaded until then. */
async function open(browser: Browser, address: string, words: string) {
  const page = await browser.newPage({ viewport: { width: 360, height: 740 }, locale: 'en-US' });
  await slowPhone(page);
  await page.goto(address, { waitUntil: 'commit' });
  const usable = await page.waitForFunction(text => document.body?.innerText.includes(text) && performance.now(), words, {
    polling: 'raf',
  });
  const time = Number(await usable.jsonValue());
  await page.waitForLoadState('networkidle');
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
  const opened = { app: [] as number[], blank: [] as number[] };
  let loaded = 0;
  for (let round = 0; round < rounds; round += 1) {
    const signIn = await open(browser, app!.url, 'Continue without password');
    opened.app.push(signIn.time);
    opened.blank.push((await open(browser, blank!.url, 'Blank')).time);
    loaded = signIn.loaded;
  }
  await Promise.all([browser.close(), app!.close(), blank!.close()]);
  const [ours, theirs] = [median(opened.app), median(opened.blank)];
  return [
    ['Opening the sign-in, to a blank app', `${(ours / theirs).toFixed(2)} (${ours.toFixed(0)} : ${theirs.toFixed(0)} ms)`, 'at most 1.5'],
    ['What the first screen loads, compressed', kB(loaded), 'at most 400 kB'],
    ['The Android bundle', kB(sizeOf(ANDROID!, '.hbc'))],
  ];
}
