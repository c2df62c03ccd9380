import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deferred } from '../../testing/deferred';
import { type Timed, useTimedRead } from './useTimedRead';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const minutes = (value: string, count: number): Timed<string> => ({
  value,
  from: '2026-05-01T08:00:00Z',
  until: `2026-05-01T08:0${count}:00Z`,
});

function reading(read: (wanted: () => boolean) => Promise<Timed<string>>) {
  const view = renderHook(({ key }) => useTimedRead(key, read), { initialProps: { key: 'a' } as { key?: string } });
  return { ...view, shown: () => [view.result.current.state, view.result.current.value] };
}

test('an answer counts as long as the server says, and is read again when that is over', async () => {
  const read = vi.fn(async () => minutes(`answer ${read.mock.calls.length}`, 5));
  const { shown } = reading(read);
  await pass(0);
  vi.setSystemTime(0);
  await pass(5 * 60000 - 1);
  expect(shown()).toEqual(['current', 'answer 1']);
  await pass(1);
  expect(shown()).toEqual(['current', 'answer 2']);
});

test('an answer that took longer than it counts is stale, and is not asked for again by itself', async () => {
  const read = vi.fn(async () => {
    await new Promise(resolve => setTimeout(resolve, 60000));
    return minutes('late', 1);
  });
  const { shown } = reading(read);
  await pass(200000);
  expect(shown()).toEqual(['stale', undefined]);
  expect(read).toHaveBeenCalledTimes(1);
});

test('reading again is silent, and only the newest answer shows', async () => {
  const answers = [deferred<Timed<string>>(), deferred<Timed<string>>(), deferred<Timed<string>>()];
  let asked = 0;
  const { result, shown } = reading(() => answers[asked++]!.promise);
  await act(async () => answers[0]!.resolve({ value: 'first' }));
  act(() => result.current.again());
  expect(shown()).toEqual(['current', 'first']);
  act(() => result.current.again());
  await act(async () => answers[2]!.resolve({ value: 'third' }));
  await act(async () => answers[1]!.resolve({ value: 'second' }));
  expect(shown()).toEqual(['current', 'third']);
});

test('under another key nothing of the old one shows, and without a key nothing is read', async () => {
  const questions: (() => boolean)[] = [];
  const { rerender, shown } = reading(wanted => {
    questions.push(wanted);
    return questions.length === 1 ? Promise.resolve({ value: 'of a' }) : new Promise(() => {});
  });
  await pass(0);
  rerender({ key: 'b' });
  expect(shown()).toEqual(['loading', undefined]);
  expect(questions.map(wanted => wanted())).toEqual([false, true]);
  rerender({});
  await pass(0);
  expect(questions.map(wanted => wanted())).toEqual([false, false]);
});

test('off screen nothing is asked, and what is there stays as long as it counts', async () => {
  const read = vi.fn(async () => minutes(`answer ${read.mock.calls.length}`, 5));
  const { result, rerender } = renderHook(({ paused }) => useTimedRead('a', read, { paused }), {
    initialProps: { paused: true },
  });
  await pass(60000);
  expect(read).not.toHaveBeenCalled();
  rerender({ paused: false });
  await pass(0);
  rerender({ paused: true });
  await pass(60000);
  rerender({ paused: false });
  await pass(60000);
  expect([result.current.value, read.mock.calls.length]).toEqual(['answer 1', 1]);
  rerender({ paused: true });
  await pass(5 * 60000);
  expect([result.current.state, read.mock.calls.length]).toEqual(['stale', 1]);
  rerender({ paused: false });
  await pass(0);
  expect(result.current.value).toBe('answer 2');
});

test('a failure shows until it is asked again', async () => {
  let works = false;
  const { result, shown } = reading(async () => {
    if (!works) throw new Error('LOST');
    return { value: 'found' };
  });
  await pass(60000);
  expect(shown()).toEqual(['failed', undefined]);
  works = true;
  act(() => result.current.again());
  await pass(0);
  expect(shown()).toEqual(['current', 'found']);
});
