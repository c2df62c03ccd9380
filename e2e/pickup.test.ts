/*
 * Brings packed orders to the people who collect, carry and receive them, each on a page of their
 * own in one market. A test first sets the scene by direct calls and by habits that happen without
 * a page, then lets the people act in turn: a code is read from one page and typed into another's.
 * Many steps lose their answer on purpose, and wrong codes are tried before right ones, so a
 * journey goes on only if the app finds out what really became of a step. The last test stays with
 * one courier, who takes work on and looks up the income.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { giveOut } from '../core/handoff/prepare';
import { demoId } from '../core/market/goods';
import { order as orderGoods, prepareOrder } from '../core/orders/prepare';
import { deliveryTo, homes } from '../core/person/homes';
import { sendRunners } from '../core/runners/prepare';
import { market } from './market';

const { atMarket, atWork, codesLast, elsewhere, fault, happens } = market();
/**
 * Sellers from `atWork` are passed under this type too, so both ways of opening a page have to
 * give the same kind of person.
 */
type Somebody = Awaited<ReturnType<typeof atMarket>>;
const { greens } = demoBusinesses;
const toHome = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };

/**
 * Pages show an order by the end of its id: one ending in aa144415 is found by /AA144415/,
 * anywhere in a control's name. The characters go into the pattern unescaped, so they have to be
 * plain letters and digits.
 */
const refer = (order: string) => new RegExp(order.slice(-8).toUpperCase());

/** The digits on somebody's phone. */
const codeOn = async ({ page }: Somebody) => (await page.getByText(/^\d{6}$/).filter({ visible: true }).textContent())!;
/**
 * Gives six digits that differ from the right ones in any case: 482913 becomes 000000, and 000000
 * itself becomes 000001.
 */
const wrong = (code: string) => (code === '000000' ? '000001' : '000000');

/** What has to be confirmed first, has its switch above a button of the same name. */
const send = ({ page, says }: Somebody, name: string) => page.getByRole('button', { name: says(name) }).last().click();

/** Does something whose answer never arrives, and asks what became of it. */
async function withLostAnswer(somebody: Somebody, name: string, act = () => somebody.press(name)) {
  // The fault has to be in place before the act, whose own request is the one to lose its answer.
  await fault({ kind: 'lose', method: 'POST', path: '/' });
  await act();
  await somebody.press('Check result');
  // The question goes away once the outcome is known. Only then may the next step start, since it
  // builds on this one.
  await somebody.miss('Check result');
}

/** Somebody's phone believes that it is ten minutes later. */
const hurry = ({ page }: Somebody) =>
  page.evaluate(() => {
    // The real clock is kept aside, because the new function would otherwise call itself without
    // end. Time runs on, only 600,000 ms ahead, and just for this page: the market's clock stays
    // as it is, and a reload would undo it.
    const now = Date.now;
    Date.now = () => now() + 600_000;
  });

/** An order of dill is packed, and its buyer has agreed to everything. */
async function ready(agreement: object) {
  const [owner, zarina] = [await elsewhere('owner'), await elsewhere('buyer')];
  const { id, portions: [portion = ''] } = await orderGoods(zarina, [{ goods: 'dill' }], agreement);
  // Packing is done by direct calls as the owner, so the pages opened later start with an order
  // that can be handed over.
  await prepareOrder(owner, greens.id, portion);
  return { id, portion, owner, zarina };
}

async function atCounter(order: string) {
  const seller = await atWork(demo.owner);
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Open orders');
  await seller.press(refer(order));
  return seller;
}

