import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext } from '../../testing/records';
import { home } from '../../ui/page/place';
import { ImportCenter } from './ImportCenter';

const shop = '00000000-0000-4000-8000-000000000001';

/** Ann opens the import of her shop, which has these points. */
async function open(...points: readonly object[]) {
  const api = {
    operationsContext: async () => aContext({ business_id: shop, permissions: ['imports_manage', 'points_view'] }),
    points: async () => points,
    importJobs: async () => ({ items: [] }),
  };
  const nowhere = vi.fn();
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api)} business={shop}>
          <ImportCenter place={{ ...home, screen: 'import' }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
}

test('whoever has no point for the goods yet reads so before they choose a file', async () => {
  await open();
  screen.getAllByText('You have no point at a market yet');
  expect(screen.getByRole('button', { name: 'Choose file' }).getAttribute('aria-disabled')).toBe('true');
});
