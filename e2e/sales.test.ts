/*
 * Sells over the counter and keeps the books through the seller's page, on connections that are
 * slow, lose answers or break off. Sales are prepared up to the last press, so that a test can put
 * its fault exactly before the sale is sent. The ledger then tells how many were recorded, and
 * since the tests share it, later ones compare with a count taken beforehand. The accounting tests
 * read the report before and after a day's entries and compare the difference.
 */
import { readXlsx } from 'hucre/xlsx';
import { expect, test } from 'vitest';
import { market } from './market';

const { atWork, fault, ledger } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

async function openTool(seller: Seller, tool: string) {
  await seller.press('Bahor Greens · DEMO');
  // After the first press both ways are the same, which is why a seller already inside the
  // business uses reopen alone.
  await reopen(seller, tool);
}

async function reopen(seller: Seller, tool: string) {
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press(tool);
}

/** One kind of goods over the counter, paid in cash: all but the last press. */
async function prepare(seller: Seller, goods: RegExp) {
  await seller.press(goods);
  await seller.press('Add item');
  await seller.press('Review current price and stock');
  await seller.press(/^Enter the full amount/);
  // Once the full amount is entered nothing may be left owing, or the sale would be a different
  // one from what the callers expect.
  await seller.miss('Outstanding amount');
}

/**
 * Only paths that end in /sales count, so a request for something beneath a sale isn't taken for
 * another sale.
 */
const recorded = async () => (await ledger()).filter(({ path }) => path.endsWith('/sales')).length;

test('a queue is served on a slow connection: ten sales, each recorded once', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  for (let buyer = 1; buyer <= 10; buyer += 1) {
    // Set anew for every buyer, since a fault is used up after four requests.
    await fault({ kind: 'late', ms: 300, path: '/businesses/*/sales*', times: 4 });
    // Odd buyers take tomatoes and even ones dill, five sales of each.
    await prepare(seller, buyer % 2 ? /^Tomatoes/ : /^Dill/);
    await seller.press('Confirm recorded sale');
    await seller.see('Recorded receipt');
    // Compared with the buyer's own number and not with an earlier count, so this test must come
    // before the others that sell.
    expect(await recorded()).toBe(buyer);
    await seller.press('New sale');
  }
});

test('a price is reviewed although the session runs out just then', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  await seller.press(/^Tomatoes/);
  await seller.press('Add item');
  // The session ends once the item is in the basket, so it is the review that has to get over it
  // without losing the goods.
  await fault({ kind: 'expire' });
  await seller.press('Review current price and stock');
  await seller.press(/^Enter the full amount/);
});

test('a sale whose answer was lost is looked up, and not sold again', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  const before = await recorded();
  await prepare(seller, /^Tomatoes/);
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/sales' });
  await seller.press('Confirm recorded sale');
  await seller.see('Result is still unknown');
  // The seller walks off to another stall while the result is open. The unsettled sale must stay
  // in view there, with a way back to where it was made.
  for (const step of ['Additional actions', /^Row 4, stall 12/, /^Trading Point/, /^Row 7, stall 3/]) await seller.press(step);
  await seller.see('Tomatoes · 1 kg');
  await seller.press('Return to the original sale location');
  await seller.press('Check record');
  await seller.see('Recorded receipt');
  // One more than before: the check found the first sale and made no second.
  expect(await recorded()).toBe(before + 1);
});

test('what became of a sale is said after a restart, with its amount', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  await prepare(seller, /^Tomatoes/);
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/sales' });
  await seller.press('Confirm recorded sale');
  await seller.see('Result is still unknown');
  await seller.reload();
  await seller.press('Check result');
  // The page that knew the amount is gone after the restart, so 12.80 must have been kept along
  // with the open question.
  await seller.see('Sale of 12.80 TJS: recorded.');
  await seller.press('Close');
  await seller.miss(': recorded.');
});

test('a basket waits while the seller looks after something else, until it is sold', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  await seller.press(/^Tomatoes/);
  await seller.press('Add item');
  await seller.see('Received from customer');
  await seller.press('Back');
  await reopen(seller, 'Quick sale');
  // Reviewed without adding anything again, which works only if the basket was kept.
  await seller.press('Review current price and stock');
  // The pattern ends at /sales, so it holds the sale itself and not a request whose path goes on
  // after that.
  const answer = await seller.withhold(/\/sales$/);
  await seller.press('Confirm recorded sale');
  // Who won't wait for the answer.
  await seller.goBack();
  await seller.see('Received from customer');
  await seller.goBack();
  await seller.see('Your point');
  // Counted while the sale is still held on its way. Letting it go must then add one, though
  // nobody is waiting on that page any more.
  const before = await recorded();
  answer();
  await expect.poll(recorded).toBe(before + 1);
  await reopen(seller, 'Quick sale');
  await seller.see(/^Dill/);
  // Leaving early must not keep the sold goods in the basket, or they could be sold a second time.
  await seller.miss('Received from customer');
});

/**
 * The sequence matters: the report gives its numbers in this order, and they are taken apart as
 * sold, spent and owed.
 */
const figures = [
  'Outside sales after discounts, before returns reconciliation',
  'Recorded expenses',
  'Recorded supplier debts at cutoff',
];

