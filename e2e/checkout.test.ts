/*
 * Takes a filled basket through the checkout to an order, with answers that get lost or come late
 * and with prices and addresses that change on the way. `atCheckout` fills the basket through the
 * service and brings a phone to the checkout; `elsewhere` gives somebody without a screen, who
 * changes things behind the phone's back or reads what was stored. What counts in the end is the
 * number of confirmations in the ledger, or what the order says.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { reason } from '../src/runtime/bindings';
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

/**
 * Leaves out the amount, which depends on the goods and their prices. Where the amount matters, a
 * test writes it out.
 */
const agree = /^I agree to goods up to/;
/**
 * Tests compare this with a count taken at their start, so confirmations from earlier tests don't
 * disturb them.
 */
const confirmed = async () => (await ledger()).filter(({ path }) => path.endsWith('/confirm')).length;

test('a confirmation whose answer is lost, and one that comes late, make one order each', async () => {
  const before = await confirmed();
  const { zarina, buyer } = await atCheckout();
  await buyer.press('Delivery');
  // What is missing stands at the foot, and leads there.
  await buyer.press('Choose a saved delivery address');
  await buyer.press(/^Home:/);
  await buyer.press('Agree to the goods and their maximum cost');
  await buyer.inSight('I agree to goods up to 28.12 TJS');
  await buyer.see('Payment is not confirmed');
  await buyer.press('Order details');
  await buyer.see('Some expenses are still being confirmed.');
  await buyer.type('Order comment', '16');
  await buyer.press(agree);
  // Whoever looks at the goods once more has agreed to them all the same.
  await buyer.press('Back');
  await buyer.press('Continue checkout');
  // The second phone reaches the checkout of the same basket before the first confirms, so it has
  // to learn there that the order is already placed.
  const other = await atMarket();
  await other.press('Basket');
  await other.press('Continue checkout');
  // The order is made but the phone doesn't hear of it. 'Check result' has to find that order and
  // not place another.
  await fault({ kind: 'lose', method: 'POST', path: '/baskets/*/confirm' });
  await buyer.press('Confirm goods');
  await buyer.press('Check result');
  await buyer.see('Your order');
  await other.see('Order already placed');
  await other.press('Go to order');
  await other.see('Your order');
  expect(await confirmed()).toBe(before + 1);

  // Whoever brings it is told what was said here.
  await buyer.press('What to do next');
  await buyer.press('Calculate delivery');
  const person = await elsewhere('buyer');
  const { id } = await zarina.order();
  // Polled, as the calculation may still be under way. The comment typed at the checkout travels
  // on as the instructions of the delivery.
  await expect.poll(async () => JSON.stringify((await person.read(`/orders/${id}/service-quotes`)).data)).toContain('"instructions":"16"');

  await zarina.wants([['dill', '1']]);
  await buyer.press('Back');
  await buyer.press('Basket');
  await buyer.press('Continue checkout');
  // The address is still the one of the last order. What its courier was told isn't said again.
  await buyer.press('Delivery');
  await buyer.press('Order details');
  expect(await buyer.field('Order comment').inputValue()).toBe('Call before you come up');
  await buyer.press(agree);
  const answer = await buyer.withhold(/\/confirm$/);
  await buyer.press('Confirm goods');
  // The progress bar tells that the confirmation is on its way. Only then does the buyer leave, so
  // the answer arrives when its page is closed, and the order must still be found.
  await buyer.page.getByRole('progressbar').waitFor();
  await buyer.press('Back');
  answer();
  await buyer.press('Go to order');
  await buyer.see('Your order');
  // Still counted from the start of the test: one for the first order and one for this.
  expect(await confirmed()).toBe(before + 2);
});

test('whoever agreed to goods agrees anew once the floor or a price has changed', async () => {
  const before = await confirmed();
  const { zarina, buyer } = await atCheckout();
  await buyer.press('Delivery');
  await buyer.press('Delivery address');
  await buyer.press(/^Home:/);
  await buyer.press(agree);
  await buyer.press('Order details');
  await buyer.type('Floor', '5');
  // A new floor takes the agreement back, so the foot of the page asks for it again.
  await buyer.see('Agree to the goods and their maximum cost');
  await buyer.press(agree);

  // The seller is faster than the news of it.
  const news = await buyer.withhold(/\/basket$/);
  const owner = await elsewhere('owner');
  const offer = `/businesses/${demoBusinesses.greens.id}/offers/${demoId(`offer ${demoPoints.greensFront.id} tomatoes`)}`;
  const terms = { listing: { title: 'Tomatoes' }, unit_price: '14', currency_code: 'TJS', availability: 'AVAILABLE' };
  await owner.write('PUT', offer, { ...terms, expected_revision: 1, reason });
  await buyer.press('Confirm goods');
  await buyer.inSight('Details changed. Get current data before acting.');
  news();
  // The same goods came to 28.12 TJS in the test above. The higher maximum has to be agreed to
  // before the order can go through.
  await buyer.press('I agree to goods up to 30.10 TJS');
  await buyer.press('Confirm goods');
  await buyer.see('Your order');
  // 'Confirm goods' was pressed twice, but the try at the old price doesn't count as a
  // confirmation.
  expect(await confirmed()).toBe(before + 1);
  await buyer.press('Back');
  await buyer.press('Home');
  await buyer.see('Places in Dushanbe');
  await buyer.miss('Cart saved');

  // What is said for the next order changes nothing for this one.
  await zarina.wants([['dill', '1']]);
  await buyer.press('Basket');
  await buyer.press('Continue checkout');
  await buyer.press('Delivery');
  await buyer.press('Back');
  await buyer.press('Orders');
  await buyer.press(/^Keldora Market/);
  await buyer.press('What to do next');
  expect(await buyer.field('Floor').inputValue()).toBe('5');
});

