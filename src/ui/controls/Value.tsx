import { View } from 'react-native';
import { useLook } from '../look/useLook';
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
};

export function Value({ title, value, date, timeZone, zone, reason, userText }: Props) {
  const { styles, words } = useLook();
  const kind = date ? 'date' : zone ? 'zone' : reason ? 'reason' : userText ? 'name' : 'label';
  return (
    <View style={styles.value}>
      <ZunaText style={styles.valueTitle}>{words.title(title)}</ZunaText>
      <ZunaText selectable style={styles.valueText}>
        {words[kind](value, timeZone)}
      </ZunaText>
    </View>
  );
}
