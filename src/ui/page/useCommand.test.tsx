/*
 * Drives useCommand through a fake marketplace whose open write a test can set, hide or close at
 * will. `screen` mounts one command over such a marketplace; `show` rerenders it and `read` plays
 * a good read elsewhere on the screen. Commands tell each other of ended actions through a signal
 * of their module, so two screens in one test hear each other though each has its own marketplace.
 * A command looks for an open write on entry and after an action, which is why tests change `open`
 * first and then act.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { PendingIntent } from '../../runtime/intent';
import { noEffect } from '../../runtime/originals';
import type { Owner } from '../../runtime/owner';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../hooks/useOwner';
import { onEnd, onOutcome, type Outcome, useCommand, waysOut } from './useCommand';
import { type Session, useRead } from './useRead';

/**
 * `run` takes this message to mean that nothing was sent: unless a write was known to be open, a
 * lookup that fails as well then counts as none.
 */
const refuse = () => Promise.reject(new Error('TOLVAR_CONTEXT_INACTIVE'));

/** A screen whose marketplace keeps an open write while `open` says so, and can't be asked while it is `out`. */
function screen(open: unknown = false) {
  const market = { open, out: false, reconcile: async (): Promise<unknown> => null };
  // `out` is tested before `open` is handed over, so a write can exist and yet not be looked up.
  // An error comes before both, and true gives an empty object, enough where the key of the write
  // doesn't matter.
  const pending = async () => {
    if (market.open instanceof Error) throw market.open;
    return market.out ? refuse() : market.open === true ? {} : market.open || null;
  };
  const end = async () => void (market.open = false);
  const ends = { giveUp: vi.fn(end), closeProvedAbsentLifecycle: vi.fn(end) };
  // `reconcile` is looked up at each call, so that a test may replace it after mounting.
  const owner = { api: { pending, ...ends, reconcile: () => market.reconcile() } } as object as Owner;
  const after = vi.fn();
  const initial: Session & { key: string } = { key: 'ann', active: true, revision: 1 };
  const wrapper = ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext>;
  const { result, rerender } = renderHook(({ key, ...session }) => useCommand(key, session, after), {
    initialProps: initial,
    wrapper,
  });
  // Starts from `initial` each time, so earlier changes are undone. With nothing changed it just
  // lets the lookup made on entry finish.
  const show = (next: Partial<typeof initial>) => act(async () => rerender({ ...initial, ...next }));
  const read = async () => {
    const reading = renderHook(() => useRead('prices', initial, async () => 'read'), { wrapper });
    await act(async () => undefined);
    reading.unmount();
  };
  return { market, ends, result, show, after, read };
}

const lost = new Error('timeout');

test('an action that fails tells why, and whether its write is still open', async () => {
  const { market, result, after } = screen();
  await act(async () => {
    market.open = true;
    expect(await result.current.run(() => Promise.reject(lost))).toBe(false);
  });
  expect(result.current).toMatchObject({ busy: false, failure: lost, pending: true });
  expect(after).not.toHaveBeenCalled();
  const done = vi.fn();
  await act(async () => void (await result.current.run(async () => 'read')));
  expect(result.current).toMatchObject({ failure: undefined, pending: true });
  market.open = false;
  await act(async () => void (await result.current.run(async () => 'sold', done)));
  expect(result.current).toMatchObject({ failure: undefined, pending: false });
  expect([done.mock.calls, after.mock.calls.length]).toEqual([[['sold']], 2]);
});

test('why an action failed is told for some seconds, until the screen is read well or the person goes on', async () => {
  // Just the clock is faked: promises and `act` go on as usual.
  vi.useFakeTimers({ toFake: ['performance'] });
  const { result, read } = screen();
  const fail = () => act(async () => void (await result.current.run(() => Promise.reject(lost))));
  await fail();
  await read();
  expect(result.current.failure).toBe(lost);
  // Time alone removes nothing; the age is looked at when something was read well. At the first
  // read it was 0 ms, at the next it is 5000, which is enough.
  vi.advanceTimersByTime(5000);
  expect(result.current.failure).toBe(lost);
  await read();
  expect(result.current.failure).toBeUndefined();

  await fail();
  // This action never ends, so the old failure must have gone at its start.
  await act(async () => void result.current.run(() => new Promise(() => undefined)));
  expect(result.current.failure).toBeUndefined();

  // The way out of an open write hangs on it.
  const open = screen(true);
  await act(async () => void (await open.result.current.run(() => Promise.reject(lost))));
  vi.advanceTimersByTime(5000);
  await open.read();
  expect(open.result.current.failure).toBe(lost);
  vi.useRealTimers();
});

