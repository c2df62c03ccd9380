import type { StoragePlanPreview } from '../../../runtime/records/storage';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { ChoiceField } from '../../../ui/business/FormFields';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Value } from '../../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import type { Work } from '../../../ui/page/Workplace';
import { useLanguage } from '../../../ui/words/language';
import { type Axis, axisFields, type AxisName, axisNames, type RangeDraft, separators } from './axes';
import { isSound } from './restrictions';
import { SliceTurner, useSlices } from './slices';
import { StorageGeometryEditor } from './StorageGeometryEditor';

type RangeProps = { work: Work; facility: string; draft: RangeDraft; onChange: (draft: RangeDraft) => void; onCheck: () => void; disabled: boolean };

/** Racks, their levels and bins, all with addresses that follow a rule. */
export function RangeCard({ work, facility, draft, onChange, onCheck, disabled }: RangeProps) {
  const { t } = useLanguage();
  const { axes, facts, prefix, separator } = draft;
  const turn = (name: AxisName, part: Partial<Axis>) => onChange({ ...draft, axes: { ...axes, [name]: { ...axes[name], ...part } } });
  const formats = { NUMERIC: t('storage.numeric'), ALPHA: t('storage.alpha') };
  return (
    <BusinessDetails title={t('storage.range')} identity={work.key}>
      <Field title={t('storage.prefix')} value={prefix} onChange={text => onChange({ ...draft, prefix: text })} />
      <ChoiceField
        title={t('storage.separator')}
        options={separators}
        value={separator}
        say={each => each}
        disabled={disabled}
        onChange={each => onChange({ ...draft, separator: each as typeof separator })}
      />
      {axisNames.map(name => (
        <Card key={name} title={t(`storage.${name}`)}>
          {axisFields.map(field => (
            <Field
              key={field}
              number={field !== 'prefix'}
              title={t(`storage.${field}`)}
              value={axes[name][field]}
              onChange={text => turn(name, { [field]: text })}
            />
          ))}
          <ChoiceField
            title={t(`storage.${name}`)}
            options={Object.keys(formats)}
            value={axes[name].format}
            say={each => formats[each as Axis['format']]}
            disabled={disabled}
            onChange={each => turn(name, { format: each as Axis['format'] })}
          />
          <BusinessDetails title={t('storage.geometry')} identity={`${work.key} ${name}`}>
            <StorageGeometryEditor
              work={work}
              facility={facility}
              title={t(`storage.${name}`)}
              value={facts[name]}
              onChange={next => onChange({ ...draft, facts: { ...facts, [name]: next } })}
              inPlace
              disabled={disabled}
            />
          </BusinessDetails>
        </Card>
      ))}
      <Button title={t('storage.preview')} disabled={disabled || !Object.values(facts).every(isSound)} onPress={onCheck} />
    </BusinessDetails>
  );
}

type PreviewProps = { scope: string; preview: StoragePlanPreview; isCopy: boolean; mayWrite: boolean; onCreate: () => void };

/** What the plan would make. It is made exactly so, or not at all. */
export function PreviewCard({ scope, preview, isCopy, mayWrite, onCreate }: PreviewProps) {
  const { t, language } = useLanguage();
  const { location_count, leaf_count, conflicts, nodes, can_create } = preview;
  const slices = useSlices(`${scope} ${preview.preview_hash}`, nodes, 30);
  return (
    <Card title={t('storage.preview')}>
      <Value title={t('storage.locations')} value={location_count} />
      <Value title={t('storage.leafCount')} value={leaf_count} />
      {conflicts.length > 0 && <Blockers values={conflicts} language={language} t={t} />}
      {slices.shown.map(({ key, kind, address }) => (
        <Value key={key} userText title={t(`storage.kind.${kind as 'BIN'}`)} value={address} />
      ))}
      <SliceTurner slices={slices} />
      <BusinessPrimaryAction>
        <Button title={t(isCopy ? 'storage.createCopy' : 'storage.createRange')} disabled={!mayWrite || can_create !== true} onPress={onCreate} />
      </BusinessPrimaryAction>
    </Card>
  );
}
