/*
 * Two forms about one package: what its recipient saw, and what somebody outside answered. Each
 * keeps its draft under the actor and about, so a changed about begins with an empty form. Text is
 * kept as typed and trimmed only for the conditions and for the result. Neither form sends
 * anything itself; the result goes to onAccept or onTell.
 */
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { DutyPackage } from '../../runtime/records/recovery';
import { PillTabs } from '../../ui/business/buttons';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Toggle } from '../../ui/controls/Toggle';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { useLanguage } from '../../ui/words/language';
import { physicalRecoveryText } from './dutyTexts';

type Props = {
  actor: string;
  /** The package and its case as they are now: what is said here holds for nothing else. */
  about: string;
  disabled: boolean;
};

/**
 * Each name is a toggle, its text and its key in checked. One added here gets a toggle but has no
 * effect until isGood and the inspection name it too.
 */
const checks = ['count', 'label', 'safe', 'damage', 'equipment'] as const;
/**
 * It applies to the trimmed observation: 500 characters pass, 501 disable the button.
 */
const longest = 500;

/**
 * A check that is missing hasn't been touched yet and counts as false.
 */
type Seen = { readonly observation: string; readonly checked: Readonly<Partial<Record<(typeof checks)[number], boolean>>> };
const unseen: Seen = { observation: '', checked: {} };

type InspectionProps = Props & { parcel: DutyPackage; onAccept: (inspection: JsonObject) => void };

/** Whoever gets goods back says what they saw of this one package, and only then has it. */
export function Inspection({ actor, about, disabled, parcel, onAccept }: InspectionProps) {
  const { language } = useLanguage();
  const [seen, see] = useUnfinished({ actor }, identity('inspection', about), unseen);
  const observation = seen.observation.trim();
  const { count = false, label = false, safe = false, damage = false, equipment = false } = seen.checked;
  // Four toggles have to be on and damage has to be off, so an inspection that gets as far as
  // onAccept reports matches and no visible damage.
  const isGood = count && label && safe && equipment && !damage;
  // The equipment isn't entered by hand: the one toggle vouches for the whole required list. If
  // nothing is required the list is empty, but the toggle is still needed.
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
      <Field title={physicalRecoveryText(language, 'observation')} value={seen.observation} onChange={text => see({ ...seen, observation: text })} />
      {checks.map(check => (
        <Toggle
          key={check}
          title={physicalRecoveryText(language, check)}
          value={seen.checked[check] === true}
          onChange={isSo => see(latest => ({ ...latest, checked: { ...latest.checked, [check]: isSo } }))}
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

type Answer = { readonly outcome: Outcome; readonly external_reference: string };
/**
 * An untouched form says UNAVAILABLE, so goods are reported as accepted only after somebody picks
 * that tab.
 */
const unanswered: Answer = { outcome: 'UNAVAILABLE', external_reference: '' };

type OutsideProps = Props & { onTell: (answer: Answer) => void };

/** What somebody outside the market said when their goods came back to them. */
export function OutsideAnswer({ actor, about, disabled, onTell }: OutsideProps) {
  const { language } = useLanguage();
  const [answer, say] = useUnfinished({ actor }, identity('outside', about), unanswered);
  // At least three characters must remain after trimming, whichever outcome is selected: ' ab '
  // isn't enough, 'abc' is.
  const external_reference = answer.external_reference.trim();
  return (
    <>
      <Field title={physicalRecoveryText(language, 'externalRef')} value={answer.external_reference} onChange={text => say({ ...answer, external_reference: text })} />
      <PillTabs tabs={outcomes.map(each => [each, physicalRecoveryText(language, each)] as const)} selected={answer.outcome} onSelect={outcome => say({ ...answer, outcome })} />
      <Button
        title={physicalRecoveryText(language, 'externalSubmit')}
        disabled={disabled || external_reference.length < 3}
        onPress={() => onTell({ ...answer, external_reference })}
      />
    </>
  );
}
