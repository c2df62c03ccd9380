/*
 * Plays through what can go wrong with an order, from the buyer's page: refused goods,
 * cancellation, consent, extra stairs and replacements. The page is pressed as a person would
 * press it, while other roles act through direct reads and writes. Those same reads then show what
 * the market has stored, so that a test doesn't rest on the page's words alone. Faults and
 * withheld answers have to be set up before the press whose request they are to meet.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { deliveryBinding, fulfillmentBinding, reason } from '../src/runtime/bindings';
import type { AssignmentDelivery } from '../src/runtime/records/delivery';
import type { OrderExpense } from '../src/runtime/records/expenses';
import type { Order } from '../src/runtime/records/orders';
import type { SellerPortion } from '../src/runtime/records/portions';
import { market } from './market';
import { stall } from './stall';
import { isWritten } from './words';

const { atMarket, elsewhere, fault, happens } = market();

/** So many orders stand on a page. */
const pageOf = 8;

type Buyer = Awaited<ReturnType<typeof atMarket>>;

/** Finds an order in the list by what it costs. */
async function open(buyer: Buyer, id: string) {
  // The list is pressed by text and not by id, so the order's total is read past the page first
  // and serves as the text to look for.
  const { read } = await elsewhere('buyer');
  const { current_goods_and_services_estimate: total } = (await read(`/orders/${id}/expenses`)).data as unknown as OrderExpense;
  const { items } = (await read('/orders')).data as { items?: { id: string }[] };
  await buyer.press('Orders');
  // The place in the list tells how many pages to turn: an order at index 17 goes 17, 9, 1, which
  // is two presses. This needs the page to list orders in the same sequence as the answer does.
  for (let left = items!.findIndex(order => order.id === id); left >= pageOf; left -= pageOf) await buyer.press('Next page');
  // The page may write the decimal sign as a point or a comma, so a total of 12.50 also finds
  // 12,50.
  await buyer.press(new RegExp(total!.replace('.', '[.,]')));
}

test('a buyer looks at what a seller has photographed, and takes it as it is though the answer is lost', async () => {
  const [buyer, owner] = [await atMarket(), await elsewhere('owner')];
  const name = `${demoPoints.greensBack.id} 48`;
  await open(buyer, demoId(`order ${name}`));
  await buyer.see('A seller can’t supply everything. Decide what comes instead.');
  await buyer.press('Resolve a problem');
  await buyer.press('View scoped evidence');
  // Set just before the press, so that the acceptance is the request whose answer goes missing.
  // The page then has to offer a check of the result.
  await fault({ kind: 'lose', method: 'POST', path: '/orders/*/refusal-resolution' });
  await buyer.press('Accept as-is if allowed');
  await buyer.press('Check result');
  await buyer.see('What happened?');
  // The seller's own view of the portion is read, because the acceptance must have arrived there
  // and not just look settled to the buyer.
  const portion = `/businesses/${demoBusinesses.greens.id}/portions/${demoId(`portion ${name}`)}/fulfillment`;
  expect((await owner.read(portion)).data['status']).toBe('ACCEPTED');

  // Going back from a half-written description leads to the question before it, and not out of the
  // order. From the details, one step back shows the order.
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
  // A cancellation needs a reason: the button stays shut until something is written.
  expect(await buyer.canPress('Request cancellation')).toBe(false);
  await buyer.type('Describe the reason', 'We are away');
  await fault({ kind: 'late', method: 'POST', path: `/orders/${id}/goods-recovery` });
  await buyer.press('Request cancellation');
  await buyer.see('Physical obligations are closed.');
  await buyer.press('Back');
  await buyer.see(/^Dill · Cancelled/);
  // A cancelled order has nothing left to collect, so the request to choose somebody for it must
  // be gone as well.
  await buyer.miss('Choose a Tolvar Boy to collect these goods');
});

