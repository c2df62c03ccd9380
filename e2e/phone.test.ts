import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { startCore } from '../core/service';
import { phone } from './phone';

test('on a phone a seller signs in, photographs a product and puts it on sale', async () => {
  const core = await startCore({ port: 0 });
  const seller = await phone(core.url);
  await seller.signIn(demoPeople.owner);
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.press('Row 4, stall 12');
  await seller.press('Edit · Melon');
  await seller.press('Product photo');
  await seller.cameraOpens();
  await seller.press('Capture and submit');
  await seller.press('Confirm this photo');
  await seller.see('Current');
  await seller.press('More photos');
  await seller.see('Remove photo 1');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');
  expect(seller.failures).toEqual([]);
  await core.close();
});
