/*
 * Takes product lists from a file through the whole import: choosing the file, naming its columns,
 * correcting and deciding rows, and recording them as products. The tables are made in memory and
 * handed to the app by `pick`, after `openImport` has led the seller from their businesses to the
 * import screen. The tests share one market, so what an earlier one records stays in the business
 * for the later ones. Other people's changes and lost answers are brought in from outside, through
 * `elsewhere` and `fault`.
 */
import { writeXlsx } from 'hucre/xlsx';
import { expect, test } from 'vitest';
import { demoBusinesses } from '../core/demo';
import { market } from './market';

const { atWork, fault, elsewhere } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

/** A price list as a shop's till writes it: its own name above the columns, and two thousand articles below. */
async function priceList(): Promise<Table> {
  // With the five special articles below, these 1995 make 2,000. Prices go up by halves from 1
  // (Herb 1) to 45.5 (Herb 90), and begin again at 1 with Herb 91.
  const goods = Array.from({ length: 1995 }, (_row, index) => [`Herb ${index + 1}`, 1 + (index % 90) / 2]);
  // The shop's name is row 1 and the headings are row 2, so Basil is row 3 and Dill row 4, the
  // numbers that the test looks for. Basil has no usable price, Dill is on sale already, and one
  // article has no name: each needs a different decision.
  const rows = [['Bahor Greens'], ['Article', 'Price'], ['Basil', '?'], ['Dill', 4.2], ['', 3], ['Thyme', 5.5], ['Rue', 2], ...goods];
  return { name: 'Price list.xlsx', mimeType: 'application/octet-stream', buffer: Buffer.from(await writeXlsx({ sheets: [{ name: 'Till', rows }] })) };
}

/**
 * Begins where the businesses of a city are listed, so after a reload `workIn` has to come first.
 */
async function openImport(seller: Seller) {
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Import products');
}

type Table = { name: string; mimeType: string; buffer: Buffer };
const csv = (text: string): Table => ({ name: 'list.csv', mimeType: 'text/csv', buffer: Buffer.from(text) });

/** The system's window for files puts the app into the background, as on a phone. */
async function pick(seller: Seller, table: Table, way = 'Choose file') {
  // Listens before the press, or the chooser could open unheard.
  const chooser = seller.page.waitForEvent('filechooser');
  await seller.press(way);
  const window = await chooser;
  await seller.inFront(false);
  await window.setFiles(table);
  await seller.inFront(true);
}

test('a price list of 2,000 rows: a page of it is corrected, decided and recorded, and stands among the products', async () => {
  const seller = await atWork();
  await openImport(seller);
  await pick(seller, await priceList());
  await seller.type('Name column', 'Article');
  await seller.type('Price column', 'Price');
  await seller.press(/^Herbs.*bunch/);
  await seller.press('Upload for review');

  await seller.press(/^Basil/);
  await seller.see('Enter the price as a number above zero.');
  await seller.type('Price column', '4,5');
  // The corrected price has to outlast leaving the row: the draft is made only after it is opened
  // again.
  await seller.press('Back');
  await seller.press(/^Basil/);
  await seller.press('Create a draft');
  await seller.see('3 · Basil · Decision saved');
  await seller.press('Back');
  await seller.press(/^Dill/);
  await seller.see(/^This product is in the file twice, or on sale already/);
  await seller.press('Additional actions');
  await seller.press('Update existing item');
  await seller.see('4 · Dill · Decision saved');
  await seller.press('Back');
  // Herb 25 is the 30th article, far down the first page; coming back from it must not throw the
  // list to its top.
  await seller.press(/^Herb 25/);
  await seller.press('Back');
  await seller.inSight('Herb 25');
  // The article without a name is listed with a dash in its place, followed by its price, 3.
  await seller.press(/^— ?3/);
  await seller.press('Additional actions');
  await seller.press('Skip row');
  await seller.press('Back');
  await seller.press('Commit the decided rows on this page');
  await seller.see('Recorded');

  await seller.press('Next page');
  await seller.inSight('Herb 26');
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
  await openImport(seller);
  await seller.press('Additional actions');
  // 2000 counts the articles alone, without the shop's name and the headings. After the reload the
  // import has to be found in the list of earlier ones.
  await seller.press(/XLSX · 2000/);
  await seller.see('Recorded');

  await seller.press('Back');
  await seller.press('Back');
  await seller.press('Products');
  await seller.press(/^Row 4, stall 12/);
  await seller.see('Basil');
  // The correction typed as 4,5 with a decimal comma ends up as this price.
  await seller.see('4.50 TJS');
  await seller.see('4.20 TJS/bunch');
});

