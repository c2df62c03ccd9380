import type { JsonObject } from '../../base/json';

/** How a new template begins, in the order in which its fields stand. All of them are typed, so all are texts. */
export const newTemplate = {
  name: 'ZUNA',
  page: 'A4',
  orientation: 'PORTRAIT',
  label_width_mm: '94',
  label_height_mm: '64',
  columns: '2',
  rows: '4',
  margin_left_mm: '8',
  margin_top_mm: '10',
  margin_right_mm: '8',
  margin_bottom_mm: '10',
  gap_x_mm: '6',
  gap_y_mm: '3',
  padding_mm: '2',
  barcode_module_mm: '0.254',
  qr_module_mm: '0.508',
  barcode_height_mm: '13',
  font_pt: '8',
  min_printer_dpi: '203',
  page_width_mm: '210',
  page_height_mm: '297',
  mode: 'BOTH',
  cut_guides: 'false',
} as const;

type TemplateField = keyof typeof newTemplate;
type Choice = 'name' | 'page' | 'orientation' | 'mode' | 'cut_guides';
/** A field that holds a number. */
export type Measure = Exclude<TemplateField, Choice>;
export type TemplateForm = Readonly<Partial<Record<TemplateField, string>>>;

const counts = ['columns', 'rows', 'font_pt', 'min_printer_dpi'] as const;

/** What everybody sets, and what lies a step further. */
export const sizeFields = ['label_width_mm', 'label_height_mm', 'columns', 'rows'] as const;
const names = Object.keys(newTemplate) as TemplateField[];
const between = (first: Measure, last: Measure) => names.slice(names.indexOf(first), names.indexOf(last) + 1) as Measure[];
export const finerFields = (page?: string): readonly Measure[] =>
  between('margin_left_mm', page === 'CUSTOM' ? 'page_height_mm' : 'min_printer_dpi');

/** How many labels stand on a paper at first. */
export const papers: Readonly<Record<string, TemplateForm>> = {
  A4: { columns: '2', rows: '4' },
  LETTER: { columns: '2', rows: '3' },
  ROLL: { columns: '1', rows: '1' },
  CUSTOM: { columns: '2', rows: '4' },
};

/** As it is saved: counts are numbers, and lengths stay the decimals that were typed. */
export const templateOf = ({ cut_guides, ...form }: TemplateForm): JsonObject => ({
  ...form,
  ...Object.fromEntries(counts.map(name => [name, Number(form[name])])),
  cut_guides: cut_guides === 'true',
});
