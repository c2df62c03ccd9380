/*
 * Follows a search through the hook as the server's data changes between two pages. `atCity` plays
 * a server whose point ids are made of the generation and the cursor, so `sees` can tell from the
 * first id which page of which state is shown.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Json, JsonObject } from '../../base/json';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Work } from '../../ui/page/Workplace';
import { useOwnPoints } from './useOwnPoints';

const place = { country_code: 'TJ', city_id: 'c' };
const session = { actor: 'ann', generation: 1, active: true, revision: 1 };
const work = { ...session, session } as unknown as Work;

/** Ann's points in a city, two pages of them; `market.generation` is another one whenever something changes. */
function atCity() {
  const market = { generation: 'one', changed: () => undefined as void };
  const api = {
    ownCommerceCities: async () => ({ actor_user_id: 'ann', items: [{ ...place, city_code: 'c' }] }),
    // The epoch is echoed and the scope matches, so of the reader's checks only the one on the
    // generation can fail.
    ownCommercePoints: async ({ search_epoch, cursor = '' }: JsonObject): Promise<Json> => ({
      projection: 'SELLER_OWN_ONLY',
      actor_user_id: 'ann',
      scope: place,
      search_epoch: search_epoch!,
      generation: market.generation,
      results: [{ trading_point_id: `${market.generation} ${cursor}`, business_id: 'b', point_label: 'Stall' }],
      next_cursor: cursor ? null : 'next',
    }),
    watchCommerceChanges: (_watched: unknown, changed: () => void) => {
      market.changed = changed;
      return () => undefined;
    },
  };
  const { result } = renderHook(() => useOwnPoints(work), {
    wrapper: ({ children }) => <OwnerContext value={anOwner(api)}>{children}</OwnerContext>,
  });
  const sees = (id: string) => waitFor(() => expect(result.current.points.value?.[0]?.trading_point_id).toBe(id));
  return { market, result, sees };
}

test('a page that was found before a change is refused, and the search begins again', async () => {
  const { market, result, sees } = atCity();
  await waitFor(() => expect(result.current.cities.value).toHaveLength(1));
  act(() => result.current.cities.choose(result.current.cities.value![0]));
  await sees('one ');
  // The hook isn't told yet. Its next page carries the cursor `next` and comes back as `two`,
  // while the search began as `one`, so the reader refuses it.
  market.generation = 'two';
  act(() => result.current.points.next!());
  await waitFor(() => expect(result.current.points.failure).toBeDefined());
  // Only now does the watcher report the change, and the search starts over from its first page.
  act(() => market.changed());
  await sees('two ');
  act(() => result.current.points.next!());
  await sees('two next');
  expect(result.current.points.failure).toBeUndefined();
  // The query is the same as before, yet looking again leads from the second page back to the
  // first.
  act(() => result.current.look({ query: '' }));
  await sees('two ');
});
