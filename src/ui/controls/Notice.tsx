import { useLook } from '../look/useLook';
import { ZunaText } from '../tokens/ZunaText';

export function Notice({ text }: { text: string }) {
  const { styles, words } = useLook();
  return (
    <ZunaText accessibilityLiveRegion="polite" style={styles.notice}>
      {words.notice(text)}
    </ZunaText>
  );
}