test('what has changed before an action reached it is read again', async () => {
  const { result, after } = screen();
  const tooLate = Object.assign(new Error('refused'), { response: { status: 409 } });
  // A 409 calls `after` although the action failed, and the failure is still told.
  await act(async () => void (await result.current.run(() => Promise.reject(tooLate))));
  expect(result.current.failure).toBe(tooLate);
  expect(after).toHaveBeenCalledOnce();
});

test.each([
  ['of which nothing more can be learnt is given up', undefined, [1, 0]],
  ['that is only kept as a record is closed', 'TOLVAR_ORIGINAL_KEPT_AS_RECORD', [0, 1]],
])('a write %s', async (_what, cause, calls) => {
  const { market, ends, result, show } = screen(true);
  market.reconcile = () => Promise.reject(new Error('unresolved', { cause }));
  await show({});
  // The write stays open, so the failure is kept, and `giveUp` picks the call by its cause.
  await act(async () => result.current.settle());
  await act(async () => void (await result.current.giveUp()));
  expect([result.current.pending, Object.values(ends).map(({ mock }) => mock.calls.length)]).toEqual([false, calls]);
});

test('an action that a phone call cut short has no failure to tell, only its open write', async () => {
  const { market, result } = screen();
  await act(async () => {
    market.open = true;
    // This message counts as a pause, so no reason is kept, while the lookup for an open write
    // still runs.
    await result.current.run(() => Promise.reject(new Error('TOLVAR_RESPONSE_STALE')));
  });
  expect(result.current).toMatchObject({ failure: undefined, pending: true });
});

test('an action in a dead spot, before anybody may act again, leaves no open write', async () => {
  const { market, result, show } = screen();
  market.out = true;
  // Nothing was pending, so the lookup that can't be answered gives null.
  await act(async () => void (await result.current.run(refuse)));
  expect(result.current.pending).toBe(false);
  Object.assign(market, { out: false, open: true });
  await show({ revision: 2 });
  market.out = true;
  // The same refusal now keeps the write found at revision 2, since a failed lookup falls back on
  // what was known.
  await act(async () => void (await result.current.run(refuse)));
  expect(result.current.pending).toBe(true);
});

test('an action after a dead spot hurries the entry, and waits for none', async () => {
  const { result, show } = screen();
  const hurry = vi.fn();
  await show({ hurry });
  await act(async () => expect(await result.current.run(async () => 'closed')).toBe(true));
  expect(hurry).toHaveBeenCalledTimes(1);
});

test('what was told of an earlier action goes together with the failure of the next one, not after it', async () => {
  const { market, result } = screen();
  const goes = vi.fn();
  const stop = onEnd(goes);
  // The lookup never answers, so what is expected below has to happen before it is awaited.
  market.open = deferred<null>().promise;
  await act(async () => void result.current.run(() => Promise.reject(lost)));
  stop();
  expect(result.current.failure).toBe(lost);
  expect(goes).toHaveBeenCalledTimes(1);
});

test('a write is settled for all on screen, also when the place where that was asked has gone meanwhile', async () => {
  const [offer, page] = [screen(true), screen(true)];
  await offer.show({});
  await page.show({});
  const answer = deferred<string>();
  await act(async () => void offer.result.current.run(() => answer.promise));
  // Under another key the answer no longer counts here, but the end is still told, and the page
  // looks again by itself.
  await offer.show({ key: '' });
  page.market.open = false;
  await act(async () => answer.resolve('accepted'));
  expect(page.result.current.pending).toBe(false);
});

const write = { key: 'w1', scope: { actor: 'ann' } } as PendingIntent;

const ended = new Error('refused', { cause: noEffect });

// The last column lists the outcomes to be told. In the third case the write is closed, but a
// timeout doesn't say how it ended, so no outcome is told.
test.each<[string, (market: { open: unknown }) => Promise<unknown>, Partial<Outcome>[]]>([
  ['is recorded', async market => ((market.open = false), { id: 's1' }), [{ result: { id: 's1' } }]],
  ['took no effect', async market => ((market.open = false), Promise.reject(ended)), [{ failure: ended }]],
  // Its person has asked from two places: whoever hears of a failure now would do it again.
  ['was settled before this question was lost', async market => ((market.open = false), Promise.reject(lost)), []],
])('what became of a write that %s is told to all on screen, by whoever knows it', async (_what, reconcile, became) => {
  const [form, page] = [screen(write), screen(write)];
  await form.show({});
  await page.show({});
  const hear = vi.fn();
  const stop = onOutcome(hear);
  // One question closes the write in both fake marketplaces, as they stand for one store.
  page.market.reconcile = async () => ((form.market.open = false), reconcile(page.market));
  await act(async () => page.result.current.settle());
  stop();
  expect(hear.mock.calls).toEqual(became.map(outcome => [{ write, ...outcome }]));
  // Even a write that took no effect shows no failure here: `learn` catches it and tells it as an
  // outcome.
  expect([form, page].map(({ result }) => [result.current.pending, result.current.failure])).toEqual([[false, undefined], [false, undefined]]);
});

