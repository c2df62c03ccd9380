/*
 * Lists the tasks of the chosen house and shows the one being worked on as a card. Choosing a row
 * goes to desk.openTask, and desk.taskId marks the row in the list, while the card is drawn from
 * the `task` handed in. For open transfers and replenishments the card owns the typed quantity and
 * passes it on to the steps below it. A count has no steps here: its card leads to the count tab.
 */
import { identity } from '../../../base/ids';
import type { WarehouseTask } from '../../../runtime/records/warehouse';
import { pageFor } from '../../../runtime/references';
import { BusinessEmptyState } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { useEnded, useUnfinished } from '../../../ui/page/useUnfinished';
import { useLanguage } from '../../../ui/words/language';
import { businessLayoutText } from '../../../ui/words/layoutText';
import { ManualReview, Reason, useAmount } from './choices';
import { ReplenishmentSteps } from './ReplenishmentSteps';
import { isOver } from './task';
import { stockState } from './texts';
import { TransferSteps } from './TransferSteps';
import type { Desk } from './useDesk';

const families = { REPLENISH: 'replenishment', TRANSFER: 'transfer', COUNT: 'count' } as const;
/**
 * Object.hasOwn keeps inherited names such as "toString" from passing as a family. "COUNT" gives
 * 'count', and a family without an entry gives 'tasks'.
 */
const familyOf = (family: string, language: string): string =>
  businessLayoutText(language, Object.hasOwn(families, family) ? families[family as keyof typeof families] : 'tasks');

/** How far a task is, and its next step. */
export function TaskCard({ desk, task }: { desk: Desk; task: WarehouseTask }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  // Held under the id of the task, so a quantity typed for one task isn't offered for another.
  const [quantity, type] = useUnfinished(desk.work, identity('step', task.id), '1');
  const { family, state, data } = task;
  // Any of these amounts that is null or undefined is shown as '—' by amount, not as zero.
  const { base_quantity, unit, received, picked, cancelled_unpicked } = data;
  const isOpen = !isOver(task);
  // When the task is over, no step is left that could use the typed quantity, so it is given up.
  useEnded(!isOpen, () => type(undefined));
  // The steps get the setter along with the value: TransferSteps sends the quantity typed in this
  // card and empties the field after its write.
  const counted = { desk, task, quantity, type };
  // The task is named before the tab changes, so the count is opened for this task and not for one
  // chosen earlier.
  const openCount = () => {
    desk.openTask(task.id);
    desk.go('count');
  };
  // The amounts stay visible after a task is over; only the fields and steps go. The right to move
  // is asked for here just for a replenishment, since TransferSteps goes by the actions the task
  // allows.
  return (
    <Card title={`${familyOf(family, language)} · ${stockState(state, language, t)}`}>
      {family === 'COUNT' ? (
        <Button title={t('wh.openCount')} onPress={openCount} />
      ) : (
        <>
          <Notice text={t('wh.planBoundary')} />
          <Value title={t('wh.planned')} value={amount(base_quantity, unit)} />
          <Value title={t('wh.received')} value={amount(received, unit)} />
          {family === 'TRANSFER' && (
            <>
              <Value title={t('wh.inTransit')} value={amount(picked, unit)} />
              <Value title={t('wh.cancelledUnpicked')} value={amount(cancelled_unpicked, unit)} />
            </>
          )}
          {isOpen && (
            <>
              <Field number title={t('wh.quantity')} value={quantity} unit={unit} onChange={type} />
              <Reason desk={desk} />
              <ManualReview desk={desk} />
            </>
          )}
        </>
      )}
      {isOpen && family === 'TRANSFER' && <TransferSteps {...counted} />}
      {isOpen && family === 'REPLENISH' && desk.work.can('inventory_move') && <ReplenishmentSteps {...counted} />}
    </Card>
  );
}

/** Work that takes several steps, and the one that is being done. */
export function TasksTab({ desk, task }: { desk: Desk; task: WarehouseTask | undefined }) {
  const { t, language } = useLanguage();
  const { work, facility, house, taskId } = desk;
  // The house and the limit come after the spread page, so they win over entries of the same name
  // in it.
  const tasks = useCursorPages(
    identity(house, 'tasks'),
    work,
    facility && (async (api, page) => pageFor(work, await api.warehouseTasks(work.business, { ...page, facility_id: facility.id, limit: 30 }))),
  );
  // Empty when the open task isn't among the rows read. The card still appears then, because it
  // depends on `task` and not on this list.
  const chosen = tasks.value?.filter(({ id }) => id === taskId) ?? [];
  // While the first page is being read, the value is undefined and this is false, so the list with
  // its reading state is drawn and not the claim that nothing is there.
  const isEmpty = !facility || tasks.value?.length === 0;
  // A task without a product name is titled by its family. Missing parts are filtered out before
  // joining, so no separator is left over when there is no source name.
  return (
    <>
      {work.can('inventory_move') && (
        <BusinessAdvanced>
          <Button secondary title={t('wh.newTransfer')} disabled={desk.disabled} onPress={() => desk.go('transfer')} />
        </BusinessAdvanced>
      )}
      {isEmpty ? (
        <BusinessEmptyState icon="clipboard-check" title={t('wh.tasks')} detail={t('wh.noRecordedRows')} />
      ) : (
        <RecordChoice
          title={t('wh.tasks')}
          pages={{ ...tasks, chosen, choose: row => desk.openTask(row?.id) }}
          show={({ family, state, sku_name, source_name }) => ({
            title: [sku_name ?? familyOf(family, language), source_name].filter(Boolean).join(' · '),
            detail: `${familyOf(family, language)} · ${stockState(state, language, t)}`,
          })}
          disabled={desk.command.busy}
        />
      )}
      {task && <TaskCard desk={desk} task={task} />}
    </>
  );
}
