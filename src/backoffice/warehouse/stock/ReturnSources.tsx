/*
 * Lists the earlier movements out of stock from which the chosen goods can be returned, and
 * reports the id of the picked one. The list follows the house, article and lot, and the mark on
 * it comes from the movement's returnOperation, so the choice itself is kept by the caller.
 */
import { identity } from '../../../base/ids';
import { deviceTimeZone } from '../../../platform/clock';
import { pageFor } from '../../../runtime/references';
import { Notice } from '../../../ui/controls/Notice';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { businessDate } from '../../../ui/words/dates';
import { useLanguage } from '../../../ui/words/language';
import { useAmount } from './choices';
import type { Part } from './PlacementAdvice';

/** What left the stock once, and may come back now. */
export function ReturnSources({ desk, movement, onChoose }: Part & { onChoose: (id: string) => void }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { work, facility, disabled } = desk;
  const { sku, lot, returnOperation } = movement;
  const sources = useCursorPages(
    identity(desk.house, sku?.id, lot?.id),
    work,
    sku &&
      (async (api, { after: cursor }) => {
        // The same filters go into the request and, with its answer, into pageFor; keep them in
        // one object so that they cannot drift apart.
        const asked = { sku_id: sku.id, lot_id: lot?.id, facility_id: facility?.id };
        return pageFor(work, await api.inventoryReturnSources(work.business, { ...asked, limit: 30, cursor }), asked);
      }),
  );
  // Searched among the loaded pages alone: a source that is not among them is not marked.
  const chosen = sources.value?.filter(({ id }) => id === returnOperation) ?? [];
  if (!sku) return null;
  // The notice needs a list that was read and is empty; one not yet read goes to RecordChoice.
  return sources.value?.length === 0 ? (
    <Notice text={t('wh.noReturnSources')} />
  ) : (
    <RecordChoice
      title={t('wh.returnSources')}
      pages={{ ...sources, chosen, choose: source => source && onChoose(source.id) }}
      show={({ created_at, remaining_quantity, unit }) => ({
        title: businessDate(created_at, language, deviceTimeZone()),
        detail: `${t('wh.returnRemaining')}: ${amount(remaining_quantity, unit)}`,
      })}
      disabled={disabled}
    />
  );
}
