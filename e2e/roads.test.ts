/*
 * Reads one way through the town before the map is loaded, with the map, and while the routing
 * service refuses, then once more after it has come back.
 */
import { expect, test } from 'vitest';
import { market } from './market';

const { atMarket, fault } = market();

test('a way through the town follows its streets, and is a straight line that says so while the service is gone', async () => {
  const buyer = await atMarket();
  await buyer.see('Basket');
  await buyer.page.evaluate(() => (location.hash = 'road'));
  // What is known of the way needs no map.
  await buyer.see(/^Map unavailable/);
  await buyer.see('Turn right: Garden Street');
  await buyer.press('Download map and directions');
  await buyer.page.locator('canvas').waitFor();
  await buyer.see('Turn right: Garden Street');
  await buyer.see('1.27 km');
  await buyer.look();

  // The refusals run out after two requests. The first press therefore gets the straight line,
  // 1.04 instead of 1.27, and the second gets the streets again.
  await fault({ kind: 'refuse', path: '/routing/route', times: 2 });
  await buyer.press('Read directions');
  await buyer.see('1.04');
  await buyer.miss('You have arrived');
  await buyer.see(/^Verified access is not confirmed/);
  await buyer.look();

  await buyer.press('Read directions');
  await buyer.see('You have arrived');
  expect(await buyer.page.locator('canvas').count()).toBe(1);
});
