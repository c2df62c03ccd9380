import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { unzipSync } from 'fflate';
import { type Browser, chromium, type Page } from 'playwright-core';
import { demoPeople } from '../../core/demo';
import { makePack } from '../../core/maps/pack';
import { startCore } from '../../core/service';
import { person } from '../../e2e/person';
import { beside, median, rounds, type Row } from './row';
import { slowPhone } from './slowPhone';

const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true, locale: 'en-US' };

/** Lays the demo pack beside the pages, for both to draw the same. */
function layPack(site: string): void {
  const { base, keldora } = makePack();
  for (const [name, bytes] of Object.entries({ ...unzipSync(base.bytes), ...unzipSync(keldora.bytes) })) {
    const file = join(site, 'pack', name);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, bytes);
  }
}

/** Milliseconds until a map can be moved: then the button below it can be pressed. */
async function untilDrawn(page: Page, began = 0): Promise<number> {
  const drawn = await page.waitForFunction(
    start => {
      const buttons = [...document.querySelectorAll('button')].filter(({ textContent }) => /area|Points/i.test(textContent));
      return buttons.some(button => !button.disabled && button.ariaDisabled !== 'true') && performance.now() - start;
    },
    began,
    { polling: 'raf' },
  );
  return Number(await drawn.jsonValue());
}

/** Opens a page with a thousand points; gives for how long it is at work until then, and while the map is moved. */
async function drawPoints(browser: Browser, address: string) {
  const page = await browser.newPage(phone);
  const { worked } = await slowPhone(page);
  await page.goto(address);
  await untilDrawn(page);
  const opened = await worked();
  await page.mouse.move(180, 150);
  await page.mouse.down();
  for (let step = 0; step < 60; step += 1) await page.mouse.move(180 + 100 * Math.sin(step / 5), 150 + 60 * Math.cos(step / 5));
  await page.mouse.up();
  const moved = (await worked()) - opened;
  await page.context().close();
  return { opened, moved };
}

/** A seller whose map is installed opens it, after a new start of the app. */
async function openOwnPoints(browser: Browser, url: string): Promise<number> {
  const context = await browser.newContext(phone);
  const times: number[] = [];
  const page = await context.newPage();
  await page.goto(url);
  const seller = person(page);
  await seller.signIn(demoPeople.owner);
  for (let round = 0; round <= rounds; round += 1) {
    await seller.workIn('Tajikistan', 'Dushanbe');
    await seller.press('Bahor Greens · DEMO');
    await seller.press('Additional actions');
    await seller.press('Business tools');
    const began = await page.evaluate(() => performance.now());
    await seller.press('My trading points');
    // Once chosen, the city is there again after each start.
    if (round === 0) {
      await seller.press(/^Dushanbe/);
      await seller.press('Download map and directions');
    }
    const time = await untilDrawn(page, began);
    if (round > 0) times.push(time);
    // Put away, a phone keeps where its person was.
    await seller.inFront(false);
    await page.waitForTimeout(500);
    await page.reload();
  }
  await context.close();
  return median(times);
}

/** How soon a map can be moved, and what a thousand points on it cost beside the map library alone. */
export async function benchMaps(): Promise<readonly Row[]> {
  const { SITE, PAGES, CHROMIUM } = process.env as Record<string, string>;
  layPack(PAGES!);
  const [app, pages] = await Promise.all([startCore({ port: 0, site: SITE }), startCore({ port: 0, site: PAGES })]);
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const own = await openOwnPoints(browser, app.url);
  const ours = { opened: [] as number[], moved: [] as number[] };
  const bare = { opened: [] as number[], moved: [] as number[] };
  for (let round = 0; round < rounds; round += 1)
    for (const [name, found] of [['Points', ours], ['BarePoints', bare]] as const) {
      const { opened, moved } = await drawPoints(browser, `${pages.url}/#${name}`);
      found.opened.push(opened);
      found.moved.push(moved);
    }
  await Promise.all([browser.close(), app.close(), pages.close()]);
  return [
    ['From the tools to the installed map, ready to be moved', `${own.toFixed(0)} ms`],
    ['A map with 1,000 points, to the bare map library', beside(ours.opened, bare.opened), 'at most 1.3'],
    ['Moving that map', beside(ours.moved, bare.moved), 'at most 1.3'],
  ];
}
