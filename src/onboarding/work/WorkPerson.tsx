/*
 * Lays out the page of somebody who brings goods, or just their personal details when no role is
 * chosen. It keeps no state of its own: the person object passed in carries the fields, the role
 * and the next step, and the sections below read and change that same object. WorkPerson chooses
 * the heading and the one main button, and a gap in the phone's verification changes both.
 */
import { identity } from '../../base/ids';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { stateText } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { WorkPage } from '../../ui/work/WorkPage';
import { OwnProfileReference } from '../OwnProfileReference';
import { PersonFields } from '../PersonFields';
import { personFrame, PersonNotices } from '../PersonNotices';
import { PhonePanel } from '../PhonePanel';
import { Portrait } from '../Portrait';
import { RolePlaces, RoleStanding } from '../RolePanel';
import { isOpen } from '../roleForm';
import { formText } from '../texts';
import type { Person } from '../usePerson';
import { CourierForm } from './CourierForm';
import { Eligibility, phoneGap } from './Eligibility';
import { Fold } from './Fold';
import { Papers } from './Papers';
import { eligibilityText, workPersonText } from './texts';

type Of = { of: Person };

/** Whoever has come to tell of themselves finds that open, and what is rarely needed folded away. */
function OwnDetails({ of, isAside }: Of & { /** The page is about something else. */ isAside: boolean }) {
  const { t, language } = useLanguage();
  const { fields, session } = of;
  const own = <PersonFields of={of} names={['full_name', 'person_country_code', 'phone', 'birth_date']} />;
  const others = (
    <>
      <PersonFields of={of} names={['phone_country_code']} />
      <OwnProfileReference actor={session.actor} enabled />
    </>
  );
  // The less used details appear exactly once: inside the profile fold when the page is about
  // something else, otherwise in a fold of their own at the end. The main fields stand open only
  // in the second case.
  return (
    <>
      {isAside ? (
        <Fold title={t('qel.profile')} summary={fields.full_name}>
          {own}
          {others}
        </Fold>
      ) : (
        own
      )}
      <Fold icon="camera" title={workPersonText(language, 'photo')} summary={workPersonText(language, 'photoHelp')}>
        <Portrait of={of} />
      </Fold>
      <PhonePanel of={of} />
      {!isAside && <Fold title={workPersonText(language, 'more')}>{others}</Fold>}
    </>
  );
}

/** What a role needs besides the person: where, with what, and what proves it. */
function Role({ of }: Of) {
  const { t, language } = useLanguage();
  const { role } = of;
  const { form, application } = role;
  // The courier part of the form decides between the vehicle form and the notice that no car is
  // needed. Papers asks for the vehicle's photos by the same test, so the two agree. Without an
  // application there are no blockers to list.
  return (
    <>
      <RoleStanding of={of} />
      <Fold icon="store" title={t('qel.markets')}>
        <RolePlaces of={of} right={workPersonText(language, 'legal')} />
      </Fold>
      {form.courier ? <CourierForm of={of} facts={form.courier} /> : <Notice text={workPersonText(language, 'noCar')} />}
      <Fold icon="file-text" title={t('qel.evidence')}>
        <Papers of={of} />
      </Fold>
      <Blockers values={application?.blockers ?? []} t={t} language={language} />
    </>
  );
}

/** Who somebody is who brings goods or wants to, and what they still need for it. */
export function WorkPerson({ of, back }: Of & { back: () => void }) {
  const { t, language } = useLanguage();
  const { key, read, person, next, role, standing } = of;
  const { application } = role;
  const gap = person && phoneGap(person);
  const state = application && stateText(application.effective_state ?? application.state, language, t, 'qel.state');
  const { step } = next;
  // The step picks the label and next.act does the work, so a new step needs its text here.
  const title = {
    checkingSave: formText(language, 'checkingSave'),
    retrySave: formText(language, 'retrySave'),
    save: workPersonText(language, 'save'),
    saveRole: t('qel.save'),
    submit: t('qel.submit'),
  }[step];
  // A phone gap outranks the role in both heading and subtitle. Without a role the heading falls
  // back to the personal details.
  const heading = gap ? eligibilityText(language, 'title') : workPersonText(language, role.role || 'personal');
  const about = gap ? eligibilityText(language, 'subtitle') : [workPersonText(language, role.role ? 'courierRole' : 'profile'), state].filter(Boolean).join(' · ');
  // What is being reviewed waits for others.
  const isWaiting = application && !isOpen(application) && !standing.profile.edited && !role.edited;
  // A phone gap holds back only the handing in. With an expired phone the save steps still depend
  // on next.enabled alone, so details can be corrected meanwhile.
  const isHeld = step === 'submit' && gap !== undefined;
  // While an application waits, the button is gone, and an edit to the profile or the role brings
  // it back. The role is part of pageKey, so each role has its own key. An expired phone folds the
  // personal details away even without a role, while any other gap leaves them open.
  return (
    <WorkPage
      {...personFrame(of)}
      language={language}
      title={heading}
      subtitle={about}
      pageKey={identity(key, role.role)}
      back={back}
      primary={read.value && !isWaiting && <Button title={title} disabled={!next.enabled || isHeld} onPress={next.act} />}
    >
      <PersonNotices of={of} />
      {person && (
        <>
          {gap && <Eligibility person={person} gap={gap} onRefresh={read.reload} />}
          <OwnDetails of={of} isAside={Boolean(role.role) || gap === 'expired'} />
          {role.role && <Role of={of} />}
        </>
      )}
    </WorkPage>
  );
}
