import { beforeEach, expect, test, vi } from 'vitest';
import type { SocketEvents } from '../platform/socketEvents';
import { memoryStore } from '../testing/memoryStore';
import { fakeServer } from '../testing/server';
import { createSessionClient, sessionRenewed } from './client';
import { productionProfile } from './release';

const sessionKey = 'zuna_production_business_session';
const business = 'b0000000-0000-4000-8000-000000000001';
const answer = (name: string) => ({ access_token: `a-${name}`, resume_token: `r-${name}`, mobile_session_id: name });

let store: ReturnType<typeof memoryStore>;
let respond: Parameters<typeof fakeServer>[0];
let server: ReturnType<typeof fakeServer>;
let socket: { address: string; token: string; events: SocketEvents; close: () => void; abandon: () => void };
let client: ReturnType<typeof createSessionClient>;

let count = 0;
function start() {
  client = createSessionClient({
    profile: () => productionProfile('business'),
    baseUrl: () => 'https://core.test/api',
    socketRoot: () => 'wss://core.test',
    packageId: 'com.velmorix.business',
    appVersion: '1.0.5',
    http: server.http,
    store,
    openSocket(address, token, events) {
      socket = { address, token, events, close: vi.fn<() => void>(), abandon: vi.fn<() => void>() };
      return { send: () => undefined, close: socket.close, abandon: socket.abandon };
    },
    alone: step => step(),
    randomUuid: () => `uuid-${(count += 1)}`,
    randomToken: () => `token-${(count += 1)}`,
    language: () => 'tg',
  });
}

const get = (url: string) => client.core.request({ method: 'GET', url });

/** How often somebody wanted to know who it is. */
const asked = () => server.sent.filter(({ path }) => path === '/users/me').length;

beforeEach(() => {
  store = memoryStore();
  respond = () => ({ data: answer('one') });
  server = fakeServer(request => respond(request));
  start();
});

test('a sign-in is stored, counted and used for the next requests', async () => {
  const heard: (string | undefined)[] = [];
  client.subscribeAuth(() => heard.push(client.mobileSessionScope()));
  await client.login('+992900000001', ' secret ', 'driver');
  expect(server.sent[0]!.body).toMatchObject({ phone: '+992900000001', password: ' secret ', identity_role: 'driver' });
  expect(JSON.parse(store.values[sessionKey]!)).toEqual(answer('one'));
  expect([client.authGeneration(), heard]).toEqual([1, ['one']]);
  await client.currentUser();
  expect(server.sent[1]!.headers['Authorization']).toBe('Bearer a-one');
});

test('an answer that is no session changes nothing', async () => {
  respond = () => ({ data: { ...answer('one'), mobile_session_id: '' } });
  await expect(client.login('p', 's', 'passenger')).rejects.toThrow('BUSINESS_SESSION_INVALID');
  expect([client.authGeneration(), store.values[sessionKey]]).toEqual([0, undefined]);
});

test('a lost resume is repeated with the same pair of tokens, even after a restart', async () => {
  await client.login('p', 's', 'passenger');
  respond = () => 'lost';
  start();
  await expect(client.resume()).rejects.toThrow('ERR_NETWORK');
  start();
  respond = () => ({ data: answer('two') });
  expect(await client.resume()).toBe(true);
  const [, lost, repeated] = server.sent;
  expect(repeated!.body).toEqual(lost!.body);
  expect(JSON.parse(store.values[sessionKey]!)).toEqual(answer('two'));
});

