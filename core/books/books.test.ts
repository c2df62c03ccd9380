// @vitest-environment node
import { parseCsv } from 'hucre/csv';
import { readXlsx } from 'hucre/xlsx';
import { expect, test } from 'vitest';
import { emptyDraft, listingFacts } from '../../src/business/listings/draft';
import { demoBusinesses, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { service } from '../testing';
import { World } from '../world';
import { journal } from './journal';
import { kinds } from './kinds';

const core = service({ faults: true });
const business = `/businesses/${demoBusinesses.greens.id}`;
const point = demoPoints.greensFront.id;
// oxlint-disable-next-line typescript/no-explicit-any
type Row = Record<string, any>;

async function seller(name: 'owner' | 'seller' = 'owner') {
  const person = await core.person(name);
  const items = async (path: string): Promise<Row[]> => (await person.read(`${business}${path}`)).data['items'] as Row[];
  const version = async () => (await person.read(`${business}/operations/context`)).data['version'];
  const product = async (word: string) => (await items(`/sales/products?trading_point_id=${point}&q=${word}`))[0]!;
  const sourceOf = async ({ id }: Row) => (await items(`/sales/sources?offer_id=${id}`))[0]!;

  async function sale(words: Readonly<Record<string, string>>, more: object = {}) {
    const lines = await Promise.all(
      Object.entries(words).map(async ([word, quantity]) => {
        const offer = await product(word);
        const { source_location_id, lot_id } = await sourceOf(offer);
        return { offer_id: offer['id'], offer_revision: offer['revision'], quantity, discount_amount: '0', stock_basis: 'TRACKED', source_location_id, lot_id };
      }),
    );
    const terms = { sale_id: crypto.randomUUID(), trading_point_id: point, payment_method: 'CASH', received_amount: '1000', lines, ...more };
    return { expected_version: await version(), reason: 'EXPLICIT_CASHIER_RECORDED_SALE', source: 'EXTERNAL_OFFLINE_CHANNEL', ...terms };
  }
  const sell = async (body: object) => {
    const { preview_hash } = (await person.ask(`${business}/sales/preview`, body)).data;
    return person.write('POST', `${business}/sales`, { ...body, preview_hash });
  };
  return {
    ...person,
    items,
    sale,
    sell,
    product,
    version,
    inStock: async (word: string) => (await sourceOf(await product(word)))['available_quantity'] as string,
    async record(kind: string, facts: object) {
      const common = { currency_code: 'TJS', effective_at: new Date().toISOString(), source_reference: 'a', reason: 'b', trading_point_id: point };
      const entry_id = crypto.randomUUID();
      const body = { entry_id, kind, expected_version: await version(), ...common, ...facts };
      return { entry_id, ...(await person.write('POST', `${business}/management/entries`, body)) };
    },
    async report(more: object = {}): Promise<Row> {
      const day = 86_400_000;
      const [period_start, period_end] = [-1, 1].map(days => new Date(Date.now() + (days * day) / 24).toISOString());
      const body = { period_start, period_end, reporting_timezone: 'Asia/Dushanbe', currency_code: 'TJS', trading_point_id: point, ...more };
      return { body, ...(await person.ask(`${business}/management/reports/statement`, body)).data };
    },
  };
}

test('goods that got a second article are still sold from the stock', async () => {
  const cashier = await seller();
  const { id } = await cashier.product('Melon');
  const before = Number(await cashier.inStock('Melon'));
  const article = { seller_defined_offer_id: id, facts: { name: 'Melon, second' }, reason: 'Another box', expected_version: await cashier.version() };
  expect((await cashier.write('POST', `${business}/inventory/skus`, article)).status).toBe(200);
  expect((await cashier.sell(await cashier.sale({ Melon: '2' }))).status).toBe(200);
  expect(Number(await cashier.inStock('Melon'))).toBe(before - 2);
});

test('what is sold leaves the stock and stands in the report, and a buyer owes what was not paid', async () => {
  const cashier = await seller();
  const before: Row = (await cashier.report())['private_accounting'];
  const stock = Number(await cashier.inStock('Tomatoes'));
  await cashier.sell(await cashier.sale({ Tomatoes: '1.5', Dill: '2' }));
  const owed = await cashier.sell(await cashier.sale({ Tomatoes: '2' }, { payment_method: 'CREDIT', received_amount: '5.60' }));
  expect(owed.data).toMatchObject({ sale: { net_amount: '25.60', receivable_amount: '20.00' } });

  expect(Number(await cashier.inStock('Tomatoes'))).toBeCloseTo(stock - 3.5, 6);
  const after: Row = (await cashier.report())['private_accounting'];
  const grown = (figure: string) => (Number(after[figure]) - Number(before[figure])).toFixed(2);
  // 1.5 × 12.80 + 2 × 3.50 + 2 × 12.80; a kilogram of tomatoes had cost 6.65, a bunch of dill 2: 27.275 in all, rounded in each figure.
  const figures = ['external_net_before_return_reconciliation', 'cost_of_recorded_sales', 'inventory_acquisition_value_as_of', 'recorded_receivables_as_of'];
  expect(figures.map(grown)).toEqual(['51.80', '27.28', '-27.27', '20.00']);

  const [debt] = await cashier.items('/management/debts?kind=RECEIVABLE');
  const paid = { sale_id: debt!['id'], method: 'CASH' };
  expect((await cashier.record('RECEIVABLE_COLLECTION', { ...paid, amount: '20.01' })).data).toEqual({ detail: 'AMOUNT_EXCEEDS_REMAINING' });
  await cashier.record('RECEIVABLE_COLLECTION', { ...paid, amount: '20' });
  expect((await cashier.items('/management/debts?kind=RECEIVABLE')).map(({ id }) => id)).not.toContain(debt!['id']);
});

test('goods that were sold before anybody wrote down what they cost have their cost in the estimate once it is known', async () => {
  const owner = await seller();
  const estimate = async () => (await owner.report())['private_accounting']['revised_estimate'].cost;
  const before = Number(await estimate());
  const parsley = { ...listingFacts({ ...emptyDraft, title: 'Parsley', unit_price: '2.50', currency_code: 'TJS' }), product_id: demoId('product Parsley') };
  const { data: offer } = await owner.write('POST', `${business}/offers`, { ...parsley, trading_point_id: point });
  const line = { offer_id: offer['id'], offer_revision: 1, quantity: '3', discount_amount: '0', stock_basis: 'NOT_TRACKED' };
  await owner.sell(await owner.sale({}, { lines: [line] }));
  expect(await estimate()).toBeNull();

  const article = { product_id: parsley.product_id, facts: { name: 'Parsley' }, reason: 'a', expected_version: await owner.version() };
  const { data: sku } = await owner.write('POST', `${business}/inventory/skus`, article);
  const nothingElse = { freight_amount: '0', unloading_amount: '0', packaging_amount: '0' };
  await owner.record('COST_BASIS', { sku_id: sku['id'], lot_id: null, base_quantity: '10', goods_amount: '15', ...nothingElse });
  expect(Number(await estimate())).toBeCloseTo(before + 4.5);
});

test('a sale is recorded exactly as it was looked at, once, and only by who may', async () => {
  const cashier = await seller();
  const body = await cashier.sale({ Tomatoes: '1' });
  const { preview_hash } = (await cashier.ask(`${business}/sales/preview`, body)).data;
  const write = (more: object) => cashier.write('POST', `${business}/sales`, { ...body, preview_hash, ...more }, 'sale');
  expect((await write({ received_amount: '1' })).status).toBe(409);
  const { data: result } = await write({});
  const original = { operation_key: 'sale', method: 'POST', operation_path: `${business}/sales`, body: { ...body, preview_hash } };
  const readBack = await cashier.ask(`${business}/sales/operations/readback`, original);
  expect(readBack.data).toMatchObject({ state: 'COMPLETED', original_request_hash_verified: true, result });
  expect((await cashier.sell(await cashier.sale({ Tomatoes: '1' }, { sale_id: body.sale_id }))).data).toEqual({ detail: 'SALE_ALREADY_RECORDED' });
  const all = await cashier.sale({ Tomatoes: await cashier.inStock('Tomatoes') });
  const twice = await cashier.ask(`${business}/sales/preview`, { ...all, lines: [...all.lines, ...all.lines] });
  expect(twice.data).toEqual({ detail: 'STOCK_NOT_AVAILABLE' });

  const [line] = body.lines;
  for (const [more, detail] of [[{ discount_amount: '1000' }, 'SALE_DISCOUNT_TOO_LARGE'], [{ source_location_id: point }, 'STOCK_NOT_AVAILABLE']] as const) {
    const changed = await cashier.sale({}, { lines: [{ ...line, ...more }] });
    expect((await cashier.ask(`${business}/sales/preview`, changed)).data).toEqual({ detail });
  }

  const other = await seller('seller');
  const discounted = await cashier.sale({ Tomatoes: '1' }, { lines: [{ ...line, discount_amount: '1' }] });
  expect((await other.ask(`${business}/sales/preview`, discounted)).status).toBe(403);
  expect((await other.read(`${business}/management/entries`)).status).toBe(403);
});

test('a correction takes the place of its entry, and each entry is corrected once', async () => {
  const owner = await seller();
  const target = (word: string, quantity: string) => async () => {
    const [sku] = await owner.items(`/warehouse/references/skus?q=${word}`);
    return { sku_id: sku!['id'], lot_id: null, quantity, manual_share_percent: null };
  };
  const allocation_targets = await Promise.all([target('Tomatoes', '20')(), target('Cucumbers', '10')()]);
  const facts = { category: 'FREIGHT', scope: 'PRODUCTS', expense_treatment: 'OPERATING', allocation_basis: 'MASS', allocation_targets };
  const first = await owner.record('EXPENSE', { ...facts, amount: '100' });
  const spent = async () => (await owner.report())['private_accounting']['recorded_expenses'];
  const before = Number(await spent());
  const [listed] = await owner.items('/management/entries');
  expect(listed!['data']['allocation_sources'].map(({ amount }: Row) => amount)).toEqual(['66.67', '33.33']);

  const second = await owner.record('EXPENSE', { ...facts, amount: '80', supersedes_entry_id: first.entry_id });
  expect(Number(await spent())).toBe(before - 20);
  expect((await owner.items('/management/entries')).map(({ entry_id }) => entry_id)).toContain(second.entry_id);
  expect((await owner.items('/management/entries')).map(({ entry_id }) => entry_id)).not.toContain(first.entry_id);
  const late = await owner.record('EXPENSE', { ...facts, amount: '70', supersedes_entry_id: first.entry_id });
  expect(late.data).toEqual({ detail: 'EXPENSE_CURRENT_LINEAGE_REVIEW_REQUIRED' });
  const again = await owner.record('EXPENSE', { ...facts, amount: '80', entry_id: second.entry_id });
  expect(again.data).toEqual({ detail: 'management_entry_already_recorded' });
  const inDollars = await owner.record('EXPENSE', { ...facts, amount: '80', currency_code: 'USD', supersedes_entry_id: second.entry_id });
  expect(inDollars.status).toBe(200);
  expect(Number(await spent())).toBe(before - 100);
});

test('what a buyer pays of a sale on credit is cash, a credit lowers the debt first, and the rest has to be given back', async () => {
  const owner = await seller();
  const cash = async () => Number((await owner.report())['private_accounting']['recorded_cash_delta']);
  const before = await cash();
  const { data } = await owner.sell(await owner.sale({ Tomatoes: '2' }, { payment_method: 'CREDIT', received_amount: '15.60' }));
  expect(await cash()).toBeCloseTo(before + 15.6);
  const sale_id = data['sale_id'];
  const greedy = await owner.record('SALE_CREDIT', { sale_id, amount: '25.60', receivable_credit_amount: '0', return_operation_id: null });
  expect(greedy.data).toEqual({ detail: 'SALE_DEBT_FIRST.10.00-TJS' });
  const credit = await owner.record('SALE_CREDIT', { sale_id, amount: '12', receivable_credit_amount: '10', return_operation_id: null });
  const source = async () => (await owner.items('/management/sale-adjustment-sources')).find(({ id }) => id === sale_id);
  expect(await source()).toMatchObject({ credit_remaining: '13.60', receivable_remaining: '0.00', refund_pending: '2.00' });
  await owner.record('SALE_REFUND_REPORTED', { sale_id, parent_id: credit.entry_id, amount: '2', method: 'CASH' });
  expect(await source()).toMatchObject({ refund_pending: '0.00' });
});

test('what happens later changes no report of an earlier period, nor one of an earlier moment, page after page', async () => {
  const owner = await seller();
  const period = { period_start: '2020-01-01T00:00:00Z', period_end: new Date().toISOString() };
  const ofPeriod = async () => {
    const { platform, private_accounting: books } = await owner.report(period);
    return [platform.seller_rejection_count, books.external_net_before_return_reconciliation, books.recorded_expenses];
  };
  const before = await ofPeriod();
  const first = await owner.report({ period_start: period.period_start });
  const { as_of, inventory_version, next_after: after } = first;
  await owner.sell(await owner.sale({ Tomatoes: '1' }));
  await owner.record('EXPENSE', { category: 'OTHER', scope: 'ORDER', order_id: 'a', amount: '5' });
  await core.call('POST', '/habits', { habit: 'buyerOrders' });
  const [portion] = await owner.items('/fulfillment-portions');
  const path = `${business}/portions/${portion!['id']}/fulfillment`;
  const { order_revision, fulfillment }: Row = (await owner.read(path)).data;
  const refusal = { reason: 'a', order_revision, expected_revision: fulfillment.current_revision };
  expect((await owner.write('POST', `${path}/reject`, refusal)).data).toMatchObject({ status: 'REJECTED' });
  const next = await owner.report({ ...first.body, as_of, inventory_version, after });
  expect(next['generation']).toBe(first['generation']);
  expect(next['details'][0].id).not.toBe(first['details'][0].id);
  expect(await ofPeriod()).toEqual(before);
});

test('a report covers all points of its own business, and nothing of another', async () => {
  const owner = await seller();
  const { body } = await owner.report({ period_start: '2020-01-01T00:00:00Z' });
  const earned = async (trading_point_id: string | null, { id } = demoBusinesses.greens as { id: string }) => {
    const statement: Row = (await owner.ask(`/businesses/${id}/management/reports/statement`, { ...body, trading_point_id })).data;
    return Number(statement['platform'].zuna_goods_subtotal);
  };
  const [front, back] = [await earned(point), await earned(demoPoints.greensBack.id)];
  expect(front).toBeGreaterThan(0);
  expect([await earned(null), await earned(null, demoBusinesses.bakery)]).toEqual([expect.closeTo(front + back, 6), 0]);
});

test('goods of a batch cost what that batch did, others what was recorded of no batch, and each business keeps its own books', () => {
  const books = new World({ approveAfter: 0, hosts: [] }).the(journal);
  const moment = '2026-12-01T08:00:00Z';
  const goods = { sku_id: 'saffron', quantity: '2', currency_code: 'TJS' };
  for (const [lot_id, amount] of [[null, '30'], ['monday', '40'], ['tuesday', '50']] as const) {
    const facts = { kind: 'COST_BASIS', trading_point_id: null, actor_user_id: '', currency_code: 'TJS', effective_at: moment, recorded_at: moment };
    books.add({ ...facts, id: amount, business_id: 'shop', amount, data: { sku_id: 'saffron', lot_id, base_quantity: '10' } });
  }
  expect(['monday', 'tuesday', 'friday', null].map(lot_id => books.costOf({ ...goods, lot_id }, 'shop'))).toEqual(['8.00', '10.00', '6.00', '6.00']);
  const foreign = [books.costOf({ ...goods, lot_id: null }, 'another'), books.costOf({ ...goods, lot_id: null, currency_code: 'USD' }, 'shop')];
  expect(foreign).toEqual([null, null]);
});

test('a debt is paid from its own books, at its own point and in its own currency', () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const [books, moment] = [the(journal), '2026-12-01T08:00:00Z'];
  const facts = { trading_point_id: 'stall', actor_user_id: '', currency_code: 'TJS', effective_at: moment, recorded_at: moment };
  books.add({ ...facts, id: 'debt', kind: 'PAYABLE', business_id: 'shop', amount: '30', data: {} });
  const pay = (more: object) => () =>
    kinds['PAYABLE_PAYMENT']!({ the, books, business: 'shop', bound: 'stall', currency: 'TJS', body: { parent_id: 'debt', amount: '30', method: 'CASH' }, ...more });
  expect(pay({})()).toMatchObject({ amount: '30.00' });
  for (const other of [{ business: 'another' }, { bound: 'kiosk' }]) expect(pay(other)).toThrow('management_entry_unknown');
  expect(pay({ currency: 'USD' })).toThrow('currency_code_mismatch');
});

