/*
 * Drives the sellers' side of an order, from accepting and preparing it to handing it over or
 * turning it down, with one or two members of a business at work. The orders are those the market
 * starts with, picked by age, and tests change them for good, so later tests find them as earlier
 * ones left them. Commands are checked against a shared ledger: a test notes its length first and
 * then looks at what was added. Refused, lost and cut requests show that a command is neither
 * dropped nor counted twice.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { market } from './market';

const { atWork, fault, happens, ledger, workOffer } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

/**
 * The page shows the last eight characters of the id in capitals: an id ending in 12ab34cd is
 * found by #12AB34CD.
 */
const numberOf = (order: string) => new RegExp(`#${order.slice(-8).toUpperCase()}`);

/** The order that came in so many minutes before the market opened. */
const orderOf = (minutes: number, point: { id: string } = demoPoints.greensFront) => numberOf(demoId(`order ${point.id} ${minutes}`));
/**
 * These orders are shared by the tests. The first test has its acceptance of the fresh one
 * refused, which leaves it new for the test that accepts it later.
 */
const [fresh, accepted, begun, packed] = [orderOf(6), orderOf(38), orderOf(55), orderOf(80)];

/**
 * Keeps the promise and not a mere flag, so that a caller who comes while the event is still
 * running waits for its end as well.
 */
let coming: Promise<unknown> | undefined;
/** The courier comes for all that waits, once, whichever journey needs that first. */
const courierComes = () => (coming ??= happens('courierComes'));

async function atOrder(order: RegExp, who: { phone: string; password: string } = demo.packer) {
  const seller = await atWork(who);
  await toOrder(seller, order);
  return seller;
}

/**
 * Kept apart from signing in, because a page that was reloaded has to find its way to the order
 * again.
 */
async function toOrder(seller: Seller, order: RegExp) {
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Open orders');
  await seller.press(order);
}

const quantity = 'Actual prepared quantity';
/**
 * The field may show a decimal comma. With 1,05 turned into 1.05 the tests compare one form.
 */
const valueOf = async ({ field }: Seller, line = 0) => (await field(quantity).nth(line).inputValue()).replace(',', '.');

/** Writes down what was prepared of each kind of goods, in a bag each. */
async function prepare({ field, type }: Seller, ...quantities: readonly string[]) {
  // The position in the list picks the line of the form: '1.9', '2' fills the first line with 1.9
  // and label L1, the second with 2 and label L2. Lines beyond the given quantities stay
  // untouched.
  for (const [line, text] of quantities.entries()) {
    await type(field(quantity).nth(line), text);
    await type(field('Package count').nth(line), '1');
    await type(field('Package labels · comma separated').nth(line), `L${line + 1}`);
  }
}

/** What was done with orders since, by the last word of the path. */
async function written(since = 0) {
  // The ledger holds the commands of the whole run and other kinds of writes too. Filtering comes
  // before slicing, so since counts fulfillment commands and has to be taken from written()
  // itself.
  const effects = (await ledger()).filter(({ path }) => path.includes('/fulfillment/'));
  return effects.slice(since).map(({ path }) => path.split('/').at(-1));
}

test('that an order couldn’t be accepted is said wherever its seller is by then', async () => {
  const packer = await atOrder(fresh);
  await fault({ kind: 'refuse', path: '/businesses/*/portions/*/fulfillment/accept', status: 409, code: 'work_offer_required' });
  // The refusal is held back until the seller has left the order and opened another page. The
  // message must then reach them there, with the order's screen long gone.
  const answer = await packer.withhold(/fulfillment\/accept$/);
  await packer.press('Accept exact portion');
  await packer.goBack();
  await packer.press('Today');
  answer();
  await packer.see('Accepting the order: not done.');
  await packer.see('Accept the work on this order first.');
});

