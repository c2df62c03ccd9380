/*
 * Renders Feedback with an owner whose api is made up, and with a desk that runs each command
 * straight on that api. judge prepares the answers of both reads: its facts change the feedback,
 * and its api replaces whole calls. Rendering and presses are wrapped in an async act, so that
 * pending reads and commands can settle before anything is checked.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';
import { Feedback } from './Feedback';

const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

/** Ann has had goods collected by Jamshed, and looks at what she may say of it. */
async function judge(facts: object, api: Parameters<typeof anOwner>[0]) {
  // By default nobody is trusted yet and trust_active is false, which is what makes the button for
  // adding appear.
  const owner = anOwner({
    trustedKarvo: async () => ({ venue_id: 'market', relations: [] }),
    karvoFeedback: async () => ({ qualified: true, driver_id: 'Jamshed', review_revision: 0, trust_revision: 4, trust_active: false, ...facts }),
    ...api,
  });
  const present = { language: 'en', key: 'ann', actor: 'ann', active: true, revision: 1 };
  const command = { run: (action: (api: typeof owner.api) => unknown) => action(owner.api) };
  const desk = { present, command, disabled: false } as unknown as BuyerDesk;
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <Feedback desk={desk} order={{ id: 'order', current_revision: 1 } as Order} group={{ id: 'group', venue_id: 'market' } as VenueGroup} />
      </OwnerContext>,
    );
  });
}

test('whoever trusts three runners already chooses whose place a fourth takes', async () => {
  // The revisions run from 1 to 3, so replacing Umed has to send replace_revision 2.
  const relations = ['Ali', 'Umed', 'Rustam'].map((public_name, index) => ({ relation_id: public_name, driver_id: public_name, public_name, revision: index + 1 }));
  const trustKarvo = vi.fn(async () => ({}));
  await judge({}, { trustedKarvo: async () => ({ venue_id: 'market', relations }), trustKarvo });
  await press('Add to trusted');
  // The list is full and nobody is chosen, so the button is disabled and the press sends nothing.
  expect(trustKarvo).not.toHaveBeenCalled();
  await press('Replace this trusted Tolvar Boy · Umed');
  await press('Add to trusted');
  const replaced = { replace_driver_id: 'Umed', replace_revision: 2 };
  expect(trustKarvo.mock.calls).toEqual([['market', 'Jamshed', expect.objectContaining({ operation: 'ADD', expected_revision: 4, order_id: 'order', ...replaced })]]);
});

test('a review says that it is saved, and that another is too long', async () => {
  await judge({ review_revision: 1 }, {});
  screen.getByText('Your review is saved. A new one takes its place.');
  // The limit itself is allowed: 500 characters bring no message, and 501 is the first length that
  // does.
  for (const [length, isTold] of [[500, false], [501, true]] as const) {
    fireEvent.change(screen.getByLabelText('Review (optional)'), { target: { value: 'a'.repeat(length) } });
    expect(screen.queryByText('At most 500 characters.') !== null).toBe(isTold);
  }
});
