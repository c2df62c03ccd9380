/*
 * Checks which text wins when a failure code and blockers arrive together: an offer fact from
 * either source comes first, then the code's own text, and missing preparation last. Any other
 * combination gives null.
 */
import { expect, test } from 'vitest';
import { fulfillmentIssue } from './issues';

test.each([
  ['PACKAGING_INCOMPLETE', [{ code: 'BATCH_OFFER_FACT_MISMATCH' }], /^The prepared batch/],
  ['actual_weight_outside_agreement', ['PACKAGING_INCOMPLETE'], /^Enter the package count/],
  ['actual_weight_outside_agreement', ['PREPARATION_MISSING'], /^Quantity is outside/],
  ['order_revision_conflict', [], /^The order changed/],
  [null, ['PREPARATION_MISSING'], /^Prepare every/],
])('%s with %j is told as %s', (code, blockers, text) => {
  expect(fulfillmentIssue('en', code, blockers)).toMatch(text);
});

test('any other failure has no words of its own', () => {
  expect(fulfillmentIssue('en', 'work_offer_required', ['OTHER'])).toBeNull();
});
