import { flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, Market } from '.';

const Review = record({ decision: maybe(text), reason: maybe(text) });

/** The market where a point stands, as its seller sees it: what buyers are told, and what was proposed to tell them. */
export const VenueWorkspace = record({
  venue: Market,
  point: record({ id: text }),
  pickup: maybe(record({ id: text, current_revision: number, label: maybe(text), instructions: maybe(text) })),
  availability: maybe(record({ state: maybe(text), blockers: maybe(listOf(Blocker)) })),
  public_payment_methods: maybe(listOf(record({ method: text }))),
  can_propose: maybe(flag),
  corrections: maybe(listOf(record({ id: text, decision: maybe(text), review: maybe(Review) }))),
});
export type VenueWorkspace = Of<typeof VenueWorkspace>;

/** How buyers can pay at a point. */
export const PaymentCapabilities = record({
  current: maybe(
    record({
      business_id: text,
      trading_point_id: text,
      venue_id: text,
      current_revision: number,
      data: record({
        cash_at_pickup: maybe(flag),
        phone_transfer: maybe(flag),
        external_pos: maybe(flag),
        review: maybe(Review),
      }),
    }),
  ),
  policy: maybe(record({ data: maybe(record({ enabled: maybe(flag) })) })),
});
export type PaymentCapabilities = Of<typeof PaymentCapabilities>;
