import { type Browser, type BrowserContext, chromium } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';
import { demoPeople } from '../core/demo';
import { startCore } from '../core/service';
import { person } from './person';
import { phone } from './phone';

/**
 * A market of its own for a file of journeys: a fresh core service with the built app, and people with phones in it.
 * SITE and CHROMIUM name the built app and the browser; `npm test` sets both.
 */
export function market(options: { approveAfter?: number } = {}) {
  const site = process.env['SITE'] ?? 'dist/web';
  const executablePath = process.env['CHROMIUM'] ?? '/usr/bin/chromium';
  let core: Awaited<ReturnType<typeof startCore>>;
  let browser: Browser;
  const contexts: BrowserContext[] = [];

  beforeAll(async () => {
    [core, browser] = await Promise.all([
      startCore({ port: 0, site, faults: true, ...options }),
      chromium.launch({ executablePath, args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'] }),
    ]);
  });
  afterEach(async () => {
    await Promise.all(contexts.splice(0).map(context => context.close()));
    await fetch(`${core.url}/faults`, { method: 'DELETE' });
  });
  afterAll(async () => {
    await browser.close();
    await core.close();
  });

  const request = async (method: string, path: string, body?: unknown): Promise<unknown> => {
    const answer = await fetch(core.url + path, {
      method,
      headers: { 'content-type': 'application/json' },
      ...(body === undefined ? {} : { body: JSON.stringify(body) }),
    });
    return answer.json().catch(() => undefined);
  };

  /** A person opens the app on a phone. */
  async function open({ locale = 'en-US' } = {}) {
    const context = await browser.newContext({ locale, viewport: { width: 360, height: 740 }, hasTouch: true });
    contexts.push(context);
    const page = await context.newPage();
    page.setDefaultTimeout(15000);
    await page.goto(core.url);
    return person(page);
  }

  return {
    person: open,
    /** A person with the app as a phone runs it. */
    phone: () => phone(core.url),
    /** Somebody who has signed in to work in Dushanbe. */
    async atWork(who: { phone: string; password: string } = demoPeople.owner) {
      const seller = await open();
      await seller.signIn(who);
      await seller.workIn('Tajikistan', 'Dushanbe');
      return seller;
    },
    /** The next matching request is lost, late, refused or cut. */
    fault: (fault: Record<string, unknown>) => request('POST', '/faults', fault),
    /** An order comes in, and "owner" or "seller" is asked to prepare their part of it within so many seconds. */
    workOffer: (asked: { person?: 'owner' | 'seller'; seconds?: number } = {}) => request('POST', '/work-offers', asked),
    /** The buyer changes that order. */
    changeOrder: () => request('PUT', '/work-offers'),
    /** A newer release of the app is published. */
    publish: (release: { versionCode: number; versionName: string }) =>
      request('PUT', '/releases', { signerFingerprintSha256: '0'.repeat(64), ...release }),
    /** Every effect that the core service has recorded. */
    ledger: () => request('GET', '/ledger') as Promise<{ method: string; path: string; key: string }[]>,
  };
}
