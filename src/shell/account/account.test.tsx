import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createMobileAccessClient } from '../../session/access';
import { createSessionClient } from '../../session/client';
import { productionProfile } from '../../session/release';
import { deferred } from '../../testing/deferred';
import { bringToFront } from '../../testing/foreground';
import { memoryStore } from '../../testing/memoryStore';
import { type Answer, fakeServer, type Sent } from '../../testing/server';
import { BusinessVisualContext } from '../../ui/look/visual';
import { LanguageProvider } from '../../ui/words/language';
import { AppContext } from '../useApp';
import { words } from '../words';
import { Entry } from './Entry';

vi.mock('../../session/profile', async original => ({
  ...(await original<typeof import('../../session/profile')>()),
  tolvarProductionProfile: () => productionProfile('business'),
}));

/** The service may give any text. */
const newCode = '0a1b2c3d-0000-4000-8000-000000000000';
const newSession = { access_token: 'a', resume_token: 'r', mobile_session_id: 'm' };
const baseUrl = () => 'https://core.test/api';
const onDone = vi.fn<() => void>();

/** What the server says to each call, by the last word of its path. */
let answers: Record<string, Answer | Promise<Answer>>;
let accessState: string;
let server: ReturnType<typeof fakeServer>;
const sent = (name: string): Sent[] => server.sent.filter(({ path }) => path.endsWith(name));

beforeEach(async () => {
  vi.useFakeTimers();
  [answers, accessState] = [{ login: { data: newSession }, finish: { data: newSession } }, 'PENDING'];
  server = fakeServer(({ path, body }) => {
    const own = answers[path.split('/').at(-1)!];
    const data = { request_id: body['request_id'], support_code: 'ABCD-EFG2-3456', state: accessState, revision: 1 };
    return own ?? { data };
  });
  const shared = { http: server.http, store: memoryStore(), randomUuid: () => crypto.randomUUID(), randomToken: () => 'ab'.repeat(32) };
  const session = createSessionClient({
    ...shared,
    profile: () => productionProfile('business'),
    baseUrl,
    socketRoot: baseUrl,
    packageId: 'com.velmorix.business',
    appVersion: '1',
    alone: step => step(),
    openSocket: vi.fn(),
    language: () => 'en',
  });
  const passwordlessAccess = createMobileAccessClient({
    ...shared,
    baseUrl,
    binding: session.binding,
    generation: session.authGeneration,
    allowed: () => true,
    finish: session.finishAccess,
  });
  render(
    <LanguageProvider catalogues={words.current()}>
      <AppContext value={{ session, passwordlessAccess, watchProtocol: vi.fn() }}>
        <BusinessVisualContext value={{ language: 'en', identity: '', toolbar: null }}>
          <Entry sessionError={null} onDone={onDone} />
        </BusinessVisualContext>
      </AppContext>
    </LanguageProvider>,
  );
  await pass();
});
afterEach(() => {
  vi.clearAllMocks();
  vi.useRealTimers();
});

const pass = (time = 0) => act(() => vi.advanceTimersByTimeAsync(time));
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label, { selector: 'input' });
const type = (label: string, text: string) => fireEvent.change(field(label), { target: { value: text } });
async function press(name: string) {
  fireEvent.click(screen.getByRole('button', { name }));
  await pass();
}
async function withPassword() {
  await press('Sign in with password');
  type('Phone with country code', '+992 90');
  type('Password', 'secret ');
}

test('two presses sign in once, with what was typed', async () => {
  const answer = deferred<Answer>();
  answers['login'] = answer.promise;
  await withPassword();
  const button = screen.getByRole('button', { name: 'Sign in' });
  fireEvent.click(button);
  fireEvent.click(button);
  await pass();
  answer.resolve({ data: newSession });
  await pass();
  expect(sent('login').map(({ body }) => [body['phone'], body['password']])).toEqual([['+992 90', 'secret ']]);
  expect(onDone).toHaveBeenCalledOnce();
});

const hint = () => screen.queryAllByText(/^Begin with the country code/).length;

test('a number without its country is told what it lacks, before anything is sent', async () => {
  type('Phone number', '90 123 45 67');
  const seen = [hint()];
  await press('Create an account');
  seen.push(hint());
  expect(field('Phone with country code').value).toBe('90 123 45 67');
  type('Phone with country code', '+992901234567');
  expect([...seen, hint()]).toEqual([1, 1, 0]);
});

test('a refused sign-in says so, keeps the phone and forgets the password', async () => {
  answers['login'] = { status: 401 };
  await withPassword();
  await press('Sign in');
  screen.getByText('Could not sign in. Check your details and connection.');
  expect([field('Phone with country code').value, field('Password').value]).toEqual(['+992 90', '']);
});

test('nothing secret stays on a phone that is put away, a new recovery code neither', async () => {
  answers['recover'] = { data: { recovery_code: newCode } };
  await withPassword();
  await press('Forgot password');
  type('Recovery code', 'OLD-CODE');
  type('New password', 'next secret');
  await press('Recover password');
  screen.getByText(newCode);
  await bringToFront(false);
  await bringToFront(true);
  expect(screen.queryByText(newCode)).toBeNull();
  expect([field('Phone with country code').value, field('New password').value]).toEqual(['+992 90', '']);
});

async function ask() {
  type('Phone number', '+992 (90) 123-45-67');
  await press('Continue without password');
}

test('support approves a request while the person waits', async () => {
  await ask();
  expect(sent('request')[0]!.body).toMatchObject({ phone: '+992901234567', identity_role: 'passenger' });
  screen.getByText('ABCD-EFG2-3456');
  accessState = 'APPROVED';
  await pass(5000);
  expect(screen.queryByText('ABCD-EFG2-3456')).toBeNull();
  await press('Sign in');
  expect(onDone).toHaveBeenCalledOnce();
});

test('a sign-in that succeeds while the app is away is told on return', async () => {
  const answer = deferred<Answer>();
  answers['finish'] = answer.promise;
  accessState = 'APPROVED';
  await ask();
  await press('Sign in');
  await bringToFront(false);
  answer.resolve({ data: newSession });
  await pass();
  expect(onDone).not.toHaveBeenCalled();
  await bringToFront(true);
  expect(onDone).toHaveBeenCalledOnce();
});

test('a request that was cancelled while the app was away is gone on return', async () => {
  await ask();
  const answer = deferred<Answer>();
  answers['cancel'] = answer.promise;
  await press('Cancel request');
  await bringToFront(false);
  const { request_id } = sent('request')[0]!.body;
  answer.resolve({ data: { request_id, support_code: 'ABCD-EFG2-3456', state: 'CANCELLED', revision: 2 } });
  await pass();
  await bringToFront(true);
  await pass();
  expect(screen.queryByText('ABCD-EFG2-3456')).toBeNull();
  expect(field('Phone number').value).toBe('+992 (90) 123-45-67');
});

test('a request that cannot be cancelled stays open and says so', async () => {
  await ask();
  answers['cancel'] = 'lost';
  await press('Cancel request');
  screen.getByText('Could not continue. Check the phone number and connection.');
  screen.getByText('ABCD-EFG2-3456');
});
