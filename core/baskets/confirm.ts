/*
 * Turns an open basket into an order once its buyer has named the revision, amounts and terms they
 * saw. The handler brings the basket up to date, compares it with the request, then checks the
 * proof of the person, the consent and the procurement terms. After that it builds the order,
 * places it and closes the basket. A refusal along the way leaves the basket editable, so the
 * buyer can look again and repeat the request.
 */
import { flag, listOf, maybe, oneOf, record, text } from '../../src/base/schema';
import { AgreedDelivery } from '../../src/runtime/records/orders';
import { current, type Operation, post, readable } from '../operation';
import { type Agreement, orderOf } from '../orders/order';
import { place } from '../orders/place';
import { hasSaved, isProved } from '../person/facts';
import { doorOf } from '../person/homes';
import { refuse } from '../router';
import { openBasket, shownBasket } from './baskets';

/** What a buyer says who agrees to goods up to an exact amount. */
const Consent = record({
  maximum_goods_exposure: text,
  settlement_family: oneOf('A', 'B', 'C'),
  receipt_method: oneOf('COURIER_DELIVERY', 'BUYER_PICKUP'),
  delivery: AgreedDelivery,
  recipient_details: maybe(record({ name: text, phone: text, timing_context: text, payer: oneOf('ORDERER', 'RECIPIENT') })),
  direct_payment_point_ids: maybe(listOf(text)),
  acknowledge_pending_conditions: flag,
});

/**
 * A plus sign and 8 to 15 digits without spaces, the first of them not zero: "+1234567" has seven
 * and fails.
 */
const phone = /^\+[1-9]\d{7,14}$/;
/**
 * Blanks alone say nothing, yet blanks around the words count towards the length.
 */
const isSaid = (words: string, most: number): boolean => words.trim() !== '' && words.length <= most;

function agreementOf(request: Operation, city: unknown): Agreement {
  const { settlement_family: family, receipt_method, delivery, recipient_details: other } = readable(Consent, request.body);
  const isDelivered = receipt_method === 'COURIER_DELIVERY';
  // A saved address matters to a courier alone: for a pickup, what is kept of the delivery is its
  // country and city.
  if (isDelivered && !hasSaved(request, delivery)) refuse(409, 'DELIVERY_ADDRESS_CHANGED');
  // Nobody could bring it to an address without a place on the map.
  if (isDelivered) doorOf(delivery);
  if (delivery.city_id !== city) refuse(409, 'DELIVERY_TO_ANOTHER_CITY');
  // Somebody else can receive goods at a door, but not at a pickup: there the recipient becomes
  // SELF, the details null and the payer ORDERER, whatever the request says.
  const isOther = isDelivered && delivery.recipient === 'THIRD_PARTY';
  const isKnown = other && isSaid(other.name, 100) && isSaid(other.timing_context, 500) && phone.test(other.phone);
  if (isOther && !isKnown) refuse(422, 'TOLVAR_RECIPIENT_DETAILS_REQUIRED');
  return {
    receipt_method,
    settlement: { family },
    delivery: isDelivered ? delivery : { country_code: delivery.country_code, city_id: delivery.city_id, recipient: 'SELF' },
    recipient_details: isOther ? other : null,
    payer_kind: isOther ? other!.payer : 'ORDERER',
    qel_protocol_revision: 2,
  };
}

/** A buyer agrees to exactly what lies in a basket, and it becomes an order. */
export const confirming = post('/baskets/{basket}/confirm', request => {
  const { body, actor } = request;
  // Bringing the basket up to date can raise its revision, so what a seller has changed since the
  // buyer looked already fails here, before any amount is compared.
  const basket = openBasket(request);
  const { id: basket_id, context_generation, data } = basket;
  const shown = shownBasket(request, basket);
  const { totals, validation } = shown;
  // What blocks the whole basket is named before what blocks a line. With neither, an open basket
  // can fail for one reason only: it has no lines.
  const [blocker = 'basket_empty'] = [...validation!.blockers!, ...validation!.lines!.flatMap(({ blockers }) => blockers!)];
  if (!validation!.can_confirm_goods) refuse(409, String(blocker));
  current(body['maximum_goods_exposure'], totals.maximum_goods_exposure);
  if (validation!.find_reward) {
    current(body['maximum_find_reward_exposure'], validation!.find_reward.maximum_exposure);
    if (body['acknowledge_find_reward_exposure'] !== true) refuse(409, 'PROCUREMENT_TERMS_REQUIRED');
  }
  if (!isProved(request)) refuse(409, 'BUYER_PHONE_VERIFICATION_REQUIRED');
  // The first line exists, because goods can't be confirmed without one, and its city stands for
  // the others.
  const agreed = agreementOf(request, data.lines[0]!.snapshot.city_id);
  // Each way of receipt has its own terms, so the hash has to match those of the way agreed to.
  const procurement = agreed.receipt_method === 'BUYER_PICKUP' ? shown.procurement_pickup_preview : shown.procurement_preview;
  if (procurement) {
    current(body['procurement_terms_hash'], procurement.terms_hash);
    if (procurement.blockers?.length || body['acknowledge_procurement_terms'] !== true) refuse(409, 'PROCUREMENT_TERMS_REQUIRED');
  }
  const agreement = { ...agreed, procurement_agreement: procurement?.terms };
  const order = orderOf(data.lines, agreement, { buyer_id: actor.id, basket_id, context_generation });
  const portions = place(request, order, (body['direct_payment_point_ids'] ?? []) as readonly string[]);
  // This comes after the order is placed: if placing refuses, the basket stays editable. The
  // revision rises too, say from 4 to 5.
  Object.assign(basket, { status: 'CONFIRMED', current_order_id: order.id, current_revision: basket.current_revision + 1 });
  return { id: order.id, buyer_id: actor.id, basket_id, current_revision: order.current_revision, portions: portions.map(({ id }) => id) };
});
