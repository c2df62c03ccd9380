import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useDraft } from './useDraft';
import { useKeyed } from './useKeyed';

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


test('what is typed while the form is being saved stays, over the record as it was saved', () => {
  const { result } = renderHook(({ record }) => useDraft('offer', record), { initialProps: offer('10', 1) });
  act(() => result.current.change({ price: '11', unit: 'g' }));
  act(() => result.current.send());
  act(() => result.current.change({ price: '12' }));
  act(() => result.current.saved({ price: '11', unit: 'g', revision: 2 }));
  expect(result.current).toMatchObject({ edited: true, values: { price: '12', unit: 'g', revision: 2 } });
  act(() => result.current.send());
  act(() => result.current.saved({ price: '12', unit: 'g', revision: 3 }));
  expect(result.current.edited).toBe(false);
});