test('a session that the server has ended is renewed once; nobody is asked again for one that cannot be', async () => {
  await client.login('p', 's', 'passenger');
  const [changed, expired] = [vi.fn(), vi.fn()];
  client.subscribeAuth(changed);
  client.onExpiry(expired);
  let taken = 'a-two';
  respond = ({ method, headers }) => {
    if (method === 'POST') return { data: answer('two') };
    return headers['Authorization'] === `Bearer ${taken}` ? { data: { id: 'ann' } } : { status: 401 };
  };
  const both = [client.currentUser(), client.currentUser()].map(user => user.catch(String));
  expect(await Promise.all(both)).toEqual(['Error: TOLVAR_AUTH_CHANGED', 'Error: TOLVAR_AUTH_CHANGED']);
  expect(await client.currentUser()).toEqual({ id: 'ann' });
  expect([changed.mock.calls.length, expired.mock.calls.length]).toEqual([1, 0]);

  // The server renews it, and still refuses who holds it.
  taken = 'none';
  await expect(client.currentUser()).rejects.toThrow('TOLVAR_AUTH_CHANGED');
  await expect(client.currentUser()).rejects.toThrow('ERR_REFUSED');
  expect(changed).toHaveBeenCalledTimes(2);

  await client.login('p', 's', 'passenger');
  respond = () => ({ status: 401 });
  await expect(client.currentUser()).rejects.toThrow('ERR_REFUSED');
  expect(expired).toHaveBeenCalledOnce();
});

test('a session that ends while its person works is renewed then', async () => {
  await client.login('p', 's', 'passenger');
  respond = ({ method, headers }) => {
    if (method === 'POST') return { data: answer('two') };
    return headers['Authorization'] === 'Bearer a-two' ? { data: {} } : { status: 401 };
  };
  const write = client.core.request({ method: 'PUT', url: '/tolvar/sales', data: {}, headers: { 'Idempotency-Key': 'k' } });
  const told = [get('/tolvar/businesses'), write].map(answer => answer.catch((failure: Error) => failure.message));
  expect(await Promise.all(told)).toEqual(['TOLVAR_RESPONSE_STALE', sessionRenewed]);
  expect(client.mobileSessionScope()).toBe('two');

  // What one person may not see doesn't have them asked for again and again.
  respond = ({ path }) => (path === '/users/me' ? { data: { id: 'ann' } } : { status: 401 });
  for (let press = 0; press < 3; press += 1) await expect(get('/tolvar/prices')).rejects.toThrow('ERR_REFUSED');
  expect(asked()).toBe(2);

  // Who goes on working meets the end of this session, too.
  respond = () => ({ data: {} });
  await get('/tolvar/businesses');
  respond = ({ method }) => (method === 'POST' ? { data: answer('three') } : { status: 401 });
  await expect(get('/tolvar/businesses')).rejects.toThrow('TOLVAR_RESPONSE_STALE');
});

test('a session that ends in a dead spot is renewed once there is a connection again', async () => {
  await client.login('p', 's', 'passenger');
  let losses = 2;
  respond = ({ method, headers }) => {
    if (method === 'POST') return losses-- > 0 ? 'lost' : { data: answer('two') };
    return headers['Authorization'] === 'Bearer a-two' ? { data: {} } : { status: 401 };
  };
  await expect(get('/tolvar/businesses')).rejects.toThrow('ERR_NETWORK');
  losses = 1;
  await expect(get('/tolvar/businesses')).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  expect(client.mobileSessionScope()).toBe('two');
});

test('a renewed session that ends before anybody was told who it is of is renewed as well', async () => {
  await client.login('p', 's', 'passenger');
  const answers = [{ status: 401 }, { data: answer('two') }, 'lost', { status: 401 }, { data: answer('three') }] as const;
  let at = 0;
  respond = () => answers[at++] ?? { data: { id: 'ann' } };
  const told: string[] = [];
  for (let time = 0; time < 4; time += 1) told.push(await client.currentUser().then(({ id }) => id, ({ message }: Error) => message));
  expect(told).toEqual(['TOLVAR_AUTH_CHANGED', 'ERR_NETWORK', 'TOLVAR_AUTH_CHANGED', 'ann']);
});

