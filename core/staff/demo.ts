/*
 * Fills a new staff book with one seller's past week, so that pay can be tried without entering
 * anything. The shifts are made first and the records are built from them, which keeps each finish
 * record tied to its shift by id. The times are counted back from the moment of the call. The pay
 * rule gives 80.00 a shift, so four finished shifts that start within its period come to 320.00.
 */
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { daysAgo } from '../time';
import type { Shift, StaffRecord } from './records';

/**
 * Spread into every shift and record below, because the book is searched by business and point
 * together.
 */
const here = { business_id: demoBusinesses.greens.id, trading_point_id: demoPoints.greensFront.id };
/**
 * Renamed to the field it fills. The seller is also the actor of the finish records, as one who
 * closes their own shifts.
 */
const { id: employee_user_id } = demoPeople.seller;

/** The clock by which the demo market works. */
export const zone = 'Asia/Dushanbe';

/** The seller's last week at the counter, with a break at noon. */
export const earlierShifts = (): readonly Shift[] =>
  [5, 4, 3, 2].map(days => ({
    ...here,
    id: demoId(`shift ${days}`),
    employee_user_id,
    state: 'FINISHED' as const,
    started_at: daysAgo(days, -4),
    finished_at: daysAgo(days, 4),
    current_revision: 3,
    data: { breaks: [{ start: daysAgo(days), end: daysAgo(days, 1) }], opening_cash: null, currency_code: null, till_reference: null },
  }));

/** What the owner agreed with the seller for that week. */
export const earlierRecords = (shifts: readonly Shift[]): readonly StaffRecord[] => [
  {
    ...here,
    record_id: demoId('pay rule'),
    kind: 'RULE_CREATED',
    employee_user_id,
    actor_user_id: demoPeople.owner.id,
    effective_at: daysAgo(7),
    recorded_at: daysAgo(7),
    amount: null,
    currency_code: 'TJS',
    shift_id: null,
    reason: 'DEMO',
    data: {
      mode: 'PER_SHIFT',
      fixed_amount: null,
      per_shift_amount: '80.00',
      percentage: null,
      sales_base: null,
      allocation_percent: null,
      valid_from: daysAgo(7),
      valid_until: daysAgo(1),
      operating_timezone: zone,
      currency_code: 'TJS',
      inclusions: null,
      exclusions: null,
      supersedes_rule_id: null,
    },
  },
  ...shifts.map(({ id, finished_at }) => ({
    ...here,
    record_id: demoId(`finish ${id}`),
    kind: 'SHIFT_FINISH',
    employee_user_id,
    actor_user_id: employee_user_id,
    effective_at: finished_at!,
    recorded_at: finished_at!,
    amount: null,
    currency_code: null,
    shift_id: id,
    reason: 'DEMO',
    data: { operating_timezone: zone },
  })),
];
