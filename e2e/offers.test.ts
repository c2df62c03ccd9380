/*
 * Plays a worker's phone against a test market: offers of work appear with a countdown and are
 * accepted, declined, closed or left to run out. The tests share one market() and with it one
 * ledger that grows from test to test, so the expected answers include what earlier tests wrote,
 * and the order of the tests matters. Faults are set up before the step that should meet them.
 */
import { expect, test } from 'vitest';
import { market } from './market';

const { atWork, workOffer, changeOrder, fault, ledger } = market();
const prompt = 'Time to decide';

const answers = async () => (await ledger()).map(({ path }) => path.split('/').at(-1));

test('an offer that changes while it is read is accepted as it is then, whatever the date on the phone', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see('Tomatoes');
  // The countdown must not depend on the phone's own date: with its clock fixed in 2001 the offer
  // still has to show between 1:00 and 1:59.
  await owner.page.clock.setFixedTime('2001-01-01');
  await changeOrder();
  await owner.see('4 kg');
  await owner.see(/^1:[0-5]\d$/);
  // Holds the answer back until the returned function is called, so that Loading stays long enough
  // to be seen.
  const answer = await owner.withhold(/\/accept$/);
  await owner.press('ACCEPT');
  await owner.see('Loading');
  answer();
  await owner.miss(prompt);
  expect(await answers()).toEqual(['accept']);
});

test('after an offer that was declined comes the next, and leaves by itself when its time is over', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see('Melon');
  await workOffer({ seconds: 25 });
  await owner.press('DECLINE');
  await owner.see('Cucumbers');
  await owner.see(/^0:[0-2]\d$/);
  await owner.miss(prompt);
  // The accept comes from the test before. The offer that ran out adds no entry, so the two offers
  // made here leave one decline.
  expect(await answers()).toEqual(['accept', 'decline']);
});

test('both answers are in sight on the smallest phone', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see(prompt);
  await owner.page.setViewportSize({ width: 320, height: 420 });
  for (const answer of ['ACCEPT', 'DECLINE']) await owner.inSight(answer);
  await owner.press('DECLINE');
  await owner.miss(prompt);
});

test('an answer that was lost on the way is settled where it was given, and counts once', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see(prompt);
  await fault({ kind: 'lose', path: '/work-offers/*/accept' });
  await owner.press('ACCEPT');
  const unknown = 'The action result is not confirmed yet. Check it before retrying.';
  await owner.see(unknown);
  await owner.press('Check result');
  await owner.miss(unknown);
  // One accept is from the first test and one from here. Had checking the result sent the answer
  // again, there would be three.
  expect((await answers()).filter(answer => answer === 'accept')).toHaveLength(2);
});

test('a phone call takes no offer away', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see(prompt);
  await owner.inFront(false);
  await owner.miss(prompt);
  await owner.inFront(true);
  await owner.press('DECLINE');
  await owner.miss(prompt);
});

test('a call while an offer is being accepted leaves the way to settle it', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see(prompt);
  await fault({ kind: 'lose', path: '/work-offers/*/accept' });
  // The wait starts before the press, because a request sent at once could otherwise go by
  // unnoticed.
  const sent = owner.page.waitForRequest(/\/accept$/);
  await owner.press('ACCEPT');
  await sent;
  await owner.inFront(false);
  await owner.inFront(true);
  await owner.see('The action result is not confirmed yet. Check it before retrying.');
  await owner.press('Check result');
  await owner.miss('Check result');
  await owner.miss(prompt);
});

test('trouble elsewhere on the home keeps nobody from answering', async () => {
  const owner = await atWork();
  await fault({ kind: 'refuse', path: '/businesses/*/fulfillment-portions', times: 99 });
  await owner.press('Bahor Greens · DEMO');
  await owner.see('Could not update details.');
  await workOffer();
  await owner.see(prompt);
  await owner.press('DECLINE');
  await owner.miss(prompt);
});

test('an offer that was closed doesn’t come back with a renewed session', async () => {
  await workOffer();
  const owner = await atWork();
  await owner.see(prompt);
  await owner.press('Close');
  await fault({ kind: 'expire' });
  await owner.page.waitForResponse(/session\/resume$/);
  // Two good reads of the list have to follow the renewed session. Without them the last check
  // could pass before the offer had a chance to return.
  for (let read = 0; read < 2; read += 1) await owner.page.waitForResponse(answer => answer.url().endsWith('/work-offers') && answer.ok());
  await owner.miss(prompt);
});
