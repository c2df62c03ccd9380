/*
 * Checks the plain look of an invitation, rendered with translations that return their own key, so
 * buttons are found by key and not by wording. One test covers the consent that must come before
 * paying, the other the wording of a reported payment.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RecipientInbox } from '../../runtime/records/recipients';
import { Invitation } from './Invitation';

const nothing = () => undefined;

// Renders the same question without and with the agreement, and expects the consent button closed
// and then open.
test('in the plain look, too, nobody pays for an order before they have agreed to its terms', () => {
  // Holds just the fields this question needs; the cast covers the rest. The recipient must be the
  // payer, or the button would stay closed in both runs.
  const inbox = { challenge_id: 'c', purpose: 'PAYER_CONSENT', state: 'AWAITING', proof: 'p', disclosure: { recipient_is_payer: true } } as RecipientInbox;
  const mayPay = [false, true].map(isAgreed => {
    const { unmount } = render(
      <Invitation language="en" t={key => key} inbox={inbox} timeZone={undefined} isAgreed={isAgreed} onAgree={nothing} disabled={false} onAnswer={nothing} onClose={nothing} />,
    );
    // Read before unmounting, which takes the button away.
    const closed = screen.getByRole('button', { name: 'tolvar.recipient.consent' }).getAttribute('aria-disabled');
    unmount();
    // A missing attribute counts as open too.
    return closed !== 'true';
  });
  expect(mayPay).toEqual([false, true]);
});

test.each([
  ['a transfer', 'PHONE_TRANSFER', 'tolvar.markSent'],
  ['cash', 'CASH', 'tolvar.cash.reportHanded'],
])('whoever pays for somebody else’s order reports %s as what it is', (_what, method, title) => {
  // The two cases differ in the payment method alone, so the title must follow from it.
  const inbox = { challenge_id: 'c', purpose: 'PAYMENT_SENT', state: 'AWAITING', proof: 'p', disclosure: { instruction: { method } } } as RecipientInbox;
  render(<Invitation language="en" t={key => key} inbox={inbox} timeZone={undefined} isAgreed={false} onAgree={nothing} disabled={false} onAnswer={nothing} onClose={nothing} />);
  expect(screen.getAllByRole('button').map(button => button.textContent)).toContain(title);
});
