import { eachOf, flag, listOf, loose, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';
import { PaymentSource } from './recovery';

/** Money that a buyer sends to the sellers of an order, as the two have seen it. Amounts are decimal texts. */

const CoveredLine = record({ basket_line_id: text, quantity: maybe(text), amount: maybe(text) });

/** One transfer to one recipient. */
const TransferCard = record({
  id: text,
  revision: number,
  state: text,
  can_report_sent: maybe(flag),
  can_open_pre_sent_recovery: maybe(flag),
  recovery_case_id: maybe(text),
  problem: maybe(text),
  action_blockers: maybe(listOf(Blocker)),
  /** What is copied into another app, as it is pasted there. */
  copy_values: maybe(record({ NUMBER: maybe(text), AMOUNT: maybe(text), COMMENT: maybe(text), ALL: maybe(text) })),
  instruction: record({
    recipient_label: maybe(text),
    business_id: maybe(text),
    venue_id: maybe(text),
    receiving_identifier: maybe(text),
    amount: text,
    currency: text,
    reference: maybe(text),
    covered_lines: maybe(listOf(CoveredLine)),
  }),
});
export type TransferCard = Of<typeof TransferCard>;

export const TransferWorkspace = record({
  currency: maybe(text),
  goods_total: maybe(text),
  paid_seller_confirmed: maybe(text),
  awaiting_seller_confirmation: maybe(text),
  not_yet_paid: maybe(text),
  problem_amount: maybe(text),
  remaining: maybe(text),
  next_payment_id: maybe(text),
  cards: loose(eachOf(TransferCard)),
  /** Cases that belong to none of the cards. */
  financial_recovery_cases: maybe(listOf(record({ id: text }))),
  financial_recovery_sources: maybe(listOf(PaymentSource)),
});
export type TransferWorkspace = Of<typeof TransferWorkspace>;
