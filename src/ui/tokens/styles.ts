/*
 * Holds the shared styles for pages, texts, cards, fields and buttons, coloured from one palette.
 * Some are layers and not whole looks: `secondary` sets no size or padding, and `chosen` sets a
 * border colour without a width, so it needs a bordered style beneath. The sizes are written out
 * here, so a change in zunaMetrics doesn't reach them.
 */
import { StyleSheet } from 'react-native';
import { zunaColors as colors } from './colors';

/**
 * Spread first wherever it is used, so a style can still override the border with keys of its own.
 */
const edge = { borderWidth: 1, borderColor: colors.border } as const;

/** The kit's styles, under every appearance. */
export const s = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.canvas },
  content: { padding: 20 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, marginVertical: 3 },
  title: { color: colors.text, fontSize: 24, lineHeight: 34, fontWeight: '700', flexShrink: 1 },
  heading: { color: colors.text, fontSize: 18, lineHeight: 26, fontWeight: '600', marginBottom: 6 },
  card: { ...edge, backgroundColor: colors.surface, borderRadius: 12, padding: 16, marginVertical: 5 },
  text: { color: colors.text, fontSize: 16, lineHeight: 23, flexShrink: 1 },
  muted: { color: colors.muted, fontSize: 13 },
  error: { color: colors.danger, fontSize: 14 },
  notice: { color: colors.text, fontSize: 14, lineHeight: 20, marginVertical: 4 },
  field: { marginVertical: 4 },
  input: {
    ...edge,
    color: colors.text,
    backgroundColor: colors.surface,
    borderRadius: 12,
    padding: 8,
    fontSize: 16,
    minHeight: 50,
  },
  button: {
    minHeight: 52,
    padding: 12,
    backgroundColor: colors.accent,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: 3,
  },
  secondary: { ...edge, backgroundColor: colors.surface },
  /** Of several options, the one that is taken. */
  chosen: { borderColor: colors.accent, backgroundColor: colors.soft },
  buttonText: { color: colors.text, fontSize: 16, fontWeight: '600' },
});
