/*
 * Checks how typed template fields are converted for saving, and which finer fields a paper
 * offers.
 */
import { expect, test } from 'vitest';
import { finerFields, newTemplate, templateOf } from './template';

test('counts are saved as numbers, and lengths as they were typed', () => {
  expect(templateOf(newTemplate)).toMatchObject({ columns: 2, font_pt: 8, min_printer_dpi: 203, cut_guides: false, barcode_module_mm: '0.254' });
  // Both 'four' and a missing count become NaN, which JSON writes as null; hence the round trip.
  expect(JSON.parse(JSON.stringify(templateOf({ rows: 'four', label_width_mm: '58' })))).toEqual({
    label_width_mm: '58',
    columns: null,
    rows: null,
    font_pt: null,
    min_printer_dpi: null,
    cut_guides: false,
  });
});

test('only paper of one’s own has sizes to set', () => {
  expect([finerFields('A4').includes('page_width_mm'), finerFields('CUSTOM').includes('page_height_mm')]).toEqual([false, true]);
});
