import type { SaleProduct } from '../../src/runtime/records/sales';
import type { Body } from '../router';
import type { Known, Money } from './money';

/** A fact that a business has recorded about its money. */
export type Entry = {
  readonly id: string;
  readonly business_id: string;
  readonly kind: string;
  /** None for the whole business. */
  readonly trading_point_id: string | null;
  readonly actor_user_id: string;
  readonly currency_code: string;
  /** When it was so, and since when the books say it. */
  readonly effective_at: string;
  readonly recorded_at: string;
  /** Null when some part of it isn't known. */
  readonly amount: Known;
  readonly data: Body;
};

export type SaleLine = {
  readonly offer_id: string;
  readonly sku_id: string | null;
  readonly lot_id: string | null;
  readonly name: string;
  readonly names: SaleProduct['names'];
  readonly quantity: string;
  readonly unit: string;
  readonly unit_price: string;
  readonly currency_code: string;
  readonly discount_amount: Money;
  readonly net_amount: Money;
};

/** A sale at the counter, as it was recorded. It never changes: what comes after it is recorded beside it. */
export type Sale = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly actor_user_id: string;
  readonly recorded_at: string;
  readonly payment_method: string;
  readonly currency_code: string;
  /** What the goods have brought, and what of it the buyer still owed. */
  readonly net_amount: Money;
  readonly receivable_amount: Money;
  readonly lines: readonly SaleLine[];
};
