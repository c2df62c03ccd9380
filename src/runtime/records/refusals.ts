import { eachOf, flag, json, listOf, maybe, number, type Of, record, text } from '../../base/schema';

/** Goods of an order that can't come as they were agreed, and what their buyer may decide about them. */

/** What somebody is to pay for new goods and for the work around them. Each amount has its own currency. */
export const replacementTerms = {
  replacement_goods: maybe(record({ title: maybe(json), maximum_goods_exposure: maybe(text), currency: maybe(text) })),
  /** The most that both may cost together: only a text says it exactly. */
  maximum_incremental_amount: maybe(json),
  currency: maybe(text),
};
const ReplacementTerms = record(replacementTerms);
export type ReplacementTerms = Of<typeof ReplacementTerms>;

/** What a courier does besides bringing goods. */
const ExtraWork = record({
  state: text,
  revision: number,
  data: record({
    amount: text,
    currency: maybe(text),
    counter_generation: maybe(number),
    replacement_financial_terms: replacementTerms.replacement_goods,
    task: maybe(record({ case_id: text, order_revision: number, assignment_id: text, assignment_generation: number })),
  }),
  financial_obligation: maybe(ReplacementTerms),
  payer_consent_current: maybe(flag),
  can_payer_consent: maybe(flag),
  can_invite_recipient_payer: maybe(flag),
});
export type ExtraWork = Of<typeof ExtraWork>;

const ResolutionCase = record({
  case_id: text,
  revision: number,
  generation: number,
  policy_revision: maybe(number),
  /** "OPEN" while the buyer has to decide. */
  state: text,
  refusal_reason: maybe(text),
  /** What the seller wrote about it. */
  refusal_note: maybe(text),
  evidence_ids: maybe(listOf(text)),
  allowed_options: maybe(listOf(text)),
  venue_id: maybe(text),
  binding: maybe(record({ line_id: maybe(text) })),
  extra_work: maybe(ExtraWork),
});
export type ResolutionCase = Of<typeof ResolutionCase>;

export const RefusalResolution = record({
  order_id: text,
  order_revision: number,
  assignment_id: maybe(text),
  assignment_generation: maybe(number),
  resolution_cases: maybe(eachOf(ResolutionCase)),
});
export type RefusalResolution = Of<typeof RefusalResolution>;

/** A photo of what is wrong with goods. */
export const RefusalEvidence = record({ content_base64: text });
