import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useBackKey } from './useBackKey';

const key = vi.hoisted(() => ({ press: () => undefined as void, held: 0 }));
vi.mock('../../platform/backKey', () => ({
  onBackKey(act: () => void) {
    key.press = act;
    key.held += 1;
    return () => void (key.held -= 1);
  },
}));

test('the back key does what the page does now, and is let go where no way leads back', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const page = renderHook((back?: () => void) => useBackKey(back), { initialProps: first });
  page.rerender(second);
  key.press();
  expect([first.mock.calls.length, second.mock.calls.length, key.held]).toEqual([0, 1, 1]);
  page.rerender(undefined);
  expect(key.held).toBe(0);
});
