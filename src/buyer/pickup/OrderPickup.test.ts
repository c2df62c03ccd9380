/*
 * Checks isMet for pairs of a runner group's state and the order's pickup state.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../runtime/records/orders';
import { isMet } from './OrderPickup';

// ACCEPTED counts only together with a pickup state.
test.each([
  ['OFFERED', 'READY_FOR_PICKUP', false],
  ['ACCEPTED', null, false],
  ['ACCEPTED', 'READY_FOR_PICKUP', true],
  ['ACCEPTED', 'PARTIALLY_RECEIVED', true],
  ['CONSOLIDATED_READY', null, true],
  ['OVERDUE_RECONCILIATION', null, true],
])('a runner is met from when the goods are there, or said to be ready: %s, %s', (state, pickup, met) => {
  // No row has stalls, so the runner group alone decides.
  expect(isMet({ karvo_groups: [{ id: 'g', state }], buyer_pickup: { state: pickup } } as unknown as Order)).toBe(met);
});
