/*
 * Puts 1,000 offers on sale at one point of a local service and works through them as their
 * seller, in a phone-sized browser slowed by the shared helper. The first pass swipes page by
 * page, counting thumbnail answers and comparing working time with the time that went by. The heap
 * is read before and after that pass, so its growth covers the whole list. Only then is one offer
 * opened and typed into, so the keystrokes meet a page that has already been through everything.
 */
import { type Browser, chromium } from 'playwright-core';
import { demoBusinesses, demoPeople, demoPoints } from '../../core/demo';
import { startCore } from '../../core/service';
import { talkTo } from '../../core/talk';
import { person } from '../../e2e/person';
import { stall } from '../../e2e/stall';
import { median, type Row } from './row';
import { slowPhone } from './slowPhone';

const offers = 1000;
const pageOfOffers = 20;
const strokes = 30;

/** Puts so many offers on sale at one point, each with a photo of its own. */
export async function fillPoint(url: string, count: number) {
  const { offer } = stall(await talkTo(() => url).person('owner'), demoPoints.greensBack);
  // Each offer waits for the one before, so they are created in the order of their numbers, from
  // Dill 0 up.
  for (let number = 0; number < count; number += 1) await offer(`Dill ${number}`);
}

/** A seller with a slow phone before the offers of that point. */
async function openOffers(browser: Browser, url: string) {
  const page = await browser.newPage({ viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true, locale: 'en-US' });
  await page.goto(url);
  const seller = person(page);
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press(demoBusinesses.greens.name);
  await seller.press('Products');
  await seller.press(demoPoints.greensBack.label);
  await seller.see(/^Dill \d+$/);
  return seller;
}

/** A thousand offers looked through page by page while their photos arrive, and one of them written in. */
export async function benchOffers(): Promise<readonly Row[]> {
  const { SITE, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: SITE });
  await fillPoint(core.url, offers);
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const seller = await openOffers(browser, core.url);
  const { page } = seller;
  const { worked, heap, swipe } = await slowPhone(page);

  const photos = { arrived: 0 };
  // Number turns the test into 1 or 0, so the sum grows for thumbnail answers alone.
  page.on('response', answer => void (photos.arrived += Number(answer.url().includes('/thumbnail'))));
  const before = await heap();
  const busy: number[] = [];
  // Seen is the count of offers reached with the page on screen: 20, 40 and so on to 1,000, which
  // makes fifty pages.
  for (let seen = pageOfOffers; seen <= offers; seen += pageOfOffers) {
    const [work, began] = [await worked(), performance.now()];
    await swipe(-6000, 4000);
    // A share of time, not a duration: 1,200 ms of work during a swipe of 4,000 ms gives 0.3,
    // reported as 30 %.
    busy.push(((await worked()) - work) / (performance.now() - began));
    if (seen < offers) {
      await seller.press('Next page');
      // After the first page this waits for Dill 979, since 1000 - 20 - 1 = 979. Without the wait
      // the next swipe could still measure the old page.
      await seller.see(`Dill ${offers - seen - 1}`);
    }
  }
  const grown = (await heap()) - before;

  await seller.press(/^Dill \d+$/);
  await page.getByRole('textbox', { name: 'Listing description' }).focus();
  const times: number[] = [];
  for (let stroke = 0; stroke < strokes; stroke += 1) {
    const work = await worked();
    await page.keyboard.press('a');
    // The page's working time is what counts here, so the round trip of the key press through the
    // browser driver isn't taken for typing delay.
    times.push((await worked()) - work);
  }
  await browser.close();
  await core.close();
  return [
    ['Scrolling 1,000 offers keeps a slow phone at work for', `${(100 * median(busy)).toFixed(0)} % of the time`],
    ['Photos that arrived meanwhile', String(photos.arrived)],
    ['The memory that all this left in use', `${grown.toFixed(1)} MB`],
    ['A keystroke in one of these offers', `${median(times).toFixed(0)} ms`],
  ];
}
