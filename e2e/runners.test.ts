import { test } from 'vitest';
import { orderToCollect } from '../core/runners/prepare';
import { market } from './market';

const { atMarket, elsewhere, fault, happens } = market();

test('a runner goes through the market for a buyer, who agrees to what is bought', async () => {
  await orderToCollect(await elsewhere('buyer'));
  const zarina = await atMarket();
  await zarina.press('Orders');
  await zarina.press(/^Keldora Market/);
  await zarina.see('My trusted Tolvar Boy');
  await zarina.press('I agree to these service limits');
  await zarina.press('First available worker');
  await zarina.see('Search in progress');
  await zarina.look();
  await happens('runnerComes');
  await happens('runnerGoesOn');
  await zarina.press('I approve the exact displayed product, quantity and amount');
  await zarina.press('Approve this purchase');
  await zarina.see('Exact purchase approved');
  await zarina.look();
});

test('a runner can be asked by name', async () => {
  await orderToCollect(await elsewhere('buyer'));
  const zarina = await atMarket();
  await zarina.press('Orders');
  await fault({ kind: 'refuse', method: 'GET', path: '/orders/*/venue-groups/*/karvo-dispatch/preview', status: 403, times: 9 });
  await zarina.press(/^Keldora Market/);
  await zarina.press(/^Jamshed Odinaev/);
  await zarina.press('I understand the shown work fee cap and search reward exposure');
  await zarina.press('Offer this exact group to Tolvar Boy');
  await zarina.see('Offered');
  await zarina.look();
});
