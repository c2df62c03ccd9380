import type { GrantScope, OperationsContext } from '../runtime/records';

/** What Ann may do in her own shop. */
export const aContext = (facts: Partial<OperationsContext> = {}): OperationsContext => ({
  business_id: 'shop',
  actor_user_id: 'ann',
  name: 'Shop',
  version: 7,
  membership_role: 'OWNER',
  permissions: [],
  modules: { mode: 'SIMPLE' },
  as_of: '2026-01-01T10:00:00Z',
  ...facts,
});

/** The grant of a helper, who only prepares the drafts that it names. */
export const aHelpersGrant = (...actions: readonly string[]): GrantScope => ({
  mode: 'ASSISTED_ONBOARDING',
  valid_from: null,
  valid_until: null,
  market_id: null,
  facility_ids: null,
  actions,
});
