/*
 * Draws the top of a buyer's page: a way back, the brand or a title with the city beneath, and
 * tools at the right. Props and window width decide between three layouts: tools in the row, tools
 * folded behind an ellipsis button, or neither while country and city are being picked. The names
 * and the help button are built once and then placed wherever the layout wants them. The only
 * state held here is whether the folded part is open.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { Hidden } from '../../ui/controls/Hidden';
import { Press } from '../../ui/controls/Press';
import { ZunaBrand } from '../../ui/tokens/ZunaBrand';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { bs } from './styles';

const backText: Texts = ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'];
const changeText: Texts = ['Change city', 'Сменить город', 'Иваз кардани шаҳр', 'Cambiar de ciudad', 'Shaharni almashtirish'];
const moreText: Texts = ['Additional actions', 'Дополнительные действия', 'Амалҳои иловагӣ', 'Acciones adicionales', 'Qo‘shimcha amallar'];

export type ShoppingHeaderProps = {
  language: string;
  /** Without one, the buyers' brand stands there. */
  title?: string | undefined;
  location?: string | undefined;
  /**
   * Takes away only the line of text; with locationPress given, the title itself can still be
   * pressed.
   */
  hideLocation?: boolean;
  /** Leads to another city. */
  locationPress?: (() => void) | undefined;
  back?: (() => void) | undefined;
  /**
   * In the unfolded layout this button stands in place of the language control, which is then not
   * shown.
   */
  profile?: (() => void) | undefined;
  about?: (() => void) | undefined;
  languageControl?: ReactNode;
  /** The title has the row for itself: language and help are folded away. */
  titleFirst?: boolean;
  /** Country and city are being changed: nothing else is offered. */
  countryCityPicker?: boolean;
  compact?: boolean;
  dense?: boolean;
};

type ToolProps = { icon: IconName; label: string; onPress: () => void; size?: number; 'aria-expanded'?: boolean };

/**
 * Label, handler and aria-expanded go on to Press untouched; only icon and size are used up here.
 */
const Tool = ({ icon, size = 23, ...press }: ToolProps) => (
  <Press {...press} style={bs.iconButton}>
    <ZunaIcon name={icon} size={size} />
  </Press>
);

/** A title has to fit between two buttons of a narrow phone: a name of two words on one line, a long word at all. */
const titleSize = (title: string) => {
  // Splitting an empty title still gives one empty word, so the maximum is 0 and not minus
  // infinity. 'Orders' keeps the full size of 24; 'Shopping basket' has no word over 9 letters but
  // 15 characters in all, so it gets 19; 'Confidentiality', one word of 15, gets 16.
  const longest = Math.max(...title.split(' ').map(word => word.length));
  return longest > 14 ? styles.longest : (longest > 9 || title.length > 12) && styles.long;
};

/** The top of a buyer's page: where it leads back to, what it is, and in which city. */
export function ShoppingHeader({
  language,
  title,
  location,
  hideLocation = false,
  locationPress,
  back,
  profile,
  about,
  languageControl,
  titleFirst = false,
  countryCityPicker = false,
  compact = false,
  dense = false,
}: ShoppingHeaderProps) {
  // Stays as it was while the header is mounted, even if a change of width unfolds the tools and
  // folds them again.
  const [expanded, expand] = useState(false);
  // Dividing by the font scale measures the width in enlarged letters: 390 at scale 1.2 counts as
  // 325 and is narrow, while 390 at scale 1 is not. Narrowness folds the tools only when language
  // and help are both there and profile isn't.
  const { width, fontScale } = useWindowDimensions();
  // On a narrow phone, both of them beside a title would break its words.
  const isTight = titleFirst || (width / fontScale < 360 && Boolean(languageControl && about && !profile));
  // This and folds are never both true, so language and help can't appear twice; with
  // countryCityPicker both are false and neither is drawn.
  const plain = !isTight && !countryCityPicker;
  const folds = isTight && !countryCityPicker;
  const chooseCity = shoppingCopy(language, 'chooseCity');
  const help = about && <Tool icon="circle-help" label={shoppingCopy(language, 'info')} onPress={about} />;
  // The lower line joins what there is: 'Dushanbe · Change city' when the city can be changed,
  // only 'Dushanbe' when it can't. Without a location the invitation to choose a city takes its
  // place.
  const names = (
    <>
      {title === undefined ? (
        <View accessible role="heading" aria-level={1} aria-label="ZUNA Tolvar">
          <ZunaBrand app="buyer" width={96} height={28} />
        </View>
      ) : (
        <ZunaText role="heading" aria-level={1} numberOfLines={2} style={[styles.title, titleSize(title)]}>
          {title}
        </ZunaText>
      )}
      {!hideLocation && (
        <ZunaText numberOfLines={3} style={bs.muted}>
          {[location || chooseCity, locationPress && textIn(changeText, language)].filter(Boolean).join(' · ')}
        </ZunaText>
      )}
    </>
  );
  // Back and profile depend only on their own handlers, so they remain in the row in all three
  // layouts.
  return (
    <View style={[bs.header, compact && styles.compact, dense && styles.dense]}>
      <View style={bs.row}>
        {back && <Tool icon="arrow-left" size={countryCityPicker ? 26 : 23} label={textIn(backText, language)} onPress={back} />}
        {locationPress ? (
          <Press onPress={locationPress} style={[styles.names, styles.pressable]}>
            {names}
          </Press>
        ) : (
          <View style={styles.names}>{names}</View>
        )}
        {plain && !profile && languageControl}
        {profile && <Tool icon="user-round" label={shoppingCopy(language, 'profile')} onPress={profile} />}
        {plain && help}
        {folds && (
          <Tool icon="ellipsis" label={textIn(moreText, language)} aria-expanded={expanded} onPress={() => expand(!expanded)} />
        )}
      </View>
      {folds && (
        <Hidden when={!expanded} style={styles.folded}>
          {languageControl}
          {help}
        </Hidden>
      )}
    </View>
  );
}

/**
 * Later styles win: when both compact and dense are set the paddings are those of dense, and long
 * or longest override the size given by title.
 */
const styles = StyleSheet.create({
  compact: { paddingTop: 6, paddingBottom: 4 },
  dense: { paddingTop: 4, paddingBottom: 0 },
  names: { flex: 1 },
  pressable: { minHeight: 48, justifyContent: 'center' },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
  long: { fontSize: 19, lineHeight: 26 },
  longest: { fontSize: 16, lineHeight: 24 },
  folded: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
