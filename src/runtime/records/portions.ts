import { either, flag, json, listOf, loose, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';
import { Names, opaque } from '.';

/** The seller's part of an order. Quantities and money are decimal texts. */

const PortionRowLine = record({
  id: text,
  names: maybe(Names),
  name: maybe(text),
  product_name: maybe(text),
  quantity: maybe(text),
  unit: maybe(text),
  total: maybe(text),
  currency_code: maybe(text),
});

/** A portion as a list shows it. */
export const SellerPortionRow = record({
  id: text,
  order_id: text,
  business_id: text,
  current_revision: opaque,
  fulfillment_state: maybe(text),
  trading_point_id: maybe(text),
  point_label: maybe(text),
  trading_point_label: maybe(text),
  created_at: maybe(text),
  currency_code: maybe(text),
  lines: maybe(listOf(PortionRowLine)),
  items: maybe(listOf(PortionRowLine)),
});
export type SellerPortionRow = Of<typeof SellerPortionRow>;

/** What was agreed about the goods of a line when they were ordered. */
const ProductTerms = record({
  names: maybe(Names),
  source_terms: maybe(record({ names: maybe(Names), name: maybe(text) })),
  product_name: maybe(text),
  name: maybe(text),
  title: maybe(text),
  unit: maybe(text),
  currency_code: maybe(text),
});
export type ProductTerms = Of<typeof ProductTerms>;

const PortionLine = record({
  id: text,
  name: maybe(text),
  snapshot: record({
    snapshot: ProductTerms,
    quantity: record({ requested_quantity: maybe(text), maximum_quantity: maybe(text), goods_subtotal: maybe(text) }),
  }),
});
export type PortionLine = Of<typeof PortionLine>;

/** Who was offered the work on a portion, and what became of it. */
const OfferedWork = record({
  id: text,
  generation: number,
  state: text,
  actor_user_id: text,
  binding: maybe(record({ venue_kind: maybe(text), portion_id: maybe(text) })),
});

/** What was prepared of a line. */
export const PreparationEntry = record({
  actual_quantity: maybe(text),
  package_count: maybe(either(text, number)),
  /** A list, or as it is typed: with commas between the labels. */
  package_labels: maybe(either(text, listOf(text))),
  batch_reference: maybe(text),
  expiry_date: maybe(text),
});
export type PreparationEntry = Of<typeof PreparationEntry>;

/** The labels of packages as a list, however they were written. */
export function labelsOf({ package_labels: labels }: PreparationEntry): readonly string[] {
  if (typeof labels !== 'string') return labels ?? [];
  return labels.split(',').flatMap(label => label.trim() || []);
}

/** By the id of the line. */
export type PreparationDraft = Readonly<Record<string, PreparationEntry>>;

/** The courier's assignment that collects a portion. */
const Assignment = record({ id: text, generation: number });
export type Assignment = Of<typeof Assignment>;

/** A package that a market runner collects, or the buyer in person. */
const SourceHandoff = record({
  task_id: text,
  /** A runner, where nobody is named. */
  recipient_role: loose(oneOf('KARVO', 'BUYER')),
  package_id: text,
  package_label: maybe(text),
  state: text,
  task_revision: opaque,
  assignment_generation: number,
});
export type SourceHandoff = Of<typeof SourceHandoff>;

/** A portion with all that its seller works on. */
export const SellerPortion = record({
  id: text,
  order_id: text,
  business_id: text,
  trading_point_id: maybe(text),
  /** Set for a part of a group order: its work is offered, and accepted, before it is prepared. */
  venue_group_id: maybe(text),
  status: text,
  current_revision: opaque,
  /** The revision of the order on which the portion stands. */
  order_revision: opaque,
  order_current_revision: maybe(opaque),
  lines: maybe(listOf(PortionLine)),
  fulfillment: maybe(record({ current_revision: maybe(opaque), data: maybe(record({ lines: maybe(mapOf(PreparationEntry)) })) })),
  /** What keeps the portion from being ready. */
  ready_blockers: maybe(listOf(either(text, record({ code: maybe(text) })))),
  /** A courier couldn't hand the goods over, and somebody looks into it. */
  delivery_review: maybe(json),
  cashier_only: maybe(flag),
  work_offer: maybe(OfferedWork),
  merchant_staff_offer: maybe(OfferedWork),
  assignment_reference: maybe(Assignment),
  source_handoffs: maybe(listOf(SourceHandoff)),
});
export type SellerPortion = Of<typeof SellerPortion>;

/** A state that a portion has had. */
export const FulfillmentHistoryEntry = record({ revision: opaque, state: text, created_at: text });
export type FulfillmentHistoryEntry = Of<typeof FulfillmentHistoryEntry>;

const PickupPackage = record({
  package_id: text,
  revision: opaque,
  binding: record({ package_label: maybe(text) }),
  pickup_outcome: maybe(text),
  /** Given away by the seller. */
  handed_over: flag,
  /** Taken over by the courier. */
  collected: flag,
});
export type PickupPackage = Of<typeof PickupPackage>;

/** What a courier's assignment collects from its sellers. */
export const AssignmentPickup = record({
  assignment_generation: maybe(number),
  order_revision: maybe(opaque),
  mission_revision: maybe(opaque),
  current_stop_id: maybe(text),
  plan_revision: maybe(opaque),
  payment_gates: maybe(listOf(record({ portion_id: text, ready_revision: maybe(opaque), payment_gate_sha256: maybe(text) }))),
  packages: maybe(listOf(PickupPackage)),
});
export type AssignmentPickup = Of<typeof AssignmentPickup>;

/** How money is to be sent. */
export const PaymentInstruction = record({
  method: maybe(text),
  data: maybe(record({ instruction: maybe(text), reference: maybe(text), public_instructions: maybe(text), method: maybe(text) })),
});
export type PaymentInstruction = Of<typeof PaymentInstruction>;

/** Money for goods that one participant of an order sends to another, as the two have seen it. */
const PaymentAttempt = record({
  attempt_id: text,
  revision: opaque,
  state: text,
  kind: maybe(text),
  /** The seller may still confirm money about which a problem was reported. */
  can_reconcile_receipt: maybe(flag),
  portion_id: maybe(text),
  data: record({
    amount: text,
    currency: maybe(text),
    plan_id: text,
    plan_revision: opaque,
    instruction: maybe(PaymentInstruction),
  }),
});
export type PaymentAttempt = Of<typeof PaymentAttempt>;

export const ParticipantPayments = record({
  attempts: maybe(listOf(record({ attempt: PaymentAttempt }))),
  /** What a buyer would send the courier beforehand. */
  a1_terms: maybe(record({ a1_requested_prefund_amount: text, a1_requested_prefund_currency: text })),
});
export type ParticipantPayments = Of<typeof ParticipantPayments>;
