/*
 * Renders the workspace against made-up answers of `sellerPickup` and checks what people at the
 * counter get to see. Each test supplies its own view through the owner context, so nothing but
 * that answer, the pickup and the desk decides what is drawn. Reads are asynchronous: tests first
 * wait with a `find` query for something that proves the view has arrived, and only then assert
 * with `get` or `query` what is there or missing.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { SellerPickup } from '../../runtime/records/handoff';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { WorkPage } from '../../ui/work/WorkPage';
import { WorkVisualProvider } from '../../ui/work/WorkVisual';
import type { HandoffDesk } from '../desk';
import { SellerPickupWorkspace } from './SellerPickupWorkspace';

/**
 * The actor is the person at this device. The revision is what the test about counted money raises
 * to have the pickup read again.
 */
const work = { key: 'shop', actor: 'ann', active: true, revision: 1 };
/**
 * A bare object cast to the full type: it holds just these three members, and anything else read
 * from it would be undefined.
 */
const desk = { work, command: { outdates: () => false }, disabled: false } as object as HandoffDesk;

/** Runners come for what a stall has ready, and pay in cash. */
const atCounter = (tasks: readonly string[], sellerPickup: (portion: string, role: string, task: string) => Promise<SellerPickup>) =>
  render(
    <OwnerContext value={anOwner({ sellerPickup })}>
      {tasks.map(task => (
        <SellerPickupWorkspace key={task} desk={desk} pickup={{ portion: 'p', role: 'KARVO', collection: task, business: 'b' }} />
      ))}
    </OwnerContext>,
  );

test('whoever waits for a slow answer is told what for', async () => {
  // This promise is never resolved, so the workspace stays in its loading state for the whole
  // test. The query has to wait, because the notice is held back until the loading counts as late.
  const answer = deferred<SellerPickup>();
  atCounter(['t'], () => answer.promise);
  await screen.findByText(/^Checking access to this order/);
});

test('what one runner pays is typed for that runner only', async () => {
  // Both pickups share portion, role and business and differ in the task alone, so a draft kept
  // under anything less than the task would show up in both fields.
  atCounter(['t1', 't2'], async (portion_id, recipient_role, work_id) => ({
    portion_id,
    recipient_role,
    work_id,
    business_id: 'b',
    server_as_of: '2026-01-01T00:00:00Z',
    packages: [],
    authorization: {},
    money: { required: true },
  }));
  const fields = await screen.findAllByLabelText('Amount received');
  fireEvent.change(fields[0]!, { target: { value: '12' } });
  // Typing went into the first field, so the second must still be empty.
  expect(fields.map(field => (field as HTMLInputElement).value)).toEqual(['12', '']);
});

test('what a seller has counted stays until the money is confirmed, and no longer', async () => {
  const view = { portion_id: 'p', recipient_role: 'KARVO', work_id: 't', business_id: 'b', server_as_of: '2026-01-01T00:00:00Z', packages: [], authorization: {} };
  // One answer for each read, in step with revisions 1 to 4: not ready, not ready, ready, not
  // ready again. An additional read would use up an answer and shift the rest.
  const answers = [false, false, true, false];
  // Created once, outside `draw`, so that all drawings share one owner and take from the same list
  // of answers.
  const owner = anOwner({ sellerPickup: async () => ({ ...view, money: { required: true, ready: answers.shift() } }) });
  const draw = (revision: number) => (
    <OwnerContext value={owner}>
      <SellerPickupWorkspace desk={{ ...desk, work: { ...work, revision } } as HandoffDesk} pickup={{ portion: 'p', role: 'KARVO', collection: 't', business: 'b' }} />
    </OwnerContext>
  );
  const { rerender } = render(draw(1));
  fireEvent.change(await screen.findByLabelText('Amount received'), { target: { value: '12' } });
  // Waiting inside `act` lets the second answer arrive before the next line looks, as
  // `getByDisplayValue` doesn't wait by itself.
  await act(async () => rerender(draw(2)));
  screen.getByDisplayValue('12');
  await act(async () => rerender(draw(3)));
  await screen.findByText('Receipt completed');
  await act(async () => rerender(draw(4)));
  // The field has to be back before its old value is looked for; otherwise the 12 would be missing
  // merely because no field was drawn.
  await screen.findByLabelText('Amount received');
  expect(screen.queryByDisplayValue('12')).toBeNull();
});

test('whoever comes for goods that their buyer pays by transfer isn’t asked for money', async () => {
  const money = { required: false, receipt_pending: true, payment_allowed: false };
  const view = { portion_id: 'p', recipient_role: 'KARVO', work_id: 't', cards: { SELLER: { user_id: 'bob' } }, packages: [], authorization: {}, money };
  render(
    <OwnerContext value={anOwner({ sellerPickup: async () => view })}>
      <SellerPickupWorkspace desk={desk} pickup={{ portion: 'p', role: 'KARVO', collection: 't' }} />
    </OwnerContext>,
  );
  // Waiting for this text first proves that the money part is drawn, which gives the missing
  // button below its meaning.
  await screen.findByText(/^The buyer transfers this money/);
  expect(screen.queryByRole('button', { name: 'Money handed over' })).toBeNull();
});

test('whoever comes for goods before their seller has opened the order is told where to go, and nothing else', async () => {
  // Without `cards` the workspace takes its short way out for collectors, and the single
  // `EXPECTED` package selects the text that the goods are ready.
  const view = { portion_id: 'p', recipient_role: 'BUYER', work_id: 't', point_label: 'Row 4, stall 12', binding_key: 'b', packages: [{ state: 'EXPECTED' }] };
  render(
    <OwnerContext value={anOwner({ sellerPickup: async () => view })}>
      <SellerPickupWorkspace desk={desk} pickup={{ portion: 'p', role: 'BUYER', collection: 't' }} />
    </OwnerContext>,
  );
  await screen.findByText(/^The goods are ready. Come to this place/);
  // The pattern is tied to the end only, since the heading puts the word for the seller before the
  // place.
  screen.getByRole('heading', { name: /Row 4, stall 12$/ });
  expect(screen.queryAllByRole('button', { name: /code|person/ })).toEqual([]);
});

test('whoever collects goods at work has their code at hand, and what is done folded away', async () => {
  // `ann` is both the actor of the desk and the one who has confirmed by sight, so recognition is
  // done on this side and the code is the next step.
  const view = {
    portion_id: 'p',
    recipient_role: 'KARVO',
    work_id: 't',
    point_label: 'Row 4, stall 12',
    venue_name: 'Korvon',
    binding_key: 'b',
    cards: { SELLER: { user_id: 'bob', display_name: 'Bob' }, RECIPIENT: { user_id: 'ann', display_name: 'Ann' } },
    visually_confirmed_by: ['ann'],
    challenge: { challenge_id: 'c', state: 'AWAITING' },
    packages: [],
  };
  render(
    <OwnerContext value={anOwner({ sellerPickup: async () => view })}>
      <WorkVisualProvider>
        <WorkPage t={key => key} title="Seller">
          <SellerPickupWorkspace desk={desk} pickup={{ portion: 'p', role: 'KARVO', collection: 't' }} />
        </WorkPage>
      </WorkVisualProvider>
    </OwnerContext>,
  );
  await screen.findByText('Ann');
  const buttons = screen.getAllByRole('button').map(({ textContent }) => textContent);
  // The order counts as well as the names. `Recognition` draws the button that shows the code
  // right after the one that creates it, but as the active work action it comes last on the page.
  expect(buttons).toEqual(['People', 'I see this assigned person', 'Create pickup code', 'tolvar.details', 'A different person arrived', 'Show pickup code']);
});
