/*
 * Works through a warehouse on screen, from receipts, counts, returns and transfers to the plan of
 * a storage hall, and compares the result with the books. Most writes go through one helper that
 * loses the answer, has the result looked up and checks that the ledger grew by exactly one. A
 * second helper reads and writes without a screen, to prepare goods, to act as somebody else
 * meanwhile, or to read the final positions. The last test adds up what lies in stock and what is
 * on offer, and the two must be equal.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople } from '../core/demo';
import { sum } from '../core/stock/amounts';
import type { SellerOffer } from '../src/runtime/records/offers';
import type { InventoryPosition, WarehouseReference } from '../src/runtime/records/warehouse';
import { market } from './market';

const { person, atWork, fault, ledger, elsewhere } = market();
type Person = Awaited<ReturnType<typeof atWork>>;

async function openTool(keeper: Person, tool: RegExp, business = 'Bahor Greens · DEMO') {
  await keeper.press(business);
  await keeper.press('Additional actions');
  await keeper.press('Business tools');
  await keeper.press(tool);
}

/** The answer to a press never arrives: what became of it is looked up, and it counts once. */
async function pressAndLose(keeper: Person, name: string, path = 'inventory') {
  // Forms under storage name this button differently from the others, so the path decides which
  // one to press.
  const settle = path.startsWith('storage') ? 'Check result' : 'Read original result';
  // Taken before the press, so that the count at the end has something to be compared with. A
  // lookup that sent the operation again would make it two more and fail.
  const before = (await ledger()).length;
  await fault({ kind: 'lose', method: 'POST', path: `/businesses/*/${path}` });
  await keeper.press(name);
  await keeper.press(settle);
  // Waits until the matter is settled. Only then is the ledger read, and it is read once, without
  // polling.
  await keeper.miss(settle);
  expect((await ledger()).length).toBe(before + 1);
}

const greens = `/businesses/${demoBusinesses.greens.id}`;

/** Somebody who looks into the books, and does things there, without a screen. */
async function bookkeeper(business = greens, name: 'owner' | 'seller' = 'owner') {
  const { read, write } = await elsewhere(name);
  const list = async <Row>(path: string) => (await read(business + path)).data['items'] as readonly Row[];
  return {
    list,
    // The limit has to hold the two hundred crates counted further down together with everything
    // else in the business.
    positions: () => list<InventoryPosition>('/inventory/positions?limit=1000'),
    references: (kind: string, more = '') => list<WarehouseReference>(`/warehouse/references/${kind}?limit=500${more}`),
    async write(path: string, body: object) {
      // The body comes last, so it may bring a reason of its own. Status 200 is checked here, and
      // callers can use the data at once.
      const { status, data } = await write('POST', business + path, { reason: 'Seen', ...body });
      expect(status).toBe(200);
      return data;
    },
  };
}

// The quantities run on from step to step: 12 are received at A-01-1 and 5 of them moved to
// A-02-1, which leaves 7. The count finds 6, so the adjustment takes one away there and leaves the
// 5 alone.
test('one article is made, received, put away, counted and corrected, though no answer arrives', async () => {
  const keeper = await atWork();
  await openTool(keeper, /^Inventory and warehouse/);
  await keeper.press(/^Store by the fountain/);
  await keeper.press('Additional actions');
  await keeper.press('Physical operation');

  await keeper.press('Additional actions');
  await keeper.press('Receipt setup');
  await keeper.press('Create a stock product');
  await keeper.press(/^Dill/);
  await keeper.type('Stock product name', 'Dill, washed');
  await keeper.type('Reason / physical evidence', 'Spring');
  await pressAndLose(keeper, 'Confirm stock product metadata');
  await keeper.see(/^Metadata saved/);

  await keeper.press(/^Physical operation:/);
  await keeper.press('Confirm actual receipt');
  await keeper.press('A-01-1');
  await keeper.type('Actual quantity', '12');
  await pressAndLose(keeper, 'Confirm this actual quantity');

  await keeper.press(/^Physical operation:/);
  await keeper.press('Put goods away');
  await keeper.press('A-01-1');
  await keeper.press(/^Destination address/);
  await keeper.press('A-02-1');
  await keeper.type('Actual quantity', '5');
  await pressAndLose(keeper, 'Confirm this actual quantity');
  await keeper.inSight('Server operation receipt');

  await keeper.press('Blind stock count');
  await keeper.press(/^Dill, washed/);
  await keeper.type('Reason / physical evidence', 'Evening');
  await pressAndLose(keeper, 'Start a blind count');
  await keeper.inSight('Current state');
  // The field is found by its role and the start of its name, because the name goes on after the
  // article.
  await keeper.type(keeper.page.getByRole('textbox', { name: /^Dill, washed/ }), '6');
  await keeper.press('Counting ended now');
  await pressAndLose(keeper, 'Save actual counts for review');
  await pressAndLose(keeper, 'Confirm the reconciled adjustment');

  // The article was made in this test, so its name alone separates it from other stock. The order
  // of the two addresses is checked as well.
  const held = (await (await bookkeeper()).positions()).filter(({ name }) => name === 'Dill, washed');
  expect(held.map(({ address, quantity }) => [address, quantity])).toEqual([
    ['A-01-1', '6'],
    ['A-02-1', '5'],
  ]);
});

