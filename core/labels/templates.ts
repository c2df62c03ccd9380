import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { demoBusinesses } from '../demo';
import { demoId } from '../market/goods';
import { current, type Operation, pageAfter, post, put, read } from '../market/operation';
import { refuse } from '../router';
import { type Design, designOf } from './layout';

type Template = {
  readonly id: string;
  readonly business_id: string;
  /** As it was in every revision, the first one first: labels are printed again as they were. */
  readonly revisions: readonly Design[];
};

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

export const templates = (): Template[] =>
  Object.values(demoBusinesses).flatMap(({ id: business_id }) =>
    [sheet, roll, places].map(design => ({ id: demoId(`template ${business_id} ${design.name}`), business_id, revisions: [design] })),
  );

const shown = ({ id, revisions }: Template) => ({ id, current_revision: revisions.length, data: revisions.at(-1)! });

function templateOf({ the, at }: Pick<Operation<'{business}'>, 'the' | 'at'>, wanted: unknown): Template {
  return the(templates).find(({ id, business_id }) => id === wanted && business_id === at.business) ?? refuse(404, 'label_template_unknown');
}

/** The design that a choice names; a new job takes the present one only. */
export function designFor(request: Operation<'{business}'>, asNow = true): Design {
  const { template_id, template_revision } = request.body;
  const { revisions } = templateOf(request, template_id);
  if (asNow) current(template_revision, revisions.length);
  return revisions[Number(template_revision) - 1] ?? refuse(404, 'label_template_unknown');
}

const designIn = ({ body: { template } }: Pick<Operation, 'body'>): Design =>
  isObject(template) ? designOf(template) : refuse(422, 'label_template_invalid');

export const templateRoutes = [
  read('/businesses/{business}/labels/templates', 'labels_print', request => {
    const own = request.the(templates).filter(({ business_id }) => business_id === request.at.business);
    return pageAfter(own.map(shown), request.query);
  }),

  post('/businesses/{business}/labels/templates', 'labels_print', request => {
    const { the, at } = request;
    const template = { id: randomUUID(), business_id: at.business, revisions: [designIn(request)] };
    the(templates).push(template);
    return shown(template);
  }),

  put('/businesses/{business}/labels/templates/{template}', 'labels_print', request => {
    const { the, at, body } = request;
    const template = templateOf(request, at.template);
    current(body['expected_revision'], template.revisions.length);
    const next = { ...template, revisions: [...template.revisions, designIn(request)] };
    the(templates).splice(the(templates).indexOf(template), 1, next);
    return shown(next);
  }),
];
