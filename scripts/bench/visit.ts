import type { BrowserContext, Page } from 'playwright-core';
import { demoBusinesses, demoPeople } from '../../core/demo';

/** Milliseconds of a mobile connection: long enough to tell what was asked together from what had to wait. */
export const latency = 100;

/** What a person presses on the way from the start of the app to a filled home. */
export const toHome = ['Country: ', 'Tajikistan', 'City: ', 'Dushanbe', demoBusinesses.greens.name];

/** A page on such a connection. */
export async function farAway(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  await phone.send('Network.enable');
  const unlimited = { downloadThroughput: -1, uploadThroughput: -1 };
  await phone.send('Network.emulateNetworkConditions', { offline: false, latency, ...unlimited });
  return page;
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

export async function signIn(context: BrowserContext, url: string) {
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
