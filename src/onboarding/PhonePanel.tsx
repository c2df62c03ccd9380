/*
 * Shows how far the saved phone is proved and runs the two steps of the proof: the first button
 * asks for a code, the second sends the typed one back with the id of the challenge. Both go
 * through the person's shared command with the profile's revision and the reason. What is typed
 * into the profile but not saved takes the challenge away until it is saved or undone.
 */
import { identity } from '../base/ids';
import { deviceTimeZone } from '../platform/clock';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Field } from '../ui/controls/Field';
import { Notice } from '../ui/controls/Notice';
import { Value } from '../ui/controls/Value';
import { useForeground } from '../ui/hooks/useForeground';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useLanguage } from '../ui/words/language';
import { stateText } from '../ui/words/labels';
import { accepted, currentPhoneChallenge, validPhoneCode } from './phoneChallenge';
import { isReady } from './steps';
import type { Person } from './usePerson';

/** Proves that the phone is the person's own: a code goes to it, and comes back. */
export function PhonePanel({ of }: { of: Person }) {
  const { t, language } = useLanguage();
  const { key, command, person, profile, fields, edited, standing, reason } = of;
  // With unsaved edits there is no challenge, so the code field goes and the key of the typed code
  // changes too.
  const challenge = person && !edited ? currentPhoneChallenge(person) : undefined;
  // A half-typed code belongs to this very challenge, and to the time for which the app is in front.
  const [code, type] = useKeyed(identity(key, challenge?.challenge_id, challenge?.generation, useForeground()), '');
  // React needs the same hooks in each render, so this return stands below them. Just an explicit
  // false hides the panel: a person without a phone record still gets it.
  if (!person || person.phone?.required === false) return null;

  // What is proved is proved of the saved phone, not of one that is just typed.
  const isOther = edited && fields.phone !== profile?.data?.phone;
  // If only the name is edited, isOther is false and a verified phone stays verified. If the
  // number differs too, the proof is REQUIRED without a date, and the button for a code is back.
  const proof: typeof person.phone = isOther ? { state: 'REQUIRED' } : person.phone;
  const { state, valid_until, verified } = proof ?? {};
  const isPrivate = person.real_phone_channel !== 'SMS_PROVIDER';
  const profile_revision = profile?.current_revision ?? null;
  const ready = isReady(standing);
  const confirm = () => {
    if (!challenge) return;
    const { challenge_id } = challenge;
    // Empties the field for the next render. The request below still sends what was typed, as code
    // is the value of this render.
    type('');
    void command.run(api => accepted(api.confirmPhoneChallenge({ profile_revision, challenge_id, code, reason })));
  };
  return (
    <Card title={t(verified ? 'qel.phone' : 'qel.phoneVerification')}>
      {isPrivate && <Notice text={t('qel.channel')} />}
      <Notice text={stateText(state, language, t, 'qel.phoneState')} />
      {valid_until && <Value date title={t('qel.validUntil')} value={valid_until} timeZone={deviceTimeZone()} />}
      {!verified && edited && !isOther && <Notice text={t('qel.unsaved')} />}
      {!verified && (
        <Button
          secondary={challenge !== undefined}
          title={t('qel.sendCode')}
          disabled={!ready}
          onPress={() => void command.run(api => api.issuePhoneChallenge({ profile_revision, reason }))}
        />
      )}
      {challenge && (
        <>
          <Notice text={t(isPrivate ? 'qel.codePrivate' : 'qel.codeSms')} />
          <Value date title={t('qel.deadline')} value={challenge.deadline} timeZone={deviceTimeZone()} />
          <Field secret number title={t('qel.code')} value={code} onChange={type} />
          <Button title={t('qel.confirmCode')} disabled={!ready || !validPhoneCode(code)} onPress={confirm} />
        </>
      )}
    </Card>
  );
}
