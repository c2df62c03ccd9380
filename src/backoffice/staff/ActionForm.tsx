/*
 * Draws the form for one draft and sends what is typed back through `staff`, which holds the
 * state; the components here keep none of their own. The kind of the draft decides which fields,
 * lists and button appear. Most kinds are recorded in one press, but an accrual takes two: the
 * first asks for a calculation, the second records it together with the hash of that calculation.
 * The rule, recipient and correction come from lists, whose choices go back into the draft through
 * `staff.open` or `staff.type`.
 */
import { identity } from '../../base/ids';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessForm, BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { Overtaken } from '../../ui/page/unsaved';
import { businessDate } from '../../ui/words/dates';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { askedFields, canRecord, type Draft, included, type StaffField, type StaffKind } from './commands';
import { RecordPages } from './History';
import { StaffCalculation } from './StaffCalculation';
import { Settlement } from './RecordCard';
import { StaffFields } from './StaffFields';
import { staffPresentationText } from './texts';
import { useMoney } from './useMoney';
import type { Staff } from './useStaff';
import { zoneOf } from './terms';

/** What the button says that records a fact. */
const submits: Readonly<Partial<Record<StaffKind, TextKey>>> = {
  CORRECTION_PROPOSED: 'st.proposeCorrection',
  HANDOFF_PROPOSED: 'st.handoff',
  HANDOFF_ACCEPTED: 'st.acceptHandoff',
  ACCRUAL_CREATED: 'st.accrue',
  PAYMENT_RECORDED: 'st.savePayment',
  ACCRUAL_ADJUSTMENT: 'st.saveAdjustment',
};

/** Fields that are chosen from lists of their own. */
const chosen: readonly StaffField[] = ['recipient_user_id', 'correction_record_id'];

/** Records one fact about work or pay. What it asks stands in the table of its kind. */
export function ActionForm({ staff, draft }: { staff: Staff; draft: Draft }) {
  const { t, language } = useLanguage();
  const { kind, typed, breaks } = draft;
  const { disabled, type, change, preview } = staff;
  // Amounts are told in the currency of the record that the draft builds on.
  const money = useMoney(draft.record?.currency_code);
  // For a new rule these fields move to a section of their own further down, so they are taken out
  // of the main list below.
  const folded: readonly StaffField[] = kind === 'RULE_CREATED' ? included : [];
  // Who began without a till has none to count.
  const uncounted: readonly StaffField[] = kind === 'CORRECTION_PROPOSED' && !draft.shift?.data.opening_cash ? ['closing_cash'] : [];
  // Leaves out what is shown elsewhere or doesn't apply, so that no field stands twice. An
  // adjustment, for example, gets its `correction_record_id` from the list in `Corrections`, not
  // from an input here.
  const asked = askedFields(draft).filter(name => ![...chosen, ...folded, ...uncounted].includes(name));
  const isStart = kind === 'SHIFT_START';
  const isAccrual = kind === 'ACCRUAL_CREATED';
  // Undefined until a calculation was asked for and answered. Its `preview_hash` goes along when
  // the fact is recorded, which ties the record to the figures on view.
  const calculation = preview.current?.answer;
  // What can't be recorded yet is calculated again, once what it lacks is there.
  const isCalculated = calculation?.calculation.state === 'CALCULATED_RECORDED_FACTS';
  // A kind without an entry in `submits` gets the words for starting a shift if it is
  // `SHIFT_START`, and those for saving a rule otherwise. A new kind that is missing there would
  // therefore be labelled as a rule.
  const submit = submits[kind];
  const title = submit ? t(submit) : staffPresentationText(language, isStart ? 'startShift' : 'saveRule');
  // Draws the main fields, the folded ones and the reason alike: all of them read and write the
  // same `typed`.
  const fields = (names: readonly StaffField[]) => <StaffFields names={names} typed={typed} disabled={disabled} onChange={type} />;
  // Breaks are changed in a copy that replaces the whole list: with breaks A and B, editing the
  // end of B gives A and a new B, and removing index 0 leaves B alone. Calculating needs a chosen
  // rule. Recording needs a draft that `canRecord` accepts and that hasn't been overtaken. The
  // main action is inactive while a command is pending.
  return (
    <BusinessForm title={t(`st.${kind}`)}>
      <Value userText title={staffPresentationText(language, 'employee')} value={staff.nameOf(staff.employee) ?? t('st.unknown')} />
      <Overtaken
        draft={staff.standing}
        disabled={disabled}
        titles={typeof draft.revision === 'string' ? { revision: t('st.remaining') } : {}}
        tell={amount => money(String(amount))}
      />
      <Settlement record={staff.standing.record.record} />
      {isAccrual && <RuleChoice staff={staff} draft={draft} />}
      {isAccrual && <StaffCalculation preview={calculation} rule={draft.record} />}
      {fields(asked)}
      {breaks.map((each, index) => (
        <Card key={index} title={t('st.BREAK')}>
          {(['start', 'end'] as const).map(side => (
            <Field
              key={side}
              date
              title={t(side === 'start' ? 'st.breakStart' : 'st.breakEnd')}
              value={each[side]}
              timeZone={staff.zone}
              onChange={moment => change({ breaks: breaks.toSpliced(index, 1, { ...each, [side]: moment }) })}
            />
          ))}
          <Button secondary title={t('st.removeBreak')} disabled={disabled} onPress={() => change({ breaks: breaks.toSpliced(index, 1) })} />
        </Card>
      ))}
      {kind === 'HANDOFF_PROPOSED' && <Recipients staff={staff} draft={draft} />}
      {kind === 'ACCRUAL_ADJUSTMENT' && <Corrections staff={staff} draft={draft} />}
      {folded.length > 0 && (
        <BusinessDetails title={staffPresentationText(language, 'included')} identity={kind} defaultExpanded>
          {fields(folded)}
        </BusinessDetails>
      )}
      {fields(['reason'])}
      <BusinessPrimaryAction active={!staff.command.pending} intent={identity(draft, calculation)}>
        {isAccrual && !isCalculated ? (
          <Button title={staffPresentationText(language, 'calculate')} disabled={disabled || !draft.record} onPress={() => void preview.ask()} />
        ) : (
          <Button
            title={title}
            disabled={disabled || staff.standing.overtaken || !canRecord(draft)}
            onPress={() => void staff.record(draft, calculation && { preview_hash: calculation.preview_hash })}
          />
        )}
      </BusinessPrimaryAction>
      <Button secondary title={t('tolvar.cancel')} disabled={disabled} onPress={staff.cancel} />
    </BusinessForm>
  );
}

