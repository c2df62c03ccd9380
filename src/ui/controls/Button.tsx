/*
 * Draws the app's button in whatever look surrounds it. The look gives the base styles and the
 * wording of the title; contexts and props then lay their own styles over them, the later over the
 * earlier. The same shown text is spoken, drawn and handed to useTap.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import { BusinessMenuContext, MainActionContext } from '../look/visual';
import { BuyerShoppingContext } from '../look/preview';
import { useLook } from '../look/useLook';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { useTap } from './Foot';
import { Press } from './Press';

export type ButtonProps = {
  title: string;
  onPress?: () => void;
  disabled?: boolean;
  /**
   * Gives the button the quieter style that options also get.
   */
  secondary?: boolean;
  /** It is one of several options: whether it is the chosen one. */
  chosen?: boolean;
  /** Shows the title as it stands. */
  literal?: boolean;
  /** The title is a name that a person gave. */
  userText?: boolean;
  compact?: boolean;
  /** "primary" is the main action of a preview for buyers. */
  presentation?: string;
};

export function Button({ title, onPress, disabled, secondary, chosen, literal, userText, compact, presentation }: ButtonProps) {
  const { name, styles: look, words } = useLook();
  const inMenu = use(BusinessMenuContext) && name === 'business';
  // Compared with undefined, so a shopping context that holds null or false still counts. Outside
  // one, "primary" changes nothing.
  const main = use(BuyerShoppingContext) !== undefined && presentation === 'primary';
  // Being an option is enough: chosen={false} gets the secondary style too, without the check
  // mark.
  const isPlain = use(MainActionContext) || secondary || chosen !== undefined;
  // The literal title wins over userText when both are set.
  const shown = literal ? title : userText ? words.name(title) : words.label(title);
  // While early is set the button can't be pressed, but it doesn't look disabled, since
  // whenDisabled asks for disabled alone.
  const { early, onPressIn } = useTap(shown);
  return (
    <Press
      label={shown}
      aria-selected={chosen}
      disabled={disabled || early}
      onPressIn={onPressIn}
      onPress={() => onPress?.()}
      style={[
        look.button,
        isPlain && look.secondary,
        inMenu && styles.inMenu,
        compact && styles.compact,
        main && styles.main,
        chosen && [styles.checked, s.chosen],
      ]}
      whenDisabled={disabled === true && (main ? styles.mainDisabled : look.disabled)}
    >
      <ZunaText
        style={[
          look.buttonText,
          compact && look.compactText,
          main && styles.mainText,
          main && disabled && styles.muted,
          inMenu && styles.menuText,
        ]}
      >
        {shown}
      </ZunaText>
      {chosen && <ZunaIcon name="check" size={20} />}
    </Press>
  );
}

/**
 * The order in the style array settles conflicts. A button that is both compact and main is 52
 * high, not 44, but keeps the vertical padding of 4 that main doesn't set.
 */
const styles = StyleSheet.create({
  inMenu: { marginVertical: 0 },
  menuText: { fontSize: 14, lineHeight: 20 },
  compact: { minHeight: 44, paddingVertical: 4, paddingHorizontal: 10, marginVertical: 1 },
  main: { minHeight: 52, marginVertical: 0, borderRadius: 12 },
  mainText: { fontSize: 16, lineHeight: 23 },
  mainDisabled: { backgroundColor: colors.pale, borderColor: colors.pale },
  checked: { flexDirection: 'row', gap: 8 },
  muted: { color: colors.muted },
});
