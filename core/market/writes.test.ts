// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { recorder } from '../recorder';
import { service } from '../testing';
import { demoId } from './goods';
import { demoMarkets } from './places';

/**
 * Shared by the tests below, which build on one another's state and so depend on their order.
 */
const core = service();
/**
 * A second service for the writes that are only to be recorded, apart from the state that the
 * tests on core build up.
 */
const recorded = service({ answers: recorder });
/**
 * Pads the number to twelve digits, so id(10) ends in 000000000010 and tests can pick distinct,
 * readable ids.
 */
const id = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;
const business = `/businesses/${demoBusinesses.greens.id}`;
const [own, other] = [id(1), id(2)];
const business_id = demoBusinesses.greens.id;
const actor_user_id = demoPeople.owner.id;

const entries = `${business}/management/entries`;
/** The least that the books take for a fact. */
const capital = {
  kind: 'CAPITAL_IN',
  amount: '5',
  currency_code: 'TJS',
  effective_at: '2026-12-23T08:00:00Z',
  source_reference: 'Till',
  reason: 'Change',
  account_reference: 'Till',
  method: 'CASH',
};

test('a write acts once for its key', async () => {
  const owner = await core.person('owner');
  const fact = { ...capital, entry_id: id(10) };
  // Reads the version afresh on each call, so that it can be compared before and after the writes.
  const version = async () => (await owner.read(`${business}/operations/context`)).data['version'];
  const before = Number(await version());
  const first = await owner.write('POST', entries, fact, 'one key');
  expect(first).toMatchObject({ status: 200, data: { entry_id: fact.entry_id } });
  // The repeated write has to give back the first answer, body and status alike.
  expect(await owner.write('POST', entries, fact, 'one key')).toEqual(first);
  // The same key with another entry_id is a different request, so it is refused rather than
  // answered with the stored result.
  expect(await owner.write('POST', entries, { ...fact, entry_id: id(11) }, 'one key')).toEqual({
    status: 409,
    data: { detail: 'idempotency_key_reuse_conflict' },
  });
  // Three writes were sent under one key, yet the version moved by one: neither the repetition nor
  // the refused write counted.
  expect(await version()).toBe(before + 1);
  // Here ask passes no key, and the entry that was accepted above is turned down with 400.
  expect((await owner.ask(entries, fact)).status).toBe(400);
});

test('what was decided on an older version or revision is refused, and leaves its key free', async () => {
  const owner = await core.person('owner');
  const { data } = await owner.read(`${business}/operations/context`);
  // Both calls use the key 'later' with different bodies. Had the refused one kept the key, the
  // second would meet the reuse conflict shown in the test above instead of a 200.
  const invest = (expected_version: number) => owner.write('POST', entries, { ...capital, entry_id: id(13), expected_version }, 'later');
  // One below the current version stands for a decision made on an older view of the business.
  expect((await invest(Number(data['version']) - 1)).data).toEqual({ detail: 'tolvar_revision_conflict' });
  expect((await invest(Number(data['version']))).status).toBe(200);
  const profile = (expected_revision: number) => owner.write('PUT', '/onboarding/profile', { expected_revision });
  // The calls run from left to right: the first moves revision 1 to 2, the second still expects 1
  // and gets 409, the third moves 2 to 3. The profile row in the written table then expects 3 and
  // must get 4, so a further profile write here would break it.
  expect([(await profile(1)).data['revision'], (await profile(1)).status, (await profile(2)).data['revision']]).toEqual([2, 409, 3]);
});

const pickup = `/orders/${own}/buyer-pickup/${other}`;
const handOver = `/protocol/seller-pickups/${own}/COURIER/${other}`;
const meeting = `/assignments/${own}/pickup/rendezvous/${other}`;
/**
 * What the meeting path is about, by the names used in answers: its first id is the assignment,
 * its last the task.
 */
const pair = { assignment_id: own, karvo_task_id: other };
/**
 * Flags by which an answer says that recording the write moved neither goods nor money.
 */
const unmoved = { stock_movement: false, real_money_movement: false, bank_verified: false };
const record = { business_id, record_id: other };
const entry = { business_id, entry_id: own };

const shift = { record_id: other, reason: 'Morning', trading_point_id: demoPoints.greensFront.id };
/**
 * The same text gives the same id, which lets the test name a portion of the front point without
 * looking it up first.
 */
const fresh = demoId(`portion ${demoPoints.greensFront.id} 6`);
/**
 * Built in two steps, because the id of the offer is part of the text from which the sku's id is
 * made.
 */
const dill = demoId(`sku ${demoId(`offer ${demoPoints.greensFront.id} dill`)}`);
const lot = { sku_id: dill, reference: 'L-9', received_at: '2026-12-23T08:00:00Z', state: 'USABLE', reason: 'Received' };
const profile = { expected_revision: 0, expected_business_revision: 1, name: 'Greens' };
const place = { expected_revision: 0, market_id: demoMarkets.keldora.id, addressing: { landmark: 'Gate 2' } };
const season = {
  expected_revision: 0,
  market_id: demoMarkets.keldora.id,
  commercial_subject_point_id: demoPoints.greensFront.id,
  point_id: demoPoints.greensFront.id,
  valid_from: '2026-12-23T08:00:00Z',
  valid_until: '2027-12-23T08:00:00Z',
};
/**
 * Both revisions are 1, so this fits a portion that nobody has revised yet; an earlier test that
 * touched the portion would make the row fail.
 */