type Props = { staff: Staff; draft: Draft };

/** The rule that is calculated. */
function RuleChoice({ staff, draft }: Props) {
  const { t, language } = useLanguage();
  // The chosen rule is put first and dropped from the page's own rows, so it appears once. With R1
  // chosen and R2 and R3 on the page, the options are R1, R2, R3; with R2 chosen, they are R2, R3.
  const chosen = draft.record;
  // It may stand on another page than the one on view.
  const rules = [...(chosen ? [chosen] : []), ...staff.rules.filter(({ record_id }) => record_id !== chosen?.record_id)];
  // The rule is the draft's record and not a typed field, so choosing one opens the accrual with
  // that record instead of calling `type`.
  const open = (id: string) => staff.open('ACCRUAL_CREATED', { record: rules.find(({ record_id }) => record_id === id) });
  // Each rule is dated in its own time zone, not in that of the person looking.
  const options = rules.map(rule => ({
    value: rule.record_id,
    label: `${t('st.RULE_CREATED')} · ${businessDate(rule.effective_at, language, zoneOf(rule))}`,
  }));
  // A page without rules still shows the field if older records follow, because a rule may stand
  // there. Only when there is neither is the way to write a rule offered. The page buttons go once
  // a rule is chosen.
  return (
    <>
      {rules.length > 0 || staff.page?.next_after ? (
        <BusinessSelectField
          title={staffPresentationText(language, 'choice')}
          placeholder={staffPresentationText(language, 'choose')}
          value={chosen?.record_id ?? ''}
          options={options}
          enabled={!staff.disabled}
          onChange={open}
        />
      ) : (
        <Button secondary title={t('st.rule')} disabled={staff.disabled} onPress={() => staff.open('RULE_CREATED')} />
      )}
      {!chosen && <RecordPages staff={staff} />}
    </>
  );
}

/** Who takes over the till. */
function Recipients({ staff, draft }: Props) {
  const { t } = useLanguage();
  // The person acting is left out, since nobody hands the till to themselves. A loaded page can
  // therefore show one row fewer than it holds.
  return (
    <Card title={t('st.recipient')}>
      <Options title={t('st.recipient')}>
        {staff.people.value
          ?.filter(({ id }) => id !== staff.actor)
          .map(({ id, name }) => (
            <OptionRow
              key={id}
              title={name ?? t('st.unknown')}
              chosen={draft.typed['recipient_user_id'] === id}
              disabled={staff.disabled}
              onPress={() => staff.type({ recipient_user_id: id })}
            />
          ))}
      </Options>
      <PageTurner page={staff.people} disabled={staff.disabled} />
    </Card>
  );
}

/** The accepted correction because of which pay changes. */
function Corrections({ staff, draft }: Props) {
  const { t, language } = useLanguage();
  // Filtered from the page of records on view, so the notice about an empty list can appear while
  // older pages still hold accepted corrections. That is why the page buttons stay below it.
  const accepted = staff.page?.items.filter(({ kind }) => kind === 'CORRECTION_ACCEPTED');
  return (
    <Card title={t('st.CORRECTION_ACCEPTED')}>
      <Options title={t('st.CORRECTION_ACCEPTED')}>
        {accepted?.map(record => (
          <OptionRow
            key={record.record_id}
            title={businessDate(record.effective_at, language, zoneOf(record))}
            chosen={draft.typed['correction_record_id'] === record.record_id}
            disabled={staff.disabled}
            onPress={() => staff.type({ correction_record_id: record.record_id })}
          />
        ))}
      </Options>
      {!accepted?.length && <Notice text={t('st.empty')} />}
      <RecordPages staff={staff} />
    </Card>
  );
}
