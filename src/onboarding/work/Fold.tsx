import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Section } from '../../ui/business/Section';
import { useWorkVisual } from '../../ui/look/work';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { wp } from '../../ui/work/styles';

type Props = PropsWithChildren<{ icon?: IconName; title: string; summary?: string }>;

/** A part of a long form. The work app folds it away; elsewhere it just stands there. What is typed in it stays either way. */
export function Fold({ icon = 'user-round', title, summary, children }: Props) {
  const [open, show] = useState(false);
  if (!useWorkVisual()) return children;
  const lead = (
    <View style={wp.rowIcon}>
      <ZunaIcon name={icon} size={23} />
    </View>
  );
  return (
    <Section lead={lead} title={title} summary={summary ?? ''} open={open} onToggle={() => show(!open)} style={styles.row} titleStyle={wp.rowTitle}>
      {children}
    </Section>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 64, gap: 14, paddingVertical: 8, borderBottomWidth: 1, borderColor: colors.border } });
