import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signal } from '../base/signal';
import type { CurrentUser } from '../session/account';
import type { ProtocolPacket } from '../session/watch';
import type { Owner } from './owner';
import type { RuntimeContext } from './runtime';
import { firstSessionState, takePart, type TolvarSessionState } from './tolvarSession';

const seller: CurrentUser = { id: 'ann', role: 'driver', full_name: 'Ann' };
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status } });
const ready: ProtocolPacket = { type: 'zuna.protocol.ready', last_event_id: 0 };

let user: () => Promise<CurrentUser>;
let asked: number;
let generation: number;
let account: string;
let inFront: boolean;
let done: string[];
let state: TolvarSessionState;
const auth = signal();
const front = signal<boolean>();
const wake = signal<ProtocolPacket>();
let end: () => void;

const step = (name: string) => () => void done.push(name);

function start(context: RuntimeContext = 'SELLER') {
  const owner = {
    runtime: {
      enter: scope => done.push(`enter ${scope.actor} ${scope.authGeneration} ${scope.context}`),
      leave: step('leave'),
      foreground: step('pause'),
    } as Partial<Owner['runtime']> as Owner['runtime'],
    unfinished: { open: () => undefined } as Partial<Owner['unfinished']> as Owner['unfinished'],
    authGeneration: () => generation,
    mobileSessionScope: () => account,
    subscribeAuth: auth.subscribe,
    currentUser: () => {
      asked += 1;
      return user();
    },
    watchProtocol: receive => wake.subscribe(receive),
  } as Partial<Owner> as Owner;
  const foreground = { isForeground: () => inFront, onForeground: front.subscribe };
  end = takePart(owner, context, foreground, change => void (state = change(state)));
}

const settle = () => vi.advanceTimersByTimeAsync(0);

const toFront = (active: boolean) => {
  inFront = active;
  front.notify(active);
};

beforeEach(() => {
  vi.useFakeTimers();
  [asked, generation, account, inFront, done] = [0, 1, 's1', true, []];
  state = firstSessionState(true);
  user = async () => seller;
});

afterEach(() => {
  end();
  vi.useRealTimers();
});

test('a screen enters, pauses with the app and enters anew on return', async () => {
  start();
  expect(state).toMatchObject({ actor: null, active: true });
  await settle();
  const account = { full_name: 'Ann' };
  expect(state).toMatchObject({ actor: 'ann', generation: 1, active: true, revision: 1, account });
  toFront(false);
  await settle();
  expect(state).toMatchObject({ actor: 'ann', active: false, revision: 1 });
  toFront(true);
  await settle();
  expect(state).toMatchObject({ actor: 'ann', active: true, revision: 2 });
  end();
  expect(done).toEqual(['leave', 'enter ann 1 SELLER', 'pause', 'pause', 'enter ann 1 SELLER', 'leave']);
});

test('nothing is asked while the app is away', async () => {
  inFront = false;
  start();
  auth.notify();
  await settle();
  expect([asked, state.active]).toEqual([0, false]);
});

test('another sign-in takes the person away at once, and a late answer of before changes nothing', async () => {
  let answer: ((given: CurrentUser) => void) | undefined;
  user = () => new Promise(resolve => (answer = resolve));
  start();
  const late = answer;
  [generation, account] = [2, 's2'];
  user = async () => ({ ...seller, id: 'bob' });
  auth.notify();
  expect(state).toMatchObject({ actor: null, active: false });
  late?.(seller);
  await settle();
  expect(state).toMatchObject({ actor: 'bob', generation: 2, revision: 1 });
  expect(done).toEqual(['leave', 'leave', 'enter bob 2 SELLER']);
});

test('while their session is renewed a person waits as they do after a phone call', async () => {
  start();
  await settle();
  generation = 2;
  auth.notify();
  expect(state).toMatchObject({ actor: 'ann', active: false });
  await settle();
  expect(state).toMatchObject({ actor: 'ann', generation: 2, active: true, revision: 2 });
});

test.each<[string, RuntimeContext, boolean]>([
  ['driver', 'SELLER', true],
  ['passenger', 'SELLER', true],
  ['passenger', 'KARVO', false],
  ['admin', 'BUYER', false],
])('the account role %s may enter as %s: %s', async (role, context, allowed) => {
  user = async () => ({ ...seller, role });
  start(context);
  await settle();
  expect(state.error).toBe(allowed ? null : 'tolvar.denied');
  await vi.advanceTimersByTimeAsync(60000);
  expect(asked).toBe(1);
});

test.each([401, 403, 404])('a refusal with %i is final until the app or the session changes', async status => {
  user = async () => Promise.reject(refused(status));
  start();
  await vi.advanceTimersByTimeAsync(60000);
  expect([state.error, asked]).toEqual(['tolvar.denied', 1]);
});

test('without a connection the entry is tried again, after a while or as soon as the server is heard', async () => {
  user = async () => Promise.reject(new Error('Network Error'));
  start();
  await settle();
  expect(state.error).toBe('TOLVAR_CONNECTION_RECONCILE_REQUIRED');
  await vi.advanceTimersByTimeAsync(14999);
  expect(asked).toBe(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(asked).toBe(2);
  user = async () => seller;
  wake.notify(ready);
  await settle();
  expect(state).toMatchObject({ actor: 'ann', error: null, revision: 1 });
  wake.notify(ready);
  await vi.advanceTimersByTimeAsync(60000);
  expect(asked).toBe(3);
});

test('whoever acts after a dead spot enters at once', async () => {
  user = async () => Promise.reject(new Error('Network Error'));
  start();
  await settle();
  user = async () => seller;
  state.hurry?.();
  state.hurry?.();
  await settle();
  expect(state).toMatchObject({ actor: 'ann', error: null, revision: 1 });
  await vi.advanceTimersByTimeAsync(60000);
  expect(asked).toBe(2);
});

test('a failure seen before a phone call stays until an entry succeeds', async () => {
  user = async () => Promise.reject(refused(403));
  start();
  await settle();
  toFront(false);
  expect(state.error).toBe('tolvar.denied');
  user = async () => seller;
  toFront(true);
  expect(state.error).toBe('tolvar.denied');
  await settle();
  expect(state.error).toBeNull();
});

test.each([
  ['the app was put away', () => toFront(false)],
  ['the screen was left', () => end()],
])('an answer that comes after %s lets nobody in', async (_case, leave) => {
  let answer: ((given: CurrentUser) => void) | undefined;
  user = () => new Promise(resolve => (answer = resolve));
  start();
  leave();
  answer?.(seller);
  await settle();
  expect(done.filter(step => step.startsWith('enter'))).toEqual([]);
});
