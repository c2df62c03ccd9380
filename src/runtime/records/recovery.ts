import { eachOf, either, flag, json, listOf, mapOf, maybe, number, type Of, record, text } from '../../base/schema';

/** What went wrong with an order after it was agreed, and how far its way out has come. */

const SourceRefusal = record({ id: text, product_name: maybe(text), package_revision: number });
const ReadyTarget = record({ subject_id: text, subject_kind: text, subject_revision: number });
export type ReadyTarget = Of<typeof ReadyTarget>;

const GoodsCase = record({
  case_id: text,
  family: text,
  state: text,
  revision: number,
  binding: maybe(record({ line_id: maybe(text), portion_id: maybe(text), portion_ids: maybe(listOf(text)) })),
  data: maybe(
    record({
      protective_hold: maybe(flag),
      plan_approved: maybe(flag),
      /** By the id of the portion whose preparation has stopped. */
      source_cessations: maybe(mapOf(json)),
      proposed_terms: maybe(
        record({
          product_name: maybe(text),
          unit_price: maybe(text),
          currency_code: maybe(text),
          unit: maybe(text),
          requested_quantity: maybe(text),
          attributes: maybe(mapOf(json)),
        }),
      ),
    }),
  ),
});
export type GoodsCase = Of<typeof GoodsCase>;

export const GoodsRecovery = record({
  order_id: text,
  order_revision: maybe(number),
  cases: maybe(eachOf(GoodsCase)),
  source_refusals: maybe(eachOf(SourceRefusal)),
  ready_targets: maybe(eachOf(ReadyTarget)),
});
export type GoodsRecovery = Of<typeof GoodsRecovery>;

/** A duty that a runner took on and can't fulfil any more. */
const DutyCandidate = record({
  task_id: text,
  trigger: text,
  venue_name: maybe(text),
  accepted_at: maybe(text),
  task_revision: number,
  assignment_generation: number,
  order_id: text,
});
export type DutyCandidate = Of<typeof DutyCandidate>;

/** A person's part in a case: of a runner's task, or else of a courier's assignment. */
const DutyHandle = record({
  case_id: text,
  task_id: maybe(text),
  assignment_id: maybe(text),
  order_id: text,
  party: text,
});

export const OwnDuties = record({ candidates: maybe(eachOf(DutyCandidate)), items: maybe(eachOf(DutyHandle)) });

const IncomingDuty = record({ transfer_id: text, task_id: maybe(text), assignment_id: maybe(text) });
export const IncomingDuties = record({ items: maybe(eachOf(IncomingDuty)) });

const DutyPackage = record({
  package_id: text,
  revision: number,
  product_name: maybe(text),
  package_label: maybe(text),
  required_equipment: maybe(listOf(text)),
  own_evidence: maybe(record({ id: text, current: maybe(flag), condition: maybe(text) })),
});
export type DutyPackage = Of<typeof DutyPackage>;

export const DutyCase = record({
  case_id: text,
  case_revision: number,
  state: text,
  packages: listOf(DutyPackage),
  /** What was decided and done, by the id of the package. */
  data: maybe(
    record({
      plan: maybe(mapOf(record({ mode: text, external_source_sha256: maybe(text) }))),
      dispositions: maybe(mapOf(record({ receipt_id: maybe(text) }))),
      handover: maybe(mapOf(json)),
      external_ack: maybe(mapOf(json)),
      release_receipt_id: maybe(text),
    }),
  ),
  financial_reviews: maybe(listOf(record({ case_id: text, next_action: maybe(text) }))),
});
export type DutyCase = Of<typeof DutyCase>;

/** What a payment case can be opened about. */
export const PaymentSource = record({
  /** None for a transfer whose facts are unclear. */
  source_kind: maybe(text),
  attempt_id: maybe(text),
  attempt_revision: maybe(number),
  goods_case_id: maybe(text),
  financial_source_id: maybe(text),
  resolution_case_id: maybe(text),
  resolution_order_revision: maybe(number),
  display_amount: maybe(text),
  currency: maybe(text),
});
export type PaymentSource = Of<typeof PaymentSource>;

const PaymentHandle = record({ order_id: text, order_revision: number, case_id: maybe(text), source: maybe(PaymentSource) });
export type PaymentHandle = Of<typeof PaymentHandle>;

export const PaymentHandles = record({ items: listOf(PaymentHandle), has_more: maybe(either(flag, text)) });

const Money = record({ amount: maybe(text), currency: maybe(text) });

export const PaymentCase = record({
  id: text,
  order_id: text,
  family: text,
  state: text,
  revision: number,
  allowed_actions: maybe(listOf(text)),
  binding: maybe(Money),
  data: maybe(
    record({
      return_due: maybe(text),
      remaining_return: maybe(text),
      /** What was said to be returned, the newest last. */
      claims: maybe(listOf(record({ id: text, amount: text, currency: text }))),
    }),
  ),
});
export type PaymentCase = Of<typeof PaymentCase>;
