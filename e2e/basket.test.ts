import { expect, test } from 'vitest';
import { demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { demoMarkets } from '../core/market/places';
import { basketBinding, reason } from '../src/runtime/bindings';
import type { Basket } from '../src/runtime/records/baskets';
import { market } from './market';

const { atMarket, elsewhere, fault } = market();

/** Zarina has put tomatoes and dill into her basket. */
async function withGoods() {
  const zarina = await elsewhere('buyer');
  const seen = (await zarina.read('/basket')).data as unknown as Basket;
  const place = { reason, market_id: demoMarkets.keldora.id, expected_generation: seen.context_generation, expected_revision: seen.current_revision };
  let basket = (await zarina.write('POST', '/basket/context', place)).data as unknown as Basket;
  await zarina.write('POST', `/baskets/${basket.id}/clear`, basketBinding(basket));
  for (const [name, requested_quantity] of [['tomatoes', '1.5'], ['dill', '2']]) {
    basket = (await zarina.read('/basket')).data as unknown as Basket;
    const offer = { offer_id: demoId(`offer ${demoPoints.greensFront.id} ${name}`), offer_revision: 1, requested_quantity };
    await zarina.write('POST', `/baskets/${basket.id}/lines`, { ...basketBinding(basket), browse_generation: basket.data.browse_generation, ...offer });
  }
  return {
    quantities: async () => {
      const { data } = (await zarina.read('/basket')).data as unknown as Basket;
      return data.lines!.map(({ quantity }) => quantity.requested_quantity);
    },
  };
}

test('a buyer changes quantities on two phones, through a dead spot and a phone call, and none is lost', async () => {
  const { quantities } = await withGoods();
  const [phone, other] = [await atMarket(), await atMarket()];
  for (const each of [phone, other]) {
    await each.press('Basket');
    await each.see('Tomatoes');
  }
  const [tomatoes, dill] = [phone.field('Quantity').first(), phone.field('Quantity').last()];

  // The second is typed while the first is on its way.
  const answer = await phone.withhold(/\/lines\//);
  await phone.type(tomatoes, '2');
  await phone.type(dill, '4');
  await phone.press('Price details');
  answer();
  await expect.poll(quantities).toEqual(['2', '4']);
  await expect.poll(() => other.field('Quantity').last().inputValue()).toBe('4');

  await tomatoes.fill('2.5');
  await phone.inFront(false);
  await phone.inFront(true);
  await phone.press('Price details');
  await expect.poll(() => other.field('Quantity').first().inputValue()).toBe('2.5');

  await fault({ kind: 'lose', method: 'PUT', path: '/baskets/*/lines' });
  await other.press('Increase quantity');
  await other.press('Check result');
  await expect.poll(quantities).toEqual(['2.6', '4']);
  await expect.poll(() => tomatoes.inputValue()).toBe('2.6');
  await phone.type(dill, '1.5');
  await phone.see('Enter a permitted quantity');
  expect(await quantities()).toEqual(['2.6', '4']);
});
