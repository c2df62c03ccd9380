/*
 * Checks the rules for work offers as pure functions of an offer and a moment, with no timers or
 * mocks. Each case changes a few facts of the offer or portion from the fixtures, and passes the
 * monotonic moment in as a number. The fixture's offer was received at 1000 with 90 seconds left,
 * from which the expected numbers follow.
 */
import { expect, test } from 'vitest';
import type { SellerPortion } from '../runtime/records/portions';
import { anOffer, aPortion } from './testing';
import type { WorkOffer } from '../runtime/records/workOffers';
import { consentSignature, currentPromptOffer, mayDecide, offerCountdown, sellerTermsMatch } from './workOffer';

const clock = (round_trip_ms: number, received_monotonic_ms = 1000) => ({
  client_clock: { received_monotonic_ms, round_trip_ms },
});

// What is left is the deadline less the server's time, the round trip and what passed since 1000.
// In the second case that is 90,200 - 300 - 1000 = 88,900 ms, rounded up to 89 seconds.
test.each<[string, Partial<WorkOffer>, now: number, left: number | null]>([
  ['counts from the moment of the answer', {}, 11_000, 80],
  ['takes off the way of the answer, and rounds up', { deadline: '2031-05-01T09:01:30.200Z', ...clock(300) }, 2000, 89],
  ['believes an answer that took two seconds', clock(2000), 1000, 88],
  ['and none that took longer', clock(2001), 1000, null],
  ['ends at zero', {}, 999_000, 0],
  ['knows nothing without a stamp', { client_clock: undefined }, 1000, null],
  ['nor of a moment before the answer', {}, 999, null],
  ['nor without a readable deadline', { deadline: 'soon' }, 1000, null],
  ['nor of an offer that was answered', { state: 'ACCEPTED' }, 1000, null],
])('the countdown %s', (_name, facts, now, left) => {
  expect(offerCountdown(anOffer(facts), now)).toBe(left);
});

// The three flags are prompt, accept and decline. Unconfirmed pay blocks both answers but not the
// prompt. At 91,000 all 90 seconds have passed, and a countdown of zero allows nothing.
test.each<[string, Partial<WorkOffer>, now: number, prompt: boolean, accept: boolean, decline: boolean]>([
  ['an open offer', {}, 1000, true, true, true],
  ['one that can only be declined', { can_accept: false }, 1000, true, false, true],
  ['one that can only be looked at', { can_accept: false, can_decline: false }, 1000, false, false, false],
  ['terms without confirmed pay', { executor_detail: { financial_consent_ready: false } }, 1000, true, false, false],
  ["somebody else's", { actor_user_id: 'other' }, 1000, false, false, false],
  ['an older generation', { is_current_generation: false }, 1000, false, false, false],
  ['one whose time ran out', {}, 91_000, false, false, false],
])('%s', (_name, facts, now, prompt, accept, decline) => {
  const offer = anOffer(facts);
  const allowed = [
    currentPromptOffer(offer, 'seller', now),
    mayDecide(offer, 'accept', 'seller', now),
    mayDecide(offer, 'decline', 'seller', now),
  ];
  expect(allowed).toEqual([prompt, accept, decline]);
});

test('only what is agreed to makes another agreement', () => {
  const signature = consentSignature(anOffer());
  // None of these facts is part of the signature. If one were, the inbox would refuse an answer
  // merely because the offer was read again with another deadline.
  expect(consentSignature(anOffer({ deadline: 'later', can_accept: false, venue_name: 'Elsewhere', ...clock(5) }))).toBe(signature);
  // The other fields of the binding are kept, so that the revision alone makes the difference.
  const binding = { ...anOffer().binding, order_revision: 4 };
  for (const changed of [{ binding }, { generation: 2 }, { executor_detail: { earnings: '5' } }, { competition: true }])
    expect(consentSignature(anOffer(changed))).not.toBe(signature);
});

test('a seller agrees only to the very portion that the offer names', () => {
  expect(sellerTermsMatch(aPortion(), anOffer())).toBe(true);
  const work = aPortion().work_offer!;
  const others: Partial<SellerPortion>[] = [
    { id: 'other' },
    { business_id: 'other' },
    { order_revision: 4 },
    { lines: [] },
    { cashier_only: true },
    { work_offer: undefined },
    { work_offer: { ...work, generation: 2 } },
    { work_offer: { ...work, state: 'EXPIRED' } },
  ];
  for (const other of others) expect(sellerTermsMatch(aPortion(other), anOffer())).toBe(false);
  // With neither a portion nor a binding, the first three comparisons hold, as undefined equals
  // undefined. It is the missing work offer that makes the result false.
  expect(sellerTermsMatch(undefined, anOffer({ binding: null }))).toBe(false);
});