const acceptance = { reason: 'DEVICE_APP_DIRECT_READY', order_revision: 1, expected_revision: 1, can_fulfill: true };

/** A write, where it is read back, and what the answer and its result must name. */
type Original = readonly [method: string, path: string, body: object, family: string, names: object, result: object];

/** One of each family. */
const written: readonly Original[] = [
  ['PUT', '/onboarding/profile', { expected_revision: 3 }, '/work-offers', {}, { user_id: actor_user_id, revision: 4 }],
  ['POST', `${business}/staff/shifts/start`, shift, `${business}/staff`, record, { ...record, ...unmoved }],
  ['POST', entries, { ...capital, ...entry }, `${business}/management`, entry, { ...entry, ...unmoved }],
  ['PUT', `${business}/profile-drafts/${own}/draft`, profile, `${business}/profile-drafts`, { draft_id: own }, { id: own }],
  ['PUT', `${business}/market-participations/${other}/draft`, season, `${business}/market-participations`, { participation_id: other }, { id: other }],
  ['PUT', `${business}/market-place-requests/${id(3)}/draft`, place, `${business}/market-place-requests`, { request_id: id(3) }, { id: id(3) }],
  ['POST', `${business}/inventory/lots`, lot, `${business}/warehouse`, { business_id }, { stock_created: false }],
  ['POST', `${business}/portions/${fresh}/fulfillment/accept`, acceptance, '/work-offers', {}, { status: 'ACCEPTED' }],
];

/** Who brings goods to whom depends on what is there: these are only recorded. */
const handedOver: readonly Original[] = [
  ['POST', pickup, {}, pickup, { order_id: own, task_id: other }, {}],
  ['POST', `/karvo/trusted/${own}/${other}`, {}, '/karvo', {}, {}],
  ['POST', `/orders/${own}/venue-groups/${other}/karvo-dispatch`, {}, '/karvo', {}, {}],
  ['POST', `/assignments/${own}/pickup/karvo-handoff/goods-code`, {}, '/protocol', { assignment_id: own }, {}],
  ['POST', meeting, {}, meeting, pair, { ...pair, money_movement: false }],
  ['POST', handOver, {}, handOver, { portion_id: own, work_id: other }, {}],
  ['POST', `/assignments/${own}/pickup/hand-over`, {}, `/assignments/${own}/pickup`, { assignment_id: own }, {}],
  ['POST', `/karvo/tasks/${own}/sourcing/accept`, {}, `/karvo/tasks/${own}/sourcing`, { karvo_task_id: own }, {}],
];

/**
 * Takes the service first and a table row second, so one check serves both tables. It reads the
 * write back before it is sent, after it was sent, and once more with a body that doesn't match.
 */
const isReadBack =
  (market: typeof core) =>
  async (...[method, operation_path, body, family, names, result]: Original) => {
    const owner = await market.person('owner');
    // A new key for each row, so no row can meet the stored answer of another.
    const operation_key = crypto.randomUUID();
    // Uses the row's own body unless the caller passes another to compare with the recorded one.
    const readBack = async (shown: object = body) =>
      (await owner.ask(`${family}/operations/readback`, { operation_key, method, operation_path, body: shown })).data;
    // What both readbacks must name, whether or not the write has happened. A row's names come
    // last and add the ids of its subject.
    const identity = { actor_user_id, operation_key, operation_path, mutation_replayed: false, ...names };
    // Before the write, the readback must confirm that nothing is there and that sending it is
    // allowed.
    expect(await readBack()).toMatchObject({
      ...identity,
      state: 'UNKNOWN_NOT_FOUND',
      original_absence_verified: true,
      original_retry_authorized: true,
    });
    const answer = await owner.write(method, operation_path, body, operation_key);
    expect(answer).toMatchObject({ status: 200, data: result });
    // The stored result has to equal the answer that the writer received, not merely resemble it
    // in status.
    expect(await readBack()).toMatchObject({
      ...identity,
      state: 'COMPLETED',
      original_request_hash_verified: true,
      result: answer.data,
    });
    // With the right key but another body, the hash must not count as verified.
    expect(await readBack({ another: 'body' })).toMatchObject({ original_request_hash_verified: false });
  };
test.each(written)('%s %s is read back', isReadBack(core));
test.each(handedOver)('%s %s is read back', isReadBack(recorded));

test('nobody acts in a business, or reads back a write, that is not theirs', async () => {
  // The two refusals below differ: at the bakery the seller has no active membership, while at the
  // greens they lack the permission to read members.
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const bakery = `/businesses/${demoBusinesses.bakery.id}`;
  expect((await seller.write('POST', `${bakery}/sales`, {})).data).toEqual({ detail: 'business_membership_inactive' });
  expect((await seller.read(`${business}/members`)).data).toEqual({ detail: 'business_permission_denied' });
  const body = { ...capital, entry_id: id(12) };
  await owner.write('POST', entries, body, 'private');
  const original = { operation_key: 'private', method: 'POST', operation_path: entries, body };
  // The seller names the owner's key, path and body exactly and still learns only that nothing was
  // found.
  expect((await seller.ask(`${business}/management/operations/readback`, original)).data['state']).toBe('UNKNOWN_NOT_FOUND');
  // The write belongs to the management family, so asking the staff family for it is an invalid
  // question even from the person who wrote it.
  expect((await owner.ask(`${business}/staff/operations/readback`, original)).status).toBe(422);
  // A path that no write is known by gives 404, although the owner may act in this business.
  expect((await owner.write('POST', `${business}/wishes`, {})).status).toBe(404);
});
