/*
 * Drives a real browser through the first screens a seller meets: choosing a business and a city,
 * the orders there, and what stays on the screen when answers come late, are refused or don't
 * come. One core service runs for all these tests, so an order made in one is still there in the
 * next. A test opens its own phone, goes through the app by its visible texts, and steers the
 * service from outside with `fault` and `workOffer`. Phones are closed and faults deleted after a
 * test.
 */
import { test } from 'vitest';
import { demoBusinesses, demoPeople as demo } from '../core/demo';
import { market } from './market';

/**
 * Called at the top level because it registers the hooks that start the service and the browser;
 * what it returns works only inside a test.
 */
const { person, atMarket, atWork, fault, workOffer } = market();
const greens = 'Bahor Greens · DEMO';
const bakery = 'Test business · DEMO';

test('a seller chooses where to work, sees the next order, and finds the point, the tools and another city', async () => {
  const owner = await atWork();
  await owner.press(greens);
  await owner.see('Order to accept');
  await owner.press('Additional actions');
  await owner.press('Choose business');
  await owner.press('Row 7, stall 3');
  await owner.press('Work at this point');
  await owner.see('Row 7, stall 3 · Bahor Greens · DEMO');
  await owner.press('Open orders');
  await owner.press('In progress');
  await owner.see('Preparing');
  await owner.press('Next page');
  await owner.see('No orders in this filter');
  await owner.press('Back');
  // Opened again, the orders must still stand at the filter and page that were left, which had
  // nothing to show.
  await owner.press('Open orders');
  await owner.see('No orders in this filter');
  await owner.press('Back');

  await owner.press(/^Country and city/);
  await owner.press(/^Country:/);
  await owner.press('Uzbekistan');
  await owner.press(/^City:/);
  await owner.press('Tashkent');
  await owner.press('Lola Tea House · DEMO');
  await owner.press('Additional actions');
  await owner.press('Business tools');
  await owner.see('Mode and modules');
  await owner.miss('Inventory and warehouse');
});

test('a seller finds their orders and tools in the plain look of the kit, too', async () => {
  const owner = await atMarket(demo.owner);
  await owner.page.evaluate(() => (location.hash = 'business-plain'));
  await owner.workIn('Tajikistan', 'Dushanbe');
  await owner.press(greens);
  await owner.press('Business tools');
  await owner.see('Inventory and warehouse');
  await owner.press('Back');
  await owner.press('Current order inbox');
  await owner.press(/^Order #/);
  await owner.see('Goods at your point');
});

test('a person without a business in a city finds no blank page behind it', async () => {
  // Not `atWork`, which would go on to Dushanbe, where this owner has businesses.
  const owner = await person();
  await owner.signIn(demo.owner);
  await owner.workIn('Tajikistan', 'Bokhtar');
  await owner.see(/^No accessible business/);
  await owner.press('My business');
  await owner.see(/^No current Seller membership/);
  await owner.press('New business');
  await owner.press('Back');
  await owner.press('Back');
  await owner.see(/^No accessible business/);
});

test('who only prepares orders is led to them, and not told that the products aren’t theirs', async () => {
  const packer = await atWork(demo.packer);
  await packer.press(greens);
  await packer.press('My business');
  await packer.miss('This context is not authorized for your account.');
  await packer.press('Own portions and history');
  await packer.see('Open order');
});

test('late answers of one business never show under another', async () => {
  const owner = await atWork();
  // Matches this one business only, so the bakery's own orders are answered at once.
  const orders = new RegExp(`${demoBusinesses.greens.id}/fulfillment-portions`);
  const answer = await owner.withhold(orders);
  await owner.press(greens);
  await owner.see('Loading');
  await owner.press('Additional actions');
  await owner.press('Choose business');
  await owner.press('Additional actions');
  await owner.press(/^Choose business/);
  await owner.press(bakery);
  await owner.see('Flatbread');
  // Listens before the answer is let go; a response that came earlier would be missed.
  const late = owner.page.waitForResponse(orders);
  answer();
  await (await late).finished();
  // Nothing on the page tells that the late answer was dealt with, so the app gets half a second
  // in which it could wrongly draw it.
  await owner.page.waitForTimeout(500);
  await owner.see('Flatbread');
  await owner.miss('Tomatoes');
});

test('a dead spot takes nothing off the screen, and what came meanwhile is there after it', async () => {
  const owner = await atWork();
  await owner.press(greens);
  await owner.press('Open orders');
  await owner.see('#83D6C065');
  await owner.page.context().setOffline(true);
  await owner.inFront(false);
  await owner.inFront(true);
  await owner.see('Could not update details.');
  await owner.see('Showing the last received data. Changes are temporarily unavailable.');
  await owner.see('#83D6C065');
  await owner.page.context().setOffline(false);
  await owner.inFront(false);
  await owner.inFront(true);
  await owner.miss('Could not update details.');
  await owner.press('New');
  // The app is not sent to the background again: the new order has to reach the open list by
  // itself. An id ending in 83d6c065 would be shown as #83D6C065.
  const { order_id } = await workOffer();
  await owner.see(`#${order_id.slice(-8).toUpperCase()}`);
});

test('a lost right takes the business off the screen, and says so', async () => {
  const seller = await atWork(demo.seller);
  await seller.press(greens);
  await seller.see('Order to accept');
  // Set only once the order is on the screen, so there is something to take away. It holds for
  // nine requests, so that asking again doesn't bring the business back.
  await fault({ kind: 'refuse', status: 403, code: 'business_membership_inactive', path: '/businesses/*/operations', times: 9 });
  await seller.inFront(false);
  await seller.inFront(true);
  await seller.see('These details are not accessible.');
  await seller.miss('Order to accept');
});
