/*
 * Builds the look named `work` from two parts: a style table laid over `plain`, and a set of word
 * functions bound to one language. The table is made once when the module loads and shared by
 * every look, while the word functions are made anew on each `workLook` call.
 */
import { colors } from '../tokens/colors';
import { buyer, type Look, over, plain } from '../look/styles';
import type { Words } from '../look/words';
import { businessDate } from '../words/dates';
import { workLabel, workNotice } from '../words/workLabel';

/**
 * The three `value` entries are taken from `buyer`, so a change there shows here as well.
 */
const styles = over(plain, {
  button: { minHeight: 48, borderRadius: 12, borderWidth: 1, borderColor: colors.accent },
  secondary: { borderColor: colors.border },
  buttonText: { fontSize: 15, lineHeight: 20 },
  compactText: { fontSize: 15, lineHeight: 20 },
  input: { minHeight: 48, paddingHorizontal: 14, backgroundColor: colors.canvas },
  value: buyer.value,
  valueTitle: buyer.valueTitle,
  valueText: buyer.valueText,
  toggle: { minHeight: 50, flexWrap: 'nowrap' },
  toggleTitle: { fontWeight: '600' },
  trackOn: { backgroundColor: colors.text, borderColor: colors.text },
  notice: { color: colors.muted },
  status: {
    alignSelf: 'flex-start',
    backgroundColor: colors.soft,
    borderRadius: 20,
    paddingHorizontal: 12,
    paddingVertical: 4,
    fontSize: 13,
    fontWeight: '600',
  },
});

/**
 * Titles, names, zones and reasons all share one `label` function; only notices and dates take
 * another way. A date needs both a value and a time zone to reach `businessDate`; with either
 * missing or empty it is labelled like any other value.
 */
function words(language: string): Words {
  const label = (value: unknown) => workLabel(value, language);
  const notice = (text: string) => workNotice(text, language);
  // Whoever is told until when something holds looks at their own clock.
  const date = (value: unknown, timeZone?: string) => (timeZone && value ? businessDate(value, language, timeZone) : label(value));
  return { title: label, label, name: label, notice, date, zone: label, reason: label };
}

/** How the family's work app looks and speaks. */
export const workLook = (language: string): Look => ({ name: 'work', styles, words: words(language) });
