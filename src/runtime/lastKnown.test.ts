/*
 * Checks the copy of a last answer that stands in while there is no connection, and the watch that
 * tells when a search has changed. Most tests start from `seller`, which gets one answer stored
 * and then cuts the connection, so that the next `ask` can only be served from the copy. A test
 * then lets the server answer something else, cuts it off again and looks at what is left.
 * `ERR_NETWORK` at that point means that no fitting copy was found, because the original failure
 * is thrown on.
 */
import { expect, test, vi } from 'vitest';
import { actor, phone } from '../testing/runtime';
import type { JsonObject } from '../base/json';

const path = '/commerce-map/own-points';
const projection = 'SELLER_OWN_ONLY';
const search = { search_epoch: 1, city_id: 'dushanbe' };
const found = { projection, items: [{ id: 1 }], next_cursor: 'more' };

/** A seller whose last search was answered. */
async function seller(answer: JsonObject = found) {
  const person = phone();
  person.server.answer = () => ({ data: answer });
  const ask = (query: JsonObject = search) => person.runtime.queryLastKnown(path, query, projection);
  expect(await ask()).toEqual(answer);
  // From here on each request fails, until a test gives the server another answer.
  person.server.answer = () => 'lost';
  return { ...person, ask };
}

test('without a connection the last answer to the same search is shown as what it is', async () => {
  const { ask } = await seller();
  // The epoch, the cursor and the order of the keys differ from the stored search, yet it has the
  // same signature. The epoch handed back is the 2 of this request, not the 1 of the stored one,
  // and the next cursor is null although the copy holds 'more'.
  expect(await ask({ city_id: 'dushanbe', search_epoch: 2, cursor: 'more' })).toEqual({
    ...found,
    last_known: true,
    stale: true,
    next_cursor: null,
    cache_request_epoch: 2,
  });
  await expect(ask({ ...search, city_id: 'khujand' })).rejects.toThrow('ERR_NETWORK');
});

test('a search for a text leaves the copy of all that is there', async () => {
  const { ask, server } = await seller();
  const dill = { ...found, items: [{ id: 2 }] };
  server.answer = () => ({ data: dill });
  // A query makes the search narrow, so its copy goes under a name of its own and doesn't push out
  // the one with all items.
  await ask({ ...search, query: 'dill' });
  server.answer = () => 'lost';
  expect([await ask({ ...search, query: 'dill' }), await ask()]).toMatchObject([{ items: dill.items }, { items: found.items }]);
});

test('it is there in a renewed session, and gone after a sign-out', async () => {
  const { ask, runtime, account } = await seller();
  const scope = runtime.current()!;
  // The generation goes up but isn't part of the signature, so a renewed session of the same
  // person still finds the copy.
  const enter = () => runtime.enter({ ...scope, authGeneration: (account.generation += 1) });
  enter();
  expect(await ask()).toMatchObject({ last_known: true });
  await runtime.logout();
  enter();
  await expect(ask()).rejects.toThrow('ERR_NETWORK');
});

// Both ways lead to `dropCopies` before the failure is thrown on: a refusal by its status, and an
// answer whose projection isn't the one asked for.
test.each([
  ['refuses', { status: 500 }, 'ERR_REFUSED'],
  ['shows something else', { data: { projection: 'BUYER_PUBLIC' } }, 'TOLVAR_CACHE_PROJECTION_REQUIRED'],
])('it is forgotten when the server %s', async (_name, answer, code) => {
  const { ask, server } = await seller();
  server.answer = () => answer;
  await expect(ask()).rejects.toThrow(code);
  server.answer = () => 'lost';
  await expect(ask()).rejects.toThrow('ERR_NETWORK');
});

// The first text is over the limit of 131072 as soon as the signature is added, so it is never
// offered to the store. The second has only 30000 characters, which passes that check, but takes
// 60000 bytes in UTF-8; here it is the store that has to refuse. Either way the older copy is
// removed, as it is no longer the last answer.
test.each([
  ['too long', { ...found, items: ['x'.repeat(131072)] }],
  ['too long for the store in its script', { ...found, items: ['ҷ'.repeat(30000)] }],
])('an answer is given even when its copy is %s, and the older copy goes', async (_name, long) => {
  const { ask, server } = await seller();
  server.answer = () => ({ data: long });
  expect(await ask()).toEqual(long);
  server.answer = () => 'lost';
  await expect(ask()).rejects.toThrow('ERR_NETWORK');
});

