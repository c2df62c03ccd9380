import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signal } from '../base/signal';
import type { SessionClient } from '../session/client';
import { deferred } from '../testing/deferred';
import { bringToFront } from '../testing/foreground';
import { lost, refusal } from '../testing/server';
import { useRestore } from './useRestore';

const resume = vi.fn<SessionClient['resume']>();
const logout = vi.fn<SessionClient['logout']>();
const expiry = signal<unknown>();
const session = { logout, onExpiry: expiry.subscribe } as unknown as SessionClient;
const prepare = async () => undefined;

const pass = (time = 0) => act(() => vi.advanceTimersByTimeAsync(time));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.resetAllMocks();
  vi.useRealTimers();
});

test.each([
  ['a session that the server ended', refusal(401), 'login'],
  ['a stored session that cannot be used', new Error('BUSINESS_SESSION_INVALID'), 'login'],
  ['a server in trouble', refusal(503), 'ready'],
  ['no answer', lost(), 'ready'],
  ['a store that cannot be read', new Error('STORE_FAILED'), 'ready'],
])('%s: after the next try the person finds "%s"', async (_case, failure, state) => {
  resume.mockRejectedValueOnce(failure).mockResolvedValue(true);
  const { result } = renderHook(() => useRestore(session, resume, prepare));
  await pass();
  expect(result.current).toMatchObject({ state: state === 'login' ? 'login' : 'loading', error: expect.any(String) });
  await pass(15000);
  expect(result.current.state).toBe(state);
});

test('an app that starts in the background asks for nothing until it is in front, and then at once', async () => {
  resume.mockResolvedValue(false);
  await bringToFront(false);
  const { result } = renderHook(() => useRestore(session, resume, prepare));
  await pass(30000);
  expect([resume.mock.calls.length, result.current.state]).toEqual([0, 'loading']);
  await bringToFront(true);
  await pass();
  expect([resume.mock.calls.length, result.current.state]).toEqual([1, 'login']);
});

test('whose session has ended for good meanwhile signs in again; a dead spot takes nobody out', async () => {
  resume.mockResolvedValue(true);
  const { result } = renderHook(() => useRestore(session, resume, prepare));
  await pass();
  act(() => expiry.notify(lost()));
  expect(result.current.state).toBe('ready');
  act(() => expiry.notify(refusal(401)));
  expect(result.current.state).toBe('login');
});

test('a sign-out that fails late says nothing to whoever has signed in since', async () => {
  resume.mockResolvedValue(true);
  const ended = deferred();
  logout.mockReturnValueOnce(ended.promise);
  const { result } = renderHook(() => useRestore(session, resume, prepare));
  await pass();
  act(() => void result.current.signOut());
  await act(() => result.current.enter());
  ended.reject(refusal(503));
  await pass();
  expect(result.current).toMatchObject({ state: 'ready', error: null });
});