/** A seller and whoever comes for the goods know each other, settle, and the goods change hands. */
async function pass(seller: Somebody, collector: Somebody) {
  // The order of the steps is that of the handover itself: release, mutual recognition, pickup
  // code, money, packages. Each side's next control depends on what the other has just done, so
  // the two can't be run one after the other.
  await withLostAnswer(seller, 'Release this order');
  await withLostAnswer(collector, 'I see the current person shown here');
  await seller.press('I see the current person shown here');
  await seller.see('Ask the recipient for their code.');
  await withLostAnswer(collector, 'Create pickup code');
  await collector.press('Show pickup code');
  // Read once and used twice below, for making a wrong code and as the right one.
  const code = await codeOn(collector);
  await seller.type('Code from the recipient’s app', wrong(code));
  await seller.press('Verify receiving code');
  await seller.see('This code does not match the purpose or current operation.');
  // The refused attempt must not use up the code: the same one is accepted now, without a new one
  // being made.
  await seller.type('Code from the recipient’s app', code);
  await seller.press('Verify receiving code');
  // The collector does nothing here. Their page drops the code by itself when it learns that the
  // seller has used it.
  await collector.miss('Hide code');
  await withLostAnswer(collector, 'Money handed over');
  await seller.type('Amount received', '3.50');
  await seller.press('Money received');
  // Now the code goes the other way: whoever got the money shows it, and whoever paid types it in.
  await seller.press('Show money receipt code');
  await collector.type('Six-digit code', await codeOn(seller));
  await withLostAnswer(collector, 'Verify money receipt');
  await seller.miss('Hide code');
  await seller.press('P1');
  await seller.press('Hand over packages');
  // Both sides pick the package for themselves, first the one who gives and then the one who
  // takes.
  await collector.press('P1');
  await withLostAnswer(collector, 'I received these selected packages');
}

test('goods come from the stall through a courier to their buyer, on three phones', async () => {
  const { id } = await ready(toHome);
  // These habits build on each other, so they are awaited one by one in this order.
  for (const habit of ['buyerArranges', 'courierComes'] as const) await happens(habit);
  const [seller, courier] = [await atCounter(id), await atMarket(demo.courier)];
  await courier.press('Courier');
  await hurry(courier);
  await courier.press(refer(id));
  await courier.see('Dill');
  await pass(seller, courier);
  await seller.see('Transfer confirmed.');

  // The courier's way to the buyer is not walked on the pages; the habits move the order on while
  // the courier's page stays open.
  for (const habit of ['courierBrings', 'courierArrives'] as const) await happens(habit);
  // Money for the goods, and for the courier's work.
  for (const habit of ['buyerPaysCourier', 'courierBrings', 'courierBrings'] as const) await happens(habit);
  const buyer = await atMarket();
  await hurry(buyer);
  await buyer.press('Orders');
  await buyer.press(/^Keldora Market/);
  // From here a code has expired as soon as it is made, so the courier can be shown what an
  // expired one looks like.
  await codesLast(0);
  await withLostAnswer(buyer, 'Get receipt code');
  await courier.press('Back');
  await courier.press(refer(id));
  await courier.see('The code expired. The showing participant can request a new code.');
  // Codes have to last again before the buyer asks for another, or that one would be expired too.
  await codesLast(300);
  await buyer.press('Get receipt code');
  await buyer.press('Show my private code');
  const code = await codeOn(buyer);
  await courier.type('Six-digit code', wrong(code));
  await courier.press('Verify receiving code');
  await courier.see('This code does not match the purpose or current operation.');
  await courier.type('Six-digit code', code);
  await withLostAnswer(courier, 'Verify receiving code');
  await courier.see('Receipt completed');
  await buyer.miss('Hide code');
  await buyer.see('Purchase completed');
  await buyer.press('Order details');
  await buyer.see('Items and packages');
  // A press looks at the page before it leaves it. Nothing is pressed on this last page, so it is
  // looked at by hand.
  await buyer.look();
});

test('a buyer who comes to the stall in person has their goods in the end', async () => {
  const { id } = await ready({ settlement_family: 'C', receipt_method: 'BUYER_PICKUP' });
  const [seller, buyer] = [await atCounter(id), await atMarket()];
  await buyer.press('Orders');
  await buyer.press(/^Keldora Market/);
  // The same handover as with a courier, only that the buyer collects in person, so no habits are
  // needed in between.
  await pass(seller, buyer);
  await buyer.see('Received');
  await buyer.look();
});

