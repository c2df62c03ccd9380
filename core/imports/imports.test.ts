// @vitest-environment node
import { writeXlsx } from 'hucre/xlsx';
import { expect, test } from 'vitest';
import type { ImportJob, ImportJobRow } from '../../src/runtime/records/imports';
import type { SellerOffer } from '../../src/runtime/records/offers';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { members } from '../market/members';
import { atFirst, service } from '../testing';

const core = service();
const business = `/businesses/${demoBusinesses.greens.id}`;
const point = demoPoints.greensFront.id;
const herbs = { category_id: demoId('category Herbs'), template_key: 'by_bunch' };

type Rows = readonly (readonly (string | number | Date | null)[])[];
type Options = { readonly format?: string; readonly mapping?: object; readonly defaults?: object; readonly key?: string; readonly expected_version?: number };
const csv = (rows: Rows) => rows.map(row => row.join(';')).join('\n');

/** A person who brings in price lists. */
async function importer(name: 'owner' | 'seller' | 'helper' = 'owner') {
  const person = await core.person(name);
  const version = async () => Number((await person.read(`${business}/operations/context`)).data['version']);
  const write = async (method: string, path: string, body: object) =>
    person.write(method, `${business}/imports/${path}`, { expected_version: await version(), ...body });
  return {
    ...person,
    version,
    async upload(file: BlobPart, { format = 'CSV', mapping = { name: 'name', price: 'price' }, key = crypto.randomUUID(), ...options }: Options = {}) {
      const form = new FormData();
      const facts = { expected_version: await version(), trading_point_id: point, defaults: herbs, delimiter: ',', sheet_name: null };
      form.append('options', JSON.stringify({ ...facts, format, mapping, ...options }));
      form.append('file', new Blob([file]), 'zuna-import.csv');
      const headers = { authorization: `Bearer ${person.token}`, 'idempotency-key': key };
      const answer = await fetch(`${core.url()}/api/tolvar${business}/imports`, { method: 'POST', headers, body: form });
      return (await answer.json()) as ImportJob & { detail?: string };
    },
    page: async (job: ImportJob, after = 1) =>
      (await person.read(`${business}/imports/${job.id}?after=${after}&limit=30`)).data as unknown as ImportJob,
    decide: async (job: ImportJob, row: ImportJobRow, decision: string, more: object = {}) =>
      write('PUT', `${job.id}/rows/${row.row_number}`, { expected_revision: row.current_revision, decision, corrections: {}, ...more }),
    commit: async ({ id, current_revision }: ImportJob, ...row_numbers: readonly number[]) =>
      write('POST', `${id}/commit`, { expected_revision: current_revision, row_numbers }),
    cancel: async ({ id, current_revision }: ImportJob) => write('POST', `${id}/cancel`, { expected_revision: current_revision }),
    offers: async () =>
      (await person.read(`${business}/offers?trading_point_id=${point}&limit=100`)).data['items'] as {
        status: string;
        data: { unit_price: string; listing: { title: string; stock_quantity?: string } };
      }[],
  };
}

const russian = { mapping: { name: 'Наименование', price: 'Цена', barcode: 'Штрихкод' } };
const list: Rows = [['Наименование', 'Цена', 'Штрихкод'], ['Чай «Лола»', '12,50', '4600000000008']];
const old = Uint8Array.from([...csv(list)], letter => {
  const code = letter.codePointAt(0)!;
  return code === 171 || code === 187 || code < 128 ? code : code - 0x410 + 192;
});

test.each<[string, BlobPart | Promise<BlobPart>, Options]>([
  ['UTF-8 with a mark', `\uFEFF${csv(list)}`, {}],
  ['the old Cyrillic of a till', old, {}],
  ['UTF-16', Buffer.from(`\uFEFF${csv(list)}`, 'utf16le'), {}],
  ['letters that nobody sees', csv(list).replace('Чай', '\u202EЧа\uFFFEй'), {}],
  ['quotes around separators and line breaks', csv(list).replace('Чай «Лола»', '"Чай «Лола»"'), {}],
  ['a workbook with the shop above its columns', writeXlsx({ sheets: [{ name: 'Прайс', rows: [['ООО «Лола»', null, null], ...list].map(row => [...row]) }] }) as Promise<BlobPart>, { format: 'XLSX' }],
])('a price list is read: %s', async (_what, file, options) => {
  const owner = await importer();
  const { items } = await owner.upload(await file, { ...russian, ...options });
  expect(items.map(({ data }) => data?.proposal)).toMatchObject([
    { name: 'Чай «Лола»', price: '12.50', barcode: '4600000000008', symbology: 'EAN13', currency: 'TJS', unit: 'bunch' },
  ]);
});

