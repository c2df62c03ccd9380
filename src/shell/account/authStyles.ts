/*
 * Holds the measures and colours from which the account widgets build their pages, fields, buttons
 * and chips. Several entries are meant to be laid over another: the disabled background goes on
 * top of the primary button, and the chosen colours on top of a chip, so they must come later in a
 * style list. Some sizes depend on each other. An input of 48 plus two borders of 1 fills the
 * row's 50, and its corner radius of 11 is the row's 12 less that border. A chip of 34 with 5
 * above and below gives a touch height of 44.
 */
import { StyleSheet } from 'react-native';
import { zunaColors } from '../../ui/tokens/colors';

/**
 * The palette is read once, when the module loads, so these styles do not follow a later change of
 * theme. A chosen chip uses the text colour as its background, so its label needs the surface
 * colour to stay readable.
 */
const { accent, border, canvas, muted, pale, surface, text } = zunaColors;

/** The look of the account pages. */
export const a = StyleSheet.create({
  page: { flex: 1, backgroundColor: canvas },
  brand: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 80, paddingHorizontal: 20 },
  brandText: { fontSize: 22, lineHeight: 30, fontWeight: '700', flexShrink: 1 },
  content: { width: '100%', maxWidth: 480, alignSelf: 'center', gap: 16, paddingHorizontal: 20, paddingBottom: 32 },
  heading: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  title: { flex: 1, fontSize: 26, lineHeight: 34, fontWeight: '700' },
  back: { width: 44, minHeight: 44, justifyContent: 'center' },
  field: { gap: 6 },
  label: { fontSize: 13, lineHeight: 19, color: muted },
  inputRow: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 50,
    borderWidth: 1,
    borderColor: border,
    borderRadius: 12,
    backgroundColor: surface,
  },
  input: { flex: 1, minWidth: 0, minHeight: 48, paddingHorizontal: 14, borderRadius: 11, fontSize: 16, color: text },
  inputText: { color: text, fontSize: 16, marginLeft: 14 },
  eye: { minWidth: 44, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  primary: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 52,
    borderRadius: 12,
    backgroundColor: accent,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  disabled: { backgroundColor: pale },
  buttonText: { fontSize: 16, lineHeight: 23, fontWeight: '600', textAlign: 'center', flexShrink: 1 },
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center', flexDirection: 'row', gap: 10 },
  linkText: { fontSize: 15, lineHeight: 21, fontWeight: '600', textAlign: 'center', flexShrink: 1 },
  hint: { fontSize: 14, lineHeight: 20, color: muted },
  chips: { flexDirection: 'row', flexWrap: 'wrap' },
  chipTouch: { minHeight: 44, paddingVertical: 5, paddingRight: 10 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 34,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: border,
    backgroundColor: surface,
    paddingHorizontal: 16,
  },
  chosen: { backgroundColor: text, borderColor: text },
  chipText: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
});
