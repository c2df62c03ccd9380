import { eachOf, flag, listOf, maybe, type Of, oneOf, record, text, whole } from '../../base/schema';
import { Names } from '.';

/** Sales at the counter. Every amount and quantity is a decimal text that the server has computed. */

/** Something on sale at a point. */
export const SaleProduct = record({
  id: text,
  revision: whole,
  name: text,
  names: maybe(Names),
  unit: text,
  unit_price: text,
  currency_code: text,
  /** It may not be sold now. */
  blocked: maybe(flag),
});
export type SaleProduct = Of<typeof SaleProduct>;

const page = { actor_user_id: text, business_id: text, trading_point_id: text, has_more: maybe(flag) };

export const SaleProducts = record({ ...page, items: eachOf(SaleProduct), next_after: maybe(text) });

/** Goods of one kind in one place, from which a sale can take. */
const SaleSource = record({
  source_location_id: text,
  lot_id: maybe(text),
  address: text,
  available_quantity: text,
  unit: text,
  expiry_date: maybe(text),
});

export const SaleSources = record({
  ...page,
  offer_id: text,
  stock_basis: oneOf('TRACKED', 'NOT_TRACKED'),
  items: eachOf(SaleSource),
  next_offset: maybe(whole),
});
export type SaleSources = Of<typeof SaleSources>;

/** What a sale comes to, before it is recorded. */
export const SalePreview = record({
  preview_hash: text,
  net_amount: text,
  /** What the buyer still owes. */
  receivable_amount: text,
  currency_code: text,
  payment_method: text,
  lines: listOf(
    record({ name: text, names: maybe(Names), quantity: text, unit: text, unit_price: text, currency_code: text, net_amount: text }),
  ),
});
export type SalePreview = Of<typeof SalePreview>;

export const SaleReceipt = record({
  sale_id: text,
  business_id: text,
  sale: record({ trading_point_id: text, net_amount: text, currency_code: text }),
});
export type SaleReceipt = Of<typeof SaleReceipt>;
