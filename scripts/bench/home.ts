/*
 * Measures how long a stored session takes to reach a filled home, and which requests waited on
 * the way. Each visit opens a new page in the same signed-in context, makes the choices of toHome
 * in order and ends when the next order shows. One visit on a slow line comes first, then the
 * rounds whose median is reported.
 */
import type { BrowserContext } from 'playwright-core';
import { kB, median, rounds, type Row } from './row';
import { farAway, latency, type Needs, press, signedIn, slowLine, toHome, until, watch } from './visit';

/** Which answer each request can't do without; any other begins at once. */
const needs: Needs = [
  [/\/users\/me/, /\/session\/resume/],
  [/\/onboarding\/|\/work-offers|\/businesses\?/, /\/users\/me/],
  [/\/(fulfillment-portions|trading-points|market-participations|changes)\b|\/businesses\/[^/]+$/, /\/context/],
  [/\/markets\/|\/offers/, /\/trading-points/],
];

async function fillHome(context: BrowserContext, url: string, line?: number) {
  const page = await farAway(context, line);
  // Watching starts before the address is opened, so that the first requests count too.
  const { asked, waited, pressed } = watch(page, needs);
  await page.goto(url, { waitUntil: 'commit' });
  for (const name of toHome) {
    await press(page, name);
    pressed();
  }
  const { time, code } = await until(page, 'Order to accept');
  // Requests that start after the order is shown still get counted in these five latencies; the
  // time is already taken.
  await page.waitForTimeout(5 * latency);
  await page.close();
  return { time, code, requests: asked.length, waited };
}

/** From opening the app with a stored session to the next order, with all that is chosen on the way. */
export const benchHome = (): Promise<readonly Row[]> =>
  signedIn(async (context, url) => {
    const first = await fillHome(context, url, slowLine);
    const visits = [];
    for (let round = 0; round < rounds; round += 1) visits.push(await fillHome(context, url));
    // Only the time is a median; requests, waits and code size are those of the last round.
    const { requests, waited, code } = visits.at(-1)!;
    return [
      [`From a stored session to a filled home, ${latency} ms away`, `${median(visits.map(({ time }) => time)).toFixed(0)} ms`, 'at most 1400 ms'],
      [`The same for the first time, at ${slowLine} kbit/s`, `${first.time.toFixed(0)} ms`],
      ['The requests that this takes', String(requests)],
      ['Those that waited for an answer without need', [waited.length, ...waited].join(' '), 'none'],
      ['The home’s code and words with those of the sign-in, compressed', kB(code), 'at most 350 kB, however many screens there are'],
    ];
  });
