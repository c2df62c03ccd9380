/*
 * Offers the steps open to one person for one package in a case. The person first gives a location
 * and condition and takes a photo; which steps follow depends on the evidence of their own that
 * the package then carries. The party in the handle separates the receiver, who inspects and
 * accepts, from the others, who hand over, record an outside return or report a loss. Apart from
 * the photo, each step ends in tell, with the case, the package and the typed reason. What was
 * said is kept by the parent.
 */
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { DutyCase, DutyPackage } from '../../runtime/records/recovery';
import { PillTabs } from '../../ui/business/buttons';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';
import type { Act } from '../desk';
import { type Handle, tell } from './duty';
import { type DutyText, physicalRecoveryText } from './dutyTexts';
import { externalReturnAck } from './externalReturn';
import { Inspection, OutsideAnswer } from './packageForms';

const conditions = ['PRESENT', 'MISSING', 'DESTROYED'] as const;

/** What somebody says of the goods that they hold. */
export type Said = { readonly reason: string; readonly location: string; readonly condition: (typeof conditions)[number] };
export const nothingSaid: Said = { reason: '', location: '', condition: 'PRESENT' };
/**
 * Blanks at the ends don't count: " ab " leaves two characters and is too short, "abc" is long
 * enough.
 */
export const isLong = (text: string) => text.trim().length >= 3;

type Props = {
  actor: string;
  handle: Handle;
  known: DutyCase;
  parcel: DutyPackage;
  said: Said;
  say: (said: Partial<Said>) => void;
  disabled: boolean;
  act: (step: Act) => void;
  onPhoto: () => void;
};

/** What can be done with one package: proved with a photo, given on, taken back, or told as lost. */
export function PackageSteps({ actor, handle, known, parcel, said, say, disabled, act, onPhoto }: Props) {
  const { language } = useLanguage();
  const text = (name: DutyText) => physicalRecoveryText(language, name);
  const { reason, location, condition } = said;
  const { package_id: id, own_evidence: proof } = parcel;
  // The plan is looked up for this package alone. Without one, neither the handover nor the
  // outside return is offered.
  const plan = known.data?.plan?.[id];
  const isReceiver = handle.party === 'RECEIVER';
  // Only current evidence counts. With none, or with an outdated one, both this and isLost are
  // false, and the person can only describe the goods and take a photo.
  const holds = proof?.current === true && proof.condition === 'PRESENT';
  const isLost = proof?.current === true && proof.condition !== 'PRESENT';
  // The fallback is never sent: the steps that use this are drawn only under holds or isLost, and
  // both need a proof.
  const evidence = { evidence_id: proof?.id ?? '' };
  // Names the exact state that the two forms speak about. A new revision of the case or package,
  // or another proof, gives a new value.
  const about = identity(known.case_id, known.case_revision, id, parcel.revision, proof?.id);

  // Facts are spread after the reason, so a reason among them would replace the typed one.
  const report = (action: string, facts: JsonObject) => act(api => tell(api, handle, known, action, { reason, ...facts }, parcel));
  const sendOut = (answer: Parameters<Parameters<typeof OutsideAnswer>[0]['onTell']>[0]) =>
    act(async api => {
      // The acknowledgement has to exist before anything is told; if making it fails, tell isn't
      // reached. The answer from the form can override the fields above it, but not synthetic,
      // which comes last.
      const acknowledged = await externalReturnAck({
        case_id: known.case_id,
        package_id: id,
        package_revision: parcel.revision,
        holder_user_id: actor,
        source_sha256: plan?.external_source_sha256 ?? undefined,
        ...answer,
        synthetic: false,
      });
      // The fields of the acknowledgement lie beside the reason and the evidence id, and win where
      // names coincide.
      return tell(api, handle, known, 'external-ack', { reason, ...evidence, ...acknowledged }, parcel);
    });
  return (
    <>
      <Field title={text('location')} value={location} onChange={next => say({ location: next })} />
      <PillTabs tabs={conditions.map(each => [each, text(each)] as const)} selected={condition} onSelect={next => say({ condition: next })} />
      <Button secondary={holds} title={text('photo')} disabled={disabled || !isLong(location)} onPress={onPhoto} />
      {!isReceiver && holds && plan && !['INCIDENT', 'RETURN_EXTERNAL'].includes(plan.mode) && (
        <Button title={text('handover')} disabled={disabled} onPress={() => report('handover', evidence)} />
      )}
      {!isReceiver && holds && plan?.mode === 'RETURN_EXTERNAL' && <OutsideAnswer actor={actor} about={about} disabled={disabled} onTell={sendOut} />}
      {known.data?.external_ack?.[id] !== undefined && <Notice text={text('externalPending')} />}
      {isReceiver && holds && known.data?.handover?.[id] !== undefined && (
        <Inspection
          actor={actor}
          about={about}
          disabled={disabled}
          parcel={parcel}
          onAccept={inspection => report('accept', { ...evidence, inspection })}
        />
      )}
      {!isReceiver && isLost && handle.assignment_id && (
        <Button title={text('incident')} disabled={disabled} onPress={() => report('report-incident', evidence)} />
      )}
    </>
  );
}
