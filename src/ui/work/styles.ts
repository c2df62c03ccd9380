/*
 * Holds the measures, shared style pieces and two style sheets that the work screens draw from,
 * with nearly all colours taken from the work palette. `w` and `wp` are separate sheets that reuse
 * some names for different things: `w.section` only sets a margin, while `wp.section` styles text.
 * Of the measures, `touch` feeds `disclosureButton` here, but other heights of 48 are written out,
 * so changing the token does not move them. `wp.accent` is meant to be listed after `wp.panel`,
 * whose border and background colours it replaces.
 */
import { StyleSheet } from 'react-native';
import { workColors as colors } from '../tokens/colors';

/** The measures of the work look, in points. */
export const workTokens = { radius: 16, fieldRadius: 12, spacing: 12, touch: 48, heading: 22, body: 15, small: 13 } as const;

/**
 * Spread into boxes that hold an icon or a short text, to centre it both ways; the size comes from
 * each style itself. `as const` keeps `'center'` a literal type, as a plain `string` would not be
 * accepted as an alignment.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * A thin line round all four sides, for cards, panels and chips. It is spread first, so a key
 * written after it in the same style would win. `bottomNav` needs a line only at its top and
 * therefore sets its own border.
 */
const edge = { borderWidth: 1, borderColor: colors.border } as const;

/** What is chosen, and what matters most. */
const highlight = '#FFF3BD';

/** The styles of the work app's building blocks. */
export const w = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 20, backgroundColor: colors.canvas },
  brand: { fontSize: 22, fontWeight: '800', color: colors.text },
  pageTitle: { fontSize: 14, lineHeight: 20, color: colors.muted, marginTop: 2 },
  iconButton: { ...centred, minWidth: 48, minHeight: 48 },
  roleCard: {
    ...edge,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 12,
    padding: 16,
    marginBottom: 10,
    minHeight: 96,
    backgroundColor: colors.surface,
  },
  roleIcon: { ...centred, width: 48, height: 48, borderRadius: 14, backgroundColor: colors.soft },
  roleTitle: { fontSize: 19, lineHeight: 26, fontWeight: '700', color: colors.text, marginBottom: 4 },
  secondary: { fontSize: 14, lineHeight: 20, color: colors.muted, flexShrink: 1 },
  section: { marginVertical: 8 },
  sectionTitle: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: colors.text, marginBottom: 8 },
  bottomNav: {
    flexDirection: 'row',
    flexShrink: 0,
    gap: 4,
    minHeight: 74,
    padding: 8,
    borderTopWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  navButton: { ...centred, flex: 1, minWidth: 48, minHeight: 56, borderRadius: 12, gap: 3 },
  navText: { fontSize: 12, lineHeight: 16, color: colors.text, textAlign: 'center' },
  disclosure: { marginVertical: 4 },
  disclosureButton: { flexDirection: 'row', alignItems: 'center', gap: 8, minWidth: 48, minHeight: workTokens.touch },
  metric: { flex: 1, minWidth: 110 },
  metricValue: { fontSize: 18, lineHeight: 25, fontWeight: '700', color: colors.text, marginTop: 4 },
  progress: { padding: 12, borderRadius: 14, marginBottom: 10, backgroundColor: colors.soft },
});

/** The styles of the work app's pages. */
export const wp = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 20, paddingTop: 16, paddingBottom: 8 },
  back: { ...centred, minWidth: 44, minHeight: 44 },
  title: { fontSize: 24, lineHeight: 34, fontWeight: '700', marginTop: 5 },
  subtitle: { fontSize: 13, lineHeight: 18, color: colors.muted },
  primary: { paddingHorizontal: 20, paddingVertical: 8, backgroundColor: colors.canvas },
  row: { minHeight: 88, gap: 14 },
  rowIcon: { ...centred, width: 40, height: 40, borderRadius: 12, backgroundColor: colors.pale },
  rowTitle: { fontSize: 16, lineHeight: 23, fontWeight: '600' },
  detail: { fontSize: 13, lineHeight: 19, color: colors.muted },
  section: { fontSize: 18, lineHeight: 26, fontWeight: '700', marginTop: 24 },
  panel: {
    ...edge,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 12,
    borderRadius: 12,
    padding: 16,
    marginVertical: 5,
    backgroundColor: colors.surface,
  },
  accent: { borderColor: highlight, backgroundColor: highlight },
  value: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 12, paddingVertical: 8 },
  chipRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { ...edge, ...centred, minHeight: 36, borderRadius: 18, paddingHorizontal: 14, backgroundColor: colors.surface },
  chipText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
});
