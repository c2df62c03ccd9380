import { expect, test } from 'vitest';
import type { InventoryPosition, WarehouseReference } from '../../src/runtime/records/warehouse';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { members } from '../market/members';
import { prepareOrder } from '../orders/prepare';
import { atFirst, service } from '../testing';
import { isMore, sum } from './amounts';

const { person } = service();
const business = `/businesses/${demoBusinesses.greens.id}`;
const undeclared = { temperature: null, allowed_categories: [], mixed_storage: false, sku_capacities: {} };

const axis = (prefix: string, count: number) => ({ count, start: 1, step: 1, padding: 2, prefix, format: 'NUMERIC' });

async function keeper(name: 'owner' | 'seller' = 'owner') {
  const somebody = await person(name);
  const read = async <Value>(path: string) => (await somebody.read(business + path)).data as Value;
  const version = async () => (await read<{ version: number }>('/operations/context')).version;
  const list = async (kind: string, query = '') => (await read<{ items: WarehouseReference[] }>(`/warehouse/references/${kind}?limit=300${query}`)).items;
  const houses = await list('facilities');
  const house = (name: string) => houses.find(each => each.name?.startsWith(name))!;
  const [store, central] = [house('Store by'), house('Warehouse')];
  const places = await list('locations', `&facility_id=${store.id}`);
  const place = (address: string) => places.find(each => each.address === address)!;
  const write = async (path: string, body: object, method = 'POST') => {
    const { status, data } = await somebody.write(method, business + path, { expected_version: await version(), reason: 'Seen', ...body });
    return { status, ...data } as Record<string, string> & { status: number };
  };
  const positions = async (query = '') => (await read<{ items: InventoryPosition[] }>(`/inventory/positions?limit=300${query}`)).items;
  const held = async (sku: string) => (await positions()).filter(({ sku_id }) => sku_id === sku);
  return {
    central,
    place,
    read,
    list,
    write,
    positions,
    held,
    ask: somebody.ask,
    version,
    total: async (sku: string) => sum(...(await held(sku)).map(({ quantity }) => quantity)),
    move(kind: string, item: object, rest: object = {}) {
      const to = (item as { destination_location_id?: string }).destination_location_id;
      const destination_revision = to && 1;
      const states = { source_state: 'AVAILABLE', destination_state: 'AVAILABLE' };
      const whole = { ...states, lot_id: null, destination_revision, ...item };
      return write(`/inventory/movements/${kind}`, { operation_id: crypto.randomUUID(), origin: {}, items: [whole], ...rest });
    },
  };
}

test('goods are received, put away, consumed and come back, and never more than there are', async () => {
  const keep = await keeper();
  const [dill] = await keep.list('skus', '&q=dill');
  const goods = { sku_id: dill!.id, unit: dill!.unit };
  const [there] = await keep.held(dill!.id);
  const shelf = keep.place('A-01-1').id;
  const next = keep.place('A-02-1').id;
  expect(await keep.move('RECEIVE', { ...goods, quantity: '12', destination_location_id: shelf })).toMatchObject({ status: 200, state: 'COMPLETED' });
  expect(await keep.move('PUTAWAY', { ...goods, quantity: '500', source_location_id: shelf, destination_location_id: next })).toMatchObject({ detail: 'STOCK_NOT_AVAILABLE' });
  expect(await keep.move('PUTAWAY', { ...goods, quantity: '1.5', source_location_id: shelf, destination_location_id: next })).toMatchObject({ status: 422 });
  await keep.move('PUTAWAY', { ...goods, quantity: '5', source_location_id: shelf, destination_location_id: next });
  const used = await keep.move('STOCK_ONLY', { ...goods, quantity: '3', source_location_id: next });
  expect(await keep.total(dill!.id)).toBe(sum(there!.quantity, '9'));

  const back = (quantity: string) =>
    keep.move(
      'RETURN',
      { ...goods, quantity, destination_location_id: keep.place('RETURNS').id, destination_state: 'RETURNS' },
      { origin: { return_operation_id: used['operation_id'] } },
    );
  expect(await back('4')).toMatchObject({ detail: 'STOCK_RETURN_EXCEEDS_ORIGINAL' });
  const returned = await back('2');
  const sources = await keep.read<{ items: object[] }>(`/inventory/return-sources?sku_id=${dill!.id}`);
  expect(sources.items).toMatchObject([{ id: used['operation_id'], remaining_quantity: '1' }]);
  const item = { ...goods, lot_id: null, quantity: '2', source_location_id: keep.place('RETURNS').id, source_state: 'RETURNS' };
  const inspect = { return_operation_id: returned['operation_id'], inspection_reason: 'Fresh and dry', operation_id: crypto.randomUUID() };
  const shelved = { ...item, destination_location_id: next, destination_state: 'AVAILABLE', destination_revision: 1 };
  expect(await keep.write('/inventory/return-inspections', { ...inspect, items: [shelved] })).toMatchObject({ operation: 'RETURN_INSPECT' });
  const offers = await keep.read<{ items: { data: { listing: { stock_quantity: string } } }[] }>('/offers?q=dill');
  expect(offers.items[0]!.data.listing.stock_quantity).toBe(sum(there!.quantity, '11'));
});

