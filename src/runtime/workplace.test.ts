/*
 * Checks that pages and points are taken whole or refused whole, against a mocked API.
 */
import { expect, test, vi } from 'vitest';
import { aContext } from '../testing/records';
import { pageOf, readPoints } from './workplace';

const rows = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));

test('a page holds twenty rows at most, and anything else is refused whole', () => {
  expect([pageOf(rows(20)).length, pageOf({ items: rows(20) }).length]).toEqual([20, 20]);
  for (const wrong of [rows(21), { items: rows(21) }, { items: undefined }])
    expect(() => pageOf(wrong)).toThrow('BUSINESS_HOME_PAGE_INVALID');
});

test('a member of one point sees that point only, and one without the right sees none', async () => {
  const context = aContext({ permissions: ['points_view'] });
  // The second point names no business, and so counts as one of the context's own.
  const points = vi.fn(async () => [{ id: 'front', business_id: 'shop' }, { id: 'back' }] as never);
  expect((await readPoints({ points }, context, {})).length).toBe(2);
  // The point "back" lies outside the binding, so the whole page is refused, not filtered.
  await expect(readPoints({ points }, { ...context, trading_point_id: 'front' }, {})).rejects.toThrow('TOLVAR_CURRENT_BINDING_REQUIRED');
  expect(await readPoints({ points }, { ...context, permissions: [] }, {})).toEqual([]);
  // Without the right, the API isn't even asked.
  expect(points).toHaveBeenCalledTimes(2);
});

