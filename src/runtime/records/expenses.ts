/*
 * Describes the answers about an order's cost as schemas, and derives the exported types from them
 * with Of, so a changed field changes its type too. Small row records are gathered in lists on
 * OrderExpense, and a history page holds one OrderExpense for each order. Nothing is added up
 * here: every sum arrives ready as text.
 */
import { eachOf, flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';

/** What an order costs its buyer, and how its payments stand. Money is in decimal texts, in the order's currency unless it says otherwise. */

const amount = maybe(text);

/**
 * The amount has to be there, but the maximum may be missing; the shorthand field above stands for
 * an optional text.
 */
const Component = record({
  id: text,
  kind: text,
  amount: text,
  maximum_amount: amount,
  basis: maybe(text),
  beneficiary: maybe(text),
  venue_id: maybe(text),
  case_id: maybe(text),
});
export type ExpenseComponent = Of<typeof Component>;

/**
 * Rows are told apart by line_id, since basket_line_id may be absent.
 */
const Goods = record({
  line_id: text,
  basket_line_id: maybe(text),
  venue_id: maybe(text),
  title: maybe(text),
  amount: text,
  basis: maybe(text),
});

const VenueTotal = record({ venue_id: text, venue_name: maybe(text), amount: text });

/** Something that somebody is still to be paid, or was. */
const Obligation = record({ attempt_id: text, beneficiary: maybe(text), amount: text, currency: text, state: text });

/**
 * Each source has its own optional currency, which may differ from that of the case.
 */
const ResolutionCase = record({
  case_id: text,
  venue_id: maybe(text),
  replacement_goods_maximum: amount,
  currency: maybe(text),
  original_financial_sources: maybe(listOf(record({ amount, currency: maybe(text), receipt_state: maybe(text) }))),
});
export type ResolutionCase = Of<typeof ResolutionCase>;

/**
 * A flag that is absent is neither yes nor no.
 */
const ExtraWork = record({
  case_id: text,
  amount,
  currency: maybe(text),
  state: maybe(text),
  included_in_estimate: maybe(flag),
  execution_proved: maybe(flag),
  participant_receipt_confirmed: maybe(flag),
});
export type ExtraWork = Of<typeof ExtraWork>;

const Reward = record({ id: text, family: text, amount, currency: maybe(text), buyer_charge_scope: maybe(text) });

/**
 * Only the id, the revision and the currency are required. A sum that is missing isn't known,
 * which differs from "0".
 */
export const OrderExpense = record({
  order_id: text,
  order_revision: number,
  currency: text,
  receipt_method: maybe(text),
  payer_kind: maybe(text),
  /** None until it is final. */
  final_total: amount,
  complete_total: maybe(flag),
  current_goods_and_services_estimate: amount,
  expense_categories: maybe(record({ goods: amount, collection_and_delivery: amount })),
  paid_participant_confirmed: amount,
  awaiting_confirmation: amount,
  not_yet_paid: amount,
  problem_amount: amount,
  remaining_expense_receipt: amount,
  credit_pending: amount,
  components: maybe(listOf(Component)),
  goods: maybe(listOf(Goods)),
  venue_goods_totals: maybe(listOf(VenueTotal)),
  maximum_potential_search_reward_exposure: amount,
  resolution_financial_cases: maybe(listOf(ResolutionCase)),
  extra_work_terms: maybe(listOf(ExtraWork)),
  reward_eligibility: maybe(listOf(Reward)),
  payments: maybe(listOf(Obligation)),
  blockers: maybe(listOf(Blocker)),
});
export type OrderExpense = Of<typeof OrderExpense>;

/**
 * An order that can't be read is left out, so the next page starts at next_offset, not at the
 * number of orders held.
 */
export const ExpenseHistoryPage = record({ orders: eachOf(OrderExpense), next_offset: maybe(number) });
export type ExpenseHistoryPage = Of<typeof ExpenseHistoryPage>;
