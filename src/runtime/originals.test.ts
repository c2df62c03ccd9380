/*
 * Tests how the runtime settles a write whose answer never came. `open` loses one write on a fresh
 * phone and empties the log of requests; a test then sets `server.answer` and calls `reconcile`, a
 * retry, a close or `giveUp`. Typical checks are how many requests went out, whether they carried
 * the first key, and whether the record is still on the phone. Together they fix when a write may
 * be sent again, when its record may go, and when it must keep waiting.
 */
import { setTimeout } from 'node:timers/promises';
import { describe, expect, test, vi } from 'vitest';
import type { JsonObject } from '../base/json';
import { deferred } from '../testing/deferred';
import { actor, business, phone } from '../testing/runtime';
import type { Sent } from '../testing/server';
import { endsOriginal, isKept } from './originals';
import type { RuntimeContext, TolvarRuntime, WriteMethod } from './runtime';

const id = 'c0000000-0000-4000-8000-000000000001';
/**
 * Plays whatever must not be taken for `id`: another person, business or entry, or a second id in
 * a path.
 */
const other = 'c0000000-0000-4000-8000-000000000002';
const ofBusiness = (path: string) => `/businesses/${business}${path}`;

/** What the server says of an original that it is asked for. */
const about = ({ body }: Sent): JsonObject => ({
  operation_key: String(body['operation_key']),
  operation_path: String(body['operation_path']),
  actor_user_id: actor,
  business_id: business,
  mutation_replayed: false,
  original_request_hash_verified: true,
});
const notFound = { state: 'UNKNOWN_NOT_FOUND' };
/**
 * Proof that the write is absent and leave to send it again are separate flags. Tests below
 * withdraw the leave with and without the proof.
 */
const allowed = { ...notFound, original_absence_verified: true, original_retry_authorized: true };

/** A phone on which a write got no answer. */
async function open(path: string, body: JsonObject, method: WriteMethod = 'POST', context: RuntimeContext = 'SELLER') {
  const person = phone(context);
  // With this answer the request fails as a network error, and the write's record stays on the
  // phone.
  person.server.answer = () => 'lost';
  await expect(person.runtime.mutate(path, body, method)).rejects.toThrow('ERR_NETWORK');
  // The key has to be read before the log is emptied. Later tests compare it with the key of
  // whatever is sent next.
  const key = person.server.sent[0]!.headers['Idempotency-Key'];
  // The array is emptied in place, so the server and the test still share it. Counts in the tests
  // therefore start after the lost request.
  person.server.sent.length = 0;
  // `isOpen` reads the store anew at each call, so it tells what is true after the step just
  // tested.
  return { ...person, key, isOpen: async () => (await person.stored()) !== null };
}

/**
 * `answer` holds the extra fields that the server puts beside the result, and `result` is what the
 * write itself would have returned. The method is POST where none is given.
 */
type Case = [path: string, body: JsonObject, answer: JsonObject, result: JsonObject, method?: WriteMethod];
/**
 * These flags are part of the expected result: the second test below sets each of them to null and
 * wants the answer refused.
 */
const journal = { bank_verified: false, real_money_movement: false, stock_movement: false };
/**
 * Revision 8 is the one after the `expected_revision` of 7 that the profile cases send.
 */
const receipt = {
  user_id: actor,
  revision: 8,
  result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
  account_credentials_changed: false,
  historical_order_changed: false,
};

/**
 * Where the ids are found differs by write. For `PICK` the body names `other`, yet the result must
 * name the transfer in the path; for a seller pickup both ids stand beside an empty result.
 */
