/*
 * Two separate pages about the person: what they may do in a business, and their own profile with
 * the ways to further roles and the account. Both only show and report back: a press calls onWork,
 * or `open` with the name of a screen, and the caller does the moving. The language is the one
 * thing changed from here, through useLanguage.
 */
import { StyleSheet, View } from 'react-native';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { LanguagePicker } from '../../ui/controls/LanguagePicker';
import { Notice } from '../../ui/controls/Notice';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import { languages, useLanguage } from '../../ui/words/language';
import { businessRefinementText } from '../../ui/words/refinementText';
import { homeAccessText, homeText } from './texts';
import type { Here } from './here';

/** What a member may do who works under somebody else's rules. */
export function BusinessOwnAccess({ current, onWork }: { current: Here; onWork: () => void }) {
  // The permissions come straight from `current`, and each finds its words by its own name:
  // points_view is looked up as tolvar.business.permission.points_view. The name is also the React
  // key, so the list must not hold one twice. With an empty list just the heading, the names and
  // the button remain.
  const { language, t } = useLanguage();
  return (
    <>
      <ZunaText role="heading" style={s.heading}>
        {homeAccessText(language, 'access')}
      </ZunaText>
      <ZunaText style={styles.name}>{businessName(current.name, language)}</ZunaText>
      {current.trading_point_label && <ZunaText style={s.muted}>{current.trading_point_label}</ZunaText>}
      {current.permissions.map(permission => (
        <Notice key={permission} text={t(`tolvar.business.permission.${permission}`)} />
      ))}
      <BusinessPrimaryAction>
        <Button title={homeAccessText(language, 'goToWork')} onPress={onWork} />
      </BusinessPrimaryAction>
    </>
  );
}

/**
 * `text` serves for two lookups: 'helper' gives the title, and with Help added, as 'helperHelp',
 * the detail. A new row therefore needs both texts. `screen` is what is passed to `open` and is
 * the key of the row, so it has to be unique.
 */
const roles = [
  { screen: 'representativeOnboarding', icon: 'store', text: 'representative' },
  { screen: 'staffOnboarding', icon: 'hand-helping', text: 'helper' },
  { screen: 'accountSecurity', icon: 'shield-check', text: 'security' },
] as const;

/** The person's own details, roles and account. */
export function Profile({ open, disabled }: { open: (screen: string) => void; disabled: boolean }) {
  const { language, setLanguage, t } = useLanguage();
  // The lookup may find nothing, while the rows expect a string: a missing text leaves an empty
  // place and not the word undefined.
  const say = (key: string) => businessRefinementText(language, key) ?? '';
  // `disabled` reaches the language picker alone; the rows and the button to the personal profile
  // can still be pressed.
  return (
    <>
      <ZunaText style={s.muted}>ZUNA Business</ZunaText>
      <View style={styles.person}>
        <View style={styles.avatar}>
          <ZunaIcon name="user-round" size={28} />
        </View>
        <View style={styles.texts}>
          <ZunaText style={styles.name}>{say('yourProfile')}</ZunaText>
          <ZunaText style={s.muted}>{say('profileHelp')}</ZunaText>
        </View>
      </View>
      {roles.map(({ screen, icon, text }) => (
        <BusinessActionRow
          key={screen}
          icon={icon}
          title={say(text)}
          detail={say(`${text}Help`)}
          onPress={() => open(screen)}
        />
      ))}
      <LanguagePicker
        presentation="row"
        language={language}
        languages={languages}
        disabled={disabled}
        onChange={setLanguage}
      />
      <BusinessPrimaryAction title={homeText(language, 'personalProfile')}>
        <Button title={t('qel.profile')} onPress={() => open('personProfile')} />
      </BusinessPrimaryAction>
    </>
  );
}

/**
 * The radius of 28 is half of the 56 by 56 box, which makes the avatar a circle; a change of size
 * has to change both. `texts` takes the width that is left beside it, so long words wrap there,
 * and `name` is shared by the two pages.
 */
const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 14 },
  avatar: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.soft,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 23, fontWeight: '600' },
});
