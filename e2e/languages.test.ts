/*
 * Walks one seller through a whole day in the languages after the first of the list: signing in,
 * orders, a new product with its photo, and security. The steps name English texts throughout, and
 * the phone's language is handed to `person`. All runs share one market and one owner.
 */
import { test } from 'vitest';
import { demoPeople as demo } from '../core/demo';
import { languages } from '../src/base/texts';
import { market } from './market';

const { person } = market();

test.each(languages.slice(1))('in %s, a day at the market on a narrow phone', async language => {
  // 320 is narrower than the usual 360, so longer words have less room before they reach over the
  // side.
  const seller = await person({ language, width: 320 });
  await seller.press('Sign in with password');
  await seller.press('Forgot password');
  await seller.see('Recovery code');
  // Leaves the recovery screen, so that signing in starts afresh.
  await seller.reload();
  await seller.signIn(demo.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');

  await seller.press('Open orders');
  await seller.press('In progress');
  await seller.press('Back');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.see('Inventory and warehouse');

  await seller.press('Products');
  await seller.press('Row 4, stall 12');
  await seller.press('Add product');
  await seller.press(/Parsley/);
  await seller.type('Unit price', '2.50');
  await seller.press('Save');
  await seller.press('Product photo');
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');
  await seller.press('History');
  await seller.press('Back');

  await seller.openSecurity();
  await seller.see('Current password');
});
