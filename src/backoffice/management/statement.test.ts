/*
 * Checks which statements are accepted as the answer to a report that was asked for. One statement
 * that matches is the base, and each case replaces some of its top fields before
 * `managementReportMatches` compares it with `asked`.
 */
import { expect, test } from 'vitest';
import type { ManagementStatement } from '../../runtime/records/management';
import { managementReportMatches } from './statement';

const asked = {
  period_start: '2026-12-23T00:00:00+05:00',
  period_end: '2026-12-24T00:00:00+05:00',
  reporting_timezone: 'Asia/Dushanbe',
  currency_code: 'TJS',
  trading_point_id: null,
};
/**
 * The same period written in UTC: midnight at +05:00 is 19:00Z of the day before. The texts
 * differ, also by the milliseconds, so a comparison of strings would fail the first case.
 */
const scope = { ...asked, period_start: '2026-12-22T19:00:00Z', period_end: '2026-12-23T19:00:00.000Z' };
const statement: ManagementStatement = {
  business_id: 'greens',
  data_origin: 'NON_PRODUCTION_TEST',
  bank_verified: false,
  real_money_movement: false,
  stock_movement: false,
  generation: '0a'.repeat(32),
  as_of: '2026-12-23T12:00:00Z',
  inventory_version: 0,
  scope,
  platform: {},
  details: [],
};
const detail = { id: '1', goods_amount: '1.00', recorded_at: '2026-12-23T12:00:00Z' };

// The change is spread shallowly, so a case about the scope must repeat the rest of it. Two cases
// sit just past a limit: 31 pairs give 62 characters instead of 64, and 31 details exceed 30.
test.each<[what: string, change: Partial<ManagementStatement>, matches: boolean]>([
  ['the same moments in another zone', {}, true],
  ['another business', { business_id: 'bakery' }, false],
  ['real data', { data_origin: 'PRODUCTION' }, false],
  ['moved money', { real_money_movement: true }, false],
  ['a short generation', { generation: '0a'.repeat(31) }, false],
  ['another currency', { scope: { ...scope, currency_code: 'tjs' } }, false],
  ['another period', { scope: { ...scope, period_end: '2026-12-23T18:00:00Z' } }, false],
  ['one point', { scope: { ...scope, trading_point_id: 'stall' } }, false],
  ['a venue', { scope: { ...scope, venue_id: 'market' } }, false],
  ['too many details', { details: Array.from({ length: 31 }, () => detail) }, false],
])('a statement with %s matches: %s', (_, change, matches) =>
  expect(managementReportMatches({ ...statement, ...change }, 'greens', asked)).toBe(matches),
);
