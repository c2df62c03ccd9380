import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import { signal } from '../../base/signal';
import type { PendingIntent } from '../../runtime/intent';
import type { SaleReceipt, SaleSources } from '../../runtime/records/sales';
import type { ScanBinding, ScanRow } from '../../runtime/records/scans';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { deferred } from '../../testing/deferred';
import { aContext } from '../../testing/records';
import { home, type Place } from '../../ui/page/place';
import { QuickSaleCenter } from './QuickSaleCenter';

const shop = '00000000-0000-4000-8000-000000000001';
const stall = { id: 'stall', source_point_id: 'origin', business_id: shop, label: 'Stall', market_id: 'market' };
const kiosk = { id: 'kiosk', business_id: shop, label: 'Kiosk', market_id: 'market' };
const page = { actor_user_id: 'ann', business_id: shop, trading_point_id: 'origin' };
const dill = { id: 'dill', revision: 3, name: 'Dill', unit: 'bunch', unit_price: '3.50', currency_code: 'TJS' };
const shelf = { source_location_id: 'shelf', lot_id: null, address: 'A-1', available_quantity: '40', unit: 'bunch' };
const terms = { net_amount: '3.50', currency_code: 'TJS' };

/** Ann stands at her counter. */
async function counter({ points = [stall, kiosk] as readonly object[], sources = [shelf], permissions = ['sales_record', 'points_view'], rows = [] as readonly ScanRow[], open = null as PendingIntent | null, owed = '0.00' } = {}) {
  const api = {
    businesses: async () => [{ id: shop, name: 'Shop' }],
    points: async () => points,
    pending: vi.fn(async () => open),
    reconcile: vi.fn(async (_again: boolean) => ({ sale_id: 'lost', business_id: shop, sale: { ...terms, trading_point_id: 'kiosk' } })),
    operationsContext: vi.fn(async () => aContext({ business_id: shop, permissions })),
    saleProducts: vi.fn(async (_business: string, _search: JsonObject) => ({ ...page, items: [dill] })),
    saleSources: async (): Promise<SaleSources> => ({ ...page, offer_id: 'dill', stock_basis: sources.length ? 'TRACKED' : 'NOT_TRACKED', items: sources }),
    salePreview: vi.fn(async (_business: string, _sale: JsonObject) => ({
      ...terms,
      preview_hash: 'seen',
      receivable_amount: owed,
      payment_method: 'CASH',
      lines: [{ ...dill, quantity: '1', net_amount: '3.50' }],
    })),
    saleRecord: vi.fn(async (_business: string, { sale_id }: JsonObject): Promise<SaleReceipt | undefined> => ({
      sale_id: String(sale_id),
      business_id: shop,
      sale: { ...terms, trading_point_id: 'origin' },
    })),
  };
  const news = signal();
  const owner = anOwner(api, { watchProtocol: (_heard, lost) => news.subscribe(() => lost()) });
  const binding: ScanBinding = { app: 'BUSINESS', session: 's1', actor: 'ann', business: shop, membershipRevision: 1, mode: 'SALE' };
  await owner.scans.write(binding, rows);
  const nowhere = vi.fn();
  const showing = (place?: Place) => (
    <InBusiness>
      <AtWork owner={owner} business={shop}>
        {place && <QuickSaleCenter place={place} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />}
      </AtWork>
    </InBusiness>
  );
  const sale: Place = { ...home, screen: 'sale' };
  const { rerender } = await act(async () => render(showing({ ...sale, scanned: { rows, binding } })));
  return {
    ...api,
    leave: nowhere,
    /** The server says that something has changed, and the page reads it. */
    async wake() {
      vi.useFakeTimers();
      await act(async () => (news.notify(), vi.advanceTimersByTimeAsync(300)));
      vi.useRealTimers();
    },
    scanned: () => owner.scans.read(binding),
    async lookElsewhere() {
      for (const place of [undefined, sale]) await act(async () => rerender(showing(place)));
    },
  };
}

const press = (name: string | RegExp, role = 'button') => act(async () => void fireEvent.click(screen.getByRole(role, { name })));
const type = (name: string | RegExp, value: string) => act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }));
const button = (name: string) => screen.queryByRole('button', { name });

/** Up to the look at what it comes to. */
async function review() {
  await press(/Dill/, 'radio');
  await press('sale.add');
  await press('sale.review');
}

