/*
 * Plays the seller's side of handing goods over: to a courier, to a runner who pays in cash, and
 * in an order with trouble over money, goods or a return. What other people do is sent as named
 * events between the seller's presses, so the two sides take turns. Many presses lose their answer
 * on purpose, and the test goes on once the app has found out the result.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { prepareOrder } from '../core/orders/prepare';
import { market } from './market';

const { atWork, codeOf, codesLast, elsewhere, fault, happens, person } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

const { greens } = demoBusinesses;

/** Somebody stands behind the counter with an order that is ready, and its collector before it. */
async function atCounter(who: 'packer' | 'owner', order: string, collector: 'courier' | 'runner') {
  const portion = demoId(`portion ${order}`);
  await prepareOrder(await elsewhere(who), greens.id, portion);
  // The buyer sends the runner before the runner arrives; for a courier the arrival is the first
  // step.
  if (collector === 'runner') await happens('buyerSendsRunner');
  await happens(`${collector}Comes`);
  const seller = await atWork(demo[who]);
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Open orders');
  // The order is found by the last eight characters of its identifier in capitals: one that ends
  // in 0a1b2c3d is pressed as #0A1B2C3D.
  await seller.press(new RegExp(`#${demoId(`order ${order}`).slice(-8).toUpperCase()}`));
  /** Who collects the order does their next step. */
  const goesOn = () => happens(`${collector}GoesOn`, demoId(`collection ${portion}`));
  return { seller, goesOn };
}

/** Does something whose answer never arrives, and asks what became of it. */
async function withLostAnswer(seller: Seller, path: string, name: string) {
  // The fault has to be in place before the press that sends the request. With the answer lost,
  // the app offers Check result, and that this goes away again shows that the outcome was found
  // without pressing the first button twice.
  await fault({ kind: 'lose', method: 'POST', path });
  await seller.press(name);
  await seller.press('Check result');
  await seller.miss('Check result');
}

const atPickups = '/protocol/seller-pickups/';

test('a courier gets the packages that were chosen, whatever becomes of the answers', async () => {
  const { seller: packer, goesOn } = await atCounter('packer', `${demoPoints.greensFront.id} 38`, 'courier');
  await packer.see('Behruz Safarov · DEMO');
  await withLostAnswer(packer, atPickups, 'Release this order');
  await goesOn();
  await withLostAnswer(packer, atPickups, 'I see the current person shown here');
  await goesOn();
  await packer.type('Code from the recipient’s app', '12345');
  await packer.press('Verify receiving code');
  await packer.see('This code does not match the purpose or current operation.');
  await packer.type('Code from the recipient’s app', await codeOf(demo.courier));
  await withLostAnswer(packer, atPickups, 'Verify receiving code');
  await packer.see('Hand the goods over once the payment is confirmed.');
  // A courier's order is paid by the buyer, so no field for an amount may appear here, unlike with
  // the runner.
  await packer.miss('Amount received');
  await happens('buyerPays');
  await packer.see('Confirm actual receipt');
  await packer.inSight('Confirm actual receipt');
  await packer.press('Confirm actual receipt');
  await packer.see('Goods paid to Seller. Pickup only. Do not pay again.');
  // P1 and P3 are chosen and P2 stays behind. Afterwards P1 can't be chosen any more while P2
  // still can, which shows that the hand-over left P2 with the seller.
  await packer.press('P1');
  await packer.press('P3');
  await withLostAnswer(packer, '/assignments/*/pickup/hand-over', 'Hand over packages');
  await packer.see('Waiting for the recipient to confirm.');
  await goesOn();
  await packer.see('The transfer is not complete.');
  await expect.poll(() => packer.canPress('P1')).toBe(false);
  await expect.poll(() => packer.canPress('P2')).toBe(true);
  await packer.press('Additional actions');
  await packer.see('Assigned working people');
  // At the counter, and among all who work on the order.
  await expect.poll(() => packer.page.getByRole('img', { name: /Behruz Safarov/ }).count()).toBe(2);
});

