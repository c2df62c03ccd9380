import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signal } from '../base/signal';
import type { SocketEvents } from '../platform/socketEvents';
import { createProtocolWatch, protocolPacket } from './watch';

const changed = {
  type: 'zuna.protocol.changed',
  version: 1,
  event_id: 1,
  object_id: 'A0000000-0000-4000-8000-00000000000F',
  revision: 1,
  requires_readback: true,
};

test.each([
  [{ type: 'pong', extra: 1 }, false],
  [{ type: 'zuna.protocol.ready', last_event_id: 0 }, true],
  [{ type: 'zuna.protocol.ready', last_event_id: 1.5 }, false],
  [changed, true],
  [{ ...changed, extra: 1 }, false],
  [{ ...changed, revision: 2 ** 31 }, false],
  [{ ...changed, event_id: 0 }, false],
  [{ ...changed, version: 2 }, false],
  [{ ...changed, requires_readback: false }, false],
  [{ ...changed, object_id: 'x' }, false],
  [{}, false],
  [{ type: 'constructor' }, false],
  [{ type: ['zuna.protocol.ready'], last_event_id: 0 }, false],
  [[], false],
])('the frame %j', (frame, valid) => {
  if (valid) expect(protocolPacket(frame)).toBe(frame);
  else expect(() => protocolPacket(frame)).toThrow('ZUNA_PROTOCOL_WAKE_INVALID');
});

test('an answer to a ping is no packet', () => expect(protocolPacket({ type: 'pong' })).toBeUndefined());

let generation: number;
let sockets: { events: SocketEvents; sent: string[]; gone: boolean }[];
const auth = signal<number>();
const watch = createProtocolWatch({
  generation: () => generation,
  token: async () => 'token',
  enabled: () => true,
  baseUrl: () => 'https://core.test/api',
  socketRoot: () => 'wss://core.test',
  subscribe: auth.subscribe,
  openSocket(_address, _token, events) {
    const socket = { events, sent: [] as string[], gone: false };
    sockets.push(socket);
    return {
      send: text => void socket.sent.push(text),
      close: () => events.closed(1006),
      abandon: () => void (socket.gone = true),
    };
  },
});
const listener = () => ({ receive: vi.fn(), lost: vi.fn() });
const settle = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers();
  generation = (generation ?? 0) + 10;
  sockets = [];
});
afterEach(() => vi.useRealTimers());

test('listeners share one socket until the last one leaves', async () => {
  const [one, two] = [listener(), listener()];
  const endOne = watch(one.receive, one.lost);
  const endTwo = watch(two.receive, two.lost);
  await settle();
  sockets[0]!.events.message(JSON.stringify(changed));
  endOne();
  sockets[0]!.events.message(JSON.stringify(changed));
  expect([sockets.length, one.receive.mock.calls.length, two.receive.mock.calls.length]).toEqual([1, 1, 2]);
  expect(sockets[0]!.gone).toBe(false);
  endTwo();
  expect(sockets[0]!.gone).toBe(true);
});

test('reconnects wait longer each time and end after the sixth, unless the service says ready', async () => {
  const { receive, lost } = listener();
  const end = watch(receive, lost);
  await settle();
  const fails = async () => {
    const [began, before] = [Date.now(), sockets.length];
    sockets.at(-1)!.events.closed(1006);
    while (sockets.length === before && Date.now() < began + 60000) await vi.advanceTimersByTimeAsync(500);
    return sockets.length > before ? Date.now() - began : 'given up';
  };
  expect([await fails(), await fails()]).toEqual([1000, 2000]);
  sockets.at(-1)!.events.message('{"type":"zuna.protocol.ready","last_event_id":0}');
  const waits = [];
  for (let time = 0; time < 7; time += 1) waits.push(await fails());
  expect(waits).toEqual([1000, 2000, 4000, 8000, 15000, 15000, 'given up']);
  end();
});

test.each([4401, 4403, 1008])('close code %i ends the watch for good', async code => {
  const { receive, lost } = listener();
  const end = watch(receive, lost);
  await settle();
  sockets[0]!.events.closed(code);
  await vi.advanceTimersByTimeAsync(60000);
  expect([sockets.length, lost.mock.calls]).toEqual([1, [[code]]]);
  end();
});

test('a bad frame is a loss and leads to another socket; pings keep a good one open', async () => {
  const { receive, lost } = listener();
  const end = watch(receive, lost);
  await settle();
  sockets[0]!.events.opened?.();
  await vi.advanceTimersByTimeAsync(50000);
  expect(sockets[0]!.sent).toEqual(['{"type":"ping"}', '{"type":"ping"}']);
  sockets[0]!.events.message('x'.repeat(2049));
  await vi.advanceTimersByTimeAsync(1000);
  expect([lost.mock.calls, sockets.length]).toEqual([[[undefined], [1006]], 2]);
  end();
});

test('a new auth generation ends the old socket and gets one of its own', async () => {
  const old = listener();
  const endOld = watch(old.receive, old.lost);
  await settle();
  generation += 1;
  auth.notify(generation);
  expect([sockets[0]!.gone, old.lost.mock.calls]).toEqual([true, [[4401]]]);
  const next = listener();
  const end = watch(next.receive, next.lost);
  await settle();
  sockets[1]!.events.message(JSON.stringify(changed));
  expect([old.receive.mock.calls.length, next.receive.mock.calls.length]).toEqual([0, 1]);
  endOld();
  end();
});

test('who leaves while the watch is being opened leaves no socket behind', async () => {
  watch(vi.fn(), vi.fn())();
  await settle();
  expect(sockets).toEqual([]);
});
