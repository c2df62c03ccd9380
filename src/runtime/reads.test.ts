/*
 * Tests the reads through a whole runtime from the phone helper, whose server answers with
 * whatever the test puts in server.answer and lists the requests in server.sent. Many of the tests
 * turn on timing: the person leaves, comes back or enters anew while an answer is under way, often
 * from inside the answer function itself. The last group tests traces, first through the runtime
 * and then on ReadTrace and the bounded sink directly.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { deferred } from '../testing/deferred';
import { business, phone } from '../testing/runtime';
import type { ReadTraceEvent } from './readTrace';
import { boundedReadDiagnosticSink, ReadTrace, stageForReadPath } from './readTrace';
import type { RuntimeContext } from './runtime';

const stale = 'TOLVAR_RESPONSE_STALE';

let seller: ReturnType<typeof phone>;
beforeEach(() => {
  seller = phone();
});

test('the same read under way is asked once, a different one anew', async () => {
  const { runtime, server } = seller;
  server.answer = ({ path }) => ({ data: path });
  // A missing query and an empty one give the same key, so the first two share one request; the
  // limit makes a key of its own. Three reads thus send two GETs, and the three queries below send
  // two POSTs.
  const reads = [runtime.read('/orders'), runtime.read('/orders', {}), runtime.read('/orders', { limit: 1 })];
  expect(await Promise.all(reads)).toEqual(['/tolvar/orders', '/tolvar/orders', '/tolvar/orders']);
  await Promise.all([runtime.query('/x', { a: 1 }), runtime.query('/x', { a: 1 }), runtime.query('/x', { a: 2 })]);
  expect(server.sent.map(({ method, query, body }) => [method, query, body])).toEqual([
    ['GET', {}, {}],
    ['GET', { limit: 1 }, {}],
    ['POST', {}, { a: 1 }],
    ['POST', {}, { a: 2 }],
  ]);
});

test.each<[string, (person: typeof seller) => void, string]>([
  ['the phone was put away', ({ runtime }) => runtime.foreground(false), 'TOLVAR_CONTEXT_INACTIVE'],
  ['the person left', ({ runtime }) => runtime.leave(), 'TOLVAR_CONTEXT_INACTIVE'],
  ['the person signed out', ({ runtime }) => void runtime.logout(), 'TOLVAR_CONTEXT_INACTIVE'],
])('an answer that arrives after %s is dropped', async (_name, move, after) => {
  const answer = deferred<object>();
  seller.server.answer = () => answer.promise;
  const read = seller.runtime.read('/orders');
  // The answer is still held back here. The read under way therefore ends as stale, whereas a read
  // begun after the move is refused with another code.
  move(seller);
  answer.resolve({ data: [] });
  await expect(read).rejects.toThrow(stale);
  await expect(seller.runtime.read('/orders')).rejects.toThrow(after);
});

test.each([
  ['asked once more when its person is back', {}],
  ['dropped when somebody else has come', { actor: 'bob' }],
])('what the end of a session overtakes is %s', async (_what, who) => {
  const { runtime, server, account } = seller;
  const ann = runtime.current()!;
  // Runs for the first request only: it ends the session, puts a new answer in place for a second
  // request, and still returns the old one, which must not reach the caller.
  server.answer = () => {
    runtime.leave();
    server.answer = () => ({ data: 'new' });
    // The timer fires after the next line has raised the generation, so whoever enters does so
    // under the new one.
    setTimeout(() => runtime.enter({ ...ann, ...who, authGeneration: account.generation }));
    account.generation += 1;
    return { data: 'old' };
  };
  const price = runtime.query('/price', {});
  if ('actor' in who) await expect(price).rejects.toThrow(stale);
  else expect(await price).toBe('new');
});

test('what only reads is asked once more when the line breaks, then it fails', async () => {
  const { runtime, server } = seller;
  // Counts the requests still to be lost. With 1, the second attempt gets through; with 2, both
  // attempts are lost and no third is made.
  let breaks = 1;
  server.answer = () => (breaks-- > 0 ? 'lost' : { data: 'there' });
  expect(await runtime.read('/orders')).toBe('there');
  breaks = 2;
  await expect(runtime.query('/price', {})).rejects.toThrow('ERR_NETWORK');
});

test('a read is never shared into another moment', async () => {
  const { runtime, server } = seller;
  const first = runtime.read('/orders');
  // Entering with the very same context still begins another moment: the first read goes stale,
  // and the second may not join it, hence two requests.
  runtime.enter(runtime.current()!);
  const second = runtime.read('/orders');
  await expect(first).rejects.toThrow(stale);
  await expect(second).resolves.toEqual({});
  expect(server.sent).toHaveLength(2);
});

describe('documents', () => {
  const exported = `/businesses/${business}/management/reports/export?format=`;
  const labels = `/businesses/${business}/labels/calibration.pdf`;
  // An undefined argument takes the default, so rows that give no bytes are answered with an empty
  // buffer.
  const read = (path: string, context?: RuntimeContext, bytes: unknown = new ArrayBuffer(0)) => {
    const { runtime, server } = phone(context);
    server.answer = () => ({ data: bytes });
    return path === labels ? runtime.labelPDF(path) : runtime.reportExport(path, {});
  };

  test('come as bytes', async () => {
    // A label document may be empty, but a report needs at least one byte.
    expect((await read(labels)).byteLength).toBe(0);
    expect((await read(`${exported}CSV`, 'SELLER', new ArrayBuffer(9))).byteLength).toBe(9);
  });

  // The longest document allowed is 12 * 1024 * 1024 = 12582912 bytes, so the second row is one
  // byte over. The last two rows are refused for path or context before anything is sent, so their
  // bytes don't matter.
  test.each([
    ['an empty report', `${exported}XLSX`, 'SELLER', undefined, 'MANAGEMENT_EXPORT_SIZE_OR_TYPE_INVALID'],
    ['too many bytes', labels, 'SELLER', new ArrayBuffer(12 * 1024 * 1024 + 1), 'LABEL_PDF_SIZE_OR_TYPE_INVALID'],
    ['a text', labels, 'SELLER', '%PDF-', 'LABEL_PDF_SIZE_OR_TYPE_INVALID'],
    ['another format', `${exported}CSV&x=1`, 'SELLER', undefined, 'SCOPED_MANAGEMENT_EXPORT_PATH_REQUIRED'],
    ['another context', labels, 'BUYER', undefined, 'SCOPED_LABEL_PDF_PATH_REQUIRED'],
  ] as const)('are refused: %s', async (_name, path, context, bytes, code) => {
    await expect(read(path, context, bytes)).rejects.toThrow(code);
  });
});

test('a position goes to the other of the pair only, and nothing is stored', async () => {
  const { runtime, server, store } = phone('KARVO');
  const path = `/assignments/${business}/pickup/rendezvous/${business}/positions`;
  await runtime.observeRendezvousPosition(path, { participant: 'KARVO' });
  // A position is sent with a short timeout, without an idempotency key, and leaves nothing in the
  // store.
  expect([server.sent[0]!.timeout, 'Idempotency-Key' in server.sent[0]!.headers, store.values]).toEqual([5000, false, {}]);
  // The participant in the body must be the context that the phone acts in, here KARVO.
  const wrong = runtime.observeRendezvousPosition(path, { participant: 'COURIER' });
  await expect(wrong).rejects.toThrow('EXACT_PAIR_POSITION_SCOPE_REQUIRED');
});

describe('traces', () => {
  test('tell what happened to a read, and nothing of what it said', async () => {
    const events: ReadTraceEvent[] = [];
    const { runtime, server } = phone('SELLER', event => events.push(event));
    // Leaving before the answer is returned makes it stale on arrival, so the trace tells both its
    // receipt and its rejection.
    server.answer = () => (runtime.leave(), { data: 'secret' });
    await expect(runtime.read('/orders')).rejects.toThrow(stale);
    runtime.enter({ ...runtime.current()! });
    // This path has no stage, so it must add no event; how the read itself ends is of no interest
    // here.
    await runtime.read('/markets').catch(() => undefined);
    expect(events.map(({ stage, outcome, status, code }) => [stage, outcome, status, code])).toEqual([
      ['history', 'HTTP_RECEIVED', 200, null],
      ['history', 'GUARD_REJECTED', 200, stale],
    ]);
    expect(JSON.stringify(events)).not.toContain('secret');
  });

  test.each([
    ['/onboarding/me', 'profile'],
    ['/baskets/1', 'basket'],
    ['/baskets/1/lines', undefined],
    ['/orders/1', 'order'],
    ['/orders/1/commerce-map', 'map'],
    ['/orders/1/recipient/consent', undefined],
  ])('%s is the stage %s', (path, stage) => expect(stageForReadPath(path)).toBe(stage));

  test('remember where a screen failed', async () => {
    // Without a sink no event goes out, yet the stage is still remembered.
    const trace = new ReadTrace(undefined, 'BUYER', 1, 1);
    await trace.read('order', async () => 1);
    await expect(trace.read('quotes', () => Promise.reject(new Error('no')))).rejects.toThrow('no');
    // A bare event doesn't move the stage, so it stays at the quotes that failed; the guard below
    // does move it, even though it throws.
    trace.event('map', 'START');
    expect(trace.currentStage()).toBe('quotes');
    expect(() => trace.guard('recipient', false, 'TOLVAR_RECIPIENT_REVISION_CHANGED')).toThrow('TOLVAR_RECIPIENT');
    expect(trace.currentStage()).toBe('recipient');
  });

  test('are limited to a few that say the same', () => {
    let time = 0;
    const passed: string[] = [];
    const sink = boundedReadDiagnosticSink(true, event => passed.push(event.stage), () => time);
    const trace = new ReadTrace(sink, 'BUYER', 1, 1);
    // Three of the five pass. The order event differs in stage and has its own count, and at 60000
    // a new minute lets map through again.
    for (let count = 0; count < 5; count += 1) trace.event('map', 'START');
    trace.event('order', 'START');
    time = 60000;
    trace.event('map', 'START');
    expect(passed).toEqual(['map', 'map', 'map', 'order', 'map']);
  });
});
