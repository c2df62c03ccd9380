import { render } from '@testing-library/react';
import { createElement } from 'react';
import { expect, test, vi } from 'vitest';
import { Frame } from '../page/Frame';

const key = vi.hoisted(() => ({ press: () => undefined as void, held: 0 }));
vi.mock('../../platform/backKey', () => ({
  onBackKey(act: () => void) {
    key.press = act;
    key.held += 1;
    return () => void (key.held -= 1);
  },
}));

const draw = (back?: () => void, inactive = false) =>
  createElement(Frame, { t: (text: string) => text, title: 'Orders', back, inactive });

test('the back key does what the page does now, and is let go where no way leads back', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const page = render(draw(first));
  page.rerender(draw(second));
  key.press();
  expect([first.mock.calls.length, second.mock.calls.length, key.held]).toEqual([0, 1, 1]);
  page.rerender(draw(second, true));
  expect(key.held).toBe(0);
});
