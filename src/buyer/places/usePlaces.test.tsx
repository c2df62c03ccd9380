import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { JsonObject } from '../../base/json';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Present } from '../../ui/page/Presence';
import { usePlaces } from './usePlaces';

const here = { country_code: 'TJ', city_id: 'dushanbe' };
const names = ['bazaar', 'mall', 'shop'];
/**
 * The place in another city comes first on purpose: cutting to two before filtering would leave
 * only the bazaar, while filtering first gives the bazaar and the mall.
 */
const places = [{ ...here, venue_id: 'elsewhere', city_id: 'khujand' }, ...names.map(venue_id => ({ ...here, venue_id }))];

/** Somebody looks for two places at a time, and the server refuses with these. */
async function looking(...refusals: readonly number[]) {
  const left = [...refusals];
  const asked: JsonObject[] = [];
  const commerceSearch = async (search: JsonObject) => {
    asked.push(search);
    // The first search always succeeds. From the second on, each takes one refusal off the list,
    // and once that is used up they succeed again.
    const status = asked.length > 1 ? left.shift() : undefined;
    if (status) throw Object.assign(new Error('refused'), { response: { status, data: {} } });
    return { results: places, generation: 'g', search_epoch: search['search_epoch'], scope: here, map_and_list_share_results: true, next_cursor: 'more' };
  };
  const owner = anOwner({ commerceSearch });
  const { result, rerender } = renderHook(
    ({ revision }) => usePlaces({ present: { key: 'ann', actor: 'ann' } as Present, market: { active: true, revision }, country: 'TJ', city: 'dushanbe' }, 2, {}),
    { initialProps: { revision: 1 }, wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  await act(async () => undefined);
  const again = async () => {
    rerender({ revision: 2 });
    await act(async () => undefined);
  };
  return { result, asked, again };
}
const shown = ({ current }: { current: ReturnType<typeof usePlaces> }) => current.value?.map(({ venue_id }) => venue_id);

test('only places of the city are shown, as many as were asked for, and none once it is gone', async () => {
  const { result, again } = await looking(404);
  expect(shown(result)).toEqual(['bazaar', 'mall']);
  await again();
  expect(shown(result)).toBeUndefined();
});

test('a search whose next page the server no longer has begins anew, under another name', async () => {
  const { result, asked } = await looking(409);
  await act(async () => result.current.next!());
  await act(async () => undefined);
  const [first, next, anew] = asked.map(({ search_epoch }) => search_epoch);
  // Three searches are expected: the first page, the next page under the same epoch, which is
  // refused with 409, and a fresh start under a new epoch.
  expect([asked.length, next === first, anew === first]).toEqual([3, true, false]);
});
