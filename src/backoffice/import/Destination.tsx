/*
 * Lets somebody choose a facility and then one of its locations, and reports the location to the
 * caller. The chosen facility is remembered by its own pages, but the chosen place belongs to the
 * caller and comes back in as a prop. That is why the second list also appears when there is a
 * place and no facility has been chosen here yet.
 */
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import type { WarehouseReference } from '../../runtime/records/warehouse';
import { readReferences, type ReferenceKind } from '../../runtime/references';
import type { Query } from '../../runtime/runtime';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';

type Props = {
  work: Work;
  /**
   * Undefined until a location is chosen, and again after the facility changes.
   */
  place: WarehouseReference | undefined;
  /** Nothing was counted: nobody has to choose. */
  optional: boolean;
  disabled: boolean;
  onChoose: (place: WarehouseReference | undefined) => void;
};

/**
 * isSafeInteger lets numbers through and nothing else: undefined, '3' and 1.5 fail there, 0 fails
 * at the comparison, and 1 passes. Number() changes no value; it is there because isSafeInteger
 * doesn't narrow the type.
 */
const isPublished = ({ published_revision }: WarehouseReference): boolean =>
  Number.isSafeInteger(published_revision) && Number(published_revision) >= 1;

/** Where the counted goods lie: a facility, and one of its places, in the revision that is in force. */
export function Destination({ work, place, optional, disabled, onChoose }: Props) {
  const { t } = useLanguage();
  const { key, context } = work;

  // Both lists read through here, so either can notice a newer version. With a context at version
  // 5, a page at 5 changes nothing and a page at 6 asks for a refresh. The page is returned in
  // both cases.
  async function read(api: TolvarAPI, kind: ReferenceKind, query: Query) {
    const page = await readReferences(api, work, kind, query);
    // Something has changed in the business since: what is written next has to know of it.
    if (context && page.version > context.version) work.refresh();
    return page;
  }
  const facilities = useCursorPages(key, work, (api, page) => read(api, 'facilities', page));
  const [facility] = facilities.chosen;
  // The facility's id is part of the key, so the locations of one facility aren't kept as those of
  // another. Without a facility no reader is passed.
  const places = useCursorPages(
    identity(key, facility?.id),
    work,
    facility && ((api, page) => read(api, 'locations', { ...page, facility_id: facility.id })),
  );
  // A place lies in one facility, so another facility, or none, has to take the place with it.
  // Otherwise the caller would keep a location that isn't in the list.
  const chooseFacility = (next?: WarehouseReference) => {
    facilities.choose(next);
    onChoose(undefined);
  };
  const unknown = t('tolvar.unknown');
  return (
    <Card title={t('import.chooseLocation')}>
      <Notice text={t('import.locationHelp')} />
      <RecordChoice
        title={t('import.chooseFacility')}
        pages={{ ...facilities, choose: chooseFacility }}
        show={each => ({ title: each.name || unknown, disabled: !each.published_revision, icon: 'boxes' })}
        optional={optional}
        disabled={disabled}
      />
      {(facility || place) && (
        <RecordChoice
          title={t('import.chooseLocation')}
          pages={{ ...places, chosen: place ? [place] : [], choose: onChoose }}
          show={each => ({ title: each.address || unknown, disabled: !isPublished(each) })}
          disabled={disabled}
        />
      )}
    </Card>
  );
}
