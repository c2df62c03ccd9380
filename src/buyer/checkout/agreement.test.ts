/*
 * Checks the rules for confirming goods without rendering anything: the body that is sent, the
 * errors that stop it, the first thing reported as missing, gaps in the address, and what carries
 * over to the next basket. One complete agreement serves as the base, and each row changes just
 * what it is about. Objects are spread one level deep, so a row that changes something nested has
 * to repeat its neighbours.
 */
import { expect, test } from 'vitest';
import type { Basket } from '../../runtime/records/baskets';
import type { OnboardingPerson } from '../../runtime/records/person';
import { noDestination, savedAddressDestination } from '../delivery';
import { addressGap, checkoutBlocker, type GoodsAgreement, goodsConfirmation } from './agreement';
import { initialRecipient } from './recipient';
import { choiceFor } from './useCheckout';

const home = { id: 'home', country_code: 'TJ', city_id: 'dushanbe', street_or_area: 'Potters Street', house_or_building: '14' };
const person: OnboardingPerson = { actor_user_id: 'ann', phone: { verified: true }, profile: { current_revision: 1, data: { saved_addresses: [home] } } };
/**
 * The goods are sold in Tashkent while the saved address is in Dushanbe, so a body shows which of
 * the two it was built from. The two terms hashes differ for the same reason: delivered belongs to
 * the courier, fetched to pickup.
 */
const basket: Basket = {
  id: 'b1',
  buyer_id: 'ann',
  status: 'EDITABLE',
  context_generation: 2,
  current_revision: 7,
  data: {
    composition: 'MULTI_VENUE_V2',
    lines: [{ id: 'l1', snapshot: { country_code: 'UZ', city_id: 'tashkent' }, quantity: { requested_quantity: '1' } }],
  },
  totals: { maximum_goods_exposure: '28.12' },
  validation: { can_confirm_goods: true },
  procurement_preview: { terms_hash: 'delivered' },
  procurement_pickup_preview: { terms_hash: 'fetched' },
};
/**
 * The spaces around the name are there to be trimmed. The payer isn't set here and comes from
 * initialRecipient.
 */
const anora = { ...initialRecipient, kind: 'THIRD_PARTY', name: ' Anora ', phone: '+992900000015', timing: 'Evening' } as const;
/**
 * Family C with a ticked point is deliberate: the point has to stay out of the body until a row
 * changes the family to A.
 */
const agreed: GoodsAgreement = {
  basket,
  method: 'COURIER_DELIVERY',
  family: 'C',
  points: ['p1'],
  destination: savedAddressDestination(home, noDestination),
  recipient: initialRecipient,
  reward: false,
  procurement: false,
};
/**
 * Without the composition isWide is false, which changes the terms version and rules out another
 * recipient.
 */
const old = { ...basket, data: { ...basket.data, composition: null } };

test.each<[string, Partial<GoodsAgreement>, object]>([
  ['exactly this basket, up to this amount', {}, { expected_revision: 7, context_generation: 2, maximum_goods_exposure: '28.12', delivery: { address: 'Potters Street, 14', saved_address_id: 'home', destination: home, recipient: 'SELF' } }],
  ['points that were ticked before each seller is paid anyway stay behind', {}, { direct_payment_point_ids: undefined }],
  ['and go along where they count', { family: 'A' }, { direct_payment_point_ids: ['p1'] }],
  ['terms to which nobody has agreed are named, and no more', {}, { procurement_terms_hash: 'delivered', acknowledge_procurement_terms: false }],
  ['somebody else receives it', { recipient: anora }, { recipient_details: { name: 'Anora', payer: 'ORDERER' }, delivery: { recipient: 'THIRD_PARTY' } }],
  [
    'who comes for the goods does so in person, where these are sold',
    { method: 'BUYER_PICKUP', recipient: anora },
    { procurement_terms_hash: 'fetched', recipient_details: undefined, delivery: { country_code: 'UZ', city_id: 'tashkent', address: 'BUYER_PICKUP_AT_CONFIRMED_COLLECTION_POINT', recipient: 'SELF' } },
  ],
  ['an older basket has its own terms', { basket: old }, { terms_version: 'REGISTERED_GOODS_AGREEMENT_V1' }],
])('%s', (_, change, said) => {
  const body = goodsConfirmation({ ...agreed, ...change });
  // toMatchObject fails on an expected key that is absent, even if undefined is expected. The two
  // defaults put these keys there, and the body overrides them wherever it has its own.
  expect({ direct_payment_point_ids: undefined, recipient_details: undefined, ...body }).toMatchObject(said);
});

