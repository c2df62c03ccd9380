import { expect, test } from 'vitest';
import type { Membership } from '../../../runtime/records';
import { accessOf, atPoint, firstAccess, flawOf, grantOf, inMode, jobNames, jobOf, jobs } from './access';

const member: Membership = { id: 'm', user_id: 'u', business_id: 'b', role: 'MEMBER', status: 'ACTIVE', permissions: [], current_revision: 1 };

test.each(jobNames)('%s can be granted, and is known again by what it brings', name => {
  const time = { from: '2029-01-01T00:00:00Z', until: '2030-01-01T00:00:00Z' };
  const granted = accessOf({ ...member, ...grantOf({ ...firstAccess, ...jobs[name], ...time }, false) });
  expect([jobOf(granted), granted]).toEqual([name, expect.objectContaining(time)]);
});

test('a scope is sent when something is limited, and to a member who had one', () => {
  expect(grantOf(firstAccess, false)).not.toHaveProperty('grant_scope');
  expect(grantOf(firstAccess, true)).toMatchObject({ grant_scope: { mode: 'STAFF', facility_ids: null, market_id: null } });
  expect(() => grantOf({ ...firstAccess, ...inMode('ASSISTED_ONBOARDING') }, false)).toThrow('HELPER_DRAFT_SCOPE_REQUIRED');
});

test('at one point nobody manages the whole business', () => {
  const manager = { ...firstAccess, ...jobs.MANAGER };
  expect(atPoint('p', manager).permissions).not.toContain('members_manage');
  expect(atPoint('', manager).permissions).toContain('members_manage');
});

test.each([
  [{}, undefined],
  [{ from: '2030-01-01T00:00:00Z' }, 'halfPeriod'],
  [{ from: '2030-01-01T00:00:00Z', until: '2029-01-01T00:00:00Z' }, 'backwards'],
  [{ facilities: [] }, 'noStore'],
  [{ actions: ['PLACE_DRAFT'] }, 'noMarket'],
  [{ actions: ['PLACE_DRAFT'], market: 'm' }, undefined],
] as const)('what keeps %o from being granted is said before it is sent', (change, flaw) => {
  expect(flawOf({ ...firstAccess, ...change })).toBe(flaw);
});