test('a courier takes over what a runner has collected', async () => {
  const { id, portion, owner, zarina } = await ready(toHome);
  await sendRunners(zarina, id);
  for (const habit of ['runnerComes', 'buyerArranges', 'courierComes'] as const) await happens(habit);
  // The id is derived from the portion and not read from the market, so this name has to be spelt
  // exactly as it is where the collection is made.
  const work = demoId(`collection ${portion}`);
  // The runner gets the goods from the stall by direct calls, as this test is about the meeting
  // that follows.
  await giveOut(owner, await elsewhere('runner'), { business: greens.id, portion, role: 'KARVO', work });
  await happens('runnerGoesOn', work);
  const [runner, courier] = [await atMarket(demo.runner), await atMarket(demo.courier)];
  await runner.press('Tolvar Boy');
  await courier.press('Courier');
  for (const each of [runner, courier]) {
    await hurry(each);
    await each.press(refer(id));
    await withLostAnswer(each, 'I see this assigned person');
  }
  await courier.see('Ask Tolvar Boy to request the meeting code.');
  await withLostAnswer(runner, 'Request meeting code');
  await runner.press('Show my private code');
  const code = await codeOn(runner);
  await courier.type('Six-digit code', wrong(code));
  // This time it is the refusal that gets lost. Only by checking the result does the courier learn
  // that the code was wrong and that nothing has changed.
  await withLostAnswer(courier, 'Verify meeting code');
  await courier.see('Handover step: the code was wrong, so nothing has changed. Type it again.');
  await courier.type('Six-digit code', code);
  await withLostAnswer(courier, 'Verify meeting code');
  // The meeting code must be gone before the next one is read from the same page, or the old
  // digits could be taken for the new.
  await runner.miss('Hide code');
  await runner.press('Show my private code');
  await courier.type('Six-digit code', await codeOn(runner));
  await withLostAnswer(courier, 'Verify money receipt');
  await runner.miss('Hide code');
  for (const each of [courier, runner]) await each.press('Dill · P1');
  await courier.press('I checked the exact packages shown');
  await withLostAnswer(courier, 'I received these selected packages');
  // For the packages the courier shows the code and the runner types it, the reverse of the two
  // codes before.
  await runner.type('Six-digit code', await codeOn(courier));
  await withLostAnswer(runner, 'Verify package receipt');
  await runner.see('Receipt completed');
  // The pages have said their part; this asks the market itself, as the buyer, where the goods
  // are. There is one portion, so the first group is the one.
  await expect.poll(async () => ((await zarina.read(`/orders/${id}`)).data['karvo_groups'] as { state: string }[])[0]!.state).toBe('HANDED_TO_COURIER');
});

