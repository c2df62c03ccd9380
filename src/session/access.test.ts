import { beforeEach, expect, test, vi } from 'vitest';
import { deferred } from '../testing/deferred';
import { memoryStore } from '../testing/memoryStore';
import { fakeServer, lost, refusal } from '../testing/server';
import { type AccessRequestStatus, createMobileAccessClient } from './access';

const key = 'zuna_pending_access_v1_com_velmorix_business';
const id = 'a0000000-0000-4000-8000-000000000001';
const phone = '+992901234567';
const binding = {
  installation_id: id,
  app_package: 'com.velmorix.business',
  app_version: '1.0.5',
  device_platform: 'android',
} as const;

let states: Record<string, number | AccessRequestStatus['state'] | 'lost'>;
let generation: number;
let answerTo: Parameters<typeof fakeServer>[0];
let store: ReturnType<typeof memoryStore>;
let server: ReturnType<typeof fakeServer>;
let access: ReturnType<typeof createMobileAccessClient>;
const finish = vi.fn<(installation: object, proof: object) => Promise<void>>(async () => undefined);

beforeEach(() => {
  [states, generation, store] = [{}, 1, memoryStore()];
  finish.mockReset();
  answerTo = ({ path, body }) => {
    const state = states[path.split('/').at(-1)!] ?? 'PENDING';
    if (state === 'lost') return state;
    if (typeof state === 'number') return { status: state };
    return { data: { request_id: body['request_id'], support_code: 'ABCD-EFG2-3456', state, revision: 1 } };
  };
  server = fakeServer(request => answerTo(request));
  access = createMobileAccessClient({
    baseUrl: () => 'https://core.test/api',
    binding: async () => binding,
    generation: () => generation,
    allowed: () => true,
    finish,
    http: server.http,
    store,
    randomUuid: () => crypto.randomUUID(),
    randomToken: () => 'ab'.repeat(32),
  });
});

const kept = () => key in store.values;
const calls = () => server.sent.map(({ path }) => path.split('/').at(-1));

test('the same request is sent again after a lost answer, and another one is refused meanwhile', async () => {
  states['request'] = 'lost';
  await expect(access.start(phone, 'passenger')).rejects.toThrow('ERR_NETWORK');
  states['request'] = 'PENDING';
  await access.start(phone, 'passenger');
  expect(server.sent[1]!.body).toEqual(server.sent[0]!.body);
  await expect(access.start(phone, 'driver')).rejects.toThrow('ACCESS_ORIGINAL_INTENT_REQUIRED');
  await expect(access.start('+992901234568', 'passenger')).rejects.toThrow('ACCESS_ORIGINAL_INTENT_REQUIRED');
  expect(calls()).toEqual(['request', 'request']);
});

test.each([
  ['a refused request', { request: 422 }, () => access.start(phone, 'passenger'), false],
  ['a cancel that leaves it open', { cancel: 'PENDING' }, () => access.cancel(), true],
  ['a cancel that finds it expired', { cancel: 'EXPIRED' }, () => access.cancel(), false],
  ['the password instead of a request used elsewhere', { status: 'CONSUMED' }, () => access.usePassword(), false],
  ['the password instead of an unknown request', { status: 401 }, () => access.usePassword(), false],
  ['the password instead of a request that cannot be ended', { cancel: 'APPROVED' }, () => access.usePassword(), true],
  ['the password instead of an open request', { cancel: 'CANCELLED' }, () => access.usePassword(), false],
  ['the password without a connection', { status: 'lost' }, () => access.usePassword(), true],
  ['a sign-in', {}, () => access.finish(), false],
  ['clearing an open request', {}, () => access.clearTerminal(), true],
  ['clearing a rejected request', { status: 'REJECTED' }, () => access.clearTerminal(), false],
] as const)('%s', async (_case, answers, act, stays) => {
  await access.start(phone, 'passenger');
  Object.assign(states, answers);
  await act().catch(() => undefined);
  expect(kept()).toBe(stays);
});

test('a request that the server does not know is unsent, and stays', async () => {
  await access.start(phone, 'passenger');
  states['status'] = 401;
  expect(await access.status()).toMatchObject({ state: 'UNSENT', support_code: '', revision: 0 });
  expect(kept()).toBe(true);
});

test('an answer for another request or with a malformed support code is refused', async () => {
  await access.start(phone, 'passenger');
  answerTo = ({ body }) => ({
    data: { request_id: body['request_id'], support_code: 'abcd-efg2-3451', state: 'PENDING', revision: 1 },
  });
  await expect(access.status()).rejects.toThrow('ACCESS_RESPONSE_INVALID');
});

test('a stored request that cannot be used fails once, then the person starts clean', async () => {
  store.values[key] = '{"phone":"992901234567"}';
  await expect(access.usePassword()).rejects.toThrow('ACCESS_PENDING_INVALID');
  await access.usePassword();
  expect([kept(), server.sent]).toEqual([false, []]);
});

test('an answer about an earlier request says nothing about the next one', async () => {
  await access.start(phone, 'passenger');
  const late = deferred();
  const answer = answerTo;
  answerTo = async request => (await late.promise, answer(request));
  const old = access.status();
  await vi.waitFor(() => expect(calls()).toEqual(['request', 'status']));
  answerTo = answer;
  states['cancel'] = 'CANCELLED';
  await access.cancel();
  const { request_id } = await access.start(phone, 'passenger');
  expect(await access.status()).toMatchObject({ request_id });
  late.resolve();
  expect(await old).toBeUndefined();
});

test('a used request that opens nothing any more makes room for a new one', async () => {
  await access.start(phone, 'passenger');
  states['status'] = 'CONSUMED';
  await expect(access.clearTerminal()).rejects.toThrow('ACCESS_TERMINAL_PROOF_REQUIRED');
  finish.mockRejectedValueOnce(lost());
  await expect(access.finish()).rejects.toThrow('ERR_NETWORK');
  expect(await access.status()).toMatchObject({ state: 'CONSUMED' });
  finish.mockRejectedValueOnce(refusal(409));
  await expect(access.finish()).rejects.toThrow('ERR_REFUSED');
  expect(await access.status()).toMatchObject({ state: 'EXPIRED' });
  await access.clearTerminal();
  expect(kept()).toBe(false);
});

test('an accepted session is a sign-in even when the request cannot be removed', async () => {
  await access.start(phone, 'passenger');
  store.fail('remove');
  await access.finish();
  expect(finish.mock.calls[0]![1]).not.toHaveProperty('phone');
});

test('an answer that arrives after another sign-in is refused', async () => {
  await access.start(phone, 'passenger');
  const status = access.status();
  generation = 2;
  await expect(status).rejects.toThrow('ACCESS_OWNER_CHANGED');
  expect(kept()).toBe(true);
});
