/*
 * Walks a seller through the scanner in a browser: counting stock, selling, making an offer,
 * activating a code and picking an order. `scanner` brings somebody to work, opens the business
 * and its scanner, and picks a mode if one is given; the tests go on from the page it returns. One
 * `market` serves them all, and its film holds the tomatoes code for the camera. An answer is lost
 * by awaiting `fault` just before the press that sends the request, after which the seller settles
 * the matter with Check result.
 */
import { expect, test } from 'vitest';
import { market } from './market';
import { filmOf } from './printed';

/**
 * Both end in a valid EAN-13 check digit: dill gives 2·1 + 1·3 = 5, and 5 more make 10; tomatoes
 * give 2·1 + 2·3 = 8, and 2 more make 10. Changing another digit means working out the last one
 * again.
 */
const [dill, tomatoes] = ['2000000000015', '2000000000022'];
const { atWork, fault, ledger } = market({ film: filmOf(tomatoes, 'ean13') });

async function scanner(mode?: string) {
  const seller = await atWork();
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Scanner');
  if (mode) {
    await seller.press(/^Add assortment/);
    await seller.press(mode);
  }
  return seller;
}

test('goods are counted by camera and by hand, and the list outlives the end of the app', async () => {
  const seller = await scanner('Stock count');
  await seller.press('Open camera scanner');
  await seller.see('Tomatoes');
  await seller.press('Close camera');
  await seller.press('Manual input / keyboard scanner');
  // Dill isn't on the film, so its name can only come from the typed code.
  await seller.type('Code', dill);
  await seller.press('Read code');
  await seller.see('Dill');
  // A second press so soon would count as the first.
  await seller.page.waitForTimeout(1000);
  // One from the code and one from this press make the 2 bunches.
  await seller.press('Add one more deliberately');
  await seller.see('2 bunches');
  // By then it is stored.
  await expect.poll(() => seller.canPress('Review operation')).toBe(true);
  // Whatever lived only in the page's memory is gone now, so the 2 bunches seen below must have
  // been kept elsewhere.
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Scanner');
  await seller.press(/^Add assortment/);
  await seller.press('Stock count');
  await seller.see('2 bunches');
  await seller.press('Review operation');
  await seller.see('Store or warehouse');
});

test('a keyboard scanner reads one code after the other', async () => {
  const seller = await scanner('In-store sale');
  // The field is clicked once, and the codes go to whatever has the focus. The second one is read
  // only if the field is focused and empty again after the first.
  await seller.field('Code').click();
  for (const [code, name] of [[dill, 'Dill'], [tomatoes, 'Tomatoes']] as const) {
    await seller.page.keyboard.type(code);
    await seller.page.keyboard.press('Enter');
    await seller.see(name);
  }
});

test('a code that nobody knows becomes an offer', async () => {
  const seller = await scanner();
  // The check digit is right (4·1 + 6·3 + 1·3 = 25, and 5 more make 30), so the code is well
  // formed and merely unknown.
  await seller.type('Code', '4600000000015');
  await seller.press('Read code');
  await seller.see('Unknown product');
  await seller.press('Review products');
  await seller.press(/^4600000000015/);
  await seller.press(/^Row 4, stall 12/);
  await seller.see('Choose product');
  // A wrong point isn't for good.
  await seller.press(/^Trading Point/);
  await seller.press(/^Row 7, stall 3/);
  await seller.see(/^Row 7, stall 3/);
  await seller.see('Choose product');
});

test('a scanned product whose answer was lost is made once, also when the app was ended meanwhile', async () => {
  const seller = await scanner();
  await seller.type('Code', dill);
  await seller.press('Read code');
  await seller.press('Review products');
  await seller.press(/^Dill/);
  await seller.press(/^Row 4, stall 12/);
  await seller.type('Unit price', '4.10');
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/offers' });
  await seller.press('Save');
  await seller.see('Check result');
  // `count` doesn't wait as `see` does, so it has to come after it.
  expect(await seller.page.getByRole('button', { name: seller.says('Check result') }).count()).toBe(1);
  await seller.reload();
  await seller.press('Check result');
  await seller.see('Product: recorded.');
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Scanner');
  await seller.press('Review products');
  await seller.see('Offer saved');
});

test('what was scanned for one buyer isn’t there for the next, though the answer was lost and the app ended', async () => {
  const seller = await scanner('In-store sale');
  await seller.type('Code', tomatoes);
  await seller.press('Read code');
  await seller.press('Review operation');
  // Playwright refuses to click when several elements match, so there must be exactly one product
  // to choose.
  await seller.page.getByRole('radiogroup', { name: seller.says('Products') }).getByRole('radio').click();
  await seller.press('Add item');
  await seller.press('Review current price and stock');
  await seller.press(/^Enter the full amount/);
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/sales' });
  await seller.press('Confirm recorded sale');
  await seller.see('Result is still unknown');
  await seller.reload();
  await seller.press('Check result');
  await seller.see('Sale of 12.80 TJS: recorded.');
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Quick sale');
  await seller.see(/^Dill/);
});

test('a code that a helper has prepared counts once somebody else has approved it', async () => {
  const owner = await scanner('In-store sale');
  await owner.press('Additional actions');
  await owner.see('KG-1');
  await owner.type('Reason', 'Checked at the shelf');
  await owner.press('Review and activate this code');
  await owner.miss('KG-1');
  await owner.press('Additional actions');
  await owner.press(/^Object type: /);
  // KG-1 has letters and a hyphen, which EAN-13 cannot hold.
  await owner.press('CODE128');
  await owner.type('Code', 'KG-1');
  await owner.press('Read code');
  await owner.see('Dill');
});

test('exactly these goods go to exactly this order, once, though the answer was lost', async () => {
  const seller = await scanner('Pick ZUNA order');
  await seller.type('Code', tomatoes);
  await seller.press('Read code');
  await seller.see('Tomatoes');
  await seller.press('Review operation');
  await seller.press('Tomatoes');
  await seller.press(/^Review this line/);
  await seller.press(/^Staging address/);
  await seller.type('Exact package label', 'A-1');
  await seller.type('Reason', 'Order');
  await fault({ kind: 'lose', path: '/businesses/*/inventory/order-lines/*/pick' });
  await seller.press('Confirm physical pick to staging');
  await seller.press('Check result');
  await seller.see('Pick receipt');
  // Check result has to find the first pick; if it picked again, there would be two entries.
  expect((await ledger()).filter(({ path }) => path.endsWith('/pick'))).toHaveLength(1);
});
