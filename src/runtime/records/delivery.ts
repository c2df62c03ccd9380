import { eachOf, either, flag, json, listOf, loose, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, Names, position } from '.';
import { PaymentInstruction } from './portions';
import { WorkFee } from './runners';

/** An order on its way from the markets to its door. Money is in decimal texts. */

const blockers = maybe(listOf(Blocker));
const Position = record(position);

/** Money that a courier is still to get in cash, or got. */
const CashCard = record({
  attempt_id: text,
  revision: number,
  kind: text,
  amount: text,
  state: text,
  repeat_payment_allowed: maybe(flag),
});
export type CashCard = Of<typeof CashCard>;

/** What is owed to the courier at the door. */
const CashWorkspace = record({
  currency: text,
  actual_goods_reimbursement: maybe(text),
  karvo_goods_reimbursement: maybe(text),
  karvo_service_fee_reimbursement: maybe(text),
  delivery_service: maybe(text),
  stair_fee: maybe(text),
  extra_work: maybe(text),
  total_cash_due: maybe(text),
  remaining_receipt_due: maybe(text),
  cards: loose(eachOf(CashCard)),
});
export type CashWorkspace = Of<typeof CashWorkspace>;

/** A transfer to the courier, for the service alone. */
const ServiceAttempt = record({
  attempt_id: text,
  revision: number,
  state: text,
  /** For which of what a courier gets it is, where that is told: the same words as for cash. */
  data: record({ amount: text, currency: maybe(text), kind: maybe(text), instruction: maybe(PaymentInstruction) }),
});

/** Stairs that nobody had agreed on, and what its payer decides about them. */
const AccessChange = record({
  id: text,
  observed_access: maybe(record({ floor: maybe(number), required_stair_trips: maybe(number) })),
  amounts: maybe(
    record({
      paid_stair_fee: maybe(text),
      ground_level_stair_fee: maybe(text),
      delivery_service_unchanged: maybe(text),
      currency: maybe(text),
    }),
  ),
  payer_decision_deadline: maybe(text),
  work_state: maybe(text),
  payer_choice: maybe(text),
});
export type AccessChange = Of<typeof AccessChange>;

export const AssignmentDelivery = record({
  /** None until the courier has taken over all goods. */
  mission_id: maybe(text),
  state: maybe(text),
  physical_delivery_state: maybe(text),
  /** 2 when it ends with a code for its receipt. */
  protocol_revision: maybe(number),
  distance_km: maybe(either(number, text)),
  duration_min: maybe(either(number, text)),
  exception_state: maybe(text),
  failed_handoff: maybe(json),
  recipient_confirmation_id: maybe(text),
  per_package_handoffs: maybe(listOf(json)),
  financial: maybe(
    record({
      blockers,
      cash_workspace: maybe(CashWorkspace),
      service_attempts: maybe(listOf(ServiceAttempt)),
      service_attempt: maybe(ServiceAttempt),
    }),
  ),
  terminal_work_review: maybe(record({ blockers })),
  physical_blockers: blockers,
  access_change: maybe(AccessChange),
  server_now: maybe(text),
  /** What every action on it is bound to. */
  order_revision: maybe(number),
  assignment_generation: maybe(number),
  binding_sha256: maybe(text),
  revision: maybe(number),
  route_generation: maybe(number),
});
export type AssignmentDelivery = Of<typeof AssignmentDelivery>;

/** A place where goods of an order are fetched. */
const TrackedPlace = record({
  group_id: text,
  name: maybe(text),
  names: maybe(Names),
  state: text,
  current_availability: maybe(record({ blockers })),
  venue_id: maybe(text),
  venue_kind: maybe(text),
  position: maybe(Position),
});
export type TrackedPlace = Of<typeof TrackedPlace>;

/** Where an order is right now. */
export const OrderCommerceMap = record({
  order_id: text,
  order_revision: number,
  tracking_active: maybe(flag),
  courier_position: maybe(record({ status: maybe(text), valid_for_seconds: maybe(number), position: maybe(Position) })),
  eta: maybe(record({ status: maybe(text), road_minutes: maybe(either(number, text)) })),
  /** How long the courier waits at the door without a charge. */
  recipient_wait: maybe(record({ state: maybe(text), remaining_seconds: maybe(number) })),
  groups: maybe(listOf(TrackedPlace)),
  current_route: maybe(record({ source: maybe(text), polyline: maybe(text) })),
  destination: maybe(record({ address: maybe(text), ...position })),
  next_stop: maybe(record({ label: maybe(text) })),
  collected_venue_count: maybe(number),
});
export type OrderCommerceMap = Of<typeof OrderCommerceMap>;

/** A courier whom a buyer asks before all others. */
const TrustedCourier = record({
  relation_id: text,
  driver_id: text,
  public_name: maybe(text),
  can_select: maybe(flag),
  revision: number,
});
export type TrustedCourier = Of<typeof TrustedCourier>;

export const TrustedCouriers = record({
  context_generation: number,
  available: maybe(flag),
  relations: maybe(eachOf(TrustedCourier)),
  /** The courier of this order, who may become one of them. */
  feedback: loose(record({ qualified: maybe(flag), active: maybe(flag), driver_id: text, expected_revision: number })),
});
export type TrustedCouriers = Of<typeof TrustedCouriers>;

/** An order that a courier has taken on. */
export const CourierWork = record({
  id: text,
  revision: number,
  order_id: text,
  venue_name: maybe(text),
  state: maybe(text),
  physical: maybe(WorkFee),
});
export type CourierWork = Of<typeof CourierWork>;
