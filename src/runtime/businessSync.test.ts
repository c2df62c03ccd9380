import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Json, JsonObject } from '../base/json';
import { BusinessSync, type BusinessSyncState } from './businessSync';

const business = 'b1';
const scope = { business, facility: null, point: null, membershipRevision: 4 };

type Socket = { packet(type: string, version: unknown, of?: string): void; closed(code?: number): void; open: boolean };

let sockets: Socket[];
let told: string[];
let state: BusinessSyncState;
let asked: unknown[];
let answer: (after: number) => Promise<Json> | Json;
let sync: BusinessSync;

/** A page of changes at these versions after a cursor. */
const page = (after: number, versions: readonly number[], more: JsonObject = {}): JsonObject => ({
  business_id: business,
  membership_revision: 4,
  items: versions.map(version => ({ business_id: business, version })),
  version: versions.at(-1) ?? after,
  next_after: versions.at(-1) ?? after,
  as_of: 'now',
  ...more,
});

const report = (next: BusinessSyncState) => {
  state = next;
  told.push(next.state);
};
const settle = () => vi.advanceTimersByTimeAsync(0);
const ready = async (version = 10) => {
  sockets.at(-1)!.packet('zuna.business.ready', version);
  await settle();
};

beforeEach(() => {
  vi.useFakeTimers();
  [sockets, told, asked] = [[], [], []];
  answer = after => page(after, []);
  sync = new BusinessSync(
    (_business, onPacket, onClose) => {
      const socket: Socket = {
        open: true,
        packet: (type, version, of = business) => onPacket({ type, business_id: of, version }),
        closed: code => onClose(code),
      };
      sockets.push(socket);
      return () => void (socket.open = false);
    },
    async (path, query) => {
      asked.push([path, query]);
      return answer(Number(query?.['after']));
    },
  );
});

afterEach(() => {
  sync.stop();
  vi.useRealTimers();
});

test('the server says when to read, and what it reads makes the screen current', async () => {
  sync.bind({ ...scope, facility: 'f1' }, 10, report);
  expect([told, asked]).toEqual([[], []]);
  answer = after => page(after, [11, 12], { scope: { facility_id: 'f1' } });
  await ready();
  expect(asked).toEqual([[`/businesses/${business}/inventory/changes`, { after: 10, limit: 100, facility_id: 'f1' }]]);
  expect(told).toEqual(['UPDATING', 'CURRENT']);
  expect(state).toEqual({ state: 'CURRENT', version: 12, asOf: 'now' });
});

test.each<[string, unknown, string?]>([
  ['zuna.business.changed', 10],
  ['zuna.business.changed', 11, 'another'],
  ['zuna.business.changed', 10.5],
  ['zuna.business.changed', -1],
  ['zuna.business.else', 11],
])('a packet %s at %s of %s reads nothing', async (type, version, of) => {
  sync.bind(scope, 10, report);
  sockets[0]!.packet(type, version, of);
  await settle();
  expect(asked).toEqual([]);
});

test('a change that is announced during a read is read too', async () => {
  sync.bind(scope, 10, report);
  answer = after => {
    if (after === 10) sockets[0]!.packet('zuna.business.changed', 12);
    return page(after, [after + 1]);
  };
  await ready();
  expect([told, state.version]).toEqual([['UPDATING', 'CURRENT'], 12]);
});

test.each<[string, (after: number) => Json, number]>([
  ['a hole between the changes', after => page(after, [after + 1, after + 3]), 13],
  ['a last page that ends too early', after => page(after, [], { version: 20 }), 20],
  ['a gap that the server knows of', after => page(after, [11], { gap: true }), 11],
  ['a wish of the server', after => page(after, [11], { resync_required: true, version: 30, has_more: true }), 30],
  ['more than five pages', after => page(after, [after + 1], { version: 90, has_more: true }), 90],
  ['another membership revision', () => page(10, [11], { membership_revision: 5, business_id: 'x' }), 10],
])('%s asks for a full re-read', async (_case, given, version) => {
  sync.bind(scope, 10, report);
  answer = given;
  await ready();
  expect([told, state.version]).toEqual([['UPDATING', 'RESYNC_REQUIRED'], version]);
  expect(asked.length).toBeLessThanOrEqual(5);
});

