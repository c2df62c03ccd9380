import { expect, test } from 'vitest';
import type { StaffRecord, StaffShift } from '../../runtime/records/staff';
import { termsOf } from './terms';
import { canRecord, commandBody, type Draft, draftOf, type StaffKind } from './commands';

const shift = { id: 's', current_revision: 4, started_at: '2026-12-01T08:00:00Z', data: { breaks: [{ start: '2026-12-01T12:00:00Z', end: null }] } } as object as StaffShift;
const record = { record_id: 'r', data: { expected_revision: 3 } } as object as StaffRecord;
const at = { business: 'b', point: 'p', employee: 'ann', newId: () => 'new' };
const common = { record_id: 'new', expected_version: 7, reason: 'because' };

const body = (kind: StaffKind, typed: Draft['typed'] = {}, about: Pick<Draft, 'shift' | 'record'> = {}) =>
  commandBody({ ...draftOf(kind, about), typed: { reason: ' because ', ...typed } }, at, 7);

const noRule = { fixed_amount: null, per_shift_amount: null, percentage: null, sales_base: null, allocation_percent: null };
const rule = { employee_user_id: 'ann', trading_point_id: 'p', supersedes_rule_id: null, ...noRule };

test.each<[string, object, object]>([
  [
    'a shift without cash has no till, though one was typed',
    body('SHIFT_START', { till_reference: 'A', currency_code: 'tjs' }),
    { shift_id: 'new', trading_point_id: 'p', opening_cash: null, currency_code: null, till_reference: null, handoff_id: null },
  ],
  [
    'a shift on a till that was taken over',
    body('SHIFT_START', { opening_cash: ' 10.5 ', currency_code: 'tjs' }, { record }),
    { shift_id: 'new', trading_point_id: 'p', opening_cash: '10.5', currency_code: 'TJS', handoff_id: 'r' },
  ],
  ['a decision on a correction', body('CORRECTION_ACCEPTED', {}, { record }), { expected_revision: 3, proposal_id: 'r' }],
  ['the end of a shift nobody counted', body('SHIFT_FINISH', {}, { shift }), { expected_revision: 4, closing_cash: null }],
  [
    'a fixed rule, whatever was typed before its mode was changed',
    body('RULE_CREATED', { mode: 'FIXED', fixed_amount: '100', per_shift_amount: '5', percentage: '2', sales_base: 'x' }),
    { ...rule, mode: 'FIXED', fixed_amount: '100' },
  ],
  [
    'a percentage that was left blank, in a rule that replaces another',
    body('RULE_CREATED', { mode: 'PERCENTAGE', percentage: ' ', sales_base: 'x', allocation_percent: '50' }, { record }),
    { ...rule, mode: 'PERCENTAGE', supersedes_rule_id: 'r' },
  ],
])('%s', (_name, sent, expected) => {
  expect(sent).toEqual({ ...common, ...expected });
});

test('a shift after a handoff begins with what was counted', () => {
  const taken = { ...record, data: { counted_cash: '95.50', till_reference: null } };
  expect(draftOf('SHIFT_START', { record: taken }, { currency_code: 'TJS' }).typed).toEqual({ currency_code: 'TJS', opening_cash: '95.50' });
});

test('a correction begins with what is known, and waits for the end of each break', () => {
  const draft = { ...draftOf('CORRECTION_PROPOSED', { shift }), typed: { reason: 'a', started_at: '2026-12-01T08:00:00Z', finished_at: '2026-12-01T17:00:00Z' } };
  expect(canRecord(draft)).toBe(false);
  const breaks = draft.breaks.map(each => ({ ...each, end: '2026-12-01T13:00:00+05:00' }));
  expect([canRecord({ ...draft, breaks }), canRecord({ ...draft, breaks, typed: { ...draft.typed, reason: ' ' } })]).toEqual([true, false]);
});

test('who decides on a correction sees what the shift is to become', () => {
  const breaks = [{ start: '2026-12-01T12:00:00Z', end: '2026-12-01T13:00:00Z' }];
  const data = { started_at: '2026-12-01T08:00:00Z', finished_at: '2026-12-01T17:00:00Z', closing_cash: null, breaks };
  const said = termsOf({ kind: 'CORRECTION_PROPOSED', data } as object as StaffRecord);
  expect(said.map(({ name, value }) => `${name} ${value.slice(11, 13)}`)).toEqual(['started_at 08', 'finished_at 17', 'BREAK_START 12', 'BREAK_END 13']);
});

test.each<[boolean, Draft['typed']]>([
  [false, { opening_cash: '200' }],
  [true, { opening_cash: '200', currency_code: 'TJS' }],
  [true, {}],
])('a shift can begin: %s, with %o', (expected, typed) => {
  expect(canRecord(draftOf('SHIFT_START', {}, { reason: 'a', ...typed }))).toBe(expected);
});