test('a recipient who pays is asked about an order as it is, and an answer to an older one doesn’t count', async () => {
  const buyer = await atMarket();
  const { read, write } = await elsewhere('buyer');
  const id = demoId(`order ${demoPoints.greensBack.id} 31`);
  // A function and not a value, since the order is read anew after each decision and a kept copy
  // would show the state before it.
  const order = async () => (await read(`/orders/${id}`)).data as unknown as Order;
  await open(buyer, id);
  await buyer.press(/Ask the recipient whether they will receive it/);
  await buyer.press('Request delivery willingness');
  await buyer.press('Open current DEV invitation');
  await buyer.see('Anora Karimova');
  // Nobody finds a private question on a phone that was put away.
  await buyer.inFront(false);
  await buyer.inFront(true);
  await buyer.miss('Anora Karimova');
  await buyer.press('Open current DEV invitation');
  await fault({ kind: 'lose', method: 'POST', path: '/recipient-challenges' });
  await buyer.press('I am willing to receive this delivery');
  await buyer.press('Check result');
  await buyer.see('Issue / resend one-time handoff code');
  // Willingness to receive was given, yet consent to pay is still missing: the first must not
  // count as the second, even after a lost answer was looked up.
  expect((await order()).recipient_roles).toMatchObject({ willingness: 'AFFIRMED', payer_consent_current: false });

  await buyer.press('Request goods payment consent');
  await buyer.see('Receiving a delivery and agreeing to pay are separate decisions. Review these exact terms.');
  await buyer.press('Open current DEV invitation');
  await buyer.press('I agree to the exact disclosed payment obligation');
  expect(await buyer.canPress('Confirm terms')).toBe(true);
  // On its way, the answer is overtaken: on another phone the order is cancelled.
  const { context_generation, current_revision: order_revision } = await order();
  // The consent is held on its way until answer() is called. That leaves time for the cancellation
  // to arrive first, which makes the consent refer to an order that has moved on.
  const answer = await buyer.withhold(/recipient-challenges/);
  await buyer.press('Confirm terms');
  // The cancellation carries the generation and revision read a moment ago, so it is accepted with
  // 200. It is the consent, given for that earlier state, that comes too late.
  const bound = { reason, context_generation, order_revision };
  expect((await write('POST', `/orders/${id}/goods-recovery/cancellations/request`, bound)).status).toBe(200);
  answer();
  await buyer.see('Guidance is stale. Refresh before continuing.');
  // Being told that the guidance is stale isn't enough: the overtaken consent must not have been
  // stored either.
  expect((await order()).recipient_roles?.payer_consent_current).toBe(false);
});

test('there are more stairs than agreed, and their payer decides what is climbed', async () => {
  const [buyer, courier] = [await atMarket(), await elsewhere('courier')];
  const { read } = await elsewhere('buyer');
  const id = demoId(`order ${demoPoints.greensFront.id} 80`);
  // These steps are awaited one after another and come before the order is read, because the
  // delivery's path is built from the assignment which the order names by then.
  for (const habit of ['courierComes', 'courierGoesOn', 'courierBrings', 'courierArrives'] as const) await happens(habit);
  const { assignment_reference: assignment, context_generation } = (await read(`/orders/${id}`)).data as unknown as Order;
  const path = `/assignments/${assignment!.id}/delivery`;
  const delivery = async () => (await read(path)).data as unknown as AssignmentDelivery;
  // The observation is tied to the delivery as it stands now and to the order's generation. Floor
  // 4 and three trips are what the courier reports as the changed access.
  const observed = { ...deliveryBinding(await delivery(), context_generation), floor: 4, required_stair_trips: 3 };
  expect((await courier.write('POST', `${path}/actions/observe-access`, observed)).status).toBe(200);

  await open(buyer, id);
  await buyer.press(/Decide how the courier gives you the goods/);
  await buyer.see('Access changed: choose handoff or paid stairs');
  // Paid stair work can't be agreed to before the payment obligation is accepted, so the button is
  // tried once before that.
  expect(await buyer.canPress('Agree to disclosed paid stair work')).toBe(false);
  await buyer.press('I agree to the exact disclosed payment obligation');
  await buyer.press('Agree to disclosed paid stair work');
  // A finished press doesn't prove that the choice is stored, hence the repeated reading.
  await expect.poll(async () => (await delivery()).access_change?.payer_choice).toBe('PAID_STAIRS');
  // The whole list is compared: one attempt of 18.50 is right, and a second charge for the same
  // stairs would fail here.
  await expect.poll(async () => (await delivery()).financial?.service_attempts?.map(({ data }) => data.amount)).toEqual(['18.50']);
});

