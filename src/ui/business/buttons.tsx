import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ButtonProps } from '../controls/Button';
import { Press } from '../controls/Press';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';

type Props = { /** A kit button. */ children: ReactElement<ButtonProps> };

/** Draws a button as a line of text. */
export function BusinessInlineAction({ children }: Props) {
  const { title, disabled, onPress } = children.props;
  if (!useBusinessVisual()) return children;
  return (
    <Press label={title} disabled={disabled} onPress={() => onPress?.()} style={styles.inline}>
      <ZunaText style={styles.inlineText}>{title}</ZunaText>
    </Press>
  );
}

/** Draws a button as a chip; chosen when it isn't a secondary one. */
export function BusinessPill({ children }: Props) {
  const { title, disabled, onPress, secondary } = children.props;
  if (!useBusinessVisual()) return children;
  const selected = secondary === false;
  return (
    <Press
      label={title}
      aria-selected={selected}
      disabled={disabled}
      onPress={() => onPress?.()}
      style={styles.pillTouch}
    >
      <View style={[styles.pill, selected && styles.pillSelected]}>
        <ZunaText style={[styles.pillText, selected && styles.pillTextSelected]}>{title}</ZunaText>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  inline: { minHeight: 44, paddingVertical: 12, marginTop: 18 },
  inlineText: { fontSize: 14, lineHeight: 21, fontWeight: '600' },
  pillTouch: { minHeight: 44, justifyContent: 'center', borderRadius: 18 },
  pill: {
    minHeight: 34,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.surface,
    paddingHorizontal: 14,
    paddingVertical: 6,
    justifyContent: 'center',
  },
  pillSelected: { borderColor: colors.text, backgroundColor: colors.text },
  pillText: { fontSize: 13, lineHeight: 19, fontWeight: '600' },
  pillTextSelected: { color: colors.surface },
});