test('scanned goods are received, and moved to where they belong', async () => {
  const keeper = await atWork();
  await keeper.press('Bahor Greens · DEMO');
  // Both errands begin with the same code and facility and differ only in the purpose. The helper
  // stops where an address has to be chosen.
  const scanFor = async (purpose: string) => {
    await keeper.press('Scanner');
    await keeper.press(/^Add assortment/);
    await keeper.press(purpose);
    await keeper.type('Code', '2000000000015');
    await keeper.press('Read code');
    await keeper.see('Dill');
    await keeper.press('Review operation');
    await keeper.press(/^Store by the fountain/);
    await keeper.type('Reason / physical evidence', 'Morning');
  };
  await scanFor('Receive goods');
  await keeper.press('A-03-2');
  await pressAndLose(keeper, 'Confirm this actual quantity');
  await keeper.press('Back');

  // No quantity is typed for either errand, so one scan stands for 1. The same piece is received
  // at A-03-2 and then moved to A-03-3.
  await scanFor('Move / replenish');
  await keeper.press('A-03-2');
  await keeper.press('A-03-3');
  await pressAndLose(keeper, 'Confirm this actual quantity');

  const held = await (await bookkeeper()).positions();
  // Takes in every address of row A-03: the emptied A-03-2 must not be listed any more, and other
  // goods in that row would break this.
  expect(held.filter(({ address }) => address.startsWith('A-03')).map(({ name, address, quantity }) => [name, address, quantity])).toEqual([
    ['Dill', 'A-03-3', '1'],
  ]);
});

// Four cucumbers are used up, come back to the returns address, pass inspection and return to the
// shelf they left, A-01-3. Each step needs the one before it: a return refers to the consumption,
// and the inspection to the return.
test('goods come back, are inspected and counted in their packs, and refill a shelf, though no answer arrives', async () => {
  const keeper = await atWork();
  const confirm = async (quantity: string) => {
    await keeper.type('Actual quantity', quantity);
    await pressAndLose(keeper, 'Confirm this actual quantity');
  };
  const choosePlace = async (end: RegExp, address: string) => {
    await keeper.press(end);
    // The same address can be offered more than once on the page, and the first one is taken.
    await keeper.page.getByRole('radio', { name: address }).first().click();
  };
  const turnTo = async (tab: string) => {
    await keeper.press('Additional actions');
    await keeper.press(tab);
  };
  await openTool(keeper, /^Inventory and warehouse/);
  await keeper.press(/^Store by the fountain/);
  await turnTo('Physical operation');
  await keeper.press(/^Physical operation:/);
  await keeper.press('Record consumption without sale revenue');
  await keeper.press(/^Cucumbers/);
  await keeper.page.getByRole('radio', { name: 'A-01-3' }).click();
  await keeper.type('Reason / physical evidence', 'For the soup');
  await confirm('4');

  await keeper.press(/^Physical operation:/);
  await keeper.press('Receive returned goods');
  await keeper.page.getByRole('radio', { name: /^RETURNS/ }).click();
  // Picks the earlier consumption by its quantity, which is why the same 4 is used throughout.
  await keeper.page.getByRole('radio', { name: /: 4 / }).click();
  await confirm('4');

  await keeper.press(/^Physical operation:/);
  await keeper.press('Inspect return and restock');
  await choosePlace(/^Source address/, 'RETURNS');
  await choosePlace(/^Destination address/, 'A-01-3');
  await keeper.press('Use the last returned-goods receipt');
  // Thirteen characters, enough for the minimum of ten named in the label.
  await keeper.type('Inspection findings (at least 10 characters)', 'Fresh and dry');
  await confirm('4');

  await turnTo('Stock');
  await keeper.press(/^Cucumbers/);
  await keeper.press('Review counted storage units');
  await keeper.type(keeper.page.getByRole('textbox', { name: /1 / }), '70');
  await keeper.type('Reason / physical evidence', 'Counted in crates');
  await pressAndLose(keeper, 'Confirm the actual storage units');

  await turnTo('Shelf replenishment');
  await choosePlace(/^Destination address/, 'A-03-1');
  // Below 5 the shelf is to be refilled, up to 10 and to no more than 20. The 10 confirmed further
  // down is that target.
  await keeper.type('MIN: trigger below this usable quantity', '5');
  await keeper.type('TARGET: desired usable quantity', '10');
  await keeper.type('MAX: maximum usable quantity', '20');
  await choosePlace(/^Source address/, 'A-01-3');
  await keeper.type('Reason / physical evidence', 'Sells fast');
  await pressAndLose(keeper, 'Save prospective rule revision', 'warehouse/replenishment-rules');
  await keeper.see(/^Cucumbers.*/);
  // The path given for the rule covers making a plan as well, but the loss has to be set up anew
  // for this press.
  await pressAndLose(keeper, 'Create an internal plan', 'warehouse/replenishment-rules');
  await keeper.type('Actual quantity', '10');
  await keeper.press('Review actual replenishment');
  await pressAndLose(keeper, 'Confirm this actual quantity', 'warehouse/replenishment-tasks/*/confirm');
  await keeper.see('Done');

  await turnTo('Shelf replenishment');
  // Saves the rule a second time, now with its answer arriving, to see that the advice and the
  // plan still work after a refill has been done.
  await keeper.type('Reason / physical evidence', 'Sells faster');
  await keeper.press('Save prospective rule revision');
  await keeper.press('Current replenishment advice');
  await keeper.press('Create an internal plan');
  await keeper.inSight('Server operation receipt');
});

