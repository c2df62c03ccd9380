/*
 * Checks what access answers for a member, who is ruled by permissions, and for a helper in
 * ASSISTED_ONBOARDING, who is ruled by the actions of the grant.
 */
import { expect, test } from 'vitest';
import { access } from './access';
import type { GrantScope } from './records';

const grant: GrantScope = {
  mode: 'ASSISTED_ONBOARDING',
  valid_from: null,
  valid_until: null,
  market_id: null,
  facility_ids: null,
  actions: ['PHOTO_DRAFT'],
};

test('a member may do what is permitted, a helper only the drafts of the grant', () => {
  // The empty actions show that may consults them for a helper alone.
  const member = access({ permissions: ['offers_manage'], grant_scope: { ...grant, mode: 'STAFF', actions: [] } });
  expect([member.can('offers_manage'), member.can('sales_record'), member.assisted]).toEqual([true, false, false]);
  expect(member.may('STORAGE_DRAFT')).toBe(true);
  const helper = access({ grant_scope: grant });
  expect([helper.can('offers_manage'), helper.assisted]).toEqual([false, true]);
  expect([helper.may('PHOTO_DRAFT'), helper.may('STORAGE_DRAFT')]).toEqual([true, false]);
});

// One span is long over and the other lies far ahead. access sets both ends to null before it asks
// grants, so neither changes the answer.
test('what a member may do now is for the server to say, whatever day the phone shows', () => {
  for (const [valid_from, valid_until] of [['1999-01-01T00:00:00Z', '1999-02-01T00:00:00Z'], ['2099-01-01T00:00:00Z', '2099-02-01T00:00:00Z']] as const)
    expect(access({ permissions: ['offers_manage'], grant_scope: { ...grant, valid_from, valid_until } }).can('offers_manage')).toBe(true);
});
