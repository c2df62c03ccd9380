import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { deferred } from '../../testing/deferred';
import { useOwnedMutation } from './useOwnedMutation';

/** A step that ends when it is told to. */
function step() {
  const { promise, resolve, reject } = deferred<string>();
  const end = (result: string | Error) => act(async () => (result instanceof Error ? reject(result) : resolve(result)));
  return { run: vi.fn(() => promise), end };
}

const own = (owner: string) => renderHook(useOwnedMutation, { initialProps: owner });

test('one step runs at a time, and its end or failure makes room for the next', async () => {
  const { result, unmount } = own('A');
  const { run } = result.current;
  const [first, second] = [step(), step()];
  let answer = run(first.run);
  await act(async () => expect(await run(second.run)).toBe(false));
  expect(result.current.busy).toBe(true);
  await first.end('done');
  expect(await answer).toBe('done');
  expect([second.run.mock.calls.length, result.current.busy]).toEqual([0, false]);

  await act(async () => void (answer = run(second.run)));
  const failed = expect(answer).rejects.toThrow('REFUSED');
  await second.end(new Error('REFUSED'));
  await failed;
  expect(result.current).toEqual({ busy: false, run });

  unmount();
  expect(await run(first.run)).toBe(false);
});

test('what began for one owner neither holds nor frees the next', async () => {
  const { result, rerender } = own('A');
  const [old, fresh] = [step(), step()];
  await act(async () => void result.current.run(old.run));
  rerender('B');
  expect(result.current.busy).toBe(false);
  await act(async () => void result.current.run(fresh.run));
  rerender('B');
  await old.end('late');
  expect(result.current.busy).toBe(true);
  await fresh.end('done');
  expect(result.current.busy).toBe(false);
});
