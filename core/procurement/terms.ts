import { createHash } from 'node:crypto';
import type { Basket, ProcurementProjection } from '../../src/runtime/records/baskets';
import { isMore } from '../stock/amounts';

type Bought = Pick<Basket, 'data' | 'totals'> & { readonly budget?: string | undefined };

/** What the buyer of a list has to agree to besides the goods, by how they receive them. */
export function termsOf({ budget, data, totals }: Bought, receipt_method: 'COURIER_DELIVERY' | 'BUYER_PICKUP'): ProcurementProjection | undefined {
  const { procurement_preferences: preferences } = data;
  if (!preferences) return undefined;
  const terms = { goods_budget: budget, currency: totals.currency_code, receipt_method, preferences };
  const isDear = budget !== undefined && isMore(totals.maximum_goods_exposure!, budget);
  const isLate = receipt_method !== 'BUYER_PICKUP' && Date.parse(preferences.delivery_until ?? '') < Date.now();
  return {
    terms,
    terms_hash: createHash('sha256').update(JSON.stringify(terms)).digest('hex'),
    blockers: [...(isDear ? ['PROCUREMENT_BUDGET_EXCEEDED'] : []), ...(isLate ? ['PROCUREMENT_DELIVERY_WINDOW_OVER'] : [])],
  };
}
