import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';
import { Feedback } from './Feedback';

const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

test('whoever trusts three runners already chooses whose place a fourth takes', async () => {
  const relations = ['Ali', 'Umed', 'Rustam'].map((public_name, index) => ({ relation_id: public_name, driver_id: public_name, public_name, revision: index + 1 }));
  const trustKarvo = vi.fn(async () => ({}));
  const owner = anOwner({
    trustedKarvo: async () => ({ venue_id: 'market', relations }),
    karvoFeedback: async () => ({ qualified: true, driver_id: 'Jamshed', review_revision: 0, trust_revision: 4, trust_active: false }),
    trustKarvo,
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
  await press('Add to trusted');
  expect(trustKarvo).not.toHaveBeenCalled();
  await press('Replace this trusted Tolvar Boy · Umed');
  await press('Add to trusted');
  const replaced = { replace_driver_id: 'Umed', replace_revision: 2 };
  expect(trustKarvo.mock.calls).toEqual([['market', 'Jamshed', expect.objectContaining({ operation: 'ADD', expected_revision: 4, order_id: 'order', ...replaced })]]);
});
