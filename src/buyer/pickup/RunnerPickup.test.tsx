import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { BuyerPickupTask } from '../../runtime/records/pickups';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { useCommand } from '../../ui/page/useCommand';
import { BuyerPickupWorkspace } from './RunnerPickup';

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

function Pickup() {
  const work = { key: 'ann', actor: 'ann', active: true, revision: 1, refresh: () => undefined };
  const command = useCommand('ann', work);
  return <BuyerPickupWorkspace desk={{ work, command, disabled: false }} pickup={{ order: 'o', task: 't', generation: 1 }} />;
}

const open = (api: Parameters<typeof anOwner>[0]) =>
  render(
    <OwnerContext value={anOwner(api)}>
      <BuyerShoppingContext value="en">
        <Pickup />
      </BuyerShoppingContext>
    </OwnerContext>,
  );

test('once a code has run out, its buyer can have another made', async () => {
  const goods = { challenge_id: 'c', state: 'AWAITING' };
  const views = [{ ...ready, challenges: { goods } }, { ...ready, challenges: { goods: { ...goods, state: 'EXPIRED' } } }];
  open({ buyerPickup: async () => views.shift(), buyerPickupShow: () => Promise.reject(new Error('run out')) });
  fireEvent.click(await screen.findByRole('button', { name: 'Show goods receipt code' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Show pickup code' }));
  expect(await screen.findByText(/^The action or code was not confirmed/)).toBeTruthy();
  expect(await screen.findByRole('button', { name: 'Goods checked and received · show code', hidden: true })).toBeTruthy();
});

test('one of several runners gets the buyer’s code on their own card', async () => {
  open({ buyerPickup: async () => ready });
  expect(await screen.findByRole('button', { name: 'Goods checked and received · show code' })).toBeTruthy();
});

test('whoever has their goods is asked for no code any more', async () => {
  open({ buyerPickup: async () => ({ ...ready, state: 'RECEIVED' }) });
  expect(await screen.findByText('Receipt confirmed')).toBeTruthy();
  expect(screen.queryByText(/Receipt code required/)).toBeNull();
});

test('a report that was turned down is still there, and its person hears of it', async () => {
  open({ buyerPickup: async () => ready, buyerPickupAction: async () => ({ accepted: false }) });
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Handoff problem');
  fireEvent.change(field, { target: { value: 'One bunch is wet' } });
  fireEvent.click(screen.getByRole('button', { name: 'Report a problem' }));
  expect(await screen.findByText(/^The action or code was not confirmed/)).toBeTruthy();
  expect(field.value).toBe('One bunch is wet');
});
