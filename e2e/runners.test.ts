/*
 * Lets runners and a buyer work on the same order, each on a page of their own, from the search
 * for a runner to the review afterwards. Orders and the steps of sellers are prepared past the
 * page, so that the presses stay with the two people concerned. The order of steps matters
 * throughout: an offer must be out before it is accepted, and a price proposed before the buyer
 * can decide on it.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople } from '../core/demo';
import { giveOut } from '../core/handoff/prepare';
import { prepareOrder } from '../core/orders/prepare';
import { orderToCollect, sendRunners } from '../core/runners/prepare';
import type { Order } from '../src/runtime/records/orders';
import { market } from './market';

const { atMarket, elsewhere, fault, happens } = market();
type Somebody = Awaited<ReturnType<typeof atMarket>>;

/** Jamshed has found something, and says for how much. */
async function propose({ press, type }: Somebody, price: string) {
  // Ends with the proposal. Whether it becomes a purchase is for the buyer to say, so the caller
  // goes on from there.
  await type('Actual quantity', '1');
  await type('Unit price', price);
  await press('I checked every requirement');
  await press('Propose to Buyer');
}

test('a runner buys what was seen there before, and nobody waits for what is sold out', async () => {
  const buyer = await elsewhere('buyer');
  const { id } = await orderToCollect(buyer, undefined, undefined, 'Potatoes');
  const jamshed = await atMarket(demoPeople.runner);
  // The runner's page is open before the search begins, so the offer has to appear there by
  // itself.
  await jamshed.press('Tolvar Boy');
  await sendRunners(buyer, id);
  // Closed by mistake, an offer is still there.
  await jamshed.press('Close');
  await jamshed.press('Tolvar Boy work offer');
  await jamshed.press('ACCEPT');
  await jamshed.see('Shelled');
  await jamshed.look();
  await jamshed.press('Sold out');
  await jamshed.press('Continue');
  await jamshed.miss('Continue');
  // Waits until a single line still asks for a price, so that the proposal can't land on one that
  // was sold out.
  await expect.poll(() => jamshed.field('Unit price').count()).toBe(1);
  await propose(jamshed, '5.20');
  await jamshed.see('Waiting for the buyer to decide');
  const { karvo_groups } = (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  // Four lines, and just the last has a find, at 5.20. The others hold no amount and no line holds
  // a reward, so nothing is held up by what is missing.
  expect(karvo_groups![0]!.lines!.map(({ candidate, rewards }) => [candidate?.data.actual_amount, rewards!.length])).toEqual([[undefined, 0], [undefined, 0], [undefined, 0], ['5.20', 0]]);
});

test('a runner collects an order from two stalls, and buys what they have found once its buyer agrees', async () => {
  const buyer = await elsewhere('buyer');
  const { id, portions } = await orderToCollect(buyer);
  const [zarina, jamshed] = [await atMarket(), await atMarket(demoPeople.runner)];
  await jamshed.press('Tolvar Boy');
  await zarina.press('Orders');
  await zarina.press(/^Keldora Market/);
  await zarina.see('No trusted Tolvar Boy for this market yet');
  await zarina.press('I agree to these service limits');
  await zarina.press('First available worker');
  await zarina.see('Search in progress');
  await jamshed.press('ACCEPT');
  await zarina.see('Collection: about 30 min');

  await propose(jamshed, '72');
  await zarina.see('72.00 TJS');
  // A refusal ends this price and not the search: the runner proposes again, at 55 instead of 72.
  await zarina.press('Decline this purchase');
  await jamshed.see('Purchase declined');
  await propose(jamshed, '55');
  await zarina.press('I approve the exact displayed product, quantity and amount');
  await zarina.press('Approve this purchase');
  await jamshed.press('Record purchase');

  const [owner, runner] = [await elsewhere('owner'), await elsewhere('runner')];
  const work = ((await buyer.read(`/orders/${id}`)).data as unknown as Order).karvo_groups![0]!.id!;
  // The portions are matched to the businesses by position, so this list must keep the sequence
  // greens, bakery.
  for (const [index, { id: business }] of [demoBusinesses.greens, demoBusinesses.bakery].entries()) {
    const portion = portions[index]!;
    await prepareOrder(owner, business, portion);
    await giveOut(owner, runner, { business, portion, role: 'KARVO', work });
  }
  // Pressed after both stalls have given out their goods, since the group is collected as a whole.
  await jamshed.press('Mark collected and ready');
  await zarina.see('Collected and ready');

  // They meet, settle, and the goods change hands.
  const [he, she] = ['runnerMeets', 'buyerMeets'] as const;
  // Ten steps between two people, awaited one by one on the same work. The sequence isn't a plain
  // alternation, as she acts several times in a row.
  for (const who of [he, she, he, she, she, she, he, she, she, he]) await happens(who, work);
  await zarina.press('★ 5');
  await zarina.type('Review (optional)', 'Quick, and the nuts are good');
  await zarina.press('Save review');
  // The emptied field is the sign that the review was taken.
  await expect.poll(() => zarina.field('Review (optional)').inputValue()).toBe('');
  await zarina.press('Add to trusted');
  await zarina.miss('Add to trusted');
  await zarina.look();

  // A second order, now that the runner is trusted: the buyer chooses him and sends a personal
  // offer, where the first time whoever was free could accept.
  const next = await orderToCollect(buyer);
  await zarina.press('Back');
  await zarina.see(`#${next.id.slice(-8)}`);
  await zarina.press(/^Keldora Market/);
  await zarina.press('Choose');
  await zarina.press('I agree to these service limits');
  await zarina.press('Send personal offer');
  await zarina.see('Search in progress');
  await jamshed.press('ACCEPT');
  await zarina.see('Collection: about 30 min');
});

test('a runner can be asked by name', async () => {
  await orderToCollect(await elsewhere('buyer'));
  const zarina = await atMarket();
  await zarina.press('Orders');
  // Without the preview the page can't offer the usual search, and asking for a runner by name
  // must still work. The refusal holds for nine requests, so a repeated read meets it too.
  await fault({ kind: 'refuse', method: 'GET', path: '/orders/*/venue-groups/*/karvo-dispatch/preview', status: 403, times: 9 });
  await zarina.press(/^Keldora Market/);
  await zarina.press(/^Jamshed Odinaev/);
  await zarina.press('I understand the shown work fee cap and search reward exposure');
  await zarina.press('Offer this exact group to Tolvar Boy');
  await zarina.see('Waiting for a worker');
  await zarina.look();
});