const originals: readonly Case[] = [
  [ofBusiness('/sales'), { sale_id: id }, {}, { sale_id: id }],
  [
    ofBusiness('/staff/rules'),
    { record_id: id },
    { record_id: id },
    { record_id: id, business_id: business, actor_user_id: actor, ...journal },
  ],
  [ofBusiness('/management/entries'), { entry_id: id }, { entry_id: id }, { entry_id: id, business_id: business, ...journal }],
  [ofBusiness(`/profile-drafts/${id}/draft`), {}, { draft_id: id }, { id, business_id: business }, 'PUT'],
  [ofBusiness('/inventory/skus'), {}, {}, { id, stock_created: false }],
  [ofBusiness('/inventory/transfers'), { task_id: id }, {}, { task_id: id }],
  [ofBusiness(`/inventory/transfers/${id}/PICK`), { task_id: other }, {}, { task_id: id }],
  [`/protocol/seller-pickups/${id}/KARVO/${other}`, {}, { portion_id: id, work_id: other }, {}],
  ['/onboarding/profile', { expected_revision: 7 }, {}, receipt, 'PUT'],
];

describe.each(originals)('the answer to %s was lost', (path, body, answer, result, method) => {
  test('and the server has it: its result counts as if it had just arrived', async () => {
    const { runtime, server, isOpen } = await open(path, body, method);
    // `about` repeats the key and path from the question itself, so this answer fits exactly the
    // write that was asked about.
    server.answer = request => ({ data: { state: 'COMPLETED', ...about(request), ...answer, result } });
    expect(await runtime.reconcile()).toEqual(result);
    // The single request is the question: the write was not sent a second time, and its record is
    // gone.
    expect([server.sent.length, await isOpen()]).toEqual([1, false]);
  });

  test('and the server has something else under its key: it stays open', async () => {
    const { runtime, server, isOpen } = await open(path, body, method);
    const whole = (request: Sent): JsonObject => ({ ...about(request), ...answer });
    // Only the names of these fields matter, because each is replaced by `else` below. The values
    // here are never sent.
    const told = { ...answer, original_request_hash_verified: true, operation_key: 'k', actor_user_id: actor };
    // Each wrong answer spoils one field and leaves the others right. A sale gives four: three
    // from `told` and one for `sale_id` in the result.
    const wrong = [
      ...Object.keys(told).map(field => (request: Sent) => ({ ...whole(request), [field]: 'else', result })),
      ...Object.keys(result).map(field => (request: Sent) => ({ ...whole(request), result: { ...result, [field]: null } })),
    ];
    // All the wrong answers go to the same phone in turn, so each one also shows that the record
    // outlived the one before. From the second on, the runtime may offer to give the write up,
    // hence the two endings in the pattern.
    for (const say of wrong) {
      server.answer = request => ({ data: { state: 'COMPLETED', ...say(request) } });
      await expect(runtime.reconcile()).rejects.toThrow(/_SCOPE_REQUIRED$|_GIVE_UP_AVAILABLE$/);
    }
    expect(await isOpen()).toBe(true);
  });
});

/** Answers a read-back with `found`, and the original itself with `data`. */
const says = (found: JsonObject, data: JsonObject | 'lost') => (request: Sent) => {
  // Questions go to a path that ends in `/readback`; any other request is the write being sent
  // again.
  if (!request.path.endsWith('/readback')) return data === 'lost' ? data : { data };
  // `found` comes last, so a test can override what `about` says as well as add to it.
  return { data: { ...about(request), record_id: id, ...found } };
};

