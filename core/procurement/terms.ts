import type { Basket, ProcurementProjection } from '../../src/runtime/records/baskets';
import { digest } from '../digest';
import { isMore } from '../stock/amounts';

type Bought = Pick<Basket, 'data' | 'totals'> & { readonly budget?: string | undefined };

/** What the buyer of a list has to agree to besides the goods, by how they receive them. */
export function termsOf({ budget, data, totals }: Bought, receipt_method: 'COURIER_DELIVERY' | 'BUYER_PICKUP'): ProcurementProjection | undefined {
  const { procurement_preferences: wanted } = data;
  if (!wanted) return undefined;
  // A list stays as it was saved: when its goods are to come is only asked for until then.
  const isOver = Date.parse(wanted.delivery_until ?? '') < Date.now();
  const preferences = isOver ? { ...wanted, delivery_from: null, delivery_until: null } : wanted;
  const terms = { goods_budget: budget, currency: totals.currency_code, receipt_method, preferences };
  const isDear = budget !== undefined && isMore(totals.maximum_goods_exposure!, budget);
  return {
    terms,
    terms_hash: digest(terms),
    blockers: isDear ? ['PROCUREMENT_BUDGET_EXCEEDED'] : [],
  };
}
