import { basketLines } from '../../runtime/answers';
import type { Basket, LineSnapshot } from '../../runtime/records/baskets';
import type { OnboardingPerson } from '../../runtime/records/person';
import type { Present } from '../../ui/page/Presence';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { type DeliveryDestination, noDestination, savedAddressDestination, savedAddresses } from '../delivery';
import { type BuyerDesk, consentTo } from '../desk';
import { addressGap, type GoodsAgreement, procurementTerms, type ReceiptMethod } from './agreement';
import { initialRecipient } from './recipient';

/** What a buyer has chosen for their order so far. */
type Choice = Pick<GoodsAgreement, 'family' | 'points' | 'destination' | 'recipient'> & {
  readonly basket?: string | undefined;
  readonly method?: ReceiptMethod;
};

const nothing: Choice = { family: 'C', points: [], destination: noDestination, recipient: initialRecipient };
const none: readonly Choice[] = [];
/** So many are kept: what couriers find at the door is asked about again, once the basket is an order. */
const mostKept = 8;

/**
 * Of what was chosen for the basket before, the address holds for this one, unless its list names another, and how it is
 * paid. What was said to its courier doesn't.
 */
export function choiceFor({ id, data }: Basket, choices: readonly Choice[], person: OnboardingPerson | undefined): Choice {
  const own = choices.find(({ basket }) => basket === id);
  if (own) return own;
  const { family, destination, recipient } = choices.at(-1) ?? nothing;
  const listed = savedAddresses(person).find(saved => saved.id === data.procurement_preferences?.saved_address_id);
  const saved = listed ?? destination.destination;
  const next = saved ? savedAddressDestination(saved, destination) : noDestination;
  return { ...nothing, basket: id, family, destination: next, recipient: { ...recipient, kind: 'SELF' } };
}

/** Where its buyer wanted the goods of a basket, with what its courier finds at the door. */
export function useChosenDestination(present: Present, basket: string | null | undefined): DeliveryDestination | undefined {
  const [choices] = useUnfinished(present, 'checkouts', none);
  return choices.find(each => each.basket === basket)?.destination;
}

/** The stalls of a basket that can be paid by themselves. */
export function preparedPoints(basket: Basket): readonly LineSnapshot[] {
  const prepared = basketLines(basket).flatMap(({ snapshot }) => (snapshot.source_kind === 'REGISTERED_PREPARED_ITEM' ? [snapshot] : []));
  return [...new Map(prepared.map(snapshot => [snapshot.trading_point_id, snapshot])).values()];
}

/** Everything that is chosen and agreed to for this basket. Whatever changes withdraws the agreement to it. */
export function useCheckout({ present, person, view: { agreed }, look }: BuyerDesk, basket: Basket) {
  const { id, current_revision, totals, validation } = basket;
  const [choices, keep] = useUnfinished(present, 'checkouts', none);
  const { method, family, destination, recipient, ...choice } = choiceFor(basket, choices, person.value);
  const points = choice.points.filter(point => preparedPoints(basket).some(({ trading_point_id }) => trading_point_id === point));

  const terms = procurementTerms(basket, method);
  const consent = (what: string, ...to: readonly unknown[]) =>
    consentTo([id, current_revision, ...to], agreed[what], text => look({ agreed: { ...agreed, [what]: text } }));
  const procurement = consent('procurement', terms?.terms_hash, method);
  const reward = consent('reward', destination, validation?.find_reward?.maximum_exposure);
  const chosen = { method, family, points, destination, recipient, reward: reward.given, procurement: procurement.given };
  const goods = consent('goods', totals.maximum_goods_exposure, chosen);
  /** None before it is known how the goods are received. */
  const agreement = method && ({ ...chosen, method, basket } satisfies GoodsAgreement);
  return {
    ...chosen,
    choose: (change: Partial<Choice>) =>
      keep(latest => [...latest.filter(each => each.basket !== id), { ...choiceFor(basket, latest, person.value), ...change }].slice(-mostKept)),
    consent: { goods, reward, procurement },
    agreement,
    gap: agreement && addressGap(agreement, person.value),
  };
}

export type CheckoutChoice = ReturnType<typeof useCheckout>;
