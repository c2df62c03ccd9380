/*
 * Feeds four combinations of order lines, portion status and runner state through
 * currentOrderFacts and headline, and checks that both agree on whether the goods are collected.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../runtime/records/orders';
import { currentOrderFacts, headline } from './stage';

const dill = { snapshot: { trading_point_id: 'stall' } };
/**
 * Without a trading_point_id the line still has to be found, so a READY portion is not enough by
 * itself.
 */
const walnuts = { snapshot: {} };

test.each([
  ['a seller has everything ready', [dill], 'READY', undefined, true],
  ['nobody looks for the rest yet', [dill, walnuts], 'READY', undefined, false],
  ['a runner still looks for the rest', [dill, walnuts], 'READY', 'ACCEPTED', false],
  ['a runner has it all', [dill, walnuts], 'HANDED_OVER', 'CONSOLIDATED_READY', true],
])('while %s, its buyer reads whether all is collected', (_when, lines, status, runner, isCollected) => {
  const order = { data: { lines }, fulfillment: { portions: [{ id: 'p', revision: 1, status }] }, karvo_groups: runner ? [{ id: 'task', state: runner }] : [] };
  // Only the head is compared; the body goes unchecked.
  const [facts, [head]] = [currentOrderFacts(order as unknown as Order, 'en'), headline(order as unknown as Order, 'en')];
  const all = 'Goods are collected. Waiting for handover.';
  expect([facts, head === all]).toEqual([isCollected ? [all] : [], isCollected]);
});