const aLot = { reference: 'Crate 0', received_at: '2026-12-01T08:00:00Z', state: 'USABLE' };

// Each of 200 crates holds 10 and is counted as 9.5, while seven are sold from at different
// moments. What matters is whether a sale came before or after counting ended: a count already
// includes the earlier ones, and the later ones must still come off it.
test('two hundred positions are counted while others go on selling, and a locked phone loses none of them', async () => {
  const books = await bookkeeper();
  const [house] = (await books.references('facilities')).filter(({ name }) => name?.startsWith('Cold room'));
  // The same address may exist in several facilities, so the search is kept to the one just found.
  const shelf = (await books.references('locations', `&facility_id=${house!.id}`)).find(({ address }) => address === 'A-03-4')!;
  const tomatoes = (await books.references('skus', '&q=tomatoes'))[0]!;
  const goods = { sku_id: tomatoes.id, unit: 'kg', source_state: 'AVAILABLE', destination_state: 'AVAILABLE', destination_revision: 1 };
  // What an item brings replaces the shared values. Every call gets a new operation id, so two
  // equal sales stay two movements.
  const move = (kind: string, item: object) =>
    books.write(`/inventory/movements/${kind}`, { operation_id: crypto.randomUUID(), origin: {}, items: [{ ...goods, ...item }] });
  const lots: string[] = [];
  for (let number = 1; number <= 200; number += 1) {
    const lot = { ...aLot, sku_id: tomatoes.id, reference: `Crate ${number}` };
    // The ids are kept in order of making and counted from zero: lots[150] is Crate 151.
    lots.push(String((await books.write('/inventory/lots', lot))['id']));
    await move('RECEIVE', { lot_id: lots.at(-1), quantity: '10', destination_location_id: shelf.id });
  }
  const here = async () => (await books.positions()).filter(({ address, quantity }) => address === 'A-03-4' && quantity !== '0');
  const task_id = crypto.randomUUID();
  // The positions are listed when the count begins. Positions at zero are left out, so the screen
  // should show 200 lines.
  await books.write('/inventory/counts', { task_id, location_id: shelf.id, position_ids: (await here()).map(({ id }) => id), blind: true });
  const sell = (lot: number) => move('STOCK_ONLY', { lot_id: lots[lot], quantity: '1', source_location_id: shelf.id });

  const keeper = await atWork();
  await openTool(keeper, /^Inventory and warehouse/);
  await keeper.press(/^Cold room/);
  await keeper.press('Additional actions');
  await keeper.press('Tasks');
  await keeper.press(/^Stock count/);
  await keeper.press('Open this count');
  const lines = keeper.page.getByRole('textbox', { name: /Crate \d+ / });
  // Counted from zero, this is the two hundredth line. Typing begins only when the whole list is
  // there.
  await lines.nth(199).waitFor();
  for (let line = 0; line < 200; line += 1) {
    await keeper.type(lines.nth(line), '9.5');
    // Sells from the lots at 20, 70, 120 and 170 while the count is still going on.
    if (line % 50 === 20) await sell(line);
    if (line === 100) {
      // The phone is away after 101 lines have been typed, and a sale happens meanwhile. The lines
      // already typed must still be there when it returns.
      await keeper.inFront(false);
      await sell(150);
      await keeper.inFront(true);
    }
  }
  await keeper.press('Counting ended now');
  await keeper.type('Reason / physical evidence', 'Evening');
  // After the end of counting but before the counts are saved, so this kilogram is not part of the
  // 9.5.
  await sell(199);
  await keeper.press('Save actual counts for review');
  // Later still, between saving and confirming: the adjustment must be worked out from the stock
  // as it is then, not as it was when saved.
  await sell(198);
  await keeper.press('Confirm the reconciled adjustment');
  await keeper.see('Done');

  const quantities = (await here()).map(({ quantity }) => quantity);
  // Two were sold after counting had ended.
  expect(['9.5', '8.5'].map(each => quantities.filter(quantity => quantity === each).length)).toEqual([198, 2]);
});