test('a list whose columns nobody has named is read by what such columns are called', async () => {
  const owner = await importer();
  const { items } = await owner.upload('Номгӯй;"Нарх, сомонӣ"\nШибит;3,5');
  expect(items.map(({ original }) => original)).toEqual([{ name: 'Шибит', price: '3,5' }]);
});

test.each<[string, BlobPart, Options]>([
  ['import_headers_unknown', 'title,cost\nTea,5', {}],
  ['import_file_unreadable', 'not a workbook', { format: 'XLSX' }],
])('a file that is no price list is refused: %s', async (detail, file, options) => {
  const owner = await importer();
  expect(await owner.upload(file, options)).toEqual({ detail });
});

test('an upload whose answer was lost is read back by its key', async () => {
  const owner = await importer();
  const readBack = async () => (await owner.read(`${business}/imports/by-operation/lost`)).data;
  expect(await readBack()).toMatchObject({ state: 'UNKNOWN_NOT_FOUND' });
  const sent = { key: 'lost', expected_version: await owner.version() };
  const job = await owner.upload('name,price\nTea,5', sent);
  expect(await readBack()).toMatchObject({ state: 'COMPLETED', business_id: demoBusinesses.greens.id, result: { id: job.id } });
  expect(await owner.upload('name,price\nTea,5', sent)).toEqual(job);
  expect(await owner.upload('name,price\nCoffee,9', sent)).toEqual({ detail: 'idempotency_key_reuse_conflict' });
});

const columns = ['name', 'price', 'barcode', 'unit', 'quantity', 'currency', 'expiry'];
const mapping = Object.fromEntries(columns.map(column => [column, column]));
const right = { name: 'Basil', price: '4' };

test('each line tells what is wrong with it', async () => {
  const mistakes: readonly (readonly [Record<string, string>, ...string[]])[] = [
    [right],
    [{ ...right, name: 'Tomatoes', unit: 'кг', price: '1 234,50' }, 'import_duplicate'],
    [{ ...right, name: '' }, 'import_name_required'],
    [{ ...right, name: 'Chervil'.repeat(30) }, 'text_too_long'],
    [{ ...right, name: 'Sage', price: 'soon' }, 'import_price_invalid'],
    [{ ...right, name: 'Thyme', price: '0' }, 'import_price_invalid'],
    [{ ...right, name: 'Mint', price: '4.123' }, 'country_price_precision_invalid'],
    [{ ...right, name: 'Rue', currency: 'USD' }, 'import_currency_invalid'],
    [{ ...right, name: 'Apples', unit: 'bunch' }, 'import_unit_invalid:kg'],
    [{ ...right, name: 'Chives', barcode: '4600000000007' }, 'import_barcode_invalid:barcode'],
    [{ ...right, name: 'Cress', quantity: 'many' }, 'import_number_invalid:quantity'],
    [{ ...right, name: 'Dock', expiry: '30.02.2027' }, 'import_expiry_invalid:expiry'],
    [{ ...right, name: 'Leek', expiry: '31.12.2026' }],
    [{ ...right, name: 'Помидоры', unit: 'kg' }, 'import_duplicate'],
    [{ ...right, name: 'Зеленый лук', unit: 'пуч.' }],
    [{ ...right, name: 'Twice' }, 'import_duplicate'],
    [{ ...right, name: 'twice' }, 'import_duplicate'],
  ];
  const owner = await importer();
  const rows = mistakes.map(([facts]) => columns.map(column => facts[column] ?? ''));
  const job = await owner.upload(csv([columns, ...rows]), { mapping });
  expect(job.items.map(({ data }) => data?.errors)).toEqual(mistakes.map(([, ...errors]) => errors));
  expect(job.progress).toEqual({ REVIEW: 3, NEEDS_REVIEW: 14 });
  const unmatched = await owner.upload('name,price\nSnow,5', { defaults: {} });
  expect(unmatched.items[0]?.data?.errors).toEqual(['import_catalogue_choice_required']);
});

