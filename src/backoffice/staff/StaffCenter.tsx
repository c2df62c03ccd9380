import { identity } from '../../base/ids';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { shiftId, type StaffPage, type StaffReceipt } from '../../runtime/records/staff';
import { Button } from '../../ui/controls/Button';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessFrame } from '../../ui/page/BusinessFrame';
import type { ScreenProps } from '../../ui/page/place';
import { useWorkplace } from '../../ui/page/Workplace';
import { PointChoice, WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { ActionForm } from './ActionForm';
import { History } from './History';
import { CashCount, Followers, RecordCard } from './RecordCard';
import { StaffPending } from './StaffPending';
import { staffPresentationText } from './texts';
import { Today } from './Today';
import { type Staff, useStaff } from './useStaff';

/** Shifts, tills and pay of the people at a point. */
export function StaffCenter({ back }: ScreenProps) {
  const work = useWorkplace();
  const { t, language, context, point, pointId } = work;
  const staff = useStaff(work);
  const { command, draft, page, receipt, disabled } = staff;
  const kind = draft?.kind;
  const title = command.pending ? 'staffResult' : kind === 'RULE_CREATED' ? 'staffRule' : kind === 'ACCRUAL_CREATED' ? 'staffAccrual' : 'staffShift';
  const say = useIsPlain() ? zunaBusinessMessage : staffPresentationText;
  // Somebody else's shift isn't "my shift".
  const whose = title === 'staffShift' && !staff.isOwn ? staff.nameOf(staff.employee) : undefined;
  const where = [point?.market_name, point?.label ?? context?.trading_point_label ?? context?.name];
  return (
    <BusinessFrame
      {...work.frame(command, ...(pointId ? [staff.read] : []))}
      title={whose ?? say(language, title)}
      summary={where.filter(Boolean).join(' · ')}
      pageKey={identity(work.key, pointId, kind)}
      back={draft ? staff.hide : back}
    >
      {context && !staff.mayView && <Notice tone="problem" text={t('st.denied')} />}
      {context && !pointId && <PointChoice work={work} pointTitle={t('tolvar.point')} />}
      {staff.isOld && <Notice text={t('st.stale')} />}
      {command.pending && <StaffPending isPay={command.open?.path.includes('/staff/accruals/') === true} />}
      {page && (
        <Hidden when={command.pending}>
          {receipt && <Receipt staff={staff} page={page} receipt={receipt} />}
          {draft && <ActionForm key={kind} staff={staff} draft={draft} />}
          {!draft && !staff.isPast && <Today staff={staff} />}
          {!draft && <History staff={staff} />}
        </Hidden>
      )}
      <BusinessAdvanced>
        <WorkplaceChoice work={work} pointTitle={t('tolvar.point')} disabled={disabled} />
        {staff.mayView && pointId && <People staff={staff} />}
        {staff.mayPay && page && !draft && (
          <>
            <Button secondary title={t('st.rule')} disabled={disabled} onPress={() => staff.open('RULE_CREATED')} />
            <Button secondary title={t('st.preview')} disabled={disabled} onPress={() => staff.open('ACCRUAL_CREATED')} />
          </>
        )}
        <DetailDisclosure title={zunaBusinessMessage(language, 'staffAbout')} identity="about">
          <Notice text={t('st.boundary')} />
        </DetailDisclosure>
      </BusinessAdvanced>
    </BusinessFrame>
  );
}

/** What was just recorded, with what came of it and what can follow. */
function Receipt({ staff, page, receipt }: { staff: Staff; page: StaffPage; receipt: StaffReceipt }) {
  const { t } = useLanguage();
  const record = page.items.find(({ record_id }) => record_id === receipt.record_id);
  return (
    <RecordCard record={record ?? receipt}>
      {receipt.kind === 'SHIFT_FINISH' && <CashCount shift={page.shifts.find(shift => shiftId(shift) === receipt.shift_id)} />}
      <Notice tone="success" text={t('st.receipt')} />
      {record && record.kind !== 'HANDOFF_ACCEPTED' && <Followers staff={staff} record={record} />}
    </RecordCard>
  );
}

/** Whose records are looked at. */
function People({ staff }: { staff: Staff }) {
  const { t } = useLanguage();
  const { employee, actor, people, chooseEmployee } = staff;
  return (
    <DetailDisclosure title={staff.nameOf(employee) ?? t('st.people')} identity={employee}>
      <Notice text={t('st.peerBoundary' as TextKey)} />
      <Options title={t('st.people')}>
        <OptionRow title={t('st.myRecords')} chosen={staff.isOwn} onPress={() => chooseEmployee(actor)} />
        {staff.seesPeople &&
          people.value
            ?.filter(({ id }) => id !== actor)
            .map(({ id, name }) => (
              <OptionRow key={id} title={name ?? t('st.unknown')} chosen={id === employee} onPress={() => chooseEmployee(id)} />
            ))}
      </Options>
      {staff.seesPeople && <PageTurner page={people} />}
    </DetailDisclosure>
  );
}
