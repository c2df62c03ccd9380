import type { JsonObject } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import { shiftId, type StaffReceipt, type StaffRecord, type StaffShift } from '../../runtime/records/staff';
import { type Form, type FormField, isComplete, sent, type Typed, typedFrom } from '../../ui/business/form';

/** Everything that is typed or chosen about work and pay. */
export const staffFields = {
  reason: { input: 'text', needed: true },
  till_reference: { input: 'text' },
  opening_cash: { input: 'number', send: 'null when blank' },
  currency_code: { input: 'text', send: 'in capitals', needed: true },
  closing_cash: { input: 'number', send: 'null when blank' },
  counted_cash: { input: 'number', needed: true },
  started_at: { input: 'instant', zone: 'operating_timezone', needed: true },
  finished_at: { input: 'instant', zone: 'operating_timezone', needed: true },
  mode: { input: ['FIXED', 'PER_SHIFT', 'PERCENTAGE', 'MIXED'], needed: true },
  valid_from: { input: 'instant', zone: 'operating_timezone', needed: true },
  valid_until: { input: 'instant', zone: 'operating_timezone', needed: true },
  operating_timezone: { input: 'zone' },
  fixed_amount: { input: 'number', send: 'null when blank' },
  per_shift_amount: { input: 'number', send: 'null when blank' },
  percentage: { input: 'number', send: 'null when blank' },
  sales_base: {
    input: [
      'STAFF_ENTERED_EXTERNAL_NET_BEFORE_RETURNS',
      'POINT_ENTERED_EXTERNAL_NET_BEFORE_RETURNS',
      'POINT_COMPLETED_ZUNA_GOODS_BEFORE_REFUNDS',
    ],
  },
  allocation_percent: { input: 'number' },
  inclusions: { input: 'lines' },
  exclusions: { input: 'lines' },
  fixed_amount_for_cut_period: { input: 'number', send: 'null when blank' },
  amount: { input: 'number', needed: true },
  effective_at: { input: 'instant', zone: 'operating_timezone', needed: true },
  method: { input: ['CASH', 'BANK_REPORTED', 'OTHER_REPORTED'] },
  direction: { input: ['INCREASE', 'DECREASE'], needed: true },
  evidence_reference: { input: 'text' },
  // Chosen among people and records.
  recipient_user_id: { input: 'text', needed: true },
  correction_record_id: { input: 'text', needed: true },
} satisfies Form;
export type StaffField = keyof typeof staffFields;

export type Break = { readonly start: string; readonly end?: string | null | undefined };

/** What somebody is about to record: about a shift, about another record, or about nothing yet. */
export type Draft = {
  readonly kind: StaffKind;
  readonly typed: Typed;
  readonly breaks: readonly Break[];
  readonly shift?: StaffShift | undefined;
  readonly record?: StaffRecord | undefined;
  /** In which revision the shift was seen, or how much of the accrual was still to be paid. */
  readonly revision?: number | string;
};

type At = { readonly business: string; readonly point: string; readonly employee: string; newId(): string };

type Command = {
  /** The fields of its form, from the top. */
  asks(draft: Draft): readonly StaffField[];
  readonly pays?: true;
  /** What it says besides what is typed. */
  knows?(draft: Draft, at: At): JsonObject;
  send(api: TolvarAPI, business: string, draft: Draft, body: JsonObject): Promise<StaffReceipt | undefined>;
};

const revisionOf = ({ shift, record }: Draft) => ({
  expected_revision: shift?.current_revision ?? record?.current_revision ?? record?.data['expected_revision'] ?? null,
});

/** A step of a shift: it stands at the end of the path. */
const step = (action: string, asks: readonly StaffField[] = [], knows: Command['knows'] = () => ({})): Command => ({
  asks: () => asks,
  knows: (draft, at) => ({ ...revisionOf(draft), ...knows(draft, at) }),
  send: (api, business, { shift, record }, body) =>
    api.staffShiftAction(business, shift ? shiftId(shift) : (record?.shift_id ?? ''), action, body),
});

const proposal = ({ record }: Draft) => ({ proposal_id: record?.record_id ?? null });
const recordOf = ({ record }: Draft): string => record?.record_id ?? '';

/** What a rule of each mode is made of. */
const parts: Readonly<Record<string, readonly StaffField[]>> = {
  FIXED: ['fixed_amount'],
  PER_SHIFT: ['per_shift_amount'],
  PERCENTAGE: ['percentage', 'sales_base', 'allocation_percent'],
  MIXED: ['fixed_amount', 'per_shift_amount', 'percentage', 'sales_base', 'allocation_percent'],
};
const partsOf = ({ typed }: Draft): readonly StaffField[] => parts[typed['mode'] ?? ''] ?? [];

const ruleTerms = ['valid_from', 'valid_until', 'operating_timezone'] as const;
export const included = ['currency_code', 'inclusions', 'exclusions'] as const;

