/*
 * Shows the form that makes a facility or edits an opened one; whether draft.opened is set decides
 * which. The draft is held by the caller, and each field hands a whole new draft to fill. Saving
 * goes through write, which is given the request, a step for the answer that clears the draft, and
 * the form to end. The save button needs a stated reason, a name, sound geometry and a record that
 * hasn't been overtaken.
 */
import { identity } from '../../../base/ids';
import { as } from '../../../base/schema';
import { label } from '../../../runtime/answers';
import { Created } from '../../../runtime/records';
import { facilityPurposes } from '../../../runtime/records/storage';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { BusinessSelectField } from '../../../ui/business/presentation';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import type { RegisterLeaveGuard } from '../../../ui/page/leaveGuard';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { Discard, Overtaken, Unsaved } from '../../../ui/page/unsaved';
import { useLanguage } from '../../../ui/words/language';
import { type FacilityDraft, facilityDraft, facilityFacts, newFacility, standing } from './drafts';
import { isSound, scalarGeometry } from './restrictions';
import { StorageGeometryEditor } from './StorageGeometryEditor';
import type { Storage } from './useStorage';

/**
 * The geometry editor below gets these fields only, so configured_capacity isn't offered for a
 * whole facility.
 */
const measures = scalarGeometry.filter(name => name !== 'configured_capacity');

type Props = { storage: Storage; draft: FacilityDraft; register: RegisterLeaveGuard };

/** A facility: what it is called, what it is for, and to which point it belongs. */
export function FacilityForm({ storage, draft, register }: Props) {
  const { t } = useLanguage();
  const { work, command, write, disabled, mayWrite, reason, explain, fill, facilities } = storage;
  const { business, context, points } = work;
  const { opened, name, address, purpose, geometry, point } = draft;
  // Builds on the draft of this render. Two calls in one handler would lose the first part, so
  // fields that change together belong in one call.
  const change = (part: Partial<FacilityDraft>) => fill({ ...draft, ...part });
  // The same result feeds the Overtaken notice and switches off the save button, so the two can't
  // disagree.
  const now = standing(draft, storage.facility, facilityDraft, fill);
  // Compares with where the form began: the opened record as a draft, or newFacility. JSON text
  // depends on the order of keys, so facilityDraft has to build them in the order the draft keeps.
  // A key that is undefined is dropped, so taking back a chosen point doesn't by itself count as
  // an edit.
  const edited = JSON.stringify(draft) !== JSON.stringify(opened ? facilityDraft(opened) : newFacility);
  const save = () =>
    void write(
      (api, decided) => {
        const facts = facilityFacts(draft);
        // On the revision at which it was opened: what others have changed since isn't overwritten.
        if (opened) return api.updateFacility(business, opened.id, { ...decided, expected_revision: opened.current_revision, facts });
        // The trading point of the context wins over a chosen one, and the picker below is shown
        // only when the context has none. With neither, null is sent.
        return api.createFacility(business, { ...decided, trading_point_id: context?.trading_point_id ?? point?.id ?? null, facts });
      },
      made => {
        // Cleared before the answer is read, so the form closes even if no id can be found in it.
        // In that case no facility is chosen.
        fill(undefined);
        const id = as(Created, made)?.id;
        // Until the list is read again, a new one is known by what was typed.
        if (id && !opened) facilities.choose({ id, business_id: business, status: 'DRAFT', current_revision: 1, data: { name, purpose } });
      },
      [storage.theForm],
    );
  return (
    <Card title={t(opened ? 'storage.editFacility' : 'storage.newFacility')}>
      <Unsaved dirty={edited} stuck={command.pending} register={register} discard={() => fill(undefined)} />
      <Overtaken draft={now} disabled={disabled} titles={{ name: t('storage.name'), address: t('storage.address') }} />
      <Field needed title={t('storage.name')} value={name} onChange={text => change({ name: text })} />
      <Field title={t('storage.address')} value={address} onChange={text => change({ address: text })} />
      <BusinessSelectField
        title={t('storage.type')}
        value={purpose}
        options={facilityPurposes.map(value => ({ value, label: t(`storage.purpose.${value}`) }))}
        onChange={each => change({ purpose: each })}
        identity={work.key}
        enabled={!disabled}
      />
      {!opened && context && !context.trading_point_id && (
        <>
          <RecordChoice
            optional
            title={t('storage.point')}
            pages={{ ...points, chosen: point ? [point] : [], choose: each => change({ point: each }) }}
            show={each => ({ title: label(each), detail: each.market_name, icon: 'store' })}
            disabled={disabled}
          />
          {point && <Button secondary title={t('storage.central')} disabled={disabled} onPress={() => change({ point: undefined })} />}
        </>
      )}
      <Field needed multiline title={t('storage.reason')} value={reason} onChange={explain} />
      <BusinessAdvanced>
        <StorageGeometryEditor
          work={work}
          facility={opened?.id}
          title={t('storage.geometry')}
          value={geometry}
          onChange={next => change({ geometry: next })}
          fields={measures}
          inPlace
          disabled={disabled}
        />
      </BusinessAdvanced>
      <Discard draft={{ edited, reset: () => fill(undefined) }} disabled={command.busy} />
      <BusinessPrimaryAction intent={identity(draft)}>
        <Button
          title={t(opened ? 'storage.saveFacility' : 'storage.createFacility')}
          disabled={!mayWrite || !name.trim() || !isSound(geometry) || now.overtaken}
          onPress={save}
        />
      </BusinessPrimaryAction>
    </Card>
  );
}
