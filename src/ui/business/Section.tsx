/*
 * Shows a pressable header with an arrow, and below it content that can be hidden. Whether it is
 * open is decided by the caller, who must change open in answer to onToggle; a press alone alters
 * nothing here.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Chevron } from '../controls/Chevron';
import { Hidden } from '../controls/Hidden';
import { Press } from '../controls/Press';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';

type Props = {
  title: string;
  summary?: string;
  /** Before the title. */
  lead?: ReactNode;
  /** Between the title and the arrow. */
  aside?: ReactNode;
  open: boolean;
  onToggle: () => void;
  /**
   * This goes to the header, not to the whole section, and comes after the header's own style, so
   * it wins where both set the same property.
   */
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /** Whether the content stays mounted while the section is closed. */
  keepMounted?: boolean;
  /**
   * While closed, these are hidden but stay mounted by default. With keepMounted false they are
   * removed, and whatever state they held is lost when the section closes.
   */
  children: ReactNode;
};

/** A header that opens and closes what stands below it. */
export const Section = ({ title, summary, lead, aside, open, onToggle, style, titleStyle, keepMounted = true, children }: Props) => (
  <View style={styles.section}>
    <Press aria-expanded={open} onPress={onToggle} style={[styles.header, style]}>
      {lead}
      <View style={styles.texts}>
        <ZunaText style={titleStyle}>{title}</ZunaText>
        {Boolean(summary) && <ZunaText style={styles.summary}>{summary}</ZunaText>}
      </View>
      {aside}
      <Chevron open={open} />
    </Press>
    {(keepMounted || open) && <Hidden when={!open} style={styles.content}>{children}</Hidden>}
  </View>
);

const styles = StyleSheet.create({
  section: { marginBottom: 8 },
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1 },
  content: { paddingTop: 8, gap: 8 },
  summary: { fontSize: 13, lineHeight: 18, color: colors.muted },
});
