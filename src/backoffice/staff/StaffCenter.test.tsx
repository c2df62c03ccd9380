import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import type { GrantScope } from '../../runtime/records';
import type { StaffPage, StaffReceipt } from '../../runtime/records/staff';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext, aHelpersGrant } from '../../testing/records';
import { home } from '../../ui/page/place';
import { StaffCenter } from './StaffCenter';

const here = { business_id: 'shop', trading_point_id: 'stall' };
const onlyRecorded = { bank_verified: false, real_money_movement: false, stock_movement: false };

/** Ann begins to work at a stall where nobody has worked before. */
async function atStall(grant_scope: GrantScope | null = null) {
  const page: StaffPage = { ...here, ...onlyRecorded, actor_user_id: 'ann', employee_user_id: 'ann', version: 1, items: [], shifts: [], incoming_handoffs: [] };
  const api = {
    businesses: async () => [{ id: 'shop', name: 'Shop' }],
    operationsContext: async () => aContext({ permissions: ['business_view'], trading_point_id: 'stall', grant_scope }),
    staffPeople: async () => ({ ...here, items: [{ id: 'ann', name: 'Ann' }] }),
    staffWorkspace: vi.fn(async () => page),
    startStaffShift: vi.fn(
      async (_business: string, { record_id }: JsonObject): Promise<StaffReceipt | undefined> => ({
        ...here,
        ...onlyRecorded,
        record_id: String(record_id),
        kind: 'SHIFT_START',
        actor_user_id: 'ann',
        employee_user_id: 'ann',
        effective_at: '2026-12-24T04:00:00Z',
        data: {},
      }),
    ),
  };
  const nowhere = vi.fn();
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api)} business="shop">
          <StaffCenter place={{ ...home, screen: 'staff' }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
  return api;
}

const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

async function start() {
  await press('Start shift');
  await act(async () => void fireEvent.change(screen.getByLabelText('Comment'), { target: { value: 'Morning' } }));
  await press('Start shift');
}

test.each([
  ['says so', undefined, 'st.receipt'],
  ['can’t be used', async () => undefined, /^Details changed/],
])('a shift whose answer %s has begun: its form is closed, and the page read again', async (_, answer, told) => {
  const api = await atStall();
  if (answer) api.startStaffShift.mockImplementation(answer);
  const reads = api.staffWorkspace.mock.calls.length;
  await start();
  expect([screen.queryByLabelText('Comment'), screen.queryByText(told)]).toEqual([null, expect.anything()]);
  expect(api.staffWorkspace.mock.calls.length).toBeGreaterThan(reads);
});

test('a helper who only prepares drafts sees nobody’s shifts and pay', async () => {
  const { staffWorkspace } = await atStall(aHelpersGrant());
  expect(staffWorkspace).not.toHaveBeenCalled();
});
