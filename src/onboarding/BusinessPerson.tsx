/*
 * Draws the page where a person fills in their own details, picks a role and takes the next step.
 * All state comes in with the given Person; the page keeps none itself. The role decides the
 * layout: without one the person's details stand open and the roles are in a disclosure, and with
 * one the role's panel leads while details and roles share a disclosure. The one main button takes
 * its title, its action and whether it is enabled from the same `next`.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../base/ids';
import { DetailDisclosure } from '../ui/business/BusinessDetails';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { BusinessFrame, BusinessPrimaryAction } from '../ui/page/BusinessFrame';
import type { ScreenProps } from '../ui/page/place';
import { colors } from '../ui/tokens/colors';
import { ZunaIcon } from '../ui/tokens/ZunaIcon';
import { useLanguage } from '../ui/words/language';
import { stateText } from '../ui/words/labels';
import { OwnProfileReference } from './OwnProfileReference';
import { PersonFields } from './PersonFields';
import { personFrame, PersonNotices } from './PersonNotices';
import { PhonePanel } from './PhonePanel';
import { Portrait } from './Portrait';
import { RolePanel } from './RolePanel';
import { businessPersonText, formText } from './texts';
import { type Person, roles } from './usePerson';

/** The same for whoever has a business, or works for one. */
export function BusinessPerson({ of: person, back }: Pick<ScreenProps, 'back'> & { of: Person }) {
  const { t, language } = useLanguage();
  const { session: work, key, read, next } = person;
  const { role, application } = person.role;
  const { step } = next;
  // Two steps have texts of their own; the others are looked up among the form's texts by the name
  // of the step.
  const title = step === 'submit' ? t('qel.submit') : step === 'saveRole' ? businessPersonText(language, step) : formText(language, step);
  // The effective state goes before the stored one where there is one. Without an application
  // there is no state, and the summary falls back on `none`.
  const state = application && (application.effective_state ?? application.state);
  const about = businessPersonText(language, 'application');
  // That nothing was submitted can be said only after a read. Until then a missing application may
  // just be unread, so the bare heading is shown.
  const none = read.value ? t('qel.notSubmitted') : about;
  const standing = state ? `${about} · ${stateText(state, language, t, 'qel.state')}` : none;
  // The body depends on a value and not on loading, so it stays while it is read again. The
  // loading notice is for the time before the first value. If a first read fails, PersonNotices is
  // what remains.
  return (
    <BusinessFrame
      {...personFrame(person)}
      title={businessPersonText(language, role ?? 'profile')}
      summary={role ? standing : 'ZUNA Business'}
      pageKey={identity(key, role)}
      back={back}
    >
      <PersonNotices of={person} />
      {read.value && (
        <>
          {role ? (
            <>
              <RolePanel of={person} />
              <DetailDisclosure
                title={businessPersonText(language, 'contact')}
                lead={<ZunaIcon name="user-round" size={23} />}
                identity={identity(key, 'person')}
              >
                <OwnDetails of={person} actor={work.actor} />
                <Roles of={person} />
              </DetailDisclosure>
            </>
          ) : (
            <>
              <OwnDetails of={person} actor={work.actor} />
              <DetailDisclosure
                title={t('qel.role')}
                lead={<ZunaIcon name="users-round" size={23} />}
                identity={identity(key, 'roles')}
              >
                <Roles of={person} />
              </DetailDisclosure>
            </>
          )}
          <BusinessPrimaryAction intent={identity(key, role, step)}>
            <Button title={title} disabled={!next.enabled} onPress={next.act} />
          </BusinessPrimaryAction>
        </>
      )}
      {!read.value && read.loading && <Notice text={t('tolvar.loading')} />}
    </BusinessFrame>
  );
}

/**
 * It stands in a different place of the tree with and without a role. Choosing the first role
 * therefore mounts it anew, and what its parts hold in local state is lost.
 */
function OwnDetails({ of, actor }: { of: Person; actor: string }) {
  const { t, language } = useLanguage();
  const { key } = of;
  return (
    <>
      <DetailDisclosure title={businessPersonText(language, 'addPhoto')} lead={<Face />} identity={identity(key, 'portrait')}>
        <Card title={t('qel.portrait')}>
          <Portrait of={of} />
        </Card>
      </DetailDisclosure>
      <PersonFields of={of} names={['full_name', 'person_country_code', 'phone', 'phone_country_code']} />
      <PhonePanel of={of} />
      <OwnProfileReference actor={actor} enabled />
    </>
  );
}

/** Where a portrait is missing. */
const Face = () => (
  <View style={styles.face}>
    <ZunaIcon name="user-round" size={30} />
  </View>
);

/**
 * Before a role is picked no button is marked as chosen. Each role in `roles` needs a text under
 * `qel.` and its name.
 */
function Roles({ of: { role } }: { of: Person }) {
  const { t } = useLanguage();
  return (
    <Card title={t('qel.role')}>
      <Notice text={t('qel.independent')} />
      {roles.map(each => (
        <Button key={each} chosen={each === role.role} title={t(`qel.${each}`)} onPress={() => role.choose(each)} />
      ))}
    </Card>
  );
}

/**
 * The radius is half of 74, which makes the face a circle.
 */
const styles = StyleSheet.create({
  face: { width: 74, height: 74, borderRadius: 37, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
});