async function amongSpices(who: { phone: string; password: string }) {
  const somebody = await person();
  await somebody.signIn(who);
  await somebody.workIn('Tajikistan', 'Khujand');
  await openTool(somebody, /^Inventory and warehouse/, 'Zarnisor Spices · DEMO');
  await somebody.press(/^Spice cupboard/);
  return somebody;
}

// Of the 8 kg sent, 7 arrive and 1 is declared lost on the way. Together they make up the 8, and
// only then is the transfer done for the receiver.
test('one reserves goods and sends them off, another receives them on a second phone', async () => {
  const sender = await amongSpices(demoPeople.seller);
  await sender.press('Additional actions');
  await sender.press('Tasks');
  await sender.press('Additional actions');
  await sender.press('Create an internal transfer');
  await sender.press(/^Almonds/);
  await sender.press('A-01-2');
  await sender.type('Actual quantity', '8');
  await sender.page.getByRole('radio', { name: sender.says(/^Spice cupboard/) }).click();
  await sender.press('A-03-4');
  await sender.type('Reason / physical evidence', 'For the back');
  await pressAndLose(sender, 'Reserve source for this internal transfer');
  // Reserving and picking are separate steps, and the quantity is asked for again because what is
  // actually picked may differ.
  await sender.type('Actual quantity', '8');
  await pressAndLose(sender, 'Confirm actual pick');

  // Signs in only after the pick, when there is something on its way to receive.
  const receiver = await amongSpices(demoPeople.owner);
  await receiver.press('Additional actions');
  await receiver.press('Tasks');
  await receiver.press(/^Almonds/);
  await receiver.type('Actual quantity', '7');
  await receiver.type('Reason / physical evidence', 'Came');
  await receiver.press('Confirm actual receipt');
  // The sender's page isn't reloaded. It has to learn by itself what was received on the other
  // phone before the rest can be written off.
  await sender.see(/^7 kg/);
  await sender.type('Actual quantity', '1');
  await pressAndLose(sender, 'Confirm actual transit loss');
  await receiver.see(/Done/);
});

test('a hall of 156 addresses is planned, looked at, made exactly so and published, though no answer arrives', async () => {
  const planner = await atWork();
  await openTool(planner, /^Storage/);
  await planner.press(/^New facility/);
  await planner.type('Name', 'North hall');
  await planner.type('Reason / evidence', 'Autumn');
  // Losing the answer here is the hardest case: the facility has no page of its own yet, and the
  // planner must still end up in it.
  await pressAndLose(planner, 'Create facility draft', 'storage/facilities');

  await planner.press('Additional actions');
  await planner.press('Create rack / level / bin range');
  // Only looks at what would be made. The addresses are written by the later press, after somebody
  // else has changed the business.
  await planner.press('Check addresses and conflicts');
  await planner.see('R01-L01-B01');
  // What others do meanwhile makes another version of the business, and no other hall.
  const other = await bookkeeper();
  await other.write('/inventory/lots', { ...aLot, sku_id: (await other.references('skus'))[0]!.id });
  await pressAndLose(planner, 'Create reviewed draft addresses', 'storage/facilities/*/ranges');
  await planner.press(/^R01-L01-B01/);
  await pressAndLose(planner, 'Publish reviewed schema revision', 'storage/facilities/*/publish');
  // Publishing was pressed for the hall, and the bin chosen before it has to show the new state.
  await planner.see(/^Bin · Published/);
});

