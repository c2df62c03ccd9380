import { identity } from '../../../base/ids';
import type { ScanMode } from '../../../runtime/records/scans';
import type { WarehouseReceipt, WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference, readReferences } from '../../../runtime/references';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useOwner } from '../../../ui/hooks/useOwner';
import type { ScreenProps } from '../../../ui/page/place';
import { useAwaited } from '../../../ui/page/useAwaited';
import { useCommand } from '../../../ui/page/useCommand';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useRepeated } from '../../../ui/page/useUnfinished';
import { useFollowedWarehouse, useWorkplace } from '../../../ui/page/Workplace';
import { writer } from '../writer';
import { useGoods } from './useGoods';

export const tabs = ['stock', 'movement', 'tasks', 'rules', 'count'] as const;
export type Tab = (typeof tabs)[number] | 'transfer';

/** Where scanned goods are taken up that haven't moved. */
const opening: Readonly<Partial<Record<ScanMode, Tab>>> = { COUNT: 'count', PICK: 'tasks' };

/** What became of the last operation, and which goods it was about. */
export type Receipt = WarehouseReceipt & { readonly sku?: string | undefined; readonly lot?: string | undefined };

/** What all tabs of the stock stand on: the house, its places, the goods, and why something is recorded. */
export function useDesk({ place: { scanned }, open }: Pick<ScreenProps, 'place' | 'open'>) {
  const mode = scanned?.binding.mode;
  const owner = useOwner();
  const work = useWorkplace();
  const { key, context, can } = work;
  const command = useAwaited(useCommand(key, work, work.refresh));
  const allowed = context !== undefined && can('inventory_view');
  const [tab, go] = useKeyed<Tab>(key, mode ? (opening[mode] ?? 'movement') : 'stock');
  const [taskId, openTask] = useKeyed<string | undefined>(key, undefined);
  const [receipt, keep] = useKeyed<Receipt | undefined>(key, undefined);
  const [reason, explain, endReason] = useRepeated(work, key, 'why stock moves', '');
  const [manualReview, explainReview, endReview] = useRepeated(work, key, 'why a place will do', '');

  const facilities = useCursorPages(key, work, allowed && ((api, page) => readReferences(api, work, 'facilities', page)));
  const [facility] = facilities.chosen;
  useFollowedWarehouse(work, facility?.id);
  const house = identity(key, facility?.id);
  const places = useCursorPages(
    house,
    work,
    allowed && facility && ((api, page) => readReferences(api, work, 'locations', { ...page, facility_id: facility.id })),
  );
  const onPage = (place?: WarehouseReference) => places.value?.find(({ id }) => id === place?.id);
  const [from, setFrom, endFrom] = useRepeated<WarehouseReference | undefined>(work, house, identity('from', facility?.id), undefined);
  const [to, setTo, endTo] = useRepeated<WarehouseReference | undefined>(work, house, identity('to', facility?.id), undefined);
  // Where goods go on another page, it may have been published anew since it was chosen, or closed.
  const elsewhere = useRead(
    identity(house, 'to', to?.id),
    work,
    facility && to && places.value && !onPage(to) && (api => findReference(api, work, 'locations', { facility_id: facility.id }, ({ id }) => id === to.id)),
  );

  // What was scanned in one business says nothing in another.
  const goods = useGoods(work, allowed, scanned?.binding.business === work.business ? scanned.rows : undefined);
  const said = [endReason, endReview, endFrom, endTo];
  const disabled = !allowed || command.busy || command.pending;
  return {
    work,
    command,
    write: writer(work, command, owner, reason, said),
    allowed,
    disabled,
    /** Somebody has said why. */
    mayWrite: !disabled && reason.trim() !== '',
    tab,
    go,
    /** Begins something else: why goods came in says nothing of why they are counted. */
    show(next: Tab) {
      go(next);
      openTask(undefined);
      if (!receipt) return;
      keep(undefined);
      endReason('');
    },
    taskId,
    openTask,
    mode,
    receipt,
    record(answer?: WarehouseReceipt) {
      keep({ ...answer, sku: goods.sku?.id, lot: goods.lot?.id });
    },
    reason,
    explain,
    manualReview,
    explainReview,
    facilities,
    facility,
    house,
    places,
    /** Where houses and the places in them are made. */
    toStorage: () => open({ name: 'storage' }),
    from: onPage(from) ?? from,
    setFrom,
    to: onPage(to) ?? (elsewhere.asked === undefined ? to : elsewhere.value),
    setTo,
    goods,
  };
}

export type Desk = ReturnType<typeof useDesk>;
