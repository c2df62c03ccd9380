import { either, flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text, whole } from '../../base/schema';

/** How labels stand on their paper. */
export const LabelTemplate = record({ id: text, current_revision: whole, data: mapOf(json) });
export type LabelTemplate = Of<typeof LabelTemplate>;

const Price = record({ id: text, amount: either(text, number), currency: text, unit: text, revision: whole });

/** A code of the business that can be printed. */
export const LabelCode = record({
  id: text,
  name: text,
  object_type: text,
  symbology: text,
  raw_code: text,
  /** The offers at the point whose price may stand beside it. */
  price_choices: maybe(listOf(Price)),
});
export type LabelCode = Of<typeof LabelCode>;

const size = either(number, text);

/** What a choice of labels comes to on paper. */
export const LabelLayoutCheck = record({
  pages: whole,
  labels: whole,
  empty_slots: whole,
  page_width_mm: size,
  page_height_mm: size,
  orientation: text,
});
export type LabelLayoutCheck = Of<typeof LabelLayoutCheck>;

const state = oneOf('PREPARED', 'RENDERING', 'READY', 'PAUSED', 'CANCELLED');

export const ListedLabelJob = record({ id: text, state, plan: record({ labels: whole }), created_at: text });
export type ListedLabelJob = Of<typeof ListedLabelJob>;

/** Labels as they were when they were prepared, and what became of them since. */
export const LabelJob = record({
  id: text,
  state,
  current_revision: whole,
  template_id: text,
  template_revision: whole,
  data: record({
    plan: record({ pages: whole, page_width_mm: size, page_height_mm: size }),
    trading_point_id: maybe(text),
  }),
  parts: maybe(listOf(record({ first_page: whole, page_count: whole }))),
  /** Not empty when what is printed says something else by now. */
  snapshot_warnings: maybe(listOf(json)),
  /** Not empty when something printed isn't there any more. */
  delivery_blockers: maybe(listOf(json)),
  delivery_allowed: flag,
  events: maybe(listOf(record({ event: text, data: maybe(record({ native_job_reference: maybe(text) })) }))),
});
export type LabelJob = Of<typeof LabelJob>;

/** Something that can be given a code of its own. */
export const CodedObject = record({
  id: text,
  name: maybe(text),
  address: maybe(text),
  reference: maybe(text),
  data: maybe(record({ name: maybe(text) })),
});
export type CodedObject = Of<typeof CodedObject>;
