/*
 * Draws an arrow that points down while closed and, turned by half a circle, up while open.
 */
import { StyleSheet } from 'react-native';
import { ZunaIcon } from '../tokens/ZunaIcon';

/** Says whether what stands below is open. */
export const Chevron = ({ open, size = 22, color }: { open: boolean; size?: number; color?: string }) => (
  <ZunaIcon name="chevron-down" size={size} color={color} style={open && styles.open} />
);

const styles = StyleSheet.create({ open: { transform: [{ rotate: '180deg' }] } });
