import { type Browser, chromium } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';
import { demoPeople } from '../core/demo';
import type { habits } from '../core/habits';
import { startCore } from '../core/service';
import { talkTo } from '../core/talk';
import { isLanguage, type Language } from '../src/base/texts';
import { looker } from './look';
import { patience, person, until } from './person';
import { phone } from './phone';

/** The phone somebody has in hand; APP_LANGUAGE and WIDTH choose it for a whole run. */
type Phone = { language?: Language; locale?: string; width?: number };

const { APP_LANGUAGE, WIDTH = 360 } = process.env;
const chosenLanguage = isLanguage(APP_LANGUAGE) ? APP_LANGUAGE : 'en';
const chosenWidth = Number(WIDTH);

/** The test camera shows the same pictures each time, and a photo counts only once: every phone sees a little less of them. */
const narrowCamera = (less: number) => {
  const devices = navigator.mediaDevices;
  const open = devices.getUserMedia.bind(devices);
  devices.getUserMedia = () => open({ video: { width: 640 - less } });
};

/** Only who buys is asked where they are. */
const isBuyer = (who: object): boolean => !('role' in who);

/**
 * A market of its own for a file of journeys: a fresh core service with the built app, and people with phones in it.
 * SITE and CHROMIUM name the built app and the browser; `npm test` sets both.
 */
export function market({ film, ...options }: { approveAfter?: number; /** What the phones' cameras see. */ film?: string } = {}) {
  const site = process.env['SITE'] ?? 'dist/web';
  const sides = process.env['SIDES'] ?? 'dist/sides';
  const executablePath = process.env['CHROMIUM'] ?? '/usr/bin/chromium';
  const camera = ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'];
  if (film) camera.push(`--use-file-for-fake-video-capture=${film}`);
  let core: Awaited<ReturnType<typeof startCore>>;
  let browser: Browser;
  const people: ReturnType<typeof person>[] = [];
  let phones = 0;

  beforeAll(async () => {
    [core, browser] = await Promise.all([
      startCore({ port: 0, site, sides, faults: true, ...options }),
      chromium.launch({ executablePath, args: camera }),
    ]);
  });
  afterEach(async () => {
    const inTheApp = people.splice(0);
    await Promise.all(inTheApp.map(({ look }) => look()));
    await Promise.all(inTheApp.map(({ page }) => page.context().close()));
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
  async function open({ language = chosenLanguage, locale = language, width = chosenWidth }: Phone = {}, address = core.url) {
    const context = await browser.newContext({ locale, viewport: { width, height: 740 }, hasTouch: true });
    if (!film) await context.addInitScript(narrowCamera, (phones += 2));
    const page = await context.newPage();
    page.setDefaultTimeout(patience);
    await page.goto(address);
    const somebody = person(page, language, looker(page, language));
    people.push(somebody);
    return somebody;
  }

  return {
    person: open,
    /** A person with the app as a phone runs it. */
    phone: () => phone(core.url, chosenLanguage),
    /** Somebody who has signed in to work in Dushanbe. */
    async atWork(who: { phone: string; password: string } = demoPeople.owner, phone?: Phone) {
      const seller = await open(phone);
      await seller.signIn(who);
      await seller.workIn('Tajikistan', 'Dushanbe');
      return seller;
    },
    /** Somebody who has signed in on another side of the market. */
    async atMarket(who: { phone: string; password: string } = demoPeople.buyer, phone?: Phone) {
      const somebody = await open(phone, core.sidesUrl);
      await somebody.signIn(who);
      if (isBuyer(who)) {
        await somebody.press('Dushanbe');
        await somebody.press('Continue');
      }
      return somebody;
    },
    /** Somebody of the same market who does things without a screen. */
    elsewhere: talkTo(() => core.url).person,
    /** The next matching request is lost, late, refused or cut. */
    fault: (fault: Record<string, unknown>) => request('POST', '/faults', fault),
    /** An order comes in, and "owner" or "seller" is asked to prepare their part of it within so many seconds. */
    workOffer: (asked: { person?: 'owner' | 'seller'; business?: string; seconds?: number; venue_kind?: string } = {}) =>
      request('POST', '/work-offers', asked) as Promise<{ order_id: string }>,
    /**
     * Somebody does at once what they would do after a while (see core/habits.ts), as soon as there is something to do:
     * whatever it is, or what concerns the one thing with this id. Gives what they were answered.
     */
    async happens(habit: keyof typeof habits, about?: string) {
      const done = async () => {
        const answers = (await request('POST', '/habits', { habit, about })) as { readonly id: string }[];
        return answers.length ? answers : undefined;
      };
      return until(done, () => `${habit}: there was nothing to do`);
    },
    /** The digits that somebody shows at the counter. */
    codeOf: async ({ full_name }: { full_name: string }) =>
      ((await request('GET', '/habits/codes')) as Record<string, string>)[full_name]!,
    /** How long codes are good for from now on, also those that are open. */
    codesLast: (seconds: number) => request('PUT', '/habits/codes', { seconds }),
    /** The buyer changes that order. */
    changeOrder: () => request('PUT', '/work-offers'),
    /** The terms of payment change. */
    changeTerms: () => request('PUT', '/payment-terms'),
    /** A newer release of the app is published. */
    publish: (release: { versionCode: number; versionName: string }) =>
      request('PUT', '/releases', { signerFingerprintSha256: '0'.repeat(64), ...release }),
    /** Every effect that the core service has recorded. */
    ledger: () => request('GET', '/ledger') as Promise<{ method: string; path: string; key: string }[]>,
  };
}
