/*
 * Renders the basket page with a hand-made desk and checks that it shows the goods maximum and
 * that its button leads to the checkout.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';
import { Cart } from './Cart';

test('in the plain look a basket says by itself what it may cost at most, and leads on', () => {
  const show = vi.fn();
  const line = { id: 'dill', snapshot: { family: 'WEIGHT' }, quantity: { requested_quantity: '1' } };
  const value = { id: 'b', status: 'EDITABLE', data: { lines: [line] }, totals: { maximum_goods_exposure: '2.20', currency_code: 'TJS' } };
  // Only what the page reads is here. The command has neither busy nor pending, which counts as
  // free, so with nothing typed settle goes on within the press itself and the test needn't wait.
  const desk = {
    present: { key: 'ann', actor: 'ann', active: true, language: 'en', t: (key: string) => key },
    view: {},
    basket: { asked: 1, value },
    command: { outdates: () => false },
    show,
    Page: ({ children }: PropsWithChildren) => children,
  };
  render(
    <OwnerContext value={anOwner({})}>
      <Cart desk={desk as unknown as BuyerDesk} />
    </OwnerContext>,
  );
  screen.getByText('Goods maximum');
  screen.getByText('2.20 TJS');
  fireEvent.click(screen.getByRole('button', { name: 'Continue checkout' }));
  expect(show).toHaveBeenCalledWith('checkout');
});
