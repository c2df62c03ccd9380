import type { Known } from '../books/money';
import type { Body } from '../router';

/** From when until when somebody worked; the end is missing while they still do. */
export type Span = { readonly start: string; readonly end: string | null };

export type Shift = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly employee_user_id: string;
  readonly state: 'ACTIVE' | 'BREAK' | 'FINISHED';
  readonly started_at: string;
  readonly finished_at: string | null;
  readonly current_revision: number;
  readonly data: {
    readonly breaks: readonly Span[];
    readonly opening_cash: Known;
    readonly closing_cash?: Known;
    readonly currency_code: string | null;
    readonly till_reference: string | null;
    readonly cash_reconciliation?: { readonly closing_cash: Known; readonly variance: Known };
  };
};

/** A fact about somebody's work or pay. It never changes: what comes after it is recorded beside it. */
export type StaffRecord = {
  readonly record_id: string;
  readonly kind: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly employee_user_id: string;
  readonly actor_user_id: string;
  /** When it was so, and since when the book says it. */
  readonly effective_at: string;
  readonly recorded_at: string;
  readonly amount: Known;
  readonly currency_code: string | null;
  readonly shift_id: string | null;
  readonly reason: string;
  readonly data: Body;
};
