import type { JsonObject } from '../../base/json';
import type { DutyPackage } from '../../runtime/records/recovery';
import { PillTabs } from '../../ui/business/buttons';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Toggle } from '../../ui/controls/Toggle';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useLanguage } from '../../ui/words/language';
import { physicalRecoveryText } from './dutyTexts';

type Props = {
  /** The package and its case as they are now: what is said here holds for nothing else. */
  about: string;
  disabled: boolean;
};

const checks = ['count', 'label', 'safe', 'damage', 'equipment'] as const;
const longest = 500;

type InspectionProps = Props & { parcel: DutyPackage; onAccept: (inspection: JsonObject) => void };

/** Whoever gets goods back says what they saw of this one package, and only then has it. */
export function Inspection({ about, disabled, parcel, onAccept }: InspectionProps) {
  const { language } = useLanguage();
  const [typed, type] = useKeyed(about, '');
  const [seen, see] = useKeyed<Partial<Record<(typeof checks)[number], boolean>>>(about, {});
  const observation = typed.trim();
  const { count = false, label = false, safe = false, damage = false, equipment = false } = seen;
  const isGood = count && label && safe && equipment && !damage;
  const inspection = {
    package_count_match: count,
    label_match: label,
    packaging_safe: safe,
    visible_damage: damage,
    equipment_used: parcel.required_equipment ?? [],
    observation,
  };
  return (
    <>
      <Field title={physicalRecoveryText(language, 'observation')} value={typed} onChange={type} />
      {checks.map(check => (
        <Toggle
          key={check}
          title={physicalRecoveryText(language, check)}
          value={seen[check] === true}
          onChange={isSo => see(latest => ({ ...latest, [check]: isSo }))}
        />
      ))}
      <Button
        title={physicalRecoveryText(language, 'accept')}
        disabled={disabled || !isGood || !observation || observation.length > longest}
        onPress={() => onAccept(inspection)}
      />
    </>
  );
}

const outcomes = ['ACCEPTED', 'REFUSED', 'UNAVAILABLE'] as const;
type Outcome = (typeof outcomes)[number];

type OutsideProps = Props & { onTell: (answer: { outcome: Outcome; external_reference: string }) => void };

/** What somebody outside the market said when their goods came back to them. */
export function OutsideAnswer({ about, disabled, onTell }: OutsideProps) {
  const { language } = useLanguage();
  const [reference, refer] = useKeyed(about, '');
  const [outcome, choose] = useKeyed<Outcome>(about, 'UNAVAILABLE');
  const external_reference = reference.trim();
  return (
    <>
      <Field title={physicalRecoveryText(language, 'externalRef')} value={reference} onChange={refer} />
      <PillTabs tabs={outcomes.map(each => [each, physicalRecoveryText(language, each)] as const)} selected={outcome} onSelect={choose} />
      <Button
        title={physicalRecoveryText(language, 'externalSubmit')}
        disabled={disabled || external_reference.length < 3}
        onPress={() => onTell({ outcome, external_reference })}
      />
    </>
  );
}
