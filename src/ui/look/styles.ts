/*
 * Builds the style tables that controls draw themselves with, one entry for each part of a
 * control. `plain` is the base and names every part; `buyer` and `business` are made from it by
 * `over`, which copies each part and then lays the appearance's own properties on top. A change in
 * `plain` therefore reaches the other two wherever they don't set the same property. The tables
 * are built once, when the module loads, and useLook.ts pairs them with words.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { b } from './business';
import type { Words } from './words';

/** What the controls ask of an appearance. */
type Part =
  | 'card' | 'heading'
  | 'button' | 'secondary' | 'disabled' | 'buttonText' | 'compactText'
  | 'field' | 'label' | 'input'
  | 'value' | 'valueTitle' | 'valueText'
  | 'toggle' | 'toggleTitle' | 'trackOn' | 'thumbOn'
  | 'notice' | 'status';

/**
 * Each part has to be present, so a control can read any of them without a check.
 */
export type LookStyles = Readonly<Record<Part, TextStyle>>;

/** How a place looks and speaks. */
export type Look = { readonly name: 'plain' | 'buyer' | 'work' | 'business'; readonly styles: LookStyles; readonly words: Words };

/** An appearance is a table laid over another: what it doesn't name stays. */
export function over(under: LookStyles, own: Partial<LookStyles>): LookStyles {
  // The parts come from `under`, so it has to be a full table: a part named in `own` alone would
  // be dropped.
  const parts = Object.keys(under) as Part[];
  // The merge goes property by property, and `own` wins. The buyer heading keeps all of
  // `s.heading` and gets `fontSize` 16. A part missing in `own` spreads `undefined`, which adds
  // nothing. A property can be replaced this way but not taken out by leaving it away.
  return StyleSheet.create(
    Object.fromEntries(parts.map(part => [part, { ...under[part], ...own[part] }])) as Record<Part, TextStyle>,
  );
}

/**
 * A part added to `Part` has to be added here too, and the other tables then inherit it.
 */
export const plain: LookStyles = {
  card: s.card,
  heading: s.heading,
  button: s.button,
  secondary: s.secondary,
  disabled: { opacity: 0.4 },
  buttonText: { ...s.buttonText, textAlign: 'center' },
  compactText: { fontSize: 14, lineHeight: 20 },
  field: { ...s.field, gap: 6 },
  label: s.muted,
  input: s.input,
  value: s.field,
  valueTitle: s.muted,
  valueText: s.text,
  toggle: { ...s.row, minHeight: 44 },
  toggleTitle: s.text,
  trackOn: { backgroundColor: colors.accent, borderColor: colors.accent },
  thumbOn: { backgroundColor: colors.surface },
  notice: s.notice,
  status: s.notice,
};

/**
 * Title and value share a line and wrap when they don't fit.
 */
const beside = { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: 8 } as const;
/**
 * The automatic left margin pushes the value to the right edge, also after it has wrapped to a
 * line of its own.
 */
const atTheEnd = { fontSize: 15, lineHeight: 21, textAlign: 'right', maxWidth: '65%', marginLeft: 'auto' } as const;

export const buyer = over(plain, {
  heading: { fontSize: 16 },
  button: { minHeight: 44, borderRadius: 13, borderWidth: 1, borderColor: colors.accent },
  secondary: { borderColor: colors.border },
  input: { minHeight: 44, borderRadius: 13, paddingHorizontal: 14 },
  value: beside,
  valueTitle: { flex: 1, minWidth: 110 },
  valueText: atTheEnd,
});

/**
 * `compactText` takes the full button text, so 15/21 replaces the plain 14/20 and compact buttons
 * are worded no smaller. `colors` is the common palette here, while the entries of `b` bring the
 * business one.
 */
export const business = over(plain, {
  card: b.card,
  heading: b.heading,
  button: b.button,
  secondary: b.secondary,
  disabled: { opacity: 0.45 },
  buttonText: b.buttonText,
  compactText: b.buttonText,
  field: b.field,
  label: b.label,
  input: b.input,
  value: b.value,
  valueTitle: { ...b.label, ...b.valueTitle },
  valueText: b.valueText,
  toggle: { minHeight: 56, justifyContent: 'space-between', flexWrap: 'nowrap', gap: 16 },
  toggleTitle: { fontSize: 15, lineHeight: 21 },
  trackOn: { backgroundColor: colors.text, borderColor: colors.text },
  thumbOn: { backgroundColor: colors.accent },
  notice: b.notice,
  status: b.status,
});
