/*
 * Checks that choosing a payer or a recipient passes on the whole value, not just the changed
 * field.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { RecipientSetup } from './BuyerRecipientWindow';
import { initialRecipient } from './recipient';

test('in the plain look somebody says in full who receives an order, and who pays', () => {
  const set = vi.fn();
  render(<RecipientSetup value={{ ...initialRecipient, kind: 'THIRD_PARTY', name: 'Anora' }} set={set} successor />);
  screen.getByText('tolvar.recipient.beforePreparation');
  for (const name of ['tolvar.recipient.RECIPIENT', 'tolvar.recipient.self']) fireEvent.click(screen.getByRole('button', { name }));
  // The mock changes nothing, so both clicks start from the same value, and the name survives even
  // the switch to `SELF`.
  expect(set.mock.calls).toEqual([[expect.objectContaining({ name: 'Anora', payer: 'RECIPIENT' })], [expect.objectContaining({ name: 'Anora', kind: 'SELF' })]]);
});
