import { json, listOf, maybe, number, type Of, record, text } from '../../base/schema';

/** Goods of an order that can't come as they were agreed, and what their buyer may decide about them. */

const ResolutionCase = record({
  case_id: text,
  revision: number,
  generation: number,
  policy_revision: maybe(number),
  /** "OPEN" while the buyer has to decide. */
  state: text,
  refusal_reason: maybe(text),
  evidence_ids: maybe(listOf(text)),
  allowed_options: maybe(listOf(text)),
  venue_id: maybe(text),
  binding: maybe(record({ line_id: maybe(text) })),
  extra_work: maybe(json),
});
export type ResolutionCase = Of<typeof ResolutionCase>;

export const RefusalResolution = record({
  order_id: text,
  order_revision: number,
  assignment_id: maybe(text),
  assignment_generation: maybe(number),
  resolution_cases: maybe(listOf(ResolutionCase)),
});
export type RefusalResolution = Of<typeof RefusalResolution>;