test('a transfer reserves its goods, and each step moves no more than the one before it', async () => {
  const keep = await keeper();
  const [melon] = await keep.list('skus', '&q=melon');
  const [source] = await keep.held(melon!.id);
  const [to] = await keep.list('locations', `&facility_id=${keep.central.id}`);
  const task = crypto.randomUUID();
  const created = await keep.write('/inventory/transfers', {
    task_id: task,
    sku_id: melon!.id,
    lot_id: null,
    unit: melon!.unit,
    quantity: '10',
    source_location_id: keep.place(source!.address).id,
    transit_location_id: keep.place('TRANSIT').id,
    destination_location_id: to!.id,
    destination_revision: 1,
  });
  expect(created).toMatchObject({ status: 200, task_id: task });
  const step = async (action: string, quantity?: string) => {
    const { current_revision: expected_revision } = await keep.read<{ current_revision: number }>(`/inventory/tasks/${task}`);
    return keep.write(`/inventory/transfers/${task}/${action}`, { expected_revision, quantity, destination_revision: 3 });
  };
  const reserved = (await keep.held(melon!.id))[0]!;
  expect([reserved.quantity, reserved.reserved]).toEqual([source!.quantity, '10']);
  expect(await keep.write(`/storage/locations/${to!.id}/archive`, { expected_revision: 1 })).toMatchObject({ detail: 'STORAGE_HAS_OPEN_TASKS' });
  const limit = (configured_capacity: string, expected_revision: number) =>
    keep.write(`/storage/locations/${to!.id}`, { expected_revision, address: to!.address, facts: { ...undeclared, configured_capacity } }, 'PUT');
  const publish = () => keep.write(`/storage/facilities/${keep.central.id}/publish`, { expected_revision: 1 });
  await limit('9', 1);
  expect(await publish()).toMatchObject({ detail: 'FACILITY_LOAD_EXCEEDED' });
  await limit('10', 2);
  expect(await publish()).toMatchObject({ status: 'PUBLISHED' });
  expect(await step('RECEIVE', '1')).toMatchObject({ detail: 'transfer_action_not_allowed' });
  await step('PICK', '7');
  expect(await step('RECEIVE', '8')).toMatchObject({ detail: 'TRANSFER_QUANTITY_EXCEEDED' });
  await step('RECEIVE', '6');
  await step('DECLARE_LOSS', '1');
  expect(await step('CANCEL')).toMatchObject({ state: 'COMPLETED' });
  const arrived = await keep.positions(`&facility_id=${keep.central.id}`);
  expect(arrived.filter(({ sku_id }) => sku_id === melon!.id).map(({ quantity }) => quantity)).toEqual(['6']);
  const left = await keep.held(melon!.id);
  expect(await keep.total(melon!.id)).toBe(sum(source!.quantity, '-1'));
  expect(left.some(({ reserved: still }) => isMore(still!, '0'))).toBe(false);
});

test('an order that is ready has taken its own goods from the stock', async () => {
  const keep = await keeper();
  const skus = await Promise.all(['tomatoes', 'dill', 'melon'].map(async word => (await keep.list('skus', `&q=${word}`))[0]!.id));
  const before = await Promise.all(skus.map(keep.total));
  await prepareOrder(await person('owner'), demoBusinesses.greens.id, demoId(`portion ${demoPoints.greensFront.id} 6`));
  expect(await Promise.all(skus.map(keep.total))).toEqual(['-2.5', '-3', '0'].map((taken, index) => sum(before[index]!, taken)));
});

