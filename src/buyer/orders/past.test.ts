/*
 * Runs readHistory against a small fake api to tell apart how a refused order ends: a 404 drops
 * that one row, a 403 fails the whole page.
 */
import { expect, test } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import { readHistory } from './past';

const refused = (status: number) => Object.assign(new Error('refused'), { response: { status, data: {} } });

/** Eight orders of Ann's, one of which the server refuses. */
const page = (status: number) => {
  const api = {
    orders: async () => Array.from({ length: 8 }, (_, number) => ({ id: String(number) })),
    order: async (id: string) => (id === '3' ? Promise.reject(refused(status)) : { id, buyer_id: 'ann', data: {} }),
    // Costs fail with 500 for every order, yet seven orders are expected: expenseOf turns such a
    // failure into an unknown cost.
    expenses: async () => Promise.reject(refused(500)),
  };
  return readHistory(api as object as TolvarAPI, {}, 'ann');
};

test('an order that is gone hides neither the others nor the pages after it; one that its buyer may not see is told', async () => {
  const { items, has_more } = await page(404);
  expect([items.map(({ order }) => order.id).join(''), has_more]).toEqual(['0124567', true]);
  await expect(page(403)).rejects.toThrow('refused');
});
