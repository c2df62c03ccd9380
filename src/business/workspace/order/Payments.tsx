/*
 * Shows the seller each payment attempt for an order and lets them confirm that the money has
 * come. Payments makes one card for each attempt; pressing its button goes through at.run to
 * confirmReceipt, which sends the confirmation as an action on the assignment. The request carries
 * the revisions and the generation that the seller was looking at, along with the full amount of
 * the attempt, so there is no way here to confirm a part.
 */
import { reason } from '../../../runtime/bindings';
import type { TolvarAPI } from '../../../runtime/api';
import type { Assignment, PaymentAttempt, SellerPortion } from '../../../runtime/records/portions';
import { PayingBy } from '../../../ui/business/PayingBy';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { buyerAmount } from '../../../ui/words/money';
import type { OrderAtHand } from './useOrder';

/** Whether the seller is asked if the money has arrived. */
const isToConfirm = ({ state, kind, can_reconcile_receipt }: PaymentAttempt): boolean =>
  state === 'PAYER_REPORTED_SENT' ||
  (state === 'PROBLEM_REPORTED' && kind === 'C_SELLER' && can_reconcile_receipt === true);

/** Says that the money of an attempt has arrived, all of it. */
const confirmReceipt = (api: TolvarAPI, order: SellerPortion, { id, generation }: Assignment, attempt: PaymentAttempt) =>
  api.participantAction(id, 'confirm', {
    reason,
    business_id: order.business_id,
    portion_id: order.id,
    assignment_generation: generation,
    ...(order.order_current_revision && { order_revision: order.order_current_revision }),
    plan_id: attempt.data.plan_id,
    plan_revision: attempt.data.plan_revision,
    attempt_id: attempt.attempt_id,
    expected_revision: attempt.revision,
    received_amount: attempt.data.amount,
    observation: 'SELLER_DEVICE_ACTUAL_RECEIPT_CONFIRMATION',
  });

/**
 * onConfirm takes no arguments: Payments has already bound it to this attempt, its order and its
 * assignment.
 */
type Props = { attempt: PaymentAttempt; disabled: boolean; onConfirm: () => void };

/** Money for the goods on its way from the payer, as the seller sees it. */
function PaymentAttemptCard({ attempt, disabled, onConfirm }: Props) {
  const { t, language } = useLanguage();
  const { data, state } = attempt;
  // Decides two things that must agree: whether the button is there and whether the card stays in
  // the foreground. PAYER_REPORTED_SENT is enough by itself. PROBLEM_REPORTED also needs kind
  // C_SELLER and can_reconcile_receipt to be exactly true, so a missing flag means the seller is
  // not asked.
  const isAsked = isToConfirm(attempt);
  const card = (
    <Card title={t('tolvar.payment')}>
      <Value title={t('tolvar.amount')} value={buyerAmount(data.amount, data.currency, language)} />
      <Status value={state} t={t} />
      <Notice text={t('tolvar.participantNotBank')} />
      <PayingBy instruction={data.instruction} />
      {isAsked && (
        <>
          <Notice text={t('tolvar.actualReceiptConsent')} />
          <Button title={t('tolvar.confirmActualReceipt')} disabled={disabled} onPress={onConfirm} />
        </>
      )}
    </Card>
  );
  // It stands aside unless it asks something.
  return <BusinessAdvanced active={!isAsked}>{card}</BusinessAdvanced>;
}

/** What is paid for the goods of an order. */
export function Payments({ at: { order, fetching, attempts, disabled, run } }: { at: OrderAtHand }) {
  // The confirmation is sent under the id and generation of fetching. Without that assignment
  // there is nothing to send it to, so the attempts are not shown either.
  if (!order || !fetching) return null;
  return attempts.map(({ attempt }) => (
    <PaymentAttemptCard
      key={attempt.attempt_id}
      attempt={attempt}
      disabled={disabled}
      onConfirm={() => void run(api => confirmReceipt(api, order, fetching, attempt))}
    />
  ));
}
