import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useDraft } from './useDraft';
import { useKeyed } from './useKeyed';
import { usePages } from './usePages';

test.each([
  [false, 'none'],
  [true, 'a1'],
])('state kept for one identity is not that of another (remembered: %s)', (remember, onReturn) => {
  const { result, rerender } = renderHook(({ key }) => useKeyed(key, 'none', { remember }), {
    initialProps: { key: 'a' },
  });
  const late = result.current[1];
  act(() => result.current[1]('a1'));
  expect(result.current[0]).toBe('a1');
  rerender({ key: 'b' });
  expect(result.current[0]).toBe('none');
  if (!remember) act(() => late('late'));
  expect(result.current[0]).toBe('none');
  rerender({ key: 'a' });
  expect(result.current[0]).toBe(onReturn);
});

const offer = (price: string, revision: number) => ({ record: { price, unit: 'kg', revision } });

test('a form follows its record until something is typed, and then stands on what was seen', () => {
  const { result, rerender } = renderHook(({ record }) => useDraft('offer', record), { initialProps: offer('10', 1) });
  rerender(offer('11', 2));
  expect(result.current).toMatchObject({ edited: false, values: { price: '11' } });
  act(() => {
    result.current.change({ price: '12' });
    result.current.change({ unit: 'piece' });
  });
  rerender(offer('9', 3));
  expect(result.current.values).toEqual({ price: '12', unit: 'piece', revision: 2 });
  act(() => result.current.reset());
  expect(result.current.values).toEqual({ price: '9', unit: 'kg', revision: 3 });
});

test('pages replace each other, and the chosen record stays chosen', () => {
  type Job = { id: string; state: string };
  const { result } = renderHook(() => usePages<Job, string | undefined>('jobs', undefined));
  act(() => result.current.choose({ id: 'j1', state: 'new' }));
  act(() => result.current.next('after-30'));
  expect(result.current).toMatchObject({ cursor: 'after-30', isFirst: false });
  expect(result.current.chosenOf([{ id: 'j9', state: 'new' }])?.id).toBe('j1');
  act(() => result.current.previous());
  expect([result.current.cursor, result.current.chosenOf([{ id: 'j1', state: 'done' }])?.state]).toEqual([undefined, 'done']);
});
