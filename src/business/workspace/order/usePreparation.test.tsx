/*
 * Drives the hook through typing, sending, answering and rereading, with orders whose saved lines
 * the test chooses. It covers a save that is read back and a colleague's save that gets in
 * between.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { PreparationDraft, SellerPortion } from '../../../runtime/records/portions';
import { anOwner } from '../../../testing/AtWork';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import { usePreparation } from './usePreparation';

const orderAt = (revision: number, lines: PreparationDraft = {}): SellerPortion => ({
  id: 'portion',
  order_id: 'order',
  business_id: 'shop',
  status: 'PREPARING',
  current_revision: revision,
  order_revision: 1,
  fulfillment: { current_revision: revision, data: { lines } },
});

function preparing() {
  // Made once outside the wrapper, so that rerenders keep the same context value.
  const owner = anOwner({});
  const view = renderHook(({ order }) => usePreparation({ actor: 'ann', business: 'shop' }, 'portion', order), {
    initialProps: { order: orderAt(1) },
    wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext>,
  });
  const now = () => view.result.current;
  // The step is awaited inside act, so that a promise such as that of draft.sending settles before
  // the next expectation.
  const does = (step: (preparation: ReturnType<typeof now>) => unknown) => act(async () => void (await step(now())));
  const reread = (revision: number, lines?: PreparationDraft) => view.rerender({ order: orderAt(revision, lines) });
  return { now, does, reread };
}

test('what is typed stays while the order moves on, and what was saved is in sight until it is read back', async () => {
  const { now, does, reread } = preparing();
  await does(({ change }) => change('dill', { actual_quantity: '2' }));
  // Only current_revision moves; order_revision and the lines stay alike, so the draft isn't
  // overtaken.
  reread(2);
  expect([now().draft.overtaken, now().edited]).toEqual([false, true]);

  // Kept before sending, because afterwards the draft is no longer edited and typed would be
  // empty.
  const typed = now().typed;
  await does(async ({ draft, done }) => {
    await draft.sending(async () => undefined);
    done(typed);
  });
  expect(now()).toMatchObject({ shown: { dill: { actual_quantity: '2' } }, edited: false, waiting: true });
  // Another order object ends the waiting, which holds only while the order on screen is the one
  // that done noted.
  reread(3, { dill: { actual_quantity: '2' } });
  expect(now()).toMatchObject({ edited: false, waiting: false });
});

test('what a colleague has saved meanwhile isn’t replaced unseen', async () => {
  const { now, does, reread } = preparing();
  await does(({ change }) => change('dill', { actual_quantity: '2' }));
  reread(2, { dill: { actual_quantity: '3', package_count: '1' } });
  expect(now()).toMatchObject({ draft: { overtaken: true }, typed: { dill: { actual_quantity: '2' } } });
  // Rebasing keeps the typed quantity 2 over the colleague's 3 and takes over their package count
  // 1.
  await does(({ draft }) => draft.rebase());
  expect(now()).toMatchObject({ draft: { overtaken: false }, typed: { dill: { actual_quantity: '2', package_count: '1' } } });
  await does(({ discard }) => discard());
  expect(now().edited).toBe(false);
});
