import { ensure, fail } from '../base/failure';
import { isUuid } from '../base/ids';
import type { GrantScope } from './records';
import { domains, type HelperAction, helperActions, helperRights, type Right } from './rights';

/** Rights that only hold for a business as a whole. */
export const wholeBusiness: readonly string[] = ['business_manage', 'members_manage'] satisfies readonly Right[];

/** What a helper may do who prepares these drafts. */
export const rightsOfHelper = (actions: readonly HelperAction[]): readonly Right[] => [
  ...new Set<Right>(['business_view', 'points_view', ...actions.flatMap(action => helperRights[action])]),
];

const isSame = (one: readonly string[], other: readonly string[]): boolean =>
  new Set(one).size === new Set(other).size && one.every(each => other.includes(each));

const hasOffset = /(Z|[+-]\d{2}:\d{2})$/;
const mostFacilities = 50;

/** Whether a window of time is one: with both its ends, each with its offset, or with none. */
function isWindow(from: string | null | undefined, until: string | null | undefined): boolean {
  if (!from || !until) return !from && !until;
  return hasOffset.test(from) && hasOffset.test(until) && Date.parse(from) < Date.parse(until);
}

function checkHelper({ actions, valid_until, market_id }: GrantScope, permissions: readonly string[]): void {
  const known = helperActions.filter(action => actions.includes(action));
  const isWhole = valid_until && actions.length > 0 && actions.every(action => known.some(each => each === action));
  const isPlaced = market_id || !actions.includes('PLACE_DRAFT');
  ensure(isWhole && isPlaced && isSame(permissions, rightsOfHelper(known)), 'HELPER_DRAFT_SCOPE_REQUIRED');
}

/** What a business grants to a member, as it is sent. What no server would grant is refused here. */
export function staffGrant(permissions: readonly string[], point: string | null | undefined, scope?: GrantScope | null) {
  const isKnown = permissions.length > 0 && permissions.every(permission => domains.some(domain => domain === permission));
  if (!isKnown || (point && permissions.some(permission => wholeBusiness.includes(permission)))) fail('business_permission_denied');
  const grant = { permissions: [...new Set(permissions)], trading_point_id: point || null };
  if (!scope) return grant;

  const isMode = scope.mode === 'STAFF' || scope.mode === 'ASSISTED_ONBOARDING';
  ensure(isMode && isWindow(scope.valid_from, scope.valid_until), 'MEMBERSHIP_GRANT_INTERVAL_INVALID');
  if (scope.mode === 'ASSISTED_ONBOARDING') checkHelper(scope, permissions);
  const facilities = scope.facility_ids;
  const isList = !facilities || (facilities.length > 0 && facilities.length <= mostFacilities && new Set(facilities).size === facilities.length);
  ensure(isList, 'MEMBERSHIP_FACILITY_SCOPE_DENIED');
  return { ...grant, grant_scope: scope };
}

const prefix = 'zuna-profile:';

/** What a person gives to a business to be invited, or nothing when the text names nobody. It opens nothing by itself. */
export const profileReference = (user: string): string | null => (isUuid(user.toLowerCase()) ? prefix + user.toLowerCase() : null);

/** Turns a bare id into a reference, and leaves any other text as it is typed. */
export const normalizeProfileReference = (text: string): string => profileReference(text.trim()) ?? text;

/** Whom a reference names. */
export function profileReferenceActor(text: string): string | null {
  const reference = text.trim().toLowerCase();
  const user = reference.slice(prefix.length);
  return reference.startsWith(prefix) && isUuid(user) ? user : null;
}
