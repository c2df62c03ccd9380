/*
 * Builds the style sheets that buyer pages share, from three small helpers and the colour tokens.
 * The helpers are spread into entries when the module loads, and a key written after a spread
 * replaces the spread one. The sheets reuse names such as page, row and muted with other values,
 * so a mix-up still compiles: page has a gap of 14 in bs, 5 in os and 20 in cp. Some entries, such
 * as pillSelected, hold just the differences and need their base style beneath them. Circles
 * depend on a radius of half the side: stageIcon is 26 wide with radius 13.
 */
import { StyleSheet } from 'react-native';
import { buyerColors as colors } from '../../ui/tokens/colors';

/**
 * A minimum and not a fixed height, so that a control grows with larger text or a second line
 * instead of clipping it. It says nothing of width: bs.iconButton and os.more add minWidth 44
 * themselves, as a lone icon or a short count would otherwise leave them narrow.
 */
const touch = { minHeight: 44 } as const;
/**
 * Draws all four sides, which is why entries with a line on one side, such as bs.footer, set their
 * own width. Spread it before a differing borderColor, as cp.checkbox does, or the usual colour
 * wins. bs.pillSelected changes the border's colour and not its width, so a pill keeps its size
 * when it is selected.
 */
const edge = { borderWidth: 1, borderColor: colors.border } as const;
const text = (fontSize: number, lineHeight: number) => ({ fontSize, lineHeight, color: colors.text });

/** How buyers shop: headers, lists of places and goods, the bar at the foot. */
export const bs = StyleSheet.create({
  page: { gap: 14 },
  header: { paddingHorizontal: 20, paddingTop: 10, paddingBottom: 6, backgroundColor: colors.canvas },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  muted: { ...text(13, 19), color: colors.muted },
  small: text(11, 16),
  body: text(14, 21),
  heading: { ...text(17, 24), fontWeight: '700' },
  iconButton: { ...touch, minWidth: 44, alignItems: 'center', justifyContent: 'center' },

  footer: { borderTopWidth: 1, borderColor: colors.border, backgroundColor: colors.surface },
  nav: { flexDirection: 'row', paddingHorizontal: 4 },
  navItem: { flex: 1, minHeight: 59, alignItems: 'center', justifyContent: 'center', gap: 2 },
  navText: { ...text(11.5, 16), textAlign: 'center' },
  basketBar: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    margin: 8,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: colors.text,
  },
  basketText: { ...text(14, 20), fontWeight: '700', color: colors.surface, flexShrink: 1 },
  basketArrow: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.accent },

  shortcuts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  shortcut: { ...edge, width: '47%', flexGrow: 1, minHeight: 70, borderRadius: 12, padding: 12, gap: 6, backgroundColor: colors.surface },
  state: { padding: 20, gap: 8, borderRadius: 12, alignItems: 'center', backgroundColor: colors.pale },
  hero: { flexDirection: 'row', minHeight: 136, borderRadius: 14, overflow: 'hidden', backgroundColor: colors.soft },
  heroTitle: { ...text(20, 27), fontWeight: '700' },
  heroText: text(13, 19),
  placePhoto: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4, backgroundColor: colors.pale },

  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  productTile: { width: '50%', flexGrow: 0, flexShrink: 0 },
  productName: { ...text(14, 20), fontWeight: '600', minHeight: 40 },
  tilePrice: { ...text(14, 20), fontWeight: '700' },
  price: { ...text(17, 24), fontWeight: '700' },
  productTitle: { ...text(22, 30), fontWeight: '700' },
  pill: { ...touch, ...edge, paddingHorizontal: 14, borderRadius: 22, justifyContent: 'center', backgroundColor: colors.surface },
  pillSelected: { backgroundColor: colors.text, borderColor: colors.text },
  pillText: text(13, 19),
  pillSelectedText: { color: colors.surface },
  purchaseRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { ...text(11, 16), alignSelf: 'flex-start', paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8, overflow: 'hidden', backgroundColor: colors.pale },
});

/** How their orders look. */
export const os = StyleSheet.create({
  page: { gap: 5 },
  title: { ...text(24, 34), fontWeight: '700' },
  heading: { ...text(16, 23), fontWeight: '700' },
  body: text(15, 21),
  muted: { ...text(13, 18), color: colors.muted },
  small: text(13, 18),
  row: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  card: { ...edge, borderRadius: 14, padding: 16, gap: 8, backgroundColor: colors.surface },
  badge: {
    maxWidth: '40%',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '600',
    color: colors.success,
    backgroundColor: '#E3F2E9',
  },
  progress: { flexDirection: 'row', gap: 6, marginVertical: 8 },
  // As wide as its word, so that the longest of them fits.
  stage: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto', alignItems: 'center', gap: 4 },
  stageIcon: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.pale },
  stageLabel: { ...text(11.5, 16), textAlign: 'center' },
  message: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12, borderRadius: 12, backgroundColor: colors.soft },
  products: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  previewProducts: { flexDirection: 'row', gap: 3 },
  previewProduct: { width: 44 },
  product: { flex: 1 },
  productFull: { width: '30%' },
  more: { ...touch, minWidth: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 10, backgroundColor: colors.pale },
  pager: { ...touch, ...edge, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, paddingHorizontal: 14, borderRadius: 12 },
  filter: { ...touch, paddingHorizontal: 16, borderRadius: 14, justifyContent: 'center', backgroundColor: colors.pale },
});

/** How they check out. */
export const cp = StyleSheet.create({
  page: { gap: 20 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  pill: { ...edge, maxWidth: '100%', minHeight: 34, paddingVertical: 4, paddingHorizontal: 14, borderRadius: 17, justifyContent: 'center', backgroundColor: colors.surface },
  pillText: text(13, 19),
  heading: { ...text(16, 23), fontWeight: '600' },
  muted: { ...text(13, 20), color: colors.muted },
  body: text(14, 21),
  action: { minHeight: 90, flexDirection: 'row', alignItems: 'center', gap: 12, borderBottomWidth: 1, borderColor: colors.border },
  icon: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.pale },
  notice: { flexDirection: 'row', gap: 10, padding: 14, borderRadius: 12, backgroundColor: colors.pale },
  consent: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  checkbox: { ...edge, borderColor: colors.muted, width: 24, height: 24, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  link: { ...touch, justifyContent: 'center' },
  summary: { gap: 8 },
});