/** What the report of today says of them. */
async function report(seller: Seller): Promise<readonly number[]> {
  await seller.press('Report for a period');
  await seller.press('Generate report');
  await seller.see('Recorded business statement');
  const shown = figures.map(async label => {
    // The same label can stand on the page more than once, so the last one is taken. Its amount is
    // in the element right after it.
    const title = seller.page.getByText(seller.says(label), { exact: true }).last();
    // "128,40 TJS" becomes "128.40 TJS" and, cut at the space, the number 128.4.
    return Number((await title.locator('xpath=following-sibling::*[1]').innerText()).replace(',', '.').split(' ')[0]);
  });
  return Promise.all(shown);
}

/** Tells an entry what every one needs, and records it. */
async function record(seller: Seller, amount?: string) {
  // Left out where the caller has already filled in the amounts that its form asks for.
  if (amount) await seller.type('Amount', amount);
  await seller.type('Source reference', '119');
  await seller.type('Reason / explanation', '23.12');
  await seller.press('Confirm recorded fact');
  await seller.see('Fact recorded; no real payment executed.');
}

test('a sale that never reached the market is sent again, once', async () => {
  const seller = await atWork();
  await openTool(seller, 'Quick sale');
  const before = await recorded();
  await prepare(seller, /^Dill/);
  await seller.inFront(false);
  await seller.inFront(true);
  // Here the request itself is cut off, unlike a lost answer. The check therefore finds no sale,
  // and the seller has to send it again on purpose.
  await fault({ kind: 'cut', method: 'POST', path: '/businesses/*/sales' });
  await seller.press('Confirm recorded sale');
  await seller.press('Check record');
  await seller.press('Explicitly retry original operation');
  await seller.see('Recorded receipt');
  expect(await recorded()).toBe(before + 1);
});

test('at closing time the day adds up, in the report and in a spreadsheet', async () => {
  const seller = await atWork();
  await openTool(seller, 'Business accounting');
  // Earlier tests have sold things too, so the day is measured from these figures and not from
  // zero.
  const [sold, spent, owed] = await report(seller);
  await seller.press('Back');

  await seller.press('Payables');
  await seller.press('Details');
  await seller.press('Record partial/full payment');
  await seller.press('Cash, participant reported');
  await record(seller, '40');
  await seller.press('Journal');
  await seller.press('Add an operation');
  await seller.press('Expense');
  await seller.press('Utilities');
  await seller.type('Amount', '15.50');
  // The expense is half written when the phone is put away. Its amount isn't typed again
  // afterwards, so it must have stayed.
  await seller.inFront(false);
  await seller.inFront(true);
  await record(seller);
  await seller.press('Back');
  await reopen(seller, 'Quick sale');
  await prepare(seller, /^Tomatoes/);
  await seller.press('Confirm recorded sale');
  await seller.see('Recorded receipt');
  await seller.press('Back');
  await reopen(seller, 'Business accounting');
  const evening = await report(seller);
  // One sale adds 12.80 and the utilities 15.50, while the payment takes 40 off the debts and
  // isn't counted as an expense. Sums of fractions aren't exact in binary, hence the tolerance.
  expect(evening).toEqual([sold! + 12.8, spent! + 15.5, owed! - 40].map(amount => expect.closeTo(amount, 6)));

  // Awaited after the press but begun before it, so that a quick download isn't missed.
  const download = seller.page.waitForEvent('download');
  await seller.press('Export XLSX of this report and detail page');
  const chunks: Buffer[] = [];
  for await (const chunk of await (await download).createReadStream()) chunks.push(chunk as Buffer);
  const { sheets } = await readXlsx(new Uint8Array(Buffer.concat(chunks)));
  expect(sheets[0]!.rows.map(([label]) => label)).toContainEqual(expect.stringMatching(seller.says('Recorded expenses')));
  const numbers = sheets[0]!.rows.map(([, amount]) => amount);
  // Other rows may stand between them, but the three figures must be in the sheet as numbers and
  // equal to those on the page.
  expect(numbers).toEqual(expect.arrayContaining([...evening]));
});

test('a cost is corrected in its place, an expense is divided among goods, and a buyer gets money back', async () => {
  const seller = await atWork();
  await openTool(seller, 'Business accounting');
  await seller.press('Add an operation');
  await seller.press('Acquisition cost');
  await seller.press(/^Tomatoes/);
  await seller.type('Acquired base quantity', '10');
  await seller.type('Goods acquisition amount', '61');
  // The other costs are given as zero, so the total is that of the goods alone, 61.00.
  for (const cost of ['Acquisition freight', 'Unloading cost', 'Packaging cost']) await seller.type(cost, '0');
  await record(seller);
  await seller.see(/^61.00 TJS/);
  await seller.press('Add linked cost correction');
  await seller.type('Goods acquisition amount', '67');
  await record(seller);
  await seller.see(/^67.00 TJS/);
  // The correction takes the place of the first cost. Adding them up would give 128.00, and
  // leaving both would show 61.00 as well.
  await seller.miss(/^61.00 TJS/);

  await seller.press('Add an operation');
  await seller.press('Expense');
  await seller.press('Freight');
  await seller.press('Products / batches');
  await seller.press('Known product mass');
  await seller.press(/^Tomatoes/);
  await seller.type('Quantity in product base units', '20');
  // The sole target takes the whole expense, so 30.00 stands against 20 kg below.
  await seller.press('Add allocation target');
  await record(seller, '30');
  await seller.see(/^30.00 TJS · 20 kg/);

  await seller.press('Sales');
  await seller.press('Details');
  await seller.press('Record a sale credit');
  // The credit is recorded before the refund, and the two are separate entries with an amount and
  // a reference of their own.
  await record(seller, '2');
  await seller.press('Record an actual reported refund');
  await seller.press('Cash, participant reported');
  await record(seller, '2');
});