test('who it is, asked for ahead, is asked for once, and anew after a failure or for another session', async () => {
  const ask = () => client.currentUser().then(({ id }) => id);
  const signIn = async (name: string) => {
    respond = ({ method }) => ({ data: method === 'POST' ? answer(name) : { id: name } });
    await client.login('p', 's', 'passenger');
  };
  await signIn('ann');
  client.expectUser();
  expect([await ask(), asked(), await ask(), asked()]).toEqual(['ann', 1, 'ann', 2]);

  client.expectUser();
  await signIn('bob');
  expect(await ask()).toBe('bob');

  respond = () => 'lost';
  client.expectUser();
  await vi.waitFor(() => expect(asked()).toBe(5));
  await new Promise(next => setTimeout(next));
  respond = () => ({ data: { id: 'bob' } });
  expect(await ask()).toBe('bob');
});

test('two tabs leave each other’s session alone', async () => {
  await client.login('p', 's', 'passenger');
  const first = client;
  start();
  respond = () => ({ data: answer('two') });
  await client.login('p', 's', 'passenger');
  await first.logout();
  expect(JSON.parse(store.values[sessionKey]!)).toEqual(answer('two'));

  // While one tab renews the session, the other ends it.
  const second = client;
  start();
  respond = async ({ method }) => {
    if (method === 'POST') await second.logout();
    return { data: answer('two') };
  };
  expect(await client.resume()).toBe(false);
  expect([client.accessToken(), store.values[sessionKey]]).toEqual([undefined, undefined]);
});

test('a sign-out is no session that has ended: whoever still asks who it is has no answer', async () => {
  await client.login('p', 's', 'passenger');
  const expired = vi.fn();
  client.onExpiry(expired);
  respond = ({ method }) => ({ status: method === 'GET' ? 401 : 204 });
  let asking: Promise<unknown> | undefined;
  client.subscribeAuth(() => void (asking = client.currentUser()));
  await client.logout();
  await expect(asking).rejects.toThrow('BUSINESS_SESSION_INVALID');
  expect([expired.mock.calls.length, asked()]).toEqual([0, 0]);
});

test('a sign-out without a session forgets any', async () => {
  store.values[sessionKey] = JSON.stringify(answer('one'));
  await client.logout();
  expect(store.values).toEqual({});
});

test.each([['no JSON', '{"access'], ['no object', '"text"'], ['no resume token', '{"access_token":"a"}']])(
  'a stored session with %s leads to sign-in without a request',
  async (_case, text) => {
    store.values[sessionKey] = text;
    await expect(client.resume()).rejects.toThrow('BUSINESS_SESSION_INVALID');
    expect(server.sent).toEqual([]);
  },
);

test('a store that cannot be read is another failure than a session that cannot be used', async () => {
  store.fail('get');
  await expect(client.resume()).rejects.toThrow('STORE_FAILED');
});

test('a sign-out while a sign-in is being stored wins', async () => {
  const set = store.set;
  store.set = async (key, value) => {
    if (key === sessionKey) void client.logout();
    await set(key, value);
  };
  await expect(client.login('p', 's', 'passenger')).rejects.toThrow('TOLVAR_AUTH_CHANGED');
  await client.logout();
  expect([client.mobileSessionScope(), store.values[sessionKey]]).toEqual([undefined, undefined]);
});

test('a sign-out reaches the server with the ended session, even when the store fails', async () => {
  await client.login('p', 's', 'passenger');
  store.fail('remove');
  await expect(client.logout()).rejects.toThrow('STORE_FAILED');
  expect(server.sent[1]).toMatchObject({ method: 'DELETE', path: '/auth/mobile/session' });
  expect(server.sent[1]!.headers['Authorization']).toBe('Bearer a-one');
  expect(client.accessToken()).toBeUndefined();
});

test('a recovery gives the only copy of the new code whatever the store does', async () => {
  await client.login('p', 's', 'passenger');
  respond = () => ({ data: { recovery_code: 'NEXT' } });
  store.fail('remove');
  expect(await client.recover('p', 'OLD', 'new secret', 'passenger')).toBe('NEXT');
  expect([client.authGeneration(), client.accessToken()]).toEqual([2, undefined]);
});

