/*
 * Checks what useRead shows while its questions are answered, refused, lost or overtaken. screen()
 * holds each question back in `asked`, in the order they were put, so a test chooses by index
 * which one ends and when; an index is thus also a claim about how many came before it. The tests
 * whose answers are ready at once render the hook inside Speaking instead.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { announcedLanguage } from '../../platform/locale';
import type { Owner } from '../../runtime/owner';
import { deferred } from '../../testing/deferred';
import { memoryStore } from '../../testing/memoryStore';
import { OwnerContext } from '../hooks/useOwner';
import { LanguageProvider, useLanguage } from '../words/language';
import { useRead } from './useRead';

/**
 * The status alone tells these failures apart: below, 403 takes the value away and 500 leaves it,
 * while 503 and 429 are asked again and 409 is not.
 */
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status } });
const lost = Object.assign(new Error('lost'), { code: 'ERR_NETWORK' });

/** A screen that reads names; each question waits for its answer. */
function screen() {
  const asked: { answer(name: string): Promise<void>; fail(failure: Error): Promise<void> }[] = [];
  const read = () => {
    const { promise, resolve, reject } = deferred<string>();
    asked.push({
      // The async act lets the promise's callbacks and the state they set settle before the test
      // looks at the result.
      answer: name => act(async () => resolve(name)),
      fail: failure => act(async () => reject(failure)),
    });
    return promise;
  };
  const initial = { key: 'ann', known: true, session: { active: true, revision: 1 } };
  const { result, rerender } = renderHook(({ key, known, session }) => useRead(key, session, known && read), {
    initialProps: initial,
    wrapper: ({ children }) => <OwnerContext value={{} as Owner}>{children}</OwnerContext>,
  });
  // Each rerender starts from `initial`, not from the props before, so a key changed earlier has
  // to be passed again.
  return { asked, result, rerender: (next: Partial<typeof initial>) => rerender({ ...initial, ...next }) };
}

test('a re-read is silent, and the newest question wins', async () => {
  const { asked, result } = screen();
  expect(result.current).toMatchObject({ value: undefined, loading: true });
  await asked[0]!.answer('Ann');
  act(() => result.current.reload());
  act(() => result.current.reload());
  expect(result.current).toMatchObject({ value: 'Ann', loading: false });
  // Question 2 ends before question 1. Putting 2 ran the effect's cleanup for 1, so 'late' is
  // dropped.
  await asked[2]!.answer('Anna');
  await asked[1]!.answer('late');
  expect(result.current.value).toBe('Anna');
});

test('that there is nothing is an answer', async () => {
  const { result } = renderHook(() => useRead('basket', { active: true, revision: 1 }, async () => undefined), { wrapper: Speaking });
  expect(result.current.loading).toBe(true);
  await act(async () => undefined);
  // `loading` goes by `asked`, which is kept with every good answer, so an undefined value ends it
  // too.
  expect(result.current).toMatchObject({ value: undefined, loading: false, failure: undefined });
});

const Speaking = ({ children }: PropsWithChildren) => (
  <LanguageProvider catalogues={[]} store={memoryStore()}>
    <OwnerContext value={{} as Owner}>{children}</OwnerContext>
  </LanguageProvider>
);

test('in another language everything is asked for anew', async () => {
  const asked = vi.fn(async () => announcedLanguage());
  const useNames = () => ({ ...useLanguage(), ...useRead('names', { active: true, revision: 1 }, asked) });
  const { result } = renderHook(useNames, { wrapper: Speaking });
  await act(async () => undefined);
  await act(() => result.current.setLanguage('uz'));
  // The key stays 'names', but the language is part of the question's identity, so its change
  // alone puts the second question.
  expect([result.current.value, asked.mock.calls.length]).toEqual(['uz', 2]);
});

test('a failed re-read takes nothing away, a lost right does', async () => {
  const { asked, result } = screen();
  await asked[0]!.answer('Ann');
  act(() => result.current.reload());
  await asked[1]!.fail(refused(500));
  expect(result.current).toMatchObject({ value: 'Ann', failure: refused(500) });
  act(() => result.current.reload());
  await asked[2]!.fail(refused(403));
  // A lost right drops the whole last answer, `asked` with it; `loading` is false all the same, as
  // there is a failure.
  expect(result.current).toMatchObject({ value: undefined, failure: refused(403), loading: false });
  act(() => result.current.reload());
  await asked[3]!.answer('Ann');
  expect(result.current).toMatchObject({ value: 'Ann', failure: undefined });
});

test('one lost answer is no news while another is on the screen, two are', async () => {
  const { asked, result } = screen();
  await asked[0]!.answer('Ann');
  const failures = [];
  for (const times of [1, 2]) {
    act(() => result.current.reload());
    await asked[times]!.fail(lost);
    failures.push(result.current.failure);
  }
  // After the good answer `failed` is unset. The first loss makes it 1, which is held back as a
  // hiccup; the second makes it 2 and is shown.
  expect(failures).toEqual([undefined, lost]);
});

test('another key clears at once, and so does something unknown that the question needs', async () => {
  const { asked, result, rerender } = screen();
  rerender({ key: 'bob' });
  await asked[0]!.answer('Ann');
  expect(result.current).toMatchObject({ value: undefined, loading: true });
  await asked[1]!.answer('Bob');
  rerender({ key: 'bob', known: false });
  expect([asked.length, result.current.value, result.current.loading]).toEqual([2, undefined, false]);
});

test('a paused session takes nothing away; its return reads again', async () => {
  const { asked, result, rerender } = screen();
  await asked[0]!.answer('Ann');
  rerender({ session: { active: false, revision: 1 } });
  act(() => result.current.reload());
  expect([asked.length, result.current.value]).toEqual([1, 'Ann']);
  // The reload during the pause raised the round without putting a question, so the return puts
  // one, not two.
  rerender({ session: { active: true, revision: 2 } });
  expect([asked.length, result.current.value]).toEqual([2, 'Ann']);
  await asked[1]!.fail(new Error('TOLVAR_CONTEXT_INACTIVE'));
  expect(result.current).toMatchObject({ value: 'Ann', failure: undefined });
});

test('what a dead spot left unanswered is asked again, once, as soon as something else gets through', async () => {
  const [silent, other] = [screen(), screen()];
  await silent.asked[0]!.fail(lost);
  await other.asked[0]!.answer('Bob');
  act(() => other.result.current.reload());
  await other.asked[1]!.answer('Bob');
  // The first 'Bob' notified wellRead, and `again` ended its own subscription before asking, so
  // the second 'Bob' adds no third question.
  expect(silent.asked).toHaveLength(2);
  await silent.asked[1]!.answer('Ann');
  expect(silent.result.current).toMatchObject({ value: 'Ann', failure: undefined });
});

test.each([
  ['lost', lost, 2],
  ['given up by the server', refused(503), 2],
  ['turned away as one too many', refused(429), 2],
  ['refused', refused(409), 1],
])('a question that was %s is asked again before long, though nothing else is read', async (_name, failure, questions) => {
  // The wait begins when the failure arrives, so the fake clock has to be in place before that.
  vi.useFakeTimers();
  const { asked } = screen();
  await asked[0]!.fail(failure);
  await act(() => vi.advanceTimersByTimeAsync(3000));
  // Real timers come back before the check: if it fails, later tests don't inherit the fake clock.
  vi.useRealTimers();
  expect(asked).toHaveLength(questions);
});