describe('the server never got the write', () => {
  type Retry = (runtime: TolvarRuntime) => Promise<unknown>;
  // After the path and body come what the server says of the absent write, the code that offers
  // the retry, and the retry made from the write's own screen.
  test.each<[string, JsonObject, JsonObject, string, Retry]>([
    [
      ofBusiness('/sales'),
      { sale_id: id },
      notFound,
      'SALE_ORIGINAL_RESULT_UNRESOLVED',
      runtime => runtime.retryOriginalSale(business),
    ],
    [
      ofBusiness('/staff/handoff/accept'),
      { record_id: id },
      notFound,
      'STAFF_ORIGINAL_RESULT_UNRESOLVED',
      runtime => runtime.retryOriginalStaff(business, id),
    ],
    [
      ofBusiness(`/portions/${id}/fulfillment/ready`),
      {},
      allowed,
      'LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE',
      runtime => runtime.retryOriginalLifecycle(),
    ],
  ])('%s is sent again when its person says so, where it was made or elsewhere', async (path, body, absent, offer, retry) => {
    // Each way of retrying gets a phone of its own, because the first one settles the record.
    for (const again of [retry, (runtime: TolvarRuntime) => runtime.reconcile(true)]) {
      const { runtime, server, key, isOpen } = await open(path, body);
      server.answer = says(absent, { done: true });
      // A plain `reconcile` only asks: it throws the code that offers a retry, after a single
      // request.
      await expect(runtime.reconcile()).rejects.toThrow(offer);
      expect(server.sent).toHaveLength(1);
      expect(await again(runtime)).toEqual({ done: true });
      // The last request is taken because a retry may ask the server again before it sends. The
      // unchanged key is what lets the server recognise a write that did arrive after all.
      const sent = server.sent.at(-1)!;
      expect([sent.path, sent.body, sent.headers['Idempotency-Key']]).toEqual([`/tolvar${path}`, body, key]);
      expect(await isOpen()).toBe(false);
    }
  });

  const ready = ofBusiness(`/portions/${id}/fulfillment/ready`);
  const proposed = `/karvo/tasks/${id}/proposals`;
  // `told` is laid over an answer that proves absence but gives no leave to retry; the last column
  // says whether the record stays. The same `retained_original_read_only` ends a seller's `ready`
  // and keeps a runner's proposal open, so the kind of write counts too.
  test.each([
    ['is over', ready, {}, false],
    ['stays open while its absence is not proved', ready, { original_absence_verified: false }, true],
    ['is over though kept as a record that nobody can close', ready, { retained_original_read_only: true }, false],
    ['stays open as a record that its person closes', proposed, { retained_original_read_only: true, ordinary_work_authority_restored: false }, true],
    ['stays open as a record that nobody may close yet', proposed, { retained_original_read_only: true }, true],
  ])('a command that may not be sent again %s', async (_name, path, told, stays) => {
    const { runtime, server, isOpen } = await open(path, {});
    server.answer = says({ ...allowed, original_retry_authorized: false, ...told }, {});
    const retried = runtime.retryOriginalLifecycle();
    await expect(retried).rejects.toThrow('LIFECYCLE_ORIGINAL_RESULT_UNRESOLVED');
    // `endsOriginal` gets the error that was thrown and must agree with the store: it is true
    // exactly when the record is gone.
    expect([server.sent.length, await isOpen(), await retried.catch(endsOriginal)]).toEqual([1, stays, !stays]);
    // `isKept` is true just for the record that its person can close. The last row stays open as
    // well, but gives false.
    expect(await retried.catch(isKept)).toBe('ordinary_work_authority_restored' in told);
  });

  test.each([
    ['speaks of somebody else', { data: { ...allowed, actor_user_id: other } }, /_SCOPE_REQUIRED$/],
    ['may not say', { status: 403 }, 'ERR_REFUSED'],
  ])('a command is never sent again when the server %s', async (_name, answer, thrown) => {
    const { runtime, server, isOpen } = await open(ready, {});
    // Every request gets this answer, so a count of one shows that the runtime stopped after its
    // question.
    server.answer = () => answer;
    await expect(runtime.retryOriginalLifecycle()).rejects.toThrow(thrown);
    expect([server.sent.length, await isOpen()]).toEqual([1, true]);
  });

  // No flag proves the absence here, and `reconcile` gets no `true`, yet the write goes out again
  // with its old key. For a sale the same answer only leads to the offer of a retry.
  test('a write that nobody can ask to retry is sent again at once', async () => {
    const { runtime, server, key, isOpen } = await open(ofBusiness('/labels/jobs'), { copies: 2 });
    server.answer = says(notFound, { id });
    expect(await runtime.reconcile()).toEqual({ id });
    expect([server.sent.at(-1)!.headers['Idempotency-Key'], await isOpen()]).toEqual([key, false]);
  });
});

