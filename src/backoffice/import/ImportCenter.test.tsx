/*
 * Runs ImportCenter against an API made of plain objects and follows somebody who has no point,
 * who opens the import of another point, and who uses the plain look. The function open renders
 * the screen for a given set of points and returns the API and the back spy, so that a test can
 * see what was sent and whether the screen was left. WorksAt stands beside the screen and prints
 * the workplace's point, which the tests read by its status role.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Fragment } from 'react';
import { expect, test, vi } from 'vitest';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext } from '../../testing/records';
import { home } from '../../ui/page/place';
import { useWorkplace } from '../../ui/page/Workplace';
import { ImportCenter } from './ImportCenter';

const shop = '00000000-0000-4000-8000-000000000001';
/**
 * The id serves as the name too: row('Mint', 3) is a row called Mint with the number 3.
 */
const row = (id: string, row_number: number) => ({ id, row_number, state: 'REVIEW', current_revision: 1, original: { name: id } });
/**
 * Belongs to the point 'stall', which is why the list shows it under "Stall · CSV".
 */
const job = { id: 'job', trading_point_id: 'stall', format: 'CSV', state: 'IN_PROGRESS', total_rows: 1 };

/**
 * The async act waits for what the click sets off, such as a read that resolves later, so that the
 * next line finds the page settled.
 */
const press = (control: HTMLElement) => act(async () => void fireEvent.click(control));

/** Where Ann works, whatever she looks at. */
const WorksAt = () => <output>{useWorkplace().pointId ?? 'everywhere'}</output>;

/** Ann opens the import of her shop, which has these points. */
async function open(points: readonly object[], Look: typeof InBusiness | typeof Fragment = InBusiness) {
  const api = {
    operationsContext: async () => aContext({ business_id: shop, permissions: ['imports_manage', 'points_view'] }),
    points: async () => points,
    importJobs: async () => ({ items: [job] }),
    // Answers with the same two rows whatever has been decided before.
    importJob: async () => ({ ...job, current_revision: 1, items: [row('Dill', 2), row('Mint', 3)] }),
    importDecision: vi.fn(async (..._about: unknown[]) => undefined),
  };
  // Going back has a spy of its own, since it is the one way out that a test checks.
  const [nowhere, back] = [vi.fn(), vi.fn()];
  await act(async () => {
    render(
      <Look>
        <AtWork owner={anOwner(api)} business={shop}>
          <ImportCenter place={{ ...home, screen: 'import' }} go={nowhere} open={nowhere} back={back} signOut={nowhere} />
          <WorksAt />
        </AtWork>
      </Look>,
    );
  });
  return { api, back };
}

test('whoever has no point for the goods yet reads so before they choose a file', async () => {
  await open([]);
  screen.getAllByText('You have no point at a market yet');
  expect(screen.getByRole('button', { name: 'Choose file' }).getAttribute('aria-disabled')).toBe('true');
});

test('whoever looks at the import of another point still works where they did, and brings their own goods there', async () => {
  await open([{ id: 'front', label: 'Front' }, { id: 'stall', label: 'Stall' }]);
  await press(screen.getByRole('button', { name: 'Additional actions' }));
  await press(screen.getByText(/^Stall · CSV/));
  screen.getByText('Review rows');
  // 'everywhere' means that pointId is still undefined: opening an import doesn't choose its point
  // for the workplace.
  expect(screen.getByRole('status').textContent).toBe('everywhere');
  await press(screen.getByRole('button', { name: 'Back' }));
  // No file was picked, so Back leads from the review to the file step. The point shown there is
  // the workplace's own again, and without one it is the first in the list: Front.
  screen.getByRole('button', { name: /^import\.point\s*Front$/ });
});

test('in the plain look all steps stand on the page at once, and each row is decided on in its place', async () => {
  const { api, back } = await open([{ id: 'stall', label: 'Stall' }], Fragment);
  await press(screen.getByText(/^Stall · CSV/));
  // Counted before a row is opened for correction, as in the plain look a row shows these fields
  // after that press.
  expect(screen.getAllByLabelText(/^import\.column\.(name|price|unit)$/)).toHaveLength(2);
  // Index 1 is the second row, Mint.
  await press(screen.getAllByRole('button', { name: 'import.correct' })[1]!);
  // The mapping above has a price field as well; the row's comes later on the page, so it is the
  // last.
  fireEvent.change(screen.getAllByLabelText('import.column.price').at(-1)!, { target: { value: '4.10' } });
  await press(screen.getAllByRole('button', { name: 'import.decision.CREATE' })[1]!);
  // Comparing the whole list of calls also proves that there was just one. The 3 is the row's
  // number, not its index.
  expect(api.importDecision.mock.calls).toMatchObject([[shop, 'job', 3, { corrections: { price: '4.10' } }]]);
  await press(screen.getByRole('button', { name: 'tolvar.back' }));
  // The step is 'review' by now, yet the plain look has no earlier step to return to and leaves
  // the screen at once.
  expect(back).toHaveBeenCalled();
});
