import { expect, test } from 'vitest';
import { createTolvarAPI } from '../runtime/api';
import { phone } from '../testing/runtime';
import { executors } from './executors';
import { anOffer, offerId } from './testing';
import type { WorkOffer } from '../runtime/records/workOffers';

/** Someone's phone, and what the server has for them. */
function atWork(role: 'COURIER' | 'KARVO', offers: readonly WorkOffer[], competing: readonly WorkOffer[] = []) {
  const { runtime, server } = phone(role);
  server.answer = ({ path }) => ({ data: path.includes('competing') ? competing : offers });
  return { server, api: createTolvarAPI(runtime, () => 0) };
}
const task = anOffer({ family: 'KARVO' });
const race = anOffer({ id: 'race', family: 'KARVO', competition: true });

test('a courier answers within the context of their work, and never without one', async () => {
  const { api, server } = atWork('COURIER', [anOffer({ executor_family: 'COURIER' }), anOffer({ executor_family: 'KARVO' })]);
  const [offer, ...others] = await executors.COURIER.read(api);
  expect([offer?.family, others]).toEqual(['COURIER', []]);
  await expect(executors.COURIER.decide(api, offer!, 'accept', 0)).rejects.toThrow('TOLVAR_CURRENT_BINDING_REQUIRED');
  await executors.COURIER.decide(api, offer!, 'accept', 7);
  expect(server.sent.at(-1)).toMatchObject({
    path: `/tolvar/courier/offers/${offerId}/accept`,
    body: { generation: 1, reason: 'EXECUTOR_EXPLICIT_ACCEPT', context_generation: 7 },
  });
});

test('a market runner has offers of their own and others to compete for, each answered in its place', async () => {
  const { api, server } = atWork('KARVO', [task, anOffer({ id: 'sale' })], [race]);
  const offers = await executors.KARVO.read(api);
  expect(offers.map(({ id }) => id)).toEqual([offerId, 'race']);
  for (const offer of offers) await executors.KARVO.decide(api, offer, 'decline');
  const decided = server.sent.map(({ path }) => path).filter(path => path.endsWith('/decline'));
  expect(decided).toEqual([`/tolvar/work-offers/${offerId}/decline`, '/tolvar/karvo/competing-offers/race/decline']);
});

test.each([
  ['a race among the own ones', [race], [], 'WORK_OFFER_OWNER_MISMATCH'],
  ['an own one among the races', [], [task], 'WORK_OFFER_OWNER_MISMATCH'],
  ['the same in both', [task], [{ ...task, competition: true }], 'WORK_OFFER_OWNER_COLLISION'],
])('offers that the server mixes up are refused whole: %s', async (_name, own, competing, code) => {
  await expect(executors.KARVO.read(atWork('KARVO', own, competing).api)).rejects.toThrow(code);
});
