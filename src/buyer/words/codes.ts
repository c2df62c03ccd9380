import type { TextKey, Translate } from '../../ui/words/language';

/** The text of a server's code, or another one where the app knows none. */
export function codeText(t: Translate, key: string, otherwise: TextKey): string {
  const text = t(key as TextKey);
  return text === key ? t(otherwise) : text;
}
