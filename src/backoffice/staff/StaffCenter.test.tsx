import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import type { OperationsContext } from '../../runtime/records';
import type { StaffPage, StaffReceipt, StaffRecord } from '../../runtime/records/staff';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { deferred } from '../../testing/deferred';
import { aContext, aHelpersGrant } from '../../testing/records';
import { home } from '../../ui/page/place';
import { StaffCenter } from './StaffCenter';

const here = { business_id: 'shop', trading_point_id: 'stall' };
const onlyRecorded = { bank_verified: false, real_money_movement: false, stock_movement: false };
const refused = (detail?: string) => Object.assign(new Error('refused'), { response: { status: 409, data: { detail } } });

/** Ann begins to work at a stall where nobody has worked for a while: what is recorded of her stands on the second page. */
async function atStall(rights: Partial<OperationsContext> = {}, older: readonly StaffRecord[] = []) {
  const page: StaffPage = { ...here, ...onlyRecorded, actor_user_id: 'ann', employee_user_id: 'ann', version: 1, items: [], shifts: [], incoming_handoffs: [] };
  const api = {
    businesses: async () => [{ id: 'shop', name: 'Shop' }],
    operationsContext: async () => aContext({ permissions: ['business_view'], trading_point_id: 'stall', ...rights }),
    staffPeople: async () => ({ ...here, items: [{ id: 'ann', name: 'Ann' }, { id: 'bob', name: 'Bob' }] }),
    staffWorkspace: vi.fn(async (_business: string, { after }: JsonObject) => (after ? { ...page, items: older } : { ...page, next_after: 'older' })),
    previewStaffAccrual: vi.fn(async (_business: string, rule_id: string) => ({ rule_id, bank_verified: false, preview_hash: 'seen', calculation: { state: 'CALCULATED_RECORDED_FACTS' } })),
    accrueStaffRule: async () => Promise.reject(refused()),
    recordStaffPayment: vi.fn(() => Promise.reject(refused('tolvar_revision_conflict'))),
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
const canPress = (name: string) => !screen.getByRole<HTMLButtonElement>('button', { name }).disabled;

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

test('nothing more is recorded on a page from before the last record', async () => {
  const api = await atStall({ permissions: ['business_view', 'payroll_manage'] });
  const { promise: badLine, resolve } = deferred<void>();
  const read = api.staffWorkspace.getMockImplementation()!;
  api.staffWorkspace.mockImplementation((...asked) => badLine.then(() => read(...asked)));
  await start();
  await press('Additional actions');
  const before = canPress('st.rule');
  await act(async () => resolve());
  expect([before, canPress('st.rule')]).toEqual([false, true]);
});

test('a helper who only prepares drafts sees nobody’s shifts and pay', async () => {
  const { staffWorkspace } = await atStall({ grant_scope: aHelpersGrant() });
  expect(staffWorkspace).not.toHaveBeenCalled();
});

test('whoever is to be paid by no rule yet gets one where their pay is calculated', async () => {
  await atStall({ permissions: ['business_view', 'payroll_manage'] });
  for (const name of ['Additional actions', 'st.preview', 'st.moreRecords', 'st.rule']) await press(name);
  expect(screen.getByRole('button', { name: 'Save rule' })).toBeTruthy();
});

test('a rule from before the latest records can be calculated, and again as long as nothing is recorded of it', async () => {
  const rule = { ...here, employee_user_id: 'ann', record_id: 'rule', kind: 'RULE_CREATED', effective_at: '2026-12-01T00:00:00Z', data: {}, bank_verified: false };
  const { previewStaffAccrual } = await atStall({ permissions: ['business_view', 'payroll_manage'] }, [rule]);
  await press('Additional actions');
  await press('st.preview');
  expect(canPress('Calculate')).toBe(false);
  await press('st.moreRecords');
  previewStaffAccrual.mockImplementationOnce(async (_business, rule_id) => ({ rule_id, bank_verified: false, preview_hash: 'early', calculation: { state: 'NEEDS_REVIEW' } }));
  await press('Calculate');
  await press('Calculate');
  await act(async () => void fireEvent.change(screen.getByLabelText('Comment'), { target: { value: 'Week' } }));
  await press('st.accrue');
  expect(canPress('Calculate')).toBe(true);
});

test('where nobody says how much of somebody’s pay is left, nothing is paid once anything else was recorded', async () => {
  const accrual = { ...here, employee_user_id: 'ann', record_id: 'accrual', kind: 'ACCRUAL_CREATED', effective_at: '2026-12-01T00:00:00Z', data: {}, bank_verified: false };
  const { recordStaffPayment } = await atStall({ permissions: ['business_view', 'payroll_manage'] }, [accrual]);
  for (const name of ['Shift history', 'st.moreRecords', 'st.payment']) await press(name);
  for (const field of ['st.amount', 'Comment']) await act(async () => void fireEvent.change(screen.getByLabelText(field), { target: { value: '100' } }));
  await press('st.savePayment');
  expect(recordStaffPayment).toHaveBeenCalledTimes(1);
});

test('somebody else’s shift is called by their name', async () => {
  await atStall({ permissions: ['business_view', 'shifts_manage'] });
  const titles = [screen.getAllByRole('heading')[0]!.textContent];
  await press('Additional actions');
  await press('Ann');
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Bob' })));
  titles.push(screen.getAllByRole('heading')[0]!.textContent);
  expect(titles).toEqual(['My shift', 'Bob']);
});