test('a file that can’t be taken says why, and an upload whose answer was lost is found again', async () => {
  const seller = await atWork();
  await openImport(seller);
  await pick(seller, csv(''));
  await seller.see(/^This file is empty or larger than 10 MB/);
  // The columns are parted by semicolons, so the comma can stay inside the price.
  await pick(seller, csv('Article;Price\nBasil;4,50'));
  await seller.press('Upload for review');
  await seller.see(/^One of these columns isn’t in the file/);
  await seller.type('Name column', 'Article');
  await seller.press('Additional actions');
  // A refused second file must not push out the good one: the upload below still finds Basil.
  await pick(seller, csv(''), 'Choose another file');
  await seller.see(/^This file is empty or larger than 10 MB/);
  // The service takes the upload but its answer never arrives, so the app has to ask what became
  // of it instead of sending the file again.
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/imports' });
  await seller.press('Upload for review');
  await seller.press('Check result');
  await seller.press(/^Basil/);
  await seller.see('2 · Basil · Needs reconciliation');
});

test('rows are decided and recorded while others change the business', async () => {
  const seller = await atWork();
  await openImport(seller);
  await pick(seller, csv('name,price\nSavory,5'));
  await seller.press(/^Herbs.*bunch/);
  await seller.press('Upload for review');
  await seller.press(/^Savory/);

  const { read, write } = await elsewhere('owner');
  const business = `/businesses/${demoBusinesses.greens.id}`;
  const changeAnything = async () => {
    const { items } = (await read(`${business}/warehouse/references/skus`)).data as { items: { id: string }[] };
    // A fresh reference makes each call a new lot, so the second change is a real one too. It has
    // nothing to do with the Savory row.
    const lot = { sku_id: items[0]!.id, reference: crypto.randomUUID(), received_at: '2026-12-01T08:00:00Z', state: 'USABLE' };
    // Word of it comes late.
    await fault({ kind: 'late', method: 'GET', path: '/businesses/*/operations/context', ms: 4000 });
    // Without this check a refused write would leave the business as it was, and the test would
    // prove nothing.
    expect((await write('POST', `${business}/inventory/lots`, { ...lot, reason: 'Seen' })).status).toBe(200);
  };
  await changeAnything();
  await seller.press('Create a draft');
  await seller.see('2 · Savory · Decision saved');
  await seller.press('Back');
  // A second change, because the seller's app may have caught up with the first; recording has to
  // cope with one of its own.
  await changeAnything();
  await seller.press('Commit the decided rows on this page');
  await seller.see('Recorded');
  await seller.press('Go to products');
  await seller.see('Savory');
});

/** Nobody may put more than this on a shelf. */
async function limitShelf(shelf: string, configured_capacity: string) {
  const { read, write } = await elsewhere('owner');
  const storage = `/businesses/${demoBusinesses.greens.id}/storage`;
  const { items: houses } = (await read(`${storage}/facilities`)).data as { items: { id: string }[] };
  const house = `${storage}/facilities/${houses[0]!.id}`;
  const { items } = (await read(`${house}/schema`)).data as { items: { id: string; address: string; data: object }[] };
  // An unknown address gives undefined, and taking it apart throws, so a mistyped shelf stops the
  // test here.
  const { id, address, data } = items.find(each => each.address === shelf)!;
  // The other facts are sent along with the new capacity. Both writes name revision 1, so the
  // shelf and the house must not have been changed before.
  await write('PUT', `${storage}/locations/${id}`, { expected_revision: 1, reason: 'Small', address, facts: { ...data, configured_capacity } });
  expect((await write('POST', `${house}/publish`, { expected_revision: 1, reason: 'Small' })).status).toBe(200);
}

test('what is wrong with a row can be put right where it is told', async () => {
  await limitShelf('A-01-2', '60');
  const seller = await atWork();
  await openImport(seller);
  // Each row has its own faults: "a dozen" is no number, and Apples come by the bunch where the
  // catalogue sells them by kg.
  await pick(seller, csv('name,price,unit,count\nLovage,5,kg,a dozen\nApples,9,bunch,3'));
  await seller.type('Base unit', 'unit');
  await seller.type('Measured opening quantity column', 'count');
  await seller.press('Upload for review');
  await seller.press(/^Apples/);
  await seller.see('In the ZUNA catalogue this product is sold by another unit: kg.');
  await seller.press('Back');

  await seller.press(/^Lovage/);
  await seller.press(/^Herbs.*kg/);
  // On the upload form this field took the name of a column; on a row it takes the value itself,
  // so 12 replaces "a dozen".
  await seller.type('Measured opening quantity column', '12');
  await seller.press('I confirm the opening count and its date');
  await seller.press('Store by the fountain');
  await seller.press('A-01-2');
  await seller.press('Create a draft');
  await seller.see(/^Enter the counted quantity, and the date and time of the count/);
  await seller.press('Counted now');
  // Polled, since the switch may follow the press a moment later.
  await expect.poll(() => seller.page.getByRole('switch', { checked: true }).count()).toBe(1);
  await seller.press('Create a draft');
  await seller.see(/^Known mass or dimensions exceed the storage limit/);
  // On the shelf limited to 60 above, 12 kg were refused; 2 kg have to pass.
  await seller.type('Measured opening quantity column', '2');
  await seller.press('Create a draft');
  await seller.see('2 · Lovage · Decision saved');
});
