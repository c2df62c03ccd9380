/*
 * Draws actions as a line of text or as a chip. The two wrappers take a button element, read its
 * props and draw a press of their own in its place, or return the button itself when there is no
 * business visual. Pill is the chip they share with the tabs here and with the choice fields of
 * forms.
 */
import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ButtonProps } from '../controls/Button';
import { Press } from '../controls/Press';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';

/**
 * The props are read off the element without rendering it, so it must be the button itself and not
 * a component that returns one.
 */
type Props = { /** A kit button. */ children: ReactElement<ButtonProps> };

/** Draws a button as a line of text. */
export function BusinessInlineAction({ children }: Props) {
  // Only these three props are carried over; anything else set on the button has no effect in this
  // form.
  const { title, disabled, onPress } = children.props;
  if (!useBusinessVisual()) return children;
  return (
    <Press label={title} disabled={disabled} onPress={() => onPress?.()} style={styles.inline}>
      <ZunaText style={styles.inlineText}>{title}</ZunaText>
    </Press>
  );
}

/**
 * The title also serves as the label, and the style is fixed, so neither can be passed.
 */
type PillProps = Omit<ComponentProps<typeof Press>, 'label' | 'style' | 'children'> & { title: string; selected: boolean };

/**
 * Here selected changes only the colours. The caller gives the role and the matching state,
 * aria-checked for a radio or aria-selected for a tab, since the two differ.
 */
export const Pill = ({ title, selected, ...press }: PillProps) => (
  <Press label={title} {...press} style={styles.pillTouch}>
    <View style={[styles.pill, selected && styles.pillSelected]}>
      <ZunaText style={[styles.pillText, selected && styles.pillTextSelected]}>{title}</ZunaText>
    </View>
  </Press>
);

type TabsProps<Id extends string> = {
  tabs: readonly (readonly [id: Id, title: string])[];
  selected: Id;
  onSelect: (id: Id) => void;
};

/** Parts of a page as a row of chips, of which one is on view. */
export const PillTabs = <Id extends string>({ tabs, selected, onSelect }: TabsProps<Id>) => (
  <View role="tablist" style={styles.pills}>
    {tabs.map(([id, title]) => (
      <Pill key={id} role="tab" title={title} selected={id === selected} aria-selected={id === selected} onPress={() => onSelect(id)} />
    ))}
  </View>
);

/** Draws a button as a chip. */
export function BusinessPill({ children }: Props) {
  // A button that says nothing of being chosen is drawn as an unselected chip.
  const { title, disabled, onPress, chosen = false } = children.props;
  if (!useBusinessVisual()) return children;
  return <Pill title={title} selected={chosen} aria-selected={chosen} disabled={disabled} onPress={() => onPress?.()} />;
}

/**
 * The chip is at least 34 high, and the padding of 5 above and below brings its touch area to 44,
 * the same as the inline action. A selected chip swaps the text and surface colours, so both its
 * styles must change together.
 */
const styles = StyleSheet.create({
  inline: { minHeight: 44, paddingVertical: 12, marginTop: 18 },
  inlineText: { fontSize: 14, lineHeight: 21, fontWeight: '600' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  pillTouch: { maxWidth: '100%', paddingVertical: 5, borderRadius: 18 },
  pill: {
    minWidth: 44,
    minHeight: 34,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.surface,
    paddingHorizontal: 14,
    paddingVertical: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pillSelected: { borderColor: colors.text, backgroundColor: colors.text },
  pillText: { fontSize: 13, lineHeight: 19, fontWeight: '600' },
  pillTextSelected: { color: colors.surface },
});
