/*
 * Shows the fields that make a place in a facility or edit an opened one. Parent and kind can be
 * chosen only for a new place, because an update sends just the address and the geometry facts.
 * Geometry isn't edited here: a button calls onConditions for that, yet it belongs to the same
 * draft and must be sound before saving.
 */
import { identity } from '../../../base/ids';
import { locationKinds, type StorageFacility } from '../../../runtime/records/storage';
import { BusinessSelectField } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Overtaken } from '../../../ui/page/unsaved';
import { useLanguage } from '../../../ui/words/language';
import { locationDraft, newLocation, standing } from './drafts';
import { geometryFacts, isSound } from './restrictions';
import type { Storage } from './useStorage';

type Props = { storage: Storage; facility: StorageFacility; onConditions: () => void; onRecorded: (name: string) => void };

/** One place of a facility: where it is, what it is called, and what it is. */
export function LocationForm({ storage, facility, onConditions, onRecorded }: Props) {
  const { t } = useLanguage();
  const { work, write, places, parent, setParent, place: draft, fillPlace, selected, disabled, isOld, mayWrite, reason, explain } = storage;
  const { business, key } = work;
  const { opened, address, kind, geometry } = draft;
  // For a new place opened?.id is undefined, so no record is found and there is none to compare
  // the draft with.
  const now = standing(draft, places.find(({ id }) => id === opened?.id), locationDraft, fillPlace);
  // After saving, the form is ready for another place with the kind and geometry just sent. A new
  // place's address is cleared only if it is still in the field: if 'A-1' was sent and 'A-2' has
  // been typed since, 'A-2' stays. After an edit it is cleared in any case.
  const save = () =>
    void write(
      async (api, decided) => {
        // Taken from the draft of the render in which save was pressed, so typing during the
        // request doesn't alter what is sent.
        const facts = geometryFacts(geometry);
        // On the revision at which it was opened: what others have changed since isn't overwritten.
        if (opened) await api.updateLocation(business, opened.id, { ...decided, expected_revision: opened.current_revision, address, facts });
        else await api.facilityAction(business, facility.id, 'locations', { ...decided, locations: [{ address, kind, parent_id: parent, facts }] });
      },
      () => {
        // The next one may have been named by now.
        fillPlace(latest => ({ ...draft, opened: undefined, address: opened || latest.address === address ? '' : latest.address }));
        // Reports the address that was sent, which may differ from what the field holds by now.
        onRecorded(address);
      },
      [storage.thePlace],
    );
  const kinds = locationKinds.map(value => ({ value, label: t(`storage.kind.${value}`) }));
  // Archived places aren't offered as parents. The cast widens the id so that null, which stands
  // for the root, fits into the same options.
  const within = places.filter(({ status }) => status !== 'ARCHIVED').map(({ id, address: name }) => ({ value: id as string | null, label: name }));
  // Cancelling an edit keeps only the kind and resets the rest to newLocation.
  return (
    <>
      <Overtaken draft={now} disabled={disabled} titles={{ address: t('storage.address') }} />
      {!opened && (
        <BusinessSelectField
          title={t('storage.parent')}
          value={parent}
          placeholder={t('storage.root')}
          options={[{ value: null, label: t('storage.root') }, ...within]}
          onChange={setParent}
          identity={key}
          enabled={!disabled}
        />
      )}
      <Field needed title={t('storage.address')} value={address} onChange={text => fillPlace({ ...draft, address: text })} />
      {!opened && (
        <BusinessSelectField
          title={t('storage.type')}
          value={kind}
          options={kinds}
          onChange={next => fillPlace({ ...draft, kind: next })}
          identity={key}
          enabled={!disabled}
        />
      )}
      <Button secondary title={t('storage.geometry')} onPress={onConditions} />
      {selected && selected.id !== opened?.id && (
        <Button
          secondary
          title={`${t('storage.edit')} · ${selected.address}`}
          disabled={disabled || isOld || selected.status === 'ARCHIVED'}
          onPress={() => fillPlace(locationDraft(selected))}
        />
      )}
      <Field needed multiline title={t('storage.reason')} value={reason} onChange={explain} />
      {opened && <Button secondary title={t('tolvar.cancel')} onPress={() => fillPlace({ ...newLocation, kind })} />}
      <BusinessPrimaryAction intent={identity(draft, parent)}>
        <Button
          title={t(opened ? 'storage.save' : 'storage.createLocation')}
          disabled={!mayWrite || !address.trim() || !isSound(geometry) || now.overtaken}
          onPress={save}
        />
      </BusinessPrimaryAction>
    </>
  );
}