test.each([
  ['/users/me?next=a..b', true],
  ['/users/%2E%2e/admin', false],
  ['/users/../admin', false],
  ['//elsewhere.test/users', false],
  ['https://elsewhere.test/users', false],
  ['', false],
])('the request guard on "%s"', async (path, passes) => {
  const request = get(path);
  if (passes) await request;
  else await expect(request).rejects.toThrow('BUSINESS_CORE_IDENTITY_REJECTED');
  expect(server.sent.length).toBe(passes ? 1 : 0);
});

test('the business socket passes changes on, closes on a bad frame and is silent after a sign-out', async () => {
  expect(() => client.connectBusinessChanges(business, vi.fn(), vi.fn())).toThrow('BUSINESS_REALTIME_SESSION_REQUIRED');
  await client.login('p', 's', 'passenger');
  const [message, closed] = [vi.fn(), vi.fn()];
  client.connectBusinessChanges(business, message, closed);
  expect([socket.address, socket.token]).toEqual([`wss://core.test/ws/tolvar/business/${business}`, 'a-one']);
  socket.events.message('{"version":1}');
  expect(message).toHaveBeenCalledWith({ version: 1 });
  socket.events.message(`"${'x'.repeat(65536)}"`);
  expect(socket.close).toHaveBeenCalledOnce();
  socket.events.closed(4403);
  expect(closed).toHaveBeenCalledWith(4403);
  await client.logout();
  socket.events.message('{"version":2}');
  socket.events.closed(1000);
  expect([message.mock.calls.length, closed.mock.calls.length]).toEqual([1, 1]);
});

test('a password is changed with the one before', async () => {
  await client.login('p', 's', 'passenger');
  respond = () => ({ data: { configured: true, recovery_code: 'NEXT' } });
  await client.setupPassword('new', 'old');
  expect(server.sent.at(-1)!.body).toEqual({ new_password: 'new', current_password: 'old' });
});

test('a password that was changed, though the answer was lost, still gives its recovery code', async () => {
  await client.login('p', 's', 'passenger');
  respond = ({ body }) => (body['current_password'] === 'new' ? { data: { configured: true, recovery_code: 'NEXT' } } : 'lost');
  expect(await client.setupPassword('new', 'old')).toBe('NEXT');
});

test('whoever recovered an account, and never heard of it, gets the next code by trying again', async () => {
  const recover = () => client.recover('p', 'OLD', 'new', 'passenger');
  respond = () => 'lost';
  await expect(recover()).rejects.toThrow('ERR_NETWORK');
  let credentials: Awaited<ReturnType<typeof respond>> = 'lost';
  respond = ({ path, headers }) => {
    if (path.endsWith('/recover')) return { status: 401 };
    if (path.endsWith('/login')) return { data: answer('ann') };
    return headers['Authorization'] === 'Bearer a-ann' ? credentials : { status: 401 };
  };
  await expect(recover()).rejects.toThrow('ERR_NETWORK');
  expect([client.accessToken(), store.values[sessionKey]]).toEqual([undefined, undefined]);
  credentials = { data: { recovery_code: 'NEXT' } };
  expect(await recover()).toBe('NEXT');
  expect([client.accessToken(), store.values[sessionKey]]).toEqual([undefined, undefined]);
});

test.each(['ann', 'bob'])('a password meant by ann goes to nobody else when her session has run out and %s is signed in', async who => {
  respond = () => ({ data: answer('ann') });
  await client.login('p', 's', 'passenger');
  respond = () => 'lost';
  await expect(client.setupPassword('new')).rejects.toThrow('ERR_NETWORK');
  server.sent.splice(0);
  respond = async ({ method, path, headers }) => {
    if (path.endsWith('/resume')) return { data: { ...answer(who), access_token: 'a-new' } };
    if (headers['Authorization'] !== 'Bearer a-new') return { status: 401 };
    return { data: method === 'POST' ? { configured: true, recovery_code: 'NEXT' } : {} };
  };
  const set = client.setupPassword('new');
  if (who === 'ann') expect(await set).toBe('NEXT');
  else await expect(set).rejects.toThrow('TOLVAR_AUTH_CHANGED');
  expect(server.sent.filter(({ path }) => path.endsWith('/credentials')).length).toBe(who === 'ann' ? 2 : 1);
});
