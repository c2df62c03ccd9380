/*
 * Lets a courier's receiving code run out while the packer's phone waits for it, and then has the
 * phone scan the code that follows. A second session of the packer prepares the order and later
 * reads the identifier of the challenge, while the phone works through the screens. What the
 * camera sees is a file that the test swaps near the end.
 */
import { copyFileSync } from 'node:fs';
import { test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { demoId } from '../core/market/goods';
import { prepareOrder } from '../core/orders/prepare';
import { market } from './market';
import { filmOf } from './printed';

const film = filmOf('Nothing that the app knows');
const { atWork, codeOf, codesLast, elsewhere, happens } = market({ film });

test('the camera reads the code that a courier shows once the first one has run out', async () => {
  const order = `${demoPoints.greensFront.id} 38`;
  const portion = demoId(`portion ${order}`);
  const collection = demoId(`collection ${portion}`);
  const colleague = await elsewhere('packer');
  await prepareOrder(colleague, demoBusinesses.greens.id, portion);
  await happens('courierComes');
  const packer = await atWork(demo.packer);
  await packer.press('Bahor Greens · DEMO');
  await packer.press('Open orders');
  await packer.press(new RegExp(`#${demoId(`order ${order}`).slice(-8).toUpperCase()}`));
  await packer.press('Release this order');
  await happens('courierGoesOn', collection);
  await packer.press('I see the current person shown here');
  await happens('courierGoesOn', collection);
  await packer.see('Code from the recipient’s app');
  await codesLast(0);
  await packer.inFront(false);
  await packer.inFront(true);
  await packer.miss('Code from the recipient’s app');
  await codesLast(300);
  await happens('courierGoesOn', collection);
  await packer.see('Code from the recipient’s app');

  const pickup = `/protocol/seller-pickups/${portion}/COURIER/${collection}?business_id=${demoBusinesses.greens.id}`;
  const { challenge_id } = (await colleague.read(pickup)).data['challenge'] as { challenge_id: string };
  // The phone was given the path of this film at the start, so the new picture is copied over it.
  // Its text can't be known earlier: it joins the current challenge and the courier's code, as in
  // ZUNA2:PICKUP_AUTHORIZATION:id:code.
  copyFileSync(filmOf(['ZUNA2', 'PICKUP_AUTHORIZATION', challenge_id, await codeOf(demo.courier)].join(':')), film);
  await packer.press('Scan pickup QR');
  await packer.see('Goods payment');
});