test('a count corrects what lay there when it ended, whatever was sold since', async () => {
  const keep = await keeper();
  const [tomatoes] = await keep.list('skus', '&q=tomatoes');
  const [position] = await keep.held(tomatoes!.id);
  const location_id = keep.place(position!.address).id;
  const task = crypto.randomUUID();
  await keep.write('/inventory/counts', { task_id: task, location_id, position_ids: [position!.id], blind: true });
  const open = await keep.read<{ current_revision: number; data: object }>(`/inventory/tasks/${task}`);
  expect(JSON.stringify(open.data)).not.toContain(position!.quantity);
  const counted = { [position!.id]: sum(position!.quantity, '-2.5') };
  const measured_cutoff = new Date().toISOString();
  await new Promise(resolve => setTimeout(resolve, 5));
  await keep.move('STOCK_ONLY', { sku_id: tomatoes!.id, unit: 'kg', quantity: '4', source_location_id: location_id });
  await keep.write(`/inventory/counts/${task}/measure`, { expected_revision: 1, measured_cutoff, counted });
  expect(await keep.write(`/inventory/counts/${task}/COMMIT`, { expected_revision: 1 })).toMatchObject({ status: 409 });
  expect(await keep.write(`/inventory/counts/${task}/COMMIT`, { expected_revision: 2 })).toMatchObject({ state: 'COMPLETED' });
  expect(await keep.total(tomatoes!.id)).toBe(sum(position!.quantity, '-6.5'));
});

test('two people count the same shelf: what they miss is taken off once', async () => {
  const keep = await keeper();
  const [dill] = await keep.list('skus', '&q=dill');
  const [position] = await keep.held(dill!.id);
  const missing = { [position!.id]: sum(position!.quantity, '-4') };
  const counts = [crypto.randomUUID(), crypto.randomUUID()];
  for (const task_id of counts) {
    await keep.write('/inventory/counts', { task_id, location_id: keep.place(position!.address).id, position_ids: [position!.id], blind: true });
    await keep.write(`/inventory/counts/${task_id}/measure`, { expected_revision: 1, measured_cutoff: new Date().toISOString(), counted: missing });
  }
  for (const task of counts) expect(await keep.write(`/inventory/counts/${task}/COMMIT`, { expected_revision: 2 })).toMatchObject({ state: 'COMPLETED' });
  expect((await keep.held(dill!.id)).find(({ id }) => id === position!.id)?.quantity).toBe(missing[position!.id]);
});

test('a shelf below its minimum is filled from its source, as it was looked at', async () => {
  const keep = await keeper();
  const [cucumbers] = await keep.list('skus', '&q=cucumbers');
  const [source] = await keep.held(cucumbers!.id);
  const shelf = keep.place('A-03-1');
  const rule = await keep.write('/warehouse/replenishment-rules', {
    sku_id: cucumbers!.id,
    source_location_id: keep.place(source!.address).id,
    destination_location_id: shelf.id,
    unit: 'kg',
    minimum: '3',
    target: '8',
    maximum: '10',
    active: true,
    auto_create: false,
  });
  expect(await keep.read(`/warehouse/replenishment-rules/${rule['rule_id']}/advice`)).toEqual({ status: 'READY', quantity: '8', unit: 'kg' });
  const { task_id } = await keep.write(`/warehouse/replenishment-rules/${rule['rule_id']}/propose`, { expected_revision: 1 });
  const plan = { expected_revision: 1, quantity: '8', manual_review_reason: null };
  const { data } = await keep.ask(`${business}/warehouse/replenishment-tasks/${task_id}/preview`, plan);
  const confirm = (body: object) => keep.write(`/warehouse/replenishment-tasks/${task_id}/confirm`, { ...plan, preview_hash: data['preview_hash'], ...body });
  expect(await confirm({ quantity: '7' })).toMatchObject({ status: 409 });
  expect(await confirm({})).toMatchObject({ state: 'COMPLETED' });
  expect((await keep.positions()).find(({ address, sku_id }) => address === 'A-03-1' && sku_id === cucumbers!.id)?.quantity).toBe('8');

  // From now on it plans by itself, whatever takes the goods.
  const amounts = { minimum: '3', target: '8', maximum: '10', active: true, auto_create: true };
  await keep.write(`/warehouse/replenishment-rules/${rule['rule_id']}`, { expected_revision: 1, ...amounts }, 'PUT');
  const openTasks = async () => (await keep.read<{ items: { id: string; state: string }[] }>('/warehouse/tasks')).items.filter(({ state }) => state === 'OPEN');
  const open = async () => (await openTasks()).length;
  const before = await open();
  await keep.move('WASTE', { sku_id: cucumbers!.id, unit: 'kg', quantity: '5', source_location_id: shelf.id });
  expect(await open()).toBe(before);
  await keep.move('WASTE', { sku_id: cucumbers!.id, unit: 'kg', quantity: '1', source_location_id: shelf.id });
  expect(await open()).toBe(before + 1);

  // Nobody refills a shelf that was closed.
  await keep.move('WASTE', { sku_id: cucumbers!.id, unit: 'kg', quantity: '2', source_location_id: shelf.id });
  const [last] = await openTasks();
  await keep.write(`/warehouse/replenishment-tasks/${last!.id}/cancel`, { expected_revision: 1 });
  expect(await keep.write(`/storage/locations/${shelf.id}/archive`, { expected_revision: 1 })).toMatchObject({ status: 'ARCHIVED' });
  await keep.move('WASTE', { sku_id: cucumbers!.id, unit: 'kg', quantity: '1', source_location_id: keep.place(source!.address).id });
  expect(await open()).toBe(before);
});

