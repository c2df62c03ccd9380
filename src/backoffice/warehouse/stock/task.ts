import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { WarehouseTask } from '../../../runtime/records/warehouse';
import { useRead } from '../../../ui/page/useRead';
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

/** What the steps of a task stand on; `type` changes how much is meant. */
export type StepProps = { desk: Desk; task: WarehouseTask; quantity: string; type: (next: (latest: string) => string) => void };
