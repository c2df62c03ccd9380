/*
 * Draws a row of tabs, each an icon in a pill above its label. It keeps no state: a press reports
 * the tab's id, and the highlight moves when the caller passes that id back as `selected`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { Press } from './Press';

export type Tab = {
  /**
   * Serves as the React key and is compared with `selected`, so it must be unique in the bar.
   */
  id: string;
  icon: ReactNode;
  label: string;
  /** Where the spoken name is longer. */
  spoken?: string;
  disabled?: boolean;
};

type Props = {
  tabs: readonly Tab[];
  /**
   * An id that no tab has leaves all of them unmarked.
   */
  selected: string;
  /**
   * Called for the tab already selected too; the caller decides what that means.
   */
  onSelect: (id: string) => void;
  look: { bar: StyleProp<ViewStyle>; tab: StyleProp<ViewStyle>; text: StyleProp<TextStyle> };
};

/** The places of an app, at the foot of its pages. */
export const TabBar = ({ tabs, selected, onSelect, look }: Props) => (
  <View role="tablist" style={look.bar}>
    {tabs.map(({ id, icon, label, spoken = label, disabled }) => (
      <Press
        key={id}
        role="tab"
        label={spoken}
        aria-selected={id === selected}
        disabled={disabled}
        onPress={() => onSelect(id)}
        style={look.tab}
      >
        <View style={[styles.pill, id === selected && styles.selected]}>{icon}</View>
        <ZunaText adjustsFontSizeToFit numberOfLines={1} style={[look.text, id === selected && styles.strong]}>
          {label}
        </ZunaText>
      </Press>
    ))}
  </View>
);

/**
 * The pill has its size whether selected or not, so the icons don't shift when the choice changes.
 */
const styles = StyleSheet.create({
  pill: { width: 44, height: 32, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colors.soft },
  strong: { fontWeight: '600' },
});
