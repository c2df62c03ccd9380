/*
 * Runs both readers against stubbed calls and checks what they return as well as what they ask
 * for. The stubs answer alike whatever the arguments, so filtering and checking have to happen in
 * the readers. `marketplace` builds answers that fit together, and a case bends one field to see
 * the read refused.
 */
import { expect, test, vi } from 'vitest';
import type { TradingPoint } from '../../runtime/records';
import { aContext, aHelpersGrant } from '../../testing/records';
import { readPointFacts, readRevoked } from './reads';

const context = aContext({ permissions: ['points_view', 'offers_manage', 'fulfillment_manage'] });
const bindingRequired = 'TOLVAR_CURRENT_BINDING_REQUIRED';
/**
 * The cast to `never` lets one stub stand for calls with quite different answers.
 */
const answer = (given: unknown) => vi.fn(async () => given as never);

test('only a revoked membership of the same person in the same business counts', async () => {
  const row = { id: 'm', user_id: 'ann', business_id: 'shop', status: 'REVOKED' };
  // Each row misses in just one respect, person, business or status, so dropping any of the three
  // conditions would turn the first result true.
  const others = [{ ...row, user_id: 'bob' }, { ...row, business_id: 'other' }, { ...row, status: 'ACTIVE' }];
  expect(await readRevoked({ memberships: answer(others) }, 'shop', 'ann')).toBe(false);
  expect(await readRevoked({ memberships: answer([...others, row]) }, 'shop', 'ann')).toBe(true);
});

/**
 * The point's own id and its source differ on purpose: a reader that asked for 'front' instead of
 * 'source' would be caught.
 */
const point: TradingPoint = { id: 'front', business_id: 'shop', label: 'Front', market_id: 'market', source_point_id: 'source' };
const marketplace = (given: { market?: object; placement?: object; offer?: object } = {}) => ({
  market: answer({ id: 'market', ...given.market }),
  marketParticipations: answer([
    { business_id: 'shop', commercial_subject_point_id: 'source', state: 'SUBMITTED', ...given.placement },
  ]),
  sellerOffers: answer([
    { business_id: 'shop', trading_point_id: 'source', checklist: { freshness: { PHOTO: 'STALE' } }, ...given.offer },
  ]),
});

test('the facts of a point are those of the point to which its trade belongs', async () => {
  const api = marketplace();
  const facts = await readPointFacts(api, context, 'front', point);
  expect(facts).toEqual({ market: { id: 'market' }, pendingPlacement: true, photoNeeded: true });
  expect(api.marketParticipations.mock.calls).toEqual([['shop', { limit: 20, commercial_subject_point_id: 'source' }]]);
  expect(api.sellerOffers.mock.calls).toEqual([['shop', { limit: 20, offset: 0, trading_point_id: 'source' }]]);
});

// 'front' is the id of the point itself, yet it is refused, because the trade belongs to 'source'.
test.each([
  ['another market', { market: { id: 'other' } }],
  ['a place of another point', { placement: { commercial_subject_point_id: 'front' } }],
  ['an offer of another point', { offer: { trading_point_id: 'front' } }],
])('facts with %s are refused', async (_what, wrong) => {
  await expect(readPointFacts(marketplace(wrong), context, 'front', point)).rejects.toThrow(bindingRequired);
});

test('nothing is read that nobody may see, or that belongs to no point', async () => {
  // With no point chosen, a placement of any point in the business is accepted and the query names
  // none.
  const nowhere = marketplace({ placement: { commercial_subject_point_id: 'any' } });
  await readPointFacts(nowhere, context, undefined, undefined);
  expect(nowhere.marketParticipations.mock.calls).toEqual([['shop', { limit: 20 }]]);
  expect([nowhere.market.mock.calls.length, nowhere.sellerOffers.mock.calls.length]).toEqual([0, 0]);

  const helped = marketplace();
  // The id is given and the permission is there, so it is the helper's grant that stops the offers
  // from being read.
  const helper = aContext({ permissions: ['offers_manage'], grant_scope: aHelpersGrant() });
  const facts = await readPointFacts(helped, helper, 'front', undefined);
  expect(facts).toEqual({ market: undefined, pendingPlacement: false, photoNeeded: false });
  expect(helped.sellerOffers).not.toHaveBeenCalled();
});
