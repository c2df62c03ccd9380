import { spoken } from '../../base/texts';
import { basketLines } from '../../runtime/answers';
import { basketBinding, required } from '../../runtime/bindings';
import { mapCoordinate } from '../../runtime/commerceMap';
import type { Basket, ProcurementProjection } from '../../runtime/records/baskets';
import type { OnboardingPerson } from '../../runtime/records/person';
import { type DeliveryDestination, selectedAddressCurrent } from '../delivery';
import { orderCopy, procurementCopy } from '../words';
import { type RecipientDraft, recipientConfirmation, recipientValid } from './recipient';
import { checkoutCopy } from './texts';

export type ReceiptMethod = 'COURIER_DELIVERY' | 'BUYER_PICKUP';
/** Beforehand, by the courier, or to each seller. */
type SettlementFamily = 'A' | 'B' | 'C';

/** Everything to which a buyer agrees who confirms goods. */
export type GoodsAgreement = {
  readonly basket: Basket;
  readonly method: ReceiptMethod;
  readonly family: SettlementFamily;
  /** The points that are paid before pickup. */
  readonly points: readonly string[];
  readonly destination: DeliveryDestination;
  readonly recipient: RecipientDraft;
  /** The most that a search may cost is agreed to. */
  readonly reward: boolean;
  /** So is what holds for the goods of a list. */
  readonly procurement: boolean;
};

export const isWide = ({ data }: Basket): boolean => data.composition === 'MULTI_VENUE_V2';

export const procurementTerms = (basket: Basket, method: ReceiptMethod | undefined): ProcurementProjection | null | undefined =>
  method === 'BUYER_PICKUP' ? basket.procurement_pickup_preview : basket.procurement_preview;

/** Who comes for their goods receives them in person. Whoever was to receive a delivery is only set aside. */
const receiver = ({ method, recipient }: GoodsAgreement): RecipientDraft =>
  method === 'BUYER_PICKUP' ? { ...recipient, kind: 'SELF' } : recipient;

function deliveryOf({ basket, method, destination, recipient }: GoodsAgreement) {
  if (method === 'BUYER_PICKUP') {
    const { country_code, city_id } = basketLines(basket)[0]?.snapshot ?? {};
    return {
      country_code: required(country_code),
      city_id: required(city_id),
      address: 'BUYER_PICKUP_AT_CONFIRMED_COLLECTION_POINT',
      recipient: 'SELF',
    };
  }
  const { country_code, city_id, address, instructions, saved_address_id, destination: saved } = destination;
  return {
    country_code: required(country_code),
    city_id: required(city_id),
    address,
    instructions,
    saved_address_id: required(saved_address_id),
    destination: required(saved),
    recipient: recipient.kind,
  };
}

/** The body that confirms goods: exactly what was agreed to. */
export function goodsConfirmation(agreement: GoodsAgreement) {
  const { basket, method, family, points, reward, procurement } = agreement;
  const terms = procurementTerms(basket, method);
  const search = basket.validation?.find_reward;
  return {
    ...basketBinding(basket),
    ...(terms && { procurement_terms_hash: terms.terms_hash, acknowledge_procurement_terms: procurement }),
    terms_version: isWide(basket) ? 'MULTI_VENUE_GOODS_AGREEMENT_V2' : 'REGISTERED_GOODS_AGREEMENT_V1',
    ...(search && { maximum_find_reward_exposure: search.maximum_exposure, acknowledge_find_reward_exposure: reward }),
    maximum_goods_exposure: required(basket.totals.maximum_goods_exposure),
    settlement_family: family,
    receipt_method: method,
    ...(family !== 'C' && points.length > 0 && { direct_payment_point_ids: points }),
    ...recipientConfirmation(receiver(agreement), isWide(basket)),
    delivery: deliveryOf(agreement),
    acknowledge_pending_conditions: true,
  };
}

/** Why nobody could bring the goods to the chosen address: it isn't on the map, or not in the city where they are sold. */
export function addressGap({ basket, method, destination }: GoodsAgreement, person: OnboardingPerson | undefined): 'point' | 'city' | undefined {
  if (method !== 'COURIER_DELIVERY' || !selectedAddressCurrent(person, destination)) return undefined;
  if (!mapCoordinate(destination)) return 'point';
  const { city_id } = basketLines(basket)[0]?.snapshot ?? {};
  return city_id && city_id !== destination.city_id ? 'city' : undefined;
}

/** What still stands between a buyer and their order, in their language. */
type Missing = {
  readonly text: string;
  /** Where it can be told, unless that is beside the agreement to the goods. */
  readonly at?: 'phone' | 'address' | 'recipient' | 'reward' | 'procurement' | undefined;
};

/** The first thing of all that is missing. */
export function checkoutBlocker(agreement: GoodsAgreement, person: OnboardingPerson | undefined, isAgreed: boolean, language: string): Missing | undefined {
  const { basket, method, destination, reward, procurement } = agreement;
  const { status, data, validation } = basket;
  const terms = procurementTerms(basket, method);
  const say = spoken(orderCopy, language);
  const rows: readonly (readonly [stands: boolean, text: string, at?: Missing['at']])[] = [
    [status !== 'EDITABLE', say('alreadyAgreed')],
    [person?.phone?.verified !== true, say('verifyPhone'), 'phone'],
    [method === 'COURIER_DELIVERY' && !selectedAddressCurrent(person, destination), say('chooseAddress'), 'address'],
    [!recipientValid(receiver(agreement)), say('reviewRecipient'), 'recipient'],
    [validation?.can_confirm_goods !== true, say('reviewItems')],
    [Boolean(validation?.find_reward) && !reward, checkoutCopy(language, 'reward'), 'reward'],
    [Boolean(data.procurement_preferences) && (!terms || Boolean(terms.blockers?.length)), procurementCopy(language, 'refresh'), 'procurement'],
    [Boolean(data.procurement_preferences) && !procurement, checkoutCopy(language, 'procurement'), 'procurement'],
    [!isAgreed, say('agreeToGoods')],
  ];
  const [, text, at] = rows.find(([stands]) => stands) ?? [];
  return text === undefined ? undefined : { text, at };
}