test('a buyer and their runner meet, settle, and the goods change hands', async () => {
  const name = `${demoPoints.greensBack.id} 14`;
  // The order is not placed by this test. Its id and that of its portion are worked out from the
  // same name, which therefore has to match the demo's own.
  const [order, portion] = [demoId(`order ${name}`), demoId(`portion ${name}`)];
  const work = demoId(`collection ${portion}`);
  const owner = await elsewhere('owner');
  await prepareOrder(owner, greens.id, portion);
  await happens('buyerSendsRunner');
  await happens('runnerComes');
  await giveOut(owner, await elsewhere('runner'), { business: greens.id, portion, role: 'KARVO', work });
  await happens('runnerGoesOn', work);

  const [buyer, runner] = [await atMarket(), await atMarket(demo.runner)];
  await runner.press('Tolvar Boy');
  await runner.press(refer(order));
  await runner.press('I checked the participant in person against the order card');
  await runner.press('Show meeting code');
  // The code is read before the problem is reported and used by the buyer afterwards, so the
  // report must not make it invalid.
  const code = await codeOn(runner);
  await runner.type('Handoff problem', 'One bunch is wet');
  await withLostAnswer(runner, 'Report a problem');
  await runner.see('Handoff review required');
  // The field is emptied once the report is known to have arrived, even though its answer was
  // lost.
  await expect.poll(() => runner.page.getByLabel(runner.says('Handoff problem')).inputValue()).toBe('');

  await buyer.press('Orders');
  await buyer.press(/Ready for pickup.*60.00 TJS/);
  // Looked for before the choice as well as after it, so that the text proves the choice and was
  // not there all along.
  await buyer.miss('Tolvar Boy for this location');
  await buyer.press('Tolvar Boy');
  await buyer.see('Tolvar Boy for this location');
  await buyer.press('I checked the participant in person against the order card');
  await buyer.type('One-time code · Meeting at pickup', wrong(code));
  await buyer.press('Verify meeting code');
  await buyer.see(/^The action or code was not confirmed/);
  await buyer.type('One-time code · Meeting at pickup', code);
  await withLostAnswer(buyer, 'Verify meeting code');
  await buyer.see('Handover step: recorded.');
  await buyer.press('I agree to the goods, place and amount');
  await buyer.press('Confirm');
  await buyer.press(/^Agree exact amount · In cash/);
  await buyer.press('Money handed over');
  // The press before this set the switch, since a press takes the first control of that name. The
  // button below it is the last one, which is what `send` clicks.
  await withLostAnswer(buyer, 'Money handed over', () => send(buyer, 'Money handed over'));

  await runner.type('Exact amount received', '60');
  await runner.press('Exact amount received');
  await runner.press('Show settlement code');
  await buyer.type('One-time code · Settlement with Tolvar Boy', await codeOn(runner));
  await buyer.press('Verify settlement code');
  for (const each of [buyer, runner]) await each.see('Only a photo of the packages is missing now. Tolvar Boy takes it.');
  await runner.press('Photograph packages at pickup');
  await runner.press('Capture and submit');
  await runner.press('Confirm this photo');

  await buyer.see('Ready for pickup');
  const checked = buyer.page.getByRole('switch', { name: buyer.says('Goods checked and received · show code') });
  // A press would quietly take the first of several switches, so their number is checked here.
  // Counting doesn't wait, which is why the order's state is awaited first.
  expect(await checked.filter({ visible: true }).count()).toBe(1);
  await buyer.press('Goods checked and received · show code');
  await withLostAnswer(buyer, 'Goods checked and received · show code', () => send(buyer, 'Goods checked and received · show code'));
  await buyer.press('Show goods receipt code');
  await buyer.press('Show pickup code');
  await runner.press('Confirm handoff with Buyer code');
  await buyer.see('Do not send the code in advance.');
  // In this dialog each digit is a text of its own, so a search for six digits together finds
  // nothing. They are read in page order and joined: 4, 8, 2, 9, 1, 3 become 482913.
  await runner.type('One-time code · Goods receipt', (await buyer.page.getByRole('dialog').getByText(/^\d$/).allTextContents()).join(''));
  await withLostAnswer(runner, 'Confirm handoff with Buyer code', () => send(runner, 'Confirm handoff with Buyer code'));
  await buyer.see('Receipt confirmed');
});

test('a courier is asked, takes an order on, and finds what they get for it', async () => {
  // Nobody waits for a courier any more but this one's buyer.
  await ready(toHome);
  for (const habit of ['buyerArranges', 'courierComes'] as const) await happens(habit);
  const { id } = await ready(toHome);
  // The habit of the courier who comes is left out for this order, as the courier takes it on by
  // hand below.
  await happens('buyerArranges');
  const courier = await atMarket(demo.courier);
  await courier.press('Courier');
  await courier.see('Purchase cash: 3.50 TJS');
  // Whoever closes it finds it among the rest of their work.
  await courier.press('Close');
  await courier.press('Courier work offer');
  await courier.press('ACCEPT');
  await courier.press(refer(id));
  await courier.press('Back');
  await courier.press('Profile');
  await courier.press('Income details');
  // The pattern's source is reused to ask for the order and its state in one text, such as
  // AA144415 · Accepted.
  await courier.see(new RegExp(`${refer(id).source} · Accepted`));
  await courier.look();
  await courier.press('Profile');
  await courier.press('Cash for transfers');
  // This edit is not saved yet when the other phone writes, so the page holds changes to data that
  // is no longer the latest.
  await courier.press('Accept deliveries');
  // On another phone of theirs they have said what they have with them.
  await (await elsewhere('courier')).write('PUT', '/courier/context', { revision: 1, accepts_work: true, purchase_cash: '50' });
  // The conflict has to be settled before saving, here in favour of what was changed on this page.
  await courier.press('Keep my edits over the latest data');
  await courier.press('Save details');
  // The button goes dead only after the save has gone through, so its state is polled rather than
  // read once.
  await expect.poll(() => courier.canPress('Save details')).toBe(false);
  await courier.look();
});
