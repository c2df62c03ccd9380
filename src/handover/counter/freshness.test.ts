/*
 * Checks how outdated facts are picked from blockers and from refused reads, and how they are
 * worded.
 */
import { expect, test } from 'vitest';
import { pickupFreshnessCodes, pickupFreshnessReadFailure, pickupFreshnessRecovery, withoutPickupFreshness } from './freshness';

/**
 * Mixes bare codes with an object, repeats one fact and puts expiry before photo, so shape,
 * duplicates and order are all tried at once.
 */
const blockers = ['FRESHNESS_EXPIRY_SAFETY_STALE', { code: 'FRESHNESS_PHOTO_STALE' }, 'PACKAGING_INCOMPLETE', 'FRESHNESS_PHOTO_STALE'];

test('facts that are out of date are told once, and apart from what else stands in the way', () => {
  const recovery = pickupFreshnessRecovery('en', pickupFreshnessCodes(blockers));
  expect(recovery?.help).toBe('Take a new product photo. Update expiry and safety information.');
  expect(withoutPickupFreshness(blockers)).toEqual(['PACKAGING_INCOMPLETE']);
});

const ready = { code: 'CURRENT_REGISTERED_READY_REQUIRED', blockers };

// Status, outer code and blockers must all fit; the last two rows each break one condition and
// expect nothing.
test.each([
  [409, 'FRESHNESS_BATCH_STALE', ['FRESHNESS_BATCH_STALE']],
  [409, ready, ['FRESHNESS_PHOTO_STALE', 'FRESHNESS_EXPIRY_SAFETY_STALE']],
  [409, { ...ready, code: 'SOMETHING_ELSE' }, []],
  [422, 'FRESHNESS_BATCH_STALE', []],
])('a pickup refused with %i %j is held back by %j', (status, detail, codes) => {
  expect(pickupFreshnessReadFailure({ response: { status, data: { detail } } })).toEqual(codes);
});