test('a member who may only prepare brings an order from new to ready, and sees who comes for it', async () => {
  // A new order is made for this journey, so the shared ones keep their state for the tests that
  // follow.
  const [order] = await happens('buyerOrders');
  const packer = await atOrder(numberOf(order!.id));
  await packer.press('Accept exact portion');
  await packer.see('Prepare every agreed item.');
  await prepare(packer, '1.9', '2');
  await packer.press('Save preparation facts');
  // 1.9 lies outside the agreed range and is stopped with nothing written, while 1.6 below passes.
  await packer.see('Quantity is outside the agreed range. Correct it.');
  await packer.miss(/^Details changed/);
  await packer.type(packer.field(quantity).first(), '1.6');
  const labels = packer.field('Package labels · comma separated').first();
  await packer.type(labels, '');
  await packer.page.mouse.move(180, 300);
  // Scrolls to the bottom, so that the message which appears after saving lies above what is
  // visible.
  await packer.page.mouse.wheel(0, 3000);
  await packer.press('Save preparation facts');
  // It is saved, and what is still missing stands above: that comes to where the person looks.
  const missing = packer.page.getByText(packer.says('Enter the package count and one unique label for each package.'));
  // The position is measured from the top of the visible page, so a message still scrolled away
  // above has a negative y. Polling gives the page time to bring it down past 60.
  await expect.poll(async () => (await missing.boundingBox())?.y, { timeout: 8000 }).toBeGreaterThan(60);
  await packer.type(labels, 'L1');
  await packer.press('Save preparation facts');
  await packer.press('Order ready');
  await packer.see('Recipient details are not available yet');
  await happens('buyerArranges', order!.id);
  // This has to follow the buyer's arrangement: the courier's event runs once for the file, and an
  // order arranged after it would get no call of its own.
  await courierComes();
  await packer.miss('Recipient details are not available yet');
  await happens('buyerPays');
  await packer.see('Payer reported sent · receipt pending');
  await happens('buyerComplains');
  await packer.see('Payment problem reported');
  await packer.press('Confirm actual receipt');
  await packer.miss('Confirm actual receipt');
  await packer.press('Additional actions');
  await packer.see('L2');
  await packer.see('Receipt confirmed by participant');
  await packer.miss('Staff and permissions');
  // Counts from the start of the ledger, so no test before this one may leave a fulfillment
  // command. The quantity out of range left no entry, the save without a label and the one with L1
  // left one each.
  expect(await written()).toEqual(['accept', 'preparation', 'preparation', 'ready']);
});

test('two members prepare one order, and neither writes over the other unseen', async () => {
  const [packer, owner] = [await atOrder(accepted), await atOrder(accepted, demo.owner)];
  // The owner's change stays unsaved while the packer saves other values for the same line, which
  // brings about the conflict.
  await owner.type(owner.field(quantity).nth(1), '1.05');
  await prepare(packer, '1.2', '1', '5');
  await packer.press('Save preparation facts');
  for (const seller of [packer, owner]) await seller.see('L1 · L2 · L3');
  await owner.see(/1.* \(saved now\) · 1[.,]05 \(yours\)/);
  // Saving is barred until the owner has chosen, so the packer's value can't be overwritten by
  // accident.
  expect(await owner.canPress('Save preparation facts')).toBe(false);
  await owner.press('Keep my edits over the latest data');
  // The edits are merged field by field: the untouched first line takes the packer's 1.2, and the
  // edited second line keeps the owner's 1.05 over the packer's 1.
  expect([await valueOf(owner), await valueOf(owner, 1)]).toEqual(['1.2', '1.05']);
  await owner.press('Save preparation facts');
  await owner.miss('Discard unsaved edits');
  // The packer's page takes over the owner's value without being reloaded.
  await expect.poll(() => valueOf(packer, 1)).toBe('1.05');

  // Leaves another unsaved edit open, so that the order becomes ready under it and the owner has
  // to be told.
  await owner.type(owner.field(quantity).nth(1), '1.1');
  await packer.press('Order ready');
  await owner.see('Hand over order');
  await owner.see('The order changed. Review the current items.');
});