test.each<[string, Json]>([
  ['another business', page(10, [11], { business_id: 'x' })],
  ['another facility', page(10, [11], { scope: { facility_id: 'f' } })],
  ['another point', page(10, [11], { scope: { trading_point_id: 'p' } })],
  ['a change of another business', page(10, [11], { items: [{ business_id: 'x', version: 11 }] })],
  ['changes out of order', page(10, [12, 11])],
  ['a cursor that its changes do not reach', page(10, [11], { version: 12, next_after: 12 })],
  ['more pages but no progress', page(10, [], { version: 12, has_more: true })],
  ['no page at all', null],
])('a page of %s counts as no connection', async (_case, given) => {
  sync.bind(scope, 10, report);
  answer = () => given;
  await ready();
  expect([told, state.version]).toEqual([['UPDATING', 'OFFLINE'], 10]);
});

test('after a failed read or a needed re-read it recovers by itself, on waits that grow', async () => {
  sync.bind(scope, 10, report);
  answer = () => Promise.reject(new Error('Network Error'));
  await ready();
  await vi.advanceTimersByTimeAsync(1000);
  expect(asked.length).toBe(2);
  await vi.advanceTimersByTimeAsync(1999);
  expect(asked.length).toBe(2);
  answer = after => page(after, [], { version: 12 });
  await vi.advanceTimersByTimeAsync(1);
  expect(state.state).toBe('RESYNC_REQUIRED');
  answer = after => page(after, []);
  await vi.advanceTimersByTimeAsync(4000);
  expect(state).toMatchObject({ state: 'CURRENT', version: 12 });
  await vi.advanceTimersByTimeAsync(600000);
  expect(asked.length).toBe(4);
});

test('a closed socket is opened again, ten times in a row until the server is reached otherwise', async () => {
  sync.bind(scope, 10, report);
  sockets[0]!.closed(1006);
  expect(told).toEqual(['OFFLINE']);
  await vi.advanceTimersByTimeAsync(999);
  expect(sockets.length).toBe(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(sockets.length).toBe(2);
  await ready();
  expect(state.state).toBe('CURRENT');
  for (let closes = 0; closes < 12; closes += 1) {
    sockets.at(-1)!.closed();
    await vi.advanceTimersByTimeAsync(10000);
  }
  expect(sockets.length).toBe(12);
  await vi.advanceTimersByTimeAsync(600000);
  sync.resume();
  await vi.advanceTimersByTimeAsync(1000);
  await ready();
  expect([sockets.length, state.state]).toEqual([13, 'CURRENT']);
});

test('a socket that closes during a failing read is the thing to open again', async () => {
  sync.bind(scope, 10, report);
  answer = async () => {
    sockets[0]!.closed(1006);
    throw new Error('Network Error');
  };
  await ready();
  await vi.advanceTimersByTimeAsync(1000);
  expect([sockets.length, asked.length]).toEqual([2, 1]);
});

test('who may not read the changes hears that there are some, and of no lost connection', async () => {
  sync.bind(scope, 10, report);
  answer = () => Promise.reject(Object.assign(new Error('refused'), { response: { status: 403 } }));
  await ready();
  await vi.advanceTimersByTimeAsync(60000);
  expect([told, state.version, sockets.length, asked.length]).toEqual([['UPDATING', 'CURRENT'], 10, 1, 1]);
  sockets[0]!.packet('zuna.business.changed', 11);
  await settle();
  expect(state).toMatchObject({ state: 'CURRENT', version: 11 });
});

test('after a refused socket nothing more is tried', async () => {
  sync.bind(scope, 10, report);
  sockets[0]!.closed(4403);
  await vi.advanceTimersByTimeAsync(60000);
  expect([state.state, sockets.length, asked.length]).toEqual(['DENIED', 1, 0]);
});

test('a screen that follows another business silences the one before', async () => {
  const end = sync.bind(scope, 10, report);
  let late: ((given: Json) => void) | undefined;
  answer = () => new Promise(resolve => (late = resolve));
  await ready();
  const next = vi.fn();
  sync.bind({ ...scope, business: 'b2' }, 3, next);
  late?.(page(10, []));
  sockets[0]!.closed(1006);
  await settle();
  expect([told, sockets[0]!.open]).toEqual([['UPDATING'], false]);
  end();
  sockets[1]!.closed(1006);
  expect(next).toHaveBeenCalledOnce();
});

test('an unusable version counts as no connection', () => {
  sync.bind(scope, 1.5, report);
  expect([told, sockets]).toEqual([['OFFLINE'], []]);
});

test('a word from the server during a wait takes the next try from nobody', async () => {
  sync.bind(scope, 10, report);
  answer = () => Promise.reject(new Error('Network Error'));
  await ready();
  await ready();
  answer = after => page(after, []);
  await vi.advanceTimersByTimeAsync(2000);
  expect(state.state).toBe('CURRENT');
});
