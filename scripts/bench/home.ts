import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { demoBusinesses, demoPeople } from '../../core/demo';
import { startCore } from '../../core/service';
import { median, type Row } from './row';

const rounds = 7;
/** Milliseconds of a mobile connection: long enough to tell what was asked together from what had to wait. */
const latency = 100;

/** What a person presses on the way from the start of the app to a filled home. */
const presses = ['Country: ', 'Tajikistan', 'City: ', 'Dushanbe', demoBusinesses.greens.name];

/** Which answer each request can't do without; any other begins at once. */
const needs: readonly (readonly [request: RegExp, answer: RegExp])[] = [
  [/\/users\/me/, /\/session\/resume/],
  [/\/onboarding\/|\/work-offers|\/businesses\?/, /\/users\/me/],
  [/\/(fulfillment-portions|trading-points|market-participations|changes)\b|\/businesses\/[^/]+$/, /\/context/],
  [/\/markets\/|\/offers/, /\/trading-points/],
];

const isApi = (url: string) => url.includes('/api/');

/** Follows what a page asks of the service, and tells which requests waited for an answer that they don't need. */
function watch(page: Page) {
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
const press = (page: Page, name: string) =>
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

async function signIn(context: BrowserContext, url: string) {
  const page = await context.newPage();
  const { phone, password } = demoPeople.owner;
  await page.goto(url);
  await page.getByRole('button', { name: 'Sign in with password' }).click();
  await page.getByRole('textbox', { name: 'Phone with country code' }).fill(phone);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByText('Choose country').first().waitFor();
  await page.close();
}

async function fillHome(context: BrowserContext, url: string) {
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  await phone.send('Network.enable');
  const unlimited = { downloadThroughput: -1, uploadThroughput: -1 };
  await phone.send('Network.emulateNetworkConditions', { offline: false, latency, ...unlimited });
  const { asked, waited, pressed } = watch(page);
  await page.goto(url, { waitUntil: 'commit' });
  for (const name of presses) {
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
  await page.close();
  return { time, requests: asked.length, waited };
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
    ['Those that waited for an answer without need', [last.waited.length, ...last.waited].join(' '), 'none'],
  ];
}
