/*
 * Checks that a second tap, meant for the button that was there before, doesn't press the one that
 * has taken its place on the order page. A single mocked card shows the order's id as its button,
 * so rendering with another id swaps the step under the finger.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { Button } from '../../ui/controls/Button';
import type { BuyerDesk, OrderCardProps } from '../desk';
import { OrderPage } from './OrderPage';

/**
 * `vi.mock` is lifted above the imports, and `vi.hoisted` lifts this along with it.
 */
const press = vi.hoisted(() => vi.fn());
vi.mock('./orderCards', () => ({
  orderCards: [{ name: 'quote', Content: ({ at }: OrderCardProps) => <Button title={at.order.id} onPress={() => press(at.order.id)} /> }],
}));

const Page = ({ children }: PropsWithChildren) => children;

/** An order on whose page this comes next. */
const at = (step: string) => {
  const order = { value: { order: { id: step, data: {} } } };
  const desk = { order, present: { language: 'en' }, view: {}, Page };
  return <OrderPage desk={desk as unknown as BuyerDesk} />;
};
const accept = () => fireEvent.click(screen.getByRole('button', { name: 'Accept' }));

test('whoever taps twice for the price of a delivery hasn’t accepted it', () => {
  vi.useFakeTimers();
  const { rerender } = render(at('Calculate'));
  const calculate = screen.getByRole('button', { name: 'Calculate' });
  for (const touch of [fireEvent.mouseDown, fireEvent.mouseUp, fireEvent.click]) touch(calculate);
  rerender(at('Accept'));
  accept();
  expect(press.mock.calls).toEqual([['Calculate']]);
  // Once 500 ms have passed on the fake clock, the same click counts.
  act(() => void vi.advanceTimersByTime(500));
  accept();
  expect(press.mock.calls).toEqual([['Calculate'], ['Accept']]);
  vi.useRealTimers();
});
