/*
 * Turns what a participant says about money into requests. For an existing case, state looks the
 * action up in statements, lets it make up its facts from the case, adds the revision and the
 * reason, and picks the request by family. For a source without a case, openCase picks it by
 * source_kind.
 */
import type { JsonObject } from '../../base/json';
import { randomUuid } from '../../platform/crypto';
import type { TolvarAPI } from '../../runtime/api';
import type { PaymentCase, PaymentHandle, PaymentSource } from '../../runtime/records/recovery';

/** What a participant says about the money of a case. */
type Statement = {
  readonly title: 'noTransfer' | 'noReceipt' | 'regenerate' | 'cancelUnused' | 'earlier' | 'confirm' | 'sent' | 'claim';
  /**
   * The reference is made up by state. The returned amount is what the person typed, and claim is
   * the one statement that uses it.
   */
  facts(known: PaymentCase, evidence_reference: string, returned: string): JsonObject;
};

const nothingWent: Statement['facts'] = (_known, evidence_reference) => ({ no_transfer: true, no_unknown_operation: true, evidence_reference });
/**
 * A missing value becomes null, because JSON would leave an undefined field out.
 */
const bound = ({ binding }: PaymentCase) => ({ amount: binding?.amount ?? null, currency: binding?.currency ?? null });
const sent: Statement['facts'] = (known, evidence_reference) => ({ ...bound(known), evidence_reference, actual_transfer: true });
const received: Statement['facts'] = (known, evidence_reference) => ({ ...bound(known), evidence_reference });

/** What was last said to be returned: only that can be confirmed. */
export const lastClaim = ({ data }: PaymentCase) => data?.claims?.at(-1);

/**
 * The keys are the action names as they appear in allowed_actions; the workspace shows no button
 * for an action that has no entry here.
 */
export const statements: Readonly<Record<string, Statement>> = {
  'payer-no-transfer': { title: 'noTransfer', facts: nothingWent },
  'receiver-no-receipt': { title: 'noReceipt', facts: nothingWent },
  regenerate: { title: 'regenerate', facts: () => ({}) },
  'cancel-unused': { title: 'cancelUnused', facts: () => ({}) },
  'transfer-statement': { title: 'earlier', facts: sent },
  'confirm-receipt': { title: 'confirm', facts: received },
  'successor-sent': { title: 'sent', facts: sent },
  'successor-receipt': { title: 'confirm', facts: received },
  claim: {
    title: 'claim',
    // Each call makes a new claim_id, so saying it twice names two claims.
    facts: ({ binding }, evidence_reference, amount) => ({
      amount,
      currency: binding?.currency ?? null,
      claim_id: randomUuid(),
      actual_return: true,
      evidence_reference,
    }),
  },
  confirm: {
    title: 'confirm',
    facts: (known, evidence_reference) => {
      // The person types no amount here: id, amount and currency are those of the last claim, or
      // null when there is none.
      const { id = null, amount = null, currency = null } = lastClaim(known) ?? {};
      return { amount, currency, claim_id: id, evidence_reference };
    },
  },
};

/**
 * The action must be a key of statements, or the lookup below throws.
 */
export function state(api: TolvarAPI, known: PaymentCase, action: string, reason: string, returned: string) {
  const { id, order_id, revision, family } = known;
  // Case c at revision 3 gives PARTICIPANT_STATEMENT:c:3, so the reference ties the statement to
  // the revision the person saw.
  const reference = `PARTICIPANT_STATEMENT:${id}:${revision}`;
  const body = { expected_revision: revision, reason, ...statements[action]!.facts(known, reference, returned) };
  return family === 'PRE_SENT_PAYMENT'
    ? api.preSentRecoveryAction(order_id, id, action, body)
    : api.participantReturnAction(order_id, id, action, body);
}

/**
 * Each kind sends only the fields that identify its source, with null for those that are absent. A
 * kind that matches neither of the first two goes out as REMOVAL.
 */
const sourceFacts = (source: PaymentSource): JsonObject => {
  const { source_kind, attempt_id = null, goods_case_id = null, financial_source_id = null } = source;
  if (source_kind === 'A1_EXCESS') return { source_kind, attempt_id };
  if (source_kind === 'GOODS_RECOVERY_SOURCE') return { source_kind, goods_case_id, financial_source_id };
  const { resolution_case_id = null, resolution_order_revision = null } = source;
  return { source_kind: 'REMOVAL', resolution_case_id, resolution_order_revision, financial_source_id };
};

/** Opens a case about money of which nobody is sure. */
export function openCase(api: TolvarAPI, { order_id, order_revision }: PaymentHandle, source: PaymentSource, reason: string) {
  // A source without a kind is a payment attempt, named by its id and revision. The order revision
  // goes along in both cases.
  const { source_kind, attempt_id = null, attempt_revision = null } = source;
  return source_kind
    ? api.openParticipantReturn(order_id, { ...sourceFacts(source), order_revision, reason })
    : api.openPreSentRecovery(order_id, { order_revision, attempt_id, attempt_revision, reason });
}