describe('a write that the server cannot be asked about', () => {
  const offers = ofBusiness('/offers');
  const unsettled = 'TOLVAR_ORIGINAL_READBACK_UNSUPPORTED_PENDING_PRESERVED';

  // The third column is the expected error, with undefined for success, and the fourth says
  // whether the record stays. A 422 is a verdict on the write and ends it; a 401 speaks only of
  // the sign-in, so the write waits. The two 409 rows carry their reason in different fields,
  // `detail` and `code`.
  test.each([
    ['takes effect', { data: { id } }, undefined, false],
    ['is refused', { status: 422 }, 'ERR_REFUSED', false],
    ['meets an ended sign-in', { status: 401 }, 'ERR_REFUSED', true],
    ['is still under way', { status: 409, data: { detail: 'idempotency_in_progress' } }, unsettled, true],
    ['has an answer that cannot be given again', { status: 409, data: { code: 'cannot_replay_response' } }, unsettled, true],
    ['gets no answer again', 'lost' as const, unsettled, true],
  ])('is sent again with its key, and %s', async (_name, answer, thrown, stays) => {
    const { runtime, server, key, isOpen } = await open(offers, { name: 'Rice' });
    server.answer = () => answer;
    const outcome = runtime.reconcile();
    await (thrown ? expect(outcome).rejects.toThrow(thrown) : expect(outcome).resolves.toEqual({ id }));
    // The only request is the write itself under its first key. No question comes before it,
    // unlike for the writes above.
    expect([server.sent.length, server.sent[0]!.headers['Idempotency-Key'], await isOpen()]).toEqual([1, key, stays]);
    // A success counts as ended; for a failure `endsOriginal` decides. Both must match what the
    // store shows.
    expect(await outcome.then(() => !stays, endsOriginal)).toBe(!stays);
  });

  test.each([
    ['takes effect', { data: { id } }, { id }],
    ['is refused', { status: 422 }, 'Error: ERR_REFUSED'],
  ])('is not sent twice when it %s while it is asked about', async (_name, answer, outcome) => {
    const { runtime, server, stored } = phone();
    // `late` holds the server's answer back, and `arrived` tells that the request has reached the
    // server. Together they let the test act while the write is under way.
    const late = deferred<typeof answer>();
    const arrived = deferred();
    server.answer = () => (arrived.resolve(), late.promise);
    // The error is caught at once and turned into text. It can't surface as an unhandled
    // rejection, and both outcomes can be compared with `toEqual`.
    const pressed = runtime.mutate(offers, { name: 'Rice' }).catch(String);
    await arrived.promise;
    // The same person enters again while the first request is still waiting, and then asks for the
    // write to be settled.
    runtime.enter(runtime.current()!);
    const settled = runtime.reconcile().catch(String);
    // Gives `reconcile` time to run as far as it can before the answer comes. A second request
    // would otherwise have no chance to show up in the count.
    await setTimeout(0);
    late.resolve(answer);
    // `reconcile` ends with the outcome of the request that was already under way.
    expect(await settled).toEqual(outcome);
    await pressed;
    expect([server.sent.length, await stored()]).toEqual([1, null]);
  });

  // A 403 ends this write, whereas in the test above it left a `ready` command open when asked
  // through its retry.
  test('whose person lost their place in the business does not bar them for good', async () => {
    const { runtime, server, isOpen } = await open(ofBusiness('/sales'), { sale_id: id });
    server.answer = () => ({ status: 403 });
    await expect(runtime.reconcile()).rejects.toThrow('ERR_REFUSED');
    expect(await isOpen()).toBe(false);
  });

  test('whose photo was damaged on the phone is given up, not waited for', async () => {
    // A photo of this length is kept in a store entry of its own, under a name that starts with
    // `file/`, which the next lines find and spoil.
    const { runtime, store, server } = await open(offers, { photo: 'A'.repeat(200000) });
    const file = Object.keys(store.values).find(name => name.startsWith('file/'))!;
    store.values[file] = '';
    const damaged = 'BUSINESS_PHOTO_INTENT_REVIEW_REQUIRED';
    // The damaged write first bars a new one. `reconcile` then throws the same code but also drops
    // the record, and so the last `mutate` goes through.
    await expect(runtime.mutate(offers, {})).rejects.toThrow(damaged);
    await expect(runtime.reconcile()).rejects.toThrow(damaged);
    server.answer = () => ({ data: { id } });
    expect(await runtime.mutate(offers, {})).toEqual({ id });
  });

  test('which the phone can’t read for a moment is kept', async () => {
    const { runtime, store, isOpen } = await open(offers, { photo: 'A'.repeat(200000) });
    const [file] = Object.keys(store.values).filter(name => name.startsWith('file/'));
    // Only the photo's entry fails to read; the rest of the store answers as usual. A failed read
    // says nothing about the content, so it must not count as damage.
    const read = vi.spyOn(store, 'get').mockImplementation(async key => {
      if (key === file) throw new Error('EMFILE');
      return store.values[key] ?? null;
    });
    await expect(runtime.reconcile()).rejects.toThrow('EMFILE');
    // The store has to work again before `isOpen` reads it.
    read.mockRestore();
    expect(await isOpen()).toBe(true);
  });

  test('whose record was damaged is given up, not waited for', async () => {
    const { runtime, store, server } = await open(offers, {});
    // A lone brace can't be parsed as JSON, so nothing can be learnt from the record, not even
    // which write it was.
    store.values[Object.keys(store.values).find(name => name.endsWith('_pending'))!] = '{';
    await expect(runtime.reconcile()).rejects.toThrow('REVIEW_REQUIRED');
    server.answer = () => ({ data: { id } });
    expect(await runtime.mutate(offers, {})).toEqual({ id });
  });

  test('of which the phone lost a piece is given up as well, whichever it was', async () => {
    const body = { photo: 'A'.repeat(200000) };
    // A phone made just for counting tells how many entries such a write leaves in the store. The
    // loop then removes a different one on a fresh phone each time.
    const pieces = Object.keys((await open(offers, body)).store.values).length;
    for (let piece = 0; piece < pieces; piece += 1) {
      const { runtime, store, server } = await open(offers, body);
      delete store.values[Object.keys(store.values)[piece]!];
      // The code depends on the piece: without the record itself there may be nothing pending,
      // while other losses ask for a review. Either way the next write must get through.
      await expect(runtime.reconcile()).rejects.toThrow(/_REVIEW_REQUIRED|NO_PENDING/);
      server.answer = () => ({ data: { id } });
      expect(await runtime.mutate(offers, {})).toEqual({ id });
    }
  });

  test('whose picked file is gone is given up: a trial import records nothing', async () => {
    const seller = phone();
    const file = { uri: 'file:///cache/list.csv', name: 'list.csv', type: 'text/csv' };
    seller.files.set(file.uri, 10);
    seller.server.answer = () => 'lost';
    await expect(seller.runtime.uploadFile(ofBusiness('/imports'), {}, file)).rejects.toThrow('ERR_NETWORK');
    // From here the phone can't send the file again, although the server reports that it has no
    // trace of the import. Waiting would bar later writes without end, so the record goes.
    seller.files.clear();
    seller.server.answer = () => ({ data: notFound });
    await expect(seller.runtime.reconcile()).rejects.toThrow('TOLVAR_LOCAL_IMPORT_FILE_REQUIRED');
    expect(await seller.stored()).toBeNull();
  });
});

