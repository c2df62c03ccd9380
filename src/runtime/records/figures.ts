/** The figures of a statement, in the order in which they stand. Each has its label under "mr." and its name. */
export const PLATFORM_REPORT_FIELDS = [
  'zuna_goods_subtotal',
  'completed_order_count',
  'completed_own_portion_count',
  'completed_line_count',
  'average_goods_subtotal_per_known_order',
  'first_known_zuna_buyers',
  'repeat_known_zuna_buyers',
  'seller_rejection_count',
  'refunds_amount',
  'subscription_recorded_charge',
  'subscription_real_paid_amount',
  'subscription_simulated_paid_amount',
] as const;

/**
 * The const assertion keeps each name as its own literal type. Without it the elements would widen
 * to string, and Figure would accept any text.
 */
export const PRIVATE_REPORT_FIELDS = [
  'inspected_return_cost_restored',
  'recorded_cost_after_inspected_returns',
  'recorded_margin_after_external_credits_and_inspected_returns',
  'operating_result_after_external_credits_returns_and_waste',
  'external_recorded_sale_credits',
  'external_refunds_reported',
  'external_net_after_recorded_credits',
  'external_refund_pending_as_of',
  'recorded_waste_cost',
  'external_gross_recorded_sales',
  'external_recorded_discounts',
  'external_net_before_return_reconciliation',
  'recorded_goods_before_return_reconciliation',
  'cost_of_recorded_sales',
  'gross_margin_before_return_reconciliation',
  'recorded_expenses',
  'operating_result_before_return_reconciliation',
  'recorded_cash_delta',
  'cash_balance',
  'recorded_receivables_as_of',
  'recorded_payables_as_of',
  'owner_capital_in',
  'owner_capital_out',
  'own_account_transfers',
  'inventory_acquisition_value_as_of',
] as const;

/**
 * Only "cost" is new here; the margin also stands among the private figures, so joining both lists
 * would hold it twice.
 */
export const REVISED_REPORT_FIELDS = ['cost', 'gross_margin_before_return_reconciliation'] as const;

/**
 * Follows the lists by itself: a name added to one of them is a Figure at once. A union holds a
 * shared name once, so 12, 25 and 2 entries make 38 figures, not 39.
 */
export type Figure =
  | (typeof PLATFORM_REPORT_FIELDS)[number]
  | (typeof PRIVATE_REPORT_FIELDS)[number]
  | (typeof REVISED_REPORT_FIELDS)[number];
