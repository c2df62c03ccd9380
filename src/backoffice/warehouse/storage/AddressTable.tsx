/*
 * Lists the places of a facility as rows that can be chosen, each with its kind, status, parent
 * and declared measures. Only the current slice is drawn, and the choice itself is held by the
 * caller: a press just reports the id.
 */
import type { StorageLocation } from '../../../runtime/records/storage';
import { OptionRow, Options } from '../../../ui/business/OptionRow';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { scalarGeometry } from './restrictions';
import { SliceTurner, useSlices } from './slices';

type Props = { scope: string; places: readonly StorageLocation[]; selected: string | undefined; onSelect: (id: string) => void };

/** Every place of a facility, with what is declared of it. */
export function AddressTable({ scope, places, selected, onSelect }: Props) {
  const { t } = useLanguage();
  const slices = useSlices(scope, places, 50);
  // Built from all places rather than the slice shown, since a parent may stand in another slice.
  // A parent that isn't among them shows as '—', and a place without parent_id shows the root
  // text.
  const addresses = new Map(places.map(({ id, address }) => [id, address]));
  const detailOf = ({ kind, status, parent_id, data }: StorageLocation) => {
    const within = parent_id ? (addresses.get(parent_id) ?? '—') : t('storage.root');
    const place = [t(`storage.kind.${kind}`), t(`storage.status.${status}`), `${t('storage.parent')}: ${within}`];
    // A measure of 0 becomes the text '0' and is shown; only a missing or blank one reads as
    // unknown.
    const measures = scalarGeometry.map(name => `${t(`storage.${name}`)}: ${String(data[name] ?? '') || t('storage.unknown')}`);
    return [place, measures].map(line => line.join(' · ')).join('\n');
  };
  return (
    <Card title={t('storage.schema')}>
      <BusinessAdvanced>
        <Notice text={t('storage.partial')} />
      </BusinessAdvanced>
      <Options title={t('storage.schema')}>
        {slices.shown.map(place => (
          <OptionRow key={place.id} title={place.address} detail={detailOf(place)} chosen={place.id === selected} onPress={() => onSelect(place.id)} />
        ))}
      </Options>
      <SliceTurner slices={slices} />
    </Card>
  );
}