test('a runner pays in cash, and another person at the counter gets nothing', async () => {
  const { seller: owner, goesOn } = await atCounter('owner', `${demoPoints.greensBack.id} 14`, 'runner');
  await owner.press('Release this order');
  await goesOn();
  await owner.press('I see the current person shown here');
  await owner.press('Additional actions');
  await owner.type(owner.field('Comment').last(), 'Not the one on the photo');
  await withLostAnswer(owner, atPickups, 'A different person arrived');
  // The emptied field shows that the report was taken although its answer was lost.
  await expect.poll(() => owner.field('Comment').last().inputValue()).toBe('');
  await owner.press('Additional actions');
  // After the report the person has to be confirmed again, and only then does the test go on to
  // the code.
  await owner.press('I see the current person shown here');
  for (let step = 0; step < 2; step += 1) await goesOn();
  await owner.type('Code from the recipient’s app', await codeOf(demo.runner));
  await owner.press('Verify receiving code');
  await owner.see('Goods payment');
  await owner.type('Amount received', '50');
  await owner.see('The recipient first says in their app that the money was handed over.');
  await goesOn();
  await owner.miss('The recipient first says in their app that the money was handed over.');
  await withLostAnswer(owner, atPickups, 'Money received');
  // The shorter life is set before the code is shown. Nobody presses Hide code here, so its going
  // away means that the code ran out by itself; the longer life below leaves time to press it.
  await codesLast(20);
  await owner.press('Show money receipt code');
  await owner.see('Hide code');
  await owner.miss('Hide code');
  await codesLast(300);
  await owner.press('Money received');
  await owner.press('Show money receipt code');
  await owner.press('Hide code');
  await goesOn();
  await owner.see('Receipt completed');
  await owner.press('P1');
  // A runner's hand-over goes to another path than a courier's, so the fault has to name this one
  // to catch the request.
  await withLostAnswer(owner, '/karvo/tasks/*/sourcing/hand-over', 'Hand over packages');
  await goesOn();
  await owner.see('Transfer confirmed.');
});

/** The seller whose order went wrong in every way opens it. */
async function atTrouble() {
  const seller = await person();
  await seller.signIn(demo.seller);
  await seller.workIn('Tajikistan', 'Khujand');
  await seller.press('Zarnisor Spices · DEMO');
  await seller.press('Open orders');
  await seller.press(new RegExp(`#${demoId(`order ${demoPoints.spices.id} 21`).slice(-8).toUpperCase()}`));
  return seller;
}

test('what one side says about money, the other ends', async () => {
  const seller = await atTrouble();
  await seller.press('Open payment clarification · 3');
  await seller.type('Reason', 'Nothing on my card');
  await withLostAnswer(seller, '/orders/*/payment-recovery/pre-sent', 'Clarify payment');
  // The case that was opened is on screen now.
  await seller.see('I did not receive money');
  // From here the seller is the receiver: the buyer acts first, and the seller then confirms what
  // arrived.
  await happens('buyerSettles');
  await seller.press('Open payment clarification · 2');
  await seller.see('The receiver must independently check actual receipt.');
  await seller.see('7.00 TJS');
  await seller.type('Reason', 'It is there');
  await seller.press('I checked the actual transfer or receipt.');
  await seller.press('Confirm actual receipt');
  await seller.see('Participant return confirmed.');
});

test('goods on hold leave again once they are photographed', async () => {
  const seller = await atTrouble();
  await seller.see('Pickup and new dispatch are on hold pending review. Earlier history is preserved.');
  await seller.type('Describe the reason', 'They only smelt of rain');
  await seller.type('Where the goods are now', 'On the counter');
  await seller.press('These are the same actual goods, now safe and available for inspection.');
  await seller.press('Provide new proof of the same goods');
  await seller.press('Capture and submit');
  // The app leaves the front and returns between taking the photo and confirming it, so the photo
  // has to survive that.
  await seller.inFront(false);
  await seller.inFront(true);
  await seller.press('Confirm this photo');
  await seller.see('The same goods were revalidated. The protective hold is lifted; current pickup checks still apply.');
  await seller.press('Preparation has stopped. Handed-over goods remain tracked; this does not confirm their return.');
  await seller.press('Confirm preparation has stopped');
  await seller.see('Physical obligations are closed.');
});

test('goods that come back are looked at one package at a time', async () => {
  // The courier's return is stepped four times before the seller opens the order.
  for (let step = 0; step < 4; step += 1) await happens('courierReturns');
  const seller = await atTrouble();
  await seller.type('Reason and facts', 'Nobody was at home');
  await seller.type(seller.field('Actual location and condition').first(), 'On the counter');
  await seller.press('Take a current photo');
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  await seller.type('Inspection observations', 'Sealed');
  // The four checks are ticked before the receipt is confirmed, one press for each label.
  for (const check of ['Package count matches', 'Labels match', 'Packaging is safe', 'Required equipment is used']) await seller.press(check);
  await seller.press('I personally received and inspected these goods');
  await seller.see(/✓$/);
});
