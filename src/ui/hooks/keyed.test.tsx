import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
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
