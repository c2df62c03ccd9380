/*
 * Renders the warehouse stock screen for one business as a set of tabs around a shared desk. The
 * desk carries the current tab, the chosen facility and goods, the running command and the last
 * receipt, and every tab component receives that same object, so a choice made in one tab is seen
 * by the others. Tab contents are mounted together and merely hidden, while the page frame is
 * given the command, the goods reads and the task, plus a card for writes with an unknown outcome.
 * Without permission only the frame, the sync notice, the advanced section and a problem notice
 * remain.
 */
import { Activity, type ComponentType, Fragment } from 'react';
import { identity } from '../../../base/ids';
import { textIn } from '../../../base/texts';
import type { WarehouseTask } from '../../../runtime/records/warehouse';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced, BusinessFrame } from '../../../ui/page/BusinessFrame';
import { mayRetry } from '../../../ui/page/PageNotices';
import type { ScreenProps } from '../../../ui/page/place';
import { SyncNotice } from '../../../ui/page/SyncNotice';
import { Appearing } from '../../../ui/page/Viewport';
import { WorkplaceChoice } from '../../../ui/page/WorkplaceChoice';
import { useLanguage } from '../../../ui/words/language';
import { businessLayoutText } from '../../../ui/words/layoutText';
import { businessReviewText } from '../../../ui/words/reviewText';
import { HouseChoice } from './choices';
import { CountTab } from './CountTab';
import { MovementTab } from './MovementTab';
import { RulesTab } from './RulesTab';
import { StockTab } from './StockTab';
import { useTask } from './task';
import { TasksTab } from './TasksTab';
import { notThere, stockState } from './texts';
import { TransferTab } from './TransferTab';
import { type Desk, type Receipt, type Tab, tabs, useDesk } from './useDesk';

/**
 * The Record type makes the compiler demand a component for each Tab, so a new tab can't be added
 * without its content. Components are given both desk and task, though one that needs no task may
 * leave it out of its props, as MovementTab does.
 */
const contents: Readonly<Record<Tab, ComponentType<{ desk: Desk; task: WarehouseTask | undefined }>>> = {
  stock: StockTab,
  movement: MovementTab,
  tasks: TasksTab,
  rules: RulesTab,
  count: CountTab,
  transfer: TransferTab,
};

/** A write whose outcome isn't known: it is looked up, or sent again with the same key. */
function OpenWrite({ desk: { command } }: { desk: Desk }) {
  const { t, language } = useLanguage();
  // Decides the wording and which button leads. When mayRetry accepts the failure, sending again
  // is the primary button and looking up is secondary; otherwise it's the other way round. Both
  // stay pressable until the command is busy.
  const isNowhere = mayRetry(command.failure);
  return (
    <Card title={t('wh.unknown')}>
      <Notice text={isNowhere ? textIn(notThere, language) : t('wh.unknownText')} />
      <Button secondary={isNowhere} title={t('wh.readback')} disabled={command.busy} onPress={() => void command.settle()} />
      <Button secondary={!isNowhere} title={t('wh.retryOriginal')} disabled={command.busy} onPress={() => void command.retry()} />
    </Card>
  );
}

/** What the server keeps of the last operation. */
function Recorded({ receipt: { operation_id, state } }: { receipt: Receipt }) {
  // The reference row is left out when the receipt has no operation_id, or an empty one, but the
  // state is still shown.
  const { t, language } = useLanguage();
  return (
    <Card title={t('wh.receipt')}>
      {operation_id && <Value userText title={t('wh.operationReference')} value={operation_id} />}
      <Value title={t('wh.state')} value={stockState(state, language, t)} />
      <BusinessAdvanced>
        <Notice text={t('wh.receiptBoundary')} />
      </BusinessAdvanced>
    </Card>
  );
}

/** The stock of a business: what lies where, what moves it, and what is counted. */
export function InventoryCenter({ place, open, back }: ScreenProps) {
  // Created once here and passed down. A tab calling useDesk for itself would not be working on
  // this object, and its receipt would not be the one shown below the tabs.
  const desk = useDesk({ place, open });
  const { work, command, allowed, tab, facilities, goods } = desk;
  const { t, language, key, context } = work;
  // The whole result goes to the frame along with the other reads, while the tabs get only its
  // value, which may be undefined.
  const task = useTask(desk);
  // Who begins a count goes on at its top, where its first line stands.
  const counts = tab === 'count';
  // An OPEN receipt on the count tab is rendered in a plain Fragment, so Appearing has no part in
  // it; the same receipt on the movement tab does go through Appearing. The count tab's page key
  // also includes the task id, whereas on other tabs that part is false and a change of task
  // leaves the key alone.
  const News = counts && desk.receipt?.state === 'OPEN' ? Fragment : Appearing;
  return (
    <BusinessFrame
      {...work.frame(command, ...goods.reads, task)}
      lost={<OpenWrite desk={desk} />}
      onRetryOriginal={undefined}
      title={businessLayoutText(language, tab)}
      summary={context?.name}
      pageKey={identity(key, tab, counts && desk.taskId)}
      back={back}
    >
      <SyncNotice state={work.sync} />
      <BusinessAdvanced>
        <BusinessDetails title={t('wh.boundary')} identity={key}>
          <Notice text={t('wh.boundaryText')} />
        </BusinessDetails>
        <WorkplaceChoice work={work} pointTitle={t('tolvar.point')} disabled={command.busy} />
      </BusinessAdvanced>
      {context && !allowed && <Notice tone="problem" text={t('wh.permissionRequired')} />}
      {allowed && (
        <>
          <BusinessAdvanced>
            {tabs.map(each => (
              <Button key={each} title={t(`wh.${each}`)} chosen={each === tab} onPress={() => desk.show(each)} />
            ))}
          </BusinessAdvanced>
          <HouseChoice title={tab === 'stock' ? businessReviewText(language, 'warehouse') : t('wh.facility')} pages={facilities} disabled={command.busy} />
          {Object.entries(contents).map(([name, Content]) => (
            // What was typed in a tab is still there when its person comes back to it.
            <Activity key={name} mode={name === tab ? 'visible' : 'hidden'}>
              <Content desk={desk} task={task.value} />
            </Activity>
          ))}
          {desk.receipt && (
            <News key={identity(desk.receipt)}>
              <Recorded receipt={desk.receipt} />
            </News>
          )}
        </>
      )}
    </BusinessFrame>
  );
}
