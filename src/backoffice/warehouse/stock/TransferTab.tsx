/*
 * Gathers what a transfer needs and reserves it in one write. Goods and source are kept by the
 * desk, while the destination house, its place and a transit place chosen by hand are kept here.
 * The transit place is otherwise looked up in the source house, and destination places are read
 * once a destination house is chosen. After the write the goods are ended and the tasks tab opens
 * on the new task.
 */
import { identity } from '../../../base/ids';
import { randomUuid } from '../../../platform/crypto';
import type { WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference, readReferences } from '../../../runtime/references';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useLanguage } from '../../../ui/words/language';
import { GoodsChoice, HouseChoice, ManualReview, PlaceChoice, Reason } from './choices';
import { takesGoods } from './movement';
import type { Desk } from './useDesk';

/** Reserves goods that are to go to another house. They stay where they are until somebody picks them. */
export function TransferTab({ desk }: { desk: Desk }) {
  const { t } = useLanguage();
  const { work, write, goods, facility, house, facilities, places, from, disabled, mayWrite, manualReview } = desk;
  const { key, business, can } = work;
  const { sku, lot, unit, quantity } = goods;
  const [goal, aim] = useKeyed<WarehouseReference | undefined>(key, undefined);
  // The id of the destination house is part of the identity, so another house means another list.
  const there = useCursorPages(
    identity(key, goal?.id),
    work,
    goal && ((api, page) => readReferences(api, work, 'locations', { ...page, facility_id: goal.id })),
  );
  // With nothing chosen this is undefined, which takesGoods refuses, so the transfer can't be
  // reserved yet.
  const [to] = there.chosen;
  // Where goods wait before they leave: on whatever page it stands.
  const waiting = useRead(
    identity(house, 'transit'),
    work,
    facility && (api => findReference(api, work, 'locations', { facility_id: facility.id }, ({ kind }) => kind === 'TRANSIT')),
  );
  // Held under the source house, because goods wait there before they leave and a place in another
  // house wouldn't fit.
  const [otherTransit, choose] = useKeyed<WarehouseReference | undefined>(house, undefined);
  // A choice made by hand wins over the place that was found. Until either is there, isReady stays
  // falsy.
  const transit = otherTransit ?? waiting.value;
  // Spaces alone don't count as a quantity. The destination is held to more than the source: it
  // has to be published and not archived, whereas the source only has to be chosen.
  const isReady = sku && from && transit && unit && quantity.trim() && takesGoods(to) && can('inventory_move');

  // isReady has already asked for the product and all three places. The lot may really be missing
  // and is sent as null, and so is an empty manual review, in place of ''.
  const reserve = () =>
    void write(
      (api, decided) =>
        api.createTransfer(business, {
          ...decided,
          task_id: randomUuid(),
          sku_id: sku?.id ?? null,
          lot_id: lot?.id ?? null,
          unit,
          quantity,
          source_location_id: from?.id ?? null,
          destination_location_id: to?.id ?? null,
          transit_location_id: transit?.id ?? null,
          destination_revision: to?.published_revision ?? null,
          manual_review_reason: manualReview || null,
        }),
      answer => {
        desk.record(answer);
        goods.end();
        // An answer without a task id opens no task, yet the tab still changes.
        desk.openTask(answer?.task_id ?? undefined);
        desk.go('tasks');
      },
      goods.ends,
    );
  // Source and transit share the same list of places, each with its own selection; `kind` disables
  // whatever isn't a transit place in the second. `filled` does the same for destinations that
  // can't take goods.
  return (
    <>
      <Notice text={t('wh.transferBoundary')} />
      <GoodsChoice desk={desk} />
      <PlaceChoice title={t('wh.source')} pages={places} chosen={from} onChoose={desk.setFrom} disabled={disabled} />
      <Field needed number title={t('wh.quantity')} value={quantity} unit={unit} onChange={goods.setQuantity} />
      <PlaceChoice title={t('wh.transitAddress')} pages={places} chosen={transit} onChoose={choose} kind="TRANSIT" disabled={disabled} />
      <HouseChoice title={t('wh.destinationFacility')} pages={{ ...facilities, chosen: goal ? [goal] : [], choose: aim }} disabled={disabled} />
      {goal && <PlaceChoice filled title={t('wh.destination')} pages={there} chosen={to} onChoose={there.choose} disabled={disabled} />}
      <Reason desk={desk} />
      <ManualReview desk={desk} />
      <BusinessPrimaryAction>
        <Button title={t('wh.reserveTransfer')} disabled={!mayWrite || !isReady} onPress={reserve} />
      </BusinessPrimaryAction>
    </>
  );
}
