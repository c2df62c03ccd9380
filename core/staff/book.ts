import { isLooseId } from '../../src/base/ids';
import { onlyRecorded } from '../books/entries';
import { textIn } from '../books/typed';
import type { Operation } from '../operation';
import { pointIn } from '../own';
import { type Body, refuse } from '../router';
import { earlierRecords, earlierShifts, zone } from './demo';
import type { Shift, StaffRecord } from './records';

export const payKinds = ['RULE_CREATED', 'ACCRUAL_CREATED', 'PAYMENT_RECORDED', 'ACCRUAL_ADJUSTMENT'];

/** The working time of every business. Shifts stand as they are known now, records as they were written. */
class StaffBook {
  readonly shifts: Shift[] = [...earlierShifts()];
  readonly records: StaffRecord[] = [...earlierRecords(this.shifts)];

  shift = (business: string, id: unknown): Shift =>
    this.shifts.find(shift => shift.id === id && shift.business_id === business) ?? refuse(404, 'staff_shift_unknown');

  record = (business: string, id: unknown, ...kinds: readonly string[]): StaffRecord =>
    this.records.find(
      record => record.record_id === id && record.business_id === business && (!kinds.length || kinds.includes(record.kind)),
    ) ?? refuse(404, 'staff_record_unknown');

  /** What was recorded about something, by the field that names it. */
  about = (field: string, id: string, ...kinds: readonly string[]): readonly StaffRecord[] =>
    this.records.filter(({ kind, data }) => kinds.includes(kind) && data[field] === id);

  /** The wages that a business had recorded as paid in some way until a moment. */
  paid = (business: string, method: string, until: string): readonly StaffRecord[] =>
    this.records.filter(
      ({ kind, business_id, data, recorded_at }) =>
        kind === 'PAYMENT_RECORDED' && business_id === business && data['method'] === method && recorded_at <= until,
    );

  /** Whether a colleague has taken over the till of a shift. */
  isHandedOver = (shift: string | null): boolean => this.records.some(({ kind, shift_id }) => kind === 'HANDOFF_ACCEPTED' && shift_id === shift);

  change(shift: Shift, change: Partial<Shift>): Shift {
    const changed = { ...shift, ...change, current_revision: shift.current_revision + 1 };
    this.shifts[this.shifts.indexOf(shift)] = changed;
    return changed;
  }
}

export const staffBook = () => new StaffBook();

type Request = Operation<'{business}'>;

/** A member who works at a point, and what they may do about other people's records. */
export function memberAt(request: Request, point: unknown) {
  const { permissions, trading_point_id: bound, grant_scope } = request.member;
  if ((bound && bound !== point) || grant_scope?.mode === 'ASSISTED_ONBOARDING') return refuse(403, 'business_permission_denied');
  return {
    point: pointIn(request, point),
    shifts: permissions.includes('shifts_manage'),
    pay: permissions.includes('payroll_manage'),
    seesPay: permissions.includes('payroll_view') || permissions.includes('payroll_manage'),
  };
}

type Fact = Pick<StaffRecord, 'kind' | 'trading_point_id' | 'employee_user_id'> & Partial<StaffRecord>;

/** What every new record names: an id that none has yet, and why it is written. */
export function newRecord({ the, body }: Pick<Request, 'the' | 'body'>): Pick<StaffRecord, 'record_id' | 'reason'> {
  const id = textIn(body, 'record_id');
  if (!isLooseId(id) || the(staffBook).records.some(({ record_id }) => record_id === id)) return refuse(409, 'staff_record_already_recorded');
  return { record_id: id, reason: textIn(body, 'reason') };
}

/** Writes a fact down, and answers with it. */
export function recorded(request: Request, { data, ...fact }: Fact): Body {
  const { the, at, actor } = request;
  const recorded_at = new Date().toISOString();
  const record: StaffRecord = {
    ...newRecord(request),
    business_id: at.business,
    actor_user_id: actor.id,
    effective_at: recorded_at,
    recorded_at,
    amount: null,
    currency_code: null,
    shift_id: null,
    ...fact,
    data: { operating_timezone: zone, ...data },
  };
  the(staffBook).records.push(record);
  return { ...record, ...onlyRecorded };
}
