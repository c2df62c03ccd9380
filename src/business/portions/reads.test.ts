/*
 * Checks that a single foreign or nameless portion makes the whole page fail.
 */
import { expect, test, vi } from 'vitest';
import { readPortions } from './reads';

const answer = (given: unknown) => vi.fn(async () => given as never);

test.each([
  ['of another business', { business_id: 'other' }],
  ['without an id', { id: '' }],
  ['of another point than the member’s', { trading_point_id: 'back' }],
])('one portion %s refuses its whole page', async (_what, wrong) => {
  const own = { id: 'a', business_id: 'shop', trading_point_id: 'front' };
  const member = { business_id: 'shop', trading_point_id: 'front' };
  await expect(readPortions({ portions: answer([own]) }, member, {})).resolves.toEqual([own]);
  // The first portion is the one just accepted on its own, so only the changed field of the second
  // can cause the refusal.
  await expect(readPortions({ portions: answer([own, { ...own, ...wrong }]) }, member, {})).rejects.toThrow('TOLVAR_CURRENT_BINDING_REQUIRED');
});
