/*
 * Keeps one profile per account in memory and answers a write with a receipt of the new revision,
 * not with the profile itself.
 */
import type { Body } from '../router';
import { current, put } from './operation';

const profiles = () => new Map<string, Body & { readonly current_revision: number }>();

/** What people tell about themselves. */
export const person = [
  put('/onboarding/profile', ({ the, actor, body }) => {
    const { expected_revision, reason: _reason, ...profile } = body;
    // An account without a profile counts as revision 0, so its first stored profile gets revision
    // 1.
    const present = the(profiles).get(actor.id)?.current_revision ?? 0;
    current(expected_revision, present);
    const revision = present + 1;
    the(profiles).set(actor.id, { ...profile, current_revision: revision });
    return {
      user_id: actor.id,
      revision,
      result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
      account_credentials_changed: false,
      historical_order_changed: false,
    };
  }),
];
