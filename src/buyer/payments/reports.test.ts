/*
 * Checks the two functions that turn an order and a payment into the body of a report: they must
 * carry the revisions they were given, and throw when the facts don't fit together.
 */
import { expect, test } from 'vitest';
import type { AssignmentDelivery, CashCard } from '../../runtime/records/delivery';
import type { Order } from '../../runtime/records/orders';
import type { TransferCard } from '../../runtime/records/transfers';
import { buyerCashBinding, transferSentBinding } from '.';

const order = { id: 'one', current_revision: 2, context_generation: 1, data: {}, assignment_reference: { id: 'a', generation: 3 } } as Order;
const card: CashCard = { attempt_id: 'cash', revision: 1, kind: 'FINAL_SERVICE', amount: '12.50', state: 'CASH_DUE', repeat_payment_allowed: true };
/**
 * Its order_revision 2 and assignment_generation 3 equal those of the order, and it lists the very
 * card that is reported.
 */
const delivery: AssignmentDelivery = {
  mission_id: 'm',
  revision: 4,
  route_generation: 1,
  binding_sha256: 'f',
  order_revision: 2,
  assignment_generation: 3,
  financial: { cash_workspace: { currency: 'TJS', cards: [card] } },
};

test('only cash that is due now, to the courier who is there now, is reported', () => {
  expect(buyerCashBinding(order, delivery, card)).toMatchObject({ attempt_id: 'cash', attempt_revision: 1, expected_revision: 4, order_revision: 2 });
  // Each row departs from the accepted call in one fact: the payer, the order's revision, the
  // courier's assignment, the cash state, or a card revision that the delivery doesn't list.
  const others: readonly Parameters<typeof buyerCashBinding>[] = [
    [{ ...order, data: { payer_kind: 'RECIPIENT' } }, delivery, card],
    [order, { ...delivery, order_revision: 1 }, card],
    [order, { ...delivery, assignment_generation: 2 }, card],
    [order, delivery, { ...card, state: 'PAYER_REPORTED_CASH_HANDED_OVER' }],
    [order, delivery, { ...card, revision: 2 }],
  ];
  for (const facts of others) expect(() => buyerCashBinding(...facts)).toThrow('TOLVAR_CASH_RECONCILIATION_REQUIRED');
});

test('a transfer is reported once, for the order on screen', () => {
  const transfer = { id: 't', revision: 0, state: 'NOT_PAID', can_report_sent: true } as TransferCard;
  expect(transferSentBinding(order, transfer)).toMatchObject({ order_revision: 2, attempt_id: 't', expected_revision: 0 });
  // can_report_sent stays true here, so the changed state alone must be enough to refuse.
  expect(() => transferSentBinding(order, { ...transfer, state: 'BUYER_REPORTED_SENT' })).toThrow('TOLVAR_TRANSFER_RECONCILIATION_REQUIRED');
});