test('only its own person, in the same context, settles a write', async () => {
  const { runtime, server } = await open(ofBusiness('/sales'), { sale_id: id });
  // The right person in the wrong context learns that a write is waiting and that the context must
  // change. Another person, entered below, is told that there is none.
  runtime.enter({ ...runtime.current()!, context: 'BUYER' });
  await expect(runtime.reconcile()).rejects.toThrow('TOLVAR_PENDING_INTENT_CONTEXT_REQUIRED');
  runtime.enter({ ...runtime.current()!, actor: other });
  await expect(runtime.reconcile()).rejects.toThrow('TOLVAR_NO_PENDING_INTENT');
  expect(server.sent).toEqual([]);
});

test('a write of an older version, which may belong to any context, is never sent: its person may give it up', async () => {
  const { runtime, server, put, stored } = phone();
  // The record has no `scope`, so nothing tells whose write it is or in which context it was made.
  await put('pending', { key: 'k', method: 'POST', path: ofBusiness('/offers'), body: {}, state: 'UNKNOWN' });
  await expect(runtime.reconcile()).rejects.toThrow('TOLVAR_PENDING_INTENT_SCOPE_REQUIRED');
  expect([server.sent, (await stored())?.key]).toEqual([[], 'k']);
  // The first `reconcile` reports the lack of scope and keeps the record; only the second offers
  // to give it up. `giveUp` then clears it without a request.
  await expect(runtime.reconcile()).rejects.toThrow('TOLVAR_ORIGINAL_GIVE_UP_AVAILABLE');
  await runtime.giveUp();
  expect([server.sent, await stored()]).toEqual([[], null]);
});

