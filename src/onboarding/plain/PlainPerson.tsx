/*
 * Shows the whole onboarding of a person on one page, in cards for the profile, phone, addresses,
 * portrait and role. All parts get the same Person object and act through it, so they share its
 * state, and nothing but the frame and the notices appears until person is loaded. The profile
 * card saves by itself, and RoleForm is drawn only once a role is chosen. Saving a role and
 * submitting it are separate buttons, each with its own gate.
 */
import { identity } from '../../base/ids';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { Frame } from '../../ui/page/Frame';
import { stateText } from '../../ui/words/labels';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { OwnProfileReference } from '../OwnProfileReference';
import { PersonFields } from '../PersonFields';
import { personFrame, PersonNotices } from '../PersonNotices';
import { PhonePanel } from '../PhonePanel';
import { Portrait } from '../Portrait';
import { RolePlaces, RoleStanding } from '../RolePanel';
import { nextStep, roleGates } from '../steps';
import type { Person } from '../usePerson';
import { CourierForm } from '../work/CourierForm';
import { Eligibility, phoneGap } from '../work/Eligibility';
import { Papers } from '../work/Papers';
import { Addresses } from './Addresses';

type Of = { of: Person };

/**
 * The role part of the page: what was filled in, what still blocks it, and the papers. RoleForm is
 * drawn only when role.role is set, so the title has a role to name.
 */
function RoleForm({ of }: Of) {
  const { t, language } = useLanguage();
  const { role, standing } = of;
  // fill takes the whole form, so a change of one field has to spread the rest of it, as the
  // handling notes do below.
  const { form, application, fill, save, submit } = role;
  // Both gates come from the same standing that the profile button is worked out from, so a busy
  // command or an unsaved profile is judged in one place, in steps.
  const { maySave, maySubmit } = roleGates(standing);
  // effective_state goes before state when the application has one. Without an application this is
  // undefined, and the card says that nothing was submitted.
  const state = application && (application.effective_state ?? application.state);
  return (
    <Card title={t(`qel.${role.role}` as TextKey)}>
      <Value title={t('qel.role')} value={state ? stateText(state, language, t, 'qel.state') : t('qel.notSubmitted')} />
      <RoleStanding of={of} />
      <Blockers values={application?.blockers ?? []} t={t} language={language} />
      <RolePlaces of={of} right={t('qel.legal')} />
      <Field multiline title={t('qel.handling')} value={form.handling_notes} onChange={handling_notes => fill({ ...form, handling_notes })} />
      {form.courier ? <CourierForm of={of} facts={form.courier} /> : <Notice text={t('qel.noCar')} />}
      <Button title={t('qel.save')} disabled={!maySave} onPress={save} />
      <Card title={t('qel.evidence')}>
        <Papers of={of} />
      </Card>
      <Button title={t('qel.submit')} disabled={!maySubmit} onPress={submit} />
    </Card>
  );
}

/** A person in the plain look of the kit: all of it on one page, each part with buttons of its own. */
export function PlainPerson({ of, back }: Of & { back: () => void }) {
  const { t } = useLanguage();
  const { key, session, read, person, role, standing, save, next } = of;
  // The role is left out so that this button speaks for the profile alone. With it, a saved
  // profile and a chosen city would give the step saveRole, and the button in the profile card
  // would be enabled for the role. What is left besides save, such as retrySave after a lost save,
  // goes to next.act.
  const { step, enabled } = nextStep({ ...standing, role: undefined });
  return (
    <Frame {...personFrame(of)} title={t('qel.title')} pageKey={identity(key)} back={back}>
      <PersonNotices of={of} />
      {person && (
        <>
          {phoneGap(person) === 'expired' && <Eligibility person={person} gap="expired" onRefresh={read.reload} />}
          <Card title={t('qel.profile')}>
            <PersonFields of={of} names={['full_name', 'person_country_code', 'phone', 'phone_country_code', 'birth_date']} />
            <Notice text={t('qel.phoneHelp')} />
            <Button title={t('qel.save')} disabled={!enabled} onPress={step === 'save' ? () => save() : next.act} />
            <OwnProfileReference actor={session.actor} enabled />
          </Card>
          <PhonePanel of={of} />
          <Addresses of={of} />
          <Card title={t('qel.portrait')}>
            <Portrait of={of} />
          </Card>
          <Card title={t('qel.role')}>
            <Notice text={t('qel.independent')} />
            <Button chosen={role.role === 'COURIER'} title={t('qel.COURIER')} onPress={() => role.choose('COURIER')} />
          </Card>
          {role.role && <RoleForm of={of} />}
        </>
      )}
    </Frame>
  );
}
