import { StyleSheet, View } from 'react-native';
import { identity } from '../base/ids';
import { DetailDisclosure } from '../ui/business/BusinessDetails';
import { BusinessSelectField } from '../ui/business/presentation';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Field } from '../ui/controls/Field';
import { Notice } from '../ui/controls/Notice';
import { BusinessFrame, BusinessPrimaryAction } from '../ui/page/BusinessFrame';
import type { ScreenProps } from '../ui/page/place';
import { Overtaken } from '../ui/page/unsaved';
import { usePresence } from '../ui/page/Presence';
import { colors } from '../ui/tokens/colors';
import { ZunaIcon } from '../ui/tokens/ZunaIcon';
import { useLanguage } from '../ui/words/language';
import { stateText } from '../ui/words/labels';
import { territoryCountryName } from '../ui/words/territories';
import { Evidence } from './Evidence';
import { OwnProfileReference } from './OwnProfileReference';
import { PhonePanel } from './PhonePanel';
import { RolePanel } from './RolePanel';
import { isReady } from './steps';
import { businessPersonText, formText } from './texts';
import { type Person, type Role, roles, usePerson } from './usePerson';
import { reason } from './useProfile';

/** Who the person is, and what they want to be in the marketplace. */
export function PersonCenter({ first, back }: Pick<ScreenProps, 'back'> & { first?: Role }) {
  const work = usePresence();
  const { t, language } = useLanguage();
  const person = usePerson(work, first);
  const { key, read, command, notice, overtaken, lost, next, discard } = person;
  const { role, application } = person.role;
  const { step } = next;
  const title = step === 'submit' ? t('qel.submit') : step === 'saveRole' ? businessPersonText(language, step) : formText(language, step);
  const isOld = notice === 'saved' && (person.role.edited || command.failure !== undefined);
  const state = application && (application.effective_state ?? application.state);
  const standing = state ? stateText(state, language, t, 'qel.state') : t('qel.notSubmitted');
  return (
    <BusinessFrame
      {...work.frame(command)}
      busy={command.busy || read.loading}
      // A lost save is looked for by itself, and the main button tells of it.
      pending={command.pending && !lost}
      error={lost ? undefined : (command.failure ?? work.session.error ?? read.failure)}
      title={businessPersonText(language, role ?? 'profile')}
      summary={role ? `${businessPersonText(language, 'application')} · ${standing}` : 'ZUNA Business'}
      pageKey={identity(key, role)}
      back={back}
    >
      {overtaken && (
        <>
          <Overtaken
            draft={{ overtaken, seen: {}, values: person.fields, record: person.record, rebase: person.rebase }}
            disabled={command.busy || command.pending}
            titles={{ full_name: t('qel.fullName'), phone: t('qel.phone'), person_country_code: t('qel.country'), phone_country_code: t('qel.phoneCountry') }}
          />
          <Button secondary title={t('qel.discardRefresh')} disabled={command.busy || command.pending} onPress={discard} />
        </>
      )}
      {notice && !isOld && <Notice tone={notice === 'saved' ? 'success' : 'problem'} text={formText(language, notice)} />}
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

function OwnDetails({ of, actor }: { of: Person; actor: string }) {
  const { t, language } = useLanguage();
  const { key, countries, fields, edit } = of;
  const { full_name, phone, person_country_code, phone_country_code } = fields;
  const portraits = of.person?.evidence?.filter(({ purpose }) => purpose === 'WORKING_PORTRAIT');
  const options = countries.map(({ country_code, name }) => ({ value: country_code, label: territoryCountryName(country_code, language, name) }));
  const country = (title: string, value: string, onChange: (code: string) => void) => (
    <BusinessSelectField title={title} placeholder={title} value={value} options={options} onChange={onChange} />
  );
  return (
    <>
      <DetailDisclosure title={businessPersonText(language, 'addPhoto')} lead={<Face />} identity={identity(key, 'portrait')}>
        <Card title={t('qel.portrait')}>
          <Notice text={t('qel.portraitHelp')} />
          <Evidence of={of} purpose="WORKING_PORTRAIT" photos={portraits ?? []}>
            <ReusePortrait of={of} />
            <Notice text={t('qel.pendingReview')} />
          </Evidence>
        </Card>
      </DetailDisclosure>
      <Field needed title={t('qel.fullName')} value={full_name} onChange={text => edit({ full_name: text })} />
      {country(t('qel.country'), person_country_code, code =>
        edit({ person_country_code: code, phone_country_code: phone_country_code || code }),
      )}
      <Field needed title={t('qel.phone')} value={phone} onChange={text => edit({ phone: text })} />
      {country(t('qel.phoneCountry'), phone_country_code, code => edit({ phone_country_code: code }))}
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

function ReusePortrait({ of: { command, person, profile, standing } }: { of: Person }) {
  const { t } = useLanguage();
  const reuse = () =>
    void command.run(api =>
      api.reuseOwnApprovedPortrait({
        profile_revision: profile?.current_revision ?? null,
        expected_portrait_revision: person?.portrait?.current_revision ?? 0,
        reason,
      }),
    );
  return <Button secondary title={t('qel.reuse')} disabled={!isReady(standing)} onPress={reuse} />;
}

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

const styles = StyleSheet.create({
  face: { width: 74, height: 74, borderRadius: 37, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
});
