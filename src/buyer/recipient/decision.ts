import { ensure } from '../../base/failure';
import type { Order } from '../../runtime/records/orders';
import type { RecipientDisclosure, RecipientInbox, ServiceComponents } from '../../runtime/records/recipients';

export type Answer = 'AFFIRM' | 'DECLINE' | 'CONSENT' | 'SENT';

/** What the recipient answers to a question about the order as it is on the screen. Who declines agrees to pay nothing. */
export function recipientDecisionBinding(order: Order, inbox: RecipientInbox, action: Answer, isAgreed: boolean) {
  const { disclosure, state, can_open, purpose, proof } = inbox;
  const isCurrent = disclosure.order_id === order.id && disclosure.order_revision === order.current_revision;
  ensure(isCurrent && state === 'AWAITING' && can_open === true && purpose !== 'HANDOFF', 'TOLVAR_RECIPIENT_REVISION_CHANGED');
  const payer_consent = isAgreed && action !== 'DECLINE';
  ensure(action !== 'CONSENT' || payer_consent, 'TOLVAR_RECIPIENT_EXPLICIT_CONSENT_REQUIRED');
  return { proof, action, payer_consent };
}

/** What services cost, wherever the answer says it, and in which currency. */
export function servicesOf({ components, financial_obligation: obligation }: RecipientDisclosure) {
  const services: ServiceComponents = components ?? obligation?.service_components ?? obligation ?? {};
  return { services, currency: services.currency ?? obligation?.currency };
}

export const isCash = ({ instruction }: RecipientDisclosure): boolean =>
  [instruction?.method, instruction?.instruction?.method, instruction?.instruction?.data?.method].includes('CASH');
