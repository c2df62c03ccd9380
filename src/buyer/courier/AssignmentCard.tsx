/*
 * Shows the buyer their courier, the money the courier asks for beforehand, and the state of each
 * portion of the goods. The same rules decide what the buttons offer and what `prefundDue`
 * announces, so text and buttons agree. First the buyer consents to the terms; once there is an
 * attempt to pay, consent is no longer offered and the attempt can be reported as sent. Transfers
 * to sellers are left out throughout.
 */
import { participantBinding } from '../../runtime/bindings';
import type { PaymentAttempt } from '../../runtime/records/portions';
import { PayingBy } from '../../ui/business/PayingBy';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { buyerAmount } from '../../ui/words/money';
import { type OrderAtHand, type OrderCardProps, there } from '../desk';
import { nextStepText } from '../orders';
import { SentReport } from '../payments';

/**
 * Only in these states can a payment still be reported as sent. In any other, its card stays
 * without the button.
 */
const unsent = ['AWAITING_TRANSFER', 'AWAITING_REIMBURSEMENT'];

/** What a buyer pays besides their transfers to the sellers: those stand by themselves. */
function attemptsOf(at: OrderAtHand): readonly PaymentAttempt[] {
  // The cards of the payment workspace bear the ids of attempts, which is how transfers to sellers
  // are recognized. Without a workspace the set is empty and no attempt is left out.
  const toSellers = new Set(at.order.payment_workspace?.cards?.map(({ id }) => id));
  return there(at.participant)?.attempts?.flatMap(({ attempt }) => (toSellers.has(attempt.attempt_id) ? [] : [attempt])) ?? [];
}

/**
 * The buyer counts as the payer unless the order expressly names the recipient.
 */
const isPayer = ({ order }: OrderAtHand): boolean => order.data.payer_kind !== 'RECIPIENT';
/**
 * Consent needs terms, a plan at exactly revision 2 and no attempt yet apart from those to
 * sellers. A single such attempt, whatever its state, ends it, so the same money isn't agreed to
 * twice.
 */
const mayConsent = (at: OrderAtHand): boolean =>
  isPayer(at) && Boolean(there(at.participant)?.a1_terms) && there(at.plan)?.plan?.current_revision === 2 && !attemptsOf(at).length;
/**
 * Cash is handed over in person, so with a cash route there is no transfer to report.
 */
const mayReport = (at: OrderAtHand, { state }: PaymentAttempt): boolean =>
  isPayer(at) && there(at.plan)?.plan?.data.route?.method !== 'CASH' && unsent.includes(state);

/** What the courier is to get before they buy anything. */
export function prefundDue(at: OrderAtHand, language: string): string | undefined {
  const terms = there(at.participant)?.a1_terms;
  const open = attemptsOf(at).find(attempt => mayReport(at, attempt))?.data;
  // An attempt that is still unsent goes before the terms, as it holds the amount really to be
  // paid. The terms count only while consent is possible, and thus while there are no attempts. If
  // the only attempt is in a state outside `unsent`, neither applies and nothing is due.
  const due = open ?? (mayConsent(at) && terms ? { amount: terms.a1_requested_prefund_amount, currency: terms.a1_requested_prefund_currency } : undefined);
  return due && nextStepText(language, 'service').replace('{amount}', buyerAmount(due.amount, due.currency, language));
}

/** The courier of an order, what they get beforehand, and how far the markets are with the goods. */
export function AssignmentCard({ desk, at }: OrderCardProps) {
  const { present, command, disabled } = desk;
  const { t, language } = present;
  const { order, assignment } = at;
  const plan = there(at.plan)?.plan;
  const terms = there(at.participant)?.a1_terms;
  // Without a courier there is nothing to show, and `bound` below needs the assignment.
  if (!assignment) return null;
  // Ties an action to the assignment, order and plan as they are shown now. Consent is given
  // without a portion, while a report names the portion of its attempt.
  const bound = (portion?: string | null) => participantBinding(assignment, order, plan ?? {}, order.context_generation, undefined, portion ?? undefined);
  // Consent sends back the very terms on view, spread last so that they win over a bound field of
  // the same name. A report carries the revision of the attempt it was made from. Progress appears
  // only once the order has portions, with one status for each.
  return (
    <>
      <Card title={t('tolvar.courierAssigned')}>
        {assignment.display_name && <Value userText title={t('tolvar.courier')} value={assignment.display_name} />}
        <Status value={assignment.state} t={t} />
      </Card>
      {terms && (
        <Card title={t('tolvar.prefundReconciliation')}>
          <Value title={t('tolvar.maximumExposure')} value={buyerAmount(terms.a1_requested_prefund_amount, terms.a1_requested_prefund_currency, language)} />
          <Notice text={t('tolvar.excessNotIncome')} />
          {mayConsent(at) && (
            <Button
              title={t('tolvar.consentA1')}
              disabled={disabled || command.outdates(desk.order)}
              onPress={() => void command.run(async api => api.participantAction(assignment.id, 'a1-consent', { ...bound(), ...terms }))}
            />
          )}
        </Card>
      )}
      {attemptsOf(at).map(attempt => (
        <Card key={attempt.attempt_id} title={t('tolvar.payment')}>
          <Value title={t('tolvar.amount')} value={buyerAmount(attempt.data.amount, attempt.data.currency, language)} />
          <Status value={attempt.state} t={t} />
          <Notice text={t('tolvar.participantNotBank')} />
          <PayingBy instruction={attempt.data.instruction} />
          {mayReport(at, attempt) && (
            <SentReport
              desk={desk}
              title={t('tolvar.markSent')}
              attempt={attempt.attempt_id}
              send={async api =>
                api.participantAction(assignment.id, 'sent', { ...bound(attempt.portion_id), attempt_id: attempt.attempt_id, expected_revision: attempt.revision })
              }
            />
          )}
        </Card>
      ))}
      {Boolean(order.fulfillment?.portions?.length) && (
        <Card title={t('tolvar.pickupProgress')}>
          {order.fulfillment!.portions!.map(({ id, status }) => (
            <Status key={id} value={status} t={t} />
          ))}
        </Card>
      )}
    </>
  );
}
