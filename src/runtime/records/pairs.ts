import { flag, json, listOf, mapOf, maybe, number, type Of, record, text } from '../../base/schema';
import { PersonCard, PurposeChallenge } from './handoff';

/** A courier meets the market runner who has collected goods for them. Money is in decimal texts. */

export const PairProjection = record({
  assignment_id: text,
  karvo_task_id: text,
  /** Which of the two reads it: "COURIER" or "KARVO". */
  participant: text,
  binding_key: maybe(text),
  assignment_generation: number,
  karvo_assignment_generation: number,
  cards: maybe(record({ COURIER: maybe(PersonCard), KARVO: maybe(PersonCard) })),
  visually_confirmed_by: maybe(listOf(text)),
  pair_verified: maybe(flag),
  challenge: maybe(PurposeChallenge),
});
export type PairProjection = Of<typeof PairProjection>;

const PassedPackage = record({ package_id: text, state: text, label: maybe(text) });
export type PassedPackage = Of<typeof PassedPackage>;

/** What changes hands between the two. */
export const RunnerHandoff = record({
  /** Goes along with every step. */
  command_binding: maybe(mapOf(json)),
  package_revisions: maybe(mapOf(number)),
  package_details: maybe(listOf(PassedPackage)),
  money_required: maybe(flag),
  money_receipt_current: maybe(flag),
  settlement: maybe(record({ components: maybe(record({ total: maybe(text), currency: maybe(text) })) })),
  protocol: maybe(record({ money_receiver_claims: maybe(listOf(json)), money_challenge: maybe(PurposeChallenge) })),
  attempt: maybe(record({ attempt_id: text, revision: number })),
});
export type RunnerHandoff = Of<typeof RunnerHandoff>;