test('each command counts once, whatever becomes of its answer', async () => {
  const before = (await written()).length;
  const packer = await atOrder(fresh);
  const path = '/businesses/*/portions/*/fulfillment/';
  const refused = (action: string) =>
    fault({ kind: 'refuse', status: 409, code: 'fulfillment_revision_conflict', method: 'POST', path: path + action });
  const lost = (action: string) => fault({ kind: 'lose', method: 'POST', path: path + action });

  // The order of the three is fixed, as each command opens the way to the next. Each is refused
  // once, then carried out with its answer lost.
  for (const [action, title] of [
    ['accept', 'Accept exact portion'],
    ['preparation', 'Save preparation facts'],
    ['ready', 'Order ready'],
  ] as const) {
    // Filled in before the refusal and not again after it, so the second press depends on the form
    // keeping what was typed.
    if (action === 'preparation') await prepare(packer, '2.5', '3');
    await refused(action);
    await packer.press(title);
    await packer.see('The order changed. Review the current items.');
    await lost(action);
    await packer.press(title);
    await packer.press('Check result');
    await packer.miss('Check result');
  }
  await packer.see('Hand over order');
  // Each button was pressed twice, yet there is one entry for each: the refused press wrote
  // nothing, and checking the lost one sent nothing new.
  expect(await written(before)).toEqual(['accept', 'preparation', 'ready']);
});

test('what is typed outlives a phone call, a dead spot and the way out, and a save the end of the app', async () => {
  const before = (await written()).length;
  const packer = await atOrder(begun);
  await prepare(packer, '1', '1');
  // With the phone offline the command doesn't reach the market, unlike the lost answers
  // elsewhere. That is why checking it leads to a retry and not to a result.
  await packer.page.context().setOffline(true);
  await packer.press('Save preparation facts');
  await packer.inSight('Check result');
  await packer.page.context().setOffline(false);
  await packer.press('Back');
  await packer.see(/^Save or explicitly discard edits/);
  // The first Back warns and stays, the second one leaves. The edits must still be there when the
  // order is opened again.
  await packer.press('Back');
  await packer.press('In progress');
  await packer.press(begun);
  expect(await valueOf(packer)).toBe('1');
  await packer.press('Check result');
  await packer.press('Retry original command');
  await packer.miss('Check result');
  await packer.miss('Discard unsaved edits');

  await packer.type(packer.field(quantity).first(), '2');
  await packer.inFront(false);
  await packer.inFront(true);
  await expect.poll(() => valueOf(packer)).toBe('2');
  await packer.press('Back');
  await packer.see(/^Save or explicitly discard edits/);
  await packer.press('Discard unsaved edits');
  // Discarding returns to what was last saved, the 1 from the retried command, and not to an empty
  // field.
  await expect.poll(() => valueOf(packer)).toBe('1');
  await packer.type(packer.field('Batch reference').first(), 'L-7');
  await fault({ kind: 'lose', ms: 30000, method: 'POST', path: '/businesses/*/portions/*/fulfillment/' });
  await packer.press('Save preparation facts');
  // The save has to be in the ledger before the page is reloaded. Otherwise the reload could stop
  // it on its way, and there would be no result to find.
  await expect.poll(() => written(before)).toHaveLength(2);
  await packer.reload();
  await packer.press('Check result');
  await packer.miss('Check result');
  await packer.workIn('Tajikistan', 'Dushanbe');
  await toOrder(packer, begun);
  await expect.poll(() => packer.field('Batch reference').first().inputValue()).toBe('L-7');
  expect(await written(before)).toEqual(['preparation', 'preparation']);
});

test('a seller turns an order down, and sees that it is over', async () => {
  const before = (await written()).length;
  const owner = await atOrder(orderOf(14, demoPoints.greensBack), demo.owner);
  await owner.press('Cannot fulfill this portion');
  await owner.press('Melon');
  await owner.type('Reason / note', 'Sold out');
  await owner.inFront(false);
  await owner.inFront(true);
  await fault({ kind: 'refuse', status: 409, code: 'fulfillment_revision_conflict', method: 'POST', path: '/businesses/*/portions/*/fulfillment/reject' });
  await owner.press('Reject this portion');
  await owner.see('The order changed. Review the current items.');
  await owner.press('Cannot fulfill this portion');
  // The form closes on the refusal, but the reason typed before is there when it is opened again.
  expect(await owner.field('Reason / note').inputValue()).toBe('Sold out');
  await owner.press('Reject this portion');
  await owner.see('Order history');
  await owner.see('Rejected');
  // The refused press left no entry, so the ledger shows a single rejection.
  expect(await written(before)).toEqual(['reject']);
});

