/*
 * Disturbs the network beneath a running app with Playwright routes, and checks what the screens
 * show then and once it is well again. One test blocks a single script, one blocks every script
 * after the home has loaded, and one spoils a JSON answer. A route stays in force until `unroute`
 * is called with its pattern.
 */
import { expect, test } from 'vitest';
import { market } from './market';

const { atWork } = market();

test('a screen whose code cannot be loaded says so, and comes by itself once it can', async () => {
  const owner = await atWork();
  const code = /\/Settings-\w+\.js$/;
  await owner.page.route(code, route => route.abort());
  await owner.press('Additional actions');
  await owner.press('Profile');
  await owner.press('Settings');
  await owner.see(/^This page could not be loaded/);
  await owner.page.unroute(code);
  await owner.see('Sign out');
});

test('orders open at once after a look at the home, whatever the line does then', async () => {
  const owner = await atWork();
  const { page } = owner;
  const code = /\.js$/;
  // Plus 1 for a script asked for, minus 1 for one finished. Zero could also mean that nothing has
  // begun, so the map script is awaited before the poll.
  let underWay = 0;
  page.on('request', request => void (underWay += Number(code.test(request.url()))));
  page.on('requestfinished', request => void (underWay -= Number(code.test(request.url()))));
  const lastWords = page.waitForRequest(/\/map-\w+\.js$/);
  await owner.press('Bahor Greens · DEMO');
  await owner.see('Order to accept');
  await lastWords;
  await expect.poll(() => underWay).toBe(0);
  await page.route(code, route => route.abort());
  await owner.press('Products');
  await owner.see('Choose a point to view products');
});

test('an answer that the app cannot read is told where it is missed, and read again', async () => {
  const owner = await atWork();
  const { page } = owner;
  const context = /\/operations\/context$/;
  await page.route(context, async route => {
    const answer = await route.fetch();
    // Still valid JSON, but with a number for the permissions.
    await route.fulfill({ response: answer, json: { ...(await answer.json()), permissions: 7 } });
  });
  await owner.press('Bahor Greens · DEMO');
  await owner.see(/^The service answered with something that this app can’t read/);
  await page.unroute(context);
  await owner.press('Bahor Greens · DEMO');
  await owner.see('Order to accept');
  await expect.poll(() => page.getByText('can’t read').count()).toBe(0);
});