test('places are planned, looked at, made exactly so, and take goods once they are published', async () => {
  const keep = await keeper();
  const { id: house } = await keep.write('/storage/facilities', { trading_point_id: null, facts: { name: 'New hall', purpose: 'WAREHOUSE', address: null, geometry: null } });
  const facts = { rack_facts: undeclared, level_facts: undeclared, bin_facts: { ...undeclared, configured_capacity: '5', allowed_categories: [demoId('category Herbs')] } };
  const range = { racks: axis('R', 6), levels: axis('L', 5), bins: axis('B', 4), prefix: '', separator: '-', parent_id: null, ...facts };
  const { data: preview } = await keep.ask(`${business}/storage/facilities/${house}/range-preview`, range);
  expect(preview).toMatchObject({ location_count: 156, leaf_count: 120, can_create: true, conflicts: [] });
  const { preview_hash } = preview;
  expect(await keep.write(`/storage/facilities/${house}/ranges`, { preview_hash, range: { ...range, prefix: 'X' } })).toMatchObject({ detail: 'STORAGE_PREVIEW_STALE' });
  await keep.write(`/storage/facilities/${house}/ranges`, { preview_hash, range });
  expect((await keep.ask(`${business}/storage/facilities/${house}/range-preview`, range)).data).toMatchObject({ can_create: false });

  const bin = async () => (await keep.list('locations', `&facility_id=${house}`)).find(({ address }) => address === 'R06-L05-B04')!;
  const [dill] = await keep.list('skus', '&q=dill');
  const receive = async (quantity: string) => keep.move('RECEIVE', { sku_id: dill!.id, unit: dill!.unit, quantity, destination_location_id: (await bin()).id });
  expect(await receive('1')).toMatchObject({ detail: 'storage_place_unpublished' });
  await keep.write(`/storage/facilities/${house}/publish`, { expected_revision: 1, manual_review_reason: null });
  expect(await receive('6')).toMatchObject({ detail: 'FACILITY_LOAD_EXCEEDED' });
  const [melon] = await keep.list('skus', '&q=melon');
  const elsewhere = { sku_id: melon!.id, unit: melon!.unit, quantity: '1', destination_location_id: (await bin()).id };
  expect(await keep.move('RECEIVE', elsewhere)).toMatchObject({ detail: 'STORAGE_CATEGORY_REVIEW_REQUIRED' });
  expect(await receive('5')).toMatchObject({ status: 200 });
  expect(await keep.write(`/storage/locations/${(await bin()).id}/archive`, { expected_revision: 1 })).toMatchObject({ detail: 'STORAGE_NOT_EMPTY' });
  const close = () => keep.write(`/storage/facilities/${house}/archive`, { expected_revision: 1 });
  expect(await close()).toMatchObject({ detail: 'STORAGE_NOT_EMPTY' });
  await keep.move('WASTE', { sku_id: dill!.id, unit: dill!.unit, quantity: '5', source_location_id: (await bin()).id });
  expect(await close()).toMatchObject({ status: 'ARCHIVED' });
  expect(await receive('1')).toMatchObject({ detail: 'storage_place_unpublished' });
});

test('who may only plan a store lets no goods in, and closes nothing', async () => {
  const [owner, planner, { central }] = [await person('owner'), await person('seller'), await keeper()];
  const { id } = atFirst(members).find(({ user_id }) => user_id === demoPeople.seller.id)!;
  const permissions = ['business_view', 'storage_manage'];
  await owner.write('PUT', `${business}/members/${id}`, { permissions, trading_point_id: null, expected_revision: 1, reason: 'Help' });
  await planner.write('POST', `/memberships/${id}/accept`, { expected_revision: 2, reason: 'Help' });
  const house = `${business}/storage/facilities/${central.id}`;
  expect((await planner.read(`${house}/schema`)).status).toBe(200);
  for (const act of ['publish', 'archive']) expect((await planner.write('POST', `${house}/${act}`, { expected_revision: 1, reason: 'Help' })).status).toBe(403);
});