export const commands = {
  SHIFT_START: {
    asks: ({ typed }) => ['till_reference', 'opening_cash', ...(typed['opening_cash']?.trim() ? (['currency_code'] as const) : [])],
    knows: ({ typed, record }, { point, newId }) => ({
      shift_id: newId(),
      trading_point_id: point,
      handoff_id: record?.record_id ?? null,
      ...(!typed['opening_cash']?.trim() && { currency_code: null, till_reference: null }),
    }),
    send: (api, business, _draft, body) => api.startStaffShift(business, body),
  },
  BREAK_START: step('break-start'),
  BREAK_END: step('break-end'),
  SHIFT_FINISH: step('finish', ['closing_cash']),
  CORRECTION_PROPOSED: step('corrections/propose', ['started_at', 'finished_at', 'closing_cash'], ({ breaks }) => ({ breaks: breaks.map(each => ({ ...each, end: each.end ?? null })) })),
  CORRECTION_ACCEPTED: step('corrections/accept', [], proposal),
  CORRECTION_REJECTED: step('corrections/reject', [], proposal),
  HANDOFF_PROPOSED: step('handoff/propose', ['recipient_user_id']),
  HANDOFF_ACCEPTED: {
    asks: () => ['counted_cash'],
    knows: proposal,
    send: (api, business, _draft, body) => api.acceptStaffHandoff(business, body),
  },
  RULE_CREATED: {
    pays: true,
    asks: draft => ['mode', ...partsOf(draft), ...ruleTerms, ...included],
    knows(draft, { point, employee }) {
      const amounts = ['fixed_amount', 'per_shift_amount', 'percentage'] as const;
      const absent = amounts.filter(name => !partsOf(draft).includes(name)).map(name => [name, null]);
      const isShare = partsOf(draft).includes('percentage') && Boolean(draft.typed['percentage']?.trim());
      return {
        employee_user_id: employee,
        trading_point_id: point,
        supersedes_rule_id: draft.record?.record_id ?? null,
        ...Object.fromEntries(absent),
        ...(!isShare && { sales_base: null, allocation_percent: null }),
      };
    },
    send: (api, business, _draft, body) => api.createStaffRule(business, body),
  },
  ACCRUAL_CREATED: {
    pays: true,
    asks: () => ['fixed_amount_for_cut_period'],
    send: (api, business, draft, body) => api.accrueStaffRule(business, recordOf(draft), body),
  },
  PAYMENT_RECORDED: {
    pays: true,
    asks: () => ['amount', 'effective_at', 'method', 'evidence_reference'],
    send: (api, business, draft, body) => api.recordStaffPayment(business, recordOf(draft), body),
  },
  ACCRUAL_ADJUSTMENT: {
    pays: true,
    asks: () => ['amount', 'direction', 'correction_record_id', 'evidence_reference'],
    send: (api, business, draft, body) => api.adjustStaffAccrual(business, recordOf(draft), body),
  },
} satisfies Readonly<Record<string, Command>>;
export type StaffKind = keyof typeof commands;

const commandOf = ({ kind }: Draft): Command => commands[kind];
export const isPay = (kind: string): boolean => Object.hasOwn(commands, kind) && (commands[kind as StaffKind] as Command).pays === true;

/** The fields that a draft asks for now. */
export const askedFields = (draft: Draft): readonly StaffField[] => commandOf(draft).asks(draft);

/** A field that only counts together with another isn't asked twice. */
const needs = (draft: Draft): readonly StaffField[] => ['reason', ...askedFields(draft)];

const asForm: Readonly<Record<StaffField, FormField>> = staffFields;

export const canRecord = (draft: Draft): boolean =>
  isComplete(asForm, needs(draft), draft.typed) &&
  draft.breaks.every(({ start, end }) => isComplete(asForm, ['started_at', 'finished_at'], { started_at: start, finished_at: end ?? '' }));

/** A fact as it is recorded, based on the page that the person saw. */
export function commandBody(draft: Draft, at: At, expected_version: number, more: JsonObject = {}): JsonObject {
  const { knows } = commandOf(draft);
  return {
    record_id: at.newId(),
    expected_version,
    ...sent(asForm, needs(draft), draft.typed),
    ...knows?.(draft, at),
    ...more,
  };
}

export const send = (api: TolvarAPI, business: string, draft: Draft, body: JsonObject) => commandOf(draft).send(api, business, draft, body);

/** What is known before anything is typed: how a shift went, or what was counted in a till that somebody has taken over. */
function known(kind: StaffKind, { shift, record }: Pick<Draft, 'shift' | 'record'>): Typed {
  if (kind === 'CORRECTION_PROPOSED') return typedFrom({ started_at: shift?.started_at, finished_at: shift?.finished_at });
  if (kind !== 'SHIFT_START') return {};
  return typedFrom({ till_reference: record?.data['till_reference'], opening_cash: record?.data['counted_cash'] });
}

export const draftOf = (kind: StaffKind, about: Pick<Draft, 'shift' | 'record'> = {}, typed: Typed = {}): Draft => ({
  kind,
  ...about,
  typed: { ...typed, ...known(kind, about) },
  breaks: kind === 'CORRECTION_PROPOSED' ? (about.shift?.data.breaks ?? []) : [],
});
