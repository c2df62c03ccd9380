/*
 * Walks a seller through the app as a phone runs it, from signing in to the outcome they came for.
 * Each test takes a phone of its own and acts by the words on the screen. A press or a look waits
 * until its target is there, so the steps need no pauses but must follow the order of the pages.
 * What the screen can't prove is asked of the market's ledger, of what the phone has stored, or of
 * what it gave to the printer and to other apps.
 */
import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { codesIn } from '../src/testing/scanner';
import { market } from './market';

const { phone, fault, ledger } = market();

/**
 * Counts over the whole market, not for one product, so a test has to compare with the count from
 * before its own upload.
 */
const photos = async () => (await ledger()).filter(({ path }) => path.endsWith('/primary-photo')).length;

/**
 * Comes back right after the confirming press, without waiting for an outcome, because the callers
 * wait for different things: one for the photo on the page, the other for an upload whose answer
 * is lost.
 */
async function photographed(product: string) {
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.press('Row 4, stall 12');
  await seller.press(product);
  await seller.press('Product photo');
  // Waits for the camera's view and sends the app its ready event, which has to come before the
  // capture.
  await seller.cameraOpens();
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  return seller;
}

test('on a phone a seller signs in, photographs a product and puts it on sale', async () => {
  const seller = await photographed('Melon');
  await seller.see('Current');
  await seller.press('More photos');
  await seller.see('Remove photo 1');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');
  expect(seller.failures).toEqual([]);
});

test('a photo on its way when the phone died is there once', async () => {
  const before = await photos();
  await fault({ kind: 'lose', ms: 30000, path: '/businesses/*/offers/*/primary-photo' });
  const dying = await photographed('Dill');
  // The phone may die only once the upload has reached the ledger. Restarted earlier, it might
  // never have sent the photo, and the count would say nothing about sending twice.
  await expect.poll(photos).toBe(before + 1);
  // The new phone starts from a copy of what the old one had stored, so the unanswered upload is
  // still known to it and it offers to check the result.
  const seller = await dying.restart();
  await seller.press('Check result');
  await seller.miss('Check result');
  // With 3 uploads before, this expects 4: asking for the result must not send the photo a second
  // time.
  expect([await photos(), seller.failures]).toEqual([before + 1, []]);
});

test('on a phone an order is accepted, prepared and ready', async () => {
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Open orders');
  await seller.press(/#AA144415/);
  await seller.press('Accept exact portion');
  await seller.type('Actual prepared quantity', '2');
  await seller.type('Package count', '1');
  await seller.type('Package labels · comma separated', 'L1');
  await seller.press('Save preparation facts');
  await seller.press('Order ready');
  await seller.see('Recipient details are not available yet');
  expect(seller.failures).toEqual([]);
});

test('on a phone a map is downloaded once, and drawn from its files', async () => {
  const open = async (seller: Awaited<ReturnType<typeof phone>>) => {
    await seller.press('Bahor Greens · DEMO');
    await seller.press('Additional actions');
    await seller.press('Business tools');
    await seller.press('My trading points');
  };
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await open(seller);
  await seller.press('Dushanbe');
  await seller.press('Download map and directions');
  const { named, missing } = await seller.mapOpens();
  // The count matters as much as the empty list: a style that names no files would have none
  // missing either.
  expect([named.length, missing]).toEqual([2, []]);
  expect(seller.failures).toEqual([]);

  // Back on the map, they are where they looked last.
  await expect.poll(() => seller.keeps('_unfinished')).toBe(true);
  // The restart copies what is stored at this moment, so the entry awaited above has to be there
  // first.
  const later = await seller.restart();
  // The stored data spares them a second sign-in, but country and city are chosen again.
  await later.workIn('Tajikistan', 'Dushanbe');
  await open(later);
  // Nobody presses the download on this phone, so the files must be those that the first one
  // stored.
  expect((await later.mapOpens()).missing).toEqual([]);
});

test('on a phone a price list is picked and recorded, and its label goes to the printer', async () => {
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Import products');
  await seller.press('Choose file');
  await seller.press(/^Herbs/);
  await seller.press('Upload for review');
  await seller.press(/^Basil/);
  await seller.press('Create a draft');
  await seller.see('2 · Basil · Decision saved');
  await seller.press('Back');
  await seller.press('Commit the decided rows on this page');
  await seller.see('Recorded');

  await seller.press('Back');
  await seller.press('Back');
  await seller.press('Back');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Labels');
  await seller.press(/^Dill/);
  await seller.press('Check printing');
  await seller.press('Prepare labels');
  await seller.press('Render next 8 pages');
  await seller.press('Save PDF');
  await seller.press('Open system print dialog');
  await seller.see('Dialog opened; queue unconfirmed');
  // Until something is printed this would be an empty buffer, so the message about the dialog is
  // awaited first.
  expect(await codesIn(seller.printed())).toHaveLength(2);
  expect(seller.failures).toEqual([]);
});

test('on a phone goods are sold, and the report of the day goes to another app', async () => {
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  const open = async (tool: string) => {
    await seller.press('Additional actions');
    await seller.press('Business tools');
    await seller.press(tool);
  };
  await seller.press('Bahor Greens · DEMO');
  await open('Quick sale');
  await seller.press(/^Tomatoes/);
  await seller.type('Quantity', '2');
  await seller.press('Add item');
  await seller.press('Review current price and stock');
  await seller.press('Confirm recorded sale');
  await seller.see('Recorded receipt');
  await seller.press('Back');

  await open('Business accounting');
  await seller.press('Report for a period');
  await seller.press('Generate report');
  await seller.press('Export CSV of this report and detail page');
  // What was shared is empty until the export is handed over, hence the polling. The words are
  // looked up in the phone's language, as the report is written for its reader.
  await expect.poll(() => seller.shared().toString()).toMatch(seller.says('Recorded outside gross sales'));
  // The comma before and the line end after it pin the whole last cell: neither 125.6 nor 25.60
  // would pass.
  expect(seller.shared().toString()).toContain(',25.6\r\n');
  expect(seller.failures).toEqual([]);
});

test('on a phone goods are received, and stand in the stock behind the next tab', async () => {
  const keeper = await phone();
  await keeper.signIn(demoPeople.owner);
  await keeper.workIn('Tajikistan', 'Dushanbe');
  for (const name of ['Bahor Greens · DEMO', 'Additional actions', 'Business tools']) await keeper.press(name);
  await keeper.press(/^Inventory and warehouse/);
  await keeper.press(/^Store by the fountain/);
  await keeper.press('Additional actions');
  await keeper.press('Physical operation');
  // The colon tells this control, which shows its present choice, from the entry of the same name
  // pressed just before.
  await keeper.press(/^Physical operation:/);
  await keeper.press('Confirm actual receipt');
  await keeper.press(/^Melon/);
  await keeper.press(/^A-02-1/);
  await keeper.type('Actual quantity', '2');
  await keeper.type('Reason / physical evidence', 'Morning');
  await keeper.press('Confirm this actual quantity');
  // The receipt has to be there before the tab changes, or the stock might be read without the new
  // goods.
  await keeper.see('Server operation receipt');
  await keeper.press('Additional actions');
  await keeper.press('Stock');
  // The press is the check itself, as it fails if nothing has such a name. The space after the 2
  // keeps out amounts such as 20 or 25.
  await keeper.press(/^2 /);
  expect(keeper.failures).toEqual([]);
});