test('a corrected line becomes a draft, an update the next revision, and a conflict goes back to review', async () => {
  const owner = await importer();
  const job = await owner.upload('name,price\nBorage,soon\nDill,4.20\nTomatoes,14\nMelon,30');
  const [borage, dill, tomatoes, melon] = job.items as [ImportJobRow, ImportJobRow, ImportJobRow, ImportJobRow];
  const before = (await owner.offers()).length;

  expect((await owner.decide(job, borage, 'CREATE')).data).toMatchObject({ state: 'NEEDS_REVIEW', current_revision: 2 });
  expect((await owner.decide(job, borage, 'CREATE')).status).toBe(409);
  const corrected = { ...borage, current_revision: 2 };
  expect((await owner.decide(job, corrected, 'CREATE', { corrections: { price: '5' } })).data).toMatchObject({ state: 'DECIDED' });
  expect((await owner.decide(job, dill, 'CREATE')).data).toMatchObject({ data: { error: 'import_duplicate' } });
  await owner.decide(job, { ...dill, current_revision: 2 }, 'UPDATE');
  await owner.decide(job, tomatoes, 'UPDATE');
  await owner.decide(job, melon, 'SKIP');

  const [changed] = (await owner.read(`${business}/offers?trading_point_id=${point}&q=Tomatoes`)).data['items'] as { id: string }[];
  const expected_revision = (await owner.read(`${business}/offers/${changed!.id}`)).data['current_revision'];
  await owner.write('POST', `${business}/offers/${changed!.id}/state`, { expected_revision, status: 'PAUSED' });

  const decided = await owner.page(job);
  expect((await owner.commit(job, 2)).status).toBe(409);
  await owner.commit(decided, 2, 3, 4, 5);
  const committed = await owner.page(job);
  expect(committed.items.map(({ state }) => state)).toEqual(['COMMITTED', 'COMMITTED', 'NEEDS_REVIEW', 'SKIPPED']);
  expect(committed.items[2]?.data?.error).toBe('tolvar_revision_conflict');
  const offers = await owner.offers();
  expect(offers).toHaveLength(before + 1);
  expect(offers[0]).toMatchObject({ status: 'UNPUBLISHED', data: { unit_price: '5', listing: { title: 'Borage' } } });
  expect(offers.some(({ data }) => data.unit_price === '4.20')).toBe(true);

  await owner.decide(job, committed.items[2]!, 'UPDATE');
  await owner.commit(await owner.page(job), 4);
  expect(await owner.page(job)).toMatchObject({ state: 'COMPLETED', progress: { COMMITTED: 3, SKIPPED: 1 } });
});

const countColumns = Object.fromEntries(['name', 'price', 'quantity', 'lot', 'expiry', 'source_as_of', 'unit'].map(column => [column, column]));
const count = (rows: string) => [`name,price,quantity,lot,expiry,source_as_of,unit\n${rows}`, { mapping: countColumns }] as const;

/** A shelf of the house with this name, and what a decision says to count goods in there. */
async function shelf(owner: Awaited<ReturnType<typeof importer>>, house = 'Store by the fountain') {
  const references = async (path: string) => (await owner.read(`${business}/warehouse/references/${path}`)).data['items'] as { id: string; name: string; published_revision: number }[];
  const { id } = (await references('facilities?limit=20')).find(({ name }) => name === house)!;
  const [place] = await references(`locations?limit=20&facility_id=${id}`);
  return { confirm_opening_basis: true, destination_revision: place!.published_revision, corrections: { location_id: place!.id } };
}

test('counted goods come into the stock by the rules of the warehouse, once, with their lot', async () => {
  const owner = await importer();
  const there = await shelf(owner);
  const job = await owner.upload(...count('Lovage,5,12,L-7,31.12.2999,2026-01-02T10:00+05:00,\nSorrel,5,2.5,,,01.05.2026,\nCress,5,3,,,01.05.2999,\nSage,5,3,,,,\nRue,5,"1,500",,,1.5.2026 9:30,'));
  const faults = [null, 'stock_quantity_invalid', 'count_moment_invalid', 'import_count_date_required', null];
  for (const [index, error] of faults.entries())
    expect((await owner.decide(job, job.items[index]!, 'CREATE', there)).data).toMatchObject({ data: { error } });
  const stale = { ...job.items[1]!, current_revision: 2 };
  const elsewhere = { ...(await shelf(owner, 'Summer tent')), corrections: { ...there.corrections, quantity: '2' } };
  expect((await owner.decide(job, stale, 'CREATE', elsewhere)).data).toMatchObject({ data: { error: 'import_destination_changed' } });

  await owner.commit(await owner.page(job), 2, 6);
  expect((await owner.offers()).slice(0, 2)).toMatchObject([
    { data: { listing: { title: 'Rue', stock_quantity: '1500' } } },
    { data: { listing: { title: 'Lovage', stock_quantity: '12' }, batch_reference: 'L-7', expiry_date: '2999-12-31' } },
  ]);
  const held = (await owner.read(`${business}/inventory/positions?limit=100`)).data['items'] as { name: string }[];
  expect(held.find(({ name }) => name === 'Lovage')).toMatchObject({ quantity: '12', lot_reference: 'L-7' });

  const again = await owner.upload(...count('Lovage,5,12,L-7,31.12.2999,2026-01-02T10:00+05:00,'));
  expect((await owner.decide(again, again.items[0]!, 'UPDATE', there)).data).toMatchObject({ data: { error: 'import_already_counted' } });
});

