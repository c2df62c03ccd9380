/*
 * Describes the form of a report, proposes the current day as its period, and decides whether a
 * statement that came back may stand for what was asked. The check compares moments as numbers,
 * other values as they are, and gives a plain yes or no without saying which condition failed.
 */
import { isDigest } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { ManagementStatement } from '../../runtime/records/management';
import type { Form } from '../../ui/business/form';

/** What a report is to cover. */
export const reportFields = {
  period_start: { input: 'instant', needed: true, zone: 'reporting_timezone' },
  period_end: { input: 'instant', needed: true, zone: 'reporting_timezone' },
  reporting_timezone: { input: 'zone', needed: true },
  currency_code: { input: 'text', needed: true, send: 'in capitals' },
} satisfies Form;
export type ReportField = keyof typeof reportFields;

/** The day of a moment, as this device counts it. */
export function dayOf(now: string) {
  // Two separate dates, because `setHours` changes the one it is called on.
  const [from, until] = [new Date(now), new Date(now)];
  from.setHours(0, 0, 0, 0);
  // Hour 24 rolls over to the next local midnight, also on a day of 23 or 25 hours. At UTC+5,
  // 12:00Z on 23 December gives 19:00Z on the 22nd until 19:00Z on the 23rd.
  until.setHours(24, 0, 0, 0);
  return { period_start: from.toISOString(), period_end: until.toISOString() };
}

const instant = (value: unknown): number => Date.parse(String(value));

/** Whether a statement is about exactly what was asked, and is test data that has moved nothing. */
export function managementReportMatches(statement: ManagementStatement, business: string, asked: JsonObject): boolean {
  const { scope, details } = statement;
  // An absent or unreadable moment becomes NaN, which equals nothing, so it never matches, not
  // even another such moment.
  const isSameMoment = (name: 'period_start' | 'period_end') => instant(scope[name]) === instant(asked[name]);
  // Undefined, null and an empty text all mean that no point or venue was named.
  const isSame = (name: 'trading_point_id' | 'venue_id') => (scope[name] || null) === (asked[name] || null);
  return (
    statement.business_id === business &&
    statement.data_origin === 'NON_PRODUCTION_TEST' &&
    !statement.stock_movement &&
    !statement.real_money_movement &&
    !statement.bank_verified &&
    isDigest(statement.generation) &&
    !Number.isNaN(instant(statement.as_of)) &&
    statement.inventory_version >= 0 &&
    scope.currency_code === asked['currency_code'] &&
    scope.reporting_timezone === asked['reporting_timezone'] &&
    isSameMoment('period_start') &&
    isSameMoment('period_end') &&
    isSame('trading_point_id') &&
    isSame('venue_id') &&
    details.length <= 30
  );
}
