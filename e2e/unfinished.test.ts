/*
 * Checks what a phone keeps of a form that isn't finished, and what becomes of it when the app
 * ends, when the entry is recorded, or when somebody else changes the same debt. The tests work
 * through the accounting screens, reload the page to stand for a restart, and read the fields to
 * see what came back. The last one also counts entries in the ledger, so that a payment is proved
 * by what was recorded and not only by what the screen says.
 */
import { expect, test } from 'vitest';
import { market } from './market';

const { atWork, ledger } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

async function openAccounts(seller: Seller) {
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Business accounting');
}

/** The phone ends the app once somebody has typed, and they open it again. */
async function restartAfter(typing: () => Promise<void>, seller: Seller) {
  // Gives the saved text itself, or undefined while no form has been saved yet.
  const kept = () => seller.page.evaluate(() => Object.entries(localStorage).find(([name]) => name.endsWith('_unfinished'))?.[1]);
  // Has to be read before the typing: read later, it could already hold the new text, and the poll
  // below would wait for a change that had happened.
  const before = await kept();
  await typing();
  await seller.inFront(false);
  // Saving takes a moment after the app leaves the front. A reload before the stored text has
  // changed would test a form that was never kept.
  await expect.poll(kept).not.toBe(before);
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
}

const valueOf = ({ field }: Seller, title: string) => field(title).first().inputValue();

test('a form that was begun is there after "Back" and after the phone has ended the app, until it is cancelled', async () => {
  const seller = await atWork();
  await openAccounts(seller);
  const openExpense = async () => {
    await seller.press('Add an operation');
    await seller.press('Expense');
  };
  await openExpense();
  await seller.press('Utilities');
  await seller.type('Amount', '155');
  await seller.press('Back');
  await openExpense();
  expect(await valueOf(seller, 'Amount')).toBe('155');
  await restartAfter(() => seller.type('Source reference', '№ 7'), seller);
  await openAccounts(seller);
  await openExpense();
  expect([await valueOf(seller, 'Amount'), await valueOf(seller, 'Source reference')]).toEqual(['155', '№ 7']);
  await seller.press('Cancel');
  await openExpense();
  expect(await valueOf(seller, 'Amount')).toBe('');
});

test('what was recorded just before the phone ended the app isn’t there to be recorded again', async () => {
  const seller = await atWork();
  await openAccounts(seller);
  await seller.press('Add an operation');
  await seller.press('Expense');
  await seller.press('Utilities');
  await seller.type('Amount', '15');
  await seller.type('Source reference', '7');
  await seller.type('Reason / explanation', '8');
  // Plays a phone that dies in the middle of tidying up. Once a key ending in "_pending" is
  // removed, later writes and removals in storage do nothing. If the app cleared the form only
  // after that key, the form would survive the reload and "15" would be back in the field.
  await seller.page.evaluate(() => {
    const { removeItem, setItem } = Storage.prototype;
    let hasEnded = false;
    Storage.prototype.setItem = function (name, text) {
      if (!hasEnded) setItem.call(this, name, text);
    };
    Storage.prototype.removeItem = function (name) {
      if (!hasEnded) removeItem.call(this, name);
      // Set after the removal, so the "_pending" key itself still goes. What comes next is lost.
      hasEnded ||= name.endsWith('_pending');
    };
  });
  await seller.press('Confirm recorded fact');
  await seller.see('Fact recorded; no real payment executed.');
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
  await openAccounts(seller);
  await seller.press('Add an operation');
  await seller.press('Expense');
  expect(await valueOf(seller, 'Amount')).toBe('');
});

const paid = async () => (await ledger()).filter(({ path }) => path.endsWith('/management/entries')).length;

test('two owners pay the same debt: the second is asked first, once less of it is open', async () => {
  const owners = [await atWork(), await atWork()] as const;
  // Both fill in the form while 240.00 is open, and neither confirms before the other is ready.
  // Otherwise the second would see the new amount from the start.
  for (const owner of owners) {
    await openAccounts(owner);
    await owner.press('Payables');
    await owner.press('Details');
    await owner.press('Record partial/full payment');
    await owner.press('Cash, participant reported');
    await owner.type('Amount', '100');
    await owner.type('Source reference', '119');
    await owner.type('Reason / explanation', 'Paid');
  }
  const before = await paid();
  const [first, second] = owners;
  await first.press('Confirm recorded fact');
  await first.see('Fact recorded; no real payment executed.');
  // 240.00 less the first payment of 100 leaves 140.00. The second owner sees both figures and
  // can't confirm until they have chosen.
  await second.see(/^140.00 TJS \(saved now\) · 240.00 TJS \(as you saw it\)/);
  await second.see(/· 140.00 TJS$/);
  expect([await paid(), await second.canPress('Confirm recorded fact')]).toEqual([before + 1, false]);
  await second.press('Keep my edits over the latest data');
  await second.press('Confirm recorded fact');
  await second.see('Fact recorded; no real payment executed.');
  // Two payments in all: the one that was held back counts once, after the choice.
  expect(await paid()).toBe(before + 2);
});