// One management entry is waiting in each case, and the retry names a different business, entry or
// kind of write. It must be refused before anything is sent, not even a question.
test.each<[string, (runtime: TolvarRuntime) => Promise<unknown>, string]>([
  ['another business', runtime => runtime.retryOriginalManagement(other, id), 'MANAGEMENT_ORIGINAL_PENDING_INTENT_REQUIRED'],
  ['another entry', runtime => runtime.retryOriginalManagement(business, other), 'MANAGEMENT_ORIGINAL_PENDING_INTENT_REQUIRED'],
  ['a sale', runtime => runtime.retryOriginalSale(business), 'SALE_ORIGINAL_PENDING_INTENT_REQUIRED'],
  ['a profile', runtime => runtime.resumeBusinessProfileSave(id, true), 'EXACT_BUSINESS_PROFILE_ORIGINAL_REQUIRED'],
])('a retry meant for %s sends nothing', async (_name, retry, code) => {
  const { runtime, server, isOpen } = await open(ofBusiness('/management/entries'), { entry_id: id });
  await expect(retry(runtime)).rejects.toThrow(code);
  expect([server.sent, await isOpen()]).toEqual([[], true]);
});

const runnerChoice = ofBusiness(`/points/${id}/preferred-karvo/${other}`);

test.each<[string, WriteMethod, RuntimeContext, (runtime: TolvarRuntime, key: string) => Promise<unknown>]>([
  ['/onboarding/profile', 'PUT', 'SELLER', (runtime, key) => runtime.resumeBusinessProfileSave(key, true)],
  [`/karvo/tasks/${id}/proposals`, 'POST', 'KARVO', runtime => runtime.closeProvedAbsentLifecycle()],
  [runnerChoice, 'PUT', 'SELLER', runtime => runtime.closeProvedAbsentPilot(runnerChoice, 'PUT')],
])('nothing is decided about %s while it is still under way', async (path, method, context, decide) => {
  const { runtime, server, stored } = phone(context);
  const answer = deferred<'lost'>();
  const arrived = deferred();
  // The answer is held back until the test releases it. The record is already stored by then,
  // since its key is read below while the request still waits.
  server.answer = () => (arrived.resolve(), answer.promise);
  const write = runtime.mutate(path, {}, method);
  await arrived.promise;
  await expect(decide(runtime, (await stored())!.key)).rejects.toThrow(/EXACT_\w+_REQUIRED$/);
  // Only now does the first request fail, so the test ends with no promise left open and can count
  // that single request.
  answer.resolve('lost');
  await expect(write).rejects.toThrow('ERR_NETWORK');
  expect(server.sent).toHaveLength(1);
});

