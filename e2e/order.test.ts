/*
 * Follows orders through the buyer's page while sellers and couriers act beside it, either on a
 * second page, through a session without a page, or as events started with happens(). The helper
 * orders() fills the basket, confirms goods and delivery in the browser and returns the order's
 * id, from which the tests find the seller's portion or offers. The steps of buyer, seller and
 * courier interlock, so an event moved earlier or later would find the order in another state.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { prepareOrder } from '../core/orders/prepare';
import type { WorkOffer } from '../src/runtime/records/workOffers';
import { market } from './market';
import { shopper } from './shopper';

const { atMarket, atWork, changeTerms, codeOf, elsewhere, fault, happens, ledger } = market();
type Somebody = Awaited<ReturnType<typeof atMarket>>;

/** How often somebody said that they had paid. */
const reports = async () => (await ledger()).filter(({ path }) => path.endsWith('/sent')).length;

/** Zarina agrees to these goods, and to how they come to her door. */
async function orders(buyer: Somebody, ...goods: Parameters<ReturnType<typeof shopper>['wants']>[0]) {
  // The basket is filled through a second session of the buyer, and the page then starts from the
  // finished basket.
  const zarina = shopper(await elsewhere('buyer'));
  await zarina.wants(goods);
  await buyer.press('Basket');
  await buyer.press('Continue checkout');
  await buyer.press('Delivery');
  await buyer.press('Delivery address');
  await buyer.press(/^Home:/);
  await buyer.press(/^I agree to goods up to/);
  await buyer.press('Confirm goods');
  await buyer.press('What to do next');
  await buyer.press('Calculate delivery');
  await buyer.inSight('Total Buyer exposure');
  await buyer.press('Accept');
  for (const step of ['Choose', 'Agree', 'Request eligible Courier offers']) await buyer.press(step);
  await buyer.see('Finding an executor');
  // The id is read from the basket once the page is looking for an executor, so the order is known
  // to exist by then.
  return String((await zarina.basket()).current_order_id);
}

test('an order goes from the basket to the door, and each payment is reported once', async () => {
  const buyer = await atMarket();
  const order = await orders(buyer, ['tomatoes', '1.5'], ['dill', '2']);
  await buyer.press('Hide details');
  await buyer.miss('What to do next');
  await buyer.miss('Profile');

  const owner = await elsewhere('owner');
  const rows = (await owner.read(`/businesses/${demoBusinesses.greens.id}/fulfillment-portions`)).data['items'] as { id: string; order_id: string }[];
  // One order can hold portions of several sellers. This list belongs to one business, so the
  // order's id is enough to find the portion.
  const portion = rows.find(({ order_id }) => order_id === order)!.id;
  await prepareOrder(owner, demoBusinesses.greens.id, portion);
  await happens('courierComes', demoId(`collection ${portion}`));
  await buyer.see('Courier assigned.');
  await buyer.see('Profile');

  // Taken before the transfer is reported, so that the check below counts the difference and not
  // what the ledger held already.
  const before = await reports();
  await buyer.press('What to do next');
  // The report reaches the market but its answer doesn't reach the phone. The button must go all
  // the same, or the buyer could report the same payment twice.
  await fault({ kind: 'lose', method: 'POST', path: '/orders/*/payment-workspace/sent' });
  await buyer.press('I SENT THE TRANSFER');
  await buyer.miss('I SENT THE TRANSFER');
  // Meanwhile everything can be read, and each page names what is open.
  await buyer.press('Costs');
  await buyer.see('Payment');
  await buyer.press('Back');
  await buyer.press('Check result');
  await buyer.see('Do not send again while waiting for confirmation. Refresh or resolve the existing payment.');
  expect(await reports()).toBe(before + 1);
  await buyer.press('Hide details');

  const seller = await atWork(demo.owner);
  // Moves the courier on by one event. The seller's presses and these calls take turns, since the
  // seller waits for what the courier does in between.
  const goesOn = () => happens('courierGoesOn', demoId(`collection ${portion}`));
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Open orders');
  await seller.press(new RegExp(`#${order.slice(-8).toUpperCase()}`));
  await seller.press('Release this order');
  await goesOn();
  await seller.press('I see the current person shown here');
  await goesOn();
  await seller.type('Code from the recipient’s app', await codeOf(demo.courier));
  await seller.press('Verify receiving code');
  await seller.press('Confirm actual receipt');
  await seller.see('Goods paid to Seller. Pickup only. Do not pay again.');
  for (const parcel of ['P1', 'P2']) await seller.press(parcel);
  await seller.press('Hand over packages');
  await goesOn();
  await goesOn();

  await happens('courierBrings', demoId(`collection ${portion}`));
  await buyer.see('The courier has your order');
  await buyer.see('About 2 min to the address');
  // Three reads of the map fail. The warning has to appear during them and go without a press once
  // reads succeed again.
  await fault({ kind: 'cut', method: 'GET', path: '/orders/*/commerce-map', times: 3 });
  await buyer.see('Connection lost. Location and travel time are not currently confirmed.');
  await buyer.miss('Connection lost. Location and travel time are not currently confirmed.');

  await happens('courierArrives', demoId(`collection ${portion}`));
  await buyer.see('Courier has arrived');
  await buyer.press('What to do next');
  // The backslash escapes the first character of the phone number, so that a leading + stands for
  // itself and doesn't break the pattern.
  await buyer.see(new RegExp(`\\${demo.courier.phone}`));
  await buyer.press('I actually sent this transfer');
  await buyer.see('Payer reported sent · receipt pending');
  // The courier has the money first, then gives the goods away.
  await happens('courierBrings', demoId(`collection ${portion}`));
  await buyer.press('Get receipt code');
  // The same event as before the receipt code: this second call comes after the buyer has the
  // code, and ends the purchase.
  await happens('courierBrings', demoId(`collection ${portion}`));
  await buyer.see('Purchase completed');
});

test('what one of two sellers declines is marked, and costs nothing', async () => {
  const buyer = await atMarket();
  const order = await orders(buyer, ['dill', '3'], ['flatbread', '4', demoPoints.bakery]);
  await buyer.press('Hide details');
  await buyer.see('39.00 TJS');

  const owner = await elsewhere('owner');
  const asked = (await owner.read('/work-offers')).data['items'] as WorkOffer[];
  for (const { id, generation, order_id, binding } of asked) {
    const answer = binding!.business_id === demoBusinesses.bakery.id ? 'decline' : 'accept';
    // The owner may have offers of other orders open, so those are passed over. The generation
    // that was read goes back with the answer.
    if (order_id === order) await owner.write('POST', `/work-offers/${id}/${answer}`, { generation });
  }
  await buyer.see('Flatbread · Declined');
  // The total falls from 39.00 to 23.00, so the declined flatbread takes 16.00 off. Of what is
  // left, 10.50 goes to the sellers.
  await buyer.see('23.00 TJS');
  await happens('courierComes');
  await buyer.see('Pay the sellers: 10.50 TJS');
});

test('an order whose terms of payment have changed stands still, and says so', async () => {
  const buyer = await atMarket();
  await orders(buyer, ['dill', '1']);
  await changeTerms();
  await buyer.see('Payment conditions have changed.');
  // The search for an executor has to disappear, not just stand beside the warning, because the
  // order no longer moves on.
  await buyer.miss('Finding an executor');
  await buyer.press('Hide details');
  await buyer.see('Delivery is paused');
  await buyer.miss('Choose a Tolvar Boy to collect these goods');
  await buyer.press('Open order');
  await buyer.see('Order expenses');
});
