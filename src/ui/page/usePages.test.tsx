/*
 * Drives the paged lists against a server that answers by hand, so that the state between a
 * question and its answer can be looked at. Turning a page, searching and reloading each put a
 * question in waiting, answer settles the newest one, and asked keeps what was sent. The tests
 * cover lists counted by offset and lists that go on from a mark, along with the choice of rows
 * that outlives a page.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Owner } from '../../runtime/owner';
import type { Query } from '../../runtime/runtime';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../hooks/useOwner';
import { useCursorPages, usePages } from './usePages';

const wrapper = ({ children }: { children: React.ReactNode }) => <OwnerContext value={{} as Owner}>{children}</OwnerContext>;
const session = { active: true, revision: 1 };
const rows = (from: number, count: number, state = 'new') =>
  Array.from({ length: count }, (_, index) => ({ id: `g${from + index}`, state }));

/** A list whose server answers when it is told to, and what it was asked. */
function server<Found>() {
  const asked: Query[] = [];
  const waiting: ReturnType<typeof deferred<Found>>[] = [];
  const read = (_api: unknown, page: Query) => {
    asked.push(page);
    waiting.push(deferred<Found>());
    return waiting.at(-1)!.promise;
  };
  // It settles the newest question and throws if none is waiting, so each answer also proves that
  // the hook has asked.
  const answer = (found: Found | Error) =>
    act(async () => (found instanceof Error ? waiting.pop()!.reject(found) : waiting.pop()!.resolve(found)));
  return { asked, read, answer };
}

test('a page stays until the next one is there, and what was chosen on it stays chosen', async () => {
  const { asked, read, answer } = server<ReturnType<typeof rows>>();
  const { result } = renderHook(() => usePages('goods', session, read, { q: '' }), { wrapper });
  // A full page of 20 is what offers a next one; the 5 rows that come later end the list.
  await answer(rows(0, 20));
  expect(result.current.previous).toBeUndefined();
  act(() => result.current.choose(result.current.value![3]));

  act(() => result.current.next!());
  expect(result.current).toMatchObject({ turning: true, value: rows(0, 20) });
  await answer(new Error('dead spot'));
  expect(result.current).toMatchObject({ turning: false, stuck: true, value: rows(0, 20), failure: new Error('dead spot') });
  // The page on screen is still the first, so next leads to offset 20 again; that is why asked
  // holds this question twice.
  act(() => result.current.next!());
  await answer(rows(20, 5));
  expect(result.current).toMatchObject({ turning: false, stuck: false, value: rows(20, 5), next: undefined, chosen: [{ id: 'g3' }] });

  act(() => result.current.look({ q: 'melon' }));
  // A new search drops the rows but not the choice, which is kept under the list's key without the
  // query.
  expect(result.current).toMatchObject({ value: undefined, loading: true, chosen: [{ id: 'g3', state: 'new' }] });
  await answer(rows(3, 1, 'sold'));
  // Row g3 is on screen again, so the choice shows its new state instead of the one last seen.
  expect(result.current.chosen).toEqual(rows(3, 1, 'sold'));
  const first = { limit: 20, offset: 0 };
  const second = { limit: 20, offset: 20 };
  expect(asked).toEqual([first, second, second, { ...first, q: 'melon' }]);
});

test('a list goes on after as many rows as its page says', async () => {
  const { asked, read, answer } = server<{ items: ReturnType<typeof rows>; next_offset: number | null }>();
  const { result } = renderHook(() => useCursorPages('expenses', session, read), { wrapper });
  await answer({ items: rows(0, 18), next_offset: 18 });
  act(() => result.current.next!());
  // Twenty rows would be a full page in a counted list, but here the missing mark ends it.
  await answer({ items: rows(18, 20), next_offset: null });
  expect([asked.map(({ after }) => after), result.current.next]).toEqual([[undefined, 18], undefined]);
});

test('a list by cursor goes on where its pages say, and back the same way', async () => {
  type Found = { items: ReturnType<typeof rows>; next_after?: string; has_more?: boolean };
  const { asked, read, answer } = server<Found>();
  const { result } = renderHook(() => useCursorPages('jobs', session, read, { limit: 30 }), { wrapper });
  await answer({ items: rows(0, 30), next_after: 'a' });
  act(() => result.current.next!());
  await answer({ items: rows(30, 30), next_after: 'b' });
  act(() => result.current.next!());
  // That has_more is false outweighs the mark c.
  await answer({ items: rows(60, 30), next_after: 'c', has_more: false });
  expect(result.current.next).toBeUndefined();
  // The way back follows the chain of starts, from b to a and then to the one without a mark, and
  // each page is asked for anew.
  act(() => result.current.previous!());
  await answer({ items: rows(30, 30), next_after: 'b' });
  act(() => result.current.previous!());
  await answer({ items: rows(0, 30), next_after: 'a' });
  expect(asked.map(({ after }) => after)).toEqual([undefined, 'a', 'b', 'a', undefined]);
  expect(result.current.previous).toBeUndefined();
});

test('who stands on a last page whose rows are gone is led to what is left', async () => {
  const { asked, read, answer } = server<ReturnType<typeof rows>>();
  const { result } = renderHook(() => usePages('debts', session, read), { wrapper });
  await answer(rows(0, 20));
  act(() => result.current.next!());
  await answer(rows(20, 1));
  act(() => result.current.reload());
  // An empty page with another before it turns back by itself, so the next answer belongs to
  // offset 0 without any call to previous.
  await answer([]);
  await answer(rows(0, 20));
  expect(result.current).toMatchObject({ value: rows(0, 20), previous: undefined });
  expect(asked.map(({ offset }) => offset)).toEqual([0, 20, 20, 0]);
});

test('several records can be chosen, and given up', async () => {
  const { read, answer } = server<ReturnType<typeof rows>>();
  const { result } = renderHook(() => usePages('codes', session, read), { wrapper });
  await answer(rows(0, 2));
  const [one, other] = result.current.value!;
  act(() => result.current.toggle(one!));
  act(() => result.current.toggle(other!));
  expect(result.current.chosen).toEqual([one, other]);
  // A copy is enough to give the record up, since records are compared by id.
  act(() => result.current.toggle({ ...one! }));
  expect(result.current.chosen).toEqual([other]);
});
