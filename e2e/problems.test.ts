import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import type { OrderExpense } from '../src/runtime/records/expenses';
import { market } from './market';

const { atMarket, elsewhere, fault } = market();

type Buyer = Awaited<ReturnType<typeof atMarket>>;

/** Finds an order in the list by what it costs. */
async function open(buyer: Buyer, id: string) {
  const { read } = await elsewhere('buyer');
  const { current_goods_and_services_estimate: total } = (await read(`/orders/${id}/expenses`)).data as unknown as OrderExpense;
  await buyer.press('Orders');
  await buyer.press(new RegExp(total!.replace('.', '[.,]')));
}

test('a buyer looks at what a seller has photographed, and takes it as it is though the answer is lost', async () => {
  const [buyer, owner] = [await atMarket(), await elsewhere('owner')];
  const name = `${demoPoints.greensBack.id} 48`;
  await open(buyer, demoId(`order ${name}`));
  await buyer.see('A seller can’t supply everything. Decide what comes instead.');
  await buyer.press('Resolve a problem');
  await buyer.press('View scoped evidence');
  await fault({ kind: 'lose', method: 'POST', path: '/orders/*/refusal-resolution' });
  await buyer.press('Accept as-is if allowed');
  await buyer.press('Check result');
  await buyer.see('What happened?');
  const portion = `/businesses/${demoBusinesses.greens.id}/portions/${demoId(`portion ${name}`)}/fulfillment`;
  expect((await owner.read(portion)).data['status']).toBe('ACCEPTED');

  await buyer.press('Product differs');
  await buyer.press('Continue');
  await buyer.type('What does not match?', 'Too small');
  await buyer.press('Back');
  await buyer.see('What happened?');
  await buyer.press('Details');
  await buyer.press('Back');
  await buyer.see('Your order');
});

test('a buyer cancels an order that nobody has begun, and hears of it though the answer comes late', async () => {
  const buyer = await atMarket();
  const id = demoId(`order ${demoPoints.greensFront.id} 6`);
  await open(buyer, id);
  await buyer.press('Resolve a problem');
  await buyer.see('No open goods recovery cases.');
  expect(await buyer.canPress('Request cancellation')).toBe(false);
  await buyer.type('Describe the reason', 'We are away');
  await fault({ kind: 'late', method: 'POST', path: `/orders/${id}/goods-recovery` });
  await buyer.press('Request cancellation');
  await buyer.see('Physical obligations are closed.');
  await buyer.press('Back');
  await buyer.see('Cancelled');
});
