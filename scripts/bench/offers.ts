import { createHash, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { demoBusinesses, demoPeople, demoPoints } from '../../core/demo';
import { demoId } from '../../core/market/goods';
import { startCore } from '../../core/service';
import { person } from '../../e2e/person';
import { median, type Row } from './row';
import { slowPhone } from './slowPhone';

const offers = 1000;
const pageOfOffers = 20;
const strokes = 30;

const photo = readFileSync(join(import.meta.dirname, '../../core/market/photos/dill.jpg'));

/** Puts a thousand offers on sale at one point, each with a photo of its own. */
async function fillPoint(url: string) {
  const call = async (path: string, body: object, headers: Record<string, string> = {}) => {
    const answer = await fetch(`${url}/api${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...headers },
      body: JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`${path}: ${await answer.text()}`);
    return (await answer.json()) as Record<string, string>;
  };
  const { phone, password } = demoPeople.owner;
  const device = { installation_id: randomUUID(), app_package: 'com.velmorix.business', identity_role: 'passenger' };
  const { access_token } = await call('/auth/mobile/login', { ...device, phone, password });
  const write = (path: string, body: object) =>
    call(`/tolvar/businesses/${demoBusinesses.greens.id}/offers${path}`, body, {
      authorization: `Bearer ${access_token}`,
      'idempotency-key': randomUUID(),
    });

  const goods = { trading_point_id: demoPoints.greensBack.id, product_id: demoId('product dill') };
  for (let number = 0; number < offers; number += 1) {
    const price = { unit_price: '3.50', currency_code: 'TJS', availability: 'AVAILABLE' };
    const { id } = await write('', { ...goods, ...price, listing: { title: `Dill ${number}`, description: '' } });
    // What follows the end of a JPEG makes it another file and the same picture.
    const bytes = Buffer.concat([photo, Buffer.from(String(number))]);
    await write(`/${id}/primary-photo`, {
      expected_revision: 1,
      content_base64: bytes.toString('base64'),
      sha256: createHash('sha256').update(bytes).digest('hex'),
      capture_provenance: 'DEVICE_APP_CAMERA',
      app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: new Date().toISOString() },
    });
    await write(`/${id}/state`, { expected_revision: 2, status: 'PUBLISHED' });
  }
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
  await fillPoint(core.url);
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const seller = await openOffers(browser, core.url);
  const { page } = seller;
  const { worked, heap, swipe } = await slowPhone(page);

  const photos = { arrived: 0 };
  page.on('response', answer => void (photos.arrived += Number(answer.url().includes('/thumbnail'))));
  const before = await heap();
  const busy: number[] = [];
  for (let seen = pageOfOffers; seen <= offers; seen += pageOfOffers) {
    const [work, began] = [await worked(), performance.now()];
    await swipe(-6000, 4000);
    busy.push(((await worked()) - work) / (performance.now() - began));
    if (seen < offers) {
      await seller.press('Next page');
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
