/*
 * Turns a state's code into the translated text of a chip, with a fallback that depends on the
 * look.
 */
import { useLook } from '../look/useLook';
import { ZunaText } from '../tokens/ZunaText';
import type { TextKey, Translate } from '../words/language';

/** The chip of a state. */
export function Status({ value, t }: { value: string | null | undefined; t: Translate }) {
  const { name, styles, words } = useLook();
  // Null, undefined and an empty string all become UNKNOWN.
  const key: TextKey = `tolvar.state.${value || 'UNKNOWN'}`;
  const text = t(key);
  // Used when `t` answers with the key itself, which counts as having no translation.
  const unknown = name === 'business' ? words.label(value) : t('tolvar.pending');
  return <ZunaText style={styles.status}>{text === key ? unknown : words.title(text)}</ZunaText>;
}
