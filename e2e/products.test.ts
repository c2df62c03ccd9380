/*
 * Follows a seller through listing, pricing, photographing and publishing goods, with lost
 * answers, restarts and other people's changes in between. Helpers bring a new session to the
 * products of one point, and from there the tests press and type as a person would. What the
 * market really carried out is read from the ledger, which the tests of this file share. A test
 * that counts writes therefore notes how many there were before it began.
 */
import { readFileSync } from 'node:fs';
import Jimp from 'jimp-compact';
import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';

const { atWork, fault, ledger } = market();

async function atProducts(point = 'Row 4, stall 12') {
  // Each call starts a session of its own, so two calls give two sellers' pages that know nothing
  // of each other's unsaved text.
  const seller = await atWork();
  await toProducts(seller, point);
  return seller;
}

async function toProducts(seller: Awaited<ReturnType<typeof atWork>>, point: string) {
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  // The name is used as the beginning of a pattern, so whatever else the entry says after it
  // doesn't matter. Signs with a meaning in patterns would be read as such.
  await seller.press(new RegExp(`^${point}`));
}

/** What was done with offers since, by the last word of the path. */
async function written(since = 0) {
  // A path ending in /offers gives "offers" and one ending in /offers/x/state gives "state".
  // Creating and changing an offer both give "offers", as the method isn't told apart.
  const effects = (await ledger()).filter(({ path }) => path.includes('/offers'));
  return effects.slice(since).map(({ path }) => path.split('/').at(-1));
}

test('a seller lists a product, photographs it, and reads it back as buyers see it', async () => {
  const seller = await atProducts();
  await seller.press('Add product');
  await seller.press(/Parsley/);
  // Saved empty on purpose: the page must name what is missing before anything is sent.
  await seller.press('Save');
  await seller.see(/^Enter a name, exact positive price/);
  await seller.see('Enter a price above zero, such as 12.50');
  await seller.type('Listing name', 'Parsley, washed');
  // Typed with a comma, and expected further down as 2.50 with a point.
  await seller.type('Unit price', '2,50');
  await seller.press('Product photo');
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  await seller.see('Not published. Buyers cannot see this draft.');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');
  await seller.press('Pause');
  await seller.see('Sales paused · DEMO');
  await seller.press('Back to my listings');
  await seller.see('Parsley, washed');
  await seller.see('2.50 TJS/bunch');
  // Counted from the start of the ledger, so no earlier test may write offers. Publishing and
  // pausing are the two entries called state.
  expect(await written()).toEqual(['offers', 'primary-photo', 'state', 'state']);
});

test('the browser’s own way back leads to the home, and not away from what was written', async () => {
  const seller = await atProducts();
  await seller.press('Add product');
  await seller.press(/Dill/);
  await seller.type('Unit price', '3');
  // The typed price holds the first step back. After it is discarded, the same step leads to the
  // home.
  await seller.goBack();
  await seller.see(/^Save or explicitly discard edits/);
  await seller.press('Discard unsaved edits');
  await seller.goBack();
  await seller.see('Bahor Greens · DEMO');
});

test('what the menu opens comes into sight, however far down the page somebody is', async () => {
  const seller = await atProducts();
  await seller.see('Dill');
  // The wheel turns what lies under the pointer, so the pointer is put over the page first.
  await seller.page.mouse.move(180, 400);
  await seller.page.mouse.wheel(0, 9000);
  await seller.press('Additional actions');
  await seller.inSight('Paused');
});

test('on a slow line the page says that the products are on their way', async () => {
  const seller = await atWork();
  // Held back before the products are opened, or the list could arrive before anybody sees the
  // sign of loading.
  const answer = await seller.withhold(/\/trading-points\?/);
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.page.getByRole('progressbar', { name: seller.says('Loading') }).waitFor();
  answer();
  await seller.see('Row 4, stall 12');
});

test('a new product whose answer was lost is there once, after the app was started anew and asked for the result', async () => {
  const before = (await written()).length;
  const seller = await atProducts();
  await seller.press('Add product');
  await seller.press(/Garlic/);
  await seller.type('Unit price', '18');
  // The market takes the product but the page never hears of it. Saving again without a check
  // could list the garlic twice.
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/offers' });
  await seller.press('Save');
  await seller.see(/^The result is not yet confirmed/);
  await seller.press('Back');
  await seller.see(/^Save or explicitly discard edits/);

  // The restart clears all that the page held in memory, so the open question must come back from
  // what the browser has kept.
  await seller.reload();
  await seller.press('Check result');
  await seller.miss('Check result');
  // After the restart the place of work is chosen anew before the products can be reached.
  await seller.workIn('Tajikistan', 'Dushanbe');
  await toProducts(seller, 'Row 4, stall 12');
  await seller.see('Garlic');
  // One entry proves that the check looked the first attempt up and didn't send a second one that
  // counted.
  expect(await written(before)).toEqual(['offers']);
});

test('a lost answer is settled where the seller is, with what they wrote meanwhile', async () => {
  const before = (await written()).length;
  const seller = await atProducts('Row 7, stall 3');
  await seller.press(/Melon/);
  await seller.type('Unit price', '27');
  await fault({ kind: 'lose', method: 'PUT', path: '/businesses/*/offers' });
  await seller.press('Save');
  await seller.see(/^The result is not yet confirmed/);
  // Written while the fate of the price is still unknown. The check that follows must settle the
  // price without wiping this text, which the next save then sends.
  await seller.type('Listing description', 'Sweet, from Vahdat');
  await seller.press('Check result');
  await seller.miss(/^The result is not yet confirmed/);
  await seller.press('Save');
  await seller.see('Back to my listings');
  await seller.press('History');
  await seller.see('Sweet, from Vahdat');
  await seller.type('Unit price', '28');
  await fault({ kind: 'lose', method: 'PUT', path: '/businesses/*/offers' });
  await seller.press('Save');
  await seller.press('Check result');
  await seller.see('Melon: recorded.');
  // Three saves, three writes: the price of 27, the description and the price of 28. The two lost
  // answers add nothing.
  expect(await written(before)).toHaveLength(3);
});

