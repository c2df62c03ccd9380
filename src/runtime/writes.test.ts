/*
 * Drives whole runtimes against a fake server and store, to show what becomes of a write whose
 * answer is late, lost, refused or overtaken by a sign-out. Setting server.answer decides how
 * later requests are met; server.sent tells what left, and stored() which write is still held.
 * Nothing is held once the outcome is known, while an open one stays as UNKNOWN and bars the next
 * write. Several tests swap server.answer while a request hangs, so the order of their steps
 * matters.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { sessionRenewed } from '../session/client';
import { deferred } from '../testing/deferred';
import { actor, business, phone, runtimeOver } from '../testing/runtime';
import { fakeServer } from '../testing/server';

const sales = `/businesses/${business}/sales`;
const sale = { sale_id: 's1', lines: [1] };
const reconcileFirst = 'TOLVAR_UNKNOWN_RESULT_RECONCILE_REQUIRED';

let seller: ReturnType<typeof phone>;
// A write left open by one test would bar the writes of the next, so the phone is new each time.
beforeEach(() => {
  seller = phone();
});

test('a write is stored before it leaves, and forgotten when it took effect', async () => {
  const { runtime, server, stored } = seller;
  let atServer: unknown;
  // The store is read while the request is being answered, so this catches what was written before
  // it left. The same record goes back as the answer, which is why both are compared below.
  server.answer = async () => ({ data: (atServer = await stored()) });
  const answer = await runtime.mutate(sales, sale);
  const [sent] = server.sent;
  expect(sent).toMatchObject({ method: 'POST', path: `/tolvar${sales}`, body: sale, timeout: 20000 });
  expect(atServer).toEqual({
    key: sent!.headers['Idempotency-Key'],
    method: 'POST',
    path: sales,
    body: sale,
    state: 'PENDING',
    scope: { actor, context: 'SELLER' },
  });
  expect([answer, await stored(), seller.store.values]).toEqual([atServer, null, {}]);
});

test('a write on its way is told from one whose answer was lost', async () => {
  const { runtime, server } = seller;
  const told = async () => (await runtime.pending())?.isUnderWay;
  let onItsWay: unknown;
  server.answer = async () => {
    onItsWay = await told();
    return 'lost' as const;
  };
  await expect(runtime.mutate(sales, sale)).rejects.toThrow('ERR_NETWORK');
  // Once the request has ended the flag is absent, not false, though the write itself is still
  // held.
  expect([onItsWay, await told()]).toEqual([true, undefined]);
});

test('what came of a write is stored before that is forgotten', async () => {
  const told: unknown[] = [];
  const { http } = fakeServer(() => ({ data: { id: 's1' } }));
  // The hook asks for the pending write while it runs: finding it there proves that the write is
  // forgotten only after the hook has finished.
  const runtime = runtimeOver(http, {}, { recorded: async (write, result) => told.push([result, write, await runtime.pending()]) });
  await runtime.mutate(sales, sale);
  expect(told).toMatchObject([[{ id: 's1' }, { path: sales }, { path: sales }]]);
});

test('a write that cannot be stored never leaves', async () => {
  // Storing comes before the request is even built, so a failure here ends the write with nothing
  // to reconcile.
  seller.store.fail('set');
  await expect(seller.runtime.mutate(sales, sale)).rejects.toThrow('STORE_FAILED');
  expect(seller.server.sent).toEqual([]);
});

test('a double tap is one write, and another one has to wait', async () => {
  const { runtime, server } = seller;
  // Neither call is awaited, so the second meets the first under way. The copy is another object
  // with the same JSON, and it is the text that is compared.
  const twice = [runtime.mutate(sales, sale), runtime.mutate(sales, { ...sale })];
  await expect(runtime.mutate(sales, { ...sale, lines: [2] })).rejects.toThrow('TOLVAR_MUTATION_IN_PROGRESS');
  await Promise.all(twice);
  expect(server.sent).toHaveLength(1);
  // The first has ended and freed its place, so the same content is now a new write and not a
  // double tap.
  await runtime.mutate(sales, sale);
  expect(server.sent).toHaveLength(2);
});

test('who reads after a write asks anew, though a read from before it is still under way', async () => {
  const { runtime, server } = seller;
  const old = deferred<{ data: number }>();
  server.answer = () => old.promise;
  const before = runtime.read('/price');
  // The lost answer has to come last: it leaves an open write, which would keep another one from
  // being sent. Both outcomes must renew the reads, since a lost write may have changed the price
  // too.
  for (const answer of [{ data: {} }, 'lost' as const]) {
    server.answer = () => answer;
    await runtime.mutate('/price', { price: 31 }).catch(() => undefined);
    server.answer = () => ({ data: 31 });
    expect(await runtime.read('/price')).toBe(31);
  }
  // The old read isn't cancelled: whoever asked before the write still gets the answer to their
  // own question.
  old.resolve({ data: 30 });
  expect(await before).toBe(30);
});

test('what one person’s write waits for keeps nobody else from writing', async () => {
  const { runtime, server, account } = seller;
  const late = deferred<{ data: object }>();
  server.answer = () => late.promise;
  const hanging = runtime.mutate(sales, sale);
  await runtime.logout();
  account.generation += 1;
  // The business id serves as the id of a second person. Running writes are held by actor, so the
  // first person's hanging one isn't in the way.
  runtime.enter({ actor: business, authGeneration: account.generation, context: 'SELLER' });
  server.answer = () => ({ data: { done: true } });
  expect(await runtime.mutate(sales, sale)).toEqual({ done: true });
  late.resolve({ data: {} });
  await expect(hanging).rejects.toThrow('TOLVAR_RESPONSE_STALE');
});

test('a write that came when its session had run out is sent once more as soon as its person is back', async () => {
  const { runtime, server, account } = seller;
  // The first request ends the session and swaps the answer before it fails, so only a second
  // request can succeed.
  server.answer = async () => {
    runtime.leave();
    account.generation += 1;
    server.answer = () => ({ data: { sale_id: 's1' } });
    throw new Error(sessionRenewed);
  };
  const recorded = runtime.mutate(sales, sale);
  // Generation 2 shows that the first request has got to the server. Entering before that would be
  // undone by its leave().
  await vi.waitFor(() => expect(account.generation).toBe(2));
  runtime.enter({ actor, authGeneration: 2, context: 'SELLER' });
  expect(await recorded).toEqual({ sale_id: 's1' });
  const [first, second] = server.sent.map(({ headers }) => headers['Idempotency-Key']);
  // Both requests carry the same key, by which a server can tell that they are one write.
  expect([first, server.sent.length, await seller.stored()]).toEqual([second, 2, null]);
});

const refused = (status: number, data: unknown = {}) => ({ status, data });

// The last column is the state left in the store. A 409 is final in general, but not when it says
// that the same key is still being worked on: that first request may yet take effect.
test.each([
  ['a refusal', refused(422), null],
  ['a conflict', refused(409, { detail: 'STOCK_CHANGED' }), null],
  ['the same key under way', refused(409, { detail: { code: 'idempotency_in_progress' } }), 'UNKNOWN'],
  ['too many requests', refused(429), 'UNKNOWN'],
  ['a time-out of the server', refused(408), 'UNKNOWN'],
  ['a fault of the server', refused(500), 'UNKNOWN'],
  ['no answer', 'lost' as const, 'UNKNOWN'],
])('after %s the write is kept only while its outcome is open', async (_name, answer, state) => {
  seller.server.answer = () => answer;
  await expect(seller.runtime.mutate(sales, sale)).rejects.toThrow(/ERR_(REFUSED|NETWORK)/);
  expect((await seller.stored())?.state ?? null).toBe(state);
});

test('an open write bars the next one, after a restart and another sign-in too', async () => {
  seller.server.answer = () => 'lost';
  await expect(seller.runtime.mutate(sales, sale)).rejects.toThrow();
  await expect(seller.runtime.mutate(sales, { sale_id: 's2' })).rejects.toThrow(reconcileFirst);
  await seller.runtime.logout();
  seller.account.generation += 1;
  // Neither signing out nor a restart removes the open write. The new one is refused because the
  // stored key isn't its own, and that happens before anything is sent.
  await expect(seller.restart().mutate(sales, { sale_id: 's2' })).rejects.toThrow(reconcileFirst);
  expect(seller.server.sent).toHaveLength(1);
});

// Putting the phone away ends the moment under which the write was sent. Even a 422, which would
// otherwise remove it, then leaves it open, as nobody is there to hear of it.
test.each([
  ['took effect', {}, 'TOLVAR_RESPONSE_STALE'],
  ['was refused', refused(422), 'ERR_REFUSED'],
])('a write that %s after the phone was put away stays open', async (_name, answer, thrown) => {
  seller.server.answer = () => {
    seller.runtime.foreground(false);
    return answer;
  };
  await expect(seller.runtime.mutate(sales, sale)).rejects.toThrow(thrown);
  expect((await seller.stored())?.state).toBe('UNKNOWN');
});

test('a write that took effect while the phone was put away is read back, not made anew', async () => {
  const { runtime, store, stored } = seller;
  // Taken before the spy replaces it, so that the mock can still do the real removal after putting
  // the phone away. The write is then gone from the store at the very time its person is found
  // absent, and has to be put back.
  const { remove } = store;
  vi.spyOn(store, 'remove').mockImplementation(name => (runtime.foreground(false), remove(name)));
  await expect(runtime.mutate(sales, sale)).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  expect((await stored())?.state).toBe('UNKNOWN');
});

test('a write that took effect counts, whatever the store does', async () => {
  // A failed removal is swallowed: reporting it as a failed write would invite the person to make
  // the same one again.
  seller.store.fail('remove');
  expect(await seller.runtime.mutate(sales, sale)).toEqual({});
});

// The late failure of the first write may only touch what is stored under its own key. It must
// neither bring the settled write back nor alter the one that waits now.
test.each([
  ['nothing waits', async () => {}, null],
  [
    'another one waits',
    () => expect(seller.runtime.mutate(sales, { sale_id: 's2' })).rejects.toThrow('ERR_NETWORK'),
    { body: { sale_id: 's2' }, state: 'UNKNOWN' },
  ],
])('a write that was settled while its own answer was awaited is over: %s', async (_name, goOn, waiting) => {
  const { runtime, server, stored } = seller;
  const late = deferred<'lost'>();
  const arrived = deferred();
  server.answer = () => (arrived.resolve(), late.promise);
  const old = runtime.mutate(sales, sale);
  await arrived.promise;
  runtime.enter(runtime.current()!);
  // Answers the question about the stored write, repeating the key it was asked with.
  server.answer = ({ body: { operation_key } }) => {
    const about = { operation_key, actor_user_id: actor, business_id: business, original_request_hash_verified: true };
    return { data: { ...about, state: 'COMPLETED', result: { sale_id: 's1' } } };
  };
  expect(await runtime.reconcile()).toEqual({ sale_id: 's1' });

  server.answer = () => 'lost';
  await goOn();
  // Only now does the first request fail, after its write was settled.
  late.resolve('lost');
  await expect(old).rejects.toThrow('ERR_NETWORK');
  const left = await stored();
  expect(left && { body: left.body, state: left.state }).toEqual(waiting);
});

describe('a file', () => {
  const imports = `/businesses/${business}/imports`;
  const file = { uri: 'file:///cache/list.csv', name: 'zuna-import.csv', type: 'text/csv' };

  test('goes as a form, with time to arrive', async () => {
    // Gives the size in bytes. The timeout follows from it, not from the short options: 120000
    // here, against 20000 for the small sale above.
    seller.files.set(file.uri, 5_000_000);
    await seller.runtime.uploadFile(imports, { delimiter: ';' }, file);
    const [sent] = seller.server.sent;
    expect(Object.fromEntries(sent!.form!)).toEqual({ options: '{"delimiter":";"}', file: file.name });
    expect([sent!.timeout, 'Idempotency-Key' in sent!.headers]).toEqual([120000, true]);
  });

  test('never leaves in the name of whoever signed in meanwhile', async () => {
    // The person changes just as the file is looked up. The write was stored before that, so it
    // stays as UNKNOWN although nothing was sent.
    vi.spyOn(seller.files, 'get').mockImplementation(() => (seller.account.generation += 1));
    await expect(seller.runtime.uploadFile(imports, {}, file)).rejects.toThrow('TOLVAR_RESPONSE_STALE');
    expect([seller.server.sent, (await seller.stored())?.state]).toEqual([[], 'UNKNOWN']);
  });

  // The write is stored first and removed again when its file can't be found: without the file it
  // can never be sent, so waiting for its outcome would bar the next one for nothing.
  test('that is gone bars nothing', async () => {
    const gone = 'TOLVAR_LOCAL_IMPORT_FILE_REQUIRED';
    await expect(seller.runtime.uploadFile(imports, {}, file)).rejects.toThrow(gone);
    expect([await seller.stored(), seller.server.sent]).toEqual([null, []]);
  });

  // Each row breaks one rule: where the file lies, its name (a space), its type, and the path it
  // is sent to.
  test.each([
    [imports, { ...file, uri: 'https://elsewhere/list.csv' }],
    [imports, { ...file, name: 'my list.csv' }],
    [imports, { ...file, type: 'text/html' }],
    [sales, file],
  ])('is refused unless it is a table for an import: %s %j', async (path, given) => {
    // The file exists, so the refusal comes from the rule and not from its absence, which gives
    // the same message.
    seller.files.set(given.uri, 1);
    await expect(seller.runtime.uploadFile(path, {}, given)).rejects.toThrow('TOLVAR_LOCAL_IMPORT_FILE_REQUIRED');
    expect(seller.server.sent).toEqual([]);
  });
});

test('a document of 14 million characters is stored, and has time to arrive', async () => {
  const { runtime, server, stored } = seller;
  server.answer = () => 'lost';
  await expect(runtime.mutate('/onboarding/evidence', { content_base64: 'A'.repeat(14_000_000) })).rejects.toThrow();
  // That it was sent at all proves that it was stored, for one that can't be stored never leaves.
  expect(server.sent[0]!.timeout).toBe(300000);
  expect((await stored())?.state).toBe('UNKNOWN');
});

test('a receipt for an offer on the screen passes by the stored write', async () => {
  const { runtime, server } = seller;
  server.answer = () => 'lost';
  await expect(runtime.mutate(sales, sale)).rejects.toThrow();
  server.answer = () => ({ data: { stage: 'DELIVERED' } });
  await runtime.offerVisibility('WORK', business, 1, 'DELIVERED');
  await runtime.offerVisibility('COURIER', business, 1, 'SHOWN');
  // The first request is the lost sale. The receipts went out while it was still open, as they are
  // neither stored nor made to wait their turn.
  const [, work, courier] = server.sent;
  expect([work!.path, courier!.path]).toEqual([
    `/tolvar/work-offers/${business}/visibility`,
    `/tolvar/courier/offers/${business}/visibility`,
  ]);
  // Each receipt has a key of its own, even for the same offer and generation.
  expect(work!.headers['Idempotency-Key']).not.toBe(courier!.headers['Idempotency-Key']);
  await expect(runtime.offerVisibility('WORK', business, 1.5, 'SHOWN')).rejects.toThrow('EXACT_OFFER_RECEIPT_REQUIRED');
});