test('somebody else receives an order and pays for it, also after another thought', async () => {
  const { zarina, buyer } = await atCheckout();
  await buyer.press('Delivery');
  await buyer.press('Delivery address');
  await buyer.press(/^Work:/);
  await buyer.press('Recipient');
  await buyer.press('Another person');
  await buyer.type('Recipient name', 'Anora');
  await buyer.type('Recipient phone with country code', '+992 90 000-00-15');
  await buyer.type('Delivery timing / availability', 'After 18:00');
  await buyer.press('Recipient');
  await buyer.press('Save recipient');
  // Going over to pickup and back must not lose the recipient entered for the delivery.
  await buyer.press('Pickup');
  await buyer.see(/^You take the goods from each seller yourself/);
  await buyer.press('Delivery');
  // The spaces and dashes of the typed number are gone: +992 90 000-00-15 is kept as
  // +992900000015.
  await buyer.see('Anora · +992900000015');
  await buyer.press(agree);
  await buyer.press('Confirm goods');
  await buyer.see('Your order');
  const { data } = await zarina.order();
  // The recipient pays, though nothing was pressed to say so: naming another person was enough.
  expect(data).toMatchObject({ payer_kind: 'RECIPIENT', recipient_details: { name: 'Anora', phone: '+992900000015' } });
});

test('the first order of a new account begins with its phone, and brings its address to the door', async () => {
  await shopper(await elsewhere('firstTimer')).wants([['dill', '2']]);
  const madina = await atMarket(demoPeople.firstTimer);
  await madina.press('Basket');
  await madina.press('Continue checkout');
  await madina.press('Delivery');
  await madina.see('Verify your phone in the Buyer profile');
  await madina.press('Verify your phone in the Buyer profile');
  await madina.press('Continue');
  await madina.press('Request a verification code');
  await madina.see('Enter the SMS code');
  // No SMS arrives in a test, so `codeOf` supplies the code.
  await madina.type('Six-digit phone code', await codeOf(demoPeople.firstTimer));
  await madina.press('Confirm phone code');
  await madina.press('Continue');

  await madina.press('Delivery address');
  await madina.press('Add address');
  await madina.press('Add address');
  await madina.press(/^Country and city/);
  await madina.press('Dushanbe');
  await madina.type('Street / area', 'Potters Street');
  await madina.press('Save address');
  // The street alone isn't enough. Saving asks for what is missing step by step: first the
  // building, then the place on the map.
  await madina.see('Enter the street and building');
  // Half an address is still there, wherever she looked meanwhile.
  await madina.press('Back');
  await madina.press('Add address');
  await madina.type('Building or place to meet', '3');
  await madina.press('Save address');
  await madina.see('Choose a location on the map');
  await madina.press('Download map and directions');
  const [map, pin] = [madina.page.locator('canvas'), madina.page.getByRole('img', { name: madina.says('Recipient') })];
  // A canvas doesn't tell when the map is ready to be clicked, so it is clicked again until the
  // pin appears.
  await expect.poll(async () => {
    await map.click();
    return pin.count();
  }).toBe(1);
  await madina.press('Save address');
  await madina.see('Potters Street, 3');

  await madina.press('Back');
  await madina.press('Delivery address');
  await madina.press(/^Home:/);
  await madina.press(agree);
  await madina.press('Confirm goods');
  await madina.see('Your order');
});

test('an address that was changed elsewhere is chosen again', async () => {
  const { buyer } = await atCheckout();
  await buyer.press('Delivery');
  await buyer.press('Delivery address');
  await buyer.press(/^Home:/);
  await buyer.press(agree);
  // Shows that nothing else stands in the way, so what the buyer is asked at the end comes from
  // the changed address.
  expect(await buyer.canPress('Confirm goods')).toBe(true);

  const other = await atMarket();
  await other.press('Profile');
  await other.press('Addresses');
  await other.press('Edit address');
  await other.type('Building or place to meet', '16');
  await other.press('Save address');
  await other.press('Back');
  for (const section of ['Name and date of birth', 'Phone', 'Profile photo']) {
    await other.press(section);
    await other.press('Back');
  }
  // Nobody has touched this phone since. The change made on the other one has to arrive by itself
  // and undo the choice.
  await buyer.see('Choose a saved delivery address');
});

test('an address is saved once, also when the answer is lost or nothing ever arrived', async () => {
  const buyer = await atMarket();
  await buyer.press('Profile');
  await buyer.press('Addresses');
  await buyer.press('Edit address');
  await buyer.type('Building or place to meet', '20');
  // The address is stored and only the answer lost, so the page has to get to 'Saved' without
  // another press.
  await fault({ kind: 'lose', method: 'PUT', path: '/onboarding/profile' });
  await buyer.press('Save address');
  await buyer.see('Saved');
  await buyer.press('Back');
  await buyer.see('Potters Street, 20');
  await buyer.press('Edit address');
  await buyer.type('Building or place to meet', '21');
  // Here nothing reaches the service, so the buyer has to send it again.
  await fault({ kind: 'cut', method: 'PUT', path: '/onboarding/profile' });
  await buyer.press('Save address');
  await buyer.press('Retry saving');
  await buyer.see('Saved');
  await buyer.press('Back');
  await buyer.see('Potters Street, 21');
  // Set up before the press, because Playwright dismisses a dialog that nobody listens for, and
  // the address would stay.
  buyer.page.once('dialog', dialog => dialog.accept());
  await buyer.press('Edit address');
  await buyer.press('Remove address');
  await buyer.miss('Potters Street, 21');
  await buyer.see('Caravan Avenue, 37');
});