test('a sale is recorded as it was looked at, at the point to which its goods belong', async () => {
  const api = await counter();
  await review();
  await press('sale.confirm');
  const [[, checked]] = api.salePreview.mock.calls as [[string, JsonObject]];
  expect(checked).toMatchObject({ expected_version: 7, trading_point_id: 'origin', payment_method: 'CASH', received_amount: '0' });
  expect(checked['lines']).toEqual([
    { offer_id: 'dill', offer_revision: 3, quantity: '1', discount_amount: '0', stock_basis: 'TRACKED', source_location_id: 'shelf', lot_id: null },
  ]);
  expect(api.saleRecord.mock.calls).toEqual([[shop, { ...checked, preview_hash: 'seen' }]]);
  expect(screen.getByText('sale.receipt')).toBeTruthy();
});

test('goods that are sold on credit have brought nothing yet', async () => {
  const api = await counter();
  await press(/^Dill/, 'radio');
  await press('sale.add');
  await type('Received from customer', '3.50');
  await press(/^sale\.method/, 'combobox');
  await press('sale.credit');
  await press('sale.review');
  expect(api.salePreview).toHaveBeenCalledWith(shop, expect.objectContaining({ payment_method: 'CREDIT', received_amount: '0' }));
});

test('whatever changes after the look has to be looked at again', async () => {
  await counter();
  await review();
  expect(button('sale.confirm')).toBeTruthy();
  await type('Actually received', '5');
  expect([button('sale.confirm'), button('sale.review')]).toEqual([null, expect.anything()]);
});

test('others may sell while a cashier looks', async () => {
  const api = await counter();
  const first = deferred();
  const look = api.salePreview.getMockImplementation()!;
  api.salePreview.mockImplementationOnce(async (...asked) => (await first.promise, look(...asked)));
  await review();
  api.operationsContext.mockResolvedValue(aContext({ business_id: shop, permissions: ['sales_record', 'points_view'], version: 8 }));
  await api.wake();
  await act(async () => first.resolve());
  expect(button('sale.confirm')).toBeTruthy();
  await api.wake();
  await press('sale.confirm');
  expect(api.saleRecord).toHaveBeenCalledWith(shop, expect.objectContaining({ expected_version: 8, preview_hash: 'seen' }));
});

const conflict = Object.assign(new Error('refused'), { response: { status: 409, data: { detail: 'tolvar_revision_conflict' } } });

function mustBeNew({ lines }: JsonObject) {
  if ((lines as [JsonObject])[0]['offer_revision'] !== 4) throw conflict;
}

/** Dill gets another price on another phone: from now on it is sold at that one only. */
function reprice({ saleProducts, salePreview, saleRecord }: Awaited<ReturnType<typeof counter>>) {
  const cumin = { ...dill, id: 'cumin', name: 'Cumin' };
  saleProducts.mockImplementation(async (_business, { q }) => ({ ...page, items: [q === 'Dill' ? { ...dill, revision: 4 } : cumin] }));
  const [look, record] = [salePreview.getMockImplementation()!, saleRecord.getMockImplementation()!];
  salePreview.mockImplementation(async (business, sale) => (mustBeNew(sale), look(business, sale)));
  saleRecord.mockImplementation(async (business, sale) => (mustBeNew(sale), record(business, sale)));
}

test('goods that get another price are looked at with that one, also while another page is on view', async () => {
  const api = await counter();
  await press(/Dill/, 'radio');
  await press('sale.add');
  reprice(api);
  await api.wake();
  expect(screen.getByRole('radio', { name: /Cumin/ })).toBeTruthy();
  await press('sale.review');
  await press('sale.confirm');
  expect(screen.getByText('sale.receipt')).toBeTruthy();
});

test('goods in the basket cost what they cost among those on sale', async () => {
  const api = await counter();
  await press(/Dill/, 'radio');
  await press('sale.add');
  api.saleProducts.mockResolvedValue({ ...page, items: [{ ...dill, unit_price: '9.00' }] });
  await api.wake();
  expect(screen.getAllByText(/9\.00 TJS/)).toHaveLength(2);
});

test.each(['sale.confirm', /^Enter the full amount/])('goods that get another price after a cashier has looked at them have to be looked at again: %s', async step => {
  const api = await counter({ owed: '3.50' });
  await review();
  reprice(api);
  await api.wake();
  await press(step);
  expect([button('sale.confirm'), screen.queryByText('sale.receipt')]).toEqual([null, null]);
  expect(screen.getByText('Details changed. Get current data before acting.')).toBeTruthy();
  await press('sale.review');
  await press('sale.confirm');
  expect(screen.getByText('sale.receipt')).toBeTruthy();
});