// The recipient is checked before the delivery is put together, so its error would come first if
// both were wrong. In the last row the details are fine, but an older basket can't take another
// recipient.
test.each<[string, Partial<GoodsAgreement>]>([
  ['TOLVAR_CURRENT_BINDING_REQUIRED', { destination: noDestination }],
  ['TOLVAR_RECIPIENT_DETAILS_REQUIRED', { recipient: { ...anora, phone: '+0' } }],
  ['TOLVAR_RECIPIENT_DETAILS_REQUIRED', { recipient: anora, basket: old }],
])('nothing is sent: %s', (code, change) => {
  // The call is wrapped in a function so that expect can catch the error.
  expect(() => goodsConfirmation({ ...agreed, ...change })).toThrow(code);
});

/**
 * The new validation replaces the old one entirely, so can_confirm_goods is repeated; without it
 * the item changes would be reported before the reward.
 */
const asked = { ...basket, validation: { can_confirm_goods: true, find_reward: { maximum_exposure: '5' } } };
/**
 * Even empty preferences ask for consent, since it is their presence that counts.
 */
const wished = { ...basket, data: { ...basket.data, procurement_preferences: {} } };

// Several rows lack more than one thing and so pin down the order: a confirmed basket comes before
// a missing phone, and the phone before the address. A floor added to the saved address makes the
// earlier choice out of date. Pickup passes with neither a name nor a destination. In the last row
// asked brings the plain data along, so the data with the wishes is put back after it.
test.each<[string | undefined, Partial<GoodsAgreement>, OnboardingPerson?]>([
  [undefined, {}],
  ['Goods are already agreed. A second order will not be created.', { basket: { ...basket, status: 'CONFIRMED' } }, { actor_user_id: 'ann' }],
  ['Verify your phone in the Buyer profile', { destination: noDestination }, { ...person, phone: { verified: false } }],
  ['Choose a saved delivery address', {}, { ...person, profile: { current_revision: 2, data: { saved_addresses: [{ ...home, floor: 2 }] } } }],
  ['Review recipient details', { recipient: { ...anora, name: ' ' } }],
  [undefined, { recipient: { ...anora, name: ' ' }, destination: noDestination, method: 'BUYER_PICKUP' }],
  ['Review item changes', { basket: { ...basket, validation: {} } }],
  ['Agree to the search reward', { basket: asked }],
  ['Agree to the purchase preferences', { basket: wished }],
  [undefined, { basket: { ...wished, ...asked, data: wished.data }, reward: true, procurement: true }],
])('what is still missing: %s', (missing, change, who = person) => {
  // The goods count as agreed to here, so the last rule can't hide a mistake in those before it.
  // Undefined means that nothing is missing.
  expect(checkoutBlocker({ ...agreed, ...change }, who, true, 'en')?.text).toBe(missing);
});

// The goods come from Tashkent. With coordinates there nothing is wrong; empty coordinates give
// point before the city is compared; coordinates without a new city leave Dushanbe and give city.
// Pickup skips all of this.
test.each<[string | undefined, object, Partial<GoodsAgreement>?]>([
  [undefined, { lat: 41.3, lon: 69.2, city_id: 'tashkent' }],
  ['point', { lat: '', lon: '', city_id: 'tashkent' }],
  ['city', { lat: 38.5, lon: 68.8 }],
  [undefined, {}, { method: 'BUYER_PICKUP' }],
])('nobody could bring anything there without the right %s', (gap, place, change) => {
  const there = { ...home, ...place };
  // The changed place has to be saved as well as chosen. Otherwise the address wouldn't be
  // current, and addressGap would return undefined before it looked at map or city.
  const at = { ...person, profile: { current_revision: 1, data: { saved_addresses: [there] } } };
  expect(addressGap({ ...agreed, destination: savedAddressDestination(there, noDestination), ...change }, at)).toBe(gap);
});

test('at the end it is the agreement itself', () => {
  // Everything else is in order, so the sole difference from the first row above is the missing
  // consent, which the last rule reports.
  expect(checkoutBlocker(agreed, person, false, 'en')?.text).toBe('Agree to the goods and their maximum cost');
});

test('the next order is its buyer’s own again, at the address of the last', () => {
  // The instructions are filled in so that their absence from the next choice proves that they
  // were dropped.
  const destination = { ...savedAddressDestination(home, noDestination), instructions: 'Ring twice' };
  // The earlier choice belongs to basket b0 and the new one is made for b1. Family A and the saved
  // address carry over; ticked points, the other recipient and the instructions do not.
  const next = choiceFor(basket, [{ basket: 'b0', family: 'A', points: ['p1'], destination, recipient: anora }], person);
  expect(next).toMatchObject({ basket: 'b1', family: 'A', points: [], recipient: { kind: 'SELF' }, destination: { saved_address_id: 'home' } });
  expect(next.destination.instructions).toBe('');
});
