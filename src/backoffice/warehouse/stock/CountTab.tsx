/*
 * Lets somebody begin a blind count of chosen positions in one place, type what they find, save it
 * and then correct the stock by it. Typed amounts live in unfinished drafts kept by task id,
 * outside the sheet, and the sheet changes them only through update functions. A draft with
 * unsaved changes can't be committed, and it is dropped once its count is committed, cancelled or
 * found to be over. With no count open, the newest draft's task is read and offered again.
 */
import { memo } from 'react';
import { businessDateReady } from '../../../base/dates';
import { identity } from '../../../base/ids';
import { deviceTimeZone } from '../../../platform/clock';
import { randomUuid } from '../../../platform/crypto';
import type { CountedPosition, WarehouseTask } from '../../../runtime/records/warehouse';
import { pageFor } from '../../../runtime/references';
import { BusinessEmptyState, BusinessProgress } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { useEnded, useUnfinished } from '../../../ui/page/useUnfinished';
import { businessLabel } from '../../../ui/words/labels';
import { type Translate, useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { PlaceChoice, Reason, ScannedRows } from './choices';
import { isOver, useTask } from './task';
import { TaskCard } from './TasksTab';
import { stockState } from './texts';
import type { Desk } from './useDesk';

/**
 * Handed to the picker as its limit, and so the most lines that a sheet begun here has to draw.
 */
const mostPositions = 200;

const titleOf = ({ name, lot_reference, state }: CountedPosition, language: string, t: Translate): string =>
  [name, lot_reference || t('wh.noLot'), businessLabel(state, language)].join(' · ');

/** Chooses what is to be counted in one place. */
function NewCount({ desk, onBegin }: { desk: Desk; onBegin: (task: string) => void }) {
  const { t, language } = useLanguage();
  const { work, write, from, mayWrite, disabled } = desk;
  const { business, can } = work;
  // The place is part of the key, since candidates belong to it. Without a place or the permission
  // to count, a falsy value stands where the reader would be.
  const candidates = useCursorPages(
    identity(work.key, from?.id),
    work,
    from &&
      can('inventory_count') &&
      (async (api, page) => pageFor(work, await api.countCandidates(business, { ...page, location_id: from.id, limit: 30 }))),
  );
  const { chosen } = candidates;
  const begin = () =>
    void write(
      (api, decided) =>
        api.createCount(business, {
          ...decided,
          task_id: randomUuid(),
          location_id: from?.id ?? null,
          position_ids: chosen.map(({ id }) => id),
          blind: true,
        }),
      answer => {
        desk.record(answer);
        // An answer without a task is still recorded, but there is no count to open.
        if (answer?.task_id) onBegin(answer.task_id);
      },
    );
  return (
    <>
      {!from && <BusinessEmptyState icon="boxes" title={t('wh.product')} detail={t('wh.blindBoundary')} />}
      {from && (
        <>
          <RecordChoice
            title={from.address ?? ''}
            pages={candidates}
            show={each => ({ title: titleOf(each, language, t) })}
            most={mostPositions}
            disabled={disabled}
          />
          <Value title={t('wh.selectedCount')} value={chosen.length} />
          <Reason desk={desk} />
        </>
      )}
      <BusinessPrimaryAction intent={identity(chosen.length)}>
        <Button title={t('wh.startCount')} disabled={!mayWrite || !can('inventory_count') || !chosen.length} onPress={begin} />
      </BusinessPrimaryAction>
    </>
  );
}

type LineProps = { id: string; title: string; value: string | undefined; onChange: (id: string, text: string) => void };

/** One of up to two hundred: it is drawn again only when it changes. */
const CountLine = memo(({ id, title, value, onChange }: LineProps) => (
  <Field number title={title} value={value} onChange={text => onChange(id, text)} />
));

/** What somebody has counted so far. It belongs to them and to this count, whatever is sold meanwhile. */
type CountDraft = {
  /**
   * Raw text by position id, as typed; a position without an entry hasn't been touched.
   */
  readonly counted: Readonly<Record<string, string>>;
  /**
   * The moment at which the count is measured, empty until typed or marked.
   */
  readonly cutoff: string;
  /** The revision that they began with. */
  readonly revision?: number | undefined;
  /** Something was typed since it was saved. */
  readonly ahead?: boolean;
};
const newCount: CountDraft = { counted: {}, cutoff: '' };

type SheetProps = { desk: Desk; task: WarehouseTask; draft: CountDraft; onChange: (change: (latest: CountDraft) => CountDraft) => void; onEnd: () => void };

/** A count under way: nobody sees what should be there. */
function CountSheet({ desk, task, draft, onChange, onEnd }: SheetProps) {
  const { t, language } = useLanguage();
  const { work, write, mayWrite } = desk;
  const { business, can } = work;
  const { id, state, current_revision, data } = task;
  const positions = data.position_descriptors ?? [];
  // A draft without a revision follows the task's newest one.
  const { counted, cutoff, revision = current_revision, ahead = false } = draft;
  // The first keystroke pins the revision. If typing starts at 4 and somebody else brings the task
  // to 5, the save still expects 4, so the server can tell that the amounts were typed against an
  // older state.
  const type = (position: string, text: string) =>
    onChange(latest => ({ ...latest, ahead: true, revision: latest.revision ?? current_revision, counted: { ...latest.counted, [position]: text } }));
  const end = (moment: string) => onChange(latest => ({ ...latest, ahead: true, cutoff: moment }));
  // Blank text isn't an amount, but '0' is.
  const isCounted = positions.every(position => counted[position.id]?.trim());
  const renew = () => onChange(latest => ({ ...latest, revision: undefined }));
  const save = async () => {
    await write(
      (api, decided) => api.countMeasure(business, id, { ...decided, expected_revision: revision, measured_cutoff: cutoff, counted }),
      answer => {
        desk.record(answer);
        // Typing replaces `counted` with a new object, so comparing by identity shows whether
        // anything was typed while the save was under way. If 6 was sent and 7 typed before the
        // answer, the draft stays ahead and has to be saved again.
        onChange(latest => ({ ...latest, ahead: latest.counted !== counted || latest.cutoff !== cutoff }));
      },
    );
    // Stands outside the answer callback, so once `write` resolves the pinned revision is let go,
    // whatever came back. The next keystroke pins the current one.
    renew();
  };
  // Commit and cancel act on what the server has saved, so they send the task's current revision
  // and not the one that the draft was pinned to.
  const act = (action: 'COMMIT' | 'CANCEL') =>
    void write(
      (api, decided) => api.countAction(business, id, action, { ...decided, expected_revision: current_revision }),
      answer => {
        desk.record(answer);
        onEnd();
      },
    );
  const isMeasurable = state === 'OPEN' || state === 'NEEDS_REVIEW';
  // Only what was saved counts: what is typed over it is saved first.
  const isReviewed = state === 'NEEDS_REVIEW' && !ahead;
  // One button for two places: the main action while something is unsaved, a secondary one beside
  // the commit once the saved count is under review.
  const saveButton = (
    <Button
      secondary={isReviewed}
      title={t('wh.saveCount')}
      disabled={!mayWrite || !can('inventory_count') || !businessDateReady(cutoff) || !isCounted}
      onPress={() => void save()}
    />
  );
  return (
    <>
      <Value title={t('wh.state')} value={stockState(state, language, t)} />
      {isMeasurable && (
        <>
          {positions.map(position => (
            <CountLine
              key={position.id}
              id={position.id}
              title={`${titleOf(position, language, t)} (${shoppingUnit(position.unit, language)})`}
              value={counted[position.id]}
              onChange={type}
            />
          ))}
          <Field date timeZone={deviceTimeZone()} title={t('wh.cutoff')} value={cutoff} onChange={end} />
          <Button secondary title={t('wh.markCutoff')} onPress={() => end(work.now())} />
        </>
      )}
      {!isOver(task) && <Reason desk={desk} />}
      {isMeasurable && !isReviewed && <BusinessPrimaryAction intent={identity(id, counted, cutoff)}>{saveButton}</BusinessPrimaryAction>}
      {isReviewed && (
        <>
          {saveButton}
          <BusinessPrimaryAction intent={identity(id, current_revision)}>
            <Button title={t('wh.commitCount')} disabled={!mayWrite || !can('inventory_adjust')} onPress={() => act('COMMIT')} />
          </BusinessPrimaryAction>
        </>
      )}
      {!isOver(task) && <Button secondary title={t('wh.cancelPlan')} disabled={!mayWrite || !can('inventory_count')} onPress={() => act('CANCEL')} />}
    </>
  );
}

const noDrafts: Readonly<Record<string, CountDraft>> = {};

/** Counts what lies in one place. What was typed outlives every other page, sale and locked phone. */
export function CountTab({ desk, task }: { desk: Desk; task: WarehouseTask | undefined }) {
  const { t } = useLanguage();
  const { work, places, from, disabled } = desk;
  const [drafts, draft] = useUnfinished(work, 'counts', noDrafts);
  // A task of another family can be open on the desk; the tab then behaves as if none were.
  const open = task?.family === 'COUNT' ? task : undefined;
  const id = open?.id ?? '';
  // A count opened from elsewhere may have no draft yet; its first change starts from the empty
  // one.
  const change: SheetProps['onChange'] = next => draft(latest => ({ ...latest, [id]: next(latest[id] ?? newCount) }));
  const end = (count: string) => draft(({ [count]: _ended, ...others }) => others);
  const begin = (task: string) => {
    // Stored before anything is typed, so a count just begun can already be offered again.
    draft(latest => ({ ...latest, [task]: newCount }));
    desk.openTask(task);
  };
  // Keys like these ids keep the order in which they were added, so the last is the draft begun
  // most recently. With drafts for A and then B, B is offered; once B is over its draft goes and A
  // follows.
  const { value: begun } = useTask({ ...desk, taskId: open ? undefined : Object.keys(drafts).at(-1) });
  const isEnded = begun !== undefined && isOver(begun);
  // Who counts mostly isn't who corrects the stock by it. The count before it is offered then.
  useEnded(isEnded, () => begun && end(begun.id));
  return (
    <>
      <BusinessProgress labels={[t('wh.source'), t('wh.product'), t('wh.count')]} selected={open ? 2 : from ? 1 : 0} />
      <BusinessAdvanced>
        <Notice text={t('wh.blindBoundary')} />
      </BusinessAdvanced>
      <ScannedRows desk={desk} />
      {begun && !isEnded && <TaskCard desk={desk} task={begun} />}
      {!open && desk.facility && <PlaceChoice title={t('wh.source')} pages={places} chosen={from} onChoose={desk.setFrom} disabled={disabled} />}
      {open ? <CountSheet desk={desk} task={open} draft={drafts[id] ?? newCount} onChange={change} onEnd={() => end(id)} /> : <NewCount desk={desk} onBegin={begin} />}
    </>
  );
}
