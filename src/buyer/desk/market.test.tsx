/*
 * Drives the market hooks against a list held in memory or a mocked watcher, to see how pages are
 * kept, grow old or are refused. A test alters that list between renders and raises `revision` to
 * have it read again; `settled` lets the answers land before anything is expected. The last two
 * tests call the callbacks handed to the watcher by hand, in place of a server.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Owner } from '../../runtime/owner';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { PageKept } from '../../ui/page/usePages';
import type { Present } from '../../ui/page/Presence';
import { useMarket, useMarketPages } from './market';

const wrapper = ({ children }: { children: React.ReactNode }) => <OwnerContext value={{} as Owner}>{children}</OwnerContext>;

const seconds = (count: number) => new Date(count * 1000).toISOString();

/** A list of the market in which somebody reads: what belongs to it, and what it was asked. */
function list() {
  const market = { rows: ['a', 'b', 'c'], valid: 60, last_known: false };
  const asked: (string | undefined)[] = [];
  const read = async (_api: unknown, cursor?: string) => {
    asked.push(cursor);
    // Made of the rows themselves, so changing `market.rows` changes the generation too: a mark
    // from 'abc' no longer fits 'newabc'.
    const generation = market.rows.join('');
    const at = Number(cursor ?? 0);
    // Each page holds one row and the cursor is an index: of three rows, the first leads to '1',
    // the second to '2' and the third to null.
    const next_cursor = at + 1 < market.rows.length ? String(at + 1) : null;
    return { items: [{ id: market.rows[at]! }], generation, next_cursor, server_time: seconds(0), valid_until: seconds(market.valid), last_known: market.last_known };
  };
  const kept: PageKept[] = [];
  const open = (at?: PageKept) =>
    renderHook(({ revision }) => useMarketPages('list', { active: true, revision }, read, { kept: at, keep: page => kept.push(page) }), {
      wrapper,
      initialProps: { revision: 1 },
    });
  return { market, asked, kept, open, read };
}
const settled = () => act(async () => undefined);

test('a re-read keeps the page as long as the same belongs to the list, and else it begins again', async () => {
  const { market, asked, open } = list();
  const { result, rerender } = open();
  await settled();
  act(() => result.current.next!());
  await settled();
  rerender({ revision: 2 });
  await settled();
  // The hook's own mark joins generation and cursor, but `read` gets the bare cursor: undefined,
  // then '1', and '1' again for the re-read.
  expect([result.current.value, asked]).toEqual([[{ id: 'b' }], [undefined, '1', '1']]);

  market.rows = ['new', 'a', 'b', 'c'];
  rerender({ revision: 3 });
  await settled();
  // The page on view belonged to 'abc', so the hook goes back to the first page and keeps that
  // failure to itself.
  expect(result.current).toMatchObject({ value: [{ id: 'new' }], previous: undefined, failure: undefined });
});

test('a stored copy never stands in for the second page', async () => {
  const { market, open } = list();
  const { result, rerender } = open();
  await settled();
  act(() => result.current.next!());
  await settled();
  // From here both re-reads of the second page fail as if there were no line; 'b' stays on view
  // and counts as old.
  market.last_known = true;
  for (const revision of [2, 3]) {
    rerender({ revision });
    await settled();
  }
  expect(result.current).toMatchObject({ value: [{ id: 'b' }], stale: true });
});

test('whoever comes back to a list is on the page on which they were', async () => {
  const { kept, open } = list();
  const before = open();
  await settled();
  act(() => before.result.current.next!());
  // Leaves before the second page was answered, so what was kept must already name that page.
  before.unmount();
  const { result } = open(kept.at(-1));
  await settled();
  expect([result.current.value, result.current.previous !== undefined]).toEqual([[{ id: 'b' }], true]);
});

test('what was over when it came is shown as saved, and isn’t asked for again and again', async () => {
  const { market, asked, open } = list();
  // The answer counts for 0 ms, so no time is left when the hook checks it, and it then marks the
  // list as over without reloading. The second wait below would let a repeated read show up in
  // `asked`.
  market.valid = 0;
  const { result } = open();
  await settled();
  await settled();
  expect([result.current.stale, asked.length]).toEqual([true, 1]);
});

test('while nothing is heard of the market, its lists are old until they are read again', async () => {
  const watchCommerceChanges = vi.fn((_watched: unknown, _changed: () => void, _denied: () => void, _silent: () => void) => () => undefined);
  const present = { active: true, actor: 'buyer', session: { generation: 1, revision: 1, error: null }, revision: 1 } as Present;
  const { read } = list();
  const { result, rerender } = renderHook(now => useMarketPages('list', useMarket(now, 'TJ', 'city', true), read), {
    initialProps: present,
    wrapper: ({ children }) => <OwnerContext value={{ api: { watchCommerceChanges } } as unknown as Owner}>{children}</OwnerContext>,
  });
  await settled();
  const [, changed, , silent] = watchCommerceChanges.mock.lastCall!;
  const isOld = async (happens: () => void) => {
    act(happens);
    await settled();
    return result.current.stale;
  };
  // Silence makes old whatever was asked for up to then; a change raises the revision, and the
  // newer read counts again. The two must run in this order.
  expect([await isOld(silent), await isOld(changed)]).toEqual([true, false]);
  // Back from the lock screen without a line, nobody watches.
  expect(await isOld(() => rerender({ ...present, session: { ...present.session, error: 'ERR_NETWORK' } }))).toBe(true);
});

test('a market that was closed to somebody is asked for again, and at once when they wish it', async () => {
  const watchCommerceChanges = vi.fn((_watched: unknown, _changed: () => void, _denied: () => void) => () => undefined);
  // Looks up the latest call each time, because every new watch brings its own callbacks.
  const denied = () => watchCommerceChanges.mock.lastCall![2]();
  const present = { active: true, actor: 'buyer', session: { generation: 1, revision: 1 }, revision: 1 } as Present;
  const { result, rerender } = renderHook(now => useMarket(now, 'TJ', 'city', true), {
    initialProps: present,
    wrapper: ({ children }) => <OwnerContext value={{ api: { watchCommerceChanges } } as unknown as Owner}>{children}</OwnerContext>,
  });
  const known = () => [result.current.rights, watchCommerceChanges.mock.calls.length];
  act(() => denied());
  expect(known()).toEqual(['refused', 1]);
  act(() => result.current.askAgain!());
  expect(known()).toEqual([undefined, 2]);
  act(() => denied());
  // A refusal is held under actor, city and this revision, so a new revision drops it and a third
  // watch starts.
  rerender({ ...present, revision: 2 });
  expect(known()).toEqual([undefined, 3]);
});
