import { identity } from '../../base/ids';
import type { StaffRecord, StaffShift } from '../../runtime/records/staff';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useLanguage } from '../../ui/words/language';
import type { StaffKind } from './commands';
import { StaffFields } from './StaffFields';
import { staffPresentationText } from './texts';
import { useMoney } from './useMoney';
import type { Staff } from './useStaff';

type Props = { staff: Staff };

/** What the employee is doing now, and tills that are offered to the person. */
export function Today({ staff }: Props) {
  const { t, language } = useLanguage();
  const { page, isOwn, disabled, open } = staff;
  if (!page) return null;
  const { active_shift: shift, incoming_handoffs: offered } = page;
  // Whoever has just taken over a till works on with it.
  const taken = staff.receipt?.kind === 'HANDOFF_ACCEPTED' ? staff.receipt : undefined;
  return (
    <>
      {shift && <OpenShift staff={staff} shift={shift} />}
      {!shift && (
        <Card>
          <Value userText title={staffPresentationText(language, 'employee')} value={staff.nameOf(staff.employee) ?? t('st.unknown')} />
          <Notice text={staffPresentationText(language, 'notStarted')} />
        </Card>
      )}
      {offered.map(record => (
        <Offered key={record.record_id} staff={staff} record={record} />
      ))}
      {!shift && isOwn && (
        <BusinessPrimaryAction active={!staff.command.pending} intent={identity(page.version)}>
          <Button title={staffPresentationText(language, 'startShift')} disabled={disabled} onPress={() => open('SHIFT_START', { record: taken })} />
        </BusinessPrimaryAction>
      )}
    </>
  );
}

function OpenShift({ staff, shift }: Props & { shift: StaffShift }) {
  const { t } = useLanguage();
  const { disabled, spoken, say, record, isOwn, mayManage } = staff;
  const silent = disabled || !spoken['reason']?.trim();
  const act = (kind: StaffKind) => void record({ kind, shift, typed: spoken, breaks: [] });
  const pause = shift.state === 'BREAK' ? 'BREAK_END' : 'BREAK_START';
  return (
    <Card title={t(`st.${shift.state}`)}>
      <Value date title={t('st.SHIFT_START')} value={shift.started_at} timeZone={staff.zone} />
      {isOwn || mayManage ? (
        <>
          <StaffFields names={['reason']} typed={spoken} disabled={disabled} onChange={say} />
          <Button secondary title={t(pause === 'BREAK_END' ? 'st.breakEnd' : 'st.breakStart')} disabled={silent} onPress={() => act(pause)} />
          <StaffFields names={['closing_cash']} typed={spoken} disabled={disabled} onChange={say} />
          <Button title={t('st.finish')} disabled={silent} onPress={() => act('SHIFT_FINISH')} />
          <Button secondary title={t('st.correction')} disabled={disabled} onPress={() => staff.open('CORRECTION_PROPOSED', { shift })} />
        </>
      ) : (
        <Notice text={t('st.readOnly')} />
      )}
    </Card>
  );
}

/** A till that a colleague hands over. */
function Offered({ staff, record }: Props & { record: StaffRecord }) {
  const { t } = useLanguage();
  const money = useMoney(record.currency_code);
  const { till_reference, closing_cash, predecessor_cash_variance: variance } = record.data;
  return (
    <Card title={t('st.HANDOFF_PROPOSED')}>
      <Value userText title={t('st.till_reference')} value={till_reference ?? t('st.unknown')} />
      <Value userText title={t('st.closing_cash')} value={money(closing_cash)} />
      <Value userText title={t('st.variance')} value={money(variance)} />
      <Button title={t('st.acceptHandoff')} disabled={staff.disabled} onPress={() => staff.open('HANDOFF_ACCEPTED', { record })} />
    </Card>
  );
}