test('a section is copied, and what is empty is closed, though no answer arrives', async () => {
  const planner = await atWork();
  await openTool(planner, /^Storage/);
  await planner.press(/^Summer tent/);
  // The plan can show an address more than once, and the pattern has no end, so the first match is
  // taken.
  const inPlan = (address: RegExp) => planner.page.getByRole('radio', { name: address }).first();
  await inPlan(/^A-01-1/).click();
  await planner.type('New section address', 'B-01-1');
  await planner.press('Check section copy');
  // The reason is asked for only once the copy has been checked, so this waits for the field
  // before typing.
  await planner.inSight('Reason / evidence');
  await planner.type('Reason / evidence', 'Second tent');
  await pressAndLose(planner, 'Create reviewed section copy', 'storage/facilities/*/sections');
  await inPlan(/^B-01-1/).click();
  await planner.press('Additional actions');
  await pressAndLose(planner, 'Archive selected empty address · B-01-1', 'storage/locations/*/archive');
  // Waits for the mark on this one address, so that the next step begins with the archive already
  // shown.
  await inPlan(/^B-01-1/).filter({ hasText: planner.says('Archived') }).waitFor();
  await pressAndLose(planner, 'Archive empty facility', 'storage/facilities/*/archive');
  // Nobody selected this address. It is archived because its whole facility was closed.
  await inPlan(/^A-03-4/).filter({ hasText: planner.says('Archived') }).waitFor();
});

// Making a lot interrupts a receipt that has been begun. Afterwards only the address and the
// quantity are filled in, so the operation and the cucumbers chosen before must have been kept.
test('a lot is made, and goods are received in it, though no answer arrives', async () => {
  const keeper = await atWork();
  await openTool(keeper, /^Inventory and warehouse/);
  await keeper.press(/^Store by the fountain/);
  await keeper.press('Additional actions');
  await keeper.press('Physical operation');
  await keeper.press(/^Physical operation:/);
  await keeper.press('Confirm actual receipt');
  await keeper.press(/^Cucumbers/);
  await keeper.press('Additional actions');
  await keeper.press('Receipt setup');
  await keeper.press('Create a lot for this product');
  await keeper.type('Lot reference', 'K-7');
  await keeper.press('Received now');
  await keeper.press('Declared usable');
  await keeper.type('Reason / physical evidence', 'From the field');
  await pressAndLose(keeper, 'Confirm lot metadata');
  await keeper.see(/^Metadata saved/);

  await keeper.press('A-02-4');
  await keeper.type('Actual quantity', '7,5');
  await pressAndLose(keeper, 'Confirm this actual quantity');
  const held = (await (await bookkeeper()).positions()).filter(({ address }) => address === 'A-02-4');
  // Typed as "7,5", it stands in the books as "7.5". Other goods may lie at the same address, so
  // the list only has to contain this pair.
  expect(held.map(({ name, quantity }) => [name, quantity])).toContainEqual(['Cucumbers', '7.5']);
});

// What is on offer has to equal what is available, over the whole business and not article by
// article. A movement that changed one side and not the other shows up here.
test('at the end of the day the books agree', async () => {
  for (const [business, name] of [[greens, 'owner'], [`/businesses/${demoBusinesses.spices.id}`, 'seller']] as const) {
    const books = await bookkeeper(business, name);
    const positions = await books.positions();
    const offers = await books.list<SellerOffer>('/offers?limit=100');
    // An offer without a stock quantity counts as nothing. The list is limited to 100 offers, so a
    // business with more would be added up short.
    const offered = sum(...offers.map(({ data }) => data.listing.stock_quantity ?? '0'));
    // Goods in another state, such as returns not yet inspected, can't be sold and stay out of the
    // sum.
    const lying = positions.filter(({ state }) => state === 'AVAILABLE').map(each => each.available_quantity ?? '0');
    // Without this, two empty lists would add up to the same and the test would prove nothing.
    expect(lying.length).toBeGreaterThan(0);
    expect(sum(...lying)).toBe(offered);
  }
});
