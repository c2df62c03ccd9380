import type { Blocker } from '../../../ui/words/blockers';
import { fulfillmentText, offerFacts, offerFactText } from './texts';

const facts = Object.keys(offerFacts) as readonly (keyof typeof offerFacts)[];
const outsideAgreement = [
  'actual_weight_outside_agreement',
  'actual_count_must_equal_agreement',
  'actual_goods_exposure_exceeds_agreement',
];
const changed = ['fulfillment_revision_conflict', 'order_revision_conflict', 'order_revision_superseded'];

const own: readonly unknown[] = [...facts, 'PREPARATION_MISSING'];

/** The blockers for which there are no plainer words here. */
export const untold = (blockers: readonly Blocker[] | null | undefined): readonly Blocker[] =>
  (blockers ?? []).filter(blocker => !own.includes(typeof blocker === 'string' ? blocker : blocker.code));

/** What a seller has to do about an order that can't be saved or isn't ready, in plain words. */
export function fulfillmentIssue(language: string, code: string | null, blockers: readonly (Blocker | null)[] = []): string | null {
  const known = blockers.map(blocker => (typeof blocker === 'string' ? blocker : blocker?.code));
  const fact = facts.find(name => known.includes(name) || name === code);
  if (fact) return offerFactText(language, fact);
  if (code && outsideAgreement.includes(code)) return fulfillmentText(language, 'outsideAgreement');
  if (code && changed.includes(code)) return fulfillmentText(language, 'changed');
  return known.includes('PREPARATION_MISSING') ? fulfillmentText(language, 'incomplete') : null;
}
