export const zunaColors = {
  canvas: '#FAF9F5',
  surface: '#FFFFFF',
  text: '#191B18',
  muted: '#697067',
  border: '#E4E7DF',
  accent: '#FFD43B',
  soft: '#FFF4C0',
  pale: '#F0F1EB',
  success: '#24754B',
  danger: '#B43E32',
  warning: '#8A5A00',
} as const;

/** One set of colours, whatever the place: each appearance knows it by a name of its own. */
export {
  zunaColors as buyerColors,
  zunaColors as businessColors,
  zunaColors as colors,
  zunaColors as workColors,
};

/** The brand's measures, in points. */
export const zunaMetrics = { pageMargin: 20, gap: 12, control: 52, field: 50, touch: 44, navigation: 74 } as const;
