import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { demoBusinesses, demoPeople } from '../../core/demo';
import { startCore } from '../../core/service';

/** Milliseconds of a mobile connection: long enough to tell what was asked together from what had to wait. */
export const latency = 100;

/** What a person presses on the way from the start of the app to a filled home. */
export const toHome = ['Country: ', 'Tajikistan', 'City: ', 'Dushanbe', demoBusinesses.greens.name];

/** Kilobits a second at the edge of a market: there it is the bytes that take time. */
export const slowLine = 800;

/** A page on such a connection. On a slow line it finds nothing that was loaded before. */
export async function farAway(context: BrowserContext, line?: number): Promise<Page> {
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  await phone.send('Network.enable');
  await phone.send('Network.setCacheDisabled', { cacheDisabled: line !== undefined });
  const bytes = line === undefined ? -1 : line * 125;
  await phone.send('Network.emulateNetworkConditions', { offline: false, latency, downloadThroughput: bytes, uploadThroughput: bytes });
  return page;
}

/** Milliseconds from the opening of a page until it has these words, and how much code was loaded by then. */
export async function until(page: Page, words: string): Promise<{ time: number; code: number }> {
  const there = await page.waitForFunction(
    text => {
      if (!document.body?.innerText.includes(text)) return undefined;
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const code = files.filter(({ name }) => name.endsWith('.js')).reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
      return { time: performance.now(), code };
    },
    words,
    { polling: 'raf' },
  );
  return (await there.jsonValue())!;
}

const isApi = (url: string) => url.includes('/api/');

/** Which answer each request can't do without; any other begins at once. */
export type Needs = readonly (readonly [request: RegExp, answer: RegExp])[];

/** Follows what a page asks of the service, and tells which requests waited for an answer that they don't need. */
export function watch(page: Page, needs: Needs) {
  const asked: string[] = [];
  const waited: string[] = [];
  let answers: string[] = [];
  page.on('response', answer => isApi(answer.url()) && answers.push(answer.url()));
  page.on('request', request => {
    const url = request.url();
    if (!isApi(url)) return;
    const need = needs.find(([pattern]) => pattern.test(url))?.[1];
    const again = asked.includes(url);
    if (!again && answers.length && !answers.some(answer => need?.test(answer))) waited.push(url);
    asked.push(url);
  });
  return { asked, waited, pressed: () => void (answers = []) };
}

/** Presses what bears a name at once when that is possible, from inside the page, so that no time is lost on the way. */
export const press = (page: Page, name: string) =>
  page.waitForFunction(
    label => {
      const named = [...document.querySelectorAll<HTMLElement>('[aria-label]')];
      const found = named.findLast(one => one.ariaLabel?.startsWith(label) && one.ariaDisabled !== 'true');
      // A frame later it listens.
      if (found) requestAnimationFrame(() => setTimeout(() => found.click()));
      return found !== undefined;
    },
    name,
    { polling: 'raf' },
  );

async function signIn(context: BrowserContext, url: string, { phone, password }: typeof demoPeople.owner | typeof demoPeople.buyer) {
  const page = await context.newPage();
  await page.goto(url);
  await page.getByRole('button', { name: 'Sign in with password' }).click();
  await page.getByRole('textbox', { name: 'Phone with country code' }).fill(phone);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByText(/Choose country|Dushanbe/).filter({ visible: true }).first().waitFor();
  await page.close();
}

/** What is measured in the app of somebody who has signed in on a phone: the owner of a business, or a buyer at the page of their side. */
export async function signedIn<Found>(
  measure: (context: BrowserContext, url: string, core: string) => Promise<Found>,
  args: string[] = [],
  who: 'owner' | 'buyer' = 'owner',
): Promise<Found> {
  const { SITE, SIDES, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: SITE, sides: SIDES, faults: true });
  const url = who === 'owner' ? core.url : core.sidesUrl;
  const browser = await chromium.launch({ executablePath: CHROMIUM, args });
  try {
    const context = await browser.newContext({ viewport: { width: 360, height: 740 }, locale: 'en-US' });
    await signIn(context, url, demoPeople[who]);
    return await measure(context, url, core.url);
  } finally {
    await browser.close();
    await core.close();
  }
}
