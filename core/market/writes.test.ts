// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople } from '../demo';
import { service } from '../testing';

const core = service();
const id = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;
const business = `/businesses/${demoBusinesses.greens.id}`;
const [own, other] = [id(1), id(2)];
const business_id = demoBusinesses.greens.id;
const actor_user_id = demoPeople.owner.id;

test('a write acts once for its key', async () => {
  const owner = await core.person('owner');
  const sale = { sale_id: id(10), reason: 'EXPLICIT_CASHIER_RECORDED_SALE' };
  const version = async () => (await owner.read(`${business}/operations/context`)).data['version'];
  const before = Number(await version());
  const first = await owner.write('POST', `${business}/sales`, sale, 'one key');
  expect(first).toMatchObject({ status: 200, data: { sale_id: sale.sale_id } });
  expect(await owner.write('POST', `${business}/sales`, sale, 'one key')).toEqual(first);
  expect(await owner.write('POST', `${business}/sales`, { ...sale, sale_id: id(11) }, 'one key')).toEqual({
    status: 409,
    data: { detail: 'idempotency_key_reuse_conflict' },
  });
  expect(await version()).toBe(before + 1);
  expect((await owner.ask(`${business}/sales`, sale)).status).toBe(400);
});

test('what was decided on an older version or revision is refused, and leaves its key free', async () => {
  const owner = await core.person('owner');
  const { data } = await owner.read(`${business}/operations/context`);
  const sku = (expected_version: number) => owner.write('POST', `${business}/inventory/skus`, { expected_version }, 'sku');
  expect((await sku(Number(data['version']) - 1)).data).toEqual({ detail: 'tolvar_revision_conflict' });
  expect((await sku(Number(data['version']))).status).toBe(200);
  const profile = (expected_revision: number) => owner.write('PUT', '/onboarding/profile', { expected_revision });
  expect([(await profile(0)).data['revision'], (await profile(0)).status, (await profile(1)).data['revision']]).toEqual([1, 409, 2]);
});

const pickup = `/orders/${own}/buyer-pickup/${other}`;
const handOver = `/protocol/seller-pickups/${own}/COURIER/${other}`;
const meeting = `/assignments/${own}/pickup/rendezvous/${other}`;
const pair = { assignment_id: own, karvo_task_id: other };
const unmoved = { stock_movement: false, real_money_movement: false, bank_verified: false };
const record = { business_id, record_id: other };
const entry = { business_id, entry_id: own };

