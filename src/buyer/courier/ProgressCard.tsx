/*
 * Shows how a delivery stands and offers the buyer the actions left to them: confirming receipt
 * and reporting a service payment as sent. Both actions address the assignment by its id and carry
 * the binding of the delivery on screen. Payments come either from a cash workspace or from
 * service attempts, and the workspace takes precedence. serviceDue reads the same two sources to
 * put the outstanding amount into one line of text.
 */
import { deliveryBinding } from '../../runtime/bindings';
import type { AssignmentDelivery } from '../../runtime/records/delivery';
import { PayingBy } from '../../ui/business/PayingBy';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { buyerAmount, sumExactAmounts } from '../../ui/words/money';
import { quantityNumber } from '../../ui/words/units';
import { type OrderAtHand, type OrderCardProps, there } from '../desk';
import { nextStepText } from '../orders';
import { BuyerCashSettlement, SentReport } from '../payments';
import { codeText } from '../words';

/**
 * The list wins over the single attempt whenever it is there, even when it is empty. A lone
 * `service_attempt` is wrapped into a list of one, and a delivery without financial data gives an
 * empty list.
 */
const attemptsOf = ({ financial }: AssignmentDelivery) => financial?.service_attempts ?? (financial?.service_attempt ? [financial.service_attempt] : []);

/** What the courier is still to get at the door. */
export function serviceDue(at: OrderAtHand, language: string): string | undefined {
  const delivery = there(at.delivery);
  // A buyer whose recipient pays owes nothing at the door, so no text comes back, just as without
  // a delivery.
  if (!delivery || at.order.data.payer_kind === 'RECIPIENT') return undefined;
  const { currency, cards } = delivery.financial?.cash_workspace ?? {};
  // Cash changes hands at the door.
  const isThere = delivery.physical_delivery_state === 'AT_DELIVERY_LOCATION';
  // Two cards of 10 and 5 in CASH_DUE give two entries once the courier is AT_DELIVERY_LOCATION,
  // and none before that. Without cards, the attempts in AWAITING_TRANSFER count wherever the
  // courier is. Cards take their currency from the workspace, while attempts bring their own.
  const due = cards
    ? cards.filter(({ state }) => isThere && state === 'CASH_DUE').map(({ amount }) => ({ amount, currency }))
    : attemptsOf(delivery).flatMap(({ state, data }) => (state === 'AWAITING_TRANSFER' ? [data] : []));
  const sum = sumExactAmounts(due.map(({ amount }) => amount));
  // The sum is written in the currency of the first entry, so the entries have to share one.
  // Reading `due[0]` is sound only behind the length check, which also turns an empty list into
  // undefined instead of an amount of nothing.
  return due.length ? nextStepText(language, 'service').replace('{amount}', buyerAmount(sum, due[0]!.currency, language)) : undefined;
}

/** How a delivery goes on, and what its buyer still has to do for it. */
export function ProgressCard({ desk, at }: OrderCardProps) {
  const { present, command, disabled } = desk;
  const { t, language } = present;
  const { order, assignment } = at;
  const delivery = there(at.delivery);
  // The assignment is needed as well as the delivery, since every command below is addressed to
  // `assignment.id`.
  if (!delivery || !assignment) return null;
  const { state, financial, protocol_revision, distance_km: distance, duration_min: duration, failed_handoff, recipient_confirmation_id: confirmed } = delivery;
  const isPayer = order.data.payer_kind !== 'RECIPIENT';
  // A delivery stops being open in three ways: it was delivered, its handoff failed, or its
  // recipient has already confirmed. After any of them the confirmation is no longer offered.
  const isOpen = state !== 'DELIVERED' && !failed_handoff && !confirmed;
  // An absent protocol revision or recipient passes these tests; only revision 2 and THIRD_PARTY
  // rule the confirmation out.
  const confirms = protocol_revision !== 2 && order.data.delivery?.recipient !== 'THIRD_PARTY' && isOpen;
  // A function, so the binding is made when a command runs and not on each render. Confirming and
  // reporting a payment both spread it into their bodies.
  const bound = () => deliveryBinding(delivery, order.context_generation);
  // Joins financial, terminal work and physical blockers in that order. A missing list adds
  // nothing, and a code that is in two lists stays twice.
  const blockers = [financial?.blockers, delivery.terminal_work_review?.blockers, delivery.physical_blockers].flatMap(codes => codes ?? []);
  // A cash workspace replaces the attempt cards, so the same payment isn't shown in two ways. An
  // attempt can be reported as sent only while it is AWAITING_TRANSFER, and its revision goes
  // along with its id. A distance or duration of 0 is hidden like a missing one.
  return (
    <Card title={t('tolvar.deliveryProgress')}>
      <Status value={delivery.physical_delivery_state} t={t} />
      {Boolean(distance) && <Value title={t('tolvar.routeDistance')} value={`${quantityNumber(String(distance), language)} ${t('tolvar.map.km')}`} />}
      {Boolean(duration) && <Value title={t('tolvar.routeDuration')} value={`${duration} ${t('tolvar.map.minutes')}`} />}
      {(delivery.exception_state ?? 'STANDARD') !== 'STANDARD' && <Status value={delivery.exception_state} t={t} />}
      <Blockers values={blockers} t={t} />
      <Notice text={t('tolvar.selfSeparate')} />
      {confirms && (
        <>
          <Notice text={t('tolvar.selfConsent')} />
          <Button
            title={t('tolvar.confirmSelf')}
            disabled={disabled || command.outdates(desk.order)}
            onPress={() => void command.run(async api => api.deliver(assignment.id, 'recipient-confirm', { ...bound(), consent: true }))}
          />
        </>
      )}
      {financial?.cash_workspace ? (
        <BuyerCashSettlement desk={desk} at={at} />
      ) : (
        attemptsOf(delivery).map(({ attempt_id, revision, state: paid, data }) => (
          <Card key={attempt_id} title={codeText(t, `tolvar.cash.kind.${data.kind}`, 'tolvar.servicePayment')}>
            <Value title={t('tolvar.amount')} value={buyerAmount(data.amount, data.currency, language)} />
            <Status value={paid} t={t} />
            <PayingBy instruction={data.instruction} />
            {isPayer && paid === 'AWAITING_TRANSFER' && (
              <SentReport
                desk={desk}
                title={t('tolvar.markSent')}
                attempt={attempt_id}
                send={async api => api.deliver(assignment.id, 'sent', { ...bound(), attempt_id, attempt_revision: revision })}
              />
            )}
            {paid === 'PAYER_REPORTED_SENT' && <Notice text={t('tolvar.transfer.noRepeat')} />}
          </Card>
        ))
      )}
      {Boolean(failed_handoff) && <Notice tone="problem" text={t('tolvar.failedHandoff')} />}
      <Value title={t('tolvar.deliveredPackages')} value={delivery.per_package_handoffs?.length ?? 0} />
      {state === 'DELIVERED' && <Notice text={t('tolvar.receiptHistory')} />}
    </Card>
  );
}
