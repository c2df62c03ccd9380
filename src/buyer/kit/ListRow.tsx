/*
 * Draws a row with an icon tile, its texts and a chevron. The whole row is a single press target,
 * and children go inside it, below the detail, so they suit further text better than controls with
 * presses of their own.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconTile } from '../../ui/controls/IconTile';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { bs } from './styles';

type Props = PropsWithChildren<{ icon: IconName; title: string; detail?: string | undefined; hint?: string; disabled?: boolean; onPress: () => void }>;

/** One thing in a list, and the way to it. */
export const ListRow = ({ icon, title, detail, hint, disabled = false, onPress, children }: Props) => (
  <Press accessibilityHint={hint} disabled={disabled} onPress={onPress} style={styles.row}>
    <IconTile name={icon} />
    <View style={styles.texts}>
      <ZunaText numberOfLines={2} style={styles.title}>
        {title}
      </ZunaText>
      {detail && <ZunaText style={bs.muted}>{detail}</ZunaText>}
      {children}
    </View>
    <ZunaIcon name="chevron-right" size={21} color={colors.muted} />
  </Press>
);

/**
 * The texts take the room left between tile and chevron, and minWidth 0 lets them shrink to it, so
 * a long title wraps and is cut after two lines. The row's height is a minimum and grows with its
 * children.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 76, paddingVertical: 8, borderBottomWidth: 1, borderColor: colors.border },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