test('a price list changes only what it names, and for a helper only a draft', async () => {
  const [owner, helper] = [await importer(), await importer('helper')];
  const price = async () => (await owner.read(`${business}/sales/products?trading_point_id=${point}&q=cucumbers`)).data['items'] as object[];
  const cucumbers = async () => (await owner.read(`${business}/offers?trading_point_id=${point}&q=Cucumbers`)).data['items'] as SellerOffer[];
  const [before] = await cucumbers();
  const { listing, unit_price, currency_code } = before!.data;
  const sold = { listing: { ...listing, title: 'Cucumbers' }, unit_price, currency_code, availability: 'SOLD_OUT', batch_reference: 'B-1', expiry_date: '2999-01-01' };
  await owner.write('PUT', `${business}/offers/${before!.id}`, { expected_revision: before!.current_revision, ...sold });

  const raise = async (person: typeof owner, amount: string) => {
    const job = await person.upload(`name,price\nОгурцы,${amount}`);
    await person.decide(job, job.items[0]!, 'UPDATE');
    await person.commit(await person.page(job), 2);
  };
  await raise(owner, '8');
  expect((await cucumbers())[0]!.data).toMatchObject({ ...sold, unit_price: '8' });
  expect(await price()).toMatchObject([{ unit_price: '8', names: { ru: 'Огурцы' } }]);

  const { id, current_revision, grant_scope } = atFirst(members).find(({ user_id }) => user_id === demoPeople.helper.id)!;
  const grant = { permissions: ['business_view', 'points_view', 'offers_manage', 'imports_manage'], grant_scope: { ...grant_scope, actions: ['IMPORT_DRAFT'] } };
  await owner.write('PUT', `${business}/members/${id}`, { ...grant, trading_point_id: null, expected_revision: current_revision, reason: 'Lists' });
  await helper.write('POST', `/memberships/${id}/accept`, { expected_revision: current_revision + 1, reason: 'Lists' });
  await raise(helper, '3');
  expect((await cucumbers())[0]!.data.unit_price).toBe('3');
  expect(await price()).toMatchObject([{ unit_price: '8' }]);
});

test('a list of 2,000 lines comes page by page, and what is cancelled stays as it was recorded', async () => {
  const owner = await importer();
  const lines = Array.from({ length: 2000 }, (_line, index) => `Herb ${index},${index + 1}`);
  const job = await owner.upload(['name,price', ...lines].join('\n'));
  expect([job.total_rows, job.items.length, job.next_after]).toEqual([2000, 30, 31]);
  const next = await owner.page(job, job.next_after!);
  expect(next.items[0]).toMatchObject({ row_number: 32, original: { name: 'Herb 30' } });
  await owner.cancel(next);
  expect(await owner.page(job)).toMatchObject({ state: 'CANCELLED', progress: { SKIPPED: 2000 } });
  expect((await owner.decide(job, next.items[0]!, 'SKIP')).status).toBe(409);
});

test('nobody imports without the right to, and costs are only for who keeps the accounts', async () => {
  const [owner, seller] = [await importer(), await importer('seller')];
  expect(await seller.upload('name,price\nTea,5')).toEqual({ detail: 'business_permission_denied' });
  const costs = ['name,price,cost\nYarrow,5,3', { mapping: { name: 'name', price: 'price', cost: 'cost' } }] as const;
  expect((await owner.upload(...costs)).items[0]?.data?.proposal).toMatchObject({ cost: '3' });
  const { id } = atFirst(members).find(({ user_id }) => user_id === demoPeople.seller.id)!;
  const permissions = ['business_view', 'offers_manage', 'imports_manage'];
  await owner.write('PUT', `${business}/members/${id}`, { permissions, trading_point_id: null, expected_revision: 1, reason: 'Help' });
  await seller.write('POST', `/memberships/${id}/accept`, { expected_revision: 2, reason: 'Help' });
  expect([(await seller.upload('name,price\nTea,5')).total_rows, await seller.upload(...costs)]).toEqual([1, { detail: 'business_permission_denied' }]);
});
