import { ChoiceField } from '../../../ui/business/FormFields';
import { BusinessActionRow, BusinessEmptyState } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { Appearing } from '../../../ui/page/Viewport';
import { useLanguage } from '../../../ui/words/language';
import { AddressTable } from './AddressTable';
import { facilityDraft, newFacility } from './drafts';
import { PreviewCard, RangeCard } from './PlanCards';
import type { Storage } from './useStorage';

/** One of the facilities of the business. */
export function FacilityChoice({ storage: { facilities, command } }: { storage: Storage }) {
  const { t } = useLanguage();
  return (
    <RecordChoice
      title={t('storage.facilities')}
      pages={facilities}
      show={({ data, status }) => ({
        title: data.name,
        detail: `${t(`storage.purpose.${data.purpose}`)} · ${t(`storage.status.${status}`)}`,
        icon: 'boxes',
      })}
      disabled={command.busy}
    />
  );
}

/** The facilities of the business, and the ways to a new one and to the places of the chosen one. */
export function Facilities({ storage, onPlaces }: { storage: Storage; onPlaces: () => void }) {
  const { t } = useLanguage();
  const { work, facilities, facility, disabled, fill } = storage;
  const isEmpty = facilities.value?.length === 0 && !facilities.previous && !facilities.chosen.length;
  const begin = {
    title: t('storage.newFacility'),
    disabled: disabled || Boolean(work.context?.grant_scope?.facility_ids),
    onPress: () => fill(newFacility),
  };
  return (
    <>
      {isEmpty ? (
        <>
          <BusinessEmptyState icon="store" title={t('storage.noFacilities')} detail={t('storage.noFacilitiesHelp')} />
          <BusinessPrimaryAction>
            <Button {...begin} />
          </BusinessPrimaryAction>
        </>
      ) : (
        <FacilityChoice storage={storage} />
      )}
      <BusinessActionRow icon="store" detail={t('storage.noFacilitiesHelp')} {...begin} />
      <BusinessActionRow icon="boxes" title={t('storage.locations')} detail={t('storage.newLocation')} disabled={!facility} onPress={onPlaces} />
    </>
  );
}

/** One facility with all its places, and the plans for many more of them. */
export function Plan({ storage }: { storage: Storage }) {
  const { t } = useLanguage();
  const { work, facility, places, selected, select, parent, setParent, disabled, isOld, mayWrite, scope, plans, fill, reason, explain } = storage;
  const { copyPrefix, setCopyPrefix } = storage;
  if (!facility) return null;
  // The place in which a plan stands, and the one that could take its turn.
  const parents = places.filter(({ id, status }) => id === parent || (id === selected?.id && status !== 'ARCHIVED'));
  return (
    <>
      <BusinessAdvanced>
        <Card userText title={facility.data.name}>
          <Value title={t('storage.locations')} value={places.length} />
          <Button
            secondary
            title={t('storage.editFacility')}
            disabled={disabled || isOld || facility.status === 'ARCHIVED'}
            onPress={() => fill(facilityDraft(facility))}
          />
          {parents.length > 0 && (
            <ChoiceField
              title={t('storage.parent')}
              options={['', ...parents.map(({ id }) => id)]}
              value={parent ?? ''}
              say={id => parents.find(place => place.id === id)?.address ?? t('storage.root')}
              disabled={disabled}
              onChange={id => setParent(id || null)}
            />
          )}
        </Card>
        <RangeCard
          work={work}
          facility={facility.id}
          draft={storage.range}
          onChange={storage.plan}
          onCheck={() => plans.check('range')}
          disabled={disabled}
        />
      </BusinessAdvanced>
      {plans.preview && (
        <Appearing>
          <Field needed multiline title={t('storage.reason')} value={reason} onChange={explain} />
          <PreviewCard scope={scope} preview={plans.preview} isCopy={plans.isCopy} mayWrite={mayWrite} onCreate={plans.create} />
        </Appearing>
      )}
      {places.length > 0 && <AddressTable scope={scope} places={places} selected={selected?.id} onSelect={select} />}
      {selected && (
        <Card title={t('storage.copy')}>
          <Value userText title={t('storage.parent')} value={selected.address} />
          <Field needed title={t('storage.copyPrefix')} value={copyPrefix} onChange={setCopyPrefix} />
          <Button
            secondary
            title={t('storage.copyPreview')}
            disabled={disabled || !copyPrefix.trim() || selected.status === 'ARCHIVED'}
            onPress={() => plans.check('section')}
          />
        </Card>
      )}
    </>
  );
}
