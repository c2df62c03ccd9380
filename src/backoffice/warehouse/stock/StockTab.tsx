/*
 * Shows what is recorded in the chosen house and lets one position at a time be reviewed by its
 * units. Without a house it only shows what to do first. With one, positions are read by cursor,
 * and the search text narrows the rows already read. Choosing a row for review puts UnitReview in
 * place of the list, and its onDone clears the choice, which brings the list back.
 */
import { identity } from '../../../base/ids';
import type { InventoryPosition } from '../../../runtime/records/warehouse';
import { pageFor } from '../../../runtime/references';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { BusinessSearch } from '../../../ui/business/BusinessSearch';
import { PageTurner } from '../../../ui/business/PageTurner';
import { BusinessActionRow, BusinessEmptyState } from '../../../ui/business/presentation';
import { Notice } from '../../../ui/controls/Notice';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { ReadingOf } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { useLanguage } from '../../../ui/words/language';
import { businessReviewText } from '../../../ui/words/reviewText';
import { ToStorage } from './choices';
import { Captions, Position } from './Position';
import { UnitReview } from './UnitReview';
import type { Desk } from './useDesk';

/** What to do first. Why nobody knows the houses is said where one is chosen. */
function NoHouse({ desk }: { desk: Desk }) {
  const { t, language } = useLanguage();
  const houses = desk.facilities.value;
  // Houses that haven't been read yet are not the same as no houses: only an empty list leads to
  // making a facility.
  if (!houses) return null;
  if (!houses.length)
    return (
      <>
        <BusinessEmptyState icon="store" title={t('storage.noFacilities')} detail={t('storage.noFacilitiesHelp')} />
        <ToStorage desk={desk} title="storage.newFacility" />
      </>
    );
  return <BusinessEmptyState icon="boxes" title={businessReviewText(language, 'chooseStorage')} detail={businessReviewText(language, 'afterStorage')} />;
}

/** What lies in a house, as far as it was recorded. */
export function StockTab({ desk }: { desk: Desk }) {
  const { t, language } = useLanguage();
  const { work, facility, house, disabled } = desk;
  const { business, can } = work;
  const [text, type] = useKeyed(house, '');
  // The row as it was when its review was opened. Its id finds the current row after a reload, and
  // this copy stands in when that row is no longer among those read.
  const [reviewed, review] = useKeyed<InventoryPosition | undefined>(house, undefined);
  // Without a facility a falsy value is passed in place of the reader, as there is no id to ask
  // with.
  const positions = useCursorPages(
    identity(house, 'positions'),
    work,
    facility &&
      (async (api, { after: cursor }) => pageFor(work, await api.inventoryPositions(business, { facility_id: facility.id, limit: 30, cursor }))),
  );
  // Names are lowercased by the same language before they are compared, so " Dill " finds "Fresh
  // dill". A blank search becomes '', which every name includes, so nothing is hidden.
  const wanted = text.trim().toLocaleLowerCase(language);
  // The typed text isn't sent with the request, so only rows in positions.value can match.
  const shown = (positions.value ?? []).filter(({ name }) => name.toLocaleLowerCase(language).includes(wanted));
  // As it is now: whatever is sold meanwhile changes what has to be counted.
  const position = positions.value?.find(({ id }) => id === reviewed?.id) ?? reviewed;
  // Stands below the hooks because React needs them called in the same order on every render.
  if (!facility) return <NoHouse desk={desk} />;
  // A search without a match among existing rows only gives the message. A house without any rows
  // also offers a movement, unless the desk is disabled.
  return (
    <>
      <BusinessAdvanced>
        <BusinessDetails title={t('wh.recordedStock')} identity={house}>
          <Notice text={t('wh.stockCompleteness')} />
        </BusinessDetails>
      </BusinessAdvanced>
      {position ? (
        <UnitReview desk={desk} position={position} onDone={() => review(undefined)} />
      ) : (
        <>
          <BusinessSearch label={businessReviewText(language, 'search')} value={text} onChange={type} onSearch={positions.reload} />
          <ReadingOf read={positions} />
          {positions.value && !shown.length && (
            <BusinessEmptyState icon="boxes" title={businessReviewText(language, 'notFound')} detail={t('wh.noRecordedRows')} />
          )}
          {positions.value?.length === 0 && !disabled && (
            <BusinessActionRow icon="boxes" title={t('wh.movement')} onPress={() => desk.show('movement')} />
          )}
          {shown.length > 0 && <Captions />}
          {shown.map(each => (
            <Position
              key={each.id}
              position={each}
              disabled={disabled}
              onReview={can('inventory_adjust') ? () => review(each) : undefined}
            />
          ))}
          <PageTurner page={positions} />
        </>
      )}
    </>
  );
}
