/*
 * Follows a buyer who turns an old order into a procurement list, the list into a basket, and the
 * basket into a new order. On the way the price changes and two answers are lost, and neither may
 * lead to a purchase that wasn't agreed to or to a second basket. The owner and the buyer's basket
 * are reached through `elsewhere`, without a screen.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { reason } from '../src/runtime/bindings';
import { market } from './market';
import { shopper } from './shopper';

const { atMarket, elsewhere, fault, happens } = market();

test('what was ordered once is ordered again at the prices of the day, and only once they are agreed to', async () => {
  // Puts an order into the buyer's history, which the list is made from.
  await happens('buyerOrders');
  const zarina = shopper(await elsewhere('buyer'));
  const buyer = await atMarket();
  await buyer.press('Orders');
  await buyer.press(/^Keldora Market/);
  await buyer.press('Order details');
  await buyer.press('Procurement lists');
  await buyer.type('List name', 'Every week');
  await buyer.type('Quality preferences', 'Ripe');
  await buyer.press(/^Work:/);
  await buyer.type('Delivery from', '06.03.2030 10:00');
  // This end lies a day before the beginning, so saving must stay barred until it is put right.
  await buyer.type('Delivery until', '05.03.2030 12:00');
  expect(await buyer.canPress('Save list')).toBe(false);
  await buyer.type('Delivery until', '06.03.2030 12:00');
  // The half-filled form has to survive a stay in the background.
  await buyer.inFront(false);
  await buyer.inFront(true);
  await fault({ kind: 'lose', method: 'POST', path: '/procurement-lists' });
  await buyer.press('Save list');
  await buyer.press('Check result');
  await buyer.press('Help');
  await buyer.see('Organization authority, invoices and tax documents are not enabled.');
  await buyer.press('Back');
  await buyer.press('Open list');

  await buyer.type('Maximum goods cost', '60');
  await buyer.press('Increase quantity');
  await buyer.press('Increase quantity');
  await buyer.press('Check current terms');
  await buyer.press('I agree to the displayed current goods and maximum cost');
  // A price rises before the new basket is made.
  const owner = await elsewhere('owner');
  const offer = `/businesses/${demoBusinesses.greens.id}/offers/${demoId(`offer ${demoPoints.greensFront.id} tomatoes`)}`;
  const terms = { listing: { title: 'Tomatoes' }, unit_price: '13', currency_code: 'TJS', availability: 'AVAILABLE' };
  await owner.write('PUT', offer, { ...terms, expected_revision: 1, reason });
  // The agreement was given at the old price, so this press must not make a basket; the terms have
  // to be checked and agreed to again, now at 13.00.
  await buyer.press('Create a new basket');
  await buyer.press('Check current terms');
  await buyer.see('Current price · 13.00 TJS / kg');
  await buyer.press('I agree to the displayed current goods and maximum cost');
  await fault({ kind: 'lose', method: 'POST', path: '/procurement-lists/*/draft' });
  await buyer.press('Create a new basket');
  await buyer.press('Check result');
  await buyer.press('Continue checkout');
  // Read from the service itself: had the lost request been repeated as a new one, the quantities
  // could differ from these.
  expect(await zarina.quantities()).toEqual(['1.7', '2']);

  await buyer.press('Delivery');
  await buyer.see('Caravan Avenue, 37');
  await buyer.press('Pickup');
  await buyer.see('Agree to the purchase preferences');
  await buyer.press('I accept these current goods requirements and budget.');
  await buyer.press(/^I agree to goods up to/);
  await buyer.press('Confirm goods');
  await buyer.see('Your order');
});
