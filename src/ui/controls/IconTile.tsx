/*
 * Centres an icon on a pale rounded square. `compact` shrinks only the ground, from 42 to 32,
 * while the icon keeps its `size`.
 */
import { StyleSheet, View } from 'react-native';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';

/**
 * Without `color` the icon gets undefined and the choice is left to ZunaIcon.
 */
type Props = { name: IconName; size?: number; color?: string; compact?: boolean };

/** The quiet ground on which the icon of a row stands. */
export const IconTile = ({ name, size = 21, color, compact = false }: Props) => (
  <View style={[styles.tile, compact && styles.compact]}>
    <ZunaIcon name={name} size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({
  tile: {
    width: 42,
    height: 42,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.pale,
  },
  compact: { width: 32, height: 32, borderRadius: 10 },
});
