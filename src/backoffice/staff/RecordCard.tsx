/*
 * Turns staff records and shifts into cards, values and buttons, for the history and the forms
 * alike. The parts that depend on optional data draw nothing without it, so callers place them
 * without checking first. What may follow from a record is held in a table by kind, which
 * `Followers` filters by what the person may do before it offers buttons that open the next form.
 */
import type { PropsWithChildren } from 'react';
import type { StaffRecord, StaffShift } from '../../runtime/records/staff';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { isPay, type StaffKind } from './commands';
import { staffPresentationText } from './texts';
import { useMoney } from './useMoney';
import type { Staff } from './useStaff';
import { termsOf, zoneOf } from './terms';

/** A record, with what it came to. */
export function RecordCard({ record, children }: PropsWithChildren<{ record: StaffRecord }>) {
  const { t, language } = useLanguage();
  // The amount is shown only for kinds that `isPay` accepts, and only if the record has one.
  const { kind, amount, currency_code: currency } = record;
  return (
    <Card title={t(`st.${kind}` as TextKey)}>
      <Value date title={t('st.effective_at')} value={record.effective_at} timeZone={zoneOf(record)} />
      {isPay(kind) && amount && <Value userText title={t('st.amount')} value={buyerAmount(amount, currency, language)} />}
      <Settlement record={record} />
      {children}
    </Card>
  );
}

/** What of an accrual is paid. */
export function Settlement({ record }: { record: StaffRecord | undefined }) {
  const { t } = useLanguage();
  // Stands before the early return, because hooks have to run in the same order on every render,
  // with or without a settlement.
  const money = useMoney(record?.currency_code);
  const paid = record?.current_recorded_settlement;
  if (!paid) return null;
  return (
    <>
      <Value userText title={t('st.recordedPaid')} value={money(paid.recorded_paid)} />
      <Value userText title={t('st.remaining')} value={money(paid.remaining_amount)} />
      <Notice text={t(`st.${paid.state}` as TextKey)} />
    </>
  );
}

/** What a record says besides, and why it was written. */
export function Terms({ record }: { record: StaffRecord }) {
  const { t, language } = useLanguage();
  // The kind of a term decides how its value is read: a 'word' is looked up among the texts, while
  // dates, zones and plain text are passed on as they are, with a flag for `Value`. Dates are
  // shown in the record's own zone.
  return (
    <>
      {termsOf(record).map(({ name, value, kind }, index) => (
        <Value
          key={index}
          title={t(`st.${name}` as TextKey)}
          value={kind === 'word' ? t(`st.${value}` as TextKey) : value}
          date={kind === 'date'}
          zone={kind === 'zone'}
          userText={kind === 'text'}
          timeZone={zoneOf(record)}
        />
      ))}
      {record.reason && <Value userText title={staffPresentationText(language, 'reason')} value={record.reason} />}
    </>
  );
}

/** What was in the till at the end of a shift, and how far that is from what should have been there. */
export function CashCount({ shift }: { shift: StaffShift | undefined }) {
  const { t } = useLanguage();
  const money = useMoney(shift?.data.currency_code);
  // Missing when the shift has no reconciled count, and then nothing is drawn, not even the
  // notice.
  const counted = shift?.data.cash_reconciliation;
  if (!counted) return null;
  return (
    <>
      <Notice text={t('st.cashBoundary')} />
      <Value userText title={t('st.closing_cash')} value={money(counted.closing_cash)} />
      <Value userText title={t('st.variance')} value={money(counted.variance)} />
    </>
  );
}

/** What can follow from a record, by its kind: who may do it, and what it is called. */
const followers: Readonly<Record<string, readonly (readonly [StaffKind, TextKey, (staff: Staff) => boolean])[]>> = {
  HANDOFF_ACCEPTED: [['SHIFT_START', 'st.start', ({ isOwn, page }) => isOwn && !page?.active_shift]],
  RULE_CREATED: [
    ['ACCRUAL_CREATED', 'st.preview', ({ mayPay }) => mayPay],
    ['RULE_CREATED', 'st.successor', ({ mayPay }) => mayPay],
  ],
  ACCRUAL_CREATED: [
    ['PAYMENT_RECORDED', 'st.payment', ({ mayPay }) => mayPay],
    ['ACCRUAL_ADJUSTMENT', 'st.adjustment', ({ mayPay }) => mayPay],
  ],
};

/**
 * A kind without an entry in the table gives no buttons. For an accepted handoff, the start of a
 * shift is offered only to the employee, and only while no shift is active. For a rule, someone
 * who may pay gets two buttons, an accrual and a successor, and anyone else gets none. The record
 * goes along to the form as what it builds on. The kind is also the key, so it may stand only once
 * in each list.
 */
export function Followers({ staff, record }: { staff: Staff; record: StaffRecord }) {
  const { t } = useLanguage();
  return followers[record.kind]
    ?.filter(([, , allowed]) => allowed(staff))
    .map(([kind, title]) => (
      <Button key={kind} compact secondary title={t(title)} disabled={staff.disabled} onPress={() => staff.open(kind, { record })} />
    ));
}