test('a write that is still on its way isn’t to be settled yet', async () => {
  const { market, result, show } = screen({ ...write, isUnderWay: true });
  const other = screen();
  await show({});
  expect([result.current.pending, waysOut(result.current).pending]).toEqual([true, false]);
  market.open = write;
  // The failure on the other screen makes this one look again, and the write it now finds has no
  // `isUnderWay`.
  await act(async () => void (await other.result.current.run(() => Promise.reject(lost))));
  expect(waysOut(result.current).pending).toBe(true);
});

test.each(['answered', 'refused'])('whoever goes on while a write is on its way isn’t told so any more once it is %s', async end => {
  const { market, result, show } = screen();
  const { promise, resolve, reject } = deferred<void>();
  market.open = { isUnderWay: true };
  await act(async () => void result.current.run(() => promise));
  await show({ key: 'ann, elsewhere' });
  expect(result.current.pending).toBe(true);
  market.open = false;
  // The command that began the action signs its end as `left`, not as its own gate, and so hears
  // the signal itself and looks again.
  await act(async () => (end === 'answered' ? resolve() : reject(lost)));
  expect(result.current.pending).toBe(false);
});

test('a write left open earlier is found on entry', async () => {
  const { result, show } = screen(true);
  await show({});
  expect(result.current.pending).toBe(true);
});

test('a write that was damaged on the phone is found on entry, and bars nothing once it was asked for', async () => {
  const damaged = new Error('BUSINESS_DRAFT_STORAGE_REVIEW_REQUIRED');
  const { market, result, show } = screen(damaged);
  await show({});
  expect(waysOut(result.current).pending).toBe(true);
  // A damaged write can't be read, so there is none to tell an outcome of; the failure is shown
  // though nothing is open any more.
  market.reconcile = async () => ((market.open = false), Promise.reject(damaged));
  await act(async () => result.current.settle());
  expect(result.current).toMatchObject({ pending: false, failure: damaged });
});

test('whoever asks for a write that another tab has settled isn’t told of a failure', async () => {
  const { market, result, show } = screen(true);
  await show({});
  market.open = false;
  // There was no write when the question began and none after it failed, so `learn` swallows the
  // failure.
  market.reconcile = () => Promise.reject(new Error('TOLVAR_NO_PENDING_INTENT'));
  await act(async () => result.current.settle());
  expect(result.current).toMatchObject({ pending: false, failure: undefined });
});

test('while the app is away an action waits, and its result counts only for whom it was asked', async () => {
  const { result, show } = screen();
  const picked = deferred<string>();
  const [send, done] = [vi.fn(async (file: string) => file), vi.fn()];
  // Waits twice: for the picked file, then by `ready` for the app to be active, so nothing is sent
  // while it is away.
  const upload = async (_api: TolvarAPI, ready: () => Promise<void>) => {
    const file = await picked.promise;
    await ready();
    return send(file);
  };
  await act(async () => void result.current.run(upload, done));
  await show({ active: false });
  await act(async () => picked.resolve('prices.csv'));
  expect(send).not.toHaveBeenCalled();
  await show({ revision: 2 });
  expect([send.mock.calls, done.mock.calls]).toEqual([[['prices.csv']], [['prices.csv']]]);

  await show({ active: false });
  // Pressed while inactive, the action isn't even begun until the gate opens.
  await act(async () => void result.current.run(() => send('pressed too early')));
  expect(send).toHaveBeenCalledTimes(1);
  await show({ revision: 3 });
  expect(send).toHaveBeenCalledTimes(2);

  const answer = deferred<string>();
  await act(async () => void result.current.run(() => answer.promise, done));
  await show({ key: 'bob' });
  await act(async () => answer.resolve('late'));
  // `done` stays at the one call of the upload, and `busy` is that of the new key.
  expect([done.mock.calls.length, result.current.busy]).toEqual([1, false]);
});
