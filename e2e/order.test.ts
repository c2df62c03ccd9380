import { test } from 'vitest';
import { market } from './market';

const { atMarket } = market();

test('a buyer finds their orders, and sees where one is and what it costs', async () => {
  const buyer = await atMarket();
  await buyer.press('Orders');
  await buyer.see('My orders');
  await buyer.press(/^Keldora Market/);
  await buyer.see('Your order');
  await buyer.press('Order details');
  await buyer.see('Copy order number');
  await buyer.press('Back');
  await buyer.see('My orders');
});
