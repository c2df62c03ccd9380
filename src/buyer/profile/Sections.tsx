/*
 * Draws the list of profile sections and the panel that stands where a buyer has no addresses yet.
 * The rows come from one constant table, and pressing a row passes its key to `onOpen`; the caller
 * decides which page that is. `BuyerPerson` looks the same key up in its own map of pages, so a
 * section has to be in both. Nothing here keeps state: language and callbacks come in as props,
 * and the rows for language and access appear only when their props are given.
 */
import { cloneElement, isValidElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { IconTile } from '../../ui/controls/IconTile';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { languageName, presentationText } from '../../ui/words/presentation';
import type { ProfileSection } from '../desk';
import { bs, ListRow } from '../kit';
import { addressText, buyerText, completionText } from '../words';

/**
 * Each text is given in the same order: English, Russian, Tajik, Spanish, Uzbek. `textIn` picks
 * one by language, so a text put in another order would be shown to the wrong readers.
 */
const manage: Texts = ['Manage your personal details', 'Здесь ваши личные данные', 'Дар ин ҷо маълумоти шахсии шумо ҳаст', 'Aquí están tus datos personales', 'Bu yerda shaxsiy ma’lumotlaringiz'];

/** The sections of a buyer's profile, and what is in each. */
const sections: readonly { key: ProfileSection; icon: IconName; title: Texts; hint: Texts }[] = [
  {
    key: 'personal',
    icon: 'user-round',
    title: ['Name and date of birth', 'Имя и дата рождения', 'Ном ва санаи таваллуд', 'Nombre y fecha de nacimiento', 'Ism va tug‘ilgan sana'],
    hint: ['Personal details', 'Личные данные', 'Маълумоти шахсӣ', 'Datos personales', 'Shaxsiy ma’lumotlar'],
  },
  {
    key: 'contact',
    icon: 'phone',
    title: ['Phone', 'Телефон', 'Телефон', 'Teléfono', 'Telefon'],
    hint: ['Contact and verification', 'Связь и подтверждение', 'Тамос ва тасдиқ', 'Contacto y verificación', 'Aloqa va tasdiqlash'],
  },
  {
    key: 'addresses',
    icon: 'map-pin',
    title: ['Addresses', 'Адреса', 'Суроғаҳо', 'Direcciones', 'Manzillar'],
    hint: ['Home, work and other places', 'Дом, работа и другие места', 'Хона, кор ва ҷойҳои дигар', 'Casa, trabajo y otros lugares', 'Uy, ish va boshqa joylar'],
  },
  {
    key: 'photo',
    icon: 'camera',
    title: ['Profile photo', 'Фото профиля', 'Акси профил', 'Foto de perfil', 'Profil fotosi'],
    hint: ['Add or change your photo', 'Добавить или сменить фото', 'Илова ё иваз кардани акс', 'Agregar o cambiar tu foto', 'Fotoni qo‘shish yoki almashtirish'],
  },
];

/**
 * A `languageControl` that is a React element is cloned with `iconOnly` set, since its row already
 * names the language; the element has to understand that prop. Anything else, such as plain text,
 * is shown as it is. Without `onAccess` the last row is left out.
 */
type IndexProps = {
  language: string;
  onOpen: (section: ProfileSection) => void;
  onAccess?: (() => void) | undefined;
  languageControl?: ReactNode;
};

/** What a buyer tells about themselves, section by section. */
export const BuyerProfileIndex = ({ language, onOpen, onAccess, languageControl }: IndexProps) => (
  <View>
    <View style={[bs.row, styles.head]}>
      <View style={styles.face}>
        <ZunaIcon name="user-round" size={28} />
      </View>
      <View style={styles.texts}>
        <ZunaText role="heading" style={bs.heading}>
          {buyerText(language, 'personal')}
        </ZunaText>
        <ZunaText style={bs.muted}>{textIn(manage, language)}</ZunaText>
      </View>
    </View>
    {sections.map(({ key, icon, title, hint }) => (
      <ListRow key={key} icon={icon} title={textIn(title, language)} detail={textIn(hint, language)} onPress={() => onOpen(key)} />
    ))}
    {languageControl && (
      <View style={styles.language}>
        <IconTile name="languages" />
        <ZunaText style={[styles.title, styles.texts]}>
          {presentationText(language, 'language')} · {languageName(language)}
        </ZunaText>
        {isValidElement<{ iconOnly?: boolean }>(languageControl) ? cloneElement(languageControl, { iconOnly: true }) : languageControl}
      </View>
    )}
    {onAccess && <ListRow icon="lock-keyhole" title={completionText(language, 'access')} onPress={onAccess} />}
  </View>
);

/**
 * `Addresses` shows this in place of its help notice when the saved list is empty. An address that
 * was begun and not saved doesn't count, so the panel stays until the first save.
 */
export const BuyerAddressEmpty = ({ language }: { language: string }) => (
  <View style={styles.empty}>
    <IconTile name="map-pin" size={24} />
    <ZunaText role="heading" style={bs.heading}>
      {addressText(language, 'none')}
    </ZunaText>
    <ZunaText style={[bs.muted, styles.centred]}>{addressText(language, 'help')}</ZunaText>
  </View>
);

/**
 * `texts` takes the width that is left, which pushes the language control to the end of its row.
 * The radius of `face` is half its side, 28 of 56, which makes it a circle. `centred` is needed
 * beside `empty`, because `alignItems` centres the block of text but not the lines within it.
 */
const styles = StyleSheet.create({
  head: { gap: 14, paddingVertical: 12 },
  face: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
  language: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 76, borderBottomWidth: 1, borderColor: colors.border },
  texts: { flex: 1 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  empty: { alignItems: 'center', gap: 6, padding: 24, borderWidth: 1, borderColor: colors.border, borderRadius: 14 },
  centred: { textAlign: 'center' },
});