test('a cashier goes on looking while what they have received is filled in', async () => {
  const api = await counter({ owed: '3.50' });
  await review();
  const answer = deferred();
  const look = api.salePreview.getMockImplementation()!;
  api.salePreview.mockImplementationOnce(async (...asked) => (await answer.promise, look(...asked)));
  await press(/^Enter the full amount/);
  expect(button('sale.review')).toBeNull();
  await act(async () => answer.resolve());
  await press('sale.confirm');
  expect(api.saleRecord).toHaveBeenCalledWith(shop, expect.objectContaining({ received_amount: '3.50' }));
});

test('the way back from the look leads to the basket', async () => {
  const { leave } = await counter();
  await review();
  await press('Back');
  expect([button('sale.confirm'), button('sale.review'), leave.mock.calls]).toEqual([null, expect.anything(), []]);
  await press('Back');
  expect(leave).toHaveBeenCalledTimes(1);
});

test('what others sell in between doesn’t hold up a sale', async () => {
  const api = await counter();
  await review();
  api.saleRecord.mockRejectedValueOnce(conflict);
  api.operationsContext.mockResolvedValue(aContext({ business_id: shop, permissions: ['sales_record', 'points_view'], version: 8 }));
  await press('sale.confirm');
  expect(api.saleRecord.mock.calls.map(([, { expected_version, preview_hash }]) => [expected_version, preview_hash])).toEqual([[7, 'seen'], [8, 'seen']]);
  expect(screen.getByText('sale.receipt')).toBeTruthy();
});

test('a sale whose answer can’t be used is recorded all the same: it isn’t sold a second time', async () => {
  const api = await counter();
  api.saleRecord.mockResolvedValue(undefined);
  await review();
  await press('sale.confirm');
  expect([button('sale.confirm'), button('sale.review'), screen.queryByText('sale.receipt')]).toEqual([null, null, null]);
  expect(screen.getByRole('radio', { name: /Dill/ })).toBeTruthy();
});

test('whoever empties the basket of a sale that is recorded already begins another sale', async () => {
  const api = await counter();
  await review();
  api.saleRecord.mockRejectedValueOnce(conflict);
  await press('sale.confirm');
  await press(/Dill/, 'button');
  await review();
  await press('sale.confirm');
  const [first, ...others] = api.saleRecord.mock.calls.map(([, { sale_id }]) => sale_id);
  expect(others.at(-1)).not.toBe(first);
  expect(screen.getByText('sale.receipt')).toBeTruthy();
});

const mayAdd = () => button('sale.add')?.getAttribute('aria-disabled') !== 'true';

test('goods that are counted are taken from one place, which is chosen where there are several', async () => {
  await counter({ sources: [shelf, { ...shelf, source_location_id: 'box', address: 'B-1' }] });
  await press(/Dill/, 'radio');
  expect(mayAdd()).toBe(false);
  await press(/A-1/, 'radio');
  expect(mayAdd()).toBe(true);
  await type('Quantity', '');
  expect(mayAdd()).toBe(false);
});

const scanned = (key: string, unit: string) => ({
  key,
  name: key,
  raw_code: key,
  symbology: 'EAN13',
  status: 'MATCH',
  quantity: '4',
  unit,
  sku_id: key,
});

test('what was scanned brings its quantity along, in the unit in which it is sold', async () => {
  const api = await counter({ rows: [scanned('herbs', 'bunch'), scanned('box', 'pack')] });
  expect(api.saleProducts).toHaveBeenLastCalledWith(shop, expect.objectContaining({ sku_id: 'herbs' }));
  for (const quantity of ['4', '1']) {
    await press(/^Dill/, 'radio');
    expect((screen.getByLabelText(/^Quantity/) as HTMLInputElement).value).toBe(quantity);
    await press('sale.add');
  }
});

test('what was scanned is offered until it is in the basket', async () => {
  await counter({ rows: [scanned('herbs', 'bunch')] });
  await press(/^Dill/, 'radio');
  await press('sale.add');
  expect(screen.queryByRole('radio', { name: /^herbs/ })).toBeNull();
  await press('tolvar.remove: Dill');
  expect(screen.getByRole('radio', { name: /^herbs/ })).toBeTruthy();
});

test('a discount stands beside its goods before and after they are looked at', async () => {
  await counter({ permissions: ['sales_record', 'sales_discount', 'points_view'] });
  await press(/Dill/, 'radio');
  await press('Additional actions');
  await type('sale.discount', '0.5');
  await press('sale.add');
  expect(screen.getByText(/· −0.50 TJS$/)).toBeTruthy();
  await press('sale.review');
  expect(screen.getByText(/· −0.50 TJS$/)).toBeTruthy();
});