test('a report opens in a spreadsheet, with numbers to add up and no formula among its names', async () => {
  const owner = await seller();
  const [melon] = await owner.items(`/sales/products?trading_point_id=${point}&q=Melon`);
  const terms = { unit_price: '25', currency_code: 'TJS', availability: 'AVAILABLE', listing: { title: '=1+1' } };
  await owner.write('PUT', `${business}/offers/${melon!['id']}`, { ...terms, expected_revision: melon!['revision'] });
  await owner.sell(await owner.sale({ '=': '1' }));
  const { body, platform } = await owner.report({ period_start: '2020-01-01T00:00:00Z' });
  const file = async (format: string) => {
    const headers = { authorization: `Bearer ${owner.token}`, 'content-type': 'application/json' };
    const path = `${core.url()}/api/tolvar${business}/management/reports/export?format=${format}`;
    return new Uint8Array(await (await fetch(path, { method: 'POST', headers, body: JSON.stringify(body) })).arrayBuffer());
  };
  const { sheets } = await readXlsx(await file('XLSX'));
  const csv = parseCsv(new TextDecoder().decode(await file('CSV')), { typeInference: true });
  for (const [rows, name] of [[sheets[0]!.rows, '=1+1'], [csv, "'=1+1"]] as const) {
    expect(rows.map(([label]) => label)).toContain(name);
    // As the clocks of the reporting time zone showed it.
    expect(rows.some(row => row.includes('2020-01-01 05:00'))).toBe(true);
    const subtotal = rows.find(([label]) => label === 'Completed own ZUNA goods subtotal')![1];
    const days = rows.filter(([date]) => date instanceof Date || /^\d{4}-\d\d-\d\d$/.test(String(date))).map(([, amount]) => Number(amount));
    expect(subtotal).toBe(Number(platform.zuna_goods_subtotal));
    expect(days.reduce((sum, amount) => sum + amount, 0)).toBeCloseTo(Number(subtotal), 6);
  }
});
