/*
 * Shows a loaded page of an employee's shifts and records, and makes each a starting point for
 * what can follow. Shifts and most records lead to a form through `staff.open`, while a proposed
 * correction is accepted or rejected on the spot, with the reason typed beside it. Turning pages
 * goes through `staff.turn`, with the mark that came with the page.
 */
import { shiftId, type StaffRecord, type StaffShift } from '../../runtime/records/staff';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type TextKey, useLanguage } from '../../ui/words/language';
import type { StaffKind } from './commands';
import { CashCount, Followers, RecordCard, Terms } from './RecordCard';
import { StaffFields } from './StaffFields';
import { staffPresentationText } from './texts';
import type { Staff } from './useStaff';

type Props = { staff: Staff };

/** What was recorded about the employee, the latest first. */
export function History({ staff }: Props) {
  const { t, language } = useLanguage();
  const { page, disabled, turn } = staff;
  if (!page) return null;
  const { items, shifts, incoming_handoffs: offered, next_shift_after, next_handoff_after } = page;
  // Shifts and handoffs have marks of their own, apart from the one for records, so each gets its
  // own button when more of them follow.
  const more = (title: TextKey, marks: Parameters<typeof turn>[0]) => (
    <Button secondary title={t(title)} disabled={disabled} onPress={() => turn(marks)} />
  );
  // Offered handoffs and a running shift aren't drawn in this list, but with either of them the
  // employee isn't without history, so the notice stays away.
  const nothing = !items.length && !shifts.length && !offered.length && !page.active_shift;
  return (
    <DetailDisclosure title={staffPresentationText(language, 'history')} identity={staff.employee}>
      {shifts.map(shift => (
        <PastShift key={shiftId(shift)} staff={staff} shift={shift} />
      ))}
      {next_shift_after && more('st.moreShifts', { shift_after: next_shift_after })}
      {next_handoff_after && more('st.moreRecords', { handoff_after: next_handoff_after })}
      {items.map(record => (
        <Fact key={record.record_id} staff={staff} record={record} />
      ))}
      {nothing && <Notice text={t('st.empty')} />}
      <RecordPages staff={staff} />
    </DetailDisclosure>
  );
}

/** The ways to older records, and back to the latest. */
export function RecordPages({ staff: { page, disabled, turn, isFirstPage } }: Props) {
  const { t } = useLanguage();
  const after = page?.next_after;
  // Turning without any mark leads back to the latest records.
  return (
    <>
      {after && <Button secondary title={t('st.moreRecords')} disabled={disabled} onPress={() => turn({ after })} />}
      {!isFirstPage && <Button secondary title={t('st.firstPage')} disabled={disabled} onPress={() => turn({})} />}
    </>
  );
}

/**
 * A correction can be proposed for a shift in whatever state it is listed, a handoff only once it
 * is `FINISHED`. Both are offered to the employee and to whoever may manage.
 */
function PastShift({ staff, shift }: Props & { shift: StaffShift }) {
  const { t } = useLanguage();
  const { disabled, open } = staff;
  return (
    <Card title={t(`st.${shift.state}`)}>
      <Value date title={t('st.SHIFT_START')} value={shift.started_at} timeZone={staff.zone} />
      <Value date title={t('st.SHIFT_FINISH')} value={shift.finished_at} timeZone={staff.zone} />
      <CashCount shift={shift} />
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

function Fact({ staff, record }: Props & { record: StaffRecord }) {
  const { t } = useLanguage();
  const { disabled, details, record: write, spoken, say } = staff;
  // Writes at once, without a form. The reason comes from `staff`, so every open proposal on the
  // page shows and sends the same text.
  const decide = (kind: StaffKind) => void write({ kind, record, typed: spoken, breaks: [] });
  // A reason of nothing but blanks counts as none and keeps both decisions disabled.
  const silent = disabled || !spoken['reason']?.trim();
  // Details are held for one record at a time: looking at another turns this card back to its
  // short form.
  const read = details?.record_id === record.record_id ? details : undefined;
  // A record with id 'r7' is answered when an item on this page names 'r7' as its `proposal_id` or
  // `handoff_id`. That hides both the decision and the buttons for what follows.
  const isAnswered = staff.page?.items.some(({ data }) => [data['proposal_id'], data['handoff_id']].includes(record.record_id));
  return (
    <RecordCard record={read ?? record}>
      {(read || record.kind === 'CORRECTION_PROPOSED') && <Terms record={read ?? record} />}
      {!read && <Button compact secondary title={t('st.details')} disabled={disabled} onPress={() => staff.look(record.record_id)} />}
      {record.kind === 'CORRECTION_PROPOSED' && staff.mayManage && !isAnswered && (
        <>
          <StaffFields names={['reason']} typed={spoken} disabled={disabled} onChange={say} />
          <Button compact title={t('st.acceptCorrection')} disabled={silent} onPress={() => decide('CORRECTION_ACCEPTED')} />
          <Button compact secondary title={t('st.rejectCorrection')} disabled={silent} onPress={() => decide('CORRECTION_REJECTED')} />
        </>
      )}
      {!isAnswered && <Followers staff={staff} record={record} />}
    </RecordCard>
  );
}
