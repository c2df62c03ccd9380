/*
 * Tests the map of a market on a seller's phone: downloading it, keeping it, searching it, asking
 * the way and reading location codes. `atPoints` brings a signed-in seller to their points in
 * Dushanbe and notes each request for map files from then on, so tests can tell a map that was
 * kept from one that was fetched again. Broken connections, damaged files and expired sessions are
 * brought about on purpose. The cameras of all phones here see the same film, a label of Gate 1.
 */
import { expect, test } from 'vitest';
import { demoId } from '../core/market/goods';
import { demoMarkets } from '../core/market/places';
import { market } from './market';
import { filmOf } from './printed';

const { id: keldora } = demoMarkets.keldora;
/**
 * Builds the text of a location code from the market's id and an id derived from market and place.
 * A place that doesn't exist gives a well-formed code too, which the last test makes use of.
 */
const label = (place: string) => `ZUNA:MAP:1:LOCATION:${keldora}:${demoId(`${keldora} ${place}`)}`;

const { atWork, fault } = market({ film: filmOf(label('gate1')) });

const download = 'Download map and directions';
const files = '/map-pack/files';

/**
 * Starts from within a business; the tools are not reached this way from the list of businesses.
 */
async function openPoints(seller: Awaited<ReturnType<typeof atWork>>) {
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('My trading points');
}

/** Somebody who looks for their points in a city. */
async function atPoints() {
  const seller = await atWork();
  await seller.press('Bahor Greens · DEMO');
  await openPoints(seller);
  await seller.press(/^Dushanbe/);
  const asked: string[] = [];
  // The list keeps growing while the test runs. Requests made before this line are not in it.
  seller.page.on('request', request => request.url().includes(files) && asked.push(request.url()));
  // A locator looks the page up anew at each use, so it can be made before there is a map.
  const map = seller.page.locator('canvas');
  return { ...seller, asked, map };
}

test('a map is downloaded when its reader wants it, however often the connection breaks, and is there from then on', async () => {
  const seller = await atPoints();
  await seller.see(download);
  // Three answers are lost and the fourth arrives, hence the four requests counted below.
  await fault({ kind: 'lose', path: `${files}/keldora`, times: 3 });
  await seller.press(download);
  await seller.see('Preparing map and directions');
  // Leaves in the middle of the download, which has to go on or be taken up again without another
  // press.
  await seller.press('Back');
  await openPoints(seller);
  await seller.map.waitFor();
  expect(seller.asked.filter(url => url.endsWith('/keldora'))).toHaveLength(4);

  await seller.press(/^Gate 2, kiosk 5/);
  await seller.press('Open');
  await seller.see('Flatbread');
  await seller.press('Back');
  const before = seller.asked.length;
  await openPoints(seller);
  await seller.map.waitFor();
  // Not one more request for map files: the map comes from the phone.
  expect(seller.asked).toHaveLength(before);
});

test('whoever opens their stall in another city goes on in that city', async () => {
  const seller = await atPoints();
  await seller.press('Additional actions');
  await seller.press(/^Choose a city/);
  await seller.press(/^Khujand/);
  await seller.press(/^Covered hall, stall 8/);
  await seller.press('Open');
  await seller.press('Zarnisor Spices · DEMO');
  await seller.see('Cumin');
});

test('a map with one wrong byte is refused, and can be downloaded again', async () => {
  const seller = await atPoints();
  const { page } = seller;
  await page.route(`**${files}/keldora`, async route => {
    const answer = await route.fetch();
    const body = await answer.body();
    // Changes a single bit in the middle byte; for 1001 bytes that is index 500. The length stays
    // right, so only a look at the contents can tell.
    body[body.length >> 1]! ^= 1;
    await route.fulfill({ response: answer, body });
  });
  await seller.press(download);
  await seller.see('Could not load the map');
  expect(await seller.map.count()).toBe(0);
  // Must come before the retry, or the new download would be damaged as well.
  await page.unroute(`**${files}/keldora`);
  await seller.press('Retry loading');
  await seller.map.waitFor();
});

