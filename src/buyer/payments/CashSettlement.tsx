/*
 * Shows a buyer the cash amounts due at the door and lets them report that a card's cash was
 * handed over. The amounts come ready from the delivery's cash workspace and are only formatted
 * here, in the workspace's currency. A report goes from a card's button through buyerCashBinding,
 * which checks the card against the order and the delivery, and then to the api. Reporting is a
 * claim by the payer; the card then waits for the courier.
 */
import { ensure } from '../../base/failure';
import { deliveryBinding } from '../../runtime/bindings';
import type { AssignmentDelivery, CashCard } from '../../runtime/records/delivery';
import type { Order } from '../../runtime/records/orders';
import { Blockers } from '../../ui/controls/Blockers';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { buyerAmount } from '../../ui/words/money';
import { type OrderCardProps, there } from '../desk';
import { MoneyRows } from '../kit';
import { codeText } from '../words';
import { SentReport } from './SentReport';

/** Tells the server that cash was handed over: only for what is due now, to the courier who is there now. */
export function buyerCashBinding(order: Order, delivery: AssignmentDelivery, { attempt_id, revision, state, repeat_payment_allowed }: CashCard) {
  // Both the attempt and its revision must match: a card at revision 3 is refused when the
  // workspace already holds revision 4 of the same attempt.
  const isThere = delivery.financial?.cash_workspace?.cards?.some(card => card.attempt_id === attempt_id && card.revision === revision);
  // The delivery must have been read for the order's present revision and for the courier assigned
  // now, so a report cannot go to an earlier assignment.
  const isCurrent = delivery.order_revision === order.current_revision && delivery.assignment_generation === order.assignment_reference?.generation;
  const isDue = state === 'CASH_DUE' && repeat_payment_allowed === true;
  // When the recipient pays, the buyer has no cash to report, whatever the card says.
  ensure(order.data.payer_kind !== 'RECIPIENT' && isCurrent && isDue && isThere, 'TOLVAR_CASH_RECONCILIATION_REQUIRED');
  // The attempt's fields come after the spread, so they win over any field of the same name in the
  // delivery binding.
  return { ...deliveryBinding(delivery, order.context_generation), attempt_id, attempt_revision: revision };
}

/** The cash that a courier gets at the door, each amount once. */
export function BuyerCashSettlement({ desk, at }: Pick<OrderCardProps, 'desk' | 'at'>) {
  const { t, language } = desk.present;
  const { order, assignment } = at;
  const delivery = there(at.delivery);
  const cash = delivery?.financial?.cash_workspace;
  // The assignment is needed too, because a report is sent under its id.
  if (!delivery || !cash || !assignment) return null;
  const money = (value?: string | null) => buyerAmount(value, cash.currency, language);
  // Expenses that are not there give no blockers, so the notice about an amount that is not final
  // stays away as well.
  const blockers = there(at.expenses)?.blockers ?? [];
  const isOthers = order.data.payer_kind === 'RECIPIENT';
  return (
    <Card title={t('tolvar.cash.workspace')}>
      <Notice text={t('tolvar.cash.onceOnly')} />
      <Notice text={t('tolvar.cash.claimNotReceipt')} />
      <MoneyRows
        rows={[
          { title: t('tolvar.cash.goodsOnce'), value: money(cash.actual_goods_reimbursement) },
          { title: t('tolvar.cash.karvoGoods'), value: money(cash.karvo_goods_reimbursement) },
          { title: t('tolvar.expense.karvoFee'), value: money(cash.karvo_service_fee_reimbursement) },
          { title: t('tolvar.deliveryAmount'), value: money(cash.delivery_service) },
          { title: t('tolvar.stairFee'), value: money(cash.stair_fee) },
          { title: t('tolvar.expense.component.EXTRA_WORK'), value: money(cash.extra_work) },
          { title: t('tolvar.cash.total'), value: money(cash.total_cash_due), strong: true },
          { title: t('tolvar.cash.remaining'), value: money(cash.remaining_receipt_due), strong: true },
        ]}
      />
      {blockers.length > 0 && <Notice text={t('tolvar.expense.notFinal')} />}
      <Blockers values={blockers} t={t} />
      <Notice text={t('tolvar.cash.reserveSeparate')} />
      {cash.cards?.map(card => {
        const { attempt_id, kind, amount, state, repeat_payment_allowed } = card;
        // A due card offers the report only if the buyer pays and repeat_payment_allowed is set;
        // if the recipient pays, a notice takes the button's place. The binding is built when the
        // report is sent, not while drawing, and before api.deliver is called, so a refused check
        // sends nothing.
        const isDue = state === 'CASH_DUE';
        return (
          <Card key={attempt_id} title={codeText(t, `tolvar.cash.kind.${kind}`, 'tolvar.servicePayment')}>
            <MoneyRows rows={[{ title: t('tolvar.amount'), value: money(amount), strong: true }]} />
            <Notice text={codeText(t, `tolvar.cash.state.${state}`, 'tolvar.pending')} />
            {isDue && isOthers && <Notice text={t('tolvar.recipient.separatePayer')} />}
            {isDue && !isOthers && repeat_payment_allowed && (
              <SentReport
                desk={desk}
                title={t('tolvar.cash.reportHanded')}
                attempt={attempt_id}
                send={async api => api.deliver(assignment.id, 'sent', buyerCashBinding(order, delivery, card))}
              />
            )}
            {state === 'PAYER_REPORTED_CASH_HANDED_OVER' && <Notice text={t('tolvar.cash.waitingCourier')} />}
          </Card>
        );
      })}
    </Card>
  );
}