test('a seller comes back from an order to the others in work', async () => {
  const owner = await atWork();
  await owner.press('Bahor Greens · DEMO');
  await owner.press('Open orders');
  await owner.press('Open all orders');
  await owner.press('In progress');
  await owner.press(packed);
  await owner.see('Hand over order');
  await owner.press('Back');
  // Back returns to the list the order was opened from, so the order is in sight at once. From the
  // shorter way below, the list in progress has to be opened first.
  await owner.see(packed);
  await owner.press('Back');
  await owner.press('Open orders');
  await owner.press(packed);
  await owner.see('Hand over order');
  await owner.press('Back');
  await owner.press('In progress');
  await owner.see(packed);
});

test.each([
  [500, 'Could not update details.'],
  [409, 'Recipient details are not available yet'],
])('an order says why nobody is seen who comes for it: %i', async (status, words) => {
  await courierComes();
  // Every read of the pickup within reach of this test has to fail, as the page may ask again. The
  // status alone differs between the two cases: 500 is shown as trouble, 409 as a courier who
  // isn't known yet.
  await fault({ kind: 'refuse', status, code: 'pickup_unknown', method: 'GET', path: '/assignments/*/pickup', times: 99 });
  const owner = await atOrder(packed, demo.owner);
  await owner.see(words);
});

test('an owner thinks again about an order that was declined, and gives it to an employee', async () => {
  const owner = await atWork();
  await owner.press('Test business · DEMO');
  await owner.see('Open orders');
  await workOffer({ business: demoBusinesses.bakery.id, venue_kind: 'SHOPPING_CENTER' });
  await owner.press('DECLINE');
  await owner.miss('Time to decide');
  await owner.press('Products');
  await owner.press('Additional actions');
  await owner.press(/^Business tools/);
  await owner.press('My work offers');
  await owner.press('Details');
  // The declined offer stays closed, and a new one has to be issued and accepted before the work
  // can be passed on.
  await owner.press('Issue a new Business offer');
  await owner.press('ACCEPT');
  await owner.press('Farhod Yusupov · DEMO');
  await owner.miss('Farhod Yusupov · DEMO');

  // The employee has to accept in turn. Until then the order isn't theirs to prepare, so this page
  // is opened after the owner has chosen them.
  const packer = await atWork(demo.packer);
  await packer.press('Test business · DEMO');
  await packer.press('My business');
  await packer.press('My work offers');
  await packer.press('ACCEPT');
  await packer.miss(/^ACCEPT$/);
  await packer.press('Details');
  await prepare(packer, '6');
  await packer.press('Save preparation facts');
  await packer.press('Order ready');
  await packer.see('Hand over order');
});

test('a seller photographs what the courier has taken and not confirmed', async () => {
  await courierComes();
  const owner = await atOrder(packed, demo.owner);
  await owner.press('Live app camera');
  await owner.press('Capture and submit');
  await owner.press('Confirm this photo');
  // The photo counts as sent when it is the newest entry of the ledger, so nothing else may be
  // written in the meantime.
  await expect.poll(async () => (await ledger()).at(-1)?.path).toMatch(/\/pickup\/evidence$/);
  await owner.press('Back');
});

test('a person founds a business, and joins another', async () => {
  const seller = await atWork(demo.seller);
  await seller.press('Bahor Greens · DEMO');
  await seller.press('My business');
  await seller.see('View business');
  await seller.press('Accept scoped membership invitation');
  await seller.miss('Accept scoped membership invitation');
  await seller.press('Back');
  await seller.press('Additional actions');
  await seller.press('Choose business');
  await seller.press('Additional actions');
  await seller.press(/^Choose business/);
  await seller.see('Test business · DEMO');
  await seller.press('Back');
  await seller.press('My business');
  await seller.press('Additional actions');
  await seller.press(/^Business tools/);
  await seller.press('Business and locations');
  await seller.press('Keldora Market · DEMO');
  await seller.type('Business name', 'Berries');
  // Back doesn't leave while the name is unsaved. The form stays open with its text, and the
  // business is created from it.
  await seller.press('Back');
  await seller.see(/^Save or explicitly discard edits/);
  await seller.press('Create own Business');
  await seller.see('Berries');
  await seller.press('Back');
  await seller.see('Berries');
});
