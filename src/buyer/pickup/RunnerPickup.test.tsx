/*
 * Renders a pickup card against a stubbed API and follows it by its buttons and texts, through
 * issuing, showing, expiry, refusal and receipt. Pickup joins a real useCommand to a small desk,
 * and open wraps it in the owner and shopping contexts. The tests start from the shared ready
 * record and override the fields they are about.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { BuyerPickupTask } from '../../runtime/records/pickups';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { useCommand } from '../../ui/page/useCommand';
import { BuyerPickupWorkspace } from './RunnerPickup';

/**
 * The role and state together make the workspace offer the goods code. There are no challenges
 * yet, so by default a code must first be issued.
 */
const ready = {
  actor_user_id: 'ann',
  order_id: 'o',
  task_id: 't',
  role: 'BUYER',
  state: 'READY_FOR_HANDOFF',
  pair_verified: true,
  terms_accepted: true,
  scope: {
    scope_key: 's',
    point: { label: 'Gate' },
    packages: [],
    settlement: { components: { actual_karvo_goods_reimbursement: '50', karvo_service_fee: '10', total: '60', currency: 'TJS' } },
  },
} as object as BuyerPickupTask;

function Pickup({ revision = 1 }) {
  // Only the revision varies between draws; a new one is what makes the card read its task again.
  const work = { key: 'ann', actor: 'ann', active: true, revision, refresh: () => undefined };
  const command = useCommand('ann', work);
  return <BuyerPickupWorkspace desk={{ work, command, disabled: false }} pickup={{ order: 'o', task: 't', generation: 1 }} />;
}

function open(api: Parameters<typeof anOwner>[0]) {
  const owner = anOwner(api);
  // Any value of BuyerShoppingContext selects the compact layout, so these tests see the buyer's
  // page and not the plain card.
  const draw = (revision?: number) => (
    <OwnerContext value={owner}>
      <BuyerShoppingContext value="en">
        <Pickup revision={revision} />
      </BuyerShoppingContext>
    </OwnerContext>
  );
  const { rerender } = render(draw());
  // Rerendering keeps the same tree mounted, so an open window and a shown code live on, which the
  // test of an expired code depends on.
  return { readAgain: () => rerender(draw(2)) };
}

test('once a code has run out, its buyer can have another made', async () => {
  const goods = { challenge_id: 'c', state: 'AWAITING' };
  // The reads are used up in order: the first finds a waiting code, the one after the failed
  // attempt finds it expired. A third read would get undefined.
  const views = [{ ...ready, challenges: { goods } }, { ...ready, challenges: { goods: { ...goods, state: 'EXPIRED' } } }];
  open({ buyerPickup: async () => views.shift(), buyerPickupShow: () => Promise.reject(new Error('run out')) });
  fireEvent.click(await screen.findByRole('button', { name: 'Show goods receipt code' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Show pickup code' }));
  expect(await screen.findByText(/^The action or code was not confirmed/)).toBeTruthy();
  // The window was never closed, so `hidden` lets the query find the button on the card behind it.
  // Its title has changed from showing a code to issuing one.
  expect(await screen.findByRole('button', { name: 'Goods checked and received · show code', hidden: true })).toBeTruthy();
});

test('a code that is over doesn’t stay on view', async () => {
  const goods = { challenge_id: 'c', state: 'AWAITING' };
  const buyerPickup = vi.fn(async () => ({ ...ready, challenges: { goods } }));
  const showing_party_secret = { code: '123456', purpose: 'GOODS_RECEIPT', deadline: '2026-01-01T00:05:00Z' };
  const { readAgain } = open({ buyerPickup, buyerPickupShow: async () => ({ actor_user_id: 'ann', scope: ready.scope, showing_party_secret }) });
  fireEvent.click(await screen.findByRole('button', { name: 'Show goods receipt code' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Show pickup code' }));
  // Each character has its own cell, so the test looks for '1' and not for '123456'.
  await screen.findByText('1');
  // The new answer must be in place before readAgain, or the second read would still find the code
  // waiting.
  buyerPickup.mockResolvedValue({ ...ready, challenges: { goods: { ...goods, state: 'EXPIRED' } } });
  readAgain();
  await vi.waitFor(() => expect(screen.queryByText('1')).toBeNull());
});

test('one of several runners gets the buyer’s code on their own card', async () => {
  open({ buyerPickup: async () => ready });
  expect(await screen.findByRole('button', { name: 'Goods checked and received · show code' })).toBeTruthy();
});

test('whoever has their goods is asked for no code any more', async () => {
  // Everything else still looks ready for handoff, so the state alone must take the steps away.
  open({ buyerPickup: async () => ({ ...ready, state: 'RECEIVED' }) });
  expect(await screen.findByText('Receipt confirmed')).toBeTruthy();
  expect(screen.queryByText(/Receipt code required/)).toBeNull();
});

test('a report that was turned down is still there, and its person hears of it', async () => {
  // The refusal comes as an ordinary answer with accepted: false, not as a rejected promise, and
  // must still be told to the person.
  open({ buyerPickup: async () => ready, buyerPickupAction: async () => ({ accepted: false }) });
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Handoff problem');
  fireEvent.change(field, { target: { value: 'One bunch is wet' } });
  fireEvent.click(screen.getByRole('button', { name: 'Report a problem' }));
  expect(await screen.findByText(/^The action or code was not confirmed/)).toBeTruthy();
  // This is the same element that was filled in before the press, so the text must have survived
  // without the field being emptied or replaced.
  expect(field.value).toBe('One bunch is wet');
});

test('a runner who has counted the money sees the code for it, whatever its purpose is called', async () => {
  const money = { challenge_id: 'c', state: 'AWAITING' };
  const payment = { attempt_id: 'a', revision: 1, state: 'PAYER_REPORTED_SENT' };
  const showing_party_secret = { code: '123456', purpose: 'RUNNER_SETTLEMENT', deadline: '2026-01-01T00:05:00Z' };
  open({
    // With the role KARVO the buyer's code window isn't used, so the code is expected below as one
    // text, '123456'. The purpose RUNNER_SETTLEMENT differs from the challenge's key, money, and
    // mustn't keep the code from being shown.
    buyerPickup: async () => ({ ...ready, role: 'KARVO', payment, challenges: { money } }),
    buyerPickupShow: async () => ({ actor_user_id: 'ann', scope: ready.scope, showing_party_secret }),
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Show settlement code', hidden: true }));
  expect(await screen.findByText('123456')).toBeTruthy();
});
