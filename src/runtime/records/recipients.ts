import { flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';
import { RecipientRoles } from './orders';

/** A question that reaches somebody without an account. */
const RecipientChallenge = record({ challenge_id: text, purpose: text, state: text, deadline: maybe(text), can_open: maybe(flag) });
export type RecipientChallenge = Of<typeof RecipientChallenge>;

/** Who receives an order, and what they have said to it. */
export const RecipientProjection = record({
  order_id: text,
  order_revision: number,
  roles: maybe(RecipientRoles),
  preparation_blockers: maybe(listOf(Blocker)),
  /** What a recipient who pays has agreed to. */
  payer_consent_keys: maybe(listOf(text)),
  challenges: maybe(listOf(RecipientChallenge)),
});
export type RecipientProjection = Of<typeof RecipientProjection>;
