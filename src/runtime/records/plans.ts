import { flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';

const blockers = maybe(listOf(Blocker));

/** A way to pay for the goods of an order. */
const PaymentRoute = record({
  id: text,
  revision: number,
  /** "A", "B" or "C", as the goods were agreed. */
  family: text,
  enabled: flag,
  method: text,
  a_route: maybe(text),
  payer_country: maybe(text),
  public_instructions: maybe(text),
});
export type PaymentRoute = Of<typeof PaymentRoute>;

/** How an order is paid for, and whether a courier may be asked for on these terms. */
export const PaymentPlan = record({
  plan: maybe(
    record({
      id: text,
      /** "PENDING_PAYER_CONSENT" until its payer has agreed. */
      state: text,
      current_revision: number,
      blockers,
      data: record({ route_id: text, route: maybe(record({ method: maybe(text) })) }),
    }),
  ),
  available_routes: maybe(listOf(PaymentRoute)),
  /** "PREASSIGNMENT_MODE_READY" once a courier may be asked for. */
  readiness: maybe(record({ state: maybe(text), blockers })),
  blockers,
});
export type PaymentPlan = Of<typeof PaymentPlan>;
