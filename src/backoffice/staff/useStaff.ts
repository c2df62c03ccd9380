import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { as } from '../../base/schema';
import { randomUuid } from '../../platform/crypto';
import { aboutAsked } from '../../runtime/asked';
import { journalOnly } from '../../runtime/families';
import { onNewestVersion } from '../../runtime/newestVersion';
import { shiftId, type StaffPage, StaffReceipt, type StaffRecord } from '../../runtime/records/staff';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useChecked } from '../../ui/page/useChecked';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useCurrency } from '../../ui/page/useCurrency';
import { useForm } from '../../ui/page/useForm';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import { sent, type Typed } from '../../ui/business/form';
import { commandBody, type Draft, draftOf, send, staffFields, type StaffKind } from './commands';
import { useStaffPage } from './useStaffPage';

const nothing: Typed = {};

/** What is still to be paid of an accrual. */
const owedOn = (record: StaffRecord | undefined) => record?.current_recorded_settlement?.remaining_amount;

/** Shifts and pay of an employee at a point, and what is recorded about them. */
export function useStaff(work: Work) {
  const { business, actor } = work;
  const records = useStaffPage(work);
  const { point, employee, scope, page, isOld, zone } = records;
  const command = useCommand(scope, work);
  const currency_code = useCurrency(work, page && [...page.items, ...page.shifts.map(({ data }) => data)]);
  const rules = page?.items.filter(({ kind }) => kind === 'RULE_CREATED') ?? [];
  const form = useForm<Draft>(
    work,
    scope,
    ({ kind, shift, record }) => identity('staff', point, employee, kind, shift && shiftId(shift), record?.record_id),
    opened => {
      const onlyRule = opened.kind === 'ACCRUAL_CREATED' && rules.length === 1 ? rules[0] : undefined;
      const record = page?.items.find(({ record_id }) => record_id === opened.record?.record_id) ?? opened.record ?? onlyRule;
      const shift = page?.shifts.find(each => opened.shift && shiftId(each) === shiftId(opened.shift)) ?? opened.shift;
      const revision = shift?.current_revision ?? owedOn(record);
      return { ...opened, record, shift, typed: { currency_code, ...opened.typed }, ...(revision != null && { revision }) };
    },
  );
  const draft = form.form;
  const [spoken, speak] = useUnfinished(work, identity('shift', point, employee), nothing);
  const [details, show] = useKeyed<StaffRecord | undefined>(scope, undefined);
  const [receipt, keep] = useKeyed<StaffReceipt | undefined>(scope, undefined);
  // What stood here when something was recorded: a newer page is on its way.
  const [past, outdate] = useKeyed<StaffPage | undefined>(scope, undefined);
  const isPast = page !== undefined && page === past;

  const done = (answer: StaffReceipt | undefined) => {
    show(undefined);
    keep(answer);
    outdate(page);
  };

  useRecorded(result => {
    const found = as(StaffReceipt, result);
    if (!found) return;
    form.end();
    speak(undefined);
    done(found);
    work.refresh();
  });

  /** Records a fact, once for each press. What was recorded closes its form, whatever the answer says. */
  async function record(next: Draft, more?: JsonObject) {
    if (!page) return;
    const about = { business, point, employee, newId: randomUuid };
    await command.run(async api => {
      const { kind, record_id = '' } = next.record ?? {};
      const owed = owedOn(next.record);
      // Where nobody says how much is left, another payment may have come since.
      const isStillOwed = async () => kind !== 'ACCRUAL_CREATED' || (Boolean(owed) && owedOn(await api.staffRecord(business, record_id)) === owed);
      const answer = await form.sending(() =>
        onNewestVersion(
          api,
          { business_id: business, version: page.version },
          version => send(api, business, next, commandBody(next, about, version, more)),
          isStillOwed,
        ),
      );
      form.end();
      // The page may show the fact before its answer is here: what was said of the next one stays.
      speak(latest => (latest === spoken ? undefined : latest));
      return aboutAsked(answer, { business_id: business, actor_user_id: actor, trading_point_id: point, ...journalOnly });
    }, done);
    // Whether it was recorded, or refused because more was recorded since: the next one is calculated anew.
    preview.forget();
    work.refresh();
  }

  const rule = draft?.kind === 'ACCRUAL_CREATED' ? draft.record : undefined;
  const asked = rule && draft && { rule: rule.record_id, body: sent(staffFields, ['fixed_amount_for_cut_period'], draft.typed) };
  const preview = useChecked(scope, command, asked, async (api, { rule: id, body }) => {
    const answer = aboutAsked(await api.previewStaffAccrual(business, id, body), { rule_id: id, bank_verified: false });
    ensure(answer.calculation, 'PAYROLL_PREVIEW_REQUIRED');
    return answer;
  });

  return {
    ...records,
    isPast,
    command,
    disabled: command.busy || command.pending || isOld || isPast,
    draft,
    standing: form,
    rules,
    /** Begins to record something. */
    open(kind: StaffKind, about?: Pick<Draft, 'shift' | 'record'>) {
      keep(undefined);
      show(undefined);
      preview.forget();
      form.open(draftOf(kind, about, { effective_at: work.now(), operating_timezone: zone }));
    },
    change: (fields: Partial<Draft>) => form.change(fields),
    type: (typed: Typed) => form.change(latest => ({ typed: { ...latest.typed, ...typed } })),
    hide: form.hide,
    cancel: form.end,
    record,
    /** What is typed beside the buttons that act at once. */
    spoken,
    say: (typed: Typed) => speak(latest => ({ ...latest, ...typed })),
    preview,
    /** A record that was read by itself. */
    details,
    look: (id: string) =>
      void command.run(
        async api => aboutAsked(await api.staffRecord(business, id), { record_id: id, business_id: business, trading_point_id: point, bank_verified: false }),
        show,
      ),
    receipt,
  };
}

export type Staff = ReturnType<typeof useStaff>;
