import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext } from '../../testing/records';
import { home } from '../../ui/page/place';
import { useWorkplace } from '../../ui/page/Workplace';
import { ImportCenter } from './ImportCenter';

const shop = '00000000-0000-4000-8000-000000000001';
const job = { id: 'job', trading_point_id: 'stall', format: 'CSV', state: 'IN_PROGRESS', total_rows: 1 };

/** Where Ann works, whatever she looks at. */
const WorksAt = () => <output>{useWorkplace().pointId ?? 'everywhere'}</output>;

/** Ann opens the import of her shop, which has these points. */
async function open(...points: readonly object[]) {
  const api = {
    operationsContext: async () => aContext({ business_id: shop, permissions: ['imports_manage', 'points_view'] }),
    points: async () => points,
    importJobs: async () => ({ items: [job] }),
    importJob: async () => ({ ...job, current_revision: 1, items: [] }),
  };
  const nowhere = vi.fn();
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api)} business={shop}>
          <ImportCenter place={{ ...home, screen: 'import' }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
          <WorksAt />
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

test('whoever looks at the import of another point still works where they did, and brings their own goods there', async () => {
  await open({ id: 'front', label: 'Front' }, { id: 'stall', label: 'Stall' });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Additional actions' })));
  await act(async () => void fireEvent.click(screen.getByText(/^Stall · CSV/)));
  screen.getByText('Review rows');
  expect(screen.getByRole('status').textContent).toBe('everywhere');
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Back' })));
  screen.getByRole('button', { name: /^import\.point\s*Front$/ });
});
