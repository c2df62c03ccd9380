/*
 * Draws the plain controls of the access screens: a button, running text, an input with an
 * optional fixed prefix, and a heading. They keep no state; values and callbacks come in as props
 * and go straight to the underlying components. In the text, input and heading the caller's style
 * stands first in the list, so where both set the same property the shared style wins. A caller
 * can therefore add properties such as margins but cannot replace what the shared style sets.
 */
import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { useWorkVisual } from '../../ui/look/work';
import { buyerColors, colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaText, ZunaTextInput } from '../../ui/tokens/ZunaText';

type ButtonProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  /**
   * Left out, the button gets the secondary look.
   */
  variant?: 'primary' | 'secondary';
  /**
   * Matters for a primary button alone, where it sets the accent colours and a dark spinner.
   */
  buyer?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * A loading button still takes presses unless it is disabled too, so the caller must set both to
 * block them.
 */
export function Button({ label, onPress, disabled = false, loading = false, variant, buyer = false, style }: ButtonProps) {
  // Outside a work visual this is undefined, and the shared styles serve instead.
  const work = useWorkVisual()?.look.styles;
  const look = work ?? s;
  const primary = variant === 'primary';
  const accent = { backgroundColor: buyerColors.accent, borderColor: buyerColors.accent };
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={loading}
      disabled={disabled}
      onPress={onPress}
      style={[style, look.button, primary ? buyer && accent : look.secondary, row, disabled && { opacity: 0.4 }]}
    >
      {loading && <ActivityIndicator color={primary && !buyer && !work ? colors.surface : colors.text} />}
      <ZunaText style={[s.buttonText, { flexShrink: 1, textAlign: 'center' }]}>{label}</ZunaText>
    </Pressable>
  );
}

/**
 * Stands after the look in the button's style list, so its zero vertical margin replaces one set
 * there or by the caller.
 */
const row = { flexDirection: 'row', gap: 10, marginVertical: 0 } as const;

type CopyProps = { children: ReactNode; tone?: 'muted' | 'error'; style?: StyleProp<TextStyle> };

/** An error is announced when it is shown. */
export const Copy = ({ children, tone, style }: CopyProps) => (
  <ZunaText accessibilityLiveRegion={tone === 'error' ? 'polite' : 'none'} style={[style, tone === 'muted' ? s.muted : s.text]}>
    {children}
  </ZunaText>
);

type InputProps = ComponentProps<typeof ZunaTextInput> & { lead?: string; lockedPrefix?: string };

/**
 * The font scale limit is taken out here so that it does not reach the input with the other props.
 * Those are spread after the label and placeholder colour, so a caller may replace both.
 */
export function Input({ lead, lockedPrefix = lead, style, maxFontSizeMultiplier: _limit, ...input }: InputProps) {
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
      {lockedPrefix && <ZunaText style={s.text}>{lockedPrefix}</ZunaText>}
      <ZunaTextInput
        aria-label={input.placeholder}
        placeholderTextColor={colors.muted}
        {...input}
        style={[style, s.input, { flex: 1, minWidth: 0, paddingHorizontal: 14 }]}
      />
    </View>
  );
}

export const Title = ({ children, style }: { children: ReactNode; style?: StyleProp<TextStyle> }) => (
  <ZunaText role="heading" aria-level={2} style={[style, s.heading]}>
    {children}
  </ZunaText>
);
