import { eachOf, either, flag, listOf, mapOf, maybe, number, type Of, record, text, whole } from '../../base/schema';
import { Names } from '.';

/** What a business records about its money, and what the server makes of it. Every amount is a decimal text. */

/** Goods on which a part of an expense falls. */
const AllocationSource = record({
  sku_id: text,
  lot_id: maybe(text),
  name: text,
  lot_reference: maybe(text),
  amount: text,
  quantity: text,
  unit: text,
});
export type AllocationSource = Of<typeof AllocationSource>;

/** What an entry says, as far as the app reads it. A correction begins with all of it. */
const EntryData = record({
  currency_code: maybe(text),
  source_reference: maybe(text),
  trading_point_id: maybe(text),
  sale_id: maybe(text),
  completeness: maybe(text),
  method: maybe(text),
  allocation_basis: maybe(text),
  expense_treatment: maybe(text),
  allocation_sources: maybe(listOf(AllocationSource)),
  /** The same goods, as they were told. */
  allocation_targets: maybe(listOf(record({ manual_share_percent: maybe(text) }))),
  /** Expenses of which a part belongs to this cost. */
  allocation_entry_ids: maybe(listOf(text)),
  refund_due_amount: maybe(text),
});

/** A line of the journal: an entry, a debt, or a sale that can be corrected. */
export const JournalRow = record({
  id: maybe(text),
  entry_id: maybe(text),
  kind: maybe(text),
  reference: maybe(text),
  /** The goods that were sold or bought, and in what they are counted. */
  goods: maybe(listOf(Names)),
  unit: maybe(text),
  amount: maybe(text),
  original_amount: maybe(text),
  currency_code: maybe(text),
  /** What is still open of a debt. */
  remaining_amount: maybe(text),
  trading_point_id: maybe(text),
  /** When it was so. */
  effective_at: maybe(text),
  credit_remaining: maybe(text),
  receivable_remaining: maybe(text),
  refund_pending: maybe(text),
  data: maybe(EntryData),
});
export type JournalRow = Of<typeof JournalRow>;

export const JournalPage = record({
  business_id: text,
  actor_user_id: maybe(text),
  version: maybe(whole),
  items: eachOf(JournalRow),
  next_after: maybe(text),
});
export type JournalPage = Of<typeof JournalPage>;

/** What recording an entry answers: it has moved neither money nor goods. */
export const EntryReceipt = record({
  business_id: text,
  entry_id: text,
  bank_verified: flag,
  real_money_movement: flag,
  stock_movement: flag,
});
export type EntryReceipt = Of<typeof EntryReceipt>;

const proven = either(text, number);
/** A figure of a statement: none when it isn't proven. */
const figure = maybe(proven);
const Figures = mapOf(figure);

const Platform = record({
  units: maybe(listOf(record({ quantity: proven, unit: text }))),
  daily: maybe(listOf(record({ date: text, goods_amount: figure }))),
});
const PrivateAccounting = record({
  cost_coverage: maybe(record({ known_lines: proven, recorded_lines: proven })),
  return_cost_coverage: maybe(record({ known_sequences: proven, recorded_sequences: proven })),
  revised_estimate: maybe(Figures),
});

/** What a business has sold, earned and spent in a period. Its figures stand beside these fields, under their own names. */
export const ManagementStatement = record({
  business_id: text,
  data_origin: text,
  bank_verified: flag,
  real_money_movement: flag,
  stock_movement: flag,
  generation: text,
  /** Nothing that was recorded later is in it. */
  as_of: text,
  inventory_version: whole,
  scope: record({
    currency_code: text,
    reporting_timezone: text,
    period_start: text,
    period_end: text,
    trading_point_id: maybe(text),
    venue_id: maybe(text),
  }),
  platform: Platform,
  private_accounting: maybe(PrivateAccounting),
  details: listOf(record({ id: text, name: maybe(text), names: maybe(Names), goods_amount: figure, recorded_at: text })),
  next_after: maybe(text),
});
export type ManagementStatement = Of<typeof ManagementStatement>;
