import { eachOf, either, flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';
import { Blocker, Names, opaque } from '.';

/** Goods that change hands between people who don't know each other, with the codes and portraits by which they do. */

const revision = maybe(opaque);

/** A code that is asked for now. Another state than "AWAITING" asks for none. */
export const PurposeChallenge = record({ challenge_id: text, state: text });
export type PurposeChallenge = Of<typeof PurposeChallenge>;

/** The code that one person shows another. */
export const PrivateCode = record({ code: text, qr_content_base64: maybe(text), purpose: text, deadline: text });
export type PrivateCode = Of<typeof PrivateCode>;
export const ShownCode = record({ showing_party_secret: PrivateCode });

/** A person as somebody meets them. */
export const PersonCard = record({ user_id: text, display_name: maybe(text), portrait_revision: revision });
export type PersonCard = Of<typeof PersonCard>;

/** The portrait of a working profile, with whose it is. */
export const WorkingPortrait = record({
  user_id: maybe(text),
  slot_id: maybe(text),
  portrait_revision: revision,
  byte_length: number,
  content_type: text,
  content_base64: text,
});
export type WorkingPortrait = Of<typeof WorkingPortrait>;

const CounterPackage = record({
  package_id: text,
  revision: number,
  state: text,
  label: maybe(text),
  product: maybe(
    record({
      name: maybe(text),
      names: maybe(Names),
      package_count: maybe(either(number, text)),
      actual_quantity: maybe(text),
      unit: maybe(text),
      attributes: maybe(mapOf(json)),
    }),
  ),
});
export type CounterPackage = Of<typeof CounterPackage>;

const CounterMoney = record({
  required: maybe(flag),
  receipt_pending: maybe(flag),
  /** The money is confirmed. */
  ready: maybe(flag),
  amount: maybe(text),
  currency: maybe(text),
  /** There once the recipient says that it was paid. */
  attempt_id: maybe(text),
  challenge: maybe(PurposeChallenge),
  cashier: maybe(PersonCard),
  buyer_payment_pending: maybe(flag),
  recorded_money_reconciliation: maybe(flag),
  prior_purchase_reconciliation: maybe(flag),
  can_reconcile_prior: maybe(flag),
  payment_allowed: maybe(flag),
});

/** How far a seller and whoever collects their packages are. */
export const SellerPickup = record({
  portion_id: text,
  work_id: text,
  recipient_role: text,
  business_id: maybe(text),
  order_id: maybe(text),
  venue_name: maybe(text),
  point_label: maybe(text),
  server_as_of: text,
  blockers: maybe(listOf(Blocker)),
  binding_key: maybe(text),
  /** None until somebody releases the goods. */
  release_revision: revision,
  can_claim_release: maybe(flag),
  can_confirm_money: maybe(flag),
  visually_confirmed_by: maybe(listOf(text)),
  challenge: maybe(PurposeChallenge),
  /** There once the code was right. */
  authorization: maybe(json),
  cards: maybe(record({ SELLER: maybe(PersonCard), RECIPIENT: maybe(PersonCard) })),
  packages: listOf(CounterPackage),
  money: maybe(CounterMoney),
});
export type SellerPickup = Of<typeof SellerPickup>;

/** What somebody at the counter did; a code that was wrong isn't accepted. */
export const CounterAnswer = record({ accepted: maybe(flag) });

const AssignedPerson = record({
  slot_id: text,
  role: text,
  display_name: maybe(text),
  business_name: maybe(text),
  point_label: maybe(text),
  assignment_state: maybe(text),
  verification_state: maybe(text),
  portrait_evidence_id: maybe(text),
  portrait_revision: revision,
});
export type AssignedPerson = Of<typeof AssignedPerson>;

/** The people who work on an order. */
export const AssignedPeople = record({
  order_id: text,
  order_revision: maybe(number),
  items: eachOf(AssignedPerson),
  partial: maybe(flag),
  next_after: maybe(text),
});

/** Somebody whom the reader meets now, to give them goods or to take theirs. */
const Meeting = record({
  /** What the reader is there. */
  role: oneOf('COURIER', 'KARVO'),
  counterpart: oneOf('SELLER', 'COURIER', 'KARVO', 'BUYER'),
  order_id: text,
  context_generation: number,
  /** The courier's assignment, or else the runner's task. */
  work_id: text,
  task_id: maybe(text),
  /** What a seller has ready. */
  portion_id: maybe(text),
  place: maybe(text),
});
export type Meeting = Of<typeof Meeting>;
export const Meetings = record({ items: eachOf(Meeting) });

/** How far the receipt of a delivery is at its door. */
export const FinalReceipt = record({
  assignment_id: text,
  /** "HANDOFF_PENDING" while its recipient may ask for the code, "DELIVERED" in the end. */
  state: text,
  confirmation_id: maybe(text),
  challenge: maybe(PurposeChallenge),
  recipient_kind: maybe(text),
  server_as_of: text,
  courier: maybe(record({ display_name: maybe(text) })),
  packages: maybe(listOf(json)),
});
export type FinalReceipt = Of<typeof FinalReceipt>;