/** Of each file that the browser keeps for the app, whether it lies open. */
const readable = () =>
  new Promise<boolean[]>(resolve => {
    // This runs inside the page and can use nothing from the module around it. A kept file that is
    // a plain string counts as lying open.
    indexedDB.open('zuna').addEventListener('success', ({ target }) => {
      const files = (target as IDBOpenDBRequest).result.transaction('files').objectStore('files').getAll();
      files.addEventListener('success', () => resolve(files.result.map(file => typeof file === 'string')));
    });
  });

test('photos whose answers were lost on the way are there once', async () => {
  const before = (await written()).length;
  const seller = await atProducts();
  await seller.press(/Dill/);
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/offers/*/supplemental-photo' });
  // The wait begins before the press, because a chooser that opens earlier would go unnoticed. It
  // is awaited further down, once the picture is ready.
  const chooser = seller.page.waitForEvent('filechooser');
  await seller.press('More photos');
  const large = await (await Jimp.read(readFileSync('core/market/photos/dill.jpg'))).scaleToFit(700, 700).getBufferAsync('image/png');
  await (await chooser).setFiles({ name: 'dill.png', mimeType: 'image/png', buffer: large });
  await seller.see('Check result');
  // One file is kept while the result is unknown, and not as a string that could simply be read.
  expect(await seller.page.evaluate(readable)).toEqual([false]);
  await seller.press('Check result');
  await seller.see('Remove photo 1');

  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/offers/*/primary-photo' });
  await seller.press('Product photo');
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  await seller.see('Submission is not confirmed');
  await seller.press('Close');
  await seller.press('Check result');
  await seller.miss('Check result');
  // One entry for each photo, although both answers were lost and both were asked for again.
  expect(await written(before)).toEqual(['supplemental-photo', 'primary-photo']);
});

test('the browser asks before it takes away what is being written', async () => {
  const seller = await atProducts();
  await seller.press(/Tomatoes/);
  await seller.type('Listing description', 'From our own garden');
  const asked = seller.page.waitForEvent('dialog');
  // The reload is put off by a timer so that evaluate can return first. Otherwise it would be
  // caught in the dialog that the reload brings up.
  await seller.page.evaluate(() => void setTimeout(() => location.reload()));
  // Dismissing means staying. The button pressed next is there only while the edit still is.
  await (await asked).dismiss();
  await seller.press('Discard unsaved edits');
});

test('a phone call, a re-read and a change by somebody else take nothing from what is being written', async () => {
  const seller = await atProducts();
  const other = await atProducts();
  await seller.press(/Tomatoes/);
  await seller.type('Unit price', '11');
  await seller.inFront(false);
  await seller.inFront(true);

  await other.press(/Tomatoes/);
  await other.press('Archive');
  await other.see('Keep draft');
  // The first save meets an offer that somebody else has archived, and is turned down. It brings
  // the current state in, and the second save goes through with the seller's own price.
  await seller.press('Save');
  await seller.see('Details changed. Get current data before acting.');
  await seller.see('Archived');
  await seller.press('Save');
  await seller.see('Back to my listings');
  // The price typed before all this must still stand in the field, and not the one that came with
  // the fresh data.
  await expect.poll(() => seller.field('Unit price').inputValue()).toBe('11');
});

test('what a helper wrote over goods on sale is shown to their owner, who publishes it', async () => {
  const helper = await atWork(demoPeople.helper);
  await toProducts(helper, 'Row 4, stall 12');
  await helper.press(/Dill/);
  await helper.type('Unit price', '4.20');
  await helper.press('Save');
  await helper.see('Dill: recorded.');
  const owner = await atProducts();
  // Both prices are visible to the owner: 3.50 is on sale, 4.20 waits for them. After publishing,
  // the old one must be gone.
  await owner.see('3.50 TJS/bunch');
  await owner.see('4.20 TJS/bunch');
  await owner.press(/Dill/);
  await owner.press('Publish');
  await owner.press('Back to my listings');
  await owner.see('4.20 TJS/bunch');
  await owner.miss('3.50 TJS/bunch');
});

test.each([
  ['at once', false],
  ['also when the answer is lost', true],
])('products are prepared for a market, and get their place there later: %s', async (_when, isLost) => {
  const seller = await atProducts('Products without a point');
  await seller.press('Keldora Market · DEMO');
  await seller.press('Open market catalogue');
  await seller.press('Add product');
  await seller.press('Add by name');
  await seller.press('Use category · Herbs / bunch');
  await seller.type('Listing name', 'Basil');
  await seller.type('Unit price', '4');
  await seller.press('Save');
  await seller.see('Take a new product photo.');
  await seller.press('Choose approved place');
  // Set after the product is saved, so that only the giving of its place loses its answer.
  if (isLost) await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/offers/*/initial-place' });
  await seller.press(/Row 7, stall 3/);
  if (isLost) await seller.press('Check result');
  await seller.see('Basil');
  // Melon was at this stall before. Seeing it beside the basil shows that the list is that of the
  // chosen point.
  await seller.see('Melon');
});
