/*
 * Checks which staff grants are let through, which are refused and with what code, and how a
 * person's id becomes a reference and is read back. The first test takes the accepted shapes. The
 * table after it breaks one rule at a time, starting from the shared fixtures below. Since
 * `staffGrant` stops at the first rule broken, a row for a later rule needs valid values for the
 * earlier ones. The last test turns ids into references and references into ids, without any
 * server.
 */
import { expect, test } from 'vitest';
import { normalizeProfileReference, profileReferenceActor, rightsOfHelper, staffGrant } from './grant';
import type { GrantScope } from './records';

const scope: GrantScope = { mode: 'STAFF', valid_from: null, valid_until: null, market_id: null, facility_ids: null, actions: [] };
/**
 * The two ends have different offsets on purpose: the first is 04:00 UTC on 1 March, so the window
 * lasts 29 hours. Only parsed times can be compared here, not the texts.
 */
const window = { valid_from: '2025-03-01T09:00:00+05:00', valid_until: '2025-03-02T09:00:00Z' };
/**
 * It still carries the empty `actions` of `scope`, which `checkHelper` refuses, so each use has to
 * bring its own.
 */
const helper = { ...scope, ...window, mode: 'ASSISTED_ONBOARDING' } as const;
const view = ['business_view', 'points_view'];

// The repeated 'points_view' keeps its first place, as a Set does, and both '' and null end up as
// a null point. The helper case needs exactly the rights that `rightsOfHelper` gives: one more or
// one less is refused.
test('a grant carries each right once, and no point means the whole business', () => {
  expect(staffGrant(['points_view', 'business_view', 'points_view'], '')).toEqual({ permissions: ['points_view', 'business_view'], trading_point_id: null });
  expect(staffGrant(['members_manage'], null)).toHaveProperty('permissions', ['members_manage']);
  expect(staffGrant(view, 'p', { ...scope, ...window })).toHaveProperty('grant_scope.valid_until', window.valid_until);
  const actions = ['CATALOG_DRAFT', 'IMPORT_DRAFT'] as const;
  expect(staffGrant(rightsOfHelper(actions), null, { ...helper, actions }).permissions).toEqual([...view, 'offers_manage', 'imports_manage']);
});

// Some rows sit right at the edge of a rule. Equal ends make no window, as the start must be
// earlier than the end, and a lower-case 'z' is no offset. A helper without any window passes the
// interval check, where two missing ends are fine, and is then stopped for lacking an end.
// 'PLACE_DRAFT' fails because `market_id` is null. An empty facility list is refused, while null
// means no list at all.
test.each<[string, readonly string[], string, GrantScope | undefined]>([
  ['business_permission_denied', [], '', undefined],
  ['business_permission_denied', ['everything'], '', undefined],
  ['business_permission_denied', ['business_manage'], 'p', undefined],
  ['MEMBERSHIP_GRANT_INTERVAL_INVALID', view, '', { ...scope, valid_from: window.valid_from }],
  ['MEMBERSHIP_GRANT_INTERVAL_INVALID', view, '', { ...scope, ...window, valid_from: window.valid_until }],
  ['MEMBERSHIP_GRANT_INTERVAL_INVALID', view, '', { ...scope, ...window, valid_from: '2025-03-01T09:00:00' }],
  ['MEMBERSHIP_GRANT_INTERVAL_INVALID', view, '', { ...scope, ...window, valid_until: '2025-03-02T09:00:00z' }],
  ['HELPER_DRAFT_SCOPE_REQUIRED', view, '', { ...helper, actions: [] }],
  ['HELPER_DRAFT_SCOPE_REQUIRED', view, '', { ...helper, actions: ['PLACE_DRAFT'] }],
  ['HELPER_DRAFT_SCOPE_REQUIRED', [...view, 'sales_record'], '', { ...helper, actions: ['PROFILE_DRAFT'] }],
  ['HELPER_DRAFT_SCOPE_REQUIRED', view, '', { ...helper, valid_from: null, valid_until: null, actions: ['PROFILE_DRAFT'] }],
  ['MEMBERSHIP_FACILITY_SCOPE_DENIED', view, '', { ...scope, facility_ids: [] }],
  ['MEMBERSHIP_FACILITY_SCOPE_DENIED', view, '', { ...scope, facility_ids: ['a', 'a'] }],
])('%s: %j at "%s" with %j', (code, permissions, point, given) => {
  expect(() => staffGrant(permissions, point, given)).toThrow(code);
});

test('a person is named by their reference, typed or pasted as they got it', () => {
  const id = 'd0000000-0000-4000-8000-00000000000a';
  expect(normalizeProfileReference(` ${id.toUpperCase()} `)).toBe(`zuna-profile:${id}`);
  // Text that is no id comes back untouched, so a reference that is still being typed isn't
  // changed under the person's fingers.
  expect(normalizeProfileReference('zuna-')).toBe('zuna-');
  expect(profileReferenceActor(` ZUNA-PROFILE:${id.toUpperCase()} `)).toBe(id);
  // A bare id has no prefix, trimming doesn't reach a space in the middle, and `slice(1)` leaves
  // 35 characters of 36.
  for (const text of [id, `zuna-profile: ${id}`, `zuna-profile:${id.slice(1)}`]) expect(profileReferenceActor(text)).toBe(null);
});