test('without a network the map, the points and the directory are there, as they were last known', async () => {
  const seller = await atPoints();
  const lookAround = async () => {
    // There can be two canvases, as further below, and waiting on a locator that matches two would
    // throw.
    await seller.map.first().waitFor();
    await seller.press(/^Gate 2, kiosk 5/);
    await seller.press('Additional actions');
    await seller.see('Covered hall');
  };
  await seller.press(download);
  await lookAround();
  // The next day: the app begins anew, and so does the session.
  await seller.inFront(false);
  // The app writes this entry on its way to the background; a reload before it is there could lose
  // what the entry keeps.
  await expect.poll(() => seller.page.evaluate(() => Object.keys(localStorage).some(key => key.includes('_unfinished')))).toBe(true);
  await fault({ kind: 'expire' });
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  // The network goes only after the new sign-in, which needs it.
  await seller.page.context().setOffline(true);
  await openPoints(seller);
  await lookAround();
  await seller.see('Last known view; current price, stock and opening hours are unverified.');
  await seller.see('Last-known map. Confirm current access before travelling.');
  await expect.poll(() => seller.page.getByTestId('business-primary-action').getAttribute('aria-disabled')).toBe('true');

  await seller.inFront(false);
  await seller.inFront(true);
  await seller.see('Gate 2, kiosk 5');
  await seller.see('Covered hall');
  await expect.poll(() => seller.map.count()).toBe(2);

  await seller.page.context().setOffline(false);
  // The app stays in front this time: it has to notice by itself that the network is back.
  await seller.miss('Last-known map. Confirm current access before travelling.');
});

test('a search in an empty part of the map leaves the map there, and the way back', async () => {
  const seller = await atPoints();
  await seller.press(download);
  await seller.map.waitFor();
  await seller.press('Search this area');
  await seller.see('Gate 2, kiosk 5');
  const { mouse } = seller.page;
  const { x, y } = (await seller.map.boundingBox())!;
  // Three drags of 260 pixels move the map 780 to the right and as far down, more than twice the
  // usual width of a phone, so the points are left behind.
  for (let drag = 0; drag < 3; drag += 1) {
    await mouse.move(x + 20, y + 20);
    await mouse.down();
    await mouse.move(x + 280, y + 280, { steps: 10 });
    await mouse.up();
  }
  await seller.press('Search this area');
  await seller.see('Nothing to show yet');
  expect(await seller.map.isVisible()).toBe(true);
  await seller.type('Search', 'kiosk');
  await seller.field('Search').press('Enter');
  await seller.press('Clear search and filters');
  await seller.see('Gate 2, kiosk 5');
  await expect.poll(() => seller.field('Search').inputValue()).toBe('');

  await seller.press('Additional actions');
  await seller.page.getByRole('button', { name: seller.says('Show on map') }).last().click();
  // The map's top edge has to come below the top of the screen, so the page must scroll back to
  // it.
  await expect.poll(async () => (await seller.map.first().boundingBox())!.y).toBeGreaterThan(0);
});

test('a way through the market is told step by step, for whoever walks it', async () => {
  const seller = await atPoints();
  await seller.press(/^Row 4, stall 12/);
  await seller.press('Additional actions');
  for (const [end, place] of [['From', 'Row 4, stall 12'], ['To', 'Stairs to the second floor']] as const) {
    // The dash stands for an end not chosen yet, so this also checks that both start out empty.
    await seller.press(`${end}: —`);
    await seller.page.getByRole('button', { name: seller.says(place) }).click();
  }
  await seller.press('Read directions');
  await seller.see('Between the herb stalls → Fountain');
  await seller.press('With a trolley');
  await seller.press('Read directions');
  await seller.see(/^Verified access is not confirmed/);
});

test('a label in the market says where its reader is, held before the camera or typed', async () => {
  const seller = await atPoints();
  await seller.press(/^Row 4, stall 12/);
  await seller.press('Additional actions');
  await seller.press('Market location QR');
  // Nothing is typed here: the camera's film shows the label of Gate 1.
  await seller.press('Scan a location QR');
  await seller.see('Directory read at');
  await seller.see('Scan a location QR');
  // The spaces around the code are on purpose and must not matter.
  await seller.type('Public location code', ` ${label('breadRow')} `);
  await seller.press('Read this market’s location');
  await seller.see('Access is closed.');
  // Right in form and market, but of no known place, so it must be answered with a refusal and not
  // with a wrong spot.
  await seller.type('Public location code', label('nowhere'));
  await seller.press('Read this market’s location');
  await seller.see('This location could not be confirmed in the selected market. Read again.');
});