/** Writes of each family: where they are read back, and what the answer and its result must name. */
test.each([
  ['PUT', '/onboarding/profile', { expected_revision: 2 }, '/work-offers', {}, { user_id: actor_user_id, revision: 3 }],
  ['POST', pickup, {}, pickup, { order_id: own, task_id: other }, {}],
  ['POST', `/karvo/trusted/${own}/${other}`, {}, '/karvo', {}, {}],
  ['POST', `/orders/${own}/venue-groups/${other}/karvo-dispatch`, {}, '/karvo', {}, {}],
  ['POST', handOver, {}, handOver, { portion_id: own, work_id: other }, {}],
  ['POST', `/assignments/${own}/pickup/hand-over`, {}, `/assignments/${own}/pickup`, { assignment_id: own }, {}],
  ['POST', `/karvo/tasks/${own}/sourcing/accept`, {}, `/karvo/tasks/${own}/sourcing`, { karvo_task_id: own }, {}],
  ['POST', `/assignments/${own}/pickup/karvo-handoff/goods-code`, {}, '/protocol', { assignment_id: own }, {}],
  ['POST', meeting, {}, meeting, pair, { ...pair, money_movement: false }],
  ['POST', `${business}/labels/jobs`, {}, `${business}/labels`, { business_id }, { id: expect.any(String) }],
  ['POST', `${business}/sales`, { sale_id: own }, `${business}/sales`, { business_id }, { sale_id: own }],
  ['POST', `${business}/staff/shifts/${own}/corrections/propose`, record, `${business}/staff`, record, { ...record, ...unmoved }],
  ['POST', `${business}/management/entries`, entry, `${business}/management`, entry, { ...entry, ...unmoved }],
  ['PUT', `${business}/profile-drafts/${own}/draft`, {}, `${business}/profile-drafts`, { draft_id: own }, { id: own }],
  ['POST', `${business}/market-participations/${own}/submit`, {}, `${business}/market-participations`, { participation_id: own }, { id: own }],
  ['POST', `${business}/market-place-requests/${own}/submit`, {}, `${business}/market-place-requests`, { request_id: own }, { id: own }],
  ['POST', `${business}/inventory/transfers/${own}/PICK`, { operation_id: other }, `${business}/warehouse`, { business_id }, { task_id: own }],
  ['PUT', `${business}/inventory/skus/${own}`, {}, `${business}/warehouse`, { business_id }, { id: own, stock_created: false }],
  ['POST', `${business}/warehouse/replenishment-rules`, {}, `${business}/warehouse`, {}, { rule_id: expect.any(String) }],
  ['POST', `${business}/portions/${own}/fulfillment/ready`, {}, '/work-offers', {}, {}],
])('%s %s is read back', async (method, operation_path, body, family, names, result) => {
  const owner = await core.person('owner');
  const operation_key = crypto.randomUUID();
  const readBack = async (shown: object = body) =>
    (await owner.ask(`${family}/operations/readback`, { operation_key, method, operation_path, body: shown })).data;
  const identity = { actor_user_id, operation_key, operation_path, mutation_replayed: false, ...names };
  expect(await readBack()).toMatchObject({
    ...identity,
    state: 'UNKNOWN_NOT_FOUND',
    original_absence_verified: true,
    original_retry_authorized: true,
  });
  const written = await owner.write(method, operation_path, body, operation_key);
  expect(written).toMatchObject({ status: 200, data: result });
  expect(await readBack()).toMatchObject({
    ...identity,
    state: 'COMPLETED',
    original_request_hash_verified: true,
    result: written.data,
  });
  expect(await readBack({ another: 'body' })).toMatchObject({ original_request_hash_verified: false });
});

test('an import is read back by its key', async () => {
  const owner = await core.person('owner');
  const form = new FormData();
  form.append('options', JSON.stringify({ format: 'CSV' }));
  form.append('file', new Blob(['name\nApples']), 'goods.csv');
  const readBack = async () => (await owner.read(`${business}/imports/by-operation/import`)).data;
  expect(await readBack()).toMatchObject({ state: 'UNKNOWN_NOT_FOUND' });
  const answer = await fetch(`${core.url()}/api/tolvar${business}/imports`, {
    method: 'POST',
    headers: { authorization: `Bearer ${owner.token}`, 'idempotency-key': 'import' },
    body: form,
  });
  expect(await readBack()).toMatchObject({ state: 'COMPLETED', business_id, actor_user_id, result: await answer.json() });
});

test('nobody acts in a business, or reads back a write, that is not theirs', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const bakery = `/businesses/${demoBusinesses.bakery.id}`;
  expect((await seller.write('POST', `${bakery}/sales`, {})).data).toEqual({ detail: 'business_membership_inactive' });
  expect((await seller.read(`${business}/members`)).data).toEqual({ detail: 'business_permission_denied' });
  await owner.write('POST', `${business}/sales`, {}, 'private');
  const original = { operation_key: 'private', method: 'POST', operation_path: `${business}/sales`, body: {} };
  expect((await seller.ask(`${business}/sales/operations/readback`, original)).data['state']).toBe('UNKNOWN_NOT_FOUND');
  expect((await owner.ask(`${business}/staff/operations/readback`, original)).status).toBe(422);
  expect((await owner.write('POST', `${business}/wishes`, {})).status).toBe(404);
});
