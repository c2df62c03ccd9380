/*
 * Changes one basket from two phones at once and checks that the service ends up with what was
 * wanted last. `zarina` is the same buyer without a screen: she fills the basket and reads from
 * the service what has really arrived, while `typed` reads what a phone shows. It is one long
 * test, and each step starts from the quantities that the step before has left.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { reason } from '../src/runtime/bindings';
import { market } from './market';
import { shopper } from './shopper';

/** Some languages write a comma. */
const typed = async (field: { inputValue(): Promise<string> }) => (await field.inputValue()).replace(',', '.');

const { atMarket, elsewhere, fault } = market();

test('a buyer changes quantities on two phones, through a dead spot and a phone call, and none is lost', async () => {
  const zarina = shopper(await elsewhere('buyer'));
  await zarina.wants([['tomatoes', '1.5'], ['dill', '2']]);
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
  await phone.inSight('Shopping locations: 1 of 3');
  answer();
  await expect.poll(zarina.quantities).toEqual(['2', '4']);
  await expect.poll(() => typed(other.field('Quantity').last())).toBe('4');

  // Whoever thinks better of it has what they had, though the first is on its way.
  const { current_revision } = await zarina.basket();
  const late = await phone.withhold(/\/lines\//);
  await phone.press('Increase quantity');
  await phone.press('Decrease quantity');
  late();
  // Two changes, up to 2.1 and back to 2, so revision 7 would become 9. The quantities alone prove
  // nothing, as they are the same before either change has arrived.
  await expect.poll(async () => (await zarina.basket()).current_revision).toBe(Number(current_revision) + 2);
  expect(await zarina.quantities()).toEqual(['2', '4']);

  // That a price has changed since has nothing to do with how much is wanted.
  const owner = await elsewhere('owner');
  const offer = `/businesses/${demoBusinesses.greens.id}/offers/${demoId(`offer ${demoPoints.greensFront.id} dill`)}`;
  const terms = { listing: { title: 'Dill' }, unit_price: '4', currency_code: 'TJS', availability: 'AVAILABLE' };
  // The price changes behind the buyer's back, so the next change of quantity meets an offer that
  // is newer than the one on the phone.
  await owner.write('PUT', offer, { ...terms, expected_revision: 1, reason });
  await phone.press('Increase quantity');
  await expect.poll(zarina.quantities).toEqual(['2.1', '4']);
  await phone.miss('Confirming quantity…');

  // The app is put away right after the typing, and the quantity must reach the other phone
  // nevertheless.
  await tomatoes.fill('2.5');
  await phone.inFront(false);
  await phone.inFront(true);
  await phone.press('Price details');
  await expect.poll(() => typed(other.field('Quantity').first())).toBe('2.5');

  await fault({ kind: 'lose', method: 'PUT', path: '/baskets/*/lines' });
  await other.press('Increase quantity');
  // The change was made and only its answer lost. Checking finds 2.6; adding once more would give
  // 2.7.
  await other.press('Check result');
  await expect.poll(zarina.quantities).toEqual(['2.6', '4']);
  await expect.poll(() => typed(tomatoes)).toBe('2.6');
  // Dill isn't sold in this quantity, so the service keeps the 4.
  await phone.type(dill, '1.5');
  await phone.see('Enter a permitted quantity');
  expect(await zarina.quantities()).toEqual(['2.6', '4']);

  // Who goes on straight from the keyboard has said how much they want.
  await phone.type(dill, '5');
  await phone.press('Orders');
  await phone.see('My orders');
  await phone.press('Basket');
  await expect.poll(zarina.quantities).toEqual(['2.6', '5']);
  await phone.type(dill, '3');
  expect(await phone.canPress('Continue checkout')).toBe(true);
  await phone.press('Continue checkout');
  await phone.see('Choose delivery or personal pickup');
  expect(await zarina.quantities()).toEqual(['2.6', '3']);
});
