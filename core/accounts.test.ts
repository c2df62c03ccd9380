// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest';
import { demoPeople } from './demo';
import { installation } from './talk';
import { service } from './testing';

/**
 * Drives sign-in, renewal, first passwords, recovery and access without a password through the
 * service's routes. All tests share one service, so accounts, passwords and sessions made in one
 * are still there in the next. Requests go through `call`, which adds a bearer token when it gets
 * one, or through `core.signIn`. With `approveAfter: 0` a pending access request is settled as
 * soon as its proof is next shown.
 */
const { owner, newcomer } = demoPeople;
/**
 * The caller chooses the next resume token itself, and `resume` takes it only if `isDigest` does.
 * Another digit gives another token.
 */
const next = (digit: string) => digit.repeat(64);
const core = service({ approveAfter: 0 });

const call = (method: string, path: string, body?: object, token?: unknown) =>
  core.call(method, `/api${path}`, body, token ? { authorization: `Bearer ${token}` } : {});

const who = async (token: unknown) => (await call('GET', '/users/me', undefined, token)).status;

test('a password signs in, and a wrong one, another role or an account without one does not', async () => {
  const { data } = await core.signIn('+992 (900) 00-00-01', owner.password);
  expect((await call('GET', '/users/me', undefined, data['access_token'])).data).toMatchObject({ id: owner.id });
  const refused = [
    await core.signIn(owner.phone, 'another one'),
    await core.signIn(newcomer.phone, ''),
    await core.signIn(owner.phone, owner.password, 'driver'),
    await call('GET', '/users/me', undefined, 'another token'),
  ];
  expect(refused.map(answer => answer.status)).toEqual([401, 401, 401, 401]);
});

test('a resume is repeated with the same answer, and a replayed token is refused', async () => {
  const { data: first } = await core.signIn(owner.phone, owner.password);
  const resume = (resume_token: unknown, next_resume_token: string) =>
    call('POST', '/auth/mobile/session/resume', { ...installation, resume_token, next_resume_token });
  const second = await resume(first['resume_token'], next('1'));
  expect(second.data).toMatchObject({ resume_token: next('1'), mobile_session_id: first['mobile_session_id'] });
  // The first token is now the replaced one and `next('1')` the present one, so nothing is renewed
  // and the same pair comes back. Asking for `next('2')` instead doesn't fit the present token and
  // gets 401.
  expect(await resume(first['resume_token'], next('1'))).toEqual(second);
  expect((await resume(first['resume_token'], next('2'))).status).toBe(401);
  expect((await resume(next('1'), next('3'))).status).toBe(200);
  // Renewing to `next('3')` made `next('1')` the replaced token, so the very first pair is now a
  // step too old.
  expect((await resume(first['resume_token'], next('1'))).status).toBe(401);
  // The first access token still proves the session, as a replaced one holds until its hour is
  // over. Ending the session removes all its access tokens, and `resume` looks for sessions among
  // those.
  await call('DELETE', '/auth/mobile/session', undefined, first['access_token']);
  expect((await resume(next('3'), next('4'))).status).toBe(401);
});

const days = 24 * 60 * 60 * 1000;
afterEach(() => void vi.useRealTimers());

test('an access token runs out within a day, and a session that nobody has renewed for a month', async () => {
  const { data: first } = await core.signIn(owner.phone, owner.password);
  // Sessions are timed by `Date` alone, so timers stay real and nothing that waits for one gets
  // stuck.
  vi.useFakeTimers({ toFake: ['Date'] });
  let { resume_token, access_token } = first;
  // Pauses count from the last use, not from sign-in: day 58 is fine after two pauses of 29 days,
  // but 31 days exceed the limit of 30. Trying the expired access token is no use of the session,
  // because `holder` stops before it touches `usedAt`.
  for (const [pause, digit, status] of [[29, '5', 200], [29, '6', 200], [31, '7', 401]] as const) {
    vi.setSystemTime(Date.now() + pause * days);
    expect(await who(access_token)).toBe(401);
    const answer = await call('POST', '/auth/mobile/session/resume', { ...installation, resume_token, next_resume_token: next(digit) });
    expect(answer.status).toBe(status);
    ({ resume_token, access_token } = answer.data);
    if (status === 200) expect(await who(access_token)).toBe(200);
  }
});

test('a new account gets its first password, changes it, and is recovered once with its code', async () => {
  const phone = '+992 900 12 34 56';
  const details = { ...installation, full_name: 'Test Person', phone, country_code: 'TJ', language: 'en' };
  const register = (more?: object) => call('POST', '/auth/passenger/register', { ...details, ...more });
  await register();
  // Where an answer is lost, its person asks again.
  const { data: session } = await register();
  // Only the installation in `madeBy` gets an account without a password again.
  expect((await register({ installation_id: crypto.randomUUID() })).status).toBe(409);
  const credentials = (body?: object) =>
    call(body ? 'POST' : 'GET', '/auth/mobile/credentials', body, session['access_token']);
  expect((await credentials()).data).toEqual({ configured: false });
  expect((await credentials({ new_password: 'short' })).status).toBe(422);
  expect((await credentials({ new_password: 'first password' })).status).toBe(200);
  expect((await credentials({ new_password: 'next password' })).status).toBe(403);
  const { data } = await credentials({ new_password: 'next password', current_password: 'first password' });
  // The same installation asks for the same phone, but the account now has a password, so
  // registering no longer opens it.
  expect((await register()).status).toBe(409);

  const recover = () =>
    call('POST', '/auth/mobile/recover', {
      phone,
      recovery_code: data['recovery_code'],
      new_password: 'last password',
      identity_role: 'passenger',
    });
  // The first recovery replaces password and code and ends the account's sessions. The second call
  // sends the old code again, and the old access token is gone too.
  expect((await recover()).data['recovery_code']).not.toBe(data['recovery_code']);
  expect((await recover()).status).toBe(401);
  expect((await credentials()).status).toBe(401);
  expect((await core.signIn(phone, 'last password')).status).toBe(200);
});

// The newcomer has no password, so the request is approved. The owner has one, so `account` finds
// nobody to open and finishing gives 409.
test.each([
  [newcomer.phone, 'APPROVED', 200],
  [owner.phone, 'REJECTED', 409],
])('support reviews access without a password for %s: %s', async (phone, state, finished) => {
  const request_id = crypto.randomUUID();
  const proof = { ...installation, request_id, resume_token: next('a'), identity_role: 'passenger' };
  const access = (name: string, body: object = proof) => call('POST', `/auth/mobile/access/${name}`, body);
  expect((await access('status')).status).toBe(401);
  const { data } = await access('request', { ...proof, phone });
  expect(data['support_code']).toMatch(/^[A-Z2-7]{4}(-[A-Z2-7]{4}){2}$/);
  expect((await access('status')).data).toMatchObject({ request_id, state });
  expect((await access('finish', { ...proof, resume_token: next('b') })).status).toBe(401);
  const session = await access('finish');
  expect(session.status).toBe(finished);
  // The request is consumed by now, so no second session is opened: the one kept with it is given
  // again. For the owner both answers are the same 409.
  expect(await access('finish')).toEqual(session);
  await call('DELETE', '/auth/mobile/session', undefined, session.data['access_token']);
  expect((await access('finish')).status).toBe(409);
});