describe('a write of which nothing more can be learnt', () => {
  const offers = ofBusiness('/offers');
  const ready = ofBusiness(`/portions/${id}/fulfillment/ready`);
  const available = 'TOLVAR_ORIGINAL_GIVE_UP_AVAILABLE';

  // Each row is an answer that settles nothing however often it comes. Giving up is offered at the
  // second round, not the first, because one such answer may pass.
  test.each([
    ['its answer can’t be given again', offers, () => ({ status: 409, data: { detail: 'cannot_replay_response' } })],
    ['the server never says what was done', ofBusiness('/sales'), () => ({ data: { state: 'COMPLETED' } })],
    ['the server refuses the question', ready, () => ({ status: 404 })],
    ['the server has no trace of it, and proves nothing', ready, says(notFound, {})],
  ])('can be given up when %s a second time', async (_name, path, answer) => {
    const { runtime, server, isOpen } = await open(path, {});
    server.answer = answer;
    // It must reject, but not yet with the offer to give up.
    await expect(runtime.reconcile()).rejects.not.toThrow(available);
    // `giveUp` is refused until that offer has been made, so a caller can't skip the second
    // question.
    await expect(runtime.giveUp()).rejects.toThrow('TOLVAR_ORIGINAL_STILL_ASKED');
    await expect(runtime.reconcile()).rejects.toThrow(available);
    expect(await isOpen()).toBe(true);
    await runtime.giveUp();
    server.answer = () => ({ data: { id } });
    // A new write is accepted again, which shows that the old record no longer bars the way.
    expect(await runtime.mutate(offers, {})).toEqual({ id });
  });

  test.each([
    ['is still at work on it', { status: 409, data: { detail: 'idempotency_in_progress' } }],
    ['is in trouble', { status: 503 }],
    ['gives no answer', 'lost' as const],
  ])('is no write of which the server %s', async (_name, answer) => {
    const { runtime, server } = await open(offers, {});
    server.answer = () => answer;
    // Three rounds are one more than the answers above needed. These answers leave open whether
    // the write will still take effect, so they never lead to the offer.
    for (let time = 0; time < 3; time += 1) await expect(runtime.reconcile()).rejects.not.toThrow(available);
    await expect(runtime.giveUp()).rejects.toThrow('TOLVAR_ORIGINAL_STILL_ASKED');
  });

  test('is not given up while it is being sent once more', async () => {
    const { runtime, server, isOpen } = await open(offers, {});
    server.answer = () => ({ status: 409, data: { detail: 'cannot_replay_response' } });
    // Two rounds bring the write to the point where it could be given up. What stops `giveUp`
    // below is therefore only the request under way.
    for (let time = 0; time < 2; time += 1) await expect(runtime.reconcile()).rejects.toThrow();
    const late = deferred<'lost'>();
    const arrived = deferred();
    server.answer = () => (arrived.resolve(), late.promise);
    const again = runtime.reconcile();
    await arrived.promise;
    await expect(runtime.giveUp()).rejects.toThrow('TOLVAR_MUTATION_IN_PROGRESS');
    late.resolve('lost');
    await expect(again).rejects.toThrow();
    // The refused `giveUp` left no trace: the record is still there after the late request fails.
    expect(await isOpen()).toBe(true);
  });
});

