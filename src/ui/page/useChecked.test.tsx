/*
 * Runs useChecked on a real useCommand, with an API that has just the lookup for an open write.
 * `form` gathers in `asked` what was sent to be checked, hands out one deferred answer, and
 * changes through `show` what would be sent. So a test decides whether the answer comes before or
 * after that change.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { Owner } from '../../runtime/owner';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../hooks/useOwner';
import { useChecked } from './useChecked';
import { useCommand } from './useCommand';

const owner = { api: { pending: async () => null } as Partial<TolvarAPI> } as Owner;

type Sent = { readonly copies: number };

function form() {
  const asked: Sent[] = [];
  const answers = { next: deferred<string>() };
  const { result, rerender } = renderHook(
    ({ sent }: { sent: Sent | undefined }) => {
      const command = useCommand('ann', { active: true, revision: 1 });
      return useChecked('ann', command, sent, (_api, body) => {
        asked.push(body);
        return answers.next.promise;
      });
    },
    {
      initialProps: { sent: { copies: 1 } as Sent | undefined },
      wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext>,
    },
  );
  return { result, asked, answers, show: (sent?: Sent) => rerender({ sent }) };
}

test('an answer counts for what it is about, and only while exactly that would be sent', async () => {
  const { result, answers, show } = form();
  const done = vi.fn();
  answers.next.resolve('1 page');
  await act(() => result.current.ask(done));
  expect(done).toHaveBeenCalledWith('1 page');
  expect(result.current.current).toMatchObject({ sent: { copies: 1 }, answer: '1 page' });
  show({ copies: 2 });
  expect(result.current.current).toBeUndefined();
  // A new object with the same JSON text brings the answer back: a change hides it but doesn't
  // discard it.
  show({ copies: 1 });
  expect(result.current.current?.answer).toBe('1 page');
  act(() => result.current.forget());
  expect(result.current.current).toBeUndefined();
});

test('an answer that comes after a change is dropped, and nothing is asked without anything to send', async () => {
  const { result, asked, answers, show } = form();
  const done = vi.fn();
  act(() => void result.current.ask(done));
  show({ copies: 2 });
  // The text on screen is that of 2 copies by now, so the answer about 1 is neither held nor
  // passed to `done`.
  await act(async () => answers.next.resolve('1 page'));
  expect([result.current.current, done.mock.calls.length]).toEqual([undefined, 0]);
  // Without `sent`, `ask` gives false before it reaches the command.
  show();
  await act(() => result.current.ask(done));
  expect(asked).toEqual([{ copies: 1 }]);
});