test('what was scanned for one buyer isn’t there for the next', async () => {
  const api = await counter({ rows: [scanned('herbs', 'bunch')] });
  await review();
  await press('sale.confirm');
  await press('sale.newSale');
  expect([screen.queryByText('herbs'), await api.scanned()]).toEqual([null, []]);
});

test('what was taken out isn’t sold, and what one buyer paid isn’t there for the next', async () => {
  const api = await counter();
  const add = async () => {
    await press(/^Dill/, 'radio');
    await press('sale.add');
  };
  for (let line = 0; line < 2; line += 1) await add();
  await act(async () => void fireEvent.click(screen.getAllByRole('button', { name: 'tolvar.remove: Dill' })[0]!));
  await type('Received from customer', '3.50');
  await press('sale.review');
  await press('sale.confirm');
  expect(api.saleRecord).toHaveBeenCalledWith(shop, expect.objectContaining({ sale_id: expect.any(String), lines: [expect.anything()], received_amount: '3.50' }));
  await press('sale.newSale');
  await add();
  expect(screen.getByLabelText<HTMLInputElement>('Received from customer').value).toBe('0');
});

test('a basket waits with what was scanned for it while the cashier looks elsewhere', async () => {
  const api = await counter({ rows: [scanned('herbs', 'bunch'), scanned('box', 'pack')] });
  await press(/^Dill/, 'radio');
  await press('sale.add');
  await api.lookElsewhere();
  expect(['herbs', 'box'].map(name => screen.queryByRole('radio', { name: new RegExp(`^${name}`) }) !== null)).toEqual([false, true]);
  await press('sale.review');
  await press('sale.confirm');
  expect(await api.scanned()).toEqual([]);
  await api.lookElsewhere();
  expect([button('sale.review'), screen.queryByRole('radio', { name: /^box/ })]).toEqual([null, null]);
});

const quantity = () => screen.queryByLabelText<HTMLInputElement>(/^Quantity/)?.value;

test('what is typed about goods before they are added waits, too, and only until they are put back', async () => {
  const api = await counter();
  await press(/^Dill/, 'radio');
  await type(/^Quantity/, '12');
  await api.lookElsewhere();
  expect(quantity()).toBe('12');
  await press('tolvar.cancel');
  expect(quantity()).toBeUndefined();
  await press(/^Dill/, 'radio');
  expect(quantity()).toBe('1');
});

test('who may not sell hears so', async () => {
  await counter({ permissions: ['points_view'] });
  expect(screen.getByText('tolvar.denied')).toBeTruthy();
});

test('who has no point yet hears so', async () => {
  await counter({ points: [] });
  expect(screen.getByText(/^Tell us where you sell/)).toBeTruthy();
});

const body = { trading_point_id: 'kiosk', lines: [{ offer_id: 'dill', offer_revision: 3, quantity: '2' }] };
const sent: PendingIntent = { key: 'sale', method: 'POST', path: `/businesses/${shop}/sales`, body, state: 'UNKNOWN' };

test('a sale of another point whose answer was lost is looked up there', async () => {
  const api = await counter({ open: sent });
  expect(screen.getByText('Dill · 2 bunches')).toBeTruthy();
  expect(button('Check record')).toBeNull();
  await press('sale.openOriginal');
  api.reconcile.mockRejectedValueOnce(new Error('SALE_ORIGINAL_RESULT_UNRESOLVED'));
  await press('Check record');
  expect(button('Check record')).toBeNull();
  await press('sale.retryOriginal');
  expect(api.reconcile.mock.calls).toEqual([[false], [true]]);
});

test('whoever no longer works where they sold hears what became of that sale', async () => {
  const left = '00000000-0000-4000-8000-000000000002';
  const api = await counter({ open: { ...sent, scope: { actor: 'ann', context: 'SELLER' }, path: `/businesses/${left}/sales` } });
  const known = deferred<null>();
  api.reconcile.mockImplementation(async () => {
    api.pending.mockReturnValue(known.promise);
    return { sale_id: 'lost', business_id: left, sale: { ...terms, trading_point_id: 'kiosk' } };
  });
  await press('tolvar.reconcile');
  await act(async () => known.resolve(null));
  expect(screen.getByText('Sale of 3.50 TJS: recorded.')).toBeTruthy();
});

test('nobody is asked to look up a sale that is still on its way', async () => {
  await counter({ open: { ...sent, isUnderWay: true } });
  screen.getByText('Your last action is still being sent.');
  expect([screen.queryByText('Dill · 2 bunches'), button('sale.openOriginal')]).toEqual([null, null]);
});
