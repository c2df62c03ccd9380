/*
 * Draws a labelled switch whose state belongs to the caller. A press sends the opposite of `value`
 * to `onChange`, and the thumb moves only once the new value comes back as a prop.
 */
import { StyleSheet, View } from 'react-native';
import { useLook } from '../look/useLook';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { Press } from './Press';

export type ToggleProps = {
  title: string;
  /** Shown in place of the title, which is then only spoken. */
  label?: string;
  /** What it means as it stands now. */
  detail?: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
};

/** A switch: its whole row turns it. */
export function Toggle({ title, label, detail, value, onChange, disabled }: ToggleProps) {
  const { styles: look, words } = useLook();
  // The spoken name, and the shown one unless `label` is given. A `label` is drawn as it is,
  // without passing through `words.title`.
  const name = words.title(title);
  return (
    <Press
      role="switch"
      label={name}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={look.toggle}
    >
      <View style={styles.texts}>
        <ZunaText style={look.toggleTitle}>{label ?? name}</ZunaText>
        {detail && <ZunaText style={look.label}>{detail}</ZunaText>}
      </View>
      <View style={[styles.track, value && [styles.on, look.trackOn]]}>
        <View style={[styles.thumb, value && look.thumbOn]} />
      </View>
    </Press>
  );
}

/**
 * Border and padding take 4 from each side of the track, leaving 40 by 20 for a thumb of 20. `on`
 * moves it to the right end through `alignItems`, which works sideways because the track keeps the
 * default column direction.
 */
const styles = StyleSheet.create({
  texts: { flex: 1 },
  track: {
    width: 48,
    height: 28,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.muted,
    backgroundColor: colors.border,
    padding: 3,
  },
  on: { alignItems: 'flex-end' },
  thumb: { width: 20, height: 20, borderRadius: 10, backgroundColor: colors.surface },
});
