import type { JsonObject } from '../../base/json';
import { rows } from '../../runtime/answers';
import type { TextKey } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { type OrderAtHand, there } from '../desk';
import { lacksRunner, placeName } from '../runners';
import type { Purpose } from './invite';

/** Something that can be asked of the recipient now. */
export type Question = {
  readonly title: TextKey;
  /** For which place, or how much. */
  readonly detail?: string | null | undefined;
  readonly purpose: Purpose;
  readonly about?: JsonObject;
  /** The order doesn't go on without an answer. */
  readonly isDue?: boolean;
};

/** Money that the recipient is to send now: to sellers, and to the courier. */
function paymentsDue({ order, delivery }: OrderAtHand) {
  const toSellers = (order.payment_workspace?.cards ?? []).filter(({ state }) => state === 'NOT_PAID');
  const { financial, physical_delivery_state: place } = there(delivery) ?? {};
  const { cash_workspace: cash, service_attempts } = financial ?? {};
  const toCourier = cash?.cards
    ? cash.cards.map(card => ({ ...card, currency: cash.currency }))
    : (service_attempts ?? []).map(({ data, ...attempt }) => ({ ...attempt, ...data }));
  return [
    ...toSellers.map(({ id, instruction }) => ({ id, amount: instruction.amount, currency: instruction.currency, isDue: true })),
    // Cash changes hands at the door.
    ...toCourier
      .filter(({ state }) => ['CASH_DUE', 'AWAITING_TRANSFER'].includes(state))
      .map(({ attempt_id: id, ...due }) => ({ id, ...due, isDue: due.state !== 'CASH_DUE' || place === 'AT_DELIVERY_LOCATION' })),
  ];
}

const consent = (title: TextKey, facts: Partial<Question> = {}): Question => ({ title, purpose: 'PAYER_CONSENT', ...facts });

/** What a recipient who pays has to agree to or to tell, step by step of the order. */
export function payerQuestions(at: OrderAtHand, language: string): readonly Question[] {
  const { order, quotes } = at;
  const plan = there(at.plan)?.plan;
  const recipient = there(at.recipient);
  const roles = recipient?.roles ?? order.recipient_roles;
  const consents = recipient?.payer_consent_keys ?? [];
  // A server may tell of no other consents than those at the door: then nobody knows whether a price is agreed on.
  const lacksQuote = (id: string) => consents.includes('GOODS') && !consents.includes(`QUOTE:${id}`);
  return [
    ...(roles?.payer_consent_current ? [] : [consent('tolvar.recipient.goodsConsent', { isDue: true })]),
    ...rows(quotes).flatMap(({ id, validity_status }) =>
      validity_status === 'CURRENT_UNACCEPTED_REVALIDATION_REQUIRED' ? [consent('tolvar.recipient.quoteConsent', { about: { quote_id: id }, isDue: lacksQuote(id) })] : [],
    ),
    ...(plan?.state === 'PENDING_PAYER_CONSENT' ? [consent('tolvar.recipient.planConsent', { about: { plan_id: plan.id }, isDue: true })] : []),
    ...(order.data.venue_groups ?? [])
      .filter(group => lacksRunner(order, group))
      .map(group => consent('tolvar.recipient.karvoConsent', { about: { karvo_group_id: group.id }, detail: placeName(order, group, language) })),
    ...paymentsDue(at).map(
      (due): Question => ({
        title: 'tolvar.recipient.paymentClaim',
        detail: buyerAmount(due.amount, due.currency, language),
        purpose: 'PAYMENT_SENT',
        about: { attempt_id: due.id },
        isDue: due.isDue,
      }),
    ),
  ];
}
