/*
 * Follows a seller on the page about the place where their point stands: the buyers' view with its
 * map, a proposed correction, and how buyers can pay. One helper opens that page and waits for its
 * content, and each test goes on from there. Lost answers, a dead connection and a second writer
 * are brought in on purpose, and the tests then look at the screen, the ledger or the stored
 * record to see that nothing was sent twice or overwritten.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../core/demo';
import { market } from './market';

const { atWork, elsewhere, fault, ledger } = market();

/** Somebody who looks at the place where their point stands. */
async function atVenue() {
  const seller = await atWork();
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.press(/^Row 4, stall 12/);
  await seller.press('Additional actions');
  await seller.press('My Venue / branch map');
  await seller.see('Order collection');
  return seller;
}

test('a seller sees their place as buyers do, on the map, and has corrected what is missing there', async () => {
  const seller = await atVenue();
  await seller.press('View as buyer');
  await seller.press('Download map and directions');
  // The map is drawn on a canvas, so there is no text to wait for.
  await seller.page.locator('canvas').waitFor();
  await seller.press('My Venue / branch map');
  await seller.press('Propose location / pickup correction');
  // Nothing has been written yet, so this must be refused with a message.
  await seller.press('Submit proposal');
  await seller.see('Write what should be corrected.');
  await seller.type('Proposed pickup instructions', 'Ring at the green door');
  await seller.page.getByRole('button', { name: seller.says('Back') }).first().click();
  await seller.press('Propose location / pickup correction');
  // Polled, because the field may be on screen before the kept text is back in it.
  await expect.poll(() => seller.field('Proposed pickup instructions').inputValue()).toBe('Ring at the green door');
  await fault({ kind: 'lose', path: '/businesses/*/points/*/venue-corrections' });
  await seller.press('Submit proposal');
  await seller.press('Check result');
  await seller.see('Saved for review. Current public facts remain unchanged.');
  // It has arrived: nobody sends it again.
  await expect.poll(() => seller.field('Proposed pickup instructions').inputValue()).toBe('');
  expect((await ledger()).filter(({ path }) => path.endsWith('/venue-corrections'))).toHaveLength(1);
  // With the field empty again this is refused like the first try, and the earlier success message
  // has to go with it.
  await seller.press('Submit proposal');
  await seller.see('Write what should be corrected.');
  await seller.miss('Saved for review. Current public facts remain unchanged.');
});

test('whoever loses the connection over a correction gets off the page', async () => {
  const seller = await atVenue();
  await seller.press('Propose location / pickup correction');
  await seller.type('Proposed pickup instructions', 'Ring twice');
  // Cuts off the whole browser context, and it stays offline to the end: leaving the page must
  // work without an answer.
  await seller.page.context().setOffline(true);
  await seller.press('Submit proposal');
  await seller.see('Check result');
  await seller.press('Back');
  await seller.press('Back');
  // Going back a second time brings the warning about unsaved edits. One more press leaves all the
  // same.
  await seller.see(/^Save or explicitly discard edits/);
  await seller.press('Back');
  await seller.miss('Order collection');
});

test('a seller says how buyers can pay at their point', async () => {
  const seller = await atVenue();
  await seller.press(/^Payment methods/);
  await seller.press('External card / POS at Venue');
  const other = await elsewhere('owner');
  const path = `/businesses/${demoBusinesses.greens.id}/points/${demoPoints.greensFront.id}/payment-capabilities`;
  // Written while the seller's form is open with its own tick unsaved. The other side turns phone
  // transfer on and leaves the card terminal off.
  await other.write('PUT', path, { expected_revision: 1, cash_at_pickup: true, phone_transfer: true, external_pos: false });
  await seller.press('Keep my edits over the latest data');
  await seller.press('Save payment declaration');
  await seller.see('Saved for review. Current public facts remain unchanged.');
  // Both must be true: phone transfer from the other writer, the card terminal from the seller.
  // Sending the old form whole would have lost the first.
  expect((await other.read(path)).data).toMatchObject({ current: { data: { phone_transfer: true, external_pos: true } } });
});
