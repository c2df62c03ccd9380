import { participantBinding } from '../../runtime/bindings';
import type { PaymentAttempt } from '../../runtime/records/portions';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { buyerAmount } from '../../ui/words/money';
import { type OrderCardProps, there } from '../desk';
import { SentReport } from '../payments';

const unsent = ['AWAITING_TRANSFER', 'AWAITING_REIMBURSEMENT'];

/** The courier of an order, what they get beforehand, and how far the markets are with the goods. */
export function AssignmentCard({ desk, at }: OrderCardProps) {
  const { present, command, disabled } = desk;
  const { t, language } = present;
  const { order, assignment } = at;
  const plan = there(at.plan)?.plan;
  const { attempts, a1_terms: terms } = there(at.participant) ?? {};
  if (!assignment) return null;
  const isPayer = order.data.payer_kind !== 'RECIPIENT';
  const bound = () => participantBinding(assignment, order, plan ?? {}, order.context_generation);
  // What goes to the sellers stands among their transfers.
  const toSellers = new Set(order.payment_workspace?.cards?.map(({ id }) => id));
  const own = attempts?.flatMap(({ attempt }) => (toSellers.has(attempt.attempt_id) ? [] : [attempt])) ?? [];
  const canReport = ({ state }: PaymentAttempt) => isPayer && plan?.data.route?.method !== 'CASH' && unsent.includes(state);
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
          {isPayer && plan?.current_revision === 2 && !own.length && (
            <Button
              title={t('tolvar.consentA1')}
              disabled={disabled || command.outdates(desk.order)}
              onPress={() => void command.run(async api => api.participantAction(assignment.id, 'a1-consent', { ...bound(), ...terms }))}
            />
          )}
        </Card>
      )}
      {own.map(attempt => (
        <Card key={attempt.attempt_id} title={t('tolvar.payment')}>
          <Value title={t('tolvar.amount')} value={buyerAmount(attempt.data.amount, attempt.data.currency, language)} />
          <Status value={attempt.state} t={t} />
          <Notice text={t('tolvar.participantNotBank')} />
          {canReport(attempt) && (
            <SentReport
              desk={desk}
              title={t('tolvar.markSent')}
              attempt={attempt.attempt_id}
              send={async api =>
                api.participantAction(assignment.id, 'sent', { ...bound(), attempt_id: attempt.attempt_id, expected_revision: attempt.revision })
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
