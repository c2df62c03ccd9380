import type { TextKey, Translate } from '../../ui/words/language';

/** The text of a server's code, or another one where the app knows none. */
export function codeText(t: Translate, key: string, otherwise: TextKey): string {
  const text = t(key as TextKey);
  return text === key ? t(otherwise) : text;
}

/** What one of the sums is for that an order consists of. */
export const componentText = (t: Translate, kind: string): string => codeText(t, `tolvar.expense.component.${kind}`, 'tolvar.expense.otherService');