test('an article and its lot come first, and bring no stock', async () => {
  const keep = await keeper();
  const offers = await keep.read<{ items: { id: string; product_id: string }[] }>('/offers?q=melon');
  const facts = { name: 'Melon, small', unit: 'piece', precision: 0, attributes: {}, packs: [{ unit: 'crate', base_quantity: '8' }], temperature: null };
  const made = await keep.write('/inventory/skus', { product_id: offers.items[0]!.product_id, facts });
  expect(made).toMatchObject({ stock_created: false });
  const lot = { sku_id: made['id'], reference: 'K-7', received_at: '2026-01-02T10:00:00Z', expiry_date: null, state: 'USABLE' };
  expect(await keep.write('/inventory/lots', lot)).toMatchObject({ stock_created: false });
  expect(await keep.write('/inventory/lots', lot)).toMatchObject({ detail: 'stock_lot_known' });
  expect(await keep.write(`/inventory/skus/${made['id']}`, { expected_revision: 1, facts }, 'PUT')).toMatchObject({ revision: 2 });
  expect(await keep.total(made['id']!)).toBe('0');
  await keep.move('RECEIVE', { sku_id: made['id'], unit: 'crate', quantity: '2', destination_location_id: keep.place('A-01-2').id });
  expect(await keep.total(made['id']!)).toBe('16');
});

test('where two points sell the same, each gets an article of its own', async () => {
  const keep = await keeper();
  const product_id = demoId('product melon');
  const points = [demoPoints.greensFront.id, demoPoints.greensBack.id];
  const said = { listing: { title: 'Melon' }, unit_price: '30', currency_code: 'TJS', availability: 'AVAILABLE' };
  for (const trading_point_id of points) await keep.write('/offers', { ...said, trading_point_id, product_id });
  for (const name of ['Melon, late', 'Melon, later']) await keep.write('/inventory/skus', { product_id, facts: { name, packs: [], temperature: null } });
  expect((await keep.list('skus', '&q=late')).map(({ trading_point_id }) => trading_point_id).toSorted()).toEqual(points);
});

test('the label of a lot stands for its goods, from the shelf into an order and back', async () => {
  const keep = await keeper();
  const dill = (await keep.list('skus', '&q=dill')).at(-1);
  const lot = (await keep.write('/inventory/lots', { sku_id: dill!.id, reference: 'Crate 7', received_at: '2026-12-01T08:00:00Z', state: 'USABLE' }))['id'];
  await keep.move('RECEIVE', { sku_id: dill!.id, unit: dill!.unit, lot_id: lot, quantity: '9', destination_location_id: keep.place('A-02-3').id });
  const { raw_code } = await keep.write('/codes', { object_type: 'LOT', object_id: lot, symbology: 'QR' });

  const { items } = await keep.read<{ items: { id: string }[] }>(`/inventory/pick-lines?sku_id=${dill!.id}`);
  const path = `/inventory/order-lines/${items[0]!.id}/pick`;
  const plan = await keep.read<{ staging: { id: string }[]; fulfillment_revision: number }>(path);
  const facts = { staging_location_id: plan.staging[0]!.id, expected_fulfillment_revision: plan.fulfillment_revision, actual_quantity: '5' };
  await keep.write(path, { ...facts, operation_id: crypto.randomUUID(), scan_confirmation: { raw_code, symbology: 'QR', unit: dill!.unit } });
  const lying = async () => (await keep.held(dill!.id)).flatMap(({ address, quantity }) => (['A-02-3', 'STAGING'].includes(address) ? [quantity] : []));
  expect(await lying()).toEqual(['4', '5']);

  const orders = await keep.read<{ items: { id: string; lines: { id: string }[] }[] }>('/fulfillment-portions');
  const order = orders.items.find(({ lines }) => lines.some(({ id }) => id === items[0]!.id))!;
  await prepareOrder(await person('owner'), demoBusinesses.greens.id, order.id);
  expect(await lying()).toEqual(['4']);
  const sources = await keep.read<{ items: object[] }>(`/inventory/return-sources?sku_id=${dill!.id}&lot_id=${lot}`);
  expect(sources.items).toMatchObject([{ remaining_quantity: '5' }]);
});
