/*
 * Renders a pending write without a failure, first while its answer may still come and then as
 * lost, and checks that a button appears with the second.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { OfferTrouble } from './OfferTrouble';

const nothing = () => undefined;
const trouble = (isLost: boolean) => (
  <OfferTrouble failure={undefined} pending isLost={isLost} busy={false} onSettle={nothing} onRetry={nothing} />
);

test('a write of another page is checked only once its answer is missing', () => {
  const { rerender } = render(trouble(false));
  screen.getByText('Your last action is still being sent.');
  expect(screen.queryByRole('button')).toBeNull();
  rerender(trouble(true));
  // No failure was given that would allow a retry, so the button offered is the one that settles.
  screen.getByRole('button', { name: 'tolvar.reconcile' });
});
