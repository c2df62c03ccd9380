/*
 * Keeps label designs as templates with a growing list of revisions, and has the routes that list,
 * add and change them. The store starts with three designs for each demo business. A change finds
 * the template for whoever asks, checks the revision they expect and appends a design. `designFor`
 * goes by the same lookup, but gives back the one revision that a request names.
 */
import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { demoBusinesses } from '../demo';
import { demoId } from '../market/goods';
import { current, type Operation, pageAfter, post, put, read } from '../operation';
import { keep, own, ownOne } from '../own';
import { refuse } from '../router';
import { owned, type Reach } from '../world';
import { type Design, designOf } from './layout';

type Template = {
  readonly id: string;
  readonly business_id: string;
  /** As it was in every revision, the first one first: labels are printed again as they were. */
  readonly revisions: readonly Design[];
};

/**
 * The sizes add up to the page: across 8 + 2 × 94 + 6 + 8 = 210 mm, down 10 + 4 × 64 + 3 × 3 + 10
 * = 285 of 297 mm. Whoever changes one has to count again.
 */
const sheet = designOf({
  name: 'A4 · 2 × 4',
  page: 'A4',
  orientation: 'PORTRAIT',
  mode: 'BOTH',
  label_width_mm: 94,
  label_height_mm: 64,
  columns: 2,
  rows: 4,
  margin_left_mm: 8,
  margin_top_mm: 10,
  margin_right_mm: 8,
  margin_bottom_mm: 10,
  gap_x_mm: 6,
  gap_y_mm: 3,
  padding_mm: 2,
  barcode_module_mm: 0.254,
  qr_module_mm: 0.508,
  barcode_height_mm: 13,
  font_pt: 12,
  min_printer_dpi: 203,
  page_width_mm: 210,
  page_height_mm: 297,
});
const none = { margin_left_mm: 0, margin_top_mm: 0, margin_right_mm: 0, margin_bottom_mm: 0, gap_x_mm: 0, gap_y_mm: 0, columns: 1, rows: 1 };
const roll: Design = { ...sheet, ...none, name: '58 × 40', page: 'ROLL', mode: 'BARCODE', label_width_mm: 58, label_height_mm: 40, font_pt: 9 };
const places: Design = { ...sheet, name: 'A4 · QR', mode: 'QR', qr_module_mm: 0.8, font_pt: 14 };

/** What every business begins with. */
export const designs = { sheet, roll, places };

const templatesAtFirst = (): Template[] =>
  Object.values(demoBusinesses).flatMap(({ id: business_id }) =>
    Object.values(designs).map(design => ({ id: demoId(`template ${business_id} ${design.name}`), business_id, revisions: [design] })),
  );

const templates = owned(templatesAtFirst, ({ id, business_id }) => ({ id, business_id }));

/** The first ones stay the first. */
const add = ({ the }: Reach, template: Template): void => void the(templates).push(template);

/**
 * A revision's number is its place in the list, counted from 1, so the count is also the number of
 * the newest. There has to be at least one.
 */
const shown = ({ id, revisions }: Template) => ({ id, current_revision: revisions.length, data: revisions.at(-1)! });

const templateOf = (request: Operation<'{business}'>, wanted: unknown): Template => ownOne(request, templates, wanted, 'label_template_unknown');

/** The design that a choice names; a new job takes the present one only. */
export function designFor(request: Operation<'{business}'>, asNow = true): Design {
  const { template_id, template_revision } = request.body;
  const { revisions } = templateOf(request, template_id);
  if (asNow) current(template_revision, revisions.length);
  // Revision 1 is at index 0. For 0, for a number past the end or for something that isn't a
  // number, nothing is found and the answer is 404.
  return revisions[Number(template_revision) - 1] ?? refuse(404, 'label_template_unknown');
}

const designIn = ({ body: { template } }: Pick<Operation, 'body'>): Design =>
  isObject(template) ? designOf(template) : refuse(422, 'label_template_invalid');

export const templateRoutes = [
  read('/businesses/{business}/labels/templates', 'labels_print', request => pageAfter(own(request, templates).map(shown), request.query)),

  post('/businesses/{business}/labels/templates', 'labels_print', request => {
    const template = { id: randomUUID(), business_id: request.at.business, revisions: [designIn(request)] };
    add(request, template);
    return shown(template);
  }),

  put('/businesses/{business}/labels/templates/{template}', 'labels_print', request => {
    const template = templateOf(request, request.at.template);
    // Compared before anything is appended: of two people who both changed revision 3, the second
    // finds 4 and doesn't overwrite what they haven't seen.
    current(request.body['expected_revision'], template.revisions.length);
    // Older designs are carried over untouched, as jobs name them by number. `designIn` runs
    // before `keep`, so a refused design leaves the template as it was.
    return shown(keep(request, templates, { ...template, revisions: [...template.revisions, designIn(request)] }));
  }),
];