test('a buyer takes other goods in place of those turned down, and agrees again when their price has changed', async () => {
  const [buyer, owner] = [await atMarket(), await elsewhere('owner')];
  const { read } = await elsewhere('buyer');
  const back = stall(owner, demoPoints.greensBack);
  // The new offer's id is kept for two later uses: to change its price under the buyer's hands,
  // and to recognise the replacement among the order's lines.
  const offer = await back.offer('Spring dill');
  const [placed] = await happens('buyerOrders');
  const id = placed!.id;
  for (const habit of ['buyerArranges', 'courierHurries'] as const) await happens(habit);
  const order = async () => (await read(`/orders/${id}`)).data as unknown as Order;
  const portion = `/businesses/${demoBusinesses.greens.id}/portions/${(await order()).fulfillment!.portions![0]!.id}/fulfillment`;
  const selling = async () => (await owner.read(portion)).data as unknown as SellerPortion;
  const note = 'Sold out, more tomorrow';
  isWritten(note);
  // The refusal is tied to the portion as just read. What follows "note:" is what the buyer has to
  // find on their page further down.
  const why = { ...fulfillmentBinding(await selling()), reason: `SELLER_CANNOT_FULFILL; note: ${note}` };
  expect((await owner.write('POST', `${portion}/reject`, why)).status).toBe(200);

  await open(buyer, id);
  await buyer.press(/A seller can’t supply everything/);
  await buyer.see(note);
  await buyer.press('Choose exact replacement');
  await buyer.type('In this market or store', 'Spring dill');
  await buyer.press('Search');
  await buyer.press(/^Choose quantity · Spring dill/);
  await buyer.type('Requested quantity', '3');
  await buyer.type('Explicit additional-work consent amount', '2');
  await buyer.press('Get server exposure preview');
  await buyer.press(/I agree to the exact replacement and its maximum cost/);
  // The price changes between the buyer's agreement and the confirmation, so what they agreed to
  // is no longer what they would get.
  await back.price(offer, 'Spring dill', '4.10');
  await buyer.press('Confirm new replacement revision');
  await buyer.see('The price of these goods has changed. Get the cost again, and decide anew.');
  // The old agreement doesn't carry over to the new price. Confirming stays shut until the cost is
  // fetched and agreed to again.
  expect(await buyer.canPress('Confirm new replacement revision')).toBe(false);
  await buyer.press('Get server exposure preview');
  // Three at the new price: 3 × 4.10 = 12.30.
  await buyer.see('12.30 TJS');
  await buyer.press(/I agree to the exact replacement and its maximum cost/);
  await fault({ kind: 'lose', method: 'POST', path: `/orders/${id}/refusal-resolution` });
  await buyer.press('Confirm new replacement revision');
  await buyer.press('Check result');
  await buyer.miss('Replacement terms');
  // The order's lines must name the new offer, which shows that the replacement was stored
  // although its answer was lost.
  await expect.poll(async () => (await order()).data.lines!.map(({ snapshot }) => snapshot.offer_id)).toContain(offer);

  // The refused goods themselves are settled separately from their replacement. Once they are
  // removed, the seller's portion ends as cancelled.
  await fault({ kind: 'late', method: 'POST', path: `/orders/${id}/refusal-resolution` });
  await buyer.press('Remove');
  await expect.poll(async () => (await selling()).status).toBe('CANCELLED');

  // The courier wants more for it: whoever pays decides about that, too.
  await happens('courierWeighs');
  await buyer.see('Courier proposed a different amount — awaiting Payer decision');
  await fault({ kind: 'lose', method: 'POST', path: `/orders/${id}/refusal-resolution` });
  await buyer.press('Confirm');
  await buyer.press('Check result');
  // The handler has to stand before the press: the page asks in a dialog of the browser, and one
  // that nobody accepts would leave the approval unsent.
  buyer.page.once('dialog', dialog => void dialog.accept());
  await buyer.press('Approve replacement goods and extra work');
  await buyer.see('The designated Payer approved the new goods maximum and this extra work.');
});
