import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';
import { shopper } from './shopper';

const { atMarket, codeOf, elsewhere, fault, ledger } = market();

/** Zarina is about to order tomatoes and dill. */
async function atCheckout() {
  const zarina = shopper(await elsewhere('buyer'));
  await zarina.wants([['tomatoes', '1.5'], ['dill', '2']]);
  const buyer = await atMarket();
  await buyer.press('Basket');
  await buyer.press('Continue checkout');
  return { zarina, buyer };
}

const confirmed = async () => (await ledger()).filter(({ path }) => path.endsWith('/confirm')).length;

test('a confirmation whose answer is lost makes one order', async () => {
  const { zarina, buyer } = await atCheckout();
  const before = await confirmed();
  await buyer.press('Courier delivery');
  await buyer.see('Choose a saved delivery address');
  await buyer.press('Delivery address');
  await buyer.press(/^Home:/);
  await buyer.press(/^I agree to goods up to/);
  await fault({ kind: 'lose', method: 'POST', path: '/baskets/*/confirm' });
  await buyer.press('Confirm goods');
  await buyer.press('Check result');
  await buyer.see('Your order');
  expect(await confirmed()).toBe(before + 1);
  expect((await zarina.basket()).status).toBe('CONFIRMED');
});

test('the first order of a new account begins with its phone, and brings its address to the door', async () => {
  await shopper(await elsewhere('firstTimer')).wants([['dill', '2']]);
  const madina = await atMarket(demoPeople.firstTimer);
  await madina.press('Basket');
  await madina.press('Continue checkout');
  await madina.press('Courier delivery');
  await madina.see('Verify your phone in the Buyer profile');
  await madina.press('Verify your phone in the Buyer profile');
  await madina.press('Continue');
  await madina.press('Request a verification code');
  await madina.see('Enter the SMS code');
  await madina.type('Six-digit phone code', await codeOf(demoPeople.firstTimer));
  await madina.press('Confirm phone code');
  await madina.press('Back');

  await madina.press('Delivery address');
  await madina.press('Add address');
  await madina.press('Add address');
  await madina.press(/^Country and city/);
  await madina.press('Dushanbe');
  await madina.type('Street / area', 'Potters Street');
  await madina.press('Save address');
  await madina.see('Enter the street and building');
  // The app is closed, and opened again: half an address is still there.
  await madina.reload();
  await madina.press('Profile');
  await madina.type('Building or place to meet', '3');
  await madina.press('Save address');
  await madina.see('Choose a location on the map');
  await madina.press('Download map and directions');
  const map = madina.page.locator('canvas');
  await map.waitFor();
  await map.click();
  await madina.press('Save address');
  await madina.see('Potters Street, 3');
});
