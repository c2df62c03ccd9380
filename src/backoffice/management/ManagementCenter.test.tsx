import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import type { EntryReceipt, JournalRow } from '../../runtime/records/management';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { deferred } from '../../testing/deferred';
import { aContext, aHelpersGrant } from '../../testing/records';
import { home } from '../../ui/page/place';
import { ManagementCenter } from './ManagementCenter';

const cost: JournalRow = {
  entry_id: 'old',
  kind: 'COST_BASIS',
  reference: '№ 1',
  amount: null,
  currency_code: 'TJS',
  data: { currency_code: 'TJS', source_reference: '№ 1' },
};
/** What else the entry said: a correction begins with it. */
const said = { allocation_entry_ids: ['freight'], sku_id: 'dill', lot_id: null, base_quantity: '10', goods_amount: null, effective_at: '2026-12-20T08:00:00Z', reason: 'Bought' };
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status, data: {} } });
const onlyRecorded = { bank_verified: false, real_money_movement: false, stock_movement: false };

/** Ann looks into the books of her shop. */
async function books({ entry = { ...cost, data: { ...cost.data, ...said } } as JournalRow, permissions = ['accounting_view', 'accounting_manage'], grant_scope = null as ReturnType<typeof aHelpersGrant> | null, report = {}, sold = {} } = {}) {
  const api = {
    businesses: async () => [{ id: 'shop', name: 'Shop' }],
    operationsContext: async () => aContext({ permissions, grant_scope, trading_point_id: 'stall' }),
    managementReport: vi.fn(async (business_id: string, scope: JsonObject) => ({
      business_id,
      scope,
      ...onlyRecorded,
      data_origin: 'NON_PRODUCTION_TEST',
      generation: '0a'.repeat(32),
      as_of: '2026-12-23T08:00:00Z',
      inventory_version: 1,
      platform: {},
      details: [],
      ...report,
    })),
    managementSaleSources: async () => ({ business_id: 'shop', actor_user_id: 'ann', items: [{ id: 'sale', reference: 'Dill', trading_point_id: 'stall' }], ...sold }),
    managementReportExport: (): Promise<ArrayBuffer> => Promise.reject(refused(403)),
    managementEntries: vi.fn(async (_business: string, _page: JsonObject) => ({ business_id: 'shop', items: [entry], next_after: '' })),
    recordManagementEntry: vi.fn(
      async (_business: string, { entry_id }: JsonObject): Promise<EntryReceipt | undefined> => ({
        business_id: 'shop',
        entry_id: String(entry_id),
        ...onlyRecorded,
      }),
    ),
  };
  const purge = vi.fn(async () => undefined);
  const nowhere = vi.fn();
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api, { reports: { handOver: async () => undefined, purge } })} business="shop">
          <ManagementCenter place={{ ...home, screen: 'management' }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
  return { ...api, purge };
}

const press = (name: string | RegExp) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const form = () => screen.queryByRole('textbox', { name: 'mg.goods_amount' });

async function correct() {
  await press('tolvar.details');
  await press('mg.correctCost');
  await act(async () => void fireEvent.change(form()!, { target: { value: '20' } }));
  await press('mg.confirm');
}

test('a correction begins with what its entry said, known or not, and names it', async () => {
  const api = await books();
  await correct();
  expect(api.recordManagementEntry).toHaveBeenCalledWith(
    'shop',
    expect.objectContaining({ kind: 'COST_BASIS', sku_id: 'dill', lot_id: null, goods_amount: '20', freight_amount: null, supersedes_entry_id: 'old', allocation_entry_ids: ['freight'] }),
  );
  expect([form(), screen.getByText('mg.recorded')]).toEqual([null, expect.anything()]);
});

test('a plain expense says what it was for, and is corrected in its place', async () => {
  const period = { period_start: '2026-12-01T00:00:00Z', period_end: '2027-01-01T00:00:00Z' };
  const rent = { trading_point_id: 'stall', amount: '350.00', category: 'RENT', scope: 'PERIOD', ...period, currency_code: 'TJS', effective_at: '2026-12-20T08:00:00Z', source_reference: '№ 27', reason: 'Stall' };
  const api = await books({ entry: { ...cost, entry_id: 'rent', kind: 'EXPENSE', data: rent } });
  await press('tolvar.details');
  expect(['mg.RENT', 'Stall'].map(text => screen.queryByText(text))).not.toContain(null);
  await press('mg.correctPlainExpense');
  await act(async () => void fireEvent.change(screen.getByRole('textbox', { name: 'mg.amount' }), { target: { value: '300' } }));
  await press('mg.confirm');
  const expected = { ...rent, kind: 'EXPENSE', amount: '300', supersedes_entry_id: 'rent' };
  expect(api.recordManagementEntry).toHaveBeenCalledWith('shop', expect.objectContaining(expected));
});

