import { expect, test, vi } from 'vitest';
import type { TradingPoint } from '../../runtime/records';
import { aContext, aHelpersGrant } from '../../testing/records';
import { pageOf, readPointFacts, readPoints, readPortions, readRevoked } from './reads';

const context = aContext({ permissions: ['points_view', 'offers_manage', 'fulfillment_manage'] });
const bindingRequired = 'TOLVAR_CURRENT_BINDING_REQUIRED';
const answer = (given: unknown) => vi.fn(async () => given as never);

const rows = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));

test('a page holds twenty rows at most, and anything else is refused whole', () => {
  expect([pageOf(rows(20)).length, pageOf({ items: rows(20) }).length]).toEqual([20, 20]);
  for (const wrong of [rows(21), { items: rows(21) }, { items: undefined }])
    expect(() => pageOf(wrong)).toThrow('BUSINESS_HOME_PAGE_INVALID');
});

test.each([
  ['of another business', { business_id: 'other' }],
  ['without an id', { id: '' }],
  ['of another point than the member’s', { trading_point_id: 'back' }],
])('one portion %s refuses its whole page', async (_what, wrong) => {
  const own = { id: 'a', business_id: 'shop', trading_point_id: 'front' };
  const member = { ...context, trading_point_id: 'front' };
  await expect(readPortions({ portions: answer([own]) }, member, 0)).resolves.toEqual([own]);
  await expect(readPortions({ portions: answer([own, { ...own, ...wrong }]) }, member, 0)).rejects.toThrow(bindingRequired);
});

test('a member of one point sees that point only, and one without the right sees none', async () => {
  const points = answer([{ id: 'front', business_id: 'shop' }, { id: 'back' }]);
  expect((await readPoints({ points }, context)).length).toBe(2);
  await expect(readPoints({ points }, { ...context, trading_point_id: 'front' })).rejects.toThrow(bindingRequired);
  expect(await readPoints({ points }, { ...context, permissions: [] })).toEqual([]);
  expect(points).toHaveBeenCalledTimes(2);
});

test('only a revoked membership of the same person in the same business counts', async () => {
  const row = { id: 'm', user_id: 'ann', business_id: 'shop', status: 'REVOKED' };
  const others = [{ ...row, user_id: 'bob' }, { ...row, business_id: 'other' }, { ...row, status: 'ACTIVE' }];
  expect(await readRevoked({ memberships: answer(others) }, 'shop', 'ann')).toBe(false);
  expect(await readRevoked({ memberships: answer([...others, row]) }, 'shop', 'ann')).toBe(true);
});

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

test.each([
  ['another market', { market: { id: 'other' } }],
  ['a place of another point', { placement: { commercial_subject_point_id: 'front' } }],
  ['an offer of another point', { offer: { trading_point_id: 'front' } }],
])('facts with %s are refused', async (_what, wrong) => {
  await expect(readPointFacts(marketplace(wrong), context, 'front', point)).rejects.toThrow(bindingRequired);
});

test('nothing is read that nobody may see, or that belongs to no point', async () => {
  const nowhere = marketplace({ placement: { commercial_subject_point_id: 'any' } });
  await readPointFacts(nowhere, context, undefined, undefined);
  expect(nowhere.marketParticipations.mock.calls).toEqual([['shop', { limit: 20 }]]);
  expect([nowhere.market.mock.calls.length, nowhere.sellerOffers.mock.calls.length]).toEqual([0, 0]);

  const helped = marketplace();
  const helper = aContext({ permissions: ['offers_manage'], grant_scope: aHelpersGrant() });
  const facts = await readPointFacts(helped, helper, 'front', undefined);
  expect(facts).toEqual({ market: undefined, pendingPlacement: false, photoNeeded: false });
  expect(helped.sellerOffers).not.toHaveBeenCalled();
});
