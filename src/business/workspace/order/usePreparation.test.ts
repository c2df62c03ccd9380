/*
 * Expects typed facts to lie over the order revision at which the person began, and over the
 * newest one after a refusal. The hook is rendered once for each test, then driven by steps and by
 * rereads with a higher revision.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { SellerPortion } from '../../../runtime/records/portions';
import { usePreparation } from './usePreparation';

const orderAt = (revision: number): SellerPortion => ({
  id: 'portion',
  order_id: 'order',
  business_id: 'shop',
  status: 'PREPARING',
  current_revision: revision,
  order_revision: 1,
});

function preparing() {
  const view = renderHook(({ order }) => usePreparation('portion', order), { initialProps: { order: orderAt(1) } });
  // Reads the result anew at each call, because a rerender replaces it and a kept one would be
  // stale.
  const now = () => view.result.current;
  const does = (step: (preparation: ReturnType<typeof now>) => void) => act(() => step(now()));
  const reread = (revision: number) => view.rerender({ order: orderAt(revision) });
  return { now, does, reread };
}

test('facts lie over the order as it was when the person began, until they are saved', () => {
  const { now, does, reread } = preparing();
  does(({ change }) => change('dill', { actual_quantity: '2' }));
  reread(2);
  expect([now().seen?.current_revision, now().edited]).toEqual([1, true]);

  does(({ send }) => send(true));
  // Typed after sending, so it is no part of what was saved and has to outlive the answer.
  does(({ change }) => change('dill', { package_count: '1' }));
  does(({ done }) => done());
  // toMatchObject ignores additional fields, so the exact merge is checked by toEqual on shown.
  expect(now()).toMatchObject({ typed: { dill: { package_count: '1' } }, waiting: true });
  // The saved line isn't read back yet, and stays in sight.
  expect(now().shown).toEqual({ dill: { actual_quantity: '2', package_count: '1' } });
  does(({ discard }) => discard());
  expect(now()).toMatchObject({ shown: { dill: { actual_quantity: '2' } }, edited: false, waiting: true });
  does(({ change }) => change('dill', { package_count: '1' }));
  reread(3);
  expect(now()).toMatchObject({ shown: { dill: { package_count: '1' } }, waiting: false, seen: { current_revision: 3 } });
});

test('after a refusal they lie over the newest order, and another command saves none of them', () => {
  const { now, does, reread } = preparing();
  does(({ change }) => change('dill', { actual_quantity: '2' }));
  does(({ send }) => send(true));
  does(({ renew }) => renew());
  reread(2);
  expect(now()).toMatchObject({ typed: { dill: { actual_quantity: '2' } }, seen: { current_revision: 2 } });
  // This command carries no facts, so its answer must leave the typed quantity as an unsaved edit.
  does(({ send }) => send(false));
  does(({ done }) => done());
  expect(now().edited).toBe(true);
  does(({ discard }) => discard());
  expect(now().edited).toBe(false);
});
