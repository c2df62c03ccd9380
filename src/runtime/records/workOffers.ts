import { either, flag, json, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, opaque } from '.';

const fact = maybe(either(text, number));
const place = { venue_name: maybe(text), point_label: maybe(text) };
const payment = { state: maybe(text), payment_action: maybe(text) };

const PickupLocation = record(place);
export type PickupLocation = Of<typeof PickupLocation>;
const GoodsPayment = record(payment);
export type GoodsPayment = Of<typeof GoodsPayment>;

/** The terms of a market runner's or a courier's work. Any of them may be missing; money is in decimal texts. */
const ExecutorOfferDetail = record({
  /** "KARVO" for a market runner's task, else a courier's order. */
  executor: maybe(text),
  currency: maybe(text),
  earnings: maybe(text),
  earnings_kind: maybe(text),
  variable_part: maybe(json),
  financial_consent_ready: maybe(flag),

  venue_name: maybe(text),
  point_labels: maybe(listOf(text)),
  pickup_locations: maybe(listOf(PickupLocation)),
  item_names: maybe(listOf(maybe(text))),
  pickup_label: maybe(text),
  handoff_address: maybe(text),
  delivery_area: maybe(text),
  /** "ASSIGNED" once the work is this person's: only then may the address be shown. */
  detail_scope: maybe(text),
  delivery_address: maybe(text),

  line_count: fact,
  distance_km: fact,
  duration_min: fact,
  stops: fact,
  venue_count: fact,
  seller_count: fact,
  estimated_operation_seconds: fact,
  package_count: fact,
  weight_kg: fact,
  volume: fact,
  requirements: maybe(listOf(text)),

  goods_payment: maybe(
    record({
      all_seller_confirmed: maybe(flag),
      /** Whether the goods of each seller are paid; where that differs from line to line, the state is "MIXED". */
      portions: maybe(listOf(record({ ...place, ...payment, lines: maybe(listOf(record({ ...payment, name: maybe(text) }))) }))),
    }),
  ),
  payment_status: maybe(text),
  purchase_cash_required: maybe(text),
  security_reserve: maybe(text),
  collection: maybe(text),
  delivery: maybe(text),
  conditional_extra: maybe(text),
});
export type ExecutorOfferDetail = Of<typeof ExecutorOfferDetail>;

/** Work that one person is asked to take on, and has to answer in time. */
export const WorkOffer = record({
  id: text,
  /** An offer that is made anew keeps its id and gets the next generation. */
  generation: number,
  is_current_generation: flag,
  state: text,
  actor_user_id: text,
  family: maybe(text),
  executor_family: maybe(text),
  can_accept: maybe(flag),
  can_decline: maybe(flag),
  server_now: text,
  deadline: text,
  /** When it arrived here, and how long that took: it was put there on arrival. */
  client_clock: maybe(record({ received_monotonic_ms: number, round_trip_ms: number })),
  binding: maybe(
    record({
      business_id: maybe(text),
      portion_id: maybe(text),
      order_revision: maybe(opaque),
      venue_kind: maybe(text),
    }),
  ),
  executor_detail: maybe(ExecutorOfferDetail),
  policy_revision: fact,
  order_id: maybe(text),
  group_id: maybe(text),
  /** Several are asked, and the first who accepts gets the work. */
  competition: maybe(flag),
  order_number: maybe(text),
  venue_name: maybe(text),
  blockers: maybe(listOf(Blocker)),
});
export type WorkOffer = Of<typeof WorkOffer>;

/** How work is answered. */
export type Decision = 'accept' | 'decline';

/** What the server knows of an offer's way to the screen. */
export const VisibilityReceipt = record({ stage: maybe(text) });
export type VisibilityReceipt = Of<typeof VisibilityReceipt>;
