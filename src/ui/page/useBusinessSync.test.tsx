/*
 * Checks how useBusinessSync binds, reports and expires, with a fake sync behind it. The fake
 * `bind` keeps the callback it is given in `report`, so a test speaks as the sync by calling that
 * once `follow` has mounted the hook. The mocks are shared by the tests and cleared before each,
 * and fake timers move the clock to a context's boundary. The last test renders SyncNotice by
 * itself.
 */
import { act, render, renderHook, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BusinessSync, BusinessSyncState } from '../../runtime/businessSync';
import type { OperationsContext } from '../../runtime/records';
import { aContext } from '../../testing/records';
import { SyncNotice } from './SyncNotice';
import { useBusinessSync } from './useBusinessSync';

const context = aContext({ membership_revision: 4, next_validity_boundary: '2026-01-01T10:01:00Z' });
const session = { actor: 'ann', generation: 1, active: true };
const current: BusinessSyncState = { state: 'CURRENT', version: 7, asOf: null };

let report: (state: BusinessSyncState) => void;
const end = vi.fn();
const bind = vi.fn<BusinessSync['bind']>((_scope, _version, given) => {
  report = given;
  return end;
});
const stop = vi.fn();
const resume = vi.fn();
const owner = { businessSync: { bind, stop, resume } as Partial<BusinessSync> as BusinessSync };

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
});
afterEach(() => void vi.useRealTimers());

/**
 * Props left out of a `rerender` fall back to these defaults, not to what the last render had.
 */
const follow = (onState = vi.fn()) =>
  renderHook(
    ({ context: read = context, session: own = session }: { context?: OperationsContext; session?: typeof session }) =>
      useBusinessSync(owner, read, own, 'shop', null, onState),
    { initialProps: {} },
  );

test('a screen follows its business through re-reads, and shows nothing of what it followed before', () => {
  const heard = vi.fn();
  const { result, rerender, unmount } = follow(heard);
  act(() => report({ ...current, state: 'UPDATING' }));
  expect([result.current?.state, heard.mock.calls.length]).toEqual(['UPDATING', 0]);
  act(() => report(current));
  expect([result.current, heard.mock.calls]).toEqual([current, [[current]]]);
  // The version is no part of the key that the hook follows by, so a newer one makes no second
  // bind.
  rerender({ context: { ...context, version: 8 } });
  expect([bind.mock.calls.length, result.current]).toEqual([1, current]);
  rerender({ session: { ...session, active: false } });
  expect([end.mock.calls.length, result.current]).toEqual([1, null]);
  // The key is the same as at first, so the old state would show again had the cleanup not dropped
  // it.
  rerender({});
  expect([bind.mock.calls.length, result.current]).toEqual([2, null]);
  unmount();
  expect(end).toHaveBeenCalledTimes(2);
});

test('the context of another person is not followed', () => {
  follow().rerender({ context: { ...context, actor_user_id: 'bob' } });
  expect([bind.mock.calls.length, end.mock.calls.length]).toEqual([1, 1]);
});

test('a context ends at its boundary unless it was read again', () => {
  const heard = vi.fn();
  const { result, rerender } = follow(heard);
  act(() => void vi.advanceTimersByTime(59000));
  resume.mockClear();
  // From 10:00:59 to 10:02:59 is 120 s: the new deadline outlasts 119000 ms and has passed after
  // 120001 ms.
  rerender({ context: { ...context, as_of: '2026-01-01T10:00:59Z', next_validity_boundary: '2026-01-01T10:02:59Z' } });
  expect(resume).toHaveBeenCalledOnce();
  act(() => void vi.advanceTimersByTime(119000));
  expect(heard).not.toHaveBeenCalled();
  act(() => void vi.advanceTimersByTime(1001));
  expect([result.current?.state, heard.mock.calls.length, stop.mock.calls.length]).toEqual(['DENIED', 1, 1]);
});

test('a boundary that cannot be read has passed', () => {
  const { result, rerender } = follow();
  // Date.parse gives NaN here, and the denial is expected without moving the clock.
  rerender({ context: { ...context, next_validity_boundary: 'soon' } });
  expect(result.current?.state).toBe('DENIED');
});

test('the notice speaks unless the data is current', () => {
  const { rerender, container } = render(<SyncNotice state={current} />);
  expect(container.textContent).toBe('');
  rerender(<SyncNotice state={{ ...current, state: 'OFFLINE' }} />);
  screen.getByText('No connection — refresh before recording an operation');
});
