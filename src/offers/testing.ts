/*
 * Builds an offer and a seller's portion that fit each other, for use in tests. They share the
 * offer's id and generation, the business, the portion and order revision 3, so sellerTermsMatch
 * holds until a fact is changed. Changed facts are spread last and one level deep: a new binding
 * replaces the whole binding.
 */
import type { SellerPortion } from '../runtime/records/portions';
import type { WorkOffer } from '../runtime/records/workOffers';

export const offerId = '0ffe0000-0000-4000-8000-000000000001';

/**
 * Months count from zero, so 4 is May, and seconds beyond 59 carry over: at(90) is 09:01:30.
 */
const at = (second: number) => new Date(Date.UTC(2031, 4, 1, 9, 0, second)).toISOString();

/** An offer to "seller", read at the monotonic moment 1000, with a minute and a half left. */
export const anOffer = (facts: Partial<WorkOffer> = {}): WorkOffer => ({
  id: offerId,
  generation: 1,
  is_current_generation: true,
  state: 'OFFERED',
  actor_user_id: 'seller',
  family: 'SELLER',
  can_accept: true,
  can_decline: true,
  server_now: at(0),
  deadline: at(90),
  client_clock: { received_monotonic_ms: 1000, round_trip_ms: 0 },
  binding: { business_id: 'business', portion_id: 'portion', order_revision: 3, venue_kind: 'MARKET' },
  order_number: 'A-17',
  ...facts,
});

/** The portion that `anOffer` is about. */
export const aPortion = (facts: Partial<SellerPortion> = {}): SellerPortion => ({
  id: 'portion',
  order_id: 'order',
  business_id: 'business',
  venue_group_id: 'group',
  status: 'AGREED_PENDING_FULFILLMENT',
  current_revision: 1,
  order_revision: 3,
  lines: [
    {
      id: 'line',
      snapshot: {
        snapshot: { names: { en: 'Green onions' }, unit: 'bunch', currency_code: 'TJS' },
        quantity: { requested_quantity: '3', goods_subtotal: '10.50' },
      },
    },
  ],
  work_offer: { id: offerId, generation: 1, state: 'OFFERED', actor_user_id: 'seller', binding: { venue_kind: 'MARKET' } },
  ...facts,
});