test('only the first page is kept', async () => {
  const { ask, server } = await seller();
  server.answer = () => ({ data: { projection, items: [{ id: 2 }] } });
  // An answer to a search with a cursor is returned but not kept, or a later page would be shown
  // as the first.
  await ask({ ...search, cursor: 'more' });
  server.answer = () => 'lost';
  expect(await ask()).toMatchObject({ items: [{ id: 1 }] });
});

test('a search of another context is never sent', async () => {
  const { runtime, server } = phone('BUYER');
  // The projection belongs to 'SELLER', so the check fails before anything is asked of the server.
  await expect(runtime.queryLastKnown(path, search, projection)).rejects.toThrow('TOLVAR_CACHE_CONTEXT_REQUIRED');
  expect(server.sent).toEqual([]);
});

test('a search is watched: told when it changed and when nothing is heard of it, and dropped when access ended', async () => {
  // `performance` is faked along with `Date`, so that the clock can be set back further down while
  // the time that has passed still runs on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'] });
  try {
    const { ask, runtime, server } = await seller();
    const feed = (generation: string, more = {}) => () => ({
      data: { actor_user_id: actor, projection, scope: { business_id: 'b', city_id: '' }, generation, ...more },
    });
    const [changed, denied, silent] = [vi.fn<() => void>(), vi.fn<() => void>(), vi.fn<() => void>()];
    // Returns running totals of the three callbacks, not what was added in this step.
    const told = async (answer: typeof server.answer, after = 5000) => {
      server.answer = answer;
      await vi.advanceTimersByTimeAsync(after);
      return [changed, denied, silent].map(({ mock }) => mock.calls.length);
    };
    const watched = { projection, actor, generation: 1, business: 'b' } as const;
    server.answer = feed('a'.repeat(32));
    const earlier = runtime.observeCommerce(watched, () => expect.fail('ended'), () => expect.fail('ended'));
    runtime.observeCommerce(watched, changed, denied, silent);
    // Ending the first watch after the second has begun must leave the second one running.
    earlier();

    // The first generation heard is only the starting point, so nothing is told.
    expect(await told(feed('a'.repeat(32)), 0)).toEqual([0, 0, 0]);
    expect(await told(feed('b'.repeat(32)))).toEqual([1, 0, 0]);
    expect(await told(() => ({ status: 500 }))).toEqual([1, 0, 0]);
    expect(await told(() => 'lost', 10000)).toEqual([1, 0, 1]);
    // The generation is still the 'b' heard before the silence, yet a change is told, since
    // something may have been missed meanwhile.
    expect(await told(feed('b'.repeat(32)))).toEqual([2, 0, 1]);
    // Half a minute is half a minute, though the phone's clock is set back.
    vi.setSystemTime(Date.now() - 3_600_000);
    // After 25 seconds with the same generation nothing is told; the next 5 make it 30, and the
    // change is told anyway.
    expect(await told(feed('b'.repeat(32)), 25000)).toEqual([2, 0, 1]);
    expect(await told(feed('b'.repeat(32)))).toEqual([3, 0, 1]);
    // An answer for another business counts as lost access. The watch ends there, so even a new
    // generation goes untold for the next minute, and the stored copy is gone as well.
    expect(await told(feed('b'.repeat(32), { scope: { business_id: 'other' } }))).toEqual([3, 1, 1]);
    expect(await told(feed('c'.repeat(32)), 60000)).toEqual([3, 1, 1]);
    server.answer = () => 'lost';
    await expect(ask()).rejects.toThrow('ERR_NETWORK');

    server.answer = feed('a'.repeat(32));
    runtime.observeCommerce(watched, changed, denied, silent);
    // Entering again ends a watch, even with the very same scope.
    runtime.enter(runtime.current()!);
    expect(await told(feed('d'.repeat(32)), 60000)).toEqual([3, 1, 1]);
  } finally {
    // Must also run after a failed expectation, or the tests that follow would be left with a
    // clock that stands still.
    vi.useRealTimers();
  }
});

test('only a search of one’s own is watched', () => {
  const { runtime } = phone();
  // Gives back a function, because the refusal is thrown at once and `toThrow` has to make the
  // call itself.
  const watch = (more: object) => () =>
    runtime.observeCommerce({ projection, actor, generation: 1, ...more }, vi.fn<() => void>(), vi.fn<() => void>());
  expect(watch({ actor: 'other' })).toThrow('COMMERCE_OBSERVER_CONTEXT_REQUIRED');
  expect(watch({ projection: 'BUYER_PUBLIC' })).toThrow('COMMERCE_OBSERVER_CONTEXT_REQUIRED');
});
