/*
 * Checks what becomes of an accepted work offer when the app is closed before its answer is there.
 * Both tests make an offer, let the owner accept it while the answer is held back, reload the page
 * and settle the matter through 'Check result'. The market is shared, so counts are compared with
 * those taken at the start.
 */
import { expect, test } from 'vitest';
import { market } from './market';

const { atWork, workOffer, fault, ledger } = market();

type Person = Awaited<ReturnType<typeof atWork>>;

const accepted = async () => (await ledger()).filter(({ path }) => path.endsWith('/accept')).length;

// The last column is how many accepts the ledger gains before the reload: 1 if only the answer is
// lost, 0 if the request is held in the browser.
test.each<[string, (owner: Person) => Promise<unknown>, number]>([
  ['arrived', () => fault({ kind: 'lose', ms: 30000, path: '/work-offers/*/accept' }), 1],
  ['never arrived', ({ page }) => page.route(/\/accept$/, () => undefined, { times: 1 }), 0],
])('a write that %s when the app was closed on it is settled afterwards, and counts once', async (_name, hold, effects) => {
  const before = await accepted();
  await workOffer();
  const owner = await atWork();
  await owner.see('Time to decide');
  await hold(owner);
  // Listening starts before the press, or a quick request could be missed.
  const sent = owner.page.waitForRequest(/\/accept$/);
  await owner.press('ACCEPT');
  await sent;
  await expect.poll(accepted).toBe(before + effects);

  await owner.reload();
  await owner.press('Check result');
  if (effects === 0) await owner.press('Retry original command');
  await owner.miss('Check result');
  expect(await accepted()).toBe(before + 1);
  await owner.workIn('Tajikistan', 'Dushanbe');
});

test('a write that the server won’t tell about can be given up', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see('Time to decide');
  await fault({ kind: 'lose', path: '/work-offers/*/accept' });
  await owner.press('ACCEPT');
  await owner.see('Check result');
  await owner.reload();
  // Two refusals, one for each check: the first shows a failed update, the second offers to stop
  // waiting.
  await fault({ kind: 'refuse', path: '/work-offers/operations/readback', status: 404, times: 2 });
  await owner.press('Check result');
  await owner.see('Could not update details.');
  await owner.press('Check result');
  await owner.see(/can no longer be found out/);
  await owner.press('Stop waiting');
  await owner.miss('Check result');
  await owner.workIn('Tajikistan', 'Dushanbe');
});
