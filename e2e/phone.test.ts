import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';

const { phone, fault, ledger } = market();

const photos = async () => (await ledger()).filter(({ path }) => path.endsWith('/primary-photo')).length;

async function photographed(product: string) {
  const seller = await phone();
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.press('Row 4, stall 12');
  await seller.press(`Edit · ${product}`);
  await seller.press('Product photo');
  await seller.cameraOpens();
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  return seller;
}

test('on a phone a seller signs in, photographs a product and puts it on sale', async () => {
  const seller = await photographed('Melon');
  await seller.see('Current');
  await seller.press('More photos');
  await seller.see('Remove photo 1');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');
  expect(seller.failures).toEqual([]);
});

test('a photo on its way when the phone died is there once', async () => {
  const before = await photos();
  await fault({ kind: 'lose', ms: 30000, path: '/businesses/*/offers/*/primary-photo' });
  const dying = await photographed('Dill');
  await expect.poll(photos).toBe(before + 1);
  const seller = await dying.restart();
  await seller.press('Check result');
  await seller.miss('Check result');
  expect([await photos(), seller.failures]).toEqual([before + 1, []]);
});
