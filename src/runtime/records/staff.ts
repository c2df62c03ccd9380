import { eachOf, either, flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text, whole } from '../../base/schema';

/** Who works when, and for how much. Every amount is a decimal text that the server has computed. */

const whose = { business_id: text, employee_user_id: text, trading_point_id: text };

export const StaffShift = record({
  id: maybe(text),
  shift_id: maybe(text),
  ...whose,
  state: oneOf('ACTIVE', 'BREAK', 'FINISHED'),
  started_at: maybe(text),
  finished_at: maybe(text),
  current_revision: whole,
  data: record({
    breaks: maybe(listOf(record({ start: text, end: maybe(text) }))),
    opening_cash: maybe(text),
    currency_code: maybe(text),
    cash_reconciliation: maybe(record({ closing_cash: maybe(text), variance: maybe(text) })),
  }),
});
export type StaffShift = Of<typeof StaffShift>;
/** The shift's id, under either of its names. */
export const shiftId = ({ shift_id, id }: StaffShift): string => shift_id || id || '';

const fact = {
  record_id: text,
  kind: text,
  ...whose,
  effective_at: text,
  amount: maybe(text),
  currency_code: maybe(text),
  shift_id: maybe(text),
  /** Why it was written. */
  reason: maybe(text),
  current_revision: maybe(number),
  /** What belongs to its kind. */
  data: mapOf(json),
  /** What of an accrual is paid. */
  current_recorded_settlement: maybe(record({ recorded_paid: maybe(text), remaining_amount: maybe(text), state: text })),
  bank_verified: flag,
};

/** A fact about somebody's work or pay. */
export const StaffRecord = record(fact);
export type StaffRecord = Of<typeof StaffRecord>;

/** What a command has recorded. */
export const StaffReceipt = record({ ...fact, actor_user_id: text, real_money_movement: flag, stock_movement: flag });
export type StaffReceipt = Of<typeof StaffReceipt>;

export const StaffPage = record({
  actor_user_id: text,
  ...whose,
  bank_verified: flag,
  real_money_movement: flag,
  version: whole,
  items: eachOf(StaffRecord),
  next_after: maybe(text),
  shifts: eachOf(StaffShift),
  next_shift_after: maybe(text),
  active_shift: maybe(StaffShift),
  incoming_handoffs: eachOf(StaffRecord),
  next_handoff_after: maybe(text),
});
export type StaffPage = Of<typeof StaffPage>;

const Colleague = record({ id: text, name: maybe(text) });

export const StaffPeople = record({ business_id: text, trading_point_id: text, items: eachOf(Colleague), next_after: maybe(text) });

export const AccrualPreview = record({
  rule_id: text,
  bank_verified: flag,
  preview_hash: text,
  calculation: record({
    state: text,
    reason: maybe(text),
    amount: maybe(text),
    sales_base_amount: maybe(text),
    work_seconds_numerator: maybe(either(text, number)),
    work_seconds_denominator: maybe(either(text, number)),
  }),
});
export type AccrualPreview = Of<typeof AccrualPreview>;
