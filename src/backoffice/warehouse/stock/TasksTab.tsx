import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { TolvarAPI } from '../../../runtime/api';
import type { WarehouseTask } from '../../../runtime/records/warehouse';
import { pageFor } from '../../../runtime/references';
import { ChoiceField } from '../../../ui/business/FormFields';
import { BusinessEmptyState } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useChecked } from '../../../ui/page/useChecked';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useLanguage } from '../../../ui/words/language';
import { businessLayoutText } from '../../../ui/words/layoutText';
import { ManualReview, Reason, useAmount } from './choices';
import type { State } from './movement';
import { stockState } from './texts';
import type { Desk } from './useDesk';

export const isOver = ({ state }: Pick<WarehouseTask, 'state'>): boolean => state === 'COMPLETED' || state === 'CANCELLED';

/** The task that is being looked at. */
export function useTask({ work, taskId }: Desk) {
  return useRead(
    identity(work.key, taskId),
    work,
    taskId &&
      (async api => {
        const task = await api.inventoryTask(work.business, taskId);
        ensure(task.id === taskId && task.business_id === work.business, 'WAREHOUSE_TASK_SCOPE_MISMATCH');
        return task;
      }),
  );
}

/** The steps of a transfer; some say how much. */
const steps = { PICK: true, RECEIVE: true, REPORT_DIFFERENCE: false, CANCEL: false, DECLARE_LOSS: true } as const;
const stepNames = Object.keys(steps) as readonly (keyof typeof steps)[];

type Props = { desk: Desk; task: WarehouseTask; quantity: string; type: (next: (latest: string) => string) => void };

/** Goods on their way: each step is confirmed by whoever stands there. */
function TransferSteps({ desk, task, quantity, type }: Props) {
  const { t } = useLanguage();
  const { work, write, disabled, mayWrite, manualReview } = desk;
  const [state, choose] = useKeyed<State>(work.key, 'AVAILABLE');
  const { source, destination } = task.data.location_descriptors ?? {};
  const act = (action: keyof typeof steps) =>
    void write(
      (api, decided) =>
        api.transferAction(work.business, task.id, action, {
          ...decided,
          expected_revision: task.current_revision,
          ...(steps[action] && { quantity }),
          manual_review_reason: manualReview || null,
          destination_state: state,
          destination_revision: destination?.revision ?? null,
        }),
      answer => {
        desk.record(answer);
        type(latest => (latest === quantity ? '' : latest));
      },
    );
  const isAllowed = (action: keyof typeof steps) =>
    task.allowed_actions?.includes(action) && (action !== 'RECEIVE' || destination?.status === 'PUBLISHED');
  return (
    <>
      <Value userText title={t('wh.source')} value={source?.address ?? '—'} />
      <Value userText title={t('wh.destination')} value={destination?.address ?? '—'} />
      <BusinessAdvanced active={state === 'AVAILABLE'}>
        <ChoiceField
          title={t('wh.destinationState')}
          options={['AVAILABLE', 'QUARANTINE', 'RETURNS']}
          value={state}
          say={each => t(`wh.${each as State}`)}
          disabled={disabled}
          onChange={each => choose(each as State)}
        />
      </BusinessAdvanced>
      {stepNames.map(action =>
        isAllowed(action) ? (
          <Button key={action} secondary={!steps[action]} title={t(`wh.${action}`)} disabled={!mayWrite || (steps[action] && !quantity.trim())} onPress={() => act(action)} />
        ) : null,
      )}
    </>
  );
}

/** What a shelf lacks: looked at first, then brought exactly so. */
function ReplenishmentSteps({ desk, task, quantity }: Props) {
  const { t } = useLanguage();
  const { work, command, write, mayWrite, manualReview, reason } = desk;
  const { business, context } = work;
  const plan = { expected_revision: task.current_revision, quantity, manual_review_reason: manualReview || null };
  const look = async (api: TolvarAPI, expected_version: number, asked: typeof plan) => {
    const seen = await api.previewReplenishment(business, task.id, { expected_version, reason, ...asked });
    return { ...seen, expected_version };
  };
  const check = useChecked(identity(work.key, task.id), command, plan, (api, asked) => look(api, context?.version ?? 0, asked));
  const { answer, sent } = check.current ?? {};
  const confirm = () =>
    void write(async (api, decided) => {
      if (!answer || !sent) return undefined;
      // Whatever was sold since has made another version, and perhaps nothing else: that is looked at again silently.
      const newest = answer.expected_version === decided.expected_version ? answer : await look(api, decided.expected_version, sent);
      ensure(newest.source_address === answer.source_address, 'STORAGE_PREVIEW_STALE');
      return api.confirmReplenishment(business, task.id, { ...decided, ...sent, preview_hash: newest.preview_hash ?? null });
    }, desk.record);
  const cancel = () =>
    void write((api, decided) => api.cancelReplenishment(business, task.id, { ...decided, expected_revision: task.current_revision }), desk.record);
  return (
    <>
      <Button secondary title={t('wh.reviewActual')} disabled={!mayWrite} onPress={() => void check.ask()} />
      {answer?.preview_hash && (
        <>
          <Value userText title={t('wh.source')} value={answer.source_address ?? '—'} />
          <Value userText title={t('wh.destination')} value={answer.destination_address ?? '—'} />
          <BusinessPrimaryAction intent={identity(sent)}>
            <Button title={t('wh.confirmActual')} disabled={!mayWrite} onPress={confirm} />
          </BusinessPrimaryAction>
        </>
      )}
      <Button secondary title={t('wh.cancelPlan')} disabled={!mayWrite} onPress={cancel} />
    </>
  );
}

const families = { REPLENISH: 'rules', TRANSFER: 'transfer', COUNT: 'count' } as const;
const familyOf = (family: string, language: string): string =>
  businessLayoutText(language, Object.hasOwn(families, family) ? families[family as keyof typeof families] : 'tasks');

function TaskCard({ desk, task }: { desk: Desk; task: WarehouseTask }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const [quantity, type] = useKeyed(task.id, '1');
  const { family, state, data } = task;
  const { base_quantity, unit, received, picked, cancelled_unpicked } = data;
  const isOpen = !isOver(task);
  const counted = { desk, task, quantity, type };
  return (
    <Card title={`${familyOf(family, language)} · ${stockState(state, language, t)}`}>
      {family === 'COUNT' ? (
        <Button title={t('wh.openCount')} onPress={() => desk.go('count')} />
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
              <Field number title={t('wh.quantity')} value={quantity} onChange={type} />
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
  const tasks = useCursorPages(
    identity(house, 'tasks'),
    work,
    facility && (async (api, page) => pageFor(work, await api.warehouseTasks(work.business, { ...page, facility_id: facility.id, limit: 30 }))),
  );
  const chosen = tasks.value?.filter(({ id }) => id === taskId) ?? [];
  const isEmpty = !facility || tasks.value?.length === 0;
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
