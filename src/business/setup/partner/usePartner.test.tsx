/*
 * Runs `usePartner` with `useCommand` against an owner that answers from memory. The tests check
 * where the result of a write goes when its answer was lost, and how one moves between steps while
 * that write is still pending. `applying` sets this up; a test then acts through `does` and reads
 * the step or its entries afterwards.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { PendingIntent } from '../../../runtime/intent';
import { anOwner } from '../../../testing/AtWork';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import { useCommand } from '../../../ui/page/useCommand';
import type { Desk } from '../../desk/index';
import { usePartner } from './usePartner';

const session = { active: true, revision: 1 };
/**
 * The draft of BUSINESS equals what that step begins with, so it has nothing to save and can be
 * left even while a write is pending. PICKUP_HOURS and STAFF have no draft, so as a whole they
 * count as unsaved.
 */
const application = {
  business_id: 'shop',
  venue_id: 'bazaar',
  revision: 3,
  draft: { BUSINESS: { display_name: 'Bread' }, VENUE: { directory_revision: 1 }, PAYMENT: {} },
};

/** An application with saved steps, while the answer to this write is missing. */
async function applying(lost: Pick<PendingIntent, 'path' | 'body'>, result: object, mayFill = true) {
  // Stays pending until `reconcile` gives the result and clears it.
  let open: object | null = { key: 'k', method: 'POST', state: 'UNKNOWN', ...lost };
  const owner = anOwner({
    onboarding: async () => application,
    market: async () => ({ id: 'bazaar', revision: 1 }),
    pending: async () => open,
    async reconcile() {
      open = null;
      return result;
    },
  });
  const view = renderHook(
    () => {
      const command = useCommand('ann', session);
      const work = { ...session, actor: 'ann', business: 'shop', key: 'ann shop', can: () => mayFill };
      const desk = { work, command, point: { id: 'stall', market_id: 'bazaar' }, leave: (go: () => void) => go() };
      return { command, partner: usePartner(desk as object as Desk) };
    },
    { wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  // Takes the current result at each call: an older `go` or `back` would still work with the step
  // and entries of its own render.
  const does = (step: (now: typeof view.result.current) => unknown) => act(async () => void (await step(view.result.current)));
  // Lets the first reads finish. Without an application `save` returns false, and `go` would stay
  // where it is.
  await does(() => undefined);
  return { does, entries: () => view.result.current.partner.entries, step: () => view.result.current.partner.step };
}

/**
 * `usePartner` tells writes apart by their path, so these have to carry the same ids as the
 * application and the point above.
 */
const photo = { path: '/businesses/shop/venues/bazaar/onboarding/documents', body: { document_kind: 'location_evidence' } };
const recipient = { path: '/businesses/shop/points/stall/receiving-instructions', body: {} };

// In the second row a photo of the place comes back while BUSINESS is open, so it is left out
// there. In the third, `revision` of the result becomes `instruction_revision`.
test.each([
  ['VENUE', { directory_revision: 1, 'location_document_ids.photo': true }, photo, { id: 'photo' }],
  ['BUSINESS', { display_name: 'Bread' }, photo, { id: 'photo' }],
  ['PAYMENT', { instruction_id: 'card', instruction_revision: 1 }, recipient, { instruction_id: 'card', revision: 1 }],
] as const)('what was recorded though its answer was lost is taken up where it belongs: %s then holds %j', async (step, taken, lost, result) => {
  const { does, entries } = await applying(lost, result);
  await does(({ partner }) => partner.go(step));
  // The lost write is settled only now, so the step opened before decides what is taken in.
  await does(({ command }) => command.settle());
  expect(entries()).toEqual(taken);
});

test('as long as nothing can be saved, there is still a way back from a step', async () => {
  const { does, step } = await applying(photo, {});
  await does(({ partner }) => partner.go('PICKUP_HOURS'));
  // Here `save` returns false because of the pending write, so `go` would stay. `back` ignores
  // that result as long as nothing was typed.
  await does(({ partner }) => partner.back('VENUE'));
  expect(step()).toBe('VENUE');
});

test('who may only read an application gets through all its steps', async () => {
  const { does, step } = await applying(photo, {}, false);
  await does(({ partner }) => partner.go('PICKUP_HOURS'));
  // Without the right `save` returns true before it looks at the pending write, so even a step
  // without a draft can be left.
  await does(({ partner }) => partner.go('STAFF'));
  expect(step()).toBe('STAFF');
});
