import { expect, test } from 'vitest';
import { market } from './market';
import { shopper } from './shopper';

const { atMarket, elsewhere, fault, ledger } = market();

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
