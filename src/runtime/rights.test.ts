/*
 * Checks grants and preparationOfferAccepted with tables of small changes to a base record. Each
 * row spreads its changes over that base, so the changed fields decide the outcome. The clock is
 * handed in as a fixed `now`, which lets the limits of a grant be tested to the second without
 * touching the system time.
 */
import { expect, test } from 'vitest';
import { aHelpersGrant } from '../testing/records';
import type { Membership } from './records';
import type { SellerPortion } from './records/portions';
import { grants, preparationOfferAccepted } from './rights';

const now = Date.parse('2026-03-01T10:00:00Z');
/**
 * The two ids differ, so a case can tell a member bound to the point itself from one bound to
 * where its goods belong.
 */
const stall = { id: 'stall', market_id: 'bazaar', source_point_id: 'old stall' };
/**
 * Rows replace one limit of this grant, so it has to be in force at `now` by itself.
 */
const scope = { ...aHelpersGrant(), mode: 'STAFF' as const };
/**
 * Bound to no point and limited by no grant, so only status, role and permissions count until a
 * row adds more.
 */
const ann: Membership = {
  id: 'membership',
  user_id: 'ann',
  business_id: 'shop',
  role: 'MEMBER',
  status: 'ACTIVE',
  permissions: ['fulfillment_manage', 'members_manage'],
  current_revision: 1,
};

// The beginning is inclusive and the end exclusive: 15:00+05:00 is 10:00Z, exactly `now`, and
// counts, while an end at 10:00Z is already over. 'soon' parses to NaN, and since NaN > now is
// false, an unreadable end refuses.
test.each<[string, Partial<Membership>, boolean]>([
  ['a right that was given', {}, true],
  ['a right that was not', { permissions: ['offers_manage'] }, false],
  ['every right of an owner', { role: 'OWNER', permissions: [] }, true],
  ['an invitation that nobody accepted', { status: 'INVITED' }, false],
  ['a grant from now on', { grant_scope: { ...scope, valid_from: '2026-03-01T15:00:00+05:00' } }, true],
  ['a grant that has yet to begin', { grant_scope: { ...scope, valid_from: '2026-03-01T10:00:01Z' } }, false],
  ['a grant that ends now, even of an owner', { role: 'OWNER', grant_scope: { ...scope, valid_until: '2026-03-01T10:00:00Z' } }, false],
  ['a grant whose end nobody can read', { grant_scope: { ...scope, valid_until: 'soon' } }, false],
  ['a grant for this market', { grant_scope: { ...scope, market_id: 'bazaar' } }, true],
  ['a grant for another market', { grant_scope: { ...scope, market_id: 'harbour' } }, false],
  ['rights at this point', { trading_point_id: 'stall' }, true],
  ['rights at the point from which the goods came', { trading_point_id: 'old stall' }, true],
  ['rights at another point', { trading_point_id: 'kiosk' }, false],
])('%s', (_name, facts, expected) => {
  expect(grants({ ...ann, ...facts }, 'fulfillment_manage', stall, now)).toBe(expected);
});

// members_manage isn't among the rights that follow goods, so a binding to 'old stall' doesn't
// reach 'stall'. Without a point a bound member gets nothing, but a market limit is left out, as
// there is no market to compare it with.
test('only goods and orders follow a point, and no point is no bound one', () => {
  const bound = { ...ann, trading_point_id: 'old stall' };
  expect(grants(bound, 'members_manage', stall, now)).toBe(false);
  expect(grants(bound, 'fulfillment_manage', undefined, now)).toBe(false);
  expect(grants({ ...ann, grant_scope: { ...scope, market_id: 'harbour' } }, 'members_manage', undefined, now)).toBe(true);
});

test('a part of a group order is prepared by whoever accepted it', () => {
  const offered = { id: 'offer', generation: 1, state: 'OFFERED', actor_user_id: 'ann', binding: { venue_kind: 'MARKET' } };
  const portion: SellerPortion = {
    id: 'portion',
    order_id: 'order',
    business_id: 'shop',
    venue_group_id: 'group',
    status: 'ACCEPTED',
    current_revision: 1,
    order_revision: 1,
    work_offer: offered,
  };
  const accepted = { ...offered, state: 'ACCEPTED' };
  // At a STORE the accepted work offer isn't enough: the person's own staff offer has to be
  // accepted too, and name this very portion.
  const store = { ...accepted, binding: { venue_kind: 'STORE' } };
  const own = { ...accepted, binding: { portion_id: 'portion' } };
  const cases: [Partial<SellerPortion>, boolean][] = [
    [{ venue_group_id: null }, true],
    [{}, false],
    [{ work_offer: accepted }, true],
    [{ work_offer: { ...accepted, actor_user_id: 'other' } }, false],
    [{ work_offer: store }, false],
    [{ work_offer: store, merchant_staff_offer: own }, true],
    [{ work_offer: store, merchant_staff_offer: { ...own, actor_user_id: 'other' } }, false],
    [{ work_offer: store, merchant_staff_offer: { ...own, binding: { portion_id: 'other' } } }, false],
  ];
  // The changed facts serve as the message, so a failure tells which case of the loop it was.
  for (const [facts, may] of cases) expect(preparationOfferAccepted({ ...portion, ...facts }, 'ann'), JSON.stringify(facts)).toBe(may);
});