test('a debt names its purchase, however much was recorded since', async () => {
  const api = await books();
  const newer = { ...cost, entry_id: 'newer', kind: 'CAPITAL_IN' };
  api.managementEntries.mockImplementation(async (business_id, { after }) => ({ business_id, items: [after ? cost : newer], next_after: after ? '' : 'older' }));
  await press('Add an operation');
  await press('mg.PAYABLE');
  await press('tolvar.more');
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: '№ 1' })));
  await press('tolvar.previous');
  expect(screen.getByRole('radio', { name: '№ 1' })).toHaveProperty('ariaChecked', 'true');
  for (const field of ['amount', 'counterparty_reference', 'currency_code', 'source_reference', 'reason'])
    await act(async () => void fireEvent.change(screen.getByRole('textbox', { name: `mg.${field}` }), { target: { value: '100' } }));
  await press('mg.confirm');
  expect(api.recordManagementEntry).toHaveBeenCalledWith('shop', expect.objectContaining({ kind: 'PAYABLE', cost_entry_id: 'old' }));
});

test.each([
  ['whose answer can’t be used', async () => undefined],
  ['that moved money', async () => ({ business_id: 'shop', entry_id: 'new', ...onlyRecorded, real_money_movement: true })],
  ['that this person may no longer make', (): Promise<undefined> => Promise.reject(refused(403))],
])('after an entry %s its form is closed: another press would record it twice', async (_, answer) => {
  const api = await books();
  api.recordManagementEntry.mockImplementation(answer);
  const reads = api.managementEntries.mock.calls.length;
  await correct();
  expect([form(), screen.queryByText('mg.recorded')]).toEqual([null, null]);
  expect(api.managementEntries.mock.calls.length).toBeGreaterThan(reads);
});

test('an entry is followed up as it is known after the last one, never as it stood before', async () => {
  const api = await books();
  const { promise: badLine, resolve } = deferred<void>();
  const read = api.managementEntries.getMockImplementation()!;
  api.managementEntries.mockImplementation((...asked) => badLine.then(() => read(...asked)));
  await correct();
  await press('tolvar.details');
  await press('mg.correctCost');
  expect(form()).toBe(null);
  await act(async () => resolve());
  await press('mg.correctCost');
  expect(form()).not.toBe(null);
});

test('an entry that was refused stays as it was typed', async () => {
  const api = await books();
  api.recordManagementEntry.mockRejectedValue(refused(409));
  await correct();
  expect((form() as HTMLInputElement).value).toBe('20');
});

test.each([
  ['without the right', { permissions: [] }],
  ['who only prepares drafts', { grant_scope: aHelpersGrant() }],
])('a member %s sees no accounts', async (_, rights) => {
  const api = await books(rights);
  expect(screen.getByText('Accounting unavailable')).toBeTruthy();
  expect(api.managementEntries).not.toHaveBeenCalled();
});

test('who may not see the stock is offered no entry about goods', async () => {
  await books();
  await press('Add an operation');
  expect(screen.queryByRole('button', { name: 'mg.COST_BASIS' })).toBeNull();
  await press('mg.EXPENSE');
  const scopes = screen.getByRole('radiogroup', { name: 'mg.scope' });
  expect([...scopes.querySelectorAll('[role=radio]')].map(({ textContent }) => textContent)).toEqual(['mg.PERIOD', 'mg.ORDER']);
});

test.each([
  ['those of the point', {}, 1],
  ['none of another', { items: [{ id: 'sale', reference: 'Dill', trading_point_id: 'kiosk' }] }, 0],
  ['none that were listed for somebody else', { actor_user_id: 'bob' }, 0],
])('of the sales that can be corrected, %s are shown', async (_, sold, count) => {
  await books({ sold });
  await act(async () => void fireEvent.click(screen.getByRole('tab', { name: 'Sales' })));
  expect(screen.queryAllByText('Dill')).toHaveLength(count);
});

test('a report that was refused can be asked for again', async () => {
  const { managementReport } = await books();
  managementReport.mockRejectedValueOnce(refused(429));
  await press('Report for a period');
  await press('Generate report');
  await press('Generate report');
  expect(screen.getByText('mr.daily')).toBeTruthy();
});

test('the report of another business isn’t shown', async () => {
  await books({ report: { business_id: 'another' } });
  await press('Report for a period');
  await press('Generate report');
  expect(screen.queryByText('mr.daily')).toBe(null);
});

test('who may no longer export a report sees it no more, and keeps none on the device', async () => {
  const { purge } = await books();
  await press('Report for a period');
  await press('Generate report');
  expect(screen.getByText('mr.daily')).toBeTruthy();
  await press('mr.exportCSV');
  expect([screen.queryByText('mr.daily'), purge.mock.calls.length]).toEqual([null, 1]);
});
