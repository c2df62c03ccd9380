import type { PropsWithChildren } from 'react';
import { deviceTimeZone } from '../../platform/clock';
import type { StaffRecord, StaffShift } from '../../runtime/records/staff';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { isPay, type StaffKind } from './commands';
import { StaffFields } from './StaffFields';
import { staffPresentationText } from './texts';
import type { Staff } from './useStaff';
import { termsOf, zoneOf } from './words';

type Props = { staff: Staff };

/** What was recorded about the employee, the latest first. */
export function History({ staff }: Props) {
  const { t, language } = useLanguage();
  const { page, disabled, turn } = staff;
  if (!page) return null;
  const { items, shifts, incoming_handoffs: offered, next_after, next_shift_after, next_handoff_after } = page;
  const more = (title: TextKey, marks: Parameters<typeof turn>[0]) => (
    <Button secondary title={t(title)} disabled={disabled} onPress={() => turn(marks)} />
  );
  const nothing = !items.length && !shifts.length && !offered.length && !page.active_shift;
  return (
    <DetailDisclosure title={staffPresentationText(language, 'history')} identity={staff.employee}>
      {shifts.map(shift => (
        <PastShift key={shift.id} staff={staff} shift={shift} />
      ))}
      {next_shift_after && more('st.moreShifts', { shift_after: next_shift_after })}
      {items.map(record => (
        <Fact key={record.record_id} staff={staff} record={record} />
      ))}
      {next_after && more('st.moreRecords', { after: next_after })}
      {next_handoff_after && more('st.moreRecords', { handoff_after: next_handoff_after })}
      {nothing && <Notice text={t('st.empty')} />}
      {!staff.isFirstPage && more('st.firstPage', {})}
    </DetailDisclosure>
  );
}

function PastShift({ staff, shift }: Props & { shift: StaffShift }) {
  const { t, language } = useLanguage();
  const { disabled, open } = staff;
  const { closing_cash, variance } = shift.data.cash_reconciliation ?? {};
  const money = (amount: string | null | undefined) => (amount ? buyerAmount(amount, shift.data.currency_code, language) : t('st.unknown'));
  return (
    <Card title={t(`st.${shift.state}`)}>
      <Value date title={t('st.SHIFT_START')} value={shift.started_at} timeZone={deviceTimeZone()} />
      <Value date title={t('st.SHIFT_FINISH')} value={shift.finished_at} timeZone={deviceTimeZone()} />
      {shift.data.cash_reconciliation && (
        <>
          <Notice text={t('st.cashBoundary')} />
          <Value userText title={t('st.closing_cash')} value={money(closing_cash)} />
          <Value userText title={t('st.variance')} value={money(variance)} />
        </>
      )}
      {(staff.isOwn || staff.mayManage) && (
        <>
          <Button compact secondary title={t('st.correction')} disabled={disabled} onPress={() => open('CORRECTION_PROPOSED', { shift })} />
          {shift.state === 'FINISHED' && (
            <Button compact secondary title={t('st.handoff')} disabled={disabled} onPress={() => open('HANDOFF_PROPOSED', { shift })} />
          )}
        </>
      )}
    </Card>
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

function Fact({ staff, record }: Props & { record: StaffRecord }) {
  const { t } = useLanguage();
  const { disabled, open, record: write, spoken, say } = staff;
  const decide = (kind: StaffKind) => void write({ kind, record, typed: spoken, breaks: [] });
  const silent = disabled || !spoken['reason']?.trim();
  const isAnswered = staff.page?.items.some(({ data }) => [data['proposal_id'], data['handoff_id']].includes(record.record_id));
  return (
    <RecordCard record={record}>
      {record.kind === 'CORRECTION_PROPOSED' && <Terms record={record} />}
      <Button compact secondary title={t('st.details')} disabled={disabled} onPress={() => staff.look(record.record_id)} />
      {record.kind === 'CORRECTION_PROPOSED' && staff.mayManage && !isAnswered && (
        <>
          <StaffFields names={['reason']} typed={spoken} disabled={disabled} onChange={say} />
          <Button compact title={t('st.acceptCorrection')} disabled={silent} onPress={() => decide('CORRECTION_ACCEPTED')} />
          <Button compact secondary title={t('st.rejectCorrection')} disabled={silent} onPress={() => decide('CORRECTION_REJECTED')} />
        </>
      )}
      {followers[record.kind]
        ?.filter(([, , allowed]) => !isAnswered && allowed(staff))
        .map(([kind, title]) => (
          <Button key={kind} compact secondary title={t(title)} disabled={disabled} onPress={() => open(kind, { record })} />
        ))}
    </RecordCard>
  );
}

/** What a record says besides. */
export function Terms({ record }: { record: StaffRecord }) {
  const { t } = useLanguage();
  return termsOf(record).map(({ name, value, kind }, index) => (
    <Value
      key={index}
      title={t(`st.${name}` as TextKey)}
      value={kind === 'word' ? t(`st.${value}` as TextKey) : value}
      date={kind === 'date'}
      zone={kind === 'zone'}
      userText={kind === 'text'}
      timeZone={zoneOf(record)}
    />
  ));
}

/** A record, with what it came to. */
export function RecordCard({ record, children }: PropsWithChildren<{ record: StaffRecord }>) {
  const { t } = useLanguage();
  const { kind, amount, currency_code: currency, current_recorded_settlement: paid } = record;
  return (
    <Card title={t(`st.${kind}` as TextKey)}>
      <Value date title={t('st.effective_at')} value={record.effective_at} timeZone={zoneOf(record)} />
      {isPay(kind) && amount && <Value userText title={t('st.amount')} value={[amount, currency].filter(Boolean).join(' ')} />}
      {paid && (
        <>
          <Value userText title={t('st.recordedPaid')} value={paid.recorded_paid ?? t('st.unknown')} />
          <Value userText title={t('st.remaining')} value={paid.remaining_amount ?? t('st.unknown')} />
          <Notice text={t(`st.${paid.state}` as TextKey)} />
        </>
      )}
      {children}
    </Card>
  );
}