test('a profile that never arrived is saved again by its key', async () => {
  const { runtime, server, key } = await open('/onboarding/profile', { expected_revision: 7 }, 'PUT');
  server.answer = says(allowed, receipt);
  const available = 'PERSON_PROFILE_ORIGINAL_NOT_SENT_RETRY_AVAILABLE';
  // Without `true` the call only asks and then throws the offer. With it the profile is sent
  // again, and the server's receipt is returned.
  await expect(runtime.resumeBusinessProfileSave(String(key))).rejects.toThrow(available);
  expect(await runtime.resumeBusinessProfileSave(String(key), true)).toEqual(receipt);
});

describe('the wait for a write that the server proved absent', () => {
  test('ends without sending it again, and leaves a marker', async () => {
    const { runtime, server, isOpen, text, key } = await open(runnerChoice, {}, 'PUT');
    // The server would accept the write if it came again, so the count of one shows that the
    // runtime only asked.
    server.answer = says(allowed, {});
    await runtime.closeProvedAbsentPilot(runnerChoice, 'PUT');
    expect([server.sent.length, await isOpen()]).toEqual([1, false]);
    // The whole marker is compared. It says that only the waiting on this phone ended: nothing was
    // sent again and no work was cancelled.
    expect(JSON.parse((await text('last_absent_original')) ?? '')).toEqual({
      actor,
      operation_key: key,
      operation_path: runnerChoice,
      method: 'PUT',
      server_proved_absence: true,
      mutation_replayed: false,
      local_wait_only: true,
      work_cancelled: false,
      memory_location_changed: false,
    });
  });

  test('goes on while the proof is missing, or another write took its place', async () => {
    const { runtime, server, put, isOpen, text } = await open(runnerChoice, {}, 'PUT');
    server.answer = says(notFound, {});
    await expect(runtime.closeProvedAbsentPilot(runnerChoice, 'PUT')).rejects.toThrow('PILOT_ORIGINAL_ABSENCE_NOT_PROVED');
    // The stored write is swapped while the question is on its way. The proof concerns the earlier
    // write, so the runtime must look at the record again before it clears anything.
    server.answer = async request => {
      await put('pending', { key: 'next', method: 'POST', path: '/x', body: {}, scope: { actor, context: 'SELLER' } });
      return says(allowed, {})(request);
    };
    await expect(runtime.closeProvedAbsentPilot(runnerChoice, 'PUT')).rejects.toThrow('PILOT_PENDING_CHANGED');
    // The open record is now the one with key `next`, and no marker was written for either write.
    expect([await isOpen(), await text('last_absent_original')]).toEqual([true, null]);
  });

  test('ends once: what was settled meanwhile leaves no marker', async () => {
    const { runtime, server, store, text } = await open(runnerChoice, {}, 'PUT');
    server.answer = request => {
      // Empties the store during the question, as if the write had been settled elsewhere. Proof
      // that comes too late must not produce a marker.
      for (const name of Object.keys(store.values)) delete store.values[name];
      return says(allowed, {})(request);
    };
    await expect(runtime.closeProvedAbsentPilot(runnerChoice, 'PUT')).rejects.toThrow('PILOT_PENDING_CHANGED');
    expect(await text('last_absent_original')).toBeNull();
  });

  test('ends for a runner only when the server keeps the original as a record', async () => {
    const { runtime, server, isOpen } = await open(`/karvo/tasks/${id}/payments/sent`, {}, 'POST', 'KARVO');
    // Proof of absence with leave to retry is not enough for a runner's write.
    server.answer = says(allowed, {});
    await expect(runtime.closeProvedAbsentLifecycle()).rejects.toThrow('RETAINED_ORIGINAL_ABSENCE_PROOF_REQUIRED');
    // Both flags are needed: the server keeps the write as a record and states that the authority
    // for ordinary work was not restored. Earlier, a proposal with only the first flag stayed
    // open.
    const retained = { retained_original_read_only: true, ordinary_work_authority_restored: false };
    server.answer = says({ ...allowed, original_retry_authorized: false, ...retained }, {});
    await runtime.closeProvedAbsentLifecycle();
    expect(await isOpen()).toBe(false);
  });
});
