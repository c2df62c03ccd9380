import { StyleSheet, View } from 'react-native';
import { useLook } from '../look/useLook';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';

type Props = {
  title: string;
  value: unknown;
  /** What the value is, where it isn't a plain one. */
  date?: boolean;
  timeZone?: string;
  zone?: boolean;
  reason?: boolean;
  userText?: boolean;
  /** It is what one comes to see. */
  strong?: boolean;
  /** Nobody knows it. */
  unknown?: boolean;
};

export function Value({ title, value, date, timeZone, zone, reason, userText, strong, unknown }: Props) {
  const { styles, words } = useLook();
  const kind = date ? 'date' : zone ? 'zone' : reason ? 'reason' : userText ? 'name' : 'label';
  return (
    <View style={styles.value}>
      <ZunaText style={styles.valueTitle}>{words.title(title)}</ZunaText>
      <ZunaText selectable style={[styles.valueText, strong && own.strong, unknown && own.unknown]}>
        {words[kind](value, timeZone)}
      </ZunaText>
    </View>
  );
}

const own = StyleSheet.create({
  strong: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  unknown: { fontSize: 13, lineHeight: 19, color: colors.muted },
});
